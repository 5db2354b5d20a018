/*
 * Shows the state of one Upgradable, either an evolution line or a building.
 * UpdateWithUnitEvolution and UpdateWithBuilding both lead to UpdateInfo, which decides on
 * buttons, price and locks. Update then refreshes only the remaining time and the price to finish,
 * so the owner must pass the upgradable again when an upgrade starts or ends. Purchases are left
 * to the owner's callbacks.
 */
#include "army/upgrade/EvolutionButtonsDisplay.h"

#include "army/UnitData.h"
#include "army/training/PopupAccelerateHero.h"
#include "base/Building.h"
#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "core/util/Utils.h"
#include "core/widget/OptionalParts.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "session/Tutorial.h"
#include "session/content/EconomyContent.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

EvolutionButtonsDisplay* EvolutionButtonsDisplay::AddDisplayTo(RectTransform& p_parent)
{
    SceneObject& object = Instantiate(*Assets::LoadTemplate("EvolutionButtonsDisplay"), &p_parent.Owner());
    if (auto* const rect = object.GetComponent<RectTransform>())
        rect->SetAnchoredPosition({0, 0});
    return object.GetComponent<EvolutionButtonsDisplay>();
}

void EvolutionButtonsDisplay::Awake()
{
    NotificationSystem::Subscribe(this);
    if (m_multiResourcesContainer)
        _multiResourcesDisplay = MultiResourcesDisplay::AddDisplayTo(*m_multiResourcesContainer, "MultiResourcesDisplay");
}

// --- What is shown ---

void EvolutionButtonsDisplay::UpdateWithUnitEvolution(const std::shared_ptr<UnitEvolution>& p_line)
{
    // Stored before UpdateWith, because BuyCaption reads it to choose the text of the button.
    _unitEvolution = p_line;
    UpdateWith(p_line);
}

void EvolutionButtonsDisplay::UpdateWithBuilding(const std::shared_ptr<Building>& p_building)
{
    UpdateWith(p_building);
}

void EvolutionButtonsDisplay::UpdateWith(const std::shared_ptr<Upgradable>& p_upgradable)
{
    _upgradable = p_upgradable;
    // With null, UpdateTime also stops, as it returns at once without an upgradable.
    p_upgradable ? UpdateInfo() : HideAll();
}

void EvolutionButtonsDisplay::UpdateInfo()
{
    UpdateTime();
    const Upgrade* const next = _upgradable->NextUpgrade();
    const bool isLocked = _upgradable->Locked() && !_upgradable->Upgrading(); // locks don't stop a running upgrade
    // The price stays visible for a locked level, while the buy button needs an open one. For a
    // locked line with a next level and no running upgrade, the price, the duration and one lock
    // are shown, but no buy button.
    const bool showPrice = next && !_upgradable->Upgrading();
    const bool canBuy = showPrice && !isLocked;
    Show(m_buyButton, canBuy);
    if (m_multiResourcesContainer)
        m_multiResourcesContainer->Owner().SetActive(showPrice);
    if (next && _multiResourcesDisplay)
        _multiResourcesDisplay->SetPrice(next->m_price);
    if (canBuy && m_buyButtonText)
    {
        // Undoes HideAll, which disables this text.
        m_buyButtonText->SetEnabled(true);
        m_buyButtonText->m_text = BuyCaption(*next);
    }
    if (showPrice)
        Write(m_buyButtonDurationText, TimerDisplay::StringForTime(next->m_duration, true, false));
    Show(m_accelerateButton, _upgradable->Upgrading());
    // A locked upgradable shows exactly one of the two locks, though both texts receive the same
    // string.
    Show(m_levelLockDisplay, isLocked && !IsMasterLocked());
    Show(m_masterLockDisplay, isLocked && IsMasterLocked());
    const std::string lock = _upgradable->LockedString();
    Write(m_lockText, lock);
    Write(m_masterLockText, lock);
    // No next level means the maximum only if a level has been reached; with neither, this part
    // stays hidden.
    Show(m_maxLevelReachedDisplay, !next && _upgradable->CurrentUpgrade());
    Show(m_tutorialArrow, _upgradable->ShowTutorialArrow() && !_hideTutorialArrow);
}

std::string EvolutionButtonsDisplay::BuyCaption(const Upgrade& p_next) const
{
    // This key serves buildings, for which the name stays empty.
    const char* key = "campupgrade.validate";
    std::string name;
    if (_unitEvolution)
    {
        const UnitData& unit = *_unitEvolution->UnitData();
        key = unit.m_isHero ? "upgrade.upgradeHero" : "upgrade.upgradeTroop";
        name = PopupAccelerateHero::GetLocalizedName(unit);
    }
    // The name is passed for both placeholders, so the hero text and the troop text can each use
    // their own.
    return LanguageManager::GetStringForKey(key, {{"[1]", std::to_string(p_next.m_level)}, {"[TROOPS_NAME]", name}, {"[HERO_NAME]", name}});
}

void EvolutionButtonsDisplay::HideAll()
{
    for (const auto& part : {m_buyButton, m_levelLockDisplay, m_masterLockDisplay, m_accelerateButton, m_maxLevelReachedDisplay})
        Show(part, false);
    if (m_buyButtonText)
        m_buyButtonText->SetEnabled(false);
    if (m_multiResourcesContainer)
        m_multiResourcesContainer->Owner().SetActive(false);
}

void EvolutionButtonsDisplay::UpdateTime()
{
    if (!_upgradable)
        return;
    const bool isUpgrading = _upgradable->Upgrading();
    // An empty text clears the time left over from an upgrade that has ended.
    Write(m_accelerateTimeText, isUpgrading ? TimerDisplay::StringForTime(_upgradable->UpgradeTimeLeft(), false, false) : "");
    if (!m_acceleratePriceText)
        return;
    // The price label is cleared too, and the return keeps m_accelerationEnd from running when no
    // upgrade is in progress.
    if (!isUpgrading || !_upgradable->NextUpgrade())
    {
        m_acceleratePriceText->m_text.clear();
        return;
    }
    const int price = EconomyContent::GetPremiumPriceToFinish(*_upgradable);
    m_acceleratePriceText->m_text = Quorvel::Utils::GroupNumberSeparated(price);
    // UpdateInfo calls this method as well, so the callback can run inside UpdateWithUnitEvolution
    // or UpdateWithBuilding, not only from Update. It repeats as long as the price is 0, so its
    // handler must cope with several calls for one upgrade.
    if (price == 0)
        m_accelerationEnd.Run();
}

// --- Taps and events ---

bool EvolutionButtonsDisplay::IsMasterLocked() const
{
    return _upgradable && _upgradable->MasterLocked();
}

void EvolutionButtonsDisplay::OnLockClick()
{
    // A line that waits for a battle gets the same message as the master lock. Other locks repeat
    // the text that UpdateInfo wrote to m_lockText, and without that label the tap does nothing.
    if (IsMasterLocked() || (_unitEvolution && _unitEvolution->WaitsForBattle()))
        Tutorial::DisplayError("upgrade.MLrequiredToaster", true);
    else if (m_lockText)
        Tutorial::DisplayError(m_lockText->m_text, true);
}

void EvolutionButtonsDisplay::HideTutorialArrow()
{
    // Nothing resets this flag, so later calls of UpdateInfo keep the arrow hidden for the life of
    // the component.
    _hideTutorialArrow = true;
    Show(m_tutorialArrow, false);
}
