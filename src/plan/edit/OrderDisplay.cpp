/*
 * Start chooses the icon once, while SetTimer stores a timer and UpdateTimer writes its values.
 * Nothing here watches the timer, so UpdateTimer must be called again when its time changes.
 */
#include "plan/edit/OrderDisplay.h"

#include "battle/flow/TimerSystem.h"
#include "battle/skill/SquadBonus.h"
#include "core/language/LanguageManager.h"
#include "core/widget/OptionalParts.h"
#include "plan/order/Timer.h"
#include "session/SessionState.h"
#include "world/Map.h"

void OrderDisplay::Start()
{
    const auto token = SquadBonus::Selected();
    // The icon of a selected token wins over the defaults, and the return also skips the
    // waypoint's text.
    if (const auto icon = token ? token->GetBonusIcon() : nullptr)
        return OptionalParts::Draw(m_icon, icon);
    OptionalParts::Draw(m_icon, m_isWaypoint ? m_defaultWaypointIcon : m_defaultIcon);
    if (m_isWaypoint)
        OptionalParts::Write(m_infoText, Quorvel::LanguageManager::GetStringForKey("order.flagpause"));
}

void OrderDisplay::SetTimer(const std::shared_ptr<Timer>& p_timer)
{
    _timer = p_timer;
    UpdateTimer();
}

void OrderDisplay::UpdateTimer()
{
    const auto map = Session::MapCurrent();
    if (!_timer || !map)
        return;
    const auto time = static_cast<float>(_timer->m_triggerTime), total = static_cast<float>(map->m_time);
    // A length of 0 would divide by zero. At 30 of 120 the share is 0.25.
    if (m_pieTime && total > 0)
        m_pieTime->m_fillAmount = time / total;
    OptionalParts::Write(m_timerValue, TimerSystem::FormatTime(time, true));
    OptionalParts::Write(m_timerTotal, TimerSystem::FormatTime(total - time, true));
}
