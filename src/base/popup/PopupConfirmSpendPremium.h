#pragma once
// Asks whether the player really wants to spend premium currency. The caller handles OnBuy and closes the popup.
//
//     if (auto* const popup = PopupConfirmSpendPremium::Create())
//     {
//         popup->UpdateWith(price, title, "Finish now for [NB] crystals?", "");
//         popup->OnBuy.Add(this, [this, price] { Finish(price); });
//     }
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

#include <string>

class Text;
class Upgradable;

class PopupConfirmSpendPremium : public Component
{
public:
    // All parts are optional.
    Ref<Text> m_title;
    Ref<Text> m_description;
    Ref<Text> m_premiumPrice;
    Ref<Text> m_button;
    Callbacks OnBuy; ///< runs when the player agrees

    /// Opens the popup. Null when there is no template.
    static PopupConfirmSpendPremium* Create();

    /// Asks whether to end this running upgrade now. If the player agrees, calls p_onBuy with the price. Opens the shop instead when the
    /// player can't pay. The text keys are p_texts + ".title" and ".content", or ".content.sing" for a single crystal.
    static void AskToFinish(Component& p_asker, const Upgradable& p_upgrade, const std::string& p_texts, std::function<void(int)> p_onBuy);

    /// In the description, [NB] stands for the price. An empty p_button keeps the template's text.
    void UpdateWith(int p_premiumPrice, const std::string& p_title, const std::string& p_description, const std::string& p_button);
    /// Called by the button.
    void Confirm() { OnBuy.Run({_premiumPrice}); }

private:
    int _premiumPrice = 0;

    BOOST_DESCRIBE_CLASS(PopupConfirmSpendPremium, (Component), (m_title, m_description, m_premiumPrice, m_button, Confirm), (), ())
};
