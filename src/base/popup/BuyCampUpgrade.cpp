/*
 * Fills the camp popup from one Camp, which Init stores and GetBuilding hands to the shared popup
 * code. Each refresh goes through UpdateDisplay: it writes the gains and the soldier counts, lets
 * the base class do its part, then sets the picture and the camp display. Apart from the base
 * part, this waits until the camp, its data, its unit and its current level are known.
 */
#include "base/popup/BuyCampUpgrade.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/popup/CampDataDisplay.h"
#include "core/language/LanguageManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"

using Quorvel::LanguageManager;

void BuyCampUpgrade::Init(const std::shared_ptr<Camp>& p_camp)
{
    _camp = p_camp;
    UpdateDisplay();
    if (_camp && _camp->Data() && _camp->Data()->m_unit)
        ScreenView::Log("Camp Upgrade", {{GAKey::DimTroop, _camp->Data()->m_unit->m_nameKey}});
}

std::shared_ptr<Building> BuyCampUpgrade::GetBuilding() const
{
    return _camp;
}

void BuyCampUpgrade::UpdateDisplay()
{
    // The two helpers and the lines after the base call dereference these without a check of their
    // own, so one missing link skips them all.
    const bool isKnown = _camp && _camp->Data() && _camp->Data()->m_unit && _camp->EvolutionCurrent();
    if (isKnown)
    {
        UpdateGains();
        UpdateWhereabouts();
    }
    BuyBuildingUpgrade::UpdateDisplay();
    if (!isKnown)
        return;
    constexpr int kSmallCamp = 3;
    if (m_detailsWrapper && _camp->EvolutionCurrent()->m_upgrade.m_level <= kSmallCamp)
        m_detailsWrapper->SetActive(false);
    if (m_image)
        m_image->m_sprite = _camp->Data()->m_unit->ImageFull();
    if (m_display)
        m_display->SetCampData(_camp->Data(), _camp->EvolutionCurrent());
}

void BuyCampUpgrade::UpdateGains()
{
    const UnitData& unit = *_camp->Data()->m_unit;
    const auto current = _camp->EvolutionCurrent();
    const auto next = _camp->EvolutionNext();
    const int level = current->m_upgrade.m_level;
    // At the last level current stands in for the missing next one, and equal values give a single
    // number. The false turns digit grouping off.
    m_maxPopulation->m_text = GetIncreaseString(current->m_maxPopulation, (next ? next : current)->m_maxPopulation, false);
    // A unit that ignores the camp level gains nothing from this upgrade, so its own maximum
    // stands alone, without an increase.
    if (unit.m_evolutionIgnoreCampLevel)
        m_maxLevel->m_text = std::to_string(unit.MaxLevel());
    else if (next)
        m_maxLevel->m_text = GetIncreaseString(unit.MaxLevelForCampLevel(level), unit.MaxLevelForCampLevel(next->m_upgrade.m_level), false);
    else
        m_maxLevel->m_text = std::to_string(level);
    m_maxLevelLabel->m_text = LanguageManager::GetStringForKey("camp.troopmaxlevel", {{"[TROOPS]", unit.LocalizedNamePlural()}});
    if (m_maxLevelRoot)
        m_maxLevelRoot->SetActive(Tutorial::TutorialCompleted("forge"));
}

void BuyCampUpgrade::UpdateWhereabouts()
{
    const auto& unit = _camp->Data()->m_unit;
    const User& user = *Session::UserCurrent();
    const auto stock = _camp->Stock();
    // Whatever the stock doesn't count is taken to be in training: a maximum of 30 with 22 in
    // stock shows 8. Without a stock the whole maximum is shown.
    m_inTraining->m_text = std::to_string(_camp->EvolutionCurrent()->m_maxPopulation - (stock ? stock->Number() : 0));
    m_inCamp->m_text = std::to_string(user.UnitRoster()->NumberOfUnit(unit, true));
    m_onTurtles->m_text = std::to_string(user.ActiveArmy()->NumberOfUnit(unit->m_nameKey));
    m_inTrainingLabel->m_text = LanguageManager::GetStringForKey("camp.training");
    m_inCampLabel->m_text = LanguageManager::GetStringForKey("camp.incamp");
    m_onTurtlesLabel->m_text = LanguageManager::GetStringForKey("camp.onturtles");
}

void BuyCampUpgrade::SendBuyUpgradeRequest(bool p_completeWithPremium)
{
    // The request carries the level to reach, not the current one. At the last level there is
    // none, and nothing is sent.
    if (_camp && _camp->EvolutionNext())
        SendUpgrade("camps_upgrade", Value::Of({{"name_key", _camp->GetNameKey()}, {"level", _camp->EvolutionNext()->m_upgrade.m_level}}),
                    p_completeWithPremium);
}
