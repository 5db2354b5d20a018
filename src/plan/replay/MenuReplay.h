#pragma once
// What the player can do with a replay of his defence log: watch it, share it with his guild, change the plan that was attacked.
// Its panel is as high as its buttons need.
#include "engine/object/Component.h"
#include "plan/replay/ReplayEvents.h"

class MenuReplay : public Component
{
public:
    // One can always watch; these buttons may be missing.
    Ref<SceneObject> m_editPlan;
    Ref<SceneObject> m_shareReplay;
    // One of them is shown: for one, two or three buttons.
    Ref<SceneObject> m_background1;
    Ref<SceneObject> m_background2;
    Ref<SceneObject> m_background3;

    /// Before it is shown.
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
