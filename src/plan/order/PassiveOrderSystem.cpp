/*
 * Goes through the armies that follow a plan and launches the orders that are due. A defending
 * player has both armies checked, their own first; in an attack or a replay it is only the
 * opponent's. ExecuteOrder does the launching, and m_done tells afterwards whether it worked.
 */
#include "plan/order/PassiveOrderSystem.h"

#include "army/Army.h"
#include "battle/flow/TimerSystem.h"
#include "core/language/LanguageManager.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"

namespace
{
constexpr int kSpeaker = 1; ///< index of the squad whose hero announces its order to the defending player

void Announce(const Squad& p_squad, int p_seconds)
{
    const std::string time = TimerSystem::FormatTime(static_cast<float>(p_seconds), false);
    Tutorial::DisplayHeroTalk(p_squad.m_hero, Quorvel::LanguageManager::GetStringForKey("hero.talk.order", {{"@[ORDER.TIME]", time}}));
}
} // namespace

void PassiveOrderSystem::LaunchMoveOrders()
{
    const UserState state = Session::State();
    if (state == UserState::PlayingPassive)
        LaunchOrders(Session::UserArmy());
    if (HasAny(state, UserState::PlayingPassive | UserState::PlayingActive | UserState::WatchingReplay))
        LaunchOrders(Session::OpponentArmyCurrent());
}

void PassiveOrderSystem::LaunchOrders(const std::shared_ptr<Army>& p_army)
{
    if (!p_army)
        return;
    // A copy of the list, so the loop stays valid even if carrying out an order changes the army's
    // squads.
    const auto squads = p_army->m_squads;
    for (const std::shared_ptr<Squad>& squad : squads)
    {
        const std::shared_ptr<Order> order = squad->m_order;
        // An order that could not be launched keeps m_done false, so a later call can try it
        // again.
        if (!order || !order->ShouldTrigger())
            continue;
        squad->ExecuteOrder();
        const bool launched = order->m_done; // false when the squad has no group
        if (launched && squad->m_team == TeamPlayer::Passive && Session::State() == UserState::PlayingPassive && squad->m_index == kSpeaker)
            Announce(*squad, order->m_timer->m_triggerTime);
    }
}
