#pragma once
// A round tube, for instance a vine. Its rings may turn towards m_upVector.
#include "presentation/effect/FxArcMesh.h"

#include <algorithm>

class FxTube : public FxArcMesh
{
public:
    glm::vec3 m_upVector{0, 1, 0};   ///< axis that the first rings turn to; the last ones turn to its opposite
    AnimationCurve m_groundingCurve; ///< how far the rings turn, 0 to 1, from end to end
    int m_segmentCount = 20;         ///< rings
    int m_pointCount = 4;            ///< corners of a ring

protected:
    int PointCount() const override { return m_segmentCount; }
    float RelativeTo(float p_distance) const override { return std::min(p_distance, m_maxBendHeight); }
    void BuildMesh() override;

private:
    BOOST_DESCRIBE_CLASS(FxTube, (FxArcMesh), (m_upVector, m_groundingCurve, m_segmentCount, m_pointCount), (), ())
};
