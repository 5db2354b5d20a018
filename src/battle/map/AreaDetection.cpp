/*
 * Checks all units at each fixed step of a running battle and reports the first one that Detects
 * accepts, once through the notification system and once through its own callbacks.
 */
#include "battle/map/AreaDetection.h"

#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/event/NotificationSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

void AreaDetection::FixedUpdate()
{
    if (_triggered || BattleSystem::Status() != BattleStatus::InBattle)
        return;
    const auto found = std::ranges::find_if(Unit::m_allUnits, [this](const auto& p_unit) { return Detects(*p_unit); });
    if (found == Unit::m_allUnits.end())
        return;
    // Set before anyone is told, so the area already counts as used while the listeners run.
    _triggered = true;
    NotificationSystem::Publish(AreaDetectionEvent{std::static_pointer_cast<AreaDetection>(shared_from_this()), *found});
    m_onTrigger.Run();
}

bool AreaDetection::Detects(const Unit& p_unit) const
{
    if (!p_unit.m_transform || p_unit.HasFlag(UnitFlag::Dead) || !(p_unit.m_team == TeamPlayer::Active ? m_detectActive : m_detectPassive))
        return false;
    // A unit counts as hidden through its own flag, through its group's flag or because it has no
    // group. The distance must be strictly smaller than the radius, so the default radius of 0
    // detects nothing.
    const bool isHidden = p_unit.HasFlag(UnitFlag::Invisibility) || !p_unit.m_group || p_unit.m_group->HasFlag(UnitFlag::Invisibility);
    return (m_detectInvisibility || !isHidden) && glm::distance(p_unit.m_transform->Position(), Owner().Position()) < m_radius;
}
