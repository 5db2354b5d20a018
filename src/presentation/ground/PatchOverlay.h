#pragma once
// Draws its material over the whole GroundPatch on its object, so far from the border: the glints on the sea.
#include "engine/render/renderer/MeshRenderer.h"

class PatchOverlay final : public MeshRenderer
{
public:
    float m_margin = 2.2f; ///< metres

    void Awake() override;

    BOOST_DESCRIBE_CLASS(PatchOverlay, (MeshRenderer), (m_margin), (), ())
};
