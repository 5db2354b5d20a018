/*
 * Keeps the stored flag, the button's state and its picture in step; Start applies the flag.
 */
#include "core/widget/ButtonSpriteHelper.h"

#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"

void ButtonSpriteHelper::Start()
{
    SetButtonEnabled(_buttonInteractable);
}

void ButtonSpriteHelper::SetButtonEnabled(bool p_flag)
{
    if (!m_button)
        return;
    _buttonInteractable = p_flag;
    m_button->m_interactable = p_flag;
    if (auto* const image = dynamic_cast<Image*>(m_button->TargetGraphic()))
        image->m_sprite = p_flag ? m_enabledSprite : m_disabledSprite;
}

void ButtonSpriteHelper::SetInteractable(bool p_flag)
{
    // Stored here as well, because SetButtonEnabled returns before storing it when m_button is
    // missing.
    _buttonInteractable = p_flag;
    SetButtonEnabled(p_flag);
}
