/*
 * Answers questions about units, squad groups and capture points, and saves the answers in the
 * sequence's context under names that the step gives, for later steps to read. The search starts
 * from the owner, from a named group or from the static lists of groups and capture points. When
 * nothing is found, some methods leave the variable as it was, others raise an error, and
 * GetNearestFoeGroupPos saves the unit's own position. A step that reads the result has to allow
 * for this.
 */
#include "sequence/library/unit/GroupQueryMethods.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

void GroupQueryMethods::GetAgentPos(Sequence& p_sequence, const std::string& p_savePos)
{
    const SceneObject* const place = Script::OwnerPlace(p_sequence);
    if (!place)
        throw ScriptError("has no owner any more");
    p_sequence.m_context->Set(p_savePos, place->Position());
}

void GroupQueryMethods::GetTeam(Sequence& p_sequence, const std::string& p_saveVariable)
{
    // The owner may be a unit or a squad group, and both give the same kind of value. With another
    // owner the variable isn't touched.
    const auto owner = p_sequence.Owner();
    if (const auto unit = std::dynamic_pointer_cast<Unit>(owner))
        p_sequence.m_context->Set(p_saveVariable, Script::Enumerator(unit->m_team));
    else if (const auto group = std::dynamic_pointer_cast<SquadGroup>(owner))
        p_sequence.m_context->Set(p_saveVariable, Script::Enumerator(group->m_team));
}

void GroupQueryMethods::GetSquad(Sequence& p_sequence, const std::string& p_groupName)
{
    if (const auto group = Script::OwnerGroup(p_sequence))
        p_sequence.m_context->Set(p_groupName, group->ScriptUnits());
}

void GroupQueryMethods::GetHero(Sequence& p_sequence, const std::string& p_groupName)
{
    const auto group = Script::OwnerGroup(p_sequence);
    if (!group)
        return;
    // Takes the first hero in the group's list and skips empty references. Without a hero the
    // variable isn't touched.
    const auto hero = std::ranges::find_if(group->m_units, [](const Ref<Unit>& p_each) { return p_each && p_each->m_unitData->m_isHero; });
    if (hero != group->m_units.end())
        p_sequence.m_context->Set(p_groupName, hero->Lock());
}

void GroupQueryMethods::GetSquadCentroid(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_positionName)
{
    const auto group = p_sequence.GetElement(p_groupName).As<SquadGroup>();
    if (group && group->m_move)
        p_sequence.m_context->Set(p_positionName, group->m_move->Centroid());
}

void GroupQueryMethods::GetNearestFoeGroupPos(Sequence& p_sequence, const std::string& p_savePos)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    if (!unit || !unit->m_transform)
        return;
    const glm::vec3 from = unit->m_transform->Position();
    glm::vec3 nearest = from;
    float best = std::numeric_limits<float>::max();
    for (const auto& group : SquadGroup::m_allGroups)
    {
        if (group->m_team == unit->m_team || !group->m_move)
            continue;
        const glm::vec3 centre = group->m_move->Centroid();
        // The strict comparison keeps the first of two equally near groups. Height counts in this
        // distance, unlike in Intersects.
        if (const float distance = glm::distance(from, centre); distance < best)
        {
            best = distance;
            nearest = centre;
        }
    }
    p_sequence.m_context->Set(p_savePos, nearest);
}

void GroupQueryMethods::GetObjectivePosition(Sequence& p_sequence, const std::string& p_indexKey, const std::string& p_savePositionKey)
{
    Dictionary& context = *p_sequence.m_context;
    if (!context.Has(p_indexKey))
        return;
    const int id = Script::Whole(context, p_indexKey);
    // Compares ids, not places in the list. A match returns at once, so Fail is reached only when
    // no point has this id. A missing index variable, by contrast, ends the step quietly above.
    for (const auto& objective : Objective::m_allObjectives)
        if (objective && objective->m_id == id)
            return context.Set(p_savePositionKey, objective->Owner().Position());
    Script::Fail("the number of a capture point", p_indexKey);
}

void GroupQueryMethods::SaveDistance(Sequence& p_sequence, const std::string& p_group, const std::string& p_dest,
                                     const std::string& p_saveKey)
{
    Dictionary& context = *p_sequence.m_context;
    // Measures in three dimensions and from the group's centre, not from its nearest unit.
    context.Set(p_saveKey, glm::distance(Script::GroupCentre(p_sequence, p_group), Script::Position(context, p_dest)));
}

void GroupQueryMethods::GetGroupsNear(Sequence& p_sequence, const std::string& p_location, float p_sourceRange, float p_targetRange,
                                      TeamPlayer p_team, const std::string& p_groups, const std::string& p_groupsFar)
{
    if (p_location.empty() || (p_groups.empty() && p_groupsFar.empty()))
        return;
    const glm::vec3 location = Script::Position(*p_sequence.m_context, p_location);
    // Both lists are saved even when they are empty, so that a later step finds a list rather than
    // a missing variable.
    Value near = Value::NewListOf<SquadGroup>();
    Value far = Value::NewListOf<SquadGroup>();
    // Each group of the team that has an m_move lands in exactly one list: near if its circle
    // meets the one around the location, otherwise far.
    for (const auto& group : SquadGroup::m_allGroups)
        if (group->m_team == p_team && group->m_move)
            (Intersects(p_sourceRange, location, p_targetRange, group->m_move->Centroid()) ? near : far).Add(group);
    if (!p_groups.empty())
        p_sequence.m_context->Set(p_groups, near);
    if (!p_groupsFar.empty())
        p_sequence.m_context->Set(p_groupsFar, far);
}

void GroupQueryMethods::FilterByTag(Sequence& p_sequence, const std::string& p_groupOrigin, bool p_onGroup, UnitFlag p_flag, bool p_value,
                                    const std::string& p_groupDest)
{
    Dictionary& context = *p_sequence.m_context;
    if (!context.Has(p_groupOrigin))
        return;
    Value kept = Value::NewListOf<Unit>();
    for (const Value& item : *Script::List(context, p_groupOrigin))
    {
        const auto unit = item.As<Unit>();
        const auto group = p_onGroup ? Script::GroupOf(item) : nullptr;
        // The conditional chooses between the whole group test and the whole unit test. An item
        // for which no group or unit is found is dropped even when p_value is false.
        if (p_onGroup ? group && group->HasFlag(p_flag) == p_value : unit && unit->HasFlag(p_flag) == p_value)
            kept.Add(item);
    }
    // The destination has to be a new name. It can't be the origin either, because that is already
    // in the context.
    if (context.Has(p_groupDest))
        Script::Fail("nothing yet", p_groupDest);
    context.Set(p_groupDest, kept);
}

bool GroupQueryMethods::Intersects(float p_radiusSource, const glm::vec3& p_centerSource, float p_radiusTarget,
                                   const glm::vec3& p_centerTarget)
{
    // Only x and z count, so height makes no difference. For radii 3 and 2 and centres 3 apart in
    // x and 4 in z, 9 + 16 <= 25 holds: circles that just touch do intersect. Comparing squares
    // avoids a square root.
    const float x = p_centerSource.x - p_centerTarget.x;
    const float z = p_centerSource.z - p_centerTarget.z;
    const float reach = p_radiusSource + p_radiusTarget;
    return x * x + z * z <= reach * reach;
}
