#pragma once
// The way up through all tiers of the league, from the lowest.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

#include <memory>

class LeagueList : public Component,
                   public Hears<LeagueList, LeagueUpdateEvent>
{
public:
    bool m_scrollToCurrentLeague = false; ///< once, when it shows
    Ref<SceneObject> m_root;
    std::shared_ptr<SceneObject> m_cell;                   ///< with a LeagueDataDisplay
    std::shared_ptr<SceneObject> m_dotCheck, m_dotUncheck; ///< before each tier but the first: reached or not; may be none

    void Start() override;
    /// The player may have climbed.
    void HandleEvent(const LeagueUpdateEvent&);

    void SetLeague(const std::shared_ptr<League>& p_league);
    void UpdateDisplay();

private:
    void ScrollTo(const SceneObject& p_cell) const;

    std::shared_ptr<League> _league;
    bool _isOwn = false; ///< the player's, not one that was set

    BOOST_DESCRIBE_CLASS(LeagueList, (Component), (m_scrollToCurrentLeague, m_root, m_cell, m_dotCheck, m_dotUncheck), (), ())
};
