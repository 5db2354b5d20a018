#pragma once
// The base of what is drawn from meshes in the scene. It holds the materials and the order; the derived class decides what is drawn.
//
// Opaque things cover each other by their depth; those with a higher sorting order are drawn first, so that what they hide is never
// coloured. Transparent ones are drawn after them: by sorting layer, then by sorting order, then from far to near.
#include "engine/object/Component.h"
#include "engine/render/Material.h"

#include <memory>
#include <string>
#include <vector>

class DrawList;

class Renderer : public Component
{
public:
    std::vector<std::shared_ptr<Material>> m_materials; ///< one for each section of the mesh; the last serves the rest
    std::string m_sortingLayer = "Default";
    int m_sortingOrder = 0;

    void OnEnable() override;
    void OnDisable() override;

    /// The material that others may share; the default one when there is none. Never null.
    const std::shared_ptr<Material>& SharedMaterial(std::size_t p_index = 0) const;
    void SetMaterial(std::shared_ptr<Material> p_material, std::size_t p_index = 0);
    /// This renderer's own copy, named after the original with " (Instance)". SharedMaterial returns it from then on.
    Material& OwnMaterial(std::size_t p_index = 0);

    /// Adds what it shows to the list of a camera. Called for each camera that sees the object's layer.
    virtual void Draw(DrawList& p_list) = 0;

    /// All running renderers, in no order.
    static const std::vector<Ref<Renderer>>& Running();

private:
    std::vector<std::weak_ptr<Material>> _own;

    BOOST_DESCRIBE_CLASS(Renderer, (Component), (m_materials, m_sortingLayer, m_sortingOrder), (), ())
};
