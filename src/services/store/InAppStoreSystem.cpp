/*
 * Leads a crystal purchase from the tap to the server's answer. BuyProduct locks the screen and
 * hands over to InAppManager, whose PurchaseCompleteEvent brings the receipt back; SendReceipt
 * passes it to the server, and BuyHandler removes it from the ReceiptBox or plans another try.
 * Waiting receipts take the same way through SendWaitingReceipts. _buying and
 * InAppManager::IsPending together keep the results of such older receipts from ending a purchase
 * that is still running.
 */
#include "services/store/InAppStoreSystem.h"

#include "core/storage/PathManager.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "engine/object/World.h"
#include "engine/platform/Application.h"
#include "engine/platform/Settings.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ProductData.h"
#include "services/store/ReceiptBox.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "start/AutoLogout.h"

using Quorvel::InAppManager;
using Quorvel::RequestManager;

namespace
{
constexpr int kBetweenRefreshes = 10;
constexpr int kBeforeSendingAgain = 20;
constexpr int kUsualStay = 60; ///< seconds in the background after which the session starts over
// Replaces kUsualStay during a purchase, when the store may cover the game. With 60, a payment
// that takes five minutes in the background would start the session over.
constexpr int kStayAtStore = 900;

bool IsSignedIn()
{
    return Session::UserCurrent()->LoginState() == LoginStatus::IsLogged;
}
} // namespace

void InAppStoreSystem::Start()
{
    StartRoutine(Initialize());
}

Routine InAppStoreSystem::Initialize()
{
    // The ReceiptBox needs the path. _instance is set only after this wait.
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    _instance = this;
    // Zero makes the time passed very large, so the first refresh below isn't held back.
    _lastRefresh = 0;
    _buying = false;
    _androidPublicKey = Settings::TryText("storePublicKey").value_or("");
    NotificationSystem::Subscribe(this);
    Application::OnPause(Ref<Object>(this),
                         [this](bool p_paused)
                         {
                             if (!p_paused)
                                 StartRoutine(RefreshLater());
                         });
    RefreshProductList();
}

// --- The products ---

Routine InAppStoreSystem::RefreshLater()
{
    co_await Seconds(kBetweenRefreshes);
    RefreshProductList();
}

void InAppStoreSystem::RefreshProductList()
{
    // Example: after a request at 1000, a call at 1005 is dropped and one at 1011 goes through.
    // With the clock set back to 900 the difference is -100, which also goes through; otherwise
    // the list would stay old until the clock caught up.
    const int passed = Quorvel::Utils::Timestamp(false) - _lastRefresh;
    if (_instance && (passed > kBetweenRefreshes || passed < 0)) // the device's clock may be set back
        _instance->UpdateProductList();
}

void InAppStoreSystem::UpdateProductList()
{
    _lastRefresh = Quorvel::Utils::Timestamp(false);
    std::vector<std::string> ids;
    for (const auto& product : GlobalDataManager::Data().m_productData)
        ids.push_back(product->m_androidId);
    SetInAppStore(ids);
}

void InAppStoreSystem::SetInAppStore(const std::vector<std::string>& p_ids)
{
    if (p_ids.empty())
        return;
    // The event that follows doesn't wait for the store: lists draw what is known so far, and
    // ProductListEvent leads to a second update.
    InAppManager::Initialize(p_ids, _androidPublicKey);
    NotificationSystem::Publish(InAppStoreUpdateEvent());
}

void InAppStoreSystem::HandleEvent(const Quorvel::ProductListEvent& p_event)
{
    if (!p_event.m_success)
    {
        StartRoutine(RefreshLater());
        return;
    }
    NotificationSystem::Publish(InAppStoreUpdateEvent());
    SendWaitingReceipts();
}

// --- A purchase ---

void InAppStoreSystem::BuyProduct(const std::string& p_productID)
{
    if (!_instance)
        return;
    // The lock, the longer stay and _buying are set before the store is asked. If the result came
    // at once, setting them afterwards would undo EndPurchase.
    _instance->Loading(true);
    AutoLogout::m_thresholdBackgroundReboot = kStayAtStore;
    _buying = true;
    InAppManager::purchaseConsumableProduct(p_productID);
}

