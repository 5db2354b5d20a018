#pragma once
// The functions of targeting steps: each removes the candidates that don't qualify, and keeps the order of the others.
//     { "target": ["SearchEnemyAround", 5, false], "from": "all", "into": "@targets", "max": 1, "then": "Strike" }
//
// The Search functions keep only living units that are nearer than the radius. For a source that is no unit, all units count as allies and
// as enemies. If the source has no position, distance doesn't count, and SearchTargetAround removes nothing.
#include "army/TeamPlayer.h"
#include "engine/object/Value.h"

#include <boost/describe/class.hpp>
#include <string>

class ActionSystemTargeting
{
public:
    static void SearchTargetAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_excludeInvisibles);
    static void SearchEnemyAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_includeInvisibles);
    static void SearchAllyAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, bool p_includeInvisibles);
    static void SearchUnitAround(Value::List& p_targets, const Value& p_source, float p_areaRadius, TeamPlayer p_team,
                                 bool p_includeInvisibles);
    /// Removes the units with this modifier that are on the source's side, the attacker's or the defender's, as the flags say. Distance
    /// doesn't matter, and dead units count, too.
    static void ExcludeUnitsWithMutagen(Value::List& p_targets, const Value& p_source, const std::string& p_mutagenName, bool p_sameTeam,
                                        bool p_active, bool p_passive);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemTargeting, (),
                         (SearchTargetAround, SearchEnemyAround, SearchAllyAround, SearchUnitAround, ExcludeUnitsWithMutagen), (), ())
};
