/*
 * Shows the item shop's popup and sells features against the player's bank account. BuyProduct
 * changes the local user first, then sends the purchase to the server, and publishes its events
 * last. Listeners therefore already see the new balance and the new feature when they redraw.
 */
#include "services/shop/ItemShopSystem.h"

#include "base/popup/PremiumShop.h"
#include "core/event/NotificationSystem.h"
#include "engine/content/Assets.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ProductData.h"
#include "session/BuyHandler.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

using Quorvel::RequestManager;

void ItemShopSystem::OpenItemShop()
{
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupItemShop"), BlurMode::Normal, false, true);
}

void ItemShopSystem::BuyProduct(const std::shared_ptr<ItemProductData>& p_product)
{
    User& user = *Session::UserCurrent();
    // The list of features doubles as the record of what is bought: a second tap on the same
    // product ends here and costs nothing.
    if (!p_product || std::ranges::count(user.m_features, p_product->m_nameKey) > 0)
        return;
    if (!BankAccount::Bankable(p_product->m_price))
        return PremiumShop::Open();
    user.Bank().Sub(p_product->m_price);
    user.m_features.push_back(p_product->m_nameKey);
    RequestManager::BatchEvent("features_buy", Value::Of({{"name_key", p_product->m_nameKey}}), BuyHandler);
    RequestManager::BatchSend();
    NotificationSystem::Publish(ItemShopUpdateEvent());
    NotificationSystem::Publish(BuyItemEvent{p_product->m_price.Value(CurrencyType::Premium)});
}
