/*
 * Lays out a grid of soldiers, one for each effect, with a name label on the canvas. Start creates
 * the pairs and launches one Show routine per soldier, which replays its effect every period.
 * LateUpdate keeps the labels at their soldiers' places on the screen.
 */
#include "app/gallery/GalleryEffects.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/ui/text/Text.h"
#include "presentation/effect/FxSystem.h"
#include "sequence/engine/ActionData.h"
#include "sequence/engine/Sequence.h"

void GalleryEffects::Start()
{
    // Rounds up, so 13 effects in 6 columns need 3 rows. m_columns must be above 0.
    const int count = static_cast<int>(m_effects.size()), rows = (count + m_columns - 1) / m_columns;
    for (int i = 0; i < count; ++i)
    {
        // Centres the grid on this object: 6 columns run from -2.5 to 2.5, which is -12.5 to 12.5
        // m at a spacing of 5.
        const float column = static_cast<float>(i % m_columns) - static_cast<float>(m_columns - 1) * 0.5f;
        const float row = static_cast<float>(rows - 1) * 0.5f - static_cast<float>(i / m_columns);
        const GalleryEffect& effect = m_effects[static_cast<std::size_t>(i)];
        SceneObject &soldier = Instantiate(*m_soldier, &Owner()), &label = Instantiate(*m_label, m_canvas.Get());
        soldier.SetLocalPosition({column * m_spacing, 0, row * m_spacing});
        if (auto* const text = label.GetComponent<Text>())
            text->m_text = effect.m_effect->Name();
        _places.push_back({soldier, label});
        StartRoutine(Show(effect, soldier));
    }
}

// Takes its parameters by value because the routine lives on after Start's loop and its references
// are gone.
Routine GalleryEffects::Show(GalleryEffect p_effect, Ref<SceneObject> p_soldier)
{
    const bool isStill = p_effect.m_mode == FxParentMode::World;
    const auto step = std::make_shared<Quorvel::FxStep>();
    step->m_prefab = p_effect.m_effect;
    step->m_origin = FxOrigin::Source;
    step->m_slotOrigin = p_effect.m_slot;
    step->m_parentMode = p_effect.m_mode;
    step->m_destination = FxDestination::Target;
    step->m_speed = p_effect.m_speed;
    step->m_bendHeight = p_effect.m_bendHeight;
    step->m_autoDestroy = true;
    // A still effect stays until just before its next showing, 1.9 s for a period of 2, so that
    // two don't overlap.
    step->m_delayDestroy = isStill ? m_period - 0.1f : 0.3f;
    // Without an agent, because this sequence has no steps that events could run.
    const auto sequence =
        std::make_shared<Sequence>(nullptr, std::make_shared<ActionData>(), std::make_shared<Dictionary>(), std::string("gallery"));
    // The loop ends once the soldier is destroyed, since the reference doesn't keep it alive.
    while (p_soldier)
    {
        // Flying effects end 3.5 m to the side at a spacing of 5, short of the next soldier.
        const Value target(p_soldier->Position() + glm::vec3(m_spacing * 0.7f, 0.5f, 0));
        Quorvel::FxSystem::AddFx(*step, *sequence, p_soldier.Lock(), {target}, 0);
        co_await Seconds(m_period);
    }
}

void GalleryEffects::LateUpdate()
{
    // Without a main camera the labels stay where they are.
    if (const Camera* const camera = Camera::Main())
        for (const Place& place : _places)
            if (place.m_label && place.m_soldier)
                place.m_label->SetPosition({glm::vec2(camera->WorldToScreen(place.m_soldier->Position() - glm::vec3(0, 0, 1))), 0});
}
