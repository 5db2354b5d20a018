/*
 * Runs a popup that sells a building's next level or speeds up the running upgrade. The button
 * leads to CallBuy, which picks Accelerate or Buy. Buy may first detour through another popup, to
 * finish a different upgrade or to cover missing resources, and each detour calls Buy again when
 * it is accepted. A purchase is applied locally first, and the request to the server follows once
 * the tutorial is done.
 */
#include "base/popup/BuyBuildingUpgrade.h"

#include "army/upgrade/EvolutionButtonsDisplay.h"
#include "base/Building.h"
#include "base/TimerBuildingSystem.h"
#include "base/popup/PopupAccelerateBuilding.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BuyHandler.h"
#include "session/SessionState.h"
#include "session/User.h"

using Quorvel::LanguageManager;
using Quorvel::RequestManager;

// --- What it shows ---

void BuyBuildingUpgrade::Awake()
{
    if (m_evolutionButtonsContainer)
        _evolutionButtonsDisplay = EvolutionButtonsDisplay::AddDisplayTo(*m_evolutionButtonsContainer);
    if (!_evolutionButtonsDisplay)
        return;
    _evolutionButtonsDisplay->m_buyEvent.Add(this, [this] { CallBuy(); });
    _evolutionButtonsDisplay->m_accelerationEnd.Add(this, [this] { CallClose(); });
}

void BuyBuildingUpgrade::StartUpdateDisplay()
{
    // Sets the flag and reads its old value in one step, so repeated calls never start a second
    // refresh loop.
    if (!std::exchange(_refreshRunning, true))
        StartRoutine(UpdateDisplayRoutine());
}

Routine BuyBuildingUpgrade::UpdateDisplayRoutine()
{
    constexpr float kPeriod = 0.1f;
    for (;;)
    {
        UpdateDisplay();
        co_await Seconds(kPeriod);
    }
}

std::string BuyBuildingUpgrade::GetTitleString() const
{
    const auto building = GetBuilding();
    return building ? building->GetName() : "";
}

void BuyBuildingUpgrade::UpdateDisplay()
{
    const auto building = GetBuilding();
    // The popup can be open without a building or a current level; the texts then fall back to
    // level 1.
    const auto current = building ? building->EvolutionCurrent() : nullptr;
    const std::string level = std::to_string(current ? current->m_upgrade.m_level : 1);
    if (m_title)
    {
        const std::string title = GetTitleString();
        // An empty title, as without a building, is replaced by the general one with the level.
        m_title->m_text = title.empty() ? LanguageManager::GetStringForKey("upgradecamp.title") + " " + level : title;
    }
    if (m_level)
        m_level->m_text = LanguageManager::GetStringForKey("common.level", {{"[1]", level}});
    if (_evolutionButtonsDisplay)
        _evolutionButtonsDisplay->UpdateWithBuilding(building);
}

std::string BuyBuildingUpgrade::GetIncreaseString(int p_previous, int p_next, bool p_grouped) const
{
    const auto write = [&](int p_value) { return p_grouped ? Quorvel::Utils::GroupNumberSeparated(p_value) : std::to_string(p_value); };
    // Without a change there is no "+0". From 200 to 250 gives "200 +50", with the second part
    // coloured.
    if (p_next == p_previous)
        return write(p_previous);
    return write(p_previous) + " " + Quorvel::Utils::GetColorString(m_upgradeIncreaseColor, "+" + write(p_next - p_previous));
}

void BuyBuildingUpgrade::Close()
{
    PopupSystem::ClosePopup(true);
    Destroy(&Owner());
}

// --- Buying the next level ---

void BuyBuildingUpgrade::CallBuy()
{
    // Decided at the click and not when the popup opened, as an upgrade may have begun or ended
    // since.
    const auto building = GetBuilding();
    if (building && building->InConstruction())
        Accelerate();
    else if (building)
        Buy(false);
}

