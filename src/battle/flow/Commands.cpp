/*
 * Implements the commands that a battle can record: Execute applies one, GetData writes its fields
 * as JSON, and LoadData reads them back. Units are stored by id rather than by pointer, so that a
 * replay can find its own units. For a recorded entry, Create picks the kind by name, LoadData
 * fills it in and checks it, and Execute follows. Execute looks its unit up only at that moment,
 * and has no effect if the acting unit is gone.
 */
#include "battle/flow/Commands.h"

#include "army/UnitData.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleSystem.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitTargeting.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "core/util/VectorText.h"
#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "sequence/engine/CustomStep.h"
#include "sequence/engine/JSONContext.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <set>

namespace
{
// Gives all kinds the same function type, so that the table in Create can hold a pointer for each.
template <class C>
std::shared_ptr<ICommand> Make()
{
    return std::make_shared<C>();
}

using Sequences = std::set<std::shared_ptr<SequenceData>>;

/// The sequences that other sequences play as commands. Recordings may use only these, because the rest can change scenes or spend the
/// player's money.
Sequences CommandedSequences()
{
    Sequences commanded;
    for (const std::shared_ptr<SequenceData>& each : SequenceSystem::AllSequences())
        for (const auto& [event, steps] : each->m_actions.Events())
            for (const std::shared_ptr<SequenceStep>& step : steps)
            {
                // Only steps that call PlayCommandSequence count; their second argument names the
                // sequence that is allowed.
                const auto call = std::dynamic_pointer_cast<CustomStep>(step);
                if (call && call->m_function.ActionFunction() == "PlayCommandSequence")
                    commanded.insert(Assets::Load<SequenceData>(call->m_function.ActionValues()[1].AsText()));
            }
    return commanded;
}

/// Whether all sequences inside a value of the context are in p_allowed. Steps can play each of them.
bool HoldsOnly(const Sequences& p_allowed, const Value& p_value)
{
    // A sequence must be in the set itself. Other values are searched to any depth, and one
    // without items passes, since all_of is true for an empty range.
    if (const auto sequence = p_value.As<SequenceData>())
        return p_allowed.contains(sequence);
    return std::ranges::all_of(p_value.Items(), [&](const Value& p_item) { return HoldsOnly(p_allowed, p_item); });
}

/// A deep copy, because sequences write into their context and into the lists inside.
std::shared_ptr<Dictionary> OwnCopy(const Dictionary& p_context)
{
    return Value(std::make_shared<Dictionary>(p_context)).Copy().AsDictionary();
}

std::shared_ptr<Unit> FindUnit(int p_id)
{
    const auto found = std::ranges::find(Unit::m_allUnits, p_id, &Unit::m_id);
    return found == Unit::m_allUnits.end() ? nullptr : *found;
}

/// Finds the unit that acts; logs when it is missing.
std::shared_ptr<Unit> FindActor(int p_id)
{
    auto unit = FindUnit(p_id);
    if (!unit)
        Log::Info("unit not found (hp) {}", p_id);
    return unit;
}

glm::vec3 ReadVector(const Value& p_data, std::string_view p_key)
{
    glm::vec3 vector(0);
    if (!Quorvel::Utils::TryParseVector3(p_data[p_key].AsText(), vector))
        Reading::Fail("a position", p_key);
    return vector;
}

// Reads an enumerator stored as its number. The cast accepts unknown numbers too, so the name
// lookup afterwards sorts them out: it gives null for a value without a described enumerator.
template <class E>
E ReadNumberedEnumerator(const Value& p_data, std::string_view p_key)
{
    const auto value = static_cast<E>(Reading::Integer(p_data, p_key));
    if (!boost::describe::enum_to_string(value, nullptr))
        Reading::Fail("a known number", p_key);
    return value;
}
} // namespace

