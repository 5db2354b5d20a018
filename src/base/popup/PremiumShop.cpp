/*
 * Checks the player's premium balance before a purchase and opens the in-app popup when it is too
 * low, without taking any currency.
 */
#include "base/popup/PremiumShop.h"

#include "engine/content/Assets.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

void PremiumShop::Open()
{
    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupInApp"), BlurMode::Normal, false, false);
}

bool PremiumShop::EnsureBalance(int p_price)
{
    if (Session::UserCurrent()->Bank().Has(CurrencyType::Premium, p_price))
        return true;
    Open();
    return false;
}
