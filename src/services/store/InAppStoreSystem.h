#pragma once
// Sells crystals for real money: keeps the store's list of products up to date, locks the input during a purchase, and lets the game server
// check the receipt and credit the crystals.
//
// A receipt stays in the ReceiptBox until the server has accepted or refused it. Waiting receipts are sent again after a while and after a
// sign-in, once the store has sent the player's purchases. Belongs to the first scene and stays.
#include "core/event/NotificationSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "services/store/InAppManager.h"

#include <memory>
#include <set>

class InAppStoreSystem
    : public Component,
      public Hears<InAppStoreSystem, Quorvel::ProductListEvent, Quorvel::PurchaseCompleteEvent, RebootEvent, UserLoginEvent>
{
public:
    std::shared_ptr<SceneObject> m_lockTemplate; ///< covers the screen during a purchase; optional

    void Start() override;
    void HandleEvent(const Quorvel::ProductListEvent& p_event);
    void HandleEvent(const Quorvel::PurchaseCompleteEvent& p_event);
    void HandleEvent(const RebootEvent&);
    void HandleEvent(const UserLoginEvent&);

    /// Asks the store again, unless it was asked in the last ten seconds.
    static void RefreshProductList();
    static void BuyProduct(const std::string& p_productID);
    /// Whether a purchase is running at the store. The game may be in the background meanwhile.
    static bool Buying() { return _buying; }

private:
    Routine Initialize();
    Routine RefreshLater();
    void UpdateProductList();
    void SetInAppStore(const std::vector<std::string>& p_ids);
    void Loading(bool p_enable);
    void EndPurchase();
    void SendWaitingReceipts();
    /// Tries again after a failure: the player has paid, and might not restart the game for hours.
    Routine SendLater();
    void SendReceipt(const BillingPurchase& p_receipt);
    void BuyHandler(const BillingPurchase& p_receipt, const Value& p_values, bool p_success);

    static inline Ref<InAppStoreSystem> _instance;
    static inline int _lastRefresh = 0; ///< the device's time in seconds
    static inline bool _buying = false;

    Ref<SceneObject> _lock;
    std::string _androidPublicKey;
    std::set<std::string> _receiptsInFlight; ///< signed data of the receipts that the server is checking
    RoutineHandle _sendingLater;

    BOOST_DESCRIBE_CLASS(InAppStoreSystem, (Component), (m_lockTemplate), (), ())
};
