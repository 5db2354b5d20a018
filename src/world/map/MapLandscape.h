#pragma once
// Shows the island behind the markers of the world map.
//
// The island lies far away from the open scene and has its own camera, which follows the map. It is created before the map first opens and
// then kept, because painting it takes long. Without a graphics window there is no island.
#include "engine/object/Component.h"

class Camera;
class Canvas;
class RectTransform;

class MapLandscape : public Component
{
public:
    std::shared_ptr<SceneObject> m_landscape; ///< template of the island, with a child "Camera"; its origin is the middle of the map
    Ref<RectTransform> m_map;
    Ref<Canvas> m_canvas;
    float m_unitsOfMetre = 25; ///< units of the map for one metre of the island

    /// Creates the island of this map template, unless there is one already.
    static void Prepare(const std::shared_ptr<SceneObject>& p_map);

    void OnEnable() override;
    void LateUpdate() override { Follow(); }
    void OnDisable() override;

private:
    void Follow() const;

    static inline Ref<SceneObject> _island;
    static inline Ref<MapLandscape> _shown; ///< the component that uses the island now
    Ref<Camera> _camera;

    BOOST_DESCRIBE_CLASS(MapLandscape, (Component), (m_landscape, m_map, m_canvas, m_unitsOfMetre), (), ())
};
