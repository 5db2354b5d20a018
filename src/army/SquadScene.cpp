// The squad in a scene: its live units, its place and its order.
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/skill/SquadBonus.h"
#include "battle/unit/Unit.h"
#include "core/event/NotificationSystem.h"
#include "plan/edit/OrderEdition.h"
#include "plan/order/Order.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

void Squad::Load()
{
    const auto self = Share(*this);
    ClearBonuses();
    if (m_hero)
        AssignUnitInGroup(m_hero);

    // A copy, because assigning publishes events whose handlers may change m_units. It also keeps
    // full strength out of the squad's data: with 6 soldiers and a hero who leads 10, ten appear
    // but m_units still has 6.
    auto troops = m_units;
    const auto& type = UnitType();
    // In practices and challenges, the attackers are at full strength.
    if ((Session::Practice() || Session::Challenge()) && m_team == TeamPlayer::Active && type && !type->m_summon)
        troops.assign(static_cast<std::size_t>(std::max(0, MaxNumberOfUnit(m_hero, type))), type);
    for (const auto& troop : troops)
        AssignUnitInGroup(troop);
}

void Squad::AssignUnitInGroup(std::shared_ptr<UnitData> p_unit)
{
    const auto self = Share(*this);
    // Null when the camp has no idle unit left. Then nothing is assigned or published.
    const auto unit = UnitToAssign(p_unit);
    if (!unit)
        return;
    // The unit joins the group before the events go out, so handlers see the finished state.
    SquadGroup::AssignUnit(unit, m_team, self);
    NotificationSystem::Publish(AssignUnitEvent{unit});
    NotificationSystem::Publish(SquadEditionEvent{self});
}

std::shared_ptr<Unit> Squad::UnitToAssign(const std::shared_ptr<UnitData>& p_unit)
{
    const auto self = Share(*this);
    if (Session::State() != UserState::EditingActive)
        return DeploymentSystem::GenerateUnit(p_unit, m_team, self, false, UnitType() && UnitType()->m_isMounted);

    // In the camp, the player's units are in the scene already. Only missing ones are created.
    const auto& units = Unit::m_allUnits;
    // Rookies don't count as trained, so they neither fill up the roster's number nor get picked
    // for a squad.
    const auto isTrained = [&](const auto& p_each) { return p_each->m_unitData == p_unit && !p_each->IsRookie(); };
    // If the roster has 10 and 8 trained ones are in the scene, the next two calls each create
    // one. After that, units without a group are used.
    if (std::ranges::count_if(units, isTrained) < Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_unit, false))
        return DeploymentSystem::GenerateUnit(p_unit, m_team, self, false, false);
    const auto idle = std::ranges::find_if(units, [&](const auto& p_each) { return isTrained(p_each) && !p_each->m_group; });
    return idle == units.end() ? nullptr : *idle;
}

bool Squad::IsInHand() const
{
    const auto token = SquadBonus::Selected();
    return _selected == this || (m_order && m_order == Order::Selected()) || (token && token->m_squad == this);
}

void Squad::SetDeployPosition(const glm::vec3& p_position, bool p_immediate, bool p_move)
{
    glm::vec3 position = p_position;
    // Only a group with a mover can adjust the point. Otherwise it is taken as given.
    if (m_group && m_group->m_move)
    {
        position = Map::NavMeshPositionFromMapPosition(p_position);
        position += m_group->m_move->OffsetFromNavMesh(position, 0);
    }
    // Compares the adjusted position, so dropping the squad on the same spot again doesn't mark
    // its order as changed.
    if (position != _position)
    {
        _position = position;
        if (m_order)
            m_order->m_dirty = true;
    }
    if (m_group && p_immediate)
        m_group->SetDeployPosition(position);
    if (m_group && p_move)
        m_group->MoveTo(position, MoveType::Player);
}

void Squad::SetOrder(const glm::vec3& p_position, bool p_isWaypoint)
{
    const auto self = Share(*this);
    if (!m_order)
        m_order = std::make_shared<Order>(self);
    const auto order = m_order;
    // Each call sets one of the two points and leaves the other. A waypoint set earlier stays
    // enabled when the destination changes.
    if (p_isWaypoint)
    {
        order->m_waypointEnabled = true;
        order->m_waypoint = p_position;
    }
    else
        order->m_destination = p_position;

    order->m_dirty = true;
    NotificationSystem::Publish(OrderEditionEvent());
    SetDirty(true);
}

void Squad::RemoveOrder()
{
    const auto self = Share(*this);
    // Only a squad that had an order becomes dirty, but both events below are published either
    // way.
    if (m_order)
    {
        m_order->Remove();
        m_order = nullptr;
        SetDirty(true);
    }
    NotificationSystem::Publish(SquadEditionEvent{self});
    NotificationSystem::Publish(OrderEditionEvent());
}

void Squad::ExecuteOrder()
{
    if (!m_order || !m_group)
        return;
    std::vector<glm::vec3> path;
    // The path has one or two points. A waypoint already reached is left out, so the group doesn't
    // turn back to it.
    if (m_order->m_waypointEnabled && !m_order->m_doneWaypoint)
        path.push_back(m_order->m_waypoint);
    path.push_back(m_order->m_destination);
    m_group->MoveToPath(path, MoveType::Player);
    // Set as soon as the group has its path, not when it arrives.
    m_order->m_done = true;
}
