#pragma once
#include "engine/object/Component.h"

/// Marks the scene object with the ground on which squads walk. No code uses it: it helps people who read the scene.
class NavmeshInstance : public Component
{
    BOOST_DESCRIBE_CLASS(NavmeshInstance, (Component), (), (), ())
};
