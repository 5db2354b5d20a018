#pragma once
// A flat disc on its object's MeshRenderer.
#include "presentation/prop/SplineShape.h"

class CircleShape : public SplineShape
{
public:
    float m_radius = 1;
    int m_sides = 24;

    void DropMesh();
    void RebuildMesh();

    BOOST_DESCRIBE_CLASS(CircleShape, (SplineShape), (m_radius, m_sides), (), ())
};
