#pragma once
// Lays flat ribbons along lines: one for each LoftLayer on the same object.
#include "engine/render/renderer/MeshRenderer.h"

class SplineShape;

/// One ribbon of a Loft, a section of its mesh.
class LoftLayer : public Component
{
public:
    Ref<SplineShape> m_path;
    float m_width = 1;  ///< metres
    float m_height = 0; ///< metres above the line

    BOOST_DESCRIBE_CLASS(LoftLayer, (Component), (m_path, m_width, m_height), (), ())
};

class Loft final : public MeshRenderer
{
public:
    void Start() override { Rebuild(); }
    void LateUpdate() override;

    /// Rebuilds the ribbons in the next LateUpdate.
    void FlagRebuild() { _isDue = true; }
    void Rebuild();

private:
    bool _isDue = false;

    BOOST_DESCRIBE_CLASS(Loft, (MeshRenderer), (FlagRebuild), (), ())
};
