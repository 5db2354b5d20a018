/*
 * Draws plain rectangles with the atlas's white spot: first the selected lines, faintly, then the
 * caret over them.
 */
#include "engine/ui/text/TextCaret.h"

#include "engine/ui/canvas/UiAtlas.h"

void TextCaret::RebuildMesh(UiMesh& p_mesh, float)
{
    const Rect& white = UiAtlas::Get().White();
    for (const Rect& line : m_selection)
        p_mesh.AddQuad(line, white, m_color.WithAlpha(m_color.a * 0.3f));
    if (m_caret)
        p_mesh.AddQuad(*m_caret, white, m_color);
}

std::uint64_t TextCaret::Fingerprint() const
{
    // has_value is hashed too, so that no caret differs from an empty one.
    std::uint64_t hash = HashAll(Graphic::Fingerprint(), m_caret.has_value(), m_caret.value_or(Rect()));
    for (const Rect& line : m_selection)
        Fingerprints::Add(hash, line);
    return hash;
}
