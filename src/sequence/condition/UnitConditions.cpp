/*
 * Tests the unit that owns a sequence: most methods fetch it with Script::OwnerUnit and then read
 * one of its fields or parts. Those with an expected bool compare the whole test with it, so a
 * missing unit counts as lacking the property, and the answer is true when false is expected.
 * OwnerSpawnedUnit and IsAlone go further and search Unit::m_allUnits for other units.
 */
#include "sequence/condition/UnitConditions.h"

#include "army/UnitData.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitMapArea.h"
#include "battle/unit/UnitTargeting.h"
#include "engine/animation/Animator.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "session/User.h"

#include <algorithm>
#include <glm/geometric.hpp>

bool UnitConditions::UnitIsType(Sequence& p_sequence, const Kind& p_unit, bool p_value)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    // A null p_unit matches no unit, so with p_value false the answer is then true.
    return (unit && p_unit && unit->m_unitData == p_unit) == p_value;
}

bool UnitConditions::UnitIsHero(Sequence& p_sequence, bool p_isHero)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return (unit && unit->m_unitData->m_isHero) == p_isHero;
}

bool UnitConditions::IsSummon(Sequence& p_sequence, bool p_value)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return (unit && unit->m_unitData->m_summon) == p_value;
}

bool UnitConditions::UnitTeam(Sequence& p_sequence, TeamPlayer p_team)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return unit && unit->m_team == p_team;
}

bool UnitConditions::CompareTeamIsAlly(Sequence& p_sequence)
{
    // False doesn't prove an enemy: it is also the answer without an owner unit.
    return UnitTeam(p_sequence, User::Team());
}

bool UnitConditions::IsTeam(Sequence& p_sequence, const std::string& p_contextKey, TeamPlayer p_team, bool p_value)
{
    // An empty key is never looked up; like a key without an entry, it leads to the owner's side.
    const Value* const entry = p_contextKey.empty() ? nullptr : p_sequence.m_context->Find(p_contextKey);
    if (!entry)
        return UnitTeam(p_sequence, p_team) == p_value;
    // A unit in the entry answers with its own side. Any other entry is left to Script::Team to
    // read as a side.
    if (const auto unit = entry->As<Unit>())
        return (unit->m_team == p_team) == p_value;
    return (Script::Team(*p_sequence.m_context, p_contextKey) == p_team) == p_value;
}

bool UnitConditions::UnitHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return (unit && unit->HasFlag(p_flag)) == p_yes;
}

bool UnitConditions::HasShield(Sequence& p_sequence, bool p_value)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    // A unit without m_life counts as having no shield, as does one whose shield is at 0.
    return (unit && unit->m_life && unit->m_life->ShieldCurrent() > 0) == p_value;
}

bool UnitConditions::HasTarget(Sequence& p_sequence)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return unit && unit->m_targeting && unit->m_targeting->HasTarget();
}

bool UnitConditions::SceneObjectIsActive(Sequence& p_sequence)
{
    const SceneObject* const place = Script::OwnerPlace(p_sequence);
    return place && place->IsActive();
}

bool UnitConditions::CheckAnimatorInitilization(Sequence& p_sequence)
{
    const auto agent = p_sequence.Agent();
    const Animator* const animator = agent ? agent->m_animator.Get() : nullptr;
    // A missing agent passes as well, so the test can't hold back an owner that has nothing to
    // animate. The time is read only from an initialized animator, and exactly 0.5 isn't enough.
    return !animator || (animator->IsInitialized() && animator->NormalizedTime() > 0.5f);
}

bool UnitConditions::HasMutagenOnUnit(Sequence& p_sequence, const std::string& p_mutagenName)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    // Looks only in the bundle of this one unit; HasMutagen below asks the bundle of a kind.
    return unit && unit->m_variableBundle && unit->m_variableBundle->HasMutagen(p_mutagenName);
}

bool UnitConditions::HasMutagen(Sequence& p_sequence, const Kind& p_unit, const std::string& p_mutagenName)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    // The owner only supplies the side. The kind tested is p_unit, which may differ from the
    // owner's own.
    return unit && HasMutagenOnTeam(p_unit, p_mutagenName, unit->m_team);
}

bool UnitConditions::HasMutagenOnTeam(const Kind& p_unit, const std::string& p_mutagenName, TeamPlayer p_team)
{
    // The bundle is chosen by the kind's name key and by whether p_team differs from the player's
    // side, so sides other than the player's aren't told apart.
    return p_unit && UnitsBundleManager::GetUnitBundle(p_unit->m_nameKey, p_team != User::Team())->HasMutagen(p_mutagenName);
}

bool UnitConditions::IsOnMapArea(Sequence& p_sequence, MapAreaID p_mapArea)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    return unit && unit->m_mapArea && unit->m_mapArea->Area().m_ID == p_mapArea;
}

bool UnitConditions::OwnerSpawnedUnit(Sequence& p_sequence, const Kind& p_unit, Comparator p_comparator, int p_number)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    // Runs only when there is an owner, since it dereferences it. A summoned unit is tied to its
    // summoner by id, and dead units still in the list are left out: three living and one dead
    // count as 3.
    const auto isSpawned = [&](const std::shared_ptr<Unit>& p_each)
    { return p_each->m_idOwner == owner->m_id && p_each->m_unitData == p_unit && !p_each->HasFlag(UnitFlag::Dead); };
    // Without an owner the number is 0 and is still compared, so a test for exactly 0 holds.
    return Evaluate(p_comparator, owner ? static_cast<int>(std::ranges::count_if(Unit::m_allUnits, isSpawned)) : 0, p_number);
}

bool UnitConditions::IsAlone(Sequence& p_sequence, bool foe, bool ally, float p_distance)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    // With no position to measure from, the owner doesn't count as alone.
    if (!owner || !owner->m_transform)
        return false;
    const glm::vec3 from = owner->m_transform->Position();
    return std::ranges::none_of(Unit::m_allUnits,
                                [&](const std::shared_ptr<Unit>& p_each)
                                {
                                    // The side is relative to the owner, not to the player. With
                                    // foe and ally both false no unit counts, and the owner is
                                    // alone.
                                    const bool counts = p_each->m_team == owner->m_team ? ally : foe;
                                    // The limit is inclusive: with p_distance 10, a unit exactly
                                    // 10 away ends the solitude. Units without a transform are
                                    // skipped before their position is read.
                                    return counts && p_each != owner && p_each->m_group != owner->m_group && p_each->m_transform &&
                                           !p_each->HasFlag(UnitFlag::Dead) &&
                                           glm::distance(p_each->m_transform->Position(), from) <= p_distance;
                                });
}
