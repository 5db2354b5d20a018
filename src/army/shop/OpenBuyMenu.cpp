/*
 * Draws the hint at start and again on each subscribed event, because either may change whether a
 * lesson is due.
 */
#include "army/shop/OpenBuyMenu.h"

#include "army/shop/BuySystem.h"
#include "core/widget/OptionalParts.h"

void OpenBuyMenu::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateHint();
}

void OpenBuyMenu::UpdateHint()
{
    OptionalParts::Show(m_tuto, BuySystem::IsLessonDue());
}

void OpenBuyMenu::Open()
{
    BuySystem::Close();
    BuySystem::OpenBuyHero();
}
