/*
 * Stages its scenes with the game's ordinary means: an entry in the session's list of replays,
 * money in the user's bank, and a delayed result popup. LessonGuideMethods::WatchFakeReplay later
 * finds the entry by its m_fakeReplay, so AddFakeReplay has to run before it.
 */
#include "sequence/library/tutorial/LessonStageMethods.h"

#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/NotificationSystem.h"
#include "core/util/Utils.h"
#include "events/TutorialEvents.h"
#include "plan/replay/Replay.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "session/content/UnitContent.h"
#include "world/PVEStageData.h"

#include <algorithm>

void LessonStageMethods::AddFakeReplay(const std::shared_ptr<PVEStageData>& p_stage)
{
    // The list itself tells whether the raid has been staged: an entry by kFakeAttacker ends the
    // call before anything is changed.
    if (Session::State() == UserState::WatchingReplay ||
        std::ranges::any_of(Session::Replays(), [](const auto& p_each) { return p_each->m_userActiveName == kFakeAttacker; }))
        return;
    Session::UserCurrent()->m_replayNew = true;
    const auto replay =
        std::make_shared<Replay>("", static_cast<int>(Quorvel::Utils::Timestamp(true)), kFakeAttacker, Tutorial::kMap, true);
    replay->m_passiveUserLoot = Price(CurrencyType::Freemium1, 0);
    replay->m_battleType = BattleType::RaidPVP;
    // The stage marks the entry as a staged one. With a null stage, WatchFakeReplay would pass it
    // by.
    replay->m_fakeReplay = p_stage;
    Session::AddReplay(replay);
}

void LessonStageMethods::AddFakePremiumForHeroBuy()
{
    if (Session::State() == UserState::WatchingReplay)
        return;
    const auto& units = Session::AllUnits();
    const auto hero = std::ranges::find_if(units, [](const auto& p_unit)
                                           { return p_unit->m_isHero && p_unit->m_availability == UnitData::Availability::Yes; });
    if (hero == units.end())
        throw ScriptError("finds no hero whom players can have");
    const Price price = UnitContent::PriceForUnit((*hero)->m_nameKey);
    Session::UserCurrent()->Bank().Add(price, false);
    // The event carries only the premium part of the price, whereas the bank is given the whole
    // price.
    NotificationSystem::Publish(FakeCollectEvent{price.Value(CurrencyType::Premium)});
}

void LessonStageMethods::DisplayBattleResult(Sequence& p_sequence)
{
    BattleSystem::DelayedPopupBattleResult(Script::Decimal(*p_sequence.m_context, "delay"));
}
