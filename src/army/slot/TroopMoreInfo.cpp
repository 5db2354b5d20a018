/*
 * Hands the unit of this object's card to the larger card before showing it; without a unit,
 * nothing opens.
 */
#include "army/slot/TroopMoreInfo.h"

#include "army/card/UnitDataDisplay.h"

void TroopMoreInfo::Display()
{
    const auto* const card = GetComponent<UnitDataDisplay>();
    if (!card || !card->m_unit || !m_info)
        return;
    m_info->SetUnitData(card->m_unit, true, false);
    m_info->Owner().SetActive(true);
}

void TroopMoreInfo::Hide()
{
    if (m_info)
        m_info->Owner().SetActive(false);
}
