#pragma once
// The table of a league. Above the first of the places that earn the same stands what they earn.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

#include <vector>

class LeagueEntryList : public Component,
                        public Hears<LeagueEntryList, LeagueUpdateEvent>
{
public:
    Ref<SceneObject> m_root;
    std::shared_ptr<SceneObject> m_cell;         ///< with a LeagueEntryDisplay and a CellBackgroundColor
    std::shared_ptr<SceneObject> m_headerReward; ///< with a LeagueRewardDisplay

    void OnEnable() override;
    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&);

    /// p_previousRanking: its season is over.
    void SetLeague(const std::shared_ptr<League>& p_league, bool p_previousRanking);
    /// Rows that are there already keep their place; those of new entries come after them.
    void UpdateCarouselData();
    void UpdateHeaders();

private:
    SceneObject& AddCell();
    void RemoveCell(SceneObject& p_cell);

    std::shared_ptr<League> _league;
    bool _customLeague = false;
    bool _previousRanking = false;
    std::vector<Ref<SceneObject>> _headers;

    BOOST_DESCRIBE_CLASS(LeagueEntryList, (Component), (m_root, m_cell, m_headerReward), (), ())
};
