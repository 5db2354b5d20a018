/*
 * Keeps the list of enabled renderers and finds the material for each section of a mesh. Derived
 * classes that override OnEnable or OnDisable must call these, or they are missing from Running()
 * or stay in it.
 */
#include "engine/render/renderer/Renderer.h"

#include <algorithm>

namespace
{
std::vector<Ref<Renderer>>& Renderers()
{
    static std::vector<Ref<Renderer>> all;
    return all;
}
} // namespace

void Renderer::OnEnable()
{
    Renderers().emplace_back(this);
}

void Renderer::OnDisable()
{
    // Searches from the end: the newest usually disappears first.
    auto& all = Renderers();
    // The last entry then fills the gap, so nothing has to shift, but the order is lost.
    const auto found = std::find_if(all.rbegin(), all.rend(), [&](const auto& p_each) { return p_each.Identity() == this; });
    if (found == all.rend())
        return;
    *found = all.back();
    all.pop_back();
}

const std::vector<Ref<Renderer>>& Renderer::Running()
{
    return Renderers();
}

const std::shared_ptr<Material>& Renderer::SharedMaterial(std::size_t p_index) const
{
    if (m_materials.empty())
        return Material::Default();
    // With two materials, index 5 gives the second.
    const auto& material = m_materials[std::min(p_index, m_materials.size() - 1)];
    return material ? material : Material::Default();
}

void Renderer::SetMaterial(std::shared_ptr<Material> p_material, std::size_t p_index)
{
    // Slots skipped here stay null, which SharedMaterial turns into the default material.
    if (m_materials.size() <= p_index)
        m_materials.resize(p_index + 1);
    m_materials[p_index] = std::move(p_material);
}

Material& Renderer::OwnMaterial(std::size_t p_index)
{
    const std::shared_ptr<Material> shared = SharedMaterial(p_index);
    if (_own.size() <= p_index)
        _own.resize(p_index + 1);
    // Holds only while the slot still contains the copy made here; after SetMaterial puts in
    // another, that one is copied anew.
    if (_own[p_index].lock() == shared)
        return *shared;
    auto own = shared->Copy();
    own->m_assetName += " (Instance)";
    _own[p_index] = own;
    SetMaterial(own, p_index);
    return *own;
}
