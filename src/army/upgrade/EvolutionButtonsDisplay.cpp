#include "army/upgrade/EvolutionButtonsDisplay.h"

#include "army/UnitData.h"
#include "army/card/OptionalParts.h"
#include "army/training/PopupAccelerateHero.h"
#include "base/Building.h"
#include "base/view/TimerDisplay.h"
#include "core/language/LanguageManager.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "sequence/tutorial/Tutorial.h"
#include "session/content/EconomyContent.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

EvolutionButtonsDisplay* EvolutionButtonsDisplay::AddDisplayTo(RectTransform& p_parent)
{
    const auto block = Assets::LoadTemplate("EvolutionButtonsDisplay");
    if (!block)
        return nullptr;
    SceneObject& object = Instantiate(*block, &p_parent.Owner());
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
    _unitEvolution = p_line;
    p_line ? UpdateInfo() : HideAll();
}

void EvolutionButtonsDisplay::UpdateWithBuilding(const std::shared_ptr<Building>& p_building)
{
    _building = p_building;
    p_building ? UpdateInfo() : HideAll();
}

EvolutionButtonsDisplay::State EvolutionButtonsDisplay::CurrentState() const
{
    if (const auto& line = _unitEvolution)
        return {line->NextEvolution() ? &line->NextEvolution()->m_upgrade : nullptr,
                line->Upgrading(),
                line->UpgradeTimeLeft(),
                line->Locked(),
                line->LockedString(),
                line->UserBought(),
                line->ShowTutorialArrow()};
    if (_building)
        return {_building->EvolutionNext() ? &_building->EvolutionNext()->m_upgrade : nullptr,
                _building->InConstruction(),
                _building->BuldingTimeLeft(),
                _building->Locked(),
                _building->MasterLockedString(),
                _building->EvolutionCurrent() != nullptr,
                _building->ShowTutorialArrow()};
    return {};
}

void EvolutionButtonsDisplay::UpdateInfo()
{
    UpdateTime();
    const State state = CurrentState();
    const bool canBuy = state.m_next && !state.m_isLocked && !state.m_isUpgrading;
    const bool showPrice = state.m_next && !state.m_isUpgrading;
    Show(m_buyButton, canBuy);
    if (m_multiResourcesContainer)
        m_multiResourcesContainer->Owner().SetActive(showPrice);
    if (state.m_next && _multiResourcesDisplay)
        _multiResourcesDisplay->SetPrice(state.m_next->m_price);
    if (canBuy && m_buyButtonText)
    {
        m_buyButtonText->SetEnabled(true);
        m_buyButtonText->m_text = BuyCaption(*state.m_next);
    }
    if (showPrice)
        Write(m_buyButtonDurationText, TimerDisplay::StringForTime(state.m_next->m_duration, true, false));
    Show(m_accelerateButton, state.m_isUpgrading);
    Show(m_levelLockDisplay, state.m_isLocked && !IsMasterLocked());
    Show(m_masterLockDisplay, state.m_isLocked && IsMasterLocked());
    Write(m_lockText, state.m_lockText);
    Write(m_masterLockText, state.m_lockText);
    Show(m_maxLevelReachedDisplay, !state.m_next && state.m_isOwned);
    Show(m_tutorialArrow, state.m_showArrow && !_hideTutorialArrow);
}

std::string EvolutionButtonsDisplay::BuyCaption(const Upgrade& p_next) const
{
    const char* key = "campupgrade.validate";
    std::string name;
    if (_unitEvolution)
    {
        const UnitData& unit = *_unitEvolution->UnitData();
        key = unit.m_isHero ? "upgrade.upgradeHero" : "upgrade.upgradeTroop";
        name = PopupAccelerateHero::GetLocalizedName(unit);
    }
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
    if (!_unitEvolution && !_building)
        return;
    const State state = CurrentState();
    Write(m_accelerateTimeText, state.m_isUpgrading ? TimerDisplay::StringForTime(state.m_timeLeft, false, false) : "");
    if (!m_acceleratePriceText)
        return;
    if (!state.m_isUpgrading || !state.m_next)
    {
        m_acceleratePriceText->m_text.clear();
        return;
    }
    const int price = EconomyContent::GetPremiumPriceForTime(static_cast<int>(state.m_timeLeft), state.m_next->m_duration);
    m_acceleratePriceText->m_text = std::to_string(price);
    if (price == 0)
        m_accelerationEnd.Run();
}

// --- Taps and events ---

bool EvolutionButtonsDisplay::IsMasterLocked() const
{
    return (_building && _building->MasterLocked()) || (_unitEvolution && _unitEvolution->MasterLocked());
}

void EvolutionButtonsDisplay::OnLockClick()
{
    if (IsMasterLocked() || (_unitEvolution && _unitEvolution->SkullsLocked()))
        Tutorial::DisplayError("upgrade.MLrequiredToaster", true);
    else if (m_lockText)
        Tutorial::DisplayError(m_lockText->m_text, true);
}

void EvolutionButtonsDisplay::HideTutorialArrow()
{
    _hideTutorialArrow = true;
    Show(m_tutorialArrow, false);
}
