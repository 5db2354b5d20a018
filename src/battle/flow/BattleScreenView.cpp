/*
 * Logs a screen together with the battle's type and map, but only while the player attacks;
 * without a current battle it does nothing.
 */
#include "battle/flow/BattleScreenView.h"

#include "services/ScreenView.h"
#include "services/analytics/GAKey.h"
#include "session/SessionState.h"

void BattleScreenView::Log(const char* p_screen)
{
    const std::shared_ptr<IBattle>& battle = Session::BattleCurrent();
    if (battle && Session::State() == UserState::PlayingActive)
        ScreenView::Log(p_screen, {{GAKey::DimBattleType, GAKey::GABattleType(battle->GetBattleType())}, {GAKey::DimMap, GAKey::GAMap()}});
}
