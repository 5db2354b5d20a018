/*
 * Opens the hero shop through the instance that Awake stores, and does nothing without one. When a
 * lesson is due, OpenBuyHero starts its sequence between creating the popup and showing it, and
 * then switches off the popup's exits.
 */
#include "army/shop/BuySystem.h"

#include "core/widget/DeactivateObjects.h"
#include "engine/object/World.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

bool BuySystem::IsLessonDue()
{
    const User& user = *Session::UserCurrent();
    return user.IsTutorialDone() && user.TutoShop();
}

void BuySystem::OpenBuyHero()
{
    const User& user = *Session::UserCurrent();
    if (!_instance || !user.IsTutorialDone())
        return;
    SceneObject* const popup = PopupSystem::CreatePopup(_instance->m_popupBuyHero);
    if (!popup)
        return;
    const bool isLesson = IsLessonDue();
    if (isLesson)
    {
        const GlobalData& data = GlobalDataManager::Data();
        // TutoShopFirst tells the two lessons apart: the first sequence plays while it is true,
        // the second otherwise.
        SequenceSystem::PlaySequence(user.TutoShopFirst() ? data.m_heroShopFirstPurchase : data.m_heroShopSecondPurchase, nullptr,
                                     *_instance, _instance->Owner(), nullptr);
    }
    PopupSystem::ShowPopup(popup, BlurMode::Normal, false, isLesson);
    // An ordinary visit keeps its exits, and so does a popup without this component.
    auto* const exits = isLesson ? popup->GetComponent<DeactivateObjects>() : nullptr;
    if (exits)
        exits->Deactivate();
}

void BuySystem::Close()
{
    if (_instance)
        PopupSystem::ClosePopup(true);
}
