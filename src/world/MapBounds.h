#pragma once
// The frame of a map, camp or plan scene: which ground the camera may show, and where it begins. One for each scene.
//
// Its corners are objects of the scene, seen from above: x to the right, z away from the camera. With the templates "MapCamera"
// and "InterfaceCamera" beside it, a scene can be panned, zoomed and tapped.
#include "engine/object/Component.h"

class MapBounds : public Component
{
public:
    Ref<SceneObject> m_topLeft;           ///< the smallest x and the largest z
    Ref<SceneObject> m_bottomRight;       ///< the largest x and the smallest z
    Ref<SceneObject> m_cameraPos;         ///< where the camera of the player's side begins
    Ref<SceneObject> m_cameraPosOpponent; ///< that of the attacking side; a landing moves it out to sea

    BOOST_DESCRIBE_CLASS(MapBounds, (Component), (m_topLeft, m_bottomRight, m_cameraPos, m_cameraPosOpponent), (), ())
};
