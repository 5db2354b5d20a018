/*
 * Runs the state machine of each listed Animator and writes the resulting pose to model parts,
 * objects and component fields. In every frame StepAll runs the waiting calls, then Step advances
 * the layers, takes transitions, mixes the pose and shows it. _channels, _rest and _values run
 * parallel to the targets of the bound controller, so one index means the same target in all of
 * them. Behaviours and clip events are not called while stepping but queued in _due, because they
 * may change states or destroy the Animator.
 */
#include "engine/animation/Animator.h"

#include "engine/object/Life.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <unordered_set>

namespace
{
using Kind = AnimationTarget::Kind;

/// The Animators that step. StepAll removes those that have stopped.
std::vector<Ref<Animator>> theRunning;

/// Rotations turn in the shorter direction.
glm::vec4 MixValues(Kind p_kind, const glm::vec4& p_from, const glm::vec4& p_to, float p_share)
{
    glm::vec4 way = p_to - p_from;
    // Takes off whole turns: from 350 to 10 the way is -340, which becomes 20, so half of it leads
    // to 360 and not back through 180.
    if (p_kind == Kind::Rotation || p_kind == Kind::PartRotation)
        way -= 360.0f * glm::round(way / 360.0f);
    return p_from + way * p_share;
}

glm::vec4 ToNumbers(const Value& p_value)
{
    if (const auto* two = p_value.TryGet<glm::vec2>())
        return {*two, 0, 0};
    if (const auto* three = p_value.TryGet<glm::vec3>())
        return {*three, 0};
    if (const auto* four = p_value.TryGet<glm::vec4>())
        return *four;
    if (const auto* color = p_value.TryGet<Color>())
        return {color->r, color->g, color->b, color->a};
    return {p_value.GetKind() == Value::Kind::Bool ? p_value.AsBool() : p_value.AsFloat(), 0, 0, 0};
}

// The reverse of ToNumbers. p_kind is the kind the field had when its channel was found, so a
// mixed number returns in the field's own kind: 2.6 becomes 3 in an Int, and a truth value flips
// at one half.
Value FromNumbers(const glm::vec4& p_numbers, Value::Kind p_kind)
{
    switch (p_kind)
    {
    case Value::Kind::Bool:
        return p_numbers.x >= 0.5f;
    case Value::Kind::Int:
    case Value::Kind::Long:
        return static_cast<std::int32_t>(std::lround(p_numbers.x));
    case Value::Kind::Vector2:
        return glm::vec2(p_numbers);
    case Value::Kind::Vector3:
        return glm::vec3(p_numbers);
    case Value::Kind::Vector4:
        return p_numbers;
    case Value::Kind::Color:
        return Color{p_numbers.x, p_numbers.y, p_numbers.z, p_numbers.w};
    default:
        return p_numbers.x;
    }
}

// Channels are looked up again after every Bind, which would repeat the same line for a missing
// target.
void WarnOnce(const std::string& p_line)
{
    static std::unordered_set<std::string> said;
    if (said.insert(p_line).second)
        Log::Warning("{}", p_line);
}
} // namespace

void Animator::Awake()
{
    Bind(m_controller);
}

void Animator::OnEnable()
{
    // An Animator switched off and on again between two frames is still in the list; _listed keeps
    // it from being added, and stepped, twice.
    if (!std::exchange(_listed, true))
        theRunning.emplace_back(this);
}

void Animator::OnDisable()
{
    // Disabling just the component keeps states and parameters for later; when the object itself
    // is inactive, the machine starts over.
    if (!Owner().IsActive())
        Restart();
}

void Animator::SetController(std::shared_ptr<AnimatorController> p_controller)
{
    m_controller = std::move(p_controller);
    // Setting the controller that is already bound keeps the running states.
    if (m_controller != _bound)
        Bind(m_controller);
}

