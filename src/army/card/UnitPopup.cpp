/*
 * Opens m_popup for the unit whose card is on the same object.
 */
#include "army/card/UnitPopup.h"

#include "army/card/UnitDataDisplay.h"
#include "engine/platform/WebAnalytics.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"
#include "session/User.h"

void UnitPopup::Display()
{
    const auto* const card = Owner().GetComponent<UnitDataDisplay>();
    if (!card || !card->m_unit || !m_popup || !Session::UserCurrent()->IsTutorialDone())
        return;
    // Only a popup that has a unit card itself is logged as hero details; another kind opens
    // without an entry.
    if (m_popup->GetComponent<UnitDataDisplay>())
        WebAnalytics::LogScreen("Hero Details", {{GAKey::DimHero, card->m_unit->m_nameKey}});
    UnitDataDisplay::OpenPopup(m_popup, card->m_unit, false);
}
