#pragma once
// A switch that is on or off, and the group in which only one can be on.
//
// Write m_isOn only before the toggle is enabled. Later use SetOn, which also updates the group and runs m_onValueChanged.
#include "engine/object/Callback.h"
#include "engine/ui/widget/Selectable.h"

class Toggle;

/// Kept for content: no scene or template uses it yet.
class ToggleGroup : public Component
{
public:
    bool m_allowAllOff = false; ///< false: the player can't switch off the toggle that is on

private:
    BOOST_DESCRIBE_CLASS(ToggleGroup, (Component), (m_allowAllOff), (), ())
};

class Toggle : public Selectable,
               public IPointerClick
{
public:
    bool m_isOn = false;
    Ref<SceneObject> m_mark;    ///< shown while it is on
    Ref<ToggleGroup> m_group;   ///< switches off only active toggles below the group's object
    Callbacks m_onValueChanged; ///< called with the new state

    void OnEnable() override;

    bool IsOn() const { return m_isOn; }
    void SetOn(bool p_on);

    void OnPointerClick(const PointerEvent& p_event) override;

private:
    void ShowMark();

    BOOST_DESCRIBE_CLASS(Toggle, (Selectable), (m_isOn, m_mark, m_group, m_onValueChanged, (void(bool))SetOn), (), ())
};
