#pragma once
// The base of everything that a canvas draws, such as Image and Text.
//
// A subclass fills a mesh in the space of its rectangle. The canvas asks for a new one when settings or size change, not when the object
// moves or turns.
#include "engine/object/Color.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/canvas/UiMesh.h"

#include <memory>

class Material;

class Graphic : public UiComponent
{
public:
    Color m_color; ///< multiplies the picture's colours; a Text's icons and coloured letters take only its alpha
    /// Null for the interface's usual material. Any other needs a draw of its own and a shader with a [canvas] stage.
    std::shared_ptr<Material> m_material;
    bool m_raycastTarget = true; ///< catches touches; turn it off for what only decorates
    Color m_tint;                ///< second factor, by which a Selectable shows its state; not for content

    /// Fills the empty mesh. p_scale is how many pixels a unit takes, to choose sharp pictures and glyphs.
    virtual void RebuildMesh(UiMesh& p_mesh, float p_scale) = 0;

    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(Graphic, (UiComponent), (m_color, m_material, m_raycastTarget), (), ())
};
