/*
 * Awake gives the object a random turn and picture. MoveToPosition then starts two tweens of equal
 * length, one turning it upright and one moving it along three points, and destroys it at the end.
 */
#include "core/widget/MoveToTarget.h"

#include "engine/animation/Tween.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"
#include "engine/ui/Image.h"

void MoveToTarget::Awake()
{
    Owner().SetLocalEuler({0, 0, static_cast<float>(Random::Decor::Range(0, 360))});
    if (auto* const image = GetComponent<Image>(); image && !sprites.empty())
        image->m_sprite = sprites[static_cast<std::size_t>(Random::Decor::Range(0, static_cast<int>(sprites.size())))];
}

void MoveToTarget::MoveToPosition(const glm::vec3& p_position, float p_time, const AnimationCurve& p_animationCurve)
{
    const auto bend = [this] { return Random::Decor::Range(-m_pointDeviation, m_pointDeviation); };
    const auto spread = [] { return static_cast<float>(Random::Decor::Range(-10, 10)); };
    const glm::vec3 start = Owner().Position();
    // Lies near the start, not halfway, so the object first drifts aside and then heads for the
    // target.
    const glm::vec3 middle = start + glm::vec3(bend(), bend(), 0);
    // Objects sent to the same target arrive up to 10 units apart from it in x and y.
    const glm::vec3 end = p_position + glm::vec3(spread(), spread(), 0);

    Tween::RotateLocal(Owner(), glm::vec3(0), p_time).SetEase(p_animationCurve);
    Tween::MoveAlong(Owner(), {start, middle, end}, p_time)
        .SetEase(p_animationCurve)
        .OnComplete([object = Ref<SceneObject>(Owner())] { Destroy(object.Get()); });
}
