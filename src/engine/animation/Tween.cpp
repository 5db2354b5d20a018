/*
 * Changes values of objects over time. Start puts a Running into one list that all tweens share,
 * and the returned Tween only refers to it for settings and stopping. StepAll advances the list by
 * the clock: when a tween's delay is over, m_begin runs once, may read a start value and returns
 * m_show, which then gets the eased progress every frame. Stopping only sets a flag; entries leave
 * the list at the end of StepAll, also when their object is gone.
 */
#include "engine/animation/Tween.h"

#include "engine/animation/SmoothPath.h"
#include "engine/object/Clock.h"
#include "engine/object/Component.h"
#include "engine/platform/Log.h"
#include "engine/render/renderer/Renderer.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <numbers>

struct Tween::Running
{
    Ref<Object> m_object;
    Ref<SceneObject> m_owner; ///< the object itself, or the one that carries the component; null for other objects
    float m_seconds;
    Begin m_begin;
    std::function<void(float)> m_show = {}; ///< made by m_begin when the delay is over
    AnimationCurve m_curve = {};            ///< replaces m_ease when it has keys
    Ease m_ease = Ease::Linear;
    float m_delay = 0;
    int m_loops = 1;
    bool m_thereAndBack = false;
    bool m_unscaled = false;
    std::function<void()> m_complete = {};
    double m_time = -1; ///< below 0 until the first frame
    bool m_ended = false;

    bool IsOver() const { return m_ended || !m_object; }
    void Step();
    float Progress(double p_plays) const;
};

namespace
{
/// A fading swing between -1 and 1 that is 0 at both ends: about eight times a second, but at least twice.
float Swing(float p_progress, float p_seconds)
{
    // The number of swings is whole so that the sine is 0 at the end: 0.5 seconds give 4 swings,
    // 0.1 seconds would give 1 and are raised to 2.
    const float swings = std::max(2.0f, std::round(8 * p_seconds));
    return std::sin(p_progress * swings * 2 * std::numbers::pi_v<float>) * (1 - p_progress) * (1 - p_progress);
}

const Field* FindField(const Component& p_component, std::string_view p_name)
{
    return p_component.GetType().FindField(p_name);
}

Color GetColor(Component& p_target)
{
    if (auto* renderer = dynamic_cast<Renderer*>(&p_target))
        return renderer->OwnMaterial().GetColor("_Color");
    const Field* const field = FindField(p_target, "m_color");
    const Value value = field ? field->Get(p_target) : Value();
    const auto* color = value.TryGet<Color>();
    return color ? *color : Color();
}

// Must choose the same place as GetColor, or a tween would start from one colour and write
// another. Does nothing when the component has neither.
void SetColor(Component& p_target, const Color& p_color)
{
    if (auto* renderer = dynamic_cast<Renderer*>(&p_target))
        renderer->OwnMaterial().SetColor("_Color", p_color);
    else if (const Field* field = FindField(p_target, "m_color"))
        field->Set(p_target, p_color);
}

using Get = glm::vec3 (*)(const SceneObject&);
using Set = void (*)(SceneObject&, const glm::vec3&);

/// Goes straight to p_to, from the value that the object has when the delay is over.
auto Straight(SceneObject& p_object, const glm::vec3& p_to, Get p_get, Set p_set)
{
    return [object = Ref(p_object), p_to, p_get, p_set]
    { return [object, from = p_get(*object), p_to, p_set](float p_progress) { p_set(*object, glm::mix(from, p_to, p_progress)); }; };
}
} // namespace

// --- Running ---

std::vector<std::shared_ptr<Tween::Running>>& Tween::All()
{
    static std::vector<std::shared_ptr<Running>> all;
    return all;
}

float Tween::Running::Progress(double p_plays) const
{
    double part = p_plays - std::floor(p_plays);
    // Odd plays run backwards: with p_plays 1.25 the part is 0.25 and the progress 0.75. This
    // happens before easing, so the way back retraces the same curve.
    bool backwards = m_thereAndBack && std::fmod(std::floor(p_plays), 2.0) != 0;
    // After the last play the fraction would be 0 again and jump to the start, so that play is set
    // to its end. Two plays there and back finish at progress 0, three at 1.
    if (m_loops >= 0 && p_plays >= m_loops)
    {
        part = 1;
        backwards = m_thereAndBack && m_loops % 2 == 0;
    }
    const auto progress = static_cast<float>(backwards ? 1 - part : part);
    return m_curve.Keys().empty() ? Apply(m_ease, progress) : m_curve.Evaluate(progress);
}

