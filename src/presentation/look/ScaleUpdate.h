#pragma once
// Tells the material of its object how large the object is, so that a pattern keeps its size while the surface grows.
#include "engine/object/Component.h"

class ScaleUpdate : public Component
{
public:
    bool m_parentScale = false; ///< the parent's scale in place of the own one

    void Update() override;

    BOOST_DESCRIBE_CLASS(ScaleUpdate, (Component), (m_parentScale), (), ())
};
