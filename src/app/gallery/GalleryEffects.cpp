#include "app/gallery/GalleryEffects.h"

#include "core/pool/PoolSystem.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"

void GalleryEffects::Start()
{
    const int count = static_cast<int>(m_effects.size()), rows = (count + m_columns - 1) / m_columns;
    for (int i = 0; i < count; ++i)
    {
        const float column = static_cast<float>(i % m_columns) - static_cast<float>(m_columns - 1) * 0.5f;
        const float row = static_cast<float>(rows - 1) * 0.5f - static_cast<float>(i / m_columns);
        Place& place = _places.emplace_back();
        place.m_position = Owner().ToWorld({column * m_spacing, 0, row * m_spacing});
        place.m_soldier = Instantiate(*m_soldier, &Owner());
        place.m_soldier->SetPosition(place.m_position);
        place.m_label = Instantiate(*m_label, m_canvas.Get());
        if (auto* const text = place.m_label->GetComponent<Text>())
            text->m_text = m_effects[static_cast<std::size_t>(i)]->Name();
        StartRoutine(Show(static_cast<std::size_t>(i)));
    }
}

Routine GalleryEffects::Show(std::size_t p_index)
{
    while (true)
    {
        const Ref<SceneObject> effect = PoolSystem::Spawn(*m_effects[p_index]);
        effect->SetPosition(_places[p_index].m_position);
        co_await Seconds(m_period);
        PoolSystem::Despawn(effect.Get());
    }
}

void GalleryEffects::LateUpdate()
{
    if (const Camera* const camera = Camera::Main())
        for (const Place& place : _places)
            if (place.m_label)
                place.m_label->SetPosition({glm::vec2(camera->WorldToScreen(place.m_position - glm::vec3(0, 0, 1))), 0});
}
