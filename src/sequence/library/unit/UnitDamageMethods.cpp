/*
 * Turns stats of units into hits and shield changes on the elements of a context list. Each damage
 * function works out an impact and a least impact, scaled by power where asked, and hands them to
 * Strike, which passes them to the UnitLife of each unit in the list. Those that read a stat
 * shared by a kind of unit go through ApplyDamageFromBundle, which also takes the source's id for
 * replays. ApplyShield hands out shields and can note the shares in a ShieldRepartition in the
 * context; RemoveShield needs the same key to take them back.
 */
#include "sequence/library/unit/UnitDamageMethods.h"

#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/stat/Scaled.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "plan/replay/Replay.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

namespace
{
/// Each unit's latest share of shields. It is an Object, so that contexts can hold it.
class ShieldRepartition : public Object
{
public:
    // Holds one entry per unit at most, because ApplyShield erases a unit's old entry before it
    // adds the new one.
    std::vector<std::pair<Ref<Unit>, int>> m_shares;
};

// One hit, the same for each unit that Strike reaches. A damage of 30 with a minimum of 5 travels
// as -30 and -5.
struct Hit
{
    int m_impact;        ///< less than 0 hurts
    int m_minimalImpact; ///< least impact, however strong the armour is
    bool m_ignoreArmor;
    EffectTag m_tag;
    // Stays -1 when the caller names no source, as in ApplyMaxHeroPowerDamage.
    int m_sourceUnitId = -1;
};

void Strike(const Sequence& p_sequence, const std::string& p_group, const Hit& p_hit)
{
    // Read once before the loop, so that all units get the same position even if a hit changes the
    // context.
    const glm::vec3 position = Script::Position(*p_sequence.m_context, SequenceSystem::kSelfPos);
    for (const Value& element : p_sequence.GetElements(p_group, {}, true))
        if (const auto unit = element.As<Unit>(); unit && unit->m_life)
            unit->m_life->ApplyDamage(p_hit.m_impact, p_hit.m_ignoreArmor, p_hit.m_minimalImpact, p_hit.m_tag, position,
                                      p_hit.m_sourceUnitId);
}

/// The id by which replays know who dealt the damage; -1 without a recording, or with an old one. Sources that are no units share one id
/// per p_variableName.
int SourceUnitId(const Sequence& p_sequence, const std::string& p_variableName)
{
    // Play uses the recording in progress and a replay uses the one being watched, so both runs
    // take ids at the same points. In other states the pointer stays null.
    std::shared_ptr<Replay> replay;
    if (Session::State() == UserState::PlayingActive)
        replay = Session::m_recordCurrent;
    else if (Session::State() == UserState::WatchingReplay && Session::ReplayCurrent() && Session::ReplayCurrent()->m_isNewFormat)
        replay = Session::ReplayCurrent();
    if (!replay)
        return -1;
    const auto owner = Script::OwnerUnit(p_sequence);
    return owner ? owner->m_id : replay->AddCustomUnit(TeamPlayer::Passive, p_variableName, {});
}

// Keeps references to the caller's strings, so it must not outlive the call. The callers build it
// as a temporary in the argument list.
struct BundleDamage
{
    const std::string& m_variableName;
    const std::string& m_group;
    bool m_ignoreArmor;
    bool m_useCoefPower;
    EffectTag m_tag;
};

void ApplyDamageFromBundle(const Sequence& p_sequence, const std::shared_ptr<VariableBundle>& p_bundle, const BundleDamage& p_damage)
{
    // This comes before anything can fail: taking an id shifts those of all later units, which must be the same in the replay.
    const int sourceUnitId = SourceUnitId(p_sequence, p_damage.m_variableName);
    if (!p_bundle)
        return;
    // The factor scales the damage and the minimum alike: with a power of 1.5, a stat of 40
    // becomes an impact of -60 and a minimum of 10 becomes -15.
    const float factor = p_damage.m_useCoefPower ? p_bundle->Read<float>("coef.power", 1) : 1;
    const int damage = Scaled(p_bundle->Read<int>(p_damage.m_variableName), factor);
    // A stat of 0 means no hit at all. Without this test the minimum impact could still hurt.
    if (damage != 0)
        Strike(p_sequence, p_damage.m_group,
               {-damage, -Scaled(GlobalDataManager::Data().m_minimumDamage, factor), p_damage.m_ignoreArmor, p_damage.m_tag, sourceUnitId});
}

// The bundle depends on the kind and on whether the side differs from the user's. Without a kind
// the result is null, and ApplyDamageFromBundle then deals nothing.
std::shared_ptr<VariableBundle> SharedBundle(const std::shared_ptr<UnitData>& p_unit, TeamPlayer p_team)
{
    return p_unit ? UnitsBundleManager::GetUnitBundle(p_unit->m_nameKey, p_team != User::Team()) : nullptr;
}
} // namespace

// --- Damage ---

void UnitDamageMethods::ApplyDamage(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag, DamageType p_damageType,
                                    bool p_ignoreArmor)
{
    const auto owner = Script::OwnerUnit(p_sequence);
    if (!owner)
        return;
    // This is the owner's own bundle, not the one its kind shares, so changes made to this unit
    // alone count here.
    const auto& bundle = owner->m_variableBundle;
    const int damage = UnitData::ComputedVariableInt(bundle, p_damageType == DamageType::Ranged ? "damage.range" : "damage.close");
    if (damage != 0)
        Strike(p_sequence, p_group, {-damage, -UnitData::ComputedMinimalDamage(bundle), p_ignoreArmor, p_tag, owner->m_id});
}

