/*
 * Keeps a unit's life and shield points and answers their changes with sequences. ApplyDamage
 * works out the effect of a blow and queues it as a CommandUnitLife; ApplyLifeModification is the
 * step that changes the points and goes on to ActionHurt or ActionDie. The shield takes no such
 * detour: ApplyShieldModification changes it at once. Losers at the end of the battle go to
 * ActionDie directly. Once that has set the Dead flag, later changes of life are ignored.
 */
#include "battle/unit/UnitLife.h"

#include "army/UnitData.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/LifeBarDisplay.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitEvents.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "presentation/effect/FxSlot.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <limits>

namespace
{
constexpr const char* kIceMaker = "unit.priestess.name";
constexpr float kShieldEndLasts = 2; ///< seconds; passed to the sequence as "destroyDelay"

std::shared_ptr<Dictionary> HarmContext(EffectTag p_tag, const glm::vec3& p_sourcePos)
{
    // UnitAnimation::TriggerAnim looks for "@sourcePos" under this very key to find where the blow
    // came from.
    return Value::Of({{"EffectTag", Script::Enumerator(p_tag)}, {"@sourcePos", p_sourcePos}}).AsDictionary();
}

/// The factor for damage to a frozen unit; the priestess of its side can change it.
float FrozenDamage(const Unit& p_unit)
{
    const auto bundle = UnitsBundleManager::GetUnitBundle(kIceMaker, p_unit.m_team != User::Team());
    return bundle->Read<float>("coef.damage.frozen", GlobalDataManager::Data().m_frozenDamageCoef);
}
} // namespace

void UnitLife::Awake()
{
    NotificationSystem::Subscribe(this);
}

void UnitLife::Init()
{
    if (!m_unit)
        return;
    _lifeCurrent = UnitData::ComputedVariableInt(m_unit->m_variableBundle, "hp");
    // Starting from zero lets the call below count as a new shield and keeps a second Init from
    // adding to the old one. A stat of 0 then plays nothing.
    _shieldCurrent = 0;
    if (const auto* shield = m_unit->m_variableBundle->Get<VariableInt>("shield"))
        ApplyShieldModification(shield->Value(), true);
    InitLifeBar();
}

// --- Harm ---

void UnitLife::ApplyDamage(int p_impact, bool p_ignoreArmor, int p_minimalImpact, EffectTag p_tag, const glm::vec3& p_pos,
                           int p_sourceUnitId)
{
    if (!m_unit)
        return;
    int impact = p_impact;
    // Harm is negative. Healing and zero skip armor and shield.
    if (impact < 0)
    {
        if (!p_ignoreArmor)
        {
            // Armor weakens the blow, but the minimal impact remains: with -10, armor 4 and a
            // minimum of -1 the result is -6; with armor 12 it is -1, not a gain of 2.
            impact = std::min(p_minimalImpact, impact + m_unit->Armor());
            // Applied after the armor, and the fraction is cut off: -5 with a factor of 1.5
            // becomes -7. A blow that ignores armor skips this factor too.
            if (m_unit->HasFlag(UnitFlag::Frozen))
                impact = static_cast<int>(static_cast<float>(impact) * FrozenDamage(*m_unit));
        }
        // A shield point takes the whole blow, however strong it is.
        if (_shieldCurrent > 0)
        {
            ApplyShieldModification(-1, true);
            impact = 0;
        }
    }
    // A blow that the shield took is queued as 0, which later causes neither hurt nor death.
    RegisterLifeModification(impact, p_tag, p_pos, p_sourceUnitId);
}

void UnitLife::RegisterLifeModification(int p_modification, EffectTag p_tag, const glm::vec3& p_sourcePos, int p_sourceUnitId)
{
    if (m_unit && !m_unit->HasFlag(UnitFlag::Dead))
        CommandSystem::AddCommand(std::make_shared<CommandUnitLife>(m_unit->m_id, p_modification, p_tag, p_sourcePos, p_sourceUnitId),
                                  false);
}

void UnitLife::ApplyLifeModification(int p_modification, EffectTag p_tag, const glm::vec3& p_sourcePos)
{
    const std::shared_ptr<Unit> unit = m_unit.Lock();
    // Asked again here, because several blows can be queued before the first of them kills. The
    // shared pointer keeps the unit alive until the end of the method, through its removal from
    // the group.
    if (!unit || unit->HasFlag(UnitFlag::Dead))
        return;
    // Recordings of other players may hold any number.
    constexpr std::int64_t kMost = std::numeric_limits<int>::max();
    // The sum is made in 64 bits, where two ints can't overflow, and then clamped: 100 plus the
    // largest int stays at the largest int.
    _lifeCurrent = static_cast<int>(std::clamp(std::int64_t{_lifeCurrent} + p_modification, -kMost, kMost));
    if (_lifeBarDisplay)
        _lifeBarDisplay->UpdateDisplay(_lifeCurrent);
    // Healing ends here: it plays no hurt sequence and doesn't reveal the group.
    if (p_modification >= 0)
        return;
    const bool isDead = _lifeCurrent < 1;
    if (isDead)
    {
        ActionDie(p_tag, p_sourcePos);
        _lifeCurrent = 0;
    }
    else
        ActionHurt(p_tag, p_sourcePos);
    unit->RevealGroup();
    // This comes last: receivers of UnitDieEvent need the unit's group and squad.
    if (isDead && unit->m_group)
        unit->m_group->RemoveUnit(unit, false);
}

void UnitLife::ActionHurt(EffectTag p_tag, const glm::vec3& p_sourcePos)
{
    if (!m_unit)
        return;
    const auto& own = m_unit->m_unitData->m_specificHurtSequence;
    m_unit->PlaySequence(own ? own : GlobalDataManager::Data().m_sequenceHurt, HarmContext(p_tag, p_sourcePos));
}

