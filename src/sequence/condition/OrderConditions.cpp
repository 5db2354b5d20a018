/*
 * Answers yes-or-no questions about squads and their orders from live state: the groups on the
 * field, the selection and the current user's army. Questions by side and index look up the group
 * first and answer false when it is missing, so a script may ask about a squad that isn't there.
 * Tests with a tag end in IsClose, which raises a ScriptError for an unknown tag, but only once
 * the group or order has been found.
 */
#include "sequence/condition/OrderConditions.h"

#include "army/Army.h"
#include "battle/group/SquadGroup.h"
#include "engine/content/Tags.h"
#include "engine/object/World.h"
#include "plan/order/Order.h"
#include "sequence/engine/Script.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <fmt/format.h>
#include <glm/geometric.hpp>

namespace
{
// Null stands both for a missing group and for a squad without an order; callers treat the two
// alike.
std::shared_ptr<Order> FindOrder(TeamPlayer p_team, int p_index)
{
    const auto group = SquadGroup::Find(p_team, p_index);
    return group ? group->m_squad->m_order : nullptr;
}

/// Whether the place is near the first active object with this tag. Throws when the tag is unknown.
bool IsClose(const glm::vec3& p_place, const std::string& p_tag, float p_close)
{
    if (!Tags::IsKnown(p_tag))
        throw ScriptError(fmt::format("names the tag \"{}\", which is unknown", p_tag));
    const SceneObject* const object = World::Current().FindWithTag(p_tag);
    // The limit is exclusive: with p_close 5, an object exactly 5 away isn't close, and with
    // p_close 0 nothing is. No object found gives false, unlike an unknown tag, which throws.
    return object && glm::distance(p_place, object->Position()) < p_close;
}
} // namespace

bool OrderConditions::SquadDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close)
{
    const auto group = SquadGroup::Find(p_team, p_index);
    if (!group || !group->m_move)
        return false;
    // Here p_close plays no part. The move type is tested too, since a destination alone may come
    // from the group's AI.
    if (p_tag.empty())
        return group->m_move->HasDestination() && group->m_move->m_moveType == MoveType::Player;
    return IsClose(group->m_move->CurrentDestination(), p_tag, p_close);
}

bool OrderConditions::SquadPosition(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close)
{
    const auto group = SquadGroup::Find(p_team, p_index);
    return group && group->m_move && IsClose(group->m_move->Centroid(), p_tag, p_close);
}

bool OrderConditions::SquadSelected(TeamPlayer p_team, int p_index)
{
    const auto group = SquadGroup::Find(p_team, p_index);
    // The group must exist before the comparison; the squads are compared by identity.
    return group && group->m_squad == Squad::Selected();
}

bool OrderConditions::IsAnySquadSelected()
{
    return Squad::Selected() != nullptr;
}

bool OrderConditions::OrderSelected(bool p_isSelected)
{
    return (Order::Selected() != nullptr) == p_isSelected;
}

bool OrderConditions::OrderDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close)
{
    const auto order = FindOrder(p_team, p_index);
    return order && IsClose(order->m_destination, p_tag, p_close);
}

bool OrderConditions::OrderTime(TeamPlayer p_team, int p_index, int p_time)
{
    const auto order = FindOrder(p_team, p_index);
    // The time must match exactly. An order without a timer matches no p_time, not even 0.
    return order && order->m_timer && order->m_timer->m_triggerTime == p_time;
}

bool OrderConditions::ActiveArmyHasSquad(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop)
{
    const auto& army = Session::UserCurrent()->ActiveArmy();
    if (!army)
        throw ScriptError("needs an attack army");
    // Hero and troop must match in the same squad: with squads A+X and B+Y, asking for hero A with
    // troop Y gives false.
    return std::ranges::any_of(army->m_squads, [&](const std::shared_ptr<Squad>& p_each)
                               { return p_each->m_hero == p_hero && (!p_troop || p_each->UnitType() == p_troop); });
}
