#pragma once
// Functions that save facts about units in a context, such as stats and positions. Nothing happens when the unit is missing.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

class UnitValueMethods
{
public:
    // --- Stats; 0 when there is none of this name. A computed one includes the coefficients, as in battle ---
    /// Saves the default stat of this kind of unit, without upgrades.
    static void GetIntValueFromSpecificBundle(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unitData,
                                              const std::string& p_variableName, bool p_computedVariable,
                                              const std::string& p_saveValueKey);
    /// Saves a stat of a unit in the context.
    static void GetIntValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                      bool p_computedVariable, const std::string& p_saveValueKey);
    static void GetFloatValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                        const std::string& p_saveValueKey);

    // --- Places ---
    /// Saves the owner's position.
    static void GetUnitPos(Sequence& p_sequence, const std::string& p_saveKey);
    /// Saves the position of a unit in the context, or of the first one in a list.
    static void GetUnitContextPos(Sequence& p_sequence, const std::string& p_unit, const std::string& p_saveKey);
    /// Saves the position of the first of "@targets".
    static void GetTargetPos(Sequence& p_sequence, const std::string& p_saveKey);
    /// Saves the centre of the owner's squad.
    static void GetGroupCentroid(Sequence& p_sequence, const std::string& p_saveKey);
    /// Saves the path of the squad's planned order: from the owner over the waypoint, if any, to the destination.
    static void GetOrderPath(Sequence& p_sequence, const std::string& p_saveKey, bool p_evenIfDone);
    /// Saves the centre of the squad at which the player's charge aims, or the nearest unit's position when no unit is near the centre.
    /// Does nothing when there is no such squad, or when it has no units left.
    static void GetActiveOrderChargeGroupTargetedPosition(Sequence& p_sequence, const std::string& p_savePosKey);
    /// Saves the id of the capture point in which a squad stands, in the shared context if one is named.
    static void GetObjectiveNearSquad(Sequence& p_sequence, const std::string& p_squad, const std::string& p_sharedContext,
                                      const std::string& p_saveObjective);

private:
    BOOST_DESCRIBE_CLASS(UnitValueMethods, (),
                         (GetIntValueFromSpecificBundle, GetIntValueFromBundle, GetFloatValueFromBundle, GetUnitPos, GetUnitContextPos,
                          GetTargetPos, GetGroupCentroid, GetOrderPath, GetActiveOrderChargeGroupTargetedPosition, GetObjectiveNearSquad),
                         (), ())
};
