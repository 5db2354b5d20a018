#pragma once
// Draws a mesh: one from a file (a model's name, at rest) or one that was built while the game runs.
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/Renderer.h"

class MeshRenderer : public Renderer
{
public:
    std::shared_ptr<Mesh> m_mesh;
    bool m_isBatched = false; ///< a StaticBatch draws it; only StaticBatch sets this

    /// This renderer's own copy of the mesh, to change without changing others.
    Mesh& OwnMesh();

    void Draw(DrawList& p_list) override;

private:
    std::weak_ptr<Mesh> _own;

    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (m_mesh), (), ())
};
