/*
 * Writes the popup's texts from the unit in training, hands both trainings to the base class and
 * handles the taps. A purchase passes through IsRunning and Accelerate, and OnAccelerate runs only
 * when both return true.
 */
#include "army/training/PopupAccelerateHero.h"

#include "army/UnitData.h"
#include "army/UnitEvolution.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "presentation/popup/PopupSystem.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

std::string PopupAccelerateHero::GetLocalizedName(const UnitData& p_unitData)
{
    // A hero is named in the singular, a troop in the plural.
    return p_unitData.m_isHero ? p_unitData.LocalizedName() : p_unitData.LocalizedNamePlural();
}

void PopupAccelerateHero::UpdateFor(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                                    const std::shared_ptr<UnitEvolution>& p_evolutionToTrain, bool p_isSameHero)
{
    // The line in training must not be null: its unit gives the name for either text.
    Write(m_text, LanguageManager::GetStringForKey(p_isSameHero ? "common.otheralreadytraining.samehero" : "common.otheralreadytraining",
                                                   {{"[UNIT_NAME]", GetLocalizedName(*p_evolutionInTraining->UnitData())}}));
    SetUpgrades(p_evolutionInTraining, p_evolutionToTrain);
}

void PopupAccelerateHero::UpdateForFeature(const std::shared_ptr<UnitEvolution>& p_evolutionInTraining,
                                           const std::shared_ptr<UnitEvolution>& p_evolutionToTrain)
{
    // False picks the general text for m_text; the offer of the second place goes to m_text2.
    UpdateFor(p_evolutionInTraining, p_evolutionToTrain, false);
    Write(m_text2, LanguageManager::GetStringForKey("common.otheralreadytraining.2circles"));
}

void PopupAccelerateHero::OnBuyButtonClick()
{
    // The popup closes before Accelerate, which may open the shop. If the training has ended by
    // the time of the tap, nothing is paid and OnAccelerate doesn't run.
    PopupSystem::ClosePopup(true);
    // The tutorial plays without a server.
    if (IsRunning() && Accelerate(Session::UserCurrent()->IsTutorialDone()))
        OnAccelerate.Run();
}

void PopupAccelerateHero::OnBuyFeatureClick()
{
    ItemShopSystem::OpenItemShop();
}
