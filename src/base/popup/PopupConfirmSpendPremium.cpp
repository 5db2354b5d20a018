/*
 * Creates the question about spending premium currency and fills in its texts. AskToFinish is the
 * whole path for a running upgrade: it works out the price, checks the balance, opens the popup
 * and connects the caller's step to the button. Callers with a price of their own use Create and
 * UpdateWith directly.
 */
#include "base/popup/PopupConfirmSpendPremium.h"

#include "base/popup/PremiumShop.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "economy/Upgradable.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/content/EconomyContent.h"

#include <boost/algorithm/string/replace.hpp>

using Quorvel::LanguageManager;

PopupConfirmSpendPremium* PopupConfirmSpendPremium::Create()
{
    SceneObject* const popup =
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupConfirmSpendPremium"), BlurMode::Normal, false, false);
    return popup ? popup->GetComponent<PopupConfirmSpendPremium>() : nullptr;
}

void PopupConfirmSpendPremium::AskToFinish(Component& p_asker, const Upgradable& p_upgrade, const std::string& p_texts,
                                           std::function<void(int)> p_onBuy)
{
    const int price = EconomyContent::GetPremiumPriceToFinish(p_upgrade);
    if (!PremiumShop::EnsureBalance(price))
        return;
    PopupConfirmSpendPremium* const popup = Create();
    if (!popup)
        return;
    // Only a price of exactly 1 takes the singular text; 0 and 2 both take the plain one.
    const std::string question = p_texts + (price == 1 ? ".content.sing" : ".content");
    popup->UpdateWith(price, LanguageManager::GetStringForKey(p_texts + ".title"), LanguageManager::GetStringForKey(question), "");
    popup->OnBuy.Add(&p_asker,
                     [price, onBuy = std::move(p_onBuy)]
                     {
                         // The price was captured when the question was asked, so it matches the
                         // text even if the player waits. It is set before onBuy, because a
                         // request sent from there needs it in place.
                         Quorvel::RequestManager::SetAgreedPremium(price);
                         onBuy(price);
                     });
}

void PopupConfirmSpendPremium::UpdateWith(int p_premiumPrice, const std::string& p_title, const std::string& p_description,
                                          const std::string& p_button)
{
    // Confirm passes this number to the OnBuy callbacks.
    _premiumPrice = p_premiumPrice;
    const std::string price = Quorvel::Utils::GroupNumberSeparated(p_premiumPrice);
    if (m_premiumPrice)
        m_premiumPrice->m_text = price;
    if (m_title)
        m_title->m_text = p_title;
    // Every [NB] in the text is replaced, with the same grouped number that the price field shows.
    if (m_description)
        m_description->m_text = boost::replace_all_copy(p_description, "[NB]", price);
    if (m_button && !p_button.empty())
        m_button->m_text = p_button;
}
