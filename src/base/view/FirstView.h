#pragma once
// What the player sees first of his camp: everything that stands there or that he could build now, with its signs, clear of the
// screen's buttons. Stands in the scene behind the buildings, because it asks each of them when it starts. It moves to the place that
// the camera shows then, so that a CameraFrame beside it leads back there.
#include "engine/object/Component.h"

class FirstView : public Component
{
public:
    Ref<SceneObject> m_levels; ///< what belongs to the buildings on the screen, beside the buttons
    float m_largestZoom = 16;  ///< orthographic size. In a camp that needs more, as few signs as possible are covered
    float m_width = 84;        ///< units of the screen that a building's signs take,
    float m_height = 86;       ///< and how far they reach over its roof

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(FirstView, (Component), (m_levels, m_largestZoom, m_width, m_height), (), ())
};
