#pragma once
// Sets what the player sees first of the camp: all buildings that exist or can be built now, with their signs, clear of the screen's
// buttons. Must come after the buildings in the scene, which it reads when it starts. Then it moves to what the camera shows, so that a
// CameraFrame beside it leads back there.
#include "engine/object/Component.h"

class FirstView : public Component
{
public:
    Ref<SceneObject> m_levels; ///< the buildings' level labels, which don't count as buttons
    float m_largestZoom = 16;  ///< largest orthographic size; if signs are covered even so, the size that covers fewest is taken
    float m_width = 84;        ///< width of a building's signs, in canvas units
    float m_height = 86;       ///< height of the signs above the roof, in canvas units

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(FirstView, (Component), (m_levels, m_largestZoom, m_width, m_height), (), ())
};
