#pragma once
// Sets what the player sees first of the camp: as many buildings and signs as possible, clear of the screen's buttons. Must come after the
// buildings in the scene, which it reads when it starts. Then its object moves to the place that the camera shows, so that a CameraFrame on
// the same object leads back there.
#include "engine/object/Component.h"

class FirstView : public Component
{
public:
    Ref<SceneObject> m_levels; ///< the buildings' level labels, which don't count as buttons
    float m_largestZoom = 16;  ///< orthographic size up to which it may zoom out
    float m_width = 84;        ///< width of a sign, in canvas units
    float m_height = 86;       ///< height of a building's signs above its roof, in canvas units

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(FirstView, (Component), (m_levels, m_largestZoom, m_width, m_height), (), ())
};
