/*
 * Collects units and squads of the battle and stores them, or a count drawn from them, in the
 * sequence's context. Ready-made lists pass through Copy first, so that changes by a sequence
 * don't reach the originals; the squad functions walk the groups and build their own lists.
 * Functions for one side end in UnitsOf, and Other turns a side into its opponent. When a key or
 * an owner is missing, many of them leave the context as it was, so an earlier value can remain
 * under the key.
 */
#include "sequence/library/unit/UnitSearchMethods.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitTargeting.h"
#include "core/event/Notification.h"
#include "engine/platform/Log.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/User.h"

#include <algorithm>

namespace
{
// Passive gives Active, and any other value gives Passive.
TeamPlayer Other(TeamPlayer p_team)
{
    return p_team == TeamPlayer::Passive ? TeamPlayer::Active : TeamPlayer::Passive;
}

/// A new list for the sequence: the original is shared.
Value Copy(const Value& p_units)
{
    return Value::List(p_units.Items());
}

Value UnitsOf(TeamPlayer p_team)
{
    return Copy(Unit::ScriptUnits(p_team));
}

/// The group's first living unit that passes the test; null when there is none.
template <class P>
const Unit* FirstAlive(const SquadGroup& p_group, P p_counts)
{
    // Null references and dead units are ruled out first, so p_counts sees only living ones. The
    // result is a plain pointer without ownership, to be used at once and not stored.
    const auto found = std::ranges::find_if(p_group.m_units, [&](const Ref<Unit>& p_each)
                                            { return p_each && !p_each->HasFlag(UnitFlag::Dead) && p_counts(*p_each); });
    return found == p_group.m_units.end() ? nullptr : found->Get();
}

// Dead units are included, since no flag is tested here, and elements that are no squads are
// skipped. The key is set even when no unit was found, then to an empty list.
void SaveUnits(Sequence& p_sequence, const std::string& p_squads, const std::string& p_saveKey, bool p_heroesToo,
               const Quorvel::NotificationParameter& p_parameters)
{
    Value::List units;
    for (const Value& element : p_sequence.GetElements(p_squads, Share(p_parameters), true))
        if (const auto group = element.As<SquadGroup>())
            for (const Ref<Unit>& unit : group->m_units)
                if (unit && (p_heroesToo || !unit->m_unitData->m_isHero))
                    units.emplace_back(unit.Lock());
    p_sequence.m_context->Set(p_saveKey, std::move(units));
}
} // namespace

void UnitSearchMethods::GetAllUnits(Sequence& p_sequence)
{
    p_sequence.m_context->Set("all", Copy(Unit::ScriptUnits()));
}

void UnitSearchMethods::GetAllUnitsOnTeam(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group)
{
    // GetUnits passes its key on unchecked and relies on this test.
    if (!p_group.empty())
        p_sequence.m_context->Set(p_group, UnitsOf(p_team));
}

void UnitSearchMethods::GetAllTeamUnits(Sequence& p_sequence, bool p_sameTeamAsAgent)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    // Without an owner unit, "all" gets an empty list typed for units, so that later steps don't
    // work on one left from an earlier search.
    p_sequence.m_context->Set("all", !owner              ? Value::NewListOf<Unit>()
                                     : p_sameTeamAsAgent ? UnitsOf(owner->m_team)
                                                         : UnitsOf(Other(owner->m_team)));
}

void UnitSearchMethods::GetUnits(Sequence& p_sequence, bool p_sameTeamAsUser, const std::string& p_groupName)
{
    // The sides are seen from the user here, not from the owner as in GetAllTeamUnits.
    GetAllUnitsOnTeam(p_sequence, p_sameTeamAsUser ? User::Team() : Other(User::Team()), p_groupName);
}

void UnitSearchMethods::GetPlayerUnits(Sequence& p_sequence, const std::string& p_teamKey, bool p_opponent,
                                       const std::string& p_saveUnitsKey)
{
    // A missing side is logged and nothing is saved, since no side could be assumed.
    if (!p_sequence.m_context->Has(p_teamKey))
        return Log::Error("[ActionSystemUnit GetPlayerUnits] Context does not contain team key {}", p_teamKey);
    const TeamPlayer team = Script::Team(*p_sequence.m_context, p_teamKey);
    p_sequence.m_context->Set(p_saveUnitsKey, UnitsOf(p_opponent ? Other(team) : team));
}

void UnitSearchMethods::GetSquadUnits(Sequence& p_sequence, const std::string& p_unitKey)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    // An owner without a group leaves the key untouched.
    if (owner && owner->m_group)
        p_sequence.m_context->Set(p_unitKey, Copy(owner->m_group->ScriptUnits()));
}

void UnitSearchMethods::GetUnitsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                           const Quorvel::NotificationParameter& p_parameters)
{
    SaveUnits(p_sequence, p_groupName, p_newGroupName, true, p_parameters);
}

void UnitSearchMethods::GetTroopsFromSquads(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_newGroupName,
                                            const Quorvel::NotificationParameter& p_parameters)
{
    SaveUnits(p_sequence, p_groupName, p_newGroupName, false, p_parameters);
}

void UnitSearchMethods::GetSummons(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_summonType, TeamPlayer p_team,
                                   const std::string& p_groupName)
{
    if (!p_summonType || p_groupName.empty())
        return;
    Value::List groups;
    for (const auto& group : SquadGroup::m_allGroups)
    {
        // The first living unit stands for the whole group: its kind and side decide. A group with
        // no living unit gives null and is left out.
        const Unit* const unit = FirstAlive(*group, [](const Unit&) { return true; });
        // The kinds are compared as pointers, so the unit must refer to the very UnitData object
        // that was passed in.
        if (unit && unit->m_unitData->m_summon && unit->m_unitData == p_summonType && unit->m_team == p_team)
            groups.emplace_back(group);
    }
    p_sequence.m_context->Set(p_groupName, std::move(groups));
}

void UnitSearchMethods::GetDiffNumberSquad(Sequence& p_sequence, const std::string& p_saveKey, TeamPlayer m_A, TeamPlayer m_B)
{
    if (p_saveKey.empty())
        return;
    // Each comparison below yields 1 or 0, so a group adds 1 for m_A and takes 1 away for m_B.
    // Three squads against five give -2, and the same side twice gives 0.
    int difference = 0;
    // One living unit that isn't summoned is enough for the group to count, and it counts once
    // however many units it has.
    for (const auto& group : SquadGroup::m_allGroups)
        if (const Unit* const unit = FirstAlive(*group, [](const Unit& p_unit) { return !p_unit.m_unitData->m_summon; }))
            difference += (unit->m_team == m_A) - (unit->m_team == m_B);
    p_sequence.m_context->Set(p_saveKey, difference);
}

void UnitSearchMethods::UpdateTarget(Sequence& p_sequence)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    const auto target = owner && owner->m_targeting ? owner->m_targeting->UnitTargeted() : nullptr;
    // The list under the key is overwritten in place, not replaced by a new one through Set.
    if (target && p_sequence.m_context->Has(SequenceSystem::kTargets))
        Script::List(*p_sequence.m_context, SequenceSystem::kTargets)->assign({target});
}
