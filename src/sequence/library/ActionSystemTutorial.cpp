/*
 * Carries out lesson steps by passing values on to the battle and the session. One step hands a
 * delay from the sequence's context to BattleSystem; the other looks up a price, adds it to the
 * current user's bank and then announces it.
 */
#include "sequence/library/ActionSystemTutorial.h"

#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/NotificationSystem.h"
#include "events/TutorialEvents.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/tutorial/Tutorial.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/UnitContent.h"

#include <algorithm>

void ActionSystemTutorial::DisplayBattleResult(Sequence& p_sequence)
{
    BattleSystem::DelayedPopupBattleResult(Script::Decimal(*p_sequence.m_context, "delay"));
}

void ActionSystemTutorial::AddFakePremiumForHeroBuy()
{
    const auto& units = Session::AllUnits();
    // The order of AllUnits decides which hero counts as the first. Heroes with any other
    // availability are passed over.
    const auto hero = std::ranges::find_if(units, [](const auto& p_unit)
                                           { return p_unit->m_isHero && p_unit->m_availability == UnitData::Availability::Yes; });
    // Stops before the bank is touched, and before the end iterator would be dereferenced.
    if (hero == units.end())
        throw ScriptError("finds no hero whom players can have");
    const Price price = UnitContent::PriceForUnit((*hero)->m_nameKey);
    Session::UserCurrent()->Bank().Add(price, false);
    // The bank receives the whole price, but the event names only its Premium part.
    NotificationSystem::Publish(FakeCollectEvent{price.Value(CurrencyType::Premium)});
}