void InAppStoreSystem::Loading(bool p_enable)
{
    // Calls may repeat: a lock that is already there isn't made twice, and without a lock there is
    // nothing to destroy.
    if (p_enable && !_lock && m_lockTemplate)
        _lock = Instantiate(*m_lockTemplate);
    else if (!p_enable && _lock)
        Destroy(_lock.Get());
}

void InAppStoreSystem::EndPurchase()
{
    AutoLogout::m_thresholdBackgroundReboot = kUsualStay;
    _buying = false;
    Loading(false);
}

// The screen is unlocked when the store is done, not when the server has answered. A receipt that
// arrives while nobody is signed in isn't lost: it stays in the ReceiptBox, and UserLoginEvent
// sends it.
void InAppStoreSystem::HandleEvent(const Quorvel::PurchaseCompleteEvent& p_event)
{
    // An older purchase may come back while the player is buying another one.
    if (!p_event.m_success || !_buying || InAppManager::IsPending(p_event.m_receipt))
        EndPurchase();
    if (!p_event.m_success)
        RefreshProductList();
    else if (IsSignedIn())
        SendReceipt(p_event.m_receipt);
}

// --- The receipts ---

void InAppStoreSystem::HandleEvent(const RebootEvent&)
{
    // The replies to running requests won't be handled.
    _receiptsInFlight.clear();
    AutoLogout::m_thresholdBackgroundReboot = kUsualStay;
    _buying = false;
}

void InAppStoreSystem::HandleEvent(const UserLoginEvent&)
{
    SendWaitingReceipts();
    RefreshProductList(); // the player's language may be another one
}

void InAppStoreSystem::SendWaitingReceipts()
{
    // The sign-in and the inventory come in either order. Both lead here, and the later one finds
    // both conditions met.
    if (!IsSignedIn() || !InAppManager::KnowsInventory())
        return;
    for (const BillingPurchase& receipt : ReceiptBox::All())
        if (!InAppManager::IsOwned(receipt)) // else it is sent once it is consumed
            SendReceipt(receipt);
}

Routine InAppStoreSystem::SendLater()
{
    co_await Seconds(kBeforeSendingAgain);
    SendWaitingReceipts();
}

void InAppStoreSystem::SendReceipt(const BillingPurchase& p_receipt)
{
    // The insertion fails for a receipt that is already with the server, so a sign-in and a
    // planned retry can't send it twice at the same time.
    if (!_receiptsInFlight.insert(p_receipt.m_signedData).second)
        return;
    Value data = Value::Of({{"platform", "android"}});
    if (const auto product = InAppProductData::Data(p_receipt.m_productId))
        data.Set("shop_item_name_key", product->m_name);
    data.Set("customer_data", Value::Of({{"signature", p_receipt.m_signature}, {"signed_data", p_receipt.m_signedData}}));
    RequestManager::BatchEvent("shop_buy", data,
                               [system = _instance, p_receipt](const Value& p_values, bool p_success)
                               {
                                   if (system)
                                       system->BuyHandler(p_receipt, p_values, p_success);
                               });
    RequestManager::BatchEvent("user_money_get");
    RequestManager::BatchSend();
}

void InAppStoreSystem::BuyHandler(const BillingPurchase& p_receipt, const Value& p_values, bool p_success)
{
    // Must come first, or the next try would be taken for a running request and dropped.
    _receiptsInFlight.erase(p_receipt.m_signedData);
    // Of all failures, only ReceiptRefused says that the server has checked the receipt.
    const bool isRefused = !p_success && Reading::TryInteger(p_values, "code") == FailureCode::ReceiptRefused;
    if (p_success || isRefused)
        ReceiptBox::Remove(p_receipt);
    else
    {
        // One timer serves all receipts. If three fail at 0, 1 and 2 seconds, only the last timer
        // survives and sends them together at 22.
        _sendingLater.Stop();
        _sendingLater = StartRoutine(SendLater());
    }
    // The answer concerns an older receipt, so the lock of the running purchase stays.
    if (_buying && !InAppManager::IsPending(p_receipt))
        return;
    EndPurchase();
    InAppManager::finishPendingTransaction(p_receipt, p_success);
    SceneObject* const shop = PopupSystem::Popup("popup_shop");
    if (shop && (p_success || isRefused)) // else each new try would close it again
        PopupSystem::ClosePopup(*shop);
    if (isRefused)
        Tutorial::DisplayError(FailureCode::TextKey(FailureCode::ReceiptRefused), true);
}
