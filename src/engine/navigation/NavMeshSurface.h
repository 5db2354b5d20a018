#pragma once
// Measurements for the navigation mesh of a map. One per map; without it these defaults hold.
#include "engine/object/Component.h"

class NavMeshSurface : public Component
{
public:
    float m_agentRadius = 0.4f; ///< the mesh keeps this distance from edges and walls
    float m_agentHeight = 1.8f; ///< lower passages are closed
    float m_maxClimb = 0.4f;    ///< highest step
    float m_maxSlope = 45;      ///< degrees
    float m_cellSize = 0.2f;    ///< smaller is more exact at edges, but slower to build

    void OnEnable() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(NavMeshSurface, (Component), (m_agentRadius, m_agentHeight, m_maxClimb, m_maxSlope, m_cellSize), (), ())
};