// Replaces the machine in a fixed order: put the targets back to rest, forget them, then start the
// new one. The channels stay empty until the next Step looks them up and reads the new rest.
void Animator::Bind(std::shared_ptr<AnimatorController> p_controller)
{
    const std::shared_ptr<AnimatorController> old = _bound;
    // Copied because Restart below overwrites _parameters.
    const std::vector<double> oldParameters = _parameters;
    // Undoes the old machine's changes: the new one takes the present values as its rest.
    _values = _rest;
    Show();
    _channels.clear();
    _rest.clear();
    _values.clear();

    _bound = std::move(p_controller);
    _layers.assign(_bound ? _bound->m_layers.size() : 0, {});
    // The first layer has full weight whatever its asset says; SetLayerWeight refuses to change it
    // as well.
    for (std::size_t i = 0; i < _layers.size(); ++i)
        _layers[i].m_weight = i == 0 ? 1 : _bound->m_layers[i].m_weight;
    Restart();
    // Parameters that both controllers know keep their value. They are matched by id, since the
    // same name can have another index in the new one.
    for (std::size_t i = 0; i < _parameters.size(); ++i)
        if (const int same = old ? old->FindParameter(_bound->Parameters()[i].m_id) : -1; same >= 0)
            _parameters[i] = oldParameters[same];
}

void Animator::Restart()
{
    _parameters.clear();
    if (!_bound)
        return;
    for (const AnimatorParameter& parameter : _bound->Parameters())
        _parameters.push_back(parameter.m_start);
    // Each layer begins in its first state without a fade. Layer weights stay as they are.
    for (std::size_t i = 0; i < _layers.size(); ++i)
        Enter(i, 0, 0);
}

void Animator::Set(AnimationId p_name, double p_value)
{
    // Names the controller does not have are ignored, and Get answers 0 for them.
    if (const int index = _bound ? _bound->FindParameter(p_name) : -1; index >= 0)
        _parameters[index] = p_value;
}

double Animator::Get(AnimationId p_name) const
{
    const int index = _bound ? _bound->FindParameter(p_name) : -1;
    return index >= 0 ? _parameters[index] : 0;
}

// With a negative p_layer the first layer that has the state is used, and no other one changes.
// Naming the present state starts it again from 0. Without a controller there are no layers, so
// _bound is not touched.
void Animator::CrossFade(AnimationId p_state, float p_duration, int p_layer)
{
    for (std::size_t i = 0; i < _layers.size(); ++i)
        if (p_layer < 0 || i == static_cast<std::size_t>(p_layer))
            if (const int state = _bound->m_layers[i].Find(p_state); state >= 0)
            {
                // Leave has to come first: it reads the present state, which Enter overwrites, and
                // so Exit is queued before Enter.
                Leave(i);
                Enter(i, state, p_duration);
                return;
            }
}

void Animator::SetLayerWeight(int p_layer, float p_weight)
{
    if (p_layer > 0 && p_layer < LayerCount())
        _layers[p_layer].m_weight = std::clamp(p_weight, 0.0f, 1.0f);
}

const std::string& Animator::CurrentState(int p_layer) const
{
    // Static because the result is a reference that must outlive the call.
    static const std::string none;
    return p_layer >= 0 && p_layer < LayerCount() ? StateOf(p_layer).m_name : none;
}

float Animator::NormalizedTime(int p_layer) const
{
    // Counts plays, not seconds: 2.25 is a quarter into the third play of a looping state.
    return p_layer >= 0 && p_layer < LayerCount() ? static_cast<float>(_layers[p_layer].m_time) : 0;
}

// --- Changing state ---

void Animator::Leave(std::size_t p_layer)
{
    for (const auto& behaviour : StateOf(p_layer).m_behaviourObjects)
        _due.push_back([this, behaviour] { behaviour->Exit(*this); });
}