std::shared_ptr<ICommand> Commands::Create(std::string_view p_name)
{
    // Recordings keep these names under "c", so they must equal what GetName returns. For a name
    // that isn't here Create returns null, and CommandData then has nothing to execute.
    static constexpr std::pair<std::string_view, std::shared_ptr<ICommand> (*)()> kKinds[] = {
        {"CommandUnitTargeting", Make<CommandUnitTargeting>}, {"CommandUnitAction", Make<CommandUnitAction>},
        {"CommandUnitLife", Make<CommandUnitLife>},           {"CommandUnitAnimation", Make<CommandUnitAnimation>},
        {"CommandObjective", Make<CommandObjective>},         {"CommandPlaySequence", Make<CommandPlaySequence>},
        {"CommandBattleEnd", Make<CommandBattleEnd>},
    };
    const auto* kind = std::ranges::find(kKinds, p_name, [](const auto& p_kind) { return p_kind.first; });
    return kind == std::end(kKinds) ? nullptr : kind->second();
}

// --- CommandUnitTargeting ---

CommandUnitTargeting::CommandUnitTargeting(int p_unitId, int p_modeTarget, const std::shared_ptr<Unit>& p_target)
    : _unitId(p_unitId), _modeTarget(p_modeTarget), _unitTargetedId(p_target ? p_target->m_id : -1)
{
}

// A stored target of -1, or one that is gone, reaches SetTarget as null.
void CommandUnitTargeting::Execute()
{
    const auto unit = FindActor(_unitId);
    if (unit && unit->m_targeting)
        unit->m_targeting->SetTarget(_modeTarget, FindUnit(_unitTargetedId));
}

void CommandUnitTargeting::LoadData(const Value& p_data)
{
    _unitId = Reading::Integer(p_data, "id");
    _modeTarget = Reading::Integer(p_data, "m");
    _unitTargetedId = Reading::Integer(p_data, "t");
}

Value CommandUnitTargeting::GetData() const
{
    return Value::Of({{"id", _unitId}, {"m", _modeTarget}, {"t", _unitTargetedId}});
}

// --- CommandUnitAction ---

void CommandUnitAction::Execute()
{
    const auto unit = FindActor(_unitId);
    if (!unit || !unit->m_ai)
        return;
    // Only the unit's own two actions can be launched. An id that matches neither launches
    // nothing.
    for (const std::shared_ptr<SequenceData>& action : {unit->m_unitData->m_actionClose, unit->m_unitData->m_actionRanged})
        if (action && action->m_id == _sequenceId)
            return unit->m_ai->LaunchActionSequence(FindUnit(_unitTargetedId), action);
}

void CommandUnitAction::LoadData(const Value& p_data)
{
    _unitId = Reading::Integer(p_data, "id");
    _sequenceId = Reading::Text(p_data, "s");
    _unitTargetedId = Reading::Integer(p_data, "t");
}

Value CommandUnitAction::GetData() const
{
    return Value::Of({{"id", _unitId}, {"s", _sequenceId}, {"t", _unitTargetedId}});
}

// --- CommandUnitLife ---

void CommandUnitLife::Execute()
{
    const auto unit = FindUnit(_unitId);
    if (unit && unit->m_life)
        unit->m_life->ApplyLifeModification(_mod, _tag, _sourcePos);
}

void CommandUnitLife::LoadData(const Value& p_data)
{
    _unitId = Reading::Integer(p_data, "id");
    _tag = ReadNumberedEnumerator<EffectTag>(p_data, "t");
    _mod = Reading::Integer(p_data, "m");
    _sourcePos = ReadVector(p_data, "p");
    _sourceUnitId = Reading::Integer(p_data, "sourceId", -1);
}

Value CommandUnitLife::GetData() const
{
    return Value::Of(
        {{"id", _unitId}, {"t", static_cast<int>(_tag)}, {"p", VectorText(_sourcePos)}, {"m", _mod}, {"sourceId", _sourceUnitId}});
}

// --- CommandUnitAnimation ---

void CommandUnitAnimation::Execute()
{
    const auto unit = FindUnit(_unitId);
    if (unit && unit->m_animation)
        unit->m_animation->ExecuteAnim(_anim, _index, _rotation);
}

void CommandUnitAnimation::LoadData(const Value& p_data)
{
    _unitId = Reading::Integer(p_data, "id");
    _anim = ReadNumberedEnumerator<UnitAnim>(p_data, "a");
    _index = Reading::Integer(p_data, "i", 0);
    _rotation = p_data.Has("r") ? ReadVector(p_data, "r") : glm::vec3(0);
}

