#pragma once
// A bolt of lightning: a thin core in two crossed bands of glow. The rows of the texture run along the bolt; the core shows the middle
// ones.
#include "presentation/effect/FxArcMesh.h"

#include <algorithm>

class FxLightning : public FxArcMesh
{
public:
    int m_pointCount = 20;  ///< points along the arc
    float m_glowRadius = 2; ///< half the width of the glow

    bool m_isElectric = false; ///< bent at random
    bool m_isAnimated = false; ///< with m_isElectric: bent anew in every frame, as always with m_isMoving
    float m_targetSize = 0.1f; ///< smallest size of the slow waves, up to m_lightningAmplitude
    float m_lightningAmplitude = 1;
    float m_lightningFuzziness = 1;
    AnimationCurve m_envelopeCurve{{{0, 1}}}; ///< factor for the random bends, from end to end

    void Update() override;

protected:
    int PointCount() const override { return m_pointCount; }
    float RelativeTo(float p_distance) const override { return std::max(p_distance, m_maxBendHeight); }
    void BuildMesh() override;

private:
    void ApplyDeformations();
    /// Moves each ring of vertices at random.
    void Jitter(std::vector<glm::vec3>& p_points) const;
    /// Adds slow and fast waves along the whole bolt.
    void Wave(std::vector<glm::vec3>& p_points) const;
    float Envelope(std::size_t p_vertex) const;

    std::vector<glm::vec3> _initVerticesPos; ///< without the random bends

    BOOST_DESCRIBE_CLASS(FxLightning, (FxArcMesh),
                         (m_pointCount, m_glowRadius, m_isElectric, m_isAnimated, m_targetSize, m_lightningAmplitude, m_lightningFuzziness,
                          m_envelopeCurve),
                         (), ())
};
