#pragma once
// Stores a colour for the mesh of its object, and colours chosen before, for people who build scenes. The game reads neither. Kept for
// content: no scene, template or code uses it yet.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <vector>

class MeshColour : public Component
{
public:
    static inline std::vector<Color> savedColours;

    Color meshColour{0, 0, 1, 1};

    BOOST_DESCRIBE_CLASS(MeshColour, (Component), (meshColour), (), ())
};
