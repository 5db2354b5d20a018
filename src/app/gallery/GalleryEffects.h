#pragma once
// Shows all effects side by side, each with its name, again and again: on a soldier, as they are seen in a battle.
#include "engine/object/Component.h"

#include <vector>

class RectTransform;

class GalleryEffects : public Component
{
public:
    std::vector<std::shared_ptr<SceneObject>> m_effects; ///< templates
    std::shared_ptr<SceneObject> m_soldier;              ///< stands in each place
    std::shared_ptr<SceneObject> m_label;                ///< a text for the canvas
    Ref<SceneObject> m_canvas;
    int m_columns = 6;
    float m_spacing = 5; ///< metres between two places
    float m_period = 2;  ///< seconds between an effect and the next of its kind

    void Start() override;
    void LateUpdate() override;

private:
    struct Place
    {
        Ref<SceneObject> m_soldier;
        Ref<SceneObject> m_label;
        glm::vec3 m_position;
    };
    Routine Show(std::size_t p_index);

    std::vector<Place> _places;

    BOOST_DESCRIBE_CLASS(GalleryEffects, (Component), (m_effects, m_soldier, m_label, m_canvas, m_columns, m_spacing, m_period), (), ())
};
