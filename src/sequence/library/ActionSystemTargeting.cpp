/*
 * Narrows a list of candidates in place, one condition after another. The side searches first let
 * SearchTargetAround judge distance, then KeepSide judge the team; both end in Keep, which does
 * the erasing. The source supplies the centre and, through its agent, the team to compare with. No
 * state is kept between calls, so the outcome depends on the list, the source and the units'
 * present condition.
 */
#include "sequence/library/ActionSystemTargeting.h"

#include "army/stat/VariableBundle.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/engine/TargettingStep.h"

#include <glm/geometric.hpp>

namespace
{
/// Keeps only the units for which the test holds.
template <class P>
void Keep(Value::List& p_targets, P p_isWanted)
{
    // Entries that are no units go too, whatever the test says. This also lets the tests take a
    // reference without checking for null.
    std::erase_if(p_targets,
                  [&](const Value& p_each)
                  {
                      const auto unit = p_each.As<Unit>();
                      return !unit || !p_isWanted(*unit);
                  });
}

std::shared_ptr<Unit> SourceUnit(const Value& p_source)
{
    // The source may be an object that only stands for a unit, so the unit is looked up as the
    // owner of its agent. The result is null when there is no agent or its owner is something
    // else.
    const auto agent = SequenceSystem::Agent(p_source.As<Object>());
    return agent ? std::dynamic_pointer_cast<Unit>(agent->Owner()) : nullptr;
}

bool IsInvisible(const Unit& p_unit)
{
    // Invisibility is a flag of the whole group, so a unit without a group is always visible.
    return p_unit.m_group && p_unit.m_group->HasFlag(UnitFlag::Invisibility);
}

/// Keeps only the living units whose side passes the test, invisible ones only with p_includeInvisibles.
template <class P>
void KeepSide(Value::List& p_targets, bool p_includeInvisibles, P p_isWantedSide)
{
    Keep(p_targets, [&](const Unit& p_unit)
         { return !p_unit.HasFlag(UnitFlag::Dead) && (p_includeInvisibles || !IsInvisible(p_unit)) && p_isWantedSide(p_unit.m_team); });
}
} // namespace

void ActionSystemTargeting::SearchTargetAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_excludeInvisibles)
{
    const auto center = TargettingStep::PositionOf(p_source);
    if (!center)
        return;
    Keep(p_targets,
         [&](const Unit& p_unit)
         {
             // The transform is tested first because the distance needs it; a unit without one is
             // dropped. The comparison is strict: with a radius of 5, a unit at exactly 5 is out
             // and one at 4.9 is in.
             return p_unit.m_transform && !p_unit.HasFlag(UnitFlag::Dead) &&
                    glm::distance(p_unit.m_transform->Position(), *center) < p_areaRadius && !(p_excludeInvisibles && IsInvisible(p_unit));
         });
}

void ActionSystemTargeting::SearchEnemyAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_includeInvisibles)
{
    const auto source = SourceUnit(p_source);
    // The flag is negated because SearchTargetAround asks whether to exclude invisible units, not
    // whether to include them.
    SearchTargetAround(p_targets, p_source, p_areaRadius, !p_includeInvisibles);
    KeepSide(p_targets, true, [&](TeamPlayer p_team) { return !source || p_team != source->m_team; });
}

void ActionSystemTargeting::SearchAllyAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_includeInvisibles)
{
    const auto source = SourceUnit(p_source);
    SearchTargetAround(p_targets, p_source, p_areaRadius, !p_includeInvisibles);
    // Life and visibility are tested a second time here. This matters when the source has no
    // position, as the first pass then removes nothing.
    KeepSide(p_targets, p_includeInvisibles, [&](TeamPlayer p_team) { return !source || p_team == source->m_team; });
}

void ActionSystemTargeting::SearchUnitAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, TeamPlayer p_team,
                                             bool p_includeInvisibles)
{
    SearchTargetAround(p_targets, p_source, p_areaRadius, !p_includeInvisibles);
    KeepSide(p_targets, p_includeInvisibles, [&](TeamPlayer p_side) { return p_side == p_team; });
}

void ActionSystemTargeting::ExcludeUnitsWithMutagen(Value::List& p_targets, const Value& p_source, const std::string& p_mutagenName,
                                                    bool p_sameTeam, bool p_active, bool p_passive)
{
    const auto source = p_source.As<Unit>();
    Keep(p_targets,
         [&](const Unit& p_unit)
         {
             // p_passive decides for units of TeamPlayer::Passive and p_active for all others;
             // p_sameTeam can only add the source's side. For a source on Passive with only
             // p_sameTeam set, Passive units are selected and the others are kept unseen.
             const bool isSelected =
                 (p_unit.m_team == TeamPlayer::Passive ? p_passive : p_active) || (p_sameTeam && source && p_unit.m_team == source->m_team);
             // The bundle is read only for selected units, each of which must have one.
             return !isSelected || !p_unit.m_variableBundle->HasMutagen(p_mutagenName);
         });
}
