#pragma once
// The order that the player is dragging from a squad, and what marks squads while he does.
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
    /// Where it points now; the zero position where no orders are given.
    static void SaveActiveOrderPosition(Sequence& p_sequence, const std::string& p_variableName);
    /// Another look, which also takes the decorations off all squads. The charge's values mean nothing.
    static void ChangeActiveOrder(ActiveOrderType p_type, float p_chargeMax, const std::string& p_chargeMaxKey);
    /// Means nothing.
    static void ChangeChargeMax(const std::string& p_variable);
    /// The colours are multiplied by the value, or by the one under the key: all of them, or their alpha.
    static void ColorActiveOrder(Sequence& p_sequence, const Color& p_litColor, const Color& p_unlitColor, const Color& p_shadowColor,
                                 float p_value, const std::string& p_valueKey, bool p_onlyAlpha);
    /// Fades what shows that squads are in the range of a charge.
    static void EnableGroupTargetCharge(Sequence& p_sequence, const std::string& p_group, float p_value, float p_duration,
                                        const Quorvel::NotificationParameter& p_parameters);

    // --- Decorations of the owner, a squad group, each under a key ---
    static void AddSelection(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_key);
    static void RemoveSelection(Sequence& p_sequence, const std::string& p_key);
    /// Of all groups.
    static void RemoveAllSelections();

private:
    BOOST_DESCRIBE_CLASS(ActiveOrderMethods, (),
                         (SaveActiveOrderPosition, ChangeActiveOrder, ChangeChargeMax, ColorActiveOrder, EnableGroupTargetCharge,
                          AddSelection, RemoveSelection, RemoveAllSelections),
                         (), ())
};
