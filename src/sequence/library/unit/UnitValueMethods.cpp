/*
 * Looks up a unit, a squad or an order and writes one fact about it under a key that the script
 * chooses. The subject comes from the context, from the sequence's owner or from the player's
 * active charge; small helpers share the null checks and the writing. A failed lookup writes
 * nothing, so a key that was set earlier keeps its old value. Most results go into the sequence's
 * own context, but an objective's id goes through Script::Save, which also takes the name of a
 * shared context.
 */
#include "sequence/library/unit/UnitValueMethods.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "engine/object/SceneObject.h"
#include "plan/order/ActiveOrderSystem.h"
#include "plan/order/Order.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"

#include <glm/geometric.hpp>
#include <optional>

namespace
{
// Both branches take the same bundle and name, but the computed one goes through UnitData, so one
// stat can give two different numbers depending on the flag.
int WholeStat(const std::shared_ptr<VariableBundle>& p_bundle, const std::string& p_name, bool p_isComputed)
{
    return p_isComputed ? UnitData::ComputedVariableInt(p_bundle, p_name) : p_bundle->Read<int>(p_name);
}

// The result can be null, so the stat getters test it before they touch the unit's bundle.
std::shared_ptr<Unit> UnitIn(const Sequence& p_sequence, const std::string& p_key)
{
    return Value(p_sequence.m_context)[p_key].As<Unit>();
}

// Accepts null, so that callers can pass on the result of a lookup unchecked. A unit without a
// transform has no position to save and is skipped, too.
void SavePosition(Sequence& p_sequence, const std::shared_ptr<Unit>& p_unit, const std::string& p_saveKey)
{
    if (p_unit && p_unit->m_transform)
        p_sequence.m_context->Set(p_saveKey, p_unit->m_transform->Position());
}

// Needs the squad's m_move, which supplies the centroid; without it the key stays as it was.
void SaveCentroid(Sequence& p_sequence, const std::shared_ptr<SquadGroup>& p_group, const std::string& p_saveKey)
{
    if (p_group && p_group->m_move)
        p_sequence.m_context->Set(p_saveKey, p_group->m_move->Centroid());
}

/// The centre of a squad. When no unit is near it, the position of the nearest one; none when the squad has no units left.
std::optional<glm::vec3> InTheMidst(const SquadGroup& p_group)
{
    // If the nearest unit is 0.6 from the centroid, the centroid is the result. If a squad has
    // split and its nearest unit is 4 away, that unit's position is, and not the empty ground
    // between the parts. A distance of exactly 1 no longer counts as near.
    constexpr float kNobodyNear = 1;
    if (!p_group.m_move)
        return {};
    const glm::vec3 middle = p_group.m_move->Centroid();
    // Stays empty until a unit with a transform is found. The comparison is strict, so of two
    // equally near units the earlier one wins.
    std::optional<glm::vec3> nearest;
    for (const auto& unit : p_group.Units())
        if (unit->m_transform)
            if (const glm::vec3 place = unit->m_transform->Position();
                !nearest || glm::distance(place, middle) < glm::distance(*nearest, middle))
                nearest = place;
    // Without units the condition is false and the empty optional itself is returned, so this case
    // needs no branch of its own.
    return nearest && glm::distance(*nearest, middle) < kNobodyNear ? middle : nearest;
}
} // namespace

// --- Stats ---

void UnitValueMethods::GetIntValueFromSpecificBundle(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unitData,
                                                     const std::string& p_variableName, bool p_computedVariable,
                                                     const std::string& p_saveValueKey)
{
    // The shared_ptr points at the template inside the unit data but shares ownership of the whole
    // object, which keeps the data alive while the stat is read.
    if (p_unitData)
        p_sequence.m_context->Set(p_saveValueKey, WholeStat(std::shared_ptr<VariableBundle>(p_unitData, &p_unitData->m_template),
                                                            p_variableName, p_computedVariable));
}

void UnitValueMethods::GetIntValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                             bool p_computedVariable, const std::string& p_saveValueKey)
{
    if (const auto unit = UnitIn(p_sequence, p_unitVariable))
        p_sequence.m_context->Set(p_saveValueKey, WholeStat(unit->m_variableBundle, p_variableName, p_computedVariable));
}

void UnitValueMethods::GetFloatValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                               const std::string& p_saveValueKey)
{
    if (const auto unit = UnitIn(p_sequence, p_unitVariable))
        p_sequence.m_context->Set(p_saveValueKey, unit->m_variableBundle->Read<float>(p_variableName));
}

// --- Places ---

void UnitValueMethods::GetUnitPos(Sequence& p_sequence, const std::string& p_saveKey)
{
    // An empty key means that the script does not want the position, so the owner is not even
    // looked up.
    if (!p_saveKey.empty())
        SavePosition(p_sequence, Script::OwnerUnit(p_sequence), p_saveKey);
}

void UnitValueMethods::GetUnitContextPos(Sequence& p_sequence, const std::string& p_unit, const std::string& p_saveKey)
{
    SavePosition(p_sequence, p_sequence.GetElement(p_unit).As<Unit>(), p_saveKey);
}

void UnitValueMethods::GetTargetPos(Sequence& p_sequence, const std::string& p_saveKey)
{
    SavePosition(p_sequence, p_sequence.GetElement(SequenceSystem::kTargets).As<Unit>(), p_saveKey);
}

void UnitValueMethods::GetGroupCentroid(Sequence& p_sequence, const std::string& p_saveKey)
{
    SaveCentroid(p_sequence, Script::OwnerGroup(p_sequence), p_saveKey);
}

void UnitValueMethods::GetOrderPath(Sequence& p_sequence, const std::string& p_saveKey, bool p_evenIfDone)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    // Tests each link before following the next. The transform belongs to the chain because the
    // path below starts at its position.
    const auto squad = unit && unit->m_transform && unit->m_group ? unit->m_group->m_squad : nullptr;
    const auto order = squad ? squad->m_order : nullptr;
    // A finished order counts as none unless the caller asks for it.
    if (!order || (order->m_done && !p_evenIfDone))
        return;
    // The list has two points, or three with a waypoint. The order of the calls to Add is the
    // order of travel.
    Value path = Value::NewListOf<glm::vec3>();
    path.Add(unit->m_transform->Position());
    if (order->m_waypointEnabled)
        path.Add(order->m_waypoint);
    path.Add(order->m_destination);
    p_sequence.m_context->Set(p_saveKey, path);
}

void UnitValueMethods::GetActiveOrderChargeGroupTargetedPosition(Sequence& p_sequence, const std::string& p_savePosKey)
{
    const auto target = ActiveOrderSystem::ChargeGroupTargeted();
    if (const auto place = target ? InTheMidst(*target) : std::nullopt)
        p_sequence.m_context->Set(p_savePosKey, *place);
}

void UnitValueMethods::GetObjectiveNearSquad(Sequence& p_sequence, const std::string& p_squad, const std::string& p_sharedContext,
                                             const std::string& p_saveObjective)
{
    const auto group = p_sequence.GetElement(p_squad).As<SquadGroup>();
    // The squad's centroid decides, not its single units.
    const Objective* const objective = group && group->m_move ? Objective::Near(group->m_move->Centroid()) : nullptr;
    if (objective && !p_saveObjective.empty())
        Script::Save(p_sequence, p_sharedContext, p_saveObjective, objective->m_id);
}
