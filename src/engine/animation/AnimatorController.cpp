/*
 * Turns the texts of a controller into indices and objects, so that conditions, speeds and clip
 * targets need no search by name later. Prepare first takes over the base controller's machine, if
 * there is one, then reads the parameters, and only then resolves states and transitions, which
 * refer to both. Problems are gathered in one text instead of stopping the work.
 */
#include "engine/animation/AnimatorController.h"

#include "engine/content/Assets.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/NumberText.h"
#include "engine/object/Type.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
template <class... Args>
void Note(std::string& p_problem, fmt::format_string<Args...> p_format, Args&&... p_args)
{
    if (!p_problem.empty())
        p_problem += "; ";
    fmt::format_to(std::back_inserter(p_problem), p_format, std::forward<Args>(p_args)...);
}

/// Reads a condition like "name", "!name" or "name > 0.5". False for any other text and for an unknown parameter.
bool ReadCondition(std::string_view p_text, const AnimatorController& p_controller, AnimatorCondition& p_condition)
{
    using Test = AnimatorCondition::Test;
    // The spaces belong to the sign, so " < " can't match inside " <= ". For "speed > 0.5" the
    // sign is found at 5, the number is read from 8 on and the name is the first five characters.
    // "speed>0.5" contains no sign and is looked up as a whole.
    constexpr std::pair<std::string_view, Test> tests[] = {{" == ", Test::Equal},       {" != ", Test::NotEqual},
                                                           {" <= ", Test::LessOrEqual}, {" >= ", Test::GreaterOrEqual},
                                                           {" < ", Test::Less},         {" > ", Test::Greater}};
    std::string_view name = p_text;
    for (const auto& [sign, test] : tests)
        if (const auto place = p_text.find(sign); place != std::string_view::npos)
        {
            const auto number = ReadNumber<float>(p_text.substr(place + sign.size()));
            if (!number)
                return false;
            p_condition.m_value = *number;
            name = p_text.substr(0, place);
            p_condition.m_test = test;
            break;
        }
    // Only a text without a comparison can be negated: "!isMoving" becomes isMoving == 0. A bare
    // name keeps the condition's defaults, != 0, so it holds for a truth value or trigger that is
    // on.
    if (name.starts_with('!') && name.size() == p_text.size())
    {
        name.remove_prefix(1);
        p_condition.m_test = Test::Equal;
    }
    const int parameter = p_controller.FindParameter(name);
    p_condition.m_parameter = static_cast<std::size_t>(std::max(parameter, 0));
    return parameter >= 0;
}

// Makes the object through its registered type. Null when the type is unknown, can't be created or
// isn't a StateBehaviour; a wrong field is only noted and the object is still used.
std::shared_ptr<StateBehaviour> MakeBehaviour(const Value& p_value, std::string& p_problem)
{
    const Type* const type = Type::Find(p_value["type"].AsText());
    const auto behaviour = type && type->m_create ? std::dynamic_pointer_cast<StateBehaviour>(type->m_create()) : nullptr;
    if (!behaviour)
    {
        Note(p_problem, "there is no behaviour {}", p_value.ToText());
        return nullptr;
    }
    for (const auto& [name, value] : p_value.Members())
    {
        const Field* const field = type->FindField(name);
        if (name == "type")
            continue;
        const std::string problem = field ? field->Set(*behaviour, value) : "there is no such field";
        if (!problem.empty())
            Note(p_problem, "{}.{}: {}", type->m_name, name, problem);
    }
    return behaviour;
}
} // namespace

bool AnimatorCondition::Holds(double p_value) const
{
    switch (m_test)
    {
    case Test::Equal:
        return p_value == m_value;
    case Test::NotEqual:
        return p_value != m_value;
    case Test::Less:
        return p_value < m_value;
    case Test::LessOrEqual:
        return p_value <= m_value;
    case Test::Greater:
        return p_value > m_value;
    case Test::GreaterOrEqual:
        return p_value >= m_value;
    }
    return false;
}

int AnimatorLayer::Find(AnimationId p_state) const
{
    const auto found = std::find_if(m_states.begin(), m_states.end(), [&](const AnimatorState& p_each) { return p_each.m_id == p_state; });
    return found == m_states.end() ? -1 : static_cast<int>(found - m_states.begin());
}

int AnimatorController::FindParameter(AnimationId p_name) const
{
    const auto found =
        std::find_if(_parameters.begin(), _parameters.end(), [&](const AnimatorParameter& p_each) { return p_each.m_id == p_name; });
    return found == _parameters.end() ? -1 : static_cast<int>(found - _parameters.begin());
}

