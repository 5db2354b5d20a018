#include "services/shop/BuyItemShop.h"

#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/User.h"

void BuyItemShop::OnEnable()
{
    if (!m_uiManager)
        return;
    m_uiManager->m_forceHide = GlobalDataManager::Data().m_itemShop.empty();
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
    BuyItemShop::Close();
    BuyItemShop::OpenItemShop();
}
