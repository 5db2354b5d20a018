#pragma once
// Asks whether the attack army is to be filled for crystals, and fills it. Closes itself once the camps have done it.
#include "engine/object/Component.h"

class RefillTroopButton;

class PopupRefillTroops : public Component
{
public:
    Ref<RefillTroopButton> m_button; ///< of this window: knows the price

    void Update() override;

    /// Bound to the button.
    void OnBuy();

private:
    /// Takes the missing troops into the stocks; returns them for the server.
    static Value TakeMissingTroops();
    /// Their price comes back by itself.
    static void TakeBackIfRefused(const Value& p_reply, bool p_success);

    BOOST_DESCRIBE_CLASS(PopupRefillTroops, (Component), (m_button, OnBuy), (), ())
};
