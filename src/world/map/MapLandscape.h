#pragma once
// Shows the island behind the map's markers, built and painted like the game's other places.
//
// It stands far from the scene that is open, with a camera of its own that goes along with the map. It is made once, before
// the map opens for the first time, and kept: painting takes longer than a player wants to wait. Without a window there is
// none.
#include "engine/object/Component.h"

class Camera;
class Canvas;
class RectTransform;

class MapLandscape : public Component
{
public:
    std::shared_ptr<SceneObject> m_landscape; ///< its template, with a child "Camera"; the middle of the map lies at its own place
    Ref<RectTransform> m_map;
    Ref<Canvas> m_canvas;
    float m_unitsOfMetre = 25; ///< of the map

    /// Makes the island that this template of a map shows, unless it is there already.
    static void Prepare(const std::shared_ptr<SceneObject>& p_map);

    void OnEnable() override;
    void LateUpdate() override { Follow(); }
    void OnDisable() override;

private:
    void Follow() const;

    static inline Ref<SceneObject> _island;
    static inline Ref<MapLandscape> _shown; ///< the one that it follows
    Ref<Camera> _camera;

    BOOST_DESCRIBE_CLASS(MapLandscape, (Component), (m_landscape, m_map, m_canvas, m_unitsOfMetre), (), ())
};
