/*
 * Runs a routine that scales and colours a picture frame by frame, then ends the object's life.
 */
#include "presentation/scenery/SpriteLifeTime.h"

#include "engine/object/World.h"
#include "engine/render/renderer/SpriteRenderer.h"

void SpriteLifeTime::OnEnable()
{
    if (m_transform)
        StartRoutine(Live());
}

Routine SpriteLifeTime::Live()
{
    const Ref<SpriteRenderer> sprite = m_transform->GetComponent<SpriteRenderer>();
    // m_transform is tested again after each wait, as it may be gone by then.
    for (float progress = 0; progress < 1 && m_transform;)
    {
        m_transform->SetLocalScale(glm::vec3(m_scale.Evaluate(progress)));
        if (sprite)
            sprite->m_color = m_spriteColor.Evaluate(progress);
        co_await EndOfFrame();
        // With a lifetime of 2 and frames of 0.5 seconds, progress grows by 0.25; a lifetime of 0
        // ends after one frame.
        progress = m_lifetime > 0 ? progress + Clock::Current().DeltaTime() / m_lifetime : 1;
    }
    EndLife(Owner(), lifeEnd);
}
