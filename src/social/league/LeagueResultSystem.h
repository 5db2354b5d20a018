#pragma once
// Notices the end of the season, in the camp and in the plans: asks how it ended, and shows the player.
//
// It stands in each of these scenes and goes with it: a new one looks for the end of a season anew.
#include "engine/object/Component.h"

class Value;

class LeagueResultSystem : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< the end of a season, with a LeagueResultDisplay

    void Start() override;

    /// Not while the player chooses a hero in the shop.
    void TriggerLeagueResult();
    void TriggerWorldRankingResult();

private:
    /// Once a second.
    Routine Watch();
    void Check();
    void CheckEnd();
    void AskStatus();
    void HandleStatus();
    void BeginSeason();
    void AskLeague();
    void ShowResult() const;

    int _leagueEnd = -1; ///< of the season that runs; -1: not known yet
    // How the season ended, and the new season: whether the request has yet to succeed, and whether it is on its way.
    bool _isStatusWanted = false, _isStatusAsked = false;
    bool _isLeagueWanted = false, _isLeagueAsked = false;

    BOOST_DESCRIBE_CLASS(LeagueResultSystem, (Component), (m_popup), (), ())
};