void Animator::Enter(std::size_t p_layer, std::size_t p_state, float p_fade)
{
    Layer& layer = _layers[p_layer];
    layer.m_fadeFrom.clear();
    // Before the first Step after a Bind there is no pose yet, so the state begins at once.
    if (p_fade > 0 && !_values.empty())
    {
        // A fade starts from the present pose, even during another fade. On later layers it covers only what one of the two states moves:
        // anything else would stand still meanwhile.
        const auto keep = [&](std::size_t p_channel) { layer.m_fadeFrom.emplace_back(p_channel, _values[p_channel]); };
        if (p_layer == 0)
            for (std::size_t channel = 0; channel < _values.size(); ++channel)
                keep(channel);
        else
        {
            // This is still the old state, as m_state changes only further down.
            const std::vector<std::size_t>& leaving = StateOf(p_layer).m_targets;
            std::for_each(leaving.begin(), leaving.end(), keep);
            // A channel moved by both states must be kept once. Kept twice, MakePose would mix it
            // twice: from 0 to 8 at a share of 0.25 would give 0.5 and not 2.
            for (const std::size_t channel : _bound->m_layers[p_layer].m_states[p_state].m_targets)
                if (std::find(leaving.begin(), leaving.end(), channel) == leaving.end())
                    keep(channel);
        }
    }
    layer.m_fadeLength = p_fade;
    layer.m_fadeTime = 0;
    layer.m_state = p_state;
    layer.m_time = 0;
    for (const auto& behaviour : StateOf(p_layer).m_behaviourObjects)
        _due.push_back([this, behaviour] { behaviour->Enter(*this); });
}

// Takes the first transition in the list whose time and conditions fit, and returns whether there
// was one. A transition without conditions fits as soon as its time has come. p_before is the
// layer's time before this frame's advance.
bool Animator::TakeTransition(std::size_t p_layer, std::span<const AnimatorTransition> p_transitions, double p_before, bool p_fromAny)
{
    const Layer& layer = _layers[p_layer];
    const bool loops = StateOf(p_layer).Loops();
    const auto holds = [&](const AnimatorCondition& p_condition) { return p_condition.Holds(_parameters[p_condition.m_parameter]); };
    const auto isTrigger = [&](const AnimatorCondition& p_condition) { return _bound->Parameters()[p_condition.m_parameter].m_isTrigger; };
    for (const AnimatorTransition& transition : p_transitions)
    {
        const std::vector<AnimatorCondition>& conditions = transition.m_conditions;
        // In a looping state the moment counts once per play: with 0.75, a step from 1.7 to 1.8
        // passes it (floor 0 to 1), the next one to 1.9 does not. Comparing m_time as well keeps
        // 1.5 from fitting in the first play. Without a loop it fits from that moment on.
        const double after = transition.m_after;
        const bool played =
            after <= 0 || (layer.m_time >= after && (!loops || std::floor(layer.m_time - after) > std::floor(p_before - after)));
        if (transition.m_target < 0 || !played || !std::all_of(conditions.begin(), conditions.end(), holds))
            continue;
        const auto target = static_cast<std::size_t>(transition.m_target);
        // While its condition holds, a transition from any state would enter its own target again
        // in every frame. A trigger is allowed to, since it is reset after use.
        if (p_fromAny && target == layer.m_state && std::none_of(conditions.begin(), conditions.end(), isTrigger))
            continue;
        // Only noted here: Step sets these triggers to 0 once all layers have advanced.
        for (const AnimatorCondition& condition : conditions)
            if (isTrigger(condition))
                _used.push_back(condition.m_parameter);
        Leave(p_layer);
        Enter(p_layer, target, transition.m_fade);
        return true;
    }
    return false;
}

// --- Each frame ---