void Tween::Running::Step()
{
    const Clock& clock = Clock::Current();
    // The first step only sets the time to 0, so whatever passed before it isn't counted.
    m_time = m_time < 0 ? 0 : m_time + (m_unscaled ? clock.UnscaledDeltaTime() : clock.DeltaTime());
    if (m_time < m_delay)
        return;
    if (!m_show)
        m_show = m_begin();
    // Without a length, all plays are done at once and the tween ends in this step; an endless one
    // stays at progress 0 until it is stopped.
    const double plays = m_seconds > 0 ? (m_time - m_delay) / m_seconds : m_loops < 0 ? 0 : m_loops;
    const bool last = m_loops >= 0 && plays >= m_loops;
    m_show(Progress(plays));
    // m_show may have stopped the tween or removed its object; then m_complete isn't called.
    if (!last || IsOver())
        return;
    // Set before the call, so that the tween no longer counts as running inside m_complete.
    m_ended = true;
    if (m_complete)
        m_complete();
}

void Tween::StepAll()
{
    auto& all = All();
    // Tweens that are started during this loop begin in the next frame.
    for (std::size_t i = 0, count = all.size(); i < count; ++i)
    {
        // A copy of the pointer, and an index instead of an iterator: a step may start tweens, and
        // the list may then move its elements.
        const auto tween = all[i];
        if (tween->IsOver())
            continue;
        try
        {
            tween->Step();
        }
        catch (const std::exception& error)
        {
            tween->m_ended = true;
            Log::Error("{}: a tween ended: {}", tween->m_owner ? tween->m_owner->Path() : std::string(), error.what());
        }
    }
    std::erase_if(all, [](const auto& p_each) { return p_each->IsOver(); });
}

Tween Tween::Start(Object& p_object, float p_seconds, Begin p_begin)
{
    const auto* component = dynamic_cast<Component*>(&p_object);
    // A component's tween belongs to the object that carries it, which lets StopAll find it. Other
    // kinds of objects have no owner, and StopAll doesn't reach them.
    SceneObject* const owner = component ? &component->Owner() : dynamic_cast<SceneObject*>(&p_object);
    Tween tween;
    tween._running = std::make_shared<Running>(Running{p_object, owner, p_seconds, std::move(p_begin)});
    All().push_back(tween._running);
    return tween;
}

void Tween::StopAll(const SceneObject& p_object)
{
    // Covers the object and its components, but not objects below it. Setting flags leaves the
    // list itself unchanged, so this may be called from within a step.
    for (const auto& tween : All())
        if (tween->m_owner == &p_object)
            tween->m_ended = true;
}

bool Tween::IsRunning() const
{
    return _running && !_running->IsOver();
}

void Tween::Stop()
{
    if (_running)
        _running->m_ended = true;
}

// --- Settings ---

Tween& Tween::SetEase(Ease p_ease)
{
    _running->m_ease = p_ease;
    return *this;
}

Tween& Tween::SetEase(const AnimationCurve& p_curve)
{
    // A curve with keys wins over an Ease, whichever is set last.
    _running->m_curve = p_curve;
    return *this;
}

Tween& Tween::SetDelay(float p_seconds)
{
    _running->m_delay = p_seconds;
    return *this;
}

Tween& Tween::SetLoops(int p_count, bool p_thereAndBack)
{
    // Each way counts as a play: 2 with p_thereAndBack goes to the end and back once, in twice the
    // seconds. A negative count never ends by itself.
    _running->m_loops = p_count;
    _running->m_thereAndBack = p_thereAndBack;
    return *this;
}

Tween& Tween::SetUnscaled()
{
    _running->m_unscaled = true;
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> p_call)
{
    _running->m_complete = std::move(p_call);
    return *this;
}

// --- Kinds ---

Tween Tween::Move(SceneObject& p_object, const glm::vec3& p_to, float p_seconds)
{
    return Start(p_object, p_seconds,
                 Straight(
                     p_object, p_to, [](const SceneObject& p_each) { return p_each.Position(); },
                     [](SceneObject& p_each, const glm::vec3& p_value) { p_each.SetPosition(p_value); }));
}

Tween Tween::MoveLocal(SceneObject& p_object, const glm::vec3& p_to, float p_seconds)
{
    return Start(p_object, p_seconds,
                 Straight(
                     p_object, p_to, [](const SceneObject& p_each) { return p_each.LocalPosition(); },
                     [](SceneObject& p_each, const glm::vec3& p_value) { p_each.SetLocalPosition(p_value); }));
}

