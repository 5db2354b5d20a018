/*
 * Keeps the view of one building in step with the player's data and runs the purchase of a new
 * one. Subclasses find the building in UpdateBuilding and supply its price and unlock rule.
 * UpdateDisplay sets the model, the buy button and the taps, while Update refreshes the timer and
 * the upgrade sign each frame. An upgrade that ends out of sight is stored in the User under the
 * building's key and played once neither the world map nor a popup is in the way.
 */
#include "base/view/BuildingDisplay.h"

#include "base/Building.h"
#include "base/TimerBuildingSystem.h"
#include "base/view/HighlightObject.h"
#include "base/view/TimerDisplay.h"
#include "base/view/UpgradeDisplay.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/language/LanguageManager.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "net/RequestManager.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/popup/Popup.h"
#include "session/BuyHandler.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/map/OpenWorldmap.h"

using Quorvel::RequestManager;

void BuildingDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    _interaction = GetComponent<ElementInteraction>();
    // The building has to be bound first, because UpdateDisplay reads its level and whether it can
    // be bought.
    UpdateBuilding();
    UpdateDisplay(false);
}

void BuildingDisplay::Update()
{
    UpdateTimer();
    UpdateAvailableUpgradeDisplay();
}

void BuildingDisplay::HandleEvent(const WorldmapDisplayEvent& p_event)
{
    // Leaving the map may uncover an upgrade that the player hasn't seen, so the stored entry is
    // checked again. The handler for popups does the same.
    if (!p_event.m_isDisplayed)
        UpdateUpgradeDisplay(false);
}

void BuildingDisplay::HandleEvent(const PopupDisplayedEvent&)
{
    if (!PopupSystem::DisplayingPopup())
        UpdateUpgradeDisplay(false);
}

void BuildingDisplay::HandleEvent(const UserLoginEvent&)
{
    UpdateBuilding();
    UpdateDisplay(false);
}

void BuildingDisplay::Bind(std::shared_ptr<Building> p_building)
{
    _building = std::move(p_building);
    if (_building)
        _building->SetAnimationUpgradeName(GetAnimationUpgradeName());
}

void BuildingDisplay::UpdateDisplay(bool p_animated)
{
    UpdateUpgradeDisplay(p_animated);
    UpdateBuyButton();
    UpdateInteraction();
}

void BuildingDisplay::UpdateInteraction()
{
    if (_interaction)
        _interaction->m_enabled = IsUnlocked();
}

// --- Levels ---

int BuildingDisplay::GetCurrentBuildingLevel() const
{
    const auto level = _building ? _building->EvolutionCurrent() : nullptr;
    // Level 0 stands for no building: it disables the highlight, and IsInUse then depends on the
    // buy button.
    return level ? level->m_upgrade.m_level : 0;
}

bool BuildingDisplay::CanShowUpgrade() const
{
    return !OpenWorldmap::WorldmapDisplayed() && !PopupSystem::DisplayingPopup();
}

void BuildingDisplay::UpdateUpgradeDisplay(bool p_animated)
{
    if (auto* const highlight = GetComponent<HighlightObject>())
        highlight->SetDisabled(GetCurrentBuildingLevel() == 0);
    if (!m_upgradeDisplay)
        return;
    const auto user = Session::UserCurrent();
    const std::string name = GetAnimationUpgradeName();
    const int level = GetCurrentBuildingLevel();
    if (!user->ShouldTriggerAnimationUpgrade(name))
    {
        m_upgradeDisplay->SetLevel(level, p_animated);
        return;
    }
    // The player hasn't seen the upgrade yet. The old level is shown until they can.
    m_upgradeDisplay->SetLevel(std::max(0, level - 1), false);
    // The entry stays in the User here, so a later call can still play the upgrade.
    if (!CanShowUpgrade())
        return;
    Tutorial::DisplayInfo(GetHintLabel(), false, std::nullopt, true, false);
    m_upgradeDisplay->SetLevel(level, true);
    // Removed only now that the animation has been started. The next call takes the early return
    // above and keeps the new level.
    user->RemoveAnimationUpgrade(name);
}

std::string BuildingDisplay::GetHintLabel() const
{
    if (!_building)
        return {};
    return Quorvel::LanguageManager::GetStringForKey(
        "upgrade.building.finished", {{"[BUILDING_NAME]", _building->GetName()}, {"[L]", std::to_string(GetCurrentBuildingLevel())}});
}

void BuildingDisplay::UpgradeEventReceived()
{
    // While the camp is covered, only the entry is stored. The handlers for the map and the popups
    // reach UpdateUpgradeDisplay later, which plays it.
    if (CanShowUpgrade())
        UpdateDisplay(true);
    else
        Session::UserCurrent()->AddAnimationUpgradeData(GetAnimationUpgradeName(), -1);
}

void BuildingDisplay::UpdateAvailableUpgradeDisplay()
{
    if (!m_upgradeDisplay || !_building)
        return;
    const auto next = _building->EvolutionNext();
    // m_buildingUpgrading is shared by all buildings, so a running upgrade of one hides the sign
    // on the others too.
    m_upgradeDisplay->UpdateUpgradeSign(next && !TimerBuildingSystem::m_buildingUpgrading && !_building->MasterLocked() &&
                                        BankAccount::Bankable(next->m_upgrade.m_price));
}

