/*
 * Opens the premium shop and logs the visit, unless the popup is already on the stack or the
 * player's progress forbids it.
 */
#include "services/store/OpenInAppStore.h"

#include "base/popup/PremiumShop.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ScreenView.h"
#include "session/SessionState.h"
#include "session/User.h"

void OpenInAppStore::Open()
{
    const User& user = *Session::UserCurrent();
    if (!user.IsTutorialDone() || user.TutoShop() || PopupSystem::PopupInStack("popup_shop"))
        return;
    ScreenView::Log("IAP List");
    PremiumShop::Open();
}
