/*
 * Turns events about collected currency into a flight of coins and holds back the shown balance
 * until they land. Each handler filters by currency and starts StartCollect, which enters the
 * amount in CurrencyAnimated and starts TriggerGlowAnim as the timer of the landing. That routine
 * takes the amount out again and publishes the balance. The map is shared by all instances, each
 * of which changes only the entry of its own currency.
 */
#include "base/collect/FreemiumCollect.h"

#include "base/Mine.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/util/Utils.h"
#include "core/widget/MoveToTarget.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "events/SessionEvents.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

std::map<CurrencyType, int>& FreemiumCollect::CurrencyAnimated()
{
    static std::map<CurrencyType, int> animated;
    return animated;
}

int FreemiumCollect::ShownBalance(CurrencyType p_currency)
{
    const auto flying = CurrencyAnimated().find(p_currency);
    const int balance = Session::UserCurrent()->Bank().Get(p_currency);
    // The limit matters when the player spends while coins fly: with 300 in the air and a balance
    // of 100, the bar shows 0, not -200.
    return flying == CurrencyAnimated().end() ? balance : std::max(0, balance - flying->second);
}

void FreemiumCollect::HandleEvent(const MineHarvestEvent& p_event)
{
    if (Owner().IsActive() && p_event.m_mine && p_event.m_mine->m_type == m_currency)
        StartRoutine(StartCollect(p_event.m_origin, p_event.m_harvestQuantity));
}

void FreemiumCollect::HandleEvent(const FakeCollectEvent& p_event)
{
    // The event names no currency and no origin, so the premium instance takes it and starts the
    // coins at the screen's centre. The bank is left alone.
    if (Owner().IsActive() && m_currency == CurrencyType::Premium)
        StartRoutine(StartCollect(glm::vec3(Graphics::Size() / 2, 0), p_event.m_amount));
}

void FreemiumCollect::HandleEvent(const ZerkavonsDailyMission::DailyMissionRewardCollectEvent& p_event)
{
    if (Owner().IsActive() && p_event.m_currency == m_currency)
        StartRoutine(StartCollect(p_event.m_origin, p_event.m_quantity));
}

void FreemiumCollect::HandleEvent(const LeagueResultCollectEvent& p_event)
{
    if (Owner().IsActive() && p_event.m_currency == m_currency)
        StartRoutine(StartCollect(p_event.m_origin, p_event.m_quantity));
}

void FreemiumCollect::HandleEvent(const WorldRankingResultCollectEvent& p_event)
{
    if (Owner().IsActive() && p_event.m_currency == m_currency)
        StartRoutine(StartCollect(p_event.m_origin, p_event.m_quantity));
}

void FreemiumCollect::HandleEvent(const Quorvel::InAppBuyEvent& p_event)
{
    if (!Owner().IsActive() || m_currency != CurrencyType::Premium)
        return;
    // Without an event, as in a harvest: the bar hears of the purchase when the coins land.
    Session::UserCurrent()->Bank().Add(m_currency, p_event.m_itemAmount, false);
    StartRoutine(StartCollect(glm::vec3(Graphics::Size() / 2, 0), p_event.m_itemAmount));
}

Routine FreemiumCollect::StartCollect(glm::vec3 p_pos, int p_amount)
{
    if (p_amount < 1)
        co_return; // nothing was collected
    // Entered before the first wait, so that the bar doesn't show the new amount ahead of the
    // coins.
    CurrencyAnimated()[m_currency] += p_amount;
    // Started before the template check below, so the amount still lands and the balance is
    // published when no coins can be drawn.
    StartRoutine(TriggerGlowAnim(p_amount));
    co_await EndOfFrame();
    AudioGlobalEmitter::PostEvent(m_soundName);
    if (!m_coinTemplate || !m_freemium)
        co_return;
    p_pos.z = 0; // the canvas is flat
    ShowAmount(p_pos, p_amount);
    ThrowCoins(p_pos, p_amount);
}

void FreemiumCollect::ShowAmount(const glm::vec3& p_pos, int p_amount)
{
    if (!m_labelTemplate)
        return;
    SceneObject& label = Instantiate(*m_labelTemplate, &Owner());
    label.SetPosition(p_pos);
    if (auto* const text = label.GetComponentInChildren<Text>(true))
        text->m_text = "+" + Quorvel::Utils::GroupNumberSeparated(p_amount);
}

void FreemiumCollect::ThrowCoins(const glm::vec3& p_pos, int p_amount)
{
    const glm::vec3 target(m_freemium->ScreenRect().Center(), 0);
    // One coin per 100, within limits: 700 gives 10 coins, 2500 gives 25 and 9000 gives 50.
    for (int i = std::clamp(p_amount / 100, 10, 50); i > 0; --i)
    {
        SceneObject& coin = Instantiate(*m_coinTemplate, &Owner());
        coin.SetPosition(p_pos);
        if (auto* const flight = coin.GetComponent<MoveToTarget>())
            flight->MoveToPosition(target, m_time, m_animationCurve);
    }
}

Routine FreemiumCollect::TriggerGlowAnim(int p_amount)
{
    // The same duration as the coins' flight, so both end together. No coin reports its arrival.
    co_await Seconds(m_time);
    int& flying = CurrencyAnimated()[m_currency];
    // Flights may overlap. With 300 and 200 in the air, the first landing leaves 200 and keeps the
    // entry; the second removes it.
    flying -= p_amount;
    // The entry itself marks the currency as flying, so it must go and not stay at 0. The
    // reference above is invalid after this.
    if (flying <= 0)
        CurrencyAnimated().erase(m_currency);
    if (m_glowTemplate && m_glowSlot)
        Instantiate(*m_glowTemplate, m_glowSlot.Get()).SetLocalPosition({0, 0, 0});
    // Published after the map is updated, because listeners that read ShownBalance would otherwise
    // get the old value.
    TellBalance();
}

// The number of erased entries tells whether anything was flying; if not, no event is published.
void FreemiumCollect::OnDisable()
{
    // The flying coins never land now, and the bar must not keep the old balance.
    if (CurrencyAnimated().erase(m_currency) > 0)
        TellBalance();
}

void FreemiumCollect::TellBalance() const
{
    NotificationSystem::Publish(BankUpdateEvent{m_currency});
}