std::string AnimatorController::Prepare()
{
    std::string problem;
    // Connect only adds targets. Without this, a second call would keep those of clips no longer
    // in use.
    _targets.clear();
    if (m_extends)
        Extend(problem);
    ReadParameters(problem);
    for (AnimatorLayer& layer : m_layers)
    {
        // All ids of the layer are set before any transition is resolved, since one may lead to a
        // state further down, as from Idle to Walk in the header's example.
        for (AnimatorState& state : layer.m_states)
            state.m_id = state.m_name;
        for (AnimatorState& state : layer.m_states)
        {
            Connect(state, problem);
            for (AnimatorTransition& transition : state.m_transitions)
                Connect(layer, transition, problem);
        }
        for (AnimatorTransition& transition : layer.m_fromAny)
            Connect(layer, transition, problem);
        if (layer.m_states.empty())
            Note(problem, "layer \"{}\" has no states", layer.m_name);
    }
    // Animator::StateOf takes a state by index without a check, and a layer starts at state 0, so
    // an empty layer can't stay. The layers after it move down by one index.
    std::erase_if(m_layers, [](const AnimatorLayer& p_layer) { return p_layer.m_states.empty(); });
    return problem;
}

void AnimatorController::ReadParameters(std::string& p_problem)
{
    _parameters.clear();
    for (const auto& [name, value] : m_parameters.Members())
    {
        const bool isTrigger = value.AsText() == "trigger";
        if (!isTrigger && !value.IsNumber() && value.GetKind() != Value::Kind::Bool)
            Note(p_problem, "parameter \"{}\": {}", name, FieldHelp::Expected("a truth value, a number or \"trigger\"", value));
        // A value of the wrong kind has been reported but is still added, so conditions that name
        // it resolve. true and false become 1 and 0.
        _parameters.push_back({name, name, value.IsNumber() ? value.AsDouble() : value.AsBool(), isTrigger});
    }
}

// Copies the base's layers and changes clips in the copy, so the base stays as it is. If the base
// extends another controller itself, its layers come from its own Prepare, which must have run
// before.
void AnimatorController::Extend(std::string& p_problem)
{
    m_parameters = m_extends->m_parameters;
    m_layers = m_extends->m_layers;
    for (const auto& [name, clip] : m_clips.Members())
    {
        bool found = false;
        for (AnimatorLayer& layer : m_layers)
            for (AnimatorState& state : layer.m_states)
                if (state.m_name == name)
                {
                    state.m_clip = Assets::Load<AnimationClip>(clip.AsText());
                    found = true;
                }
        if (!found)
            Note(p_problem, "there is no state \"{}\"", name);
    }
}

void AnimatorController::Connect(AnimatorLayer& p_layer, AnimatorTransition& p_transition, std::string& p_problem) const
{
    p_transition.m_target = p_layer.Find(p_transition.m_to);
    if (p_transition.m_target < 0)
        Note(p_problem, "there is no state \"{}\"", p_transition.m_to);
    p_transition.m_conditions.clear();
    for (const std::string& text : p_transition.m_when)
    {
        AnimatorCondition condition;
        if (ReadCondition(text, *this, condition))
            p_transition.m_conditions.push_back(condition);
        else
        {
            Note(p_problem, "the way to \"{}\" has an unknown condition \"{}\"", p_transition.m_to, text);
            p_transition.m_target = -1; // never taken, rather than too often
        }
    }
    if (p_transition.m_when.empty() && p_transition.m_after < 0)
    {
        Note(p_problem, "the way to \"{}\" has neither m_when nor m_after", p_transition.m_to);
        p_transition.m_target = -1;
    }
}

void AnimatorController::Connect(AnimatorState& p_state, std::string& p_problem)
{
    p_state.m_speedParameter = p_state.m_speedBy.empty() ? -1 : FindParameter(p_state.m_speedBy);
    if (!p_state.m_speedBy.empty() && p_state.m_speedParameter < 0)
        Note(p_problem, "state \"{}\": there is no parameter \"{}\"", p_state.m_name, p_state.m_speedBy);

    p_state.m_targets.clear();
    if (p_state.m_clip)
        for (const AnimationTrack& track : p_state.m_clip->Tracks())
        {
            // The controller's states share one list of targets. If one clip moves hand and foot
            // and the next foot and head, their m_targets are 0, 1 and 1, 2. For a new target,
            // found is the end, so the difference is the index it gets below; it has to be taken
            // before push_back, which may invalidate found.
            const auto found = std::find(_targets.begin(), _targets.end(), track.m_target);
            p_state.m_targets.push_back(static_cast<std::size_t>(found - _targets.begin()));
            if (found == _targets.end())
                _targets.push_back(track.m_target);
        }

    // States copied from a base still hold its behaviour objects. Making new ones gives this
    // controller its own.
    p_state.m_behaviourObjects.clear();
    for (const Value& behaviour : p_state.m_behaviours.Items())
        if (auto made = MakeBehaviour(behaviour, p_problem))
            p_state.m_behaviourObjects.push_back(std::move(made));
}
