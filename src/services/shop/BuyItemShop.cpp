/*
 * Keeps the camp's shop button in step with what is for sale, and opens or closes the shop's
 * popup. Awake stores the instance that the static methods work on; each event it hears leads to
 * RefreshDisplay.
 */
#include "services/shop/BuyItemShop.h"

#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/User.h"

void BuyItemShop::Awake()
{
    _instance = this;
    NotificationSystem::Subscribe(this);
}

/// Doesn't call UpdateDisplay: a manager hidden before its Start() would never learn that the tutorial is done.
void BuyItemShop::OnEnable()
{
    if (m_uiManager)
        m_uiManager->m_forceHide = GlobalDataManager::Data().GetPurchasableFeatures().empty();
}

void BuyItemShop::RefreshDisplay()
{
    // Sets m_forceHide first, because UpdateDisplay has to see the new value.
    OnEnable();
    if (m_uiManager)
        m_uiManager->UpdateDisplay();
}

void BuyItemShop::OpenItemShop()
{
    if (_instance && Session::UserCurrent()->IsTutorialDone())
        PopupSystem::CreateAndShowPopup(_instance->m_popup, BlurMode::Normal, false, false);
}

void BuyItemShop::Close()
{
    if (_instance)
        PopupSystem::ClosePopup(true);
}

void OpenItemShop::Open()
{
    // Closing comes first, since Close takes the top popup and would otherwise remove the shop
    // just opened.
    BuyItemShop::Close();
    BuyItemShop::OpenItemShop();
}