void Animator::StepAll()
{
    const float seconds = Clock::Current().DeltaTime();
    // Holds the Animators by shared pointers, so that none is freed before its calls have run.
    std::vector<std::shared_ptr<Animator>> withDue;
    // A pose can activate objects whose Animators then join the list.
    for (std::size_t i = 0; i < theRunning.size(); ++i)
        if (const auto animator = theRunning[i].Lock(); animator && animator->IsRunning())
        {
            // When code has changed the state, the behaviours of the old and the new one run before the next transitions.
            animator->RunDue();
            // Asked again because the calls just made may have disabled or destroyed this
            // Animator.
            if (animator->IsRunning())
                Life::Guard(*animator, "Step", [&] { animator->Step(seconds); });
            if (!animator->_due.empty())
                withDue.push_back(animator);
        }
    // Drops destroyed and stopped Animators. Clearing _listed lets OnEnable add a stopped one
    // again.
    std::erase_if(theRunning,
                  [](const Ref<Animator>& p_each) { return !p_each || (!p_each->IsRunning() && std::exchange(p_each->_listed, false)); });
    // Events and behaviours run after the whole list has stepped, so they meet the finished poses
    // of this frame.
    for (const auto& animator : withDue)
        animator->RunDue();
}

void Animator::RunDue()
{
    if (_due.empty())
        return;
    // The queue is emptied before the first call, because a call may queue more, for example
    // through CrossFade. Those wait for the next RunDue. A call may also destroy the Animator,
    // which drops the remaining ones.
    for (const auto& call : std::exchange(_due, {}))
        if (!IsDestroyed())
            Life::Guard(*this, "Event", call);
}

void Animator::Step(float p_seconds)
{
    if (!_bound)
        return;
    // True on the first Step after a Bind, which cleared the channels. The present values of the
    // targets become their rest at this moment.
    if (_channels.size() != _bound->Targets().size())
        FindChannels();
    // The model may change, or be created after its Animator.
    if (_movesParts && (!_renderer || _renderer->m_model != _model))
        FindParts();
    for (std::size_t i = 0; i < _layers.size(); ++i)
        Advance(i, p_seconds * m_speed);
    // Triggers are reset only now, so that one can move several layers.
    for (const std::size_t parameter : _used)
        _parameters[parameter] = 0;
    _used.clear();
    // Made after the transitions, so a state entered in this frame already shapes its pose.
    MakePose();
    Show();
}

void Animator::Advance(std::size_t p_layer, float p_seconds)
{
    Layer& layer = _layers[p_layer];
    const AnimatorState& state = StateOf(p_layer);
    const double before = layer.m_time;
    const double factor = state.m_speedParameter >= 0 ? _parameters[state.m_speedParameter] : 1;
    // Time is counted in plays of the state: 0.1 seconds at speed 2 in a clip of 0.8 seconds add
    // 0.25. The fade below runs in seconds and ignores the state's own speed.
    layer.m_time += p_seconds * state.m_speed * factor / state.Length();
    layer.m_fadeTime += p_seconds;
    if (layer.m_fadeTime >= layer.m_fadeLength)
        layer.m_fadeFrom.clear();
    // Noted before the transitions, so events passed in this frame are still sent when the state
    // is left. Layers without weight send none.
    if (state.m_clip && !state.m_clip->m_events.empty() && layer.m_weight > 0)
        NoteEvents(state, before, layer.m_time);
    const AnimatorLayer& plan = _bound->m_layers[p_layer];
    // Transitions from any state go first, and a layer takes at most one transition per frame.
    if (!TakeTransition(p_layer, plan.m_fromAny, before, true))
        TakeTransition(p_layer, state.m_transitions, before, false);
}

