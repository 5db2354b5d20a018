#pragma once
// The league's tiers that depend on trophies, from the lowest to the highest.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/League.h"

#include <memory>

class LeagueList : public Component,
                   public Hears<LeagueList, LeagueUpdateEvent>
{
public:
    bool m_scrollToCurrentLeague = false; ///< scrolls to the current tier when the list opens
    Ref<SceneObject> m_root;
    std::shared_ptr<SceneObject> m_cell; ///< template with a LeagueDataDisplay
    /// Dots before reached and unreached tiers, except the first. A tier that doesn't depend on trophies has only its dot. May be null.
    std::shared_ptr<SceneObject> m_dotCheck, m_dotUncheck;

    void Start() override;
    void HandleEvent(const LeagueUpdateEvent&);

    void SetLeague(const std::shared_ptr<League>& p_league);
    void UpdateDisplay();

private:
    void ScrollTo(const SceneObject& p_cell) const;

    std::shared_ptr<League> _league;
    bool _isOwn = false; ///< no league was set before Start, so the list follows the player's

    BOOST_DESCRIBE_CLASS(LeagueList, (Component), (m_scrollToCurrentLeague, m_root, m_cell, m_dotCheck, m_dotUncheck), (), ())
};
