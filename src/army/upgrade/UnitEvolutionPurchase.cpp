// Sells the next level of an evolution line, or the end of its running training.
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/training/PopupAccelerateHero.h"
#include "army/upgrade/UnitEvolutionDisplay.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/content/Assets.h"
#include "engine/object/SceneObject.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

using Quorvel::RequestManager;

namespace
{
/// False during the tutorial, which plays without a server.
bool TellsServer()
{
    return Session::UserCurrent()->IsTutorialDone();
}
} // namespace

// One button serves both purchases, and the state of the line at the moment of the tap decides
// which.
void UnitEvolutionDisplay::Buy()
{
    if (!_unitEvolution)
        return;
    if (_unitEvolution->Upgrading())
        Accelerate();
    else
        BuyEvolution(false);
}

// --- The next level ---

void UnitEvolutionDisplay::BuyEvolution(bool p_completeWithPremium)
{
    // At the last level there is no next one, and the steps below read its price without a further
    // check.
    if (!_unitEvolution || !_unitEvolution->NextEvolution())
        return;
    const auto& unit = _unitEvolution->UnitData();
    const auto blocking = UnitEvolutionsContainer::GetCheapestEvolutionTraining(unit);
    const bool isOneBusy = UnitEvolutionsContainer::CurrentUpgradingCount() == 1;
    const bool hasSecondSlot = std::ranges::count(Session::UserCurrent()->m_features, User::FeatureSecondTrainingUnit) > 0;
    // A second slot is of no use to a unit that is in training itself.
    const bool isSecondUseful = isOneBusy && blocking && blocking->UnitData() != unit;
    // A running training can stand in the way of a new one. If only another unit trains and the
    // player owns the second slot, the purchase goes on. Without that slot, the popup offers the
    // slot as well as the acceleration. If this unit itself trains, or two trainings run, only
    // acceleration is offered.
    if (blocking && !(isSecondUseful && hasSecondSlot))
        AskForAcceleration(blocking, isSecondUseful && !hasSecondSlot);
    else if (p_completeWithPremium || BankAccount::Bankable(_unitEvolution->NextEvolution()->m_upgrade.m_price))
        StartTraining(p_completeWithPremium);
    else
        OfferMissingResources();
}

void UnitEvolutionDisplay::StartTraining(bool p_completeWithPremium)
{
    // The local pointer holds on to this line through all the steps, since redrawing or closing
    // popups can put another line, or none, in _unitEvolution.
    const auto line = _unitEvolution;
    line->BuildNextLevel(Price(line->NextEvolution()->m_upgrade.m_price));
    UpdateDisplay();
    if (TellsServer())
    {
        // The level is built locally first and the request sent after it, so the player sees the
        // training start without waiting for an answer.
        line->BatchBuyRequest(p_completeWithPremium);
        RequestManager::BatchSend();
    }
    PopupSystem::CloseAllPopups();
    if (line->UnitData()->m_isHero && !line->UnitData()->m_soundSelection.empty())
        AudioGlobalEmitter::PostEvent(line->UnitData()->m_soundSelection);
}

void UnitEvolutionDisplay::AskForAcceleration(const std::shared_ptr<UnitEvolution>& p_evolutionTraining, bool p_canBuySecondTraining)
{
    const char* const name = p_canBuySecondTraining ? "UIPopupAccelerateOrBuyFeature" : "UIPopupAccelerateOtherHero";
    SceneObject* const object = PopupSystem::CreatePopup(Assets::LoadTemplate(name));
    if (!object)
        return;
    auto& popup = *object->GetComponent<PopupAccelerateHero>();
    // The callback holds its own pointer to the blocking training, which therefore lives as long
    // as the popup may call back.
    popup.OnAccelerate.Add(this,
                           [this, p_evolutionTraining]
                           {
                               // The old training must be removed before the retry, or it would
                               // block again. The retry runs all checks from the start, so if a
                               // second training is still in the way, it is judged anew.
                               UnitEvolutionsContainer::RemoveUnitEvolution(p_evolutionTraining);
                               BuyEvolution(false);
                           });
    if (p_canBuySecondTraining)
        popup.UpdateForFeature(p_evolutionTraining, _unitEvolution);
    else
        popup.UpdateFor(p_evolutionTraining, _unitEvolution, p_evolutionTraining->UnitData() == _unitEvolution->UnitData());
    PopupSystem::ShowPopup(object, BlurMode::Normal, false, false);
}

void UnitEvolutionDisplay::OfferMissingResources()
{
    PopupMissingResources::Offer(*this, _unitEvolution->NextUpgrade()->m_price, MissingResourcesType::Unit, _unitEvolution,
                                 [this]
                                 {
                                     // The player has agreed to cover what is missing, so true
                                     // skips the check of the funds and is passed on to the
                                     // request. The check for a blocking training still runs, as
                                     // one may have started in the meantime.
                                     UpdateDisplay();
                                     BuyEvolution(true);
                                 });
}

// --- The end of the running training ---

void UnitEvolutionDisplay::Accelerate()
{
    constexpr float kTooLate = 0.1f;
    // With 0.1 or less left, a tap does nothing, because the training would end before the player
    // could answer the question. With 5 left, the question opens.
    if (_unitEvolution->UpgradeTimeLeft() > kTooLate && _unitEvolution->NextEvolution())
        PopupConfirmSpendPremium::AskToFinish(*this, *_unitEvolution, "common.accTraining",
                                              [this](int p_price) { ConfirmAccelerate(p_price); });
}

void UnitEvolutionDisplay::ConfirmAccelerate(int p_premiumPrice)
{
    // The training may have ended while the question was open. Then there is nothing left to pay for.
    if (_unitEvolution && _unitEvolution->Upgrading())
    {
        // The price charged is the one the player confirmed, not one worked out again from the
        // time now left.
        _unitEvolution->AccelerateBuild(p_premiumPrice);
        UpdateDisplay();
        if (TellsServer())
        {
            _unitEvolution->BatchAccelerateRequest();
            RequestManager::BatchSend();
        }
    }
    // The popups close in either case, also when the training ended by itself and nothing was
    // charged.
    PopupSystem::CloseAllPopups();
}