void Animator::NoteEvents(const AnimatorState& p_state, double p_from, double p_to)
{
    // p_from and p_to count plays of the clip, so that a long frame misses no event between them.
    const double last = p_state.Loops() ? std::floor(p_to) : 0;
    // Starts one play early for events at the very end of the clip: their time equals the start of
    // the next play, so an event at 1.0 of play 1 is due at 2.0. The start counts and the end does
    // not, so the next frame takes what lies exactly on p_to. From 1.4 to 2.6 an event in the
    // middle is sent twice, for 1.5 and 2.5.
    for (double play = p_state.Loops() ? std::floor(p_from) - 1 : 0; play <= last; ++play)
        for (const AnimationEvent& event : p_state.m_clip->m_events)
            if (const double time = play + event.m_time / p_state.Length(); play >= 0 && time >= p_from && time < p_to)
                _due.push_back([this, clip = p_state.m_clip, &event] { Send(event); });
}

void Animator::Send(const AnimationEvent& p_event)
{
    // Without a value the span is empty and the operation is called without an argument.
    const auto count = p_event.m_value.IsNone() ? 0 : 1;
    Owner().SendMessage(p_event.m_call, std::span(&p_event.m_value, count));
    if (m_onEvent && !IsDestroyed())
        m_onEvent(p_event);
}

void Animator::MakePose()
{
    // Starting from rest in every frame returns targets that no present state moves to their
    // place.
    _values = _rest;
    const std::vector<AnimationTarget>& targets = _bound->Targets();
    // Later layers lie over earlier ones: each mixes its value into what the layers before it
    // left, by its weight.
    for (std::size_t i = 0; i < _layers.size(); ++i)
    {
        const Layer& layer = _layers[i];
        const AnimatorState& state = StateOf(i);
        if (state.m_clip && layer.m_weight > 0)
        {
            // A looping state uses the fraction, so 2.25 plays of 0.8 seconds sample at 0.2.
            // Others hold their last pose, although m_time runs on.
            const double plays = state.Loops() ? layer.m_time - std::floor(layer.m_time) : std::clamp(layer.m_time, 0.0, 1.0);
            const auto time = static_cast<float>(plays * state.Length());
            // m_targets runs parallel to the tracks of the clip and names the channel that each
            // track moves.
            for (std::size_t track = 0; track < state.m_targets.size(); ++track)
            {
                const std::size_t channel = state.m_targets[track];
                const glm::vec4 value = state.m_clip->Tracks()[track].Sample(time);
                _values[channel] = layer.m_weight < 1 ? MixValues(targets[channel].m_kind, _values[channel], value, layer.m_weight) : value;
            }
        }
        // An empty list means no fade, which also avoids dividing by a fade length of 0.
        const float share = layer.m_fadeFrom.empty() ? 1 : Apply(Ease::Smooth, layer.m_fadeTime / layer.m_fadeLength);
        for (const auto& [channel, from] : layer.m_fadeFrom)
            _values[channel] = MixValues(targets[channel].m_kind, from, _values[channel], share);
    }
}

// --- What is moved ---

void Animator::FindChannels()
{
    _channels.clear();
    _rest.clear();
    for (const AnimationTarget& target : _bound->Targets())
    {
        glm::vec4 rest(0);
        // A target that is not found still gets a channel, or the indices would no longer match
        // the targets.
        _channels.push_back(FindChannel(target, rest));
        _rest.push_back(rest);
    }
    _values = _rest;
    // The comparison relies on the three part kinds standing first in AnimationTarget::Kind.
    _movesParts =
        std::any_of(_channels.begin(), _channels.end(), [](const Channel& p_channel) { return p_channel.m_kind <= Kind::PartScale; });
}

void Animator::FindParts()
{
    if (!_renderer)
        _renderer = Owner().GetComponentInChildren<ModelRenderer>(true);
    // Remembered so that Step notices another model and looks the parts up again. A part without a
    // match, or without a renderer, gets -1 and Show skips it.
    _model = _renderer ? _renderer->m_model : nullptr;
    for (std::size_t i = 0; i < _channels.size(); ++i)
        if (_channels[i].m_kind <= Kind::PartScale)
            _channels[i].m_part = _renderer ? _renderer->FindPart(_bound->Targets()[i].m_path) : -1;
}

