#pragma once
#include "engine/object/Component.h"

/// Marks the object of a scene with the ground on which squads walk: a hint for people who read the scene, without any effect.
class NavmeshInstance : public Component
{
    BOOST_DESCRIBE_CLASS(NavmeshInstance, (Component), (), (), ())
};
