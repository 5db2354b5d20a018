/*
 * Turns away selections that come neither from a touch nor from the owner's request, and locks the
 * field after each use.
 */
#include "core/widget/CustomInputField.h"

#include "engine/platform/ScreenKeyboard.h"

#include <utility>

void CustomInputField::OnSelect(bool p_byTouch)
{
    if (!p_byTouch && !m_needsToSelect)
    {
        m_needsToDeselect = true;
        ScreenKeyboard::Close();
        return;
    }
    const bool wasEdited = IsEdited(); // then a tap only moves the caret
    InputField::OnSelect(p_byTouch);
    // The exchange clears m_disabled, so just one selection after a disable skips onSelect.
    if (!wasEdited && !std::exchange(m_disabled, false))
        onSelect.Run({m_text});
}

void CustomInputField::OnDeselect()
{
    InputField::OnDeselect();
    m_interactable = false;
}

void CustomInputField::OnDisable()
{
    InputField::OnDisable();
    m_disabled = true;
    ScreenKeyboard::Close();
}
