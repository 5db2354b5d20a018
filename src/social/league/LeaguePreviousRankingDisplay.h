#pragma once
// The popup with the table of the last season.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class LeagueEntryList;
class LeagueResult;

class LeaguePreviousRankingDisplay : public Component
{
public:
    enum class DisplayState
    {
        None = 0,
        League = 1,
        WorldRanking = 2
    };
    std::vector<Ref<SceneObject>> m_objectsToDeactivate; ///< what belongs to a season that runs
    Ref<LeagueEntryList> m_entryDisplay;
    DisplayState m_displayed = DisplayState::None;

    void SetLeagueResult(const std::shared_ptr<LeagueResult>& p_leagueResult);

private:
    BOOST_DESCRIBE_CLASS(LeaguePreviousRankingDisplay, (Component), (m_objectsToDeactivate, m_entryDisplay), (), ())
};
