#pragma once
// A text field that opens only when the player asks for it, so that no keyboard appears by itself. The screen that owns it must handle
// m_needsToDeselect and m_needsToSelect, and make the field interactable again after each use.
#include "engine/ui/widget/InputField.h"

using CustomInputFieldSelectEvent = Callbacks; ///< called with the field's text

class CustomInputField : public InputField
{
public:
    Ref<SceneObject> m_parentGO;    ///< object of the screen that owns the field
    bool m_needsToDeselect = false; ///< the owner is to deselect the field
    bool m_needsToSelect = false;   ///< the owner is to select the field, which counts as a tap
    bool m_disabled = false;        ///< it was disabled: the next selection doesn't run onSelect
    CustomInputFieldSelectEvent onSelect;

    void OnDisable() override;

    void OnSelect(bool p_byTouch) override;
    void OnDeselect() override;

private:
    BOOST_DESCRIBE_CLASS(CustomInputField, (InputField), (m_parentGO, m_needsToDeselect, m_needsToSelect, m_disabled, onSelect), (), ())
};
