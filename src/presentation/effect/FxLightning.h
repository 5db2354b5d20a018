#pragma once
// A bolt of lightning: a thin core in a crossed band of glow. The texture's rows run along it, the core's in the middle.
#include "presentation/effect/FxArcMesh.h"

#include <algorithm>

class FxLightning : public FxArcMesh
{
public:
    int m_pointCount = 20;  ///< along the arc
    float m_glowRadius = 2; ///< half the width of the glow

    bool m_isElectric = false; ///< trembles
    bool m_isAnimated = false; ///< anew in every frame
    float m_targetSize = 0.1f; ///< the waves' least size, compared to the amplitude
    float m_lightningAmplitude = 1;
    float m_lightningFuzziness = 1;
    AnimationCurve m_envelopeCurve{{{0, 1}}}; ///< how strongly it trembles, from end to end

    void Update() override;

protected:
    int PointCount() const override { return m_pointCount; }
    float RelativeTo(float p_distance) const override { return std::max(p_distance, m_maxBendHeight); }
    void BuildMesh() override;

private:
    void ApplyDeformations();
    /// Each point strays by itself.
    void Jitter(std::vector<glm::vec3>& p_points) const;
    /// Slow and fast waves over the whole bolt.
    void Wave(std::vector<glm::vec3>& p_points) const;
    float Envelope(std::size_t p_vertex) const;

    std::vector<glm::vec3> _initVerticesPos; ///< before it trembled

    BOOST_DESCRIBE_CLASS(FxLightning, (FxArcMesh),
                         (m_pointCount, m_glowRadius, m_isElectric, m_isAnimated, m_targetSize, m_lightningAmplitude, m_lightningFuzziness,
                          m_envelopeCurve),
                         (), ())
};
