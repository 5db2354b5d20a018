#pragma once
// Functions that hurt units and shield them. UnitLife applies the target's armour and shields to each hit. Elements that are no units are
// ignored.
#include "army/TeamPlayer.h"
#include "battle/unit/EffectTag.h"

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

enum class DamageType
{
    Close = 0,
    Ranged = 1
};
BOOST_DESCRIBE_ENUM(DamageType, Close, Ranged)

class UnitDamageMethods
{
public:
    // --- Damage ---
    /// Deals the damage of a blow or a shot of the owner, a unit.
    static void ApplyDamage(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag, DamageType p_damageType, bool p_ignoreArmor);
    /// Deals the value of a stat as damage. All units of the owner's kind on its side share this stat.
    static void ApplyDamageFromOwnerVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                                   const std::string& p_variableName, bool p_ignoreArmor, bool p_useCoefPower);
    /// The same with the stat of any kind of unit on any side. The owner may be anything.
    static void ApplyDamageVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                          const std::shared_ptr<UnitData>& p_unit, TeamPlayer p_team, const std::string& p_variableName,
                                          bool p_ignoreArmor, bool p_useCoefPower);
    /// p_damage less than 0 hurts. It is multiplied by the power of the player's strongest hero.
    static void ApplyMaxHeroPowerDamage(Sequence& p_sequence, const std::string& p_group, int p_damage, bool p_ignoreArmor);

    // --- Shields ---
    /// Gives shields to a unit or an untyped list: all to the first unit, or with p_fairDistribution a share to each. A number under
    /// p_shieldCountKey replaces p_shieldCount. p_keepRepartition, unless empty, is the key that remembers each unit's latest share.
    static void ApplyShield(Sequence& p_sequence, const std::string& p_unitListName, int p_shieldCount, const std::string& p_shieldCountKey,
                            bool p_fairDistribution, const std::string& p_keepRepartition);
    /// Takes back the shares saved under this key. A second call takes them again.
    static void RemoveShield(Sequence& p_sequence, const std::string& p_keptRepartition);

private:
    BOOST_DESCRIBE_CLASS(UnitDamageMethods, (),
                         (ApplyDamage, ApplyDamageFromOwnerVariableBundle, ApplyDamageVariableBundle, ApplyMaxHeroPowerDamage, ApplyShield,
                          RemoveShield),
                         (), ())
};
