#pragma once
// Draws many things that never move by themselves, such as props, as few large meshes.
//
// The objects stay in the scene. Hiding one or giving it another material takes effect; moving one doesn't, but all follow the root.
#include "engine/render/renderer/MeshRenderer.h"

#include <span>

class StaticBatch final : public Renderer
{
public:
    /// Takes over the drawing of these objects' MeshRenderers, except those in another batch. The root gets the component.
    static StaticBatch& Combine(SceneObject& p_root, std::span<SceneObject* const> p_objects);

    void OnEnable() override;
    void OnDisable() override;
    void Draw(DrawList& p_list) override;

private:
    /// A renderer as it looked when the meshes were built.
    struct Member
    {
        Ref<MeshRenderer> m_renderer;
        glm::mat4 m_place{1}; ///< relative to the root
        std::shared_ptr<Mesh> m_mesh;
        std::vector<std::shared_ptr<Material>> m_materials;
        bool m_isShown = false;
    };
    /// Everything with one material, layer and order.
    struct Group
    {
        std::shared_ptr<Material> m_material;
        int m_layer, m_order;
        std::shared_ptr<Mesh> m_mesh;
    };
    bool TakeChanges();
    void Build();
    void SetTaken(bool p_taken) const;

    std::vector<Member> _members;
    std::vector<Group> _groups;

    BOOST_DESCRIBE_CLASS(StaticBatch, (Renderer), (), (), ())
};
