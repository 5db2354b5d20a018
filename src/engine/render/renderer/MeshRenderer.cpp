/*
 * Adds one mesh to a camera's list, with a bounding sphere that grows by the longest axis of the
 * object's world matrix.
 */
#include "engine/render/renderer/MeshRenderer.h"

#include "engine/render/DrawList.h"

#include <algorithm>
#include <glm/geometric.hpp>

Mesh& MeshRenderer::OwnMesh()
{
    // Assigning another mesh to m_mesh breaks the match with _own, so the next call copies again.
    if (!m_mesh || _own.lock() != m_mesh)
    {
        m_mesh = m_mesh ? m_mesh->Copy() : std::make_shared<Mesh>();
        _own = m_mesh;
    }
    return *m_mesh;
}

void MeshRenderer::Draw(DrawList& p_list)
{
    if (!m_mesh || m_isBatched)
        return;
    const glm::mat4& place = Owner().WorldMatrix();
    const float scale = std::max({glm::length(place[0]), glm::length(place[1]), glm::length(place[2])});
    if (p_list.Sees(place * glm::vec4(m_mesh->Center(), 1), m_mesh->Radius() * scale))
        p_list.Add(*this, *m_mesh, place);
}
