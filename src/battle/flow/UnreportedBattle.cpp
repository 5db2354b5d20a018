/*
 * Carries a refused battle result from the battle scene into the camp. Keep builds an object that
 * survives scene changes and starts Ask, which waits for the camp before it shows the popup. The
 * popup answers through two notifications, which lead to Retry or GiveUp; each ending destroys the
 * owner object.
 */
#include "battle/flow/UnreportedBattle.h"

#include "core/event/NotificationCenter.h"
#include "core/pool/Prefabs.h"
#include "engine/object/World.h"
#include "presentation/popup/PopupSystem.h"
#include "session/Session.h"

using Quorvel::NotificationCenter;
using Quorvel::Observe;

void UnreportedBattle::Keep(const std::function<void()>& p_sendAgain)
{
    SceneObject& object = SceneObject::Create("@UnreportedBattle");
    World::Current().KeepAcrossScenes(object);
    auto& battle = object.AddComponent<UnreportedBattle>();
    // Set before Ask starts, because Retry calls it without a check.
    battle._sendAgain = p_sendAgain;
    battle.StartRoutine(battle.Ask());
}

void UnreportedBattle::Awake()
{
    NotificationSystem::Subscribe(this);
    NotificationCenter::AddObserver("RetryBattleResultRequest", Observe<&UnreportedBattle::Retry>(this));
    NotificationCenter::AddObserver("GiveUp", Observe<&UnreportedBattle::GiveUp>(this));
}

void UnreportedBattle::OnDestroy()
{
    // Must name the same pairs as Awake, or a notification could still reach the destroyed object.
    NotificationCenter::RemoveObserver("RetryBattleResultRequest", Observe<&UnreportedBattle::Retry>(this));
    NotificationCenter::RemoveObserver("GiveUp", Observe<&UnreportedBattle::GiveUp>(this));
}

void UnreportedBattle::HandleEvent(const BattleObservationPhaseEvent&)
{
    Destroy(&Owner());
}

Routine UnreportedBattle::Ask()
{
    co_await Until(Session::IsFreeInCamp);
    PopupSystem::CreateAndShowPopup(Prefabs::PopupBattleResultError(), BlurMode::Normal, true, false);
}

void UnreportedBattle::Retry(const Quorvel::Notification&)
{
    Destroy(&Owner()); // another refusal may create a new one
    _sendAgain();
}

void UnreportedBattle::GiveUp(const Quorvel::Notification&)
{
    Destroy(&Owner());
}