void UnitDamageMethods::ApplyDamageFromOwnerVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                                           const std::string& p_variableName, bool p_ignoreArmor, bool p_useCoefPower)
{
    // Without an owner unit the function ends before any replay id is taken.
    if (const auto owner = Script::OwnerUnit(p_sequence))
        ApplyDamageFromBundle(p_sequence, SharedBundle(owner->m_unitData, owner->m_team),
                              {p_variableName, p_group, p_ignoreArmor, p_useCoefPower, p_tag});
}

void UnitDamageMethods::ApplyDamageVariableBundle(Sequence& p_sequence, const std::string& p_group, EffectTag p_tag,
                                                  const std::shared_ptr<UnitData>& p_unit, TeamPlayer p_team,
                                                  const std::string& p_variableName, bool p_ignoreArmor, bool p_useCoefPower)
{
    ApplyDamageFromBundle(p_sequence, SharedBundle(p_unit, p_team), {p_variableName, p_group, p_ignoreArmor, p_useCoefPower, p_tag});
}

void UnitDamageMethods::ApplyMaxHeroPowerDamage(Sequence& p_sequence, const std::string& p_group, int p_damage, bool p_ignoreArmor)
{
    // Starting at 1 keeps weak heroes or an empty roster from lowering the damage: powers of 0.8
    // and 1.4 give 1.4, while 0.8 alone gives 1.
    float factor = 1;
    for (const auto& hero : Session::UserCurrent()->UnitRoster()->Heroes())
        factor = std::max(factor, UnitsBundleManager::GetUnitBundle(hero->UnitData()->m_nameKey, false)->Read<float>("coef.power", 1));
    // p_damage already has the sign of an impact, so only the minimum is negated. With -20 and a
    // factor of 1.5 the impact is -30.
    Strike(p_sequence, p_group,
           {Scaled(p_damage, factor), -Scaled(GlobalDataManager::Data().m_minimumDamage, factor), p_ignoreArmor, EffectTag::Normal});
}

// --- Shields ---

void UnitDamageMethods::ApplyShield(Sequence& p_sequence, const std::string& p_unitListName, int p_shieldCount,
                                    const std::string& p_shieldCountKey, bool p_fairDistribution, const std::string& p_keepRepartition)
{
    Dictionary& context = *p_sequence.m_context;
    if (!context.Has(p_unitListName))
        return;
    int remaining = !p_shieldCountKey.empty() && context.Has(p_shieldCountKey) ? Script::Whole(context, p_shieldCountKey) : p_shieldCount;
    // A single unit is wrapped in a list of one, so that the loop below serves both cases.
    const Value units = context[p_unitListName].As<Unit>() ? Value(Value::List{context[p_unitListName]}) : context[p_unitListName];
    if (!Script::IsListOfObjects(units))
        Script::Fail("a unit or a list of objects", p_unitListName);

    // The record is made on first use and extended by later calls. A value of another type under
    // the key is reported before any shield is given.
    std::shared_ptr<ShieldRepartition> kept;
    if (!p_keepRepartition.empty())
    {
        if (!context.Has(p_keepRepartition))
            context.Set(p_keepRepartition, std::make_shared<ShieldRepartition>());
        kept = context[p_keepRepartition].As<ShieldRepartition>();
        if (!kept)
            Script::Fail("a repartition of shields", p_keepRepartition);
    }
    const Value::List list = units.Items(); // the shields' sequences may change the original
    for (std::size_t i = 0; i < list.size() && remaining > 0; ++i)
    {
        const auto unit = list[i].As<Unit>();
        if (!unit || !unit->m_life)
            continue;
        // Dividing by the number of elements still to come spreads the rounding: 10 shields for 3
        // units give 3, 3 and 4, and 2 shields give 0, 1 and 1. Skipped elements count in the
        // size, so their part passes to the units after them. Without fair distribution the first
        // unit takes everything and the loop ends.
        const int share = p_fairDistribution ? remaining / static_cast<int>(list.size() - i) : remaining;
        unit->m_life->ApplyShieldModification(share, true);
        remaining -= share;
        if (!kept)
            continue;
        // The new share replaces the old one instead of adding to it: a unit that got 5 and then 3
        // is listed with 3.
        std::erase_if(kept->m_shares, [&](const auto& p_each) { return p_each.first == unit.get(); });
        kept->m_shares.emplace_back(unit, share);
    }
}

void UnitDamageMethods::RemoveShield(Sequence& p_sequence, const std::string& p_keptRepartition)
{
    if (!p_sequence.m_context->Has(p_keptRepartition))
        return;
    const auto kept = (*p_sequence.m_context)[p_keptRepartition].As<ShieldRepartition>();
    if (!kept)
        Script::Fail("a repartition of shields", p_keptRepartition);
    // The loop runs over a copy, so it holds even if a shield change alters the record. A share of
    // 4 goes back as -4, and units that no longer exist are passed over.
    for (const auto& [unit, share] : std::vector(kept->m_shares))
        if (unit && unit->m_life)
            unit->m_life->ApplyShieldModification(-share, false);
}
