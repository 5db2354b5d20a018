/*
 * Recolours the vertices of the renderer's own mesh.
 */
#include "presentation/look/SetVertexColor.h"

#include "engine/render/renderer/MeshRenderer.h"

void SetVertexColor::Start()
{
    auto* const renderer = GetComponent<MeshRenderer>();
    if (!renderer || !renderer->m_mesh)
        return;
    Mesh& mesh = renderer->OwnMesh();
    std::vector<Color> colors = mesh.Colors();
    // Vertices without a colour get a default one first, so that each has an alpha to keep.
    colors.resize(mesh.Points().size());
    for (Color& each : colors)
        each = color.WithAlpha(each.a);
    mesh.SetColors(std::move(colors));
}
