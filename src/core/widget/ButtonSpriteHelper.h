#pragma once
// Switches a button on and off and shows another picture for each: tabs, language buttons.
#include "engine/object/Component.h"

#include <memory>

class Button;
class Sprite;

class ButtonSpriteHelper : public Component
{
public:
    std::shared_ptr<Sprite> m_enabledSprite, m_disabledSprite;
    Ref<Button> m_button;

    void Start() override;

    void SetButtonEnabled(bool p_flag);
    bool Interactable() const { return _buttonInteractable; }
    /// Start uses the value again, because m_button may be set later.
    void SetInteractable(bool p_flag);

private:
    bool _buttonInteractable = true;

    BOOST_DESCRIBE_CLASS(ButtonSpriteHelper, (Component), (m_enabledSprite, m_disabledSprite, m_button, SetButtonEnabled, SetInteractable),
                         (), ())
};
