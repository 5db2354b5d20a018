#pragma once
// The functions of targeting steps: each removes from the candidates who does not qualify, and keeps the order of the others.
//     { "target": ["SearchEnemyAround", 5, false], "from": "all", "into": "@targets", "max": 1, "then": "Strike" }
//
// What is no living unit always goes, and so does who stands exactly at the radius. Around a mere position there is neither
// friend nor enemy: everybody near counts. A source that is nowhere removes nobody by distance.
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
    /// At any distance, dead or alive: removes those that have the modifier and are on the source's side, the attacker's or the
    /// defender's, as asked for.
    static void ExcludeUnitsWithMutagen(Value::List& p_targets, const Value& p_source, const std::string& p_mutagenName, bool p_sameTeam,
                                        bool p_active, bool p_passive);

private:
    BOOST_DESCRIBE_CLASS(ActionSystemTargeting, (),
                         (SearchTargetAround, SearchEnemyAround, SearchAllyAround, SearchUnitAround, ExcludeUnitsWithMutagen), (), ())
};
