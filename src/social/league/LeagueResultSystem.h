#pragma once
// Stands in the camp and in the plan editor. Notices the end of a league season, requests its result and shows it. Also shows the result of
// the world ranking.
#include "engine/object/Component.h"

class Value;

class LeagueResultSystem : public Component
{
public:
    std::shared_ptr<SceneObject> m_popup; ///< template for the end of a season, with a LeagueResultDisplay

    void Start() override;

    /// Shows the session's result. Waits while the hero shop is open, unless the shop's lesson is due.
    void TriggerLeagueResult();
    void TriggerWorldRankingResult();

private:
    /// Calls Check once a second.
    Routine Watch();
    void Check();
    void CheckEnd();
    void AskStatus();
    void HandleStatus();
    void BeginSeason();
    void AskLeague();
    void ShowResult() const;

    int _leagueEnd = -1; ///< end of the current season, in Unix seconds; -1 when unknown
    // The requests for the result and for the new league: whether each is still needed, and whether it is on its way.
    bool _isStatusWanted = false, _isStatusAsked = false;
    bool _isLeagueWanted = false, _isLeagueAsked = false;

    BOOST_DESCRIBE_CLASS(LeagueResultSystem, (Component), (m_popup), (), ())
};
