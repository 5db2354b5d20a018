/*
 * Draws a squad that is either set from outside through SetSquad or, with m_useSquadSelected,
 * fetched from the editor at each redraw.
 */
#include "army/slot/SquadDisplay.h"

#include "army/card/UnitDataDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "core/widget/OptionalParts.h"
#include "economy/IconQuads.h"

#include <utility>

void SquadDisplay::OnEnable()
{
    if (m_useSquadSelected)
        SubscribeEditionEvent();
    UpdateDisplay();
}

void SquadDisplay::SubscribeEditionEvent()
{
    // The exchange sets the flag and returns its old value, so repeated calls, such as one per
    // OnEnable, subscribe once.
    if (!std::exchange(_subscribe, true))
        NotificationSystem::Subscribe(this);
}

void SquadDisplay::SetSquad(const std::shared_ptr<Squad>& p_squad)
{
    m_squad = p_squad;
    UpdateDisplay();
}

void SquadDisplay::UpdateDisplay()
{
    if (m_useSquadSelected)
        m_squad = EditSquadSystem::SquadEdited();
    // Without a squad or hero, the previous contents stay as they are.
    if (!m_squad || !m_squad->m_hero)
        return;
    if (m_heroDisplay)
        m_heroDisplay->SetUnitData(m_squad->m_hero, true, false);
    const auto& troop = m_squad->UnitType();
    const int count = troop ? m_squad->NumberOfUnit(troop->m_nameKey) : 0;
    OptionalParts::Write(m_troopInLine, IconQuads::QuadForTroop(troop) + " " + std::to_string(count));
}
