/*
 * Sets whether the button reacts and tints its target graphic to match; without a button nothing
 * happens.
 */
#include "core/widget/ButtonColorHelper.h"

#include "engine/ui/widget/Button.h"

void ButtonColorHelper::SetButtonEnabled(bool p_flag)
{
    if (!m_button)
        return;
    m_button->m_interactable = p_flag;
    if (Graphic* const graphic = m_button->TargetGraphic())
        graphic->m_color = p_flag ? m_enabledColor : m_disabledColor;
}