void BuildingDisplay::UpdateTimer()
{
    // No building, no next level and no time left all end in the branch that hides the timer.
    const double left = _building && _building->EvolutionNext() ? _building->BuldingTimeLeft() : 0;
    if (left > 0)
        ShowTimer(left, _building->EvolutionNext()->m_upgrade.m_duration, nullptr, false);
    else
        HideTimer();
}

void BuildingDisplay::ShowTimer(double p_left, double p_whole, const std::shared_ptr<Sprite>& p_icon, bool p_showBanner)
{
    // The timer is created when a time is first shown, and anew after HideTimer. If Create gives
    // none, the next call tries again.
    if (!_timerDisplay)
    {
        _timerDisplay = TimerDisplay::Create(Owner(), p_icon, p_showBanner);
        if (!_timerDisplay)
            return;
    }
    _timerDisplay->SetIcon(p_icon);
    _timerDisplay->ShowBackgroundIcon(p_showBanner);
    _timerDisplay->UpdateTimer(p_left, p_whole);
}

void BuildingDisplay::StackSigns() const
{
    constexpr float kShield = 24, kGap = 4; ///< canvas units
    if (!m_upgradeDisplay)
        return;
    // The sign position belongs to the model's space. It goes through world space into this
    // object's, because the signs are children of this object.
    const glm::vec3 roof = Owner().ToLocal(m_upgradeDisplay->Owner().ToWorld(m_upgradeDisplay->m_upgradeSignPos));
    float height = m_upgradeDisplay->m_upgradeSignTemplate && m_upgradeDisplay->m_level > 0 ? kShield : 0;
    for (std::size_t i = 0; i < Owner().ChildCount(); ++i)
    {
        SceneObject& sign = Owner().ChildAt(i);
        // Hidden or destroyed signs are passed over, so they leave no gap in the stack.
        const auto* const canvas = sign.IsActive() && !sign.IsDestroyed() ? sign.GetComponent<Canvas>() : nullptr;
        if (!canvas || !canvas->m_keepsSize)
            continue;
        RectTransform& rect = canvas->GetRect();
        if (sign.LocalPosition() != roof)
            sign.SetLocalPosition(roof);
        // A pivot below the rectangle lifts the sign while its position stays at the roof. Above a
        // shield of 24, a sign 48 high gets the pivot -24 / 48 = -0.5, and the next sign starts at
        // 24 + 48 + 4 = 76.
        rect.m_pivot = {0.5f, -height / rect.Size().y};
        height += rect.Size().y + kGap;
    }
}

void BuildingDisplay::HideTimer()
{
    if (_timerDisplay)
        Destroy(&_timerDisplay->Owner());
}

// --- Buying ---

void BuildingDisplay::UpdateBuyButton()
{
    // Once the building is bought, CanBuy turns false and the next call removes the button.
    if (!CanBuy())
        Destroy(_buyButton.Get());
    else if (!_buyButton)
    {
        _buyButton = Building::CreateBuyButton(Owner(), GetBuyButtonSprite(), [view = Ref(*this)] { view->Buy(); });
        ShowBuyPrice();
    }
}

void BuildingDisplay::ShowBuyPrice()
{
    auto* const display = _buyButton ? _buyButton->GetComponentInChildren<MultiResourcesDisplay>(true) : nullptr;
    if (!display)
        return;
    const std::optional<Price> price = GetBuildingPrice();
    // A missing price and a free building both hide the display.
    display->Owner().SetActive(price && price->HasValue());
    display->SetPrice(price);
}

void BuildingDisplay::Buy()
{
    const std::optional<Price> price = GetBuildingPrice();
    // The button can be there while the player is short of resources, so the balance is checked at
    // the tap, before anything is taken.
    if (!price || !BankAccount::Bankable(*price))
        return AudioGlobalEmitter::PostEvent("UI_Negative");
    AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace", &Owner());
    Session::UserCurrent()->Bank().Sub(*price);
    // The building must exist before the notification goes out: CampDisplay answers its own
    // CampBuyEvent by looking the camp up in the User.
    CreateNewBuilding();
    SendBuyNotification();
    // The tutorial plays without a server.
    if (Session::UserCurrent()->IsTutorialDone())
        SendBuyRequest();
}

void BuildingDisplay::SendBuy(std::string_view p_request, Value p_data)
{
    RequestManager::BatchEvent(p_request, std::move(p_data), BuyHandler);
    RequestManager::BatchSend();
}

// --- Popups ---

bool BuildingDisplay::ClosePopups()
{
    // Read before closing, so that the caller learns whether this tap was spent on closing popups.
    const bool isOpen = PopupSystem::CurrentPopup();
    if (isOpen)
        PopupSystem::CloseAllPopups();
    return isOpen;
}

void BuildingDisplay::ShowPopup(SceneObject& p_popup, const std::string& p_name)
{
    // Asked before the popup is shown, so opening makes a sound but refilling a displayed popup of
    // the same name doesn't.
    if (!PopupSystem::PopupDisplayed(p_name))
        AudioGlobalEmitter::PostEvent("UI_Clic_BuildingPlace", &Owner());
    if (auto* const popup = p_popup.GetComponent<Popup>())
        popup->m_name = p_name;
    PopupSystem::ShowPopup(&p_popup, BlurMode::NoBlur, true, false);
}
