#pragma once
// Switches a button on and off and shows a picture for each of the two states, as for tabs.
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
    /// Without m_button, keeps the value for Start.
    void SetInteractable(bool p_flag);

private:
    bool _buttonInteractable = true;

    BOOST_DESCRIBE_CLASS(ButtonSpriteHelper, (Component), (m_enabledSprite, m_disabledSprite, m_button, SetButtonEnabled, SetInteractable),
                         (), ())
};
