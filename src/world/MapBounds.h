#pragma once
// The frame of a map or of the camp: the ground that the camera may show, and where the camera starts.
#include "engine/object/Component.h"

class MapBounds : public Component
{
public:
    Ref<SceneObject> m_topLeft;           ///< the smallest x and the largest z
    Ref<SceneObject> m_bottomRight;       ///< the largest x and the smallest z
    Ref<SceneObject> m_cameraPos;         ///< where the camera starts in the plan editor and defences; the camp has a FirstView
    Ref<SceneObject> m_cameraPosOpponent; ///< where the camera starts in attacks and replays; a landing moves it out to sea

    BOOST_DESCRIBE_CLASS(MapBounds, (Component), (m_topLeft, m_bottomRight, m_cameraPos, m_cameraPosOpponent), (), ())
};