Value CommandUnitAnimation::GetData() const
{
    // Only values that differ from LoadData's defaults are written, so the two must stay in step:
    // unit 7 with index 2 and no rotation gives "id", "a" and "i", but no "r".
    Value data = Value::Of({{"id", _unitId}, {"a", static_cast<int>(_anim)}});
    if (_index != 0)
        data.Set("i", _index);
    if (_rotation != glm::vec3(0))
        data.Set("r", VectorText(_rotation));
    return data;
}

// --- CommandObjective ---

CommandObjective::CommandObjective() : m_owner(ObjectiveOwner::PlayerPassive) {}

void CommandObjective::Execute()
{
    // An id of -1 names no objective, so the command has no effect.
    if (m_objectiveId != -1)
        Objective::UpdateOwner(m_objectiveId, m_owner);
}

void CommandObjective::LoadData(const Value& p_data)
{
    m_objectiveId = Reading::Integer(p_data, "id");
    // The owner is stored by name, so its enumerators may be reordered but not renamed. Effect
    // tags and animations are stored as numbers and need the opposite.
    m_owner = Reading::Enumerator<ObjectiveOwner>(p_data, "owner");
}

Value CommandObjective::GetData() const
{
    return Value::Of({{"id", m_objectiveId}, {"owner", boost::describe::enum_to_string(m_owner, "")}});
}

// --- CommandPlaySequence ---

CommandPlaySequence::CommandPlaySequence(std::shared_ptr<SequenceData> p_sequenceData, int p_unitId, const Dictionary& p_context)
    : _sequenceData(std::move(p_sequenceData)), _unitId(p_unitId), _context(OwnCopy(p_context))
{
}

void CommandPlaySequence::Execute()
{
    if (!_sequenceData || !_context)
        return;
    const auto context = OwnCopy(*_context); // the recording keeps the original
    // A negative unit id plays the sequence on the battle's controller. If a unit was named but is
    // gone, nothing plays; the controller doesn't take over.
    if (_unitId < 0)
        BattleSystem::Play(_sequenceData, context);
    else if (const auto unit = FindUnit(_unitId))
        SequenceSystem::PlaySequence(_sequenceData, unit, context);
}

void CommandPlaySequence::LoadData(const Value& p_data)
{
    _sequenceData = SequenceSystem::GetSequence(p_data["id"].AsText());
    // An id that the game doesn't know is no error: the command stays without a sequence, and
    // Execute returns at once.
    if (!_sequenceData)
        return;
    _context = JSONContext::ParseDictionary(p_data["ct"].Members());
    _unitId = Reading::Integer(p_data, "uid");
    // The context must pass as well as the sequence, because a step could play a sequence handed
    // over in it. A failure here throws before Execute is reached, so CommandSystem skips the
    // command.
    const Sequences allowed = CommandedSequences();
    const auto isAllowed = [&](const Value& p_value) { return HoldsOnly(allowed, p_value); };
    if (!allowed.contains(_sequenceData) || !std::ranges::all_of(*_context, isAllowed, &Dictionary::Member::second))
        Reading::Fail("a sequence for battles", "id");
}

// The constructor and Execute both work with copies, so this writes the context as it was when the
// command was made.
Value CommandPlaySequence::GetData() const
{
    return Value::Of({{"id", _sequenceData ? _sequenceData->m_id : ""},
                      {"ct", _context ? JSONContext::GetDictionary(*_context) : nullptr},
                      {"uid", _unitId}});
}

// --- CommandBattleEnd ---

void CommandBattleEnd::Execute()
{
    // In seconds, and used for results that are not sent, such as a replay's; after a sent one
    // BattleSystem::HandleAnswer passes its own delay. The request flag below has no effect in a
    // replay, because RequestBattleResult sends only for an attack.
    constexpr float kWaitBeforePopup = 1;
    // A recording may contain more than one end.
    if (!BattleSystem::IsOver())
        BattleSystem::EndBattle(_battleResult, _displayPopup, true, kWaitBeforePopup);
}

void CommandBattleEnd::LoadData(const Value& p_data)
{
    _battleResult = std::make_shared<BattleResult>(p_data);
    // GetData writes only the result, not this flag, so a replay asks for the result's window even
    // where the live battle showed none.
    _displayPopup = true;
}

Value CommandBattleEnd::GetData() const
{
    return _battleResult->JSON();
}
