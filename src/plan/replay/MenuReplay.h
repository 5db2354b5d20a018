#pragma once
// The menu of a replay in the defence log: the player can watch it, share it with the guild, or change the plan that was attacked. Its
// panel is as high as its buttons need.
#include "engine/object/Component.h"
#include "plan/replay/ReplayEvents.h"

class MenuReplay : public Component
{
public:
    // These buttons can be hidden. The button for watching is always shown.
    Ref<SceneObject> m_editPlan;
    Ref<SceneObject> m_shareReplay;
    // One of them is shown: for one, two or three buttons.
    Ref<SceneObject> m_background1;
    Ref<SceneObject> m_background2;
    Ref<SceneObject> m_background3;

    /// Call this before the menu is shown.
    void SetReplay(const std::shared_ptr<Replay>& p_replay, DefenseLogOrigin p_origin);
    void UpdateDisplay();

    // Bound to the buttons.
    void EditPlan();
    void ShareReplay();
    void WatchReplay();

private:
    bool CanEditPlan() const;

    std::shared_ptr<Replay> _replay;
    DefenseLogOrigin _origin = DefenseLogOrigin::List;

    BOOST_DESCRIBE_CLASS(MenuReplay, (Component),
                         (m_editPlan, m_shareReplay, m_background1, m_background2, m_background3, EditPlan, ShareReplay, WatchReplay), (),
                         ())
};
