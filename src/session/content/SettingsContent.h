#pragma once
// Settings of the client; the server sends most of them. Call these functions at each use: a new value counts at once.
#include "session/content/ContentRevision.h"

class SettingsContent : public ContentRevision
{
public:
    void ParseData(const Value& p_data, bool p_saveJson) override;

    static float RateUpdateArmy();      ///< seconds between two automatic saves of the attack army
    static float RateUpdatePlans();     ///< seconds between two automatic saves of the defence plans
    static float RatePollingRequests(); ///< seconds between two background updates of the world map, league, guild and others
    static int AskReviewDelay();        ///< least seconds between two prompts to rate the game
    static float AskReviewChance();     ///< chance of the prompt after a won battle of the campaign, 0 to 1
    static int AskReviewMinStage();     ///< no prompt until the campaign's current stage has a higher ordering
    static int FirstReminder();         ///< seconds from leaving the game to the reminder
    static int SecondReminder();
    static float ReplayLifeBarDuration(); ///< seconds for which a replay or a defence shows all life bars at its start

private:
    float _rateUpdateArmy = 10;
    float _rateUpdatePlans = 10;
    float _ratePollingRequests = 200;
    int _askReviewDelay = 86400;
    float _askReviewChance = 0.5f;
    int _askReviewMinStage = 5;
    int _firstReminder = 260000;
    int _secondReminder = 600000;
};
