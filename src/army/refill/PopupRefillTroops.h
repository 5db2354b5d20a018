#pragma once
// Asks whether to fill the attack army for crystals, and fills it. Closes itself once there is nothing to buy.
#include "engine/object/Component.h"

class RefillTroopButton;

class PopupRefillTroops : public Component
{
public:
    Ref<RefillTroopButton> m_button; ///< in this window; calculates the price

    void Update() override;

    /// Called by the buy button.
    void OnBuy();

private:
    /// Adds the missing troops to the stocks, and returns them for the request.
    static Value TakeMissingTroops();
    /// After a refusal, reloads the stocks. The request client reloads the balance.
    static void TakeBackIfRefused(const Value& p_reply, bool p_success);

    BOOST_DESCRIBE_CLASS(PopupRefillTroops, (Component), (m_button, OnBuy), (), ())
};
