/*
 * Moves and colours a text by its progress from 0 to 1, one step a frame, then puts it back and
 * ends its owner's life as chosen.
 */
#include "core/widget/TextLifeTime.h"

#include "engine/object/World.h"
#include "engine/ui/text/Text.h"

void EndLife(SceneObject& p_object, LifeEnd p_end)
{
    if (p_end == LifeEnd::destroy)
        Destroy(&p_object);
    else if (p_end == LifeEnd::disable)
        p_object.SetActive(false);
}

void TextLifeTime::OnEnable()
{
    if (m_transform)
        StartRoutine(Live());
}

Routine TextLifeTime::Live()
{
    const glm::vec3 start = m_transform->Position();
    const Ref<Text> text = m_transform->GetComponent<Text>();
    // m_transform is tested again after each wait, since the object may be destroyed meanwhile.
    for (float progress = 0; progress < 1 && m_transform;)
    {
        m_transform->SetPosition(start + glm::vec3(0, m_yPos.Evaluate(progress), 0));
        if (text)
            text->m_color = m_textColor.Evaluate(progress);
        co_await EndOfFrame();
        // A lifetime of 0 ends after one frame instead of dividing by zero.
        progress = m_lifetime > 0 ? progress + Clock::Current().DeltaTime() / m_lifetime : 1;
    }
    if (m_transform)
        m_transform->SetLocalPosition(glm::vec3(0));
    EndLife(Owner(), lifeEnd);
}
