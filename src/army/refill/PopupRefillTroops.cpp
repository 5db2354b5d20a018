/*
 * Carries out the purchase of the missing troops. OnBuy notes time and price, adds the troops to
 * the local stocks, fills the army and only then sends one batch with the refill, the army and a
 * query for the balance. The player has the troops before the reply comes; if the server refuses,
 * TakeBackIfRefused fetches the stocks again.
 */
#include "army/refill/PopupRefillTroops.h"

#include "army/AutoSaveSystem.h"
#include "army/FillSquadSystem.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/refill/BuyRefillEvent.h"
#include "army/refill/RefillTroopButton.h"
#include "battle/deployment/DeploymentSystem.h"
#include "core/event/NotificationSystem.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BuyHandler.h"
#include "session/SessionState.h"
#include "session/User.h"

using Quorvel::RequestManager;

void PopupRefillTroops::Update()
{
    if (m_button && !m_button->CanRefill())
        PopupSystem::ClosePopup(true);
}

void PopupRefillTroops::OnBuy()
{
    const auto user = Session::UserCurrent();
    std::shared_ptr<UnitData> slowest;
    // Time and price must be read before TakeMissingTroops, which ends trainings and refills the
    // stocks that they depend on.
    const double time = FillSquadSystem::GetTimeToRefillSquads(slowest);
    const int price = m_button ? m_button->PremiumForRefill() : 0;
    NotificationSystem::Publish(BuyRefillEvent{slowest, time, price});

    // Must come before FillActiveArmy: the list is made from the gaps in the army, which filling
    // closes.
    const Value troops = TakeMissingTroops();
    FillSquadSystem::FillActiveArmy();
    // When nothing was missing, nothing is charged or sent, and the window just closes.
    if (troops.Size() > 0)
    {
        user->Bank().Sub(CurrencyType::Premium, price);
        RequestManager::BatchEvent(
            "army_refill",
            Value::Of(
                {{"units", troops}, {"refill_duration", std::to_string(static_cast<int>(time))}, {"refill_price", std::to_string(price)}}),
            &PopupRefillTroops::TakeBackIfRefused);
        AutoSaveSystem::BatchArmyUpdate();
        RequestManager::BatchEvent("user_money_get");
        RequestManager::BatchSend();
    }
    PopupSystem::ClosePopup(true);
}

void PopupRefillTroops::TakeBackIfRefused(const Value& p_reply, bool p_success)
{
    if (p_success)
        return;
    RequestManager::SendEvent("troops_get");
    SaveBeforeReload(p_reply);
}

Value PopupRefillTroops::TakeMissingTroops()
{
    const Value troops = Value::NewList();
    for (const auto& [unit, missing] : FillSquadSystem::GetMissingTroopsInActiveArmy())
    {
        troops.AsList()->push_back(Value::Of({{"quantity", missing}, {"unit_name_key", unit->m_nameKey}}));
        int rest = missing;
        // A troop in training counts as one of the missing: with 3 missing, TrainingEnd finishes
        // that one and RefillStock adds 2. With 1 missing, rest is 0 and the refill is skipped.
        if (const auto stock = Roster::GetStock(unit); stock && stock->UnitInProduction())
        {
            stock->TrainingEnd();
            --rest;
        }
        if (rest == 0)
            continue;
        Session::UserCurrent()->UnitRoster()->RefillStock(unit, rest);
        if (Session::State() == UserState::EditingActive)
            DeploymentSystem::RefillRoster(unit, rest);
    }
    return troops;
}
