#pragma once
// A change that code starts and forgets: a thing moves, turns, grows or takes on a colour over some seconds.
//
//     Tween::Move(turtle, landing, 0.65f).SetEase(Ease::InOutQuad).OnComplete([] { ... });
//
// Tweens advance in the Animation phase, after the Animators. The start values are read when the delay is over. A destroyed object ends its
// tweens silently; an inactive one doesn't. The Tween itself is only a handle: drop it, or keep it to Stop.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/SceneObject.h"

#include <functional>
#include <memory>
#include <vector>

class Component;

class Tween
{
public:
    Tween() = default;

    // --- Position, rotation and scale: in the world, or relative to the parent ---
    static Tween Move(SceneObject& p_object, const glm::vec3& p_to, float p_seconds);
    static Tween MoveLocal(SceneObject& p_object, const glm::vec3& p_to, float p_seconds);
    /// Moves along a smooth path from the first point through all others.
    static Tween MoveAlong(SceneObject& p_object, std::vector<glm::vec3> p_points, float p_seconds);
    /// Turns in the shorter direction to these Euler angles.
    static Tween Rotate(SceneObject& p_object, const glm::vec3& p_to, float p_seconds);
    static Tween RotateLocal(SceneObject& p_object, const glm::vec3& p_to, float p_seconds);
    static Tween Scale(SceneObject& p_object, const glm::vec3& p_to, float p_seconds);

    // --- Effects that end as they began ---
    /// Makes the object larger and smaller in turn, by up to p_share of its scale, less and less.
    static Tween PunchScale(SceneObject& p_object, float p_share, float p_seconds);
    /// Turns to and fro about one of the object's own axes, less and less.
    static Tween ShakeRotation(SceneObject& p_object, const glm::vec3& p_axis, float p_degrees, float p_seconds);

    // --- Looks: the colour of a graphic's field m_color or of a renderer's own material ---
    static Tween Color(Component& p_target, const ::Color& p_to, float p_seconds);
    /// Only the colour's alpha, or a CanvasGroup's m_alpha.
    static Tween Alpha(Component& p_target, float p_to, float p_seconds);

    /// Passes the changing value to p_show, while p_object exists.
    static Tween Value(Object& p_object, float p_from, float p_to, float p_seconds, std::function<void(float p_value)> p_show);

    /// Stops all tweens of the object and of its components, where they are.
    static void StopAll(const SceneObject& p_object);

    Tween& SetEase(Ease p_ease);                   ///< Linear without it
    Tween& SetEase(const AnimationCurve& p_curve); ///< the curve from time 0 to 1
    Tween& SetDelay(float p_seconds);
    Tween& SetLoops(int p_count, bool p_thereAndBack = false); ///< there and back counts as two; p_count below 0: until stopped
    Tween& SetUnscaled();                                      ///< in real time, even while the game's time stands still
    Tween& OnComplete(std::function<void()> p_call);

    bool IsRunning() const;
    /// Leaves everything where it is; OnComplete is not called.
    void Stop();

    /// One frame of all tweens. The Animation phase calls it.
    static void StepAll();

private:
    struct Running;
    /// Reads the start values and returns the function that shows an eased progress.
    using Begin = std::function<std::function<void(float p_progress)>()>;

    static std::vector<std::shared_ptr<Running>>& All();
    static Tween Start(Object& p_object, float p_seconds, Begin p_begin);

    std::shared_ptr<Running> _running;
};
