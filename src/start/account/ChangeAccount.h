#pragma once
// The popup that offers the player the camp that is linked to the game-services account.
#include "engine/object/Component.h"

#include <string>

class Text;

class ChangeAccount : public Component
{
public:
    Ref<Text> m_title;
    Ref<Text> m_text;

    /// `p_name`: the player of the offered camp.
    void SetAccountName(const std::string& p_name);
    /// Gives up the present account and starts the game over, which then signs in with the game service.
    void AccepteChange();
    /// Keeps the present camp. The question comes again when the player next starts the game or returns to it. The button closes
    /// the popup.
    void CancelChange();

private:
    BOOST_DESCRIBE_CLASS(ChangeAccount, (Component), (m_title, m_text, AccepteChange, CancelChange), (), ())
};
