/*
 * Decides once, at Start, whether the hint stays: after a lost attack, with the tutorial done and
 * no power used.
 */
#include "battle/display/PowerReminder.h"

#include "battle/flow/BattleSystem.h"
#include "engine/object/SceneObject.h"
#include "plan/order/ActiveOrderSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

void PowerReminder::Start()
{
    const bool isLost = Session::State() == UserState::PlayingActive && BattleSystem::Status() == BattleStatus::ActiveLose;
    Owner().SetActive(isLost && Session::UserCurrent()->IsTutorialDone() && !ActiveOrderSystem::PowerUsed());
}
