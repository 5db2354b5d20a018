/*
 * Finds a squad group through an element of the sequence, then tests its flags, its team or the
 * kind of its units. Distance takes the group's centre instead and compares how far it is from a
 * position in the context. The predicates change nothing, but they differ in how they treat a
 * missing group.
 */
#include "sequence/condition/GroupConditions.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

#include <glm/geometric.hpp>

namespace
{
std::shared_ptr<SquadGroup> GroupNamed(const Sequence& p_sequence, const std::string& p_group)
{
    return Script::GroupOf(p_sequence.GetElement(p_group));
}

/// The kind of the group's first unit that qualifies; null when none does.
template <class P>
std::shared_ptr<UnitData> FirstKind(const std::shared_ptr<SquadGroup>& p_group, P p_qualifies)
{
    // Empty places in m_units are skipped, but each unit present must have its m_unitData. The
    // order of m_units decides which kind is found.
    if (p_group)
        for (const auto& unit : p_group->m_units)
            if (unit && p_qualifies(*unit->m_unitData))
                return unit->m_unitData;
    return nullptr;
}
} // namespace

bool GroupConditions::GroupHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes, const std::string& p_group)
{
    const auto group = GroupNamed(p_sequence, p_group);
    // A missing group counts as one without the flag, so p_yes = false holds for it.
    return (group && group->HasFlag(p_flag)) == p_yes;
}

bool GroupConditions::GroupIs(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group)
{
    const auto group = GroupNamed(p_sequence, p_group);
    return group && group->m_team == p_team;
}

bool GroupConditions::TroopInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit,
                                     bool p_value)
{
    const auto troop =
        FirstKind(GroupNamed(p_sequence, p_group), [](const UnitData& p_each) { return !p_each.m_isHero && !p_each.m_summon; });
    // Without such a troop the answer is false for either p_value. Kinds are equal only if both
    // pointers lead to the same UnitData object; equal contents are not enough.
    return troop && (troop == p_unit) == p_value;
}

bool GroupConditions::HeroInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit, bool p_value)
{
    const auto hero = FirstKind(GroupNamed(p_sequence, p_group), [](const UnitData& p_each) { return p_each.m_isHero; });
    return hero && (hero == p_unit) == p_value;
}

bool GroupConditions::Distance(Sequence& p_sequence, const std::string& p_group, const std::string& p_dest, Comparator p_comparator,
                               float p_distance, const std::string& p_distanceKey)
{
    const glm::vec3 from = Script::GroupCentre(p_sequence, p_group);
    // A named key replaces p_distance completely; unlike in CheckVectorDistance, there is no
    // fallback to the parameter here.
    const float distance = p_distanceKey.empty() ? p_distance : Script::Decimal(*p_sequence.m_context, p_distanceKey);
    return EvaluateFloat(p_comparator, glm::distance(from, Script::Position(*p_sequence.m_context, p_dest)), distance);
}
