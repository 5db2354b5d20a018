#pragma once
// The popup that offers the camp that belongs to the player's account of the game service.
#include "engine/object/Component.h"

#include <string>

class Text;

class ChangeAccount : public Component
{
public:
    Ref<Text> m_title;
    Ref<Text> m_text;

    /// Whose camp it is.
    void SetAccountName(const std::string& p_name);
    /// The game starts over and signs in with the game service.
    void AccepteChange();
    /// Not asked again before the next start. The button closes the popup itself.
    void CancelChange();

private:
    BOOST_DESCRIBE_CLASS(ChangeAccount, (Component), (m_title, m_text, AccepteChange, CancelChange), (), ())
};