Animator::Channel Animator::FindChannel(const AnimationTarget& p_target, glm::vec4& p_rest) const
{
    Channel channel;
    channel.m_kind = p_target.m_kind;
    if (p_target.m_kind <= Kind::PartScale)
    {
        // Parts are posed relative to the model, so their rest is no offset, no turn and a scale
        // of 1.
        p_rest = glm::vec4(p_target.m_kind == Kind::PartScale ? 1 : 0);
        return channel;
    }
    SceneObject* const object = p_target.m_path == "." ? &Owner() : Owner().Find(p_target.m_path);
    channel.m_object = object;
    if (object)
        switch (p_target.m_kind)
        {
        case Kind::Position:
            p_rest = glm::vec4(object->LocalPosition(), 0);
            return channel;
        case Kind::Rotation:
            p_rest = glm::vec4(object->LocalEuler(), 0);
            return channel;
        case Kind::Scale:
            p_rest = glm::vec4(object->LocalScale(), 0);
            return channel;
        case Kind::Active:
            p_rest.x = object->IsActiveSelf();
            return channel;
        default:
            break;
        }
    // Reached for fields, and for any object target whose object is missing. The first component
    // of this type, or derived from it, that has the field is taken.
    const Type* const type = Type::Find(p_target.m_component);
    for (const auto& component : object ? object->Components() : std::vector<std::shared_ptr<Component>>())
        if (const Field* field = type && component->GetType().Is(*type) ? component->GetType().FindField(p_target.m_field) : nullptr)
        {
            const Value value = field->Get(*component);
            p_rest = ToNumbers(value);
            channel.m_component = component;
            channel.m_field = field;
            channel.m_valueKind = value.GetKind();
            return channel;
        }
    // The channel returned here has no effect: Show finds no component, and Place does nothing for
    // Kind::Field.
    WarnOnce(fmt::format("{}: the animation \"{}\" finds no {}", Owner().Path(), _bound->m_assetName, p_target.ToText()));
    return channel;
}

void Animator::Show()
{
    ModelRenderer* const renderer = _renderer.Get();
    // Switching an object on or off runs code that may change the controller, and with it these lists.
    for (std::size_t i = 0; i < _channels.size() && i < _values.size(); ++i)
    {
        const Channel& channel = _channels[i];
        // Enough for parts and places; fields below take all four numbers.
        const glm::vec3 value(_values[i]);
        if (channel.m_kind <= Kind::PartScale)
        {
            if (!renderer || channel.m_part < 0)
                continue;
            PartPose& part = renderer->m_pose[channel.m_part];
            if (channel.m_kind == Kind::PartRotation)
                part.m_rotation = FromEuler(value);
            else
                (channel.m_kind == Kind::PartPosition ? part.m_position : part.m_scale) = value;
        }
        else if (Component* const component = channel.m_component.Get())
            channel.m_field->Set(*component, FromNumbers(_values[i], channel.m_valueKind));
        else if (SceneObject* const object = channel.m_object.Get())
            Place(*object, channel.m_kind, value);
    }
}

// Rotations are compared as quaternions, since different angles can mean the same rotation: 370
// degrees and 10 look alike.
void Animator::Place(SceneObject& p_object, Kind p_kind, const glm::vec3& p_value)
{
    // Unchanged places are not set again: every change reaches all objects below.
    if (p_kind == Kind::Position && p_value != p_object.LocalPosition())
        p_object.SetLocalPosition(p_value);
    else if (p_kind == Kind::Scale && p_value != p_object.LocalScale())
        p_object.SetLocalScale(p_value);
    else if (p_kind == Kind::Active)
        p_object.SetActive(p_value.x >= 0.5f);
    else if (p_kind == Kind::Rotation)
        if (const glm::quat rotation = FromEuler(p_value); rotation != p_object.LocalRotation())
            p_object.SetLocalRotation(rotation);
}
