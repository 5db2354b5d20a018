#pragma once
// Draws a mesh: a model at rest, loaded by its name, or one that was built while the game runs.
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/Renderer.h"

class MeshRenderer : public Renderer
{
public:
    std::shared_ptr<Mesh> m_mesh;
    bool m_isBatched = false; ///< a StaticBatch draws it; only StaticBatch sets this

    /// Makes m_mesh this renderer's own, so that it can be changed: copies a foreign mesh, and creates a missing one.
    Mesh& OwnMesh();

    void Draw(DrawList& p_list) override;

private:
    std::weak_ptr<Mesh> _own;

    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (m_mesh), (), ())
};