// Can run several times for one purchase, so it looks up the building and its next level afresh.
// With p_completeWithPremium the check for missing resources is skipped, or the same offer would
// open again.
void BuyBuildingUpgrade::Buy(bool p_completeWithPremium)
{
    const auto building = GetBuilding();
    const auto next = building ? building->EvolutionNext() : nullptr;
    if (!next)
        return;
    const Price price = next->m_upgrade.m_price;
    // Set before the detours below, so that CancelUpgrade knows this popup asked for the upgrade.
    _isAskedFor = true;
    // Only one building may upgrade at a time, so the other one has to be finished first.
    if (const auto other = TimerBuildingSystem::m_buildingUpgrading)
        return OfferToFinish(other);
    if (!p_completeWithPremium && !BankAccount::Bankable(price))
        return OfferMissingResources(price);
    Session::UserCurrent()->Bank().Sub(price);
    building->BuildNextLevel();
    Close();
    // The tutorial plays without a server.
    if (!Session::UserCurrent()->IsTutorialDone())
        return;
    NotificationSystem::Publish(BuildingUpgradeEvent{building, price});
    SendBuyUpgradeRequest(p_completeWithPremium);
}

void BuyBuildingUpgrade::OfferToFinish(const std::shared_ptr<Building>& p_other)
{
    SceneObject* const object = PopupSystem::CreatePopup(Assets::LoadTemplate("UIPopupAccelerateOtherBuilding"));
    if (!object)
        return;
    auto& popup = *object->GetComponent<PopupAccelerateBuilding>();
    popup.OnAccelerate.Add(this,
                           [this]
                           {
                               // The field is otherwise searched again only at the next fixed
                               // step. Left set, it would make Buy open this popup once more.
                               TimerBuildingSystem::m_buildingUpgrading = nullptr;
                               Buy(false);
                           });
    // Filled in before it is shown, with the building to finish and the one waiting for it.
    popup.UpdateFor(p_other, GetBuilding());
    PopupSystem::ShowPopup(object, BlurMode::Normal, false, false);
}

void BuyBuildingUpgrade::OfferMissingResources(const Price& p_price)
{
    PopupMissingResources::Offer(*this, p_price, MissingResourcesType::Building, GetBuilding(),
                                 [this]
                                 {
                                     UpdateDisplay();
                                     Buy(true);
                                 });
}

void BuyBuildingUpgrade::CancelUpgrade()
{
    const auto building = GetBuilding();
    // The exchange comes first, so the request is forgotten in any case and a second call can't
    // cancel a later upgrade.
    if (std::exchange(_isAskedFor, false) && building && building->InConstruction())
        building->CancelBuild();
}

void BuyBuildingUpgrade::SendUpgrade(std::string_view p_request, Value p_data, bool p_completeWithPremium)
{
    // Added only when it applies; an ordinary purchase carries no such key.
    if (p_completeWithPremium)
        p_data.Set("complete_with_premium", true);
    RequestManager::BatchEvent(p_request, std::move(p_data), BuyHandler);
    // The balance is asked for in the same batch, after the purchase, and one send covers both.
    RequestManager::BatchEvent("user_money_get");
    RequestManager::BatchSend();
}

// --- Ending the running upgrade ---

void BuyBuildingUpgrade::Accelerate()
{
    // Reached only from CallBuy, which has made sure that there is a building.
    const auto building = GetBuilding();
    // With less than a second left no question is asked, and the upgrade ends by itself.
    if (building->BuldingTimeLeft() >= 1 && building->EvolutionNext())
        PopupConfirmSpendPremium::AskToFinish(*this, *building, "common.accUpgrade", [this](int p_price) { ConfirmAccelerate(p_price); });
}

void BuyBuildingUpgrade::ConfirmAccelerate(int p_premiumPrice)
{
    // The upgrade may have ended while the question was open. Then there is nothing left to pay for.
    const auto building = GetBuilding();
    if (building && building->InConstruction())
    {
        // The request is queued and sent while the upgrade is still running locally;
        // AccelerateBuild comes after it.
        building->BatchAccelerateRequest();
        RequestManager::BatchSend();
        building->AccelerateBuild(p_premiumPrice);
    }
    // Also done when the upgrade had already ended, since the question and this popup have then
    // lost their purpose.
    PopupSystem::CloseAllPopups();
}
