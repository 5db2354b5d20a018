#pragma once
// A text field that only a real tap opens, so that no keyboard jumps up by itself. The screen that owns it watches the two
// wishes below and makes the field interactable again after each use.
#include "engine/ui/widget/InputField.h"

using CustomInputFieldSelectEvent = Callbacks; ///< given the field's text

class CustomInputField : public InputField
{
public:
    Ref<SceneObject> m_parentGO;    ///< takes the selection when the field gives it up
    bool m_needsToDeselect = false; ///< it was selected by something else than a tap: the owner is to take the selection away
    bool m_needsToSelect = false;   ///< the owner selects it: that counts as a tap
    bool m_disabled = false;        ///< it was switched off; the next selection is not told
    CustomInputFieldSelectEvent onSelect;

    void OnDisable() override;

    void OnSelect(bool p_byTouch) override;
    void OnDeselect() override;

private:
    BOOST_DESCRIBE_CLASS(CustomInputField, (InputField), (m_parentGO, m_needsToDeselect, m_needsToSelect, m_disabled, onSelect), (), ())
};