void UnitLife::ActionDie(EffectTag p_tag, const glm::vec3& p_sourcePos)
{
    const std::shared_ptr<Unit> unit = m_unit.Lock();
    // The end of the battle can arrive here twice, through UnitAI and through this class; the flag
    // stops the second call.
    if (!unit || unit->HasFlag(UnitFlag::Dead))
        return;
    // Invisibility goes first, from the unit and its group, so that the death can be seen.
    unit->RemoveFlag(UnitFlag::Invisibility);
    if (unit->m_group)
        unit->m_group->RemoveFlag(UnitFlag::Invisibility, false);
    // Set before the event and the sequence, so that both find the unit already dead.
    unit->AddFlag(UnitFlag::Dead);
    NotificationSystem::Publish(UnitDieEvent{unit});

    const auto context = HarmContext(p_tag, p_sourcePos);
    context->Set("all", Unit::ScriptUnits());
    context->Set("unit", unit);
    const auto& own = unit->m_unitData->m_specificDieSequence;
    unit->PlaySequence(own ? own : GlobalDataManager::Data().m_sequenceDie, context);
}

// --- The shield ---

void UnitLife::ApplyShieldModification(int p_modification, bool p_break)
{
    if (!m_unit)
        return;
    // The shield stops at zero: 1 with a change of -3 gives 0. The old value decides below which
    // sequence fits.
    const int before = std::exchange(_shieldCurrent, std::max(0, _shieldCurrent + p_modification));
    if (before == 0 && _shieldCurrent == 0)
        return;
    const GlobalData& data = GlobalDataManager::Data();
    // The values set below go into the agent's own context, which is then passed on with the
    // sequence. Without an agent it is null and set does nothing.
    const auto agent = SequenceSystem::Agent(m_unit);
    const std::shared_ptr<Dictionary> context = agent ? agent->m_context : nullptr;
    const auto set = [&](std::string_view p_key, Value p_value)
    {
        if (context)
            context->Set(p_key, std::move(p_value));
    };
    // From zero to some points the shield is new, so it rises.
    if (before == 0)
        return m_unit->PlaySequence(data.m_sequenceShieldUp, context);
    if (_shieldCurrent > 0)
    {
        set("@trigger", "TriggerHit");
        return m_unit->PlaySequence(data.m_sequenceShieldHit, context);
    }
    // A blow breaks the shield with a sound and its own trigger; otherwise it just ends.
    if (p_break)
        AudioGlobalEmitter::PostEvent("Troop_PaladinShield_Break", m_unit->m_transform.Get());
    set("@trigger", p_break ? "TriggerBreak" : "TriggerEnd");
    set("destroyDelay", kShieldEndLasts);
    m_unit->PlaySequence(data.m_sequenceShieldEnd, context);
}

// --- The battle ---

void UnitLife::HandleEvent(const BattleStartEvent&)
{
    if (!_lifeBarDisplay)
        return;
    if (HasAny(Session::State(), UserState::WatchingReplay | UserState::PlayingPassive))
        StartRoutine(_lifeBarDisplay->ForceDisplay());
    _lifeBarDisplay->UpdateDisplay(_lifeCurrent);
}

void UnitLife::HandleEvent(const BattleEndEvent&)
{
    EndOfBattle();
}

void UnitLife::HandleEvent(const ReplayBattleEndEvent&)
{
    EndOfBattle();
}

void UnitLife::EndOfBattle()
{
    const std::shared_ptr<Unit> unit = m_unit.Lock();
    if (!unit || !unit->CanAct() || unit->m_unitData->m_disableDeathOnDefeat)
        return;
    const bool isReplay = Session::State() == UserState::WatchingReplay;
    const BattleStatus status = BattleSystem::Status();
    // A status other than these two counts as no defeat for either side.
    const bool hasLost = unit->m_team == TeamPlayer::Passive ? status == BattleStatus::ActiveWin : status == BattleStatus::ActiveLose;
    // Active losers fall here just in replays; passive ones fall in any state.
    if (!hasLost || (unit->m_team == TeamPlayer::Active && !isReplay))
        return;
    ActionDie(EffectTag::Normal, glm::vec3(0));
    // These deaths are not recorded, and in a replay no sequence can request their animation.
    if (isReplay && unit->m_animation)
        unit->m_animation->ExecuteAnim(UnitAnim::Die, 0, glm::vec3(0));
}

void UnitLife::InitLifeBar()
{
    if (!IsBattle() || !m_lifeBar)
        return;
    SceneObject* const slot = FxSlot::FindSlot(m_unit->m_model.Get(), FxSlotName::Custom4);
    if (!slot)
        return;
    // A later Init keeps the bar and merely refreshes it below.
    if (!_lifeBarDisplay)
    {
        const UnitData& data = *m_unit->m_unitData;
        const bool isTitan = data.m_nameKey.find("skulltitan") != std::string::npos;
        const bool isPlain = !data.m_isHero && !data.m_displayLifeBar;
        // The titan's name goes before the other tests, so a titan gets its bar even if it is
        // plain. Plain units need m_lifeBar as well, though they show another template, because
        // the check at the top asks for it.
        const auto bar = isTitan ? Assets::LoadTemplate("HPBarTitan") : isPlain ? Assets::LoadTemplate("Level") : m_lifeBar;
        _lifeBarDisplay = Instantiate(*bar, slot).GetComponent<LifeBarDisplay>();
    }
    if (_lifeBarDisplay)
        _lifeBarDisplay->Init(_lifeCurrent, m_unit.Lock());
}
