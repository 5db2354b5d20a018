#pragma once
#include "engine/object/Component.h"

/// Marks the object of a scene that holds the ground on which squads walk, for whoever reads the scene.
class NavmeshInstance : public Component
{
    BOOST_DESCRIBE_CLASS(NavmeshInstance, (Component), (), (), ())
};
