#pragma once
// Functions for the active order, which the player drags from a squad, and for marks on squads.
#include "army/ActiveOrderType.h"
#include "engine/object/Color.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class SceneObject;
class Sequence;
namespace Quorvel
{
class NotificationParameter;
}

class ActiveOrderMethods
{
public:
    /// Saves where the active order points; the zero position in scenes without orders.
    static void SaveActiveOrderPosition(Sequence& p_sequence, const std::string& p_variableName);
    /// Gives the active order another type. The other arguments are ignored.
    static void ChangeActiveOrder(ActiveOrderType p_type, float p_chargeMax, const std::string& p_chargeMaxKey);
    /// Does nothing.
    static void ChangeChargeMax(const std::string& p_variable);
    /// Colours the active order. p_value, or the value under the key, multiplies the colours or only their alpha.
    static void ColorActiveOrder(Sequence& p_sequence, const Color& p_litColor, const Color& p_unlitColor, const Color& p_shadowColor,
                                 float p_value, const std::string& p_valueKey, bool p_onlyAlpha);
    /// Fades the charge marks of these squad groups to p_value in p_duration seconds.
    static void EnableGroupTargetCharge(Sequence& p_sequence, const std::string& p_group, float p_value, float p_duration,
                                        const Quorvel::NotificationParameter& p_parameters);

    // --- Decorations of the owner, a squad group, each under a key ---
    static void AddSelection(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_key);
    static void RemoveSelection(Sequence& p_sequence, const std::string& p_key);
    /// Removes the decorations of all groups.
    static void RemoveAllSelections();

private:
    BOOST_DESCRIBE_CLASS(ActiveOrderMethods, (),
                         (SaveActiveOrderPosition, ChangeActiveOrder, ChangeChargeMax, ColorActiveOrder, EnableGroupTargetCharge,
                          AddSelection, RemoveSelection, RemoveAllSelections),
                         (), ())
};
