#pragma once
// Shows effects side by side with their names, again and again: on a soldier, as in a battle. Flying effects end beside the soldier.
#include "engine/object/Component.h"
#include "presentation/effect/FxStep.h"

#include <glm/vec3.hpp>
#include <vector>

struct GalleryEffect
{
    std::shared_ptr<SceneObject> m_effect; ///< template of the effect
    FxSlotName m_slot = FxSlotName::Root;  ///< attachment slot of the soldier
    FxParentMode m_mode = FxParentMode::World;
    float m_speed = 7;      ///< metres per second, for flying effects
    float m_bendHeight = 0; ///< metres

    BOOST_DESCRIBE_CLASS(GalleryEffect, (), (m_effect, m_slot, m_mode, m_speed, m_bendHeight), (), ())
};

class GalleryEffects : public Component
{
public:
    std::vector<GalleryEffect> m_effects;
    std::shared_ptr<SceneObject> m_soldier; ///< template of the soldier that stands at each place
    std::shared_ptr<SceneObject> m_label;   ///< template of an effect's name
    Ref<SceneObject> m_canvas;
    int m_columns = 6;
    float m_spacing = 5; ///< metres between two places
    float m_period = 2;  ///< seconds until an effect is shown again

    void Start() override;
    void LateUpdate() override;

private:
    struct Place
    {
        Ref<SceneObject> m_soldier, m_label;
    };
    Routine Show(GalleryEffect p_effect, Ref<SceneObject> p_soldier);

    std::vector<Place> _places;

    BOOST_DESCRIBE_CLASS(GalleryEffects, (Component), (m_effects, m_soldier, m_label, m_canvas, m_columns, m_spacing, m_period), (), ())
};
