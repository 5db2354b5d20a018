/*
 * Works out what the player lacks for a price and sells it for premium currency. Offer builds the
 * popup, registers the caller's step and fills in the amounts before showing it. A tap on the
 * button takes the premium price, announces the purchase and closes the popup, and only then runs
 * the caller's step.
 */
#include "base/popup/PopupMissingResources.h"

#include "base/popup/PremiumShop.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Utils.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/EconomyContent.h"

void PopupMissingResources::Offer(Component& p_asker, const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object,
                                  std::function<void()> p_onBuy)
{
    SceneObject* const object = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupBuyMissingResources"));
    if (!object)
        return;
    auto& popup = *object->GetComponent<PopupMissingResources>();
    popup.OnBuy.Add(&p_asker, std::move(p_onBuy));
    popup.UpdateMissingResources(p_price, p_type, std::move(p_object));
    PopupSystem::ShowPopup(object, BlurMode::Normal, false, false);
}

void PopupMissingResources::UpdateMissingResources(const Price& p_price, MissingResourcesType p_type, std::shared_ptr<Object> p_object)
{
    _type = p_type;
    _object = std::move(p_object);
    // The display is added once; later calls reuse it and only change its amounts.
    if (m_multiResourcesContainer && !_multiResourcesDisplay)
        _multiResourcesDisplay = MultiResourcesDisplay::AddDisplayTo(*m_multiResourcesContainer, "MultiResourcesDisplay");
    UpdatePrice(p_price);
    NotificationSystem::Publish(DisplayMissingResourcesEvent{_type});
}

void PopupMissingResources::UpdatePrice(const Price& p_price)
{
    const BankAccount& bank = Session::UserCurrent()->Bank();
    // Started afresh, or a second call would list the same currencies again. With a cost of 500
    // and 300 in the bank, 200 is listed as missing.
    _missingResources = {};
    for (const Money& money : p_price.m_values)
        if (!BankAccount::Bankable(money))
            _missingResources.m_values.push_back({money.m_currency, money.m_value - bank.Get(money.m_currency)});
    if (_multiResourcesDisplay)
        _multiResourcesDisplay->SetPrice(_missingResources);
    // The premium price is worked out from the shortfall alone, not from the full price.
    _premiumRequired = EconomyContent::GetPremiumPriceForFreemium(_missingResources.m_values);
    if (m_premiumPrice)
        m_premiumPrice->m_text = Quorvel::Utils::GroupNumberSeparated(_premiumRequired);
}

void PopupMissingResources::OnBuyButtonClick()
{
    if (!PremiumShop::EnsureBalance(_premiumRequired))
        return;
    // Has to stay above the payment: without a listener nothing would follow, so nothing is taken.
    if (OnBuy.IsEmpty())
        return;
    Session::UserCurrent()->Bank().Sub(CurrencyType::Premium, _premiumRequired);
    // Set before OnBuy runs, so a request sent by the caller's step finds the agreed price in
    // place.
    Quorvel::RequestManager::SetAgreedPremium(_premiumRequired);
    NotificationSystem::Publish(BuyMissingResourcesEvent{_premiumRequired, _missingResources, _type, _object});
    PopupSystem::ClosePopup(true);
    // Last, after the close, so a popup opened by the caller's step stays open.
    OnBuy.Run();
}
