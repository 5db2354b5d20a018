/*
 * Writes three counts for one kind of soldier: still to be trained, in the camp and with the
 * active army. SetData stores the unit and the camp level, and FixedUpdate reads the counts again
 * each time. The camp level is held here, so an upgrade event has to replace it.
 */
#include "base/popup/UnitInfoDisplay.h"

#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/User.h"

using namespace OptionalParts;
using Quorvel::LanguageManager;

void UnitInfoDisplay::Start()
{
    NotificationSystem::Subscribe(this);
    // Decided once, so SetData has to come before Start for the root to appear.
    Show(m_root, _unit && _campEvolutionData);
    Write(m_inTrainingLabel, LanguageManager::GetStringForKey("camp.training"));
    Write(m_inCampLabel, LanguageManager::GetStringForKey("camp.incamp"));
    Write(m_onTurtlesLabel, LanguageManager::GetStringForKey("camp.onturtles"));
}

/// A larger camp trains more soldiers.
void UnitInfoDisplay::HandleEvent(const CampUpgradeEvent& p_event)
{
    const auto camp = p_event.m_camp->Data();
    if (_campEvolutionData && camp && camp->m_unit == _unit)
        _campEvolutionData = p_event.m_camp->EvolutionCurrent();
}

void UnitInfoDisplay::SetData(const std::shared_ptr<UnitData>& p_unit, const std::shared_ptr<CampEvolution>& p_campEvolutionData)
{
    _unit = p_unit;
    _campEvolutionData = p_campEvolutionData;
    UpdateDisplay();
}

void UnitInfoDisplay::UpdateDisplay()
{
    if (!_unit || !_campEvolutionData)
        return;
    const User& user = *Session::UserCurrent();
    const Roster& roster = *user.UnitRoster();
    // A capacity of 20 and a roster count of 14 give 6.
    Write(m_inTraining, std::to_string(_campEvolutionData->m_maxPopulation - roster.NumberOfUnit(_unit, false)));
    Write(m_inCamp, std::to_string(roster.NumberOfUnit(_unit, true)));
    Write(m_onTurtles, std::to_string(user.ActiveArmy()->NumberOfUnit(_unit->m_nameKey)));
}
