#pragma once
// The table of a league. Each group of ranks with the same reward has a header that shows it.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

#include <vector>

class LeagueEntryList : public Component,
                        public Hears<LeagueEntryList, LeagueUpdateEvent>
{
public:
    Ref<SceneObject> m_root;
    std::shared_ptr<SceneObject> m_cell;         ///< template with a LeagueEntryDisplay; may have a CellBackgroundColor
    std::shared_ptr<SceneObject> m_headerReward; ///< template with a LeagueRewardDisplay

    void OnEnable() override;
    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&);

    /// p_previousRanking: whether the league's season is over.
    void SetLeague(const std::shared_ptr<League>& p_league, bool p_previousRanking);
    /// Removes the rows of old entries and adds rows for new ones at the end. Other rows keep their place.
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