Tween Tween::Scale(SceneObject& p_object, const glm::vec3& p_to, float p_seconds)
{
    return Start(p_object, p_seconds,
                 Straight(
                     p_object, p_to, [](const SceneObject& p_each) { return p_each.LocalScale(); },
                     [](SceneObject& p_each, const glm::vec3& p_value) { p_each.SetLocalScale(p_value); }));
}

Tween Tween::MoveAlong(SceneObject& p_object, std::vector<glm::vec3> p_points, float p_seconds)
{
    return Start(p_object, p_seconds,
                 [object = Ref(p_object), path = SmoothPath(std::move(p_points))]
                 { return [object, path](float p_progress) { object->SetPosition(path.At(p_progress)); }; });
}

Tween Tween::Rotate(SceneObject& p_object, const glm::vec3& p_to, float p_seconds)
{
    // slerp takes the shorter way: a turn by 270 degrees goes 90 degrees the other way round.
    return Start(p_object, p_seconds,
                 [object = Ref(p_object), to = FromEuler(p_to)] {
                     return [object, from = object->Rotation(), to](float p_progress)
                     { object->SetRotation(glm::slerp(from, to, p_progress)); };
                 });
}

Tween Tween::RotateLocal(SceneObject& p_object, const glm::vec3& p_to, float p_seconds)
{
    return Start(p_object, p_seconds,
                 [object = Ref(p_object), to = FromEuler(p_to)] {
                     return [object, from = object->LocalRotation(), to](float p_progress)
                     { object->SetLocalRotation(glm::slerp(from, to, p_progress)); };
                 });
}

Tween Tween::PunchScale(SceneObject& p_object, float p_share, float p_seconds)
{
    return Start(p_object, p_seconds,
                 [object = Ref(p_object), p_share, p_seconds]
                 {
                     // At progress 1 Swing is exactly 0, so the object ends with the scale it had
                     // at the start. With p_share 0.2, a swing of 0.5 gives 1.1 times that scale.
                     return [object, p_share, p_seconds, from = object->LocalScale()](float p_progress)
                     { object->SetLocalScale(from * (1 + p_share * Swing(p_progress, p_seconds))); };
                 });
}

Tween Tween::ShakeRotation(SceneObject& p_object, const glm::vec3& p_axis, float p_degrees, float p_seconds)
{
    // The axis may have any length except 0. The swing is multiplied on the right, so it turns
    // about the object's own axis, not its parent's.
    return Start(p_object, p_seconds,
                 [object = Ref(p_object), axis = glm::normalize(p_axis), angle = glm::radians(p_degrees), p_seconds]
                 {
                     return [=, from = object->LocalRotation()](float p_progress)
                     { object->SetLocalRotation(from * glm::angleAxis(angle * Swing(p_progress, p_seconds), axis)); };
                 });
}

Tween Tween::Color(Component& p_target, const ::Color& p_to, float p_seconds)
{
    return Start(p_target, p_seconds,
                 [target = Ref(p_target), p_to] {
                     return [target, from = GetColor(*target), p_to](float p_progress) { SetColor(*target, Mix(from, p_to, p_progress)); };
                 });
}

Tween Tween::Alpha(Component& p_target, float p_to, float p_seconds)
{
    if (const Field* alpha = FindField(p_target, "m_alpha"))
        return Start(p_target, p_seconds,
                     [target = Ref(p_target), alpha, p_to]
                     {
                         return [target, alpha, from = alpha->Get(*target).AsFloat(), p_to](float p_progress)
                         { alpha->Set(*target, glm::mix(from, p_to, p_progress)); };
                     });
    return Start(p_target, p_seconds,
                 [target = Ref(p_target), p_to]
                 {
                     // Reads the colour anew each frame and changes only its alpha, so changes to
                     // red, green and blue from elsewhere are kept.
                     return [target, from = GetColor(*target).a, p_to](float p_progress)
                     { SetColor(*target, GetColor(*target).WithAlpha(glm::mix(from, p_to, p_progress))); };
                 });
}

Tween Tween::Value(Object& p_object, float p_from, float p_to, float p_seconds, std::function<void(float)> p_show)
{
    // p_object isn't changed here; it bounds the tween's life and gives StopAll something to
    // match. No start value is read, so p_from holds even after a delay.
    return Start(p_object, p_seconds, [=] { return [=](float p_progress) { p_show(glm::mix(p_from, p_to, p_progress)); }; });
}
