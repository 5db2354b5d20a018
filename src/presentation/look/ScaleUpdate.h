#pragma once
// Passes the size of its object to the material, so that a pattern keeps its size while the surface grows.
#include "engine/object/Component.h"

class ScaleUpdate : public Component
{
public:
    bool m_parentScale = false; ///< uses the parent's scale instead

    void Update() override;

    BOOST_DESCRIBE_CLASS(ScaleUpdate, (Component), (m_parentScale), (), ())
};
