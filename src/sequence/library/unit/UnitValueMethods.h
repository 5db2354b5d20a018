#pragma once
// Put what is known of units into the sequence's context: their stats, and where they are. Without the unit in question nothing
// happens.
#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

class UnitValueMethods
{
public:
    // --- Stats, 0 when there is none of this name. A computed one counts as in battle, with the unit's power ---
    /// As defined for this kind of unit, without any modifier.
    static void GetIntValueFromSpecificBundle(Sequence& p_sequence, const std::shared_ptr<UnitData>& p_unitData,
                                              const std::string& p_variableName, bool p_computedVariable,
                                              const std::string& p_saveValueKey);
    /// Of a unit in the context.
    static void GetIntValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                      bool p_computedVariable, const std::string& p_saveValueKey);
    static void GetFloatValueFromBundle(Sequence& p_sequence, const std::string& p_unitVariable, const std::string& p_variableName,
                                        const std::string& p_saveValueKey);

    // --- Places ---
    /// The owner's.
    static void GetUnitPos(Sequence& p_sequence, const std::string& p_saveKey);
    /// Of the first of a group.
    static void GetUnitContextPos(Sequence& p_sequence, const std::string& p_unit, const std::string& p_saveKey);
    /// Of the first of "@targets".
    static void GetTargetPos(Sequence& p_sequence, const std::string& p_saveKey);
    /// The middle of the owner's squad.
    static void GetGroupCentroid(Sequence& p_sequence, const std::string& p_saveKey);
    /// From the owner over the waypoint of his squad's planned order to its end.
    static void GetOrderPath(Sequence& p_sequence, const std::string& p_saveKey, bool p_evenIfDone);
    /// In the midst of the squad at which the player aims a charge: always where somebody stands. A squad that has just fallen
    /// leaves what the context says.
    static void GetActiveOrderChargeGroupTargetedPosition(Sequence& p_sequence, const std::string& p_savePosKey);
    /// The number of the capture point in which a squad stands, for the sequence or for a shared context.
    static void GetObjectiveNearSquad(Sequence& p_sequence, const std::string& p_squad, const std::string& p_sharedContext,
                                      const std::string& p_saveObjective);

private:
    BOOST_DESCRIBE_CLASS(UnitValueMethods, (),
                         (GetIntValueFromSpecificBundle, GetIntValueFromBundle, GetFloatValueFromBundle, GetUnitPos, GetUnitContextPos,
                          GetTargetPos, GetGroupCentroid, GetOrderPath, GetActiveOrderChargeGroupTargetedPosition, GetObjectiveNearSquad),
                         (), ())
};
