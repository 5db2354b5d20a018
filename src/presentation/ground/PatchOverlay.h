#pragma once
// Draws its material over the GroundPatch on its object, except near the border: the glints on the sea.
#include "engine/render/renderer/MeshRenderer.h"

class PatchOverlay final : public MeshRenderer
{
public:
    float m_margin = 2.2f; ///< metres left free at the border

    void Awake() override;

    BOOST_DESCRIBE_CLASS(PatchOverlay, (MeshRenderer), (m_margin), (), ())
};
