#pragma once
// Hurt units and shield them. A hit is worked out here from the stats of whoever deals it; the armour and the shields of those
// it meets are theirs (UnitLife). Of a group, only units count.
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
    /// A blow or a shot of the owner, a unit.
    static void ApplyDamage(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag, DamageType p_damageType, bool p_ignoreArmor);
    /// As much as a stat says that all units of the owner's kind share on his side,
    static void ApplyDamageFromOwnerVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                                   const std::string& p_variableName, bool p_ignoreArmor, bool p_useCoefPower);
    /// or those of any other kind and side. The owner may be anything.
    static void ApplyDamageVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                          const std::shared_ptr<UnitData>& p_unit, TeamPlayer p_team, const std::string& p_variableName,
                                          bool p_ignoreArmor, bool p_useCoefPower);
    /// Less than 0 hurts. Grows with the power of the player's strongest hero.
    static void ApplyMaxHeroPowerDamage(Sequence& p_sequence, const std::string& p_group, int p_damage, bool p_ignoreArmor);

    // --- Shields ---
    /// To the units of a list, which must take anything: the first gets them all, or each his share. The number may stand in the
    /// context. Under the last name, if there is one, the context remembers who got how many.
    static void ApplyShield(Sequence& p_sequence, const std::string& p_unitListName, int p_shieldCount, const std::string& p_shieldCountKey,
                            bool p_fairDistribution, const std::string& p_keepRepartition);
    /// Takes back what is remembered there; a second time, too.
    static void RemoveShield(Sequence& p_sequence, const std::string& p_keptRepartition);

private:
    BOOST_DESCRIBE_CLASS(UnitDamageMethods, (),
                         (ApplyDamage, ApplyDamageFromOwnerVariableBundle, ApplyDamageVariableBundle, ApplyMaxHeroPowerDamage, ApplyShield,
                          RemoveShield),
                         (), ())
};
