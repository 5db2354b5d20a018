/*
 * Awake picks the container of the props, then SetType applies the look of the session. For
 * MaterialSwap it only exchanges materials; otherwise it empties the container, fills it with the
 * templates of that look and, for Dynamic, leads the new props along m_path.
 */
#include "presentation/prop/SetEnvironmentType.h"

#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/renderer/Renderer.h"
#include "presentation/prop/ShapeUpdateMesh.h"
#include "presentation/prop/SplineShape.h"
#include "session/SessionState.h"

#include <algorithm>

void SetEnvironmentType::Awake()
{
    // A Dynamic object without children is its own container. With children, only those of the
    // first are replaced, and its siblings stay.
    const bool isInChild = m_propsType == PropsType::Dynamic && Owner().ChildCount() > 0;
    _transform = isInChild ? Owner().ChildAt(0) : Owner();
    SetType(Session::Environment());
}

void SetEnvironmentType::SetType(EnvironmentType p_type)
{
    if (m_propsType == PropsType::MaterialSwap)
        return UpdateMaterials(p_type);
    // The old props must be gone before UpdatePath searches the container, or it would find them
    // as well.
    CleanUpProp();
    UpdateProp(p_type);
    if (m_propsType == PropsType::Dynamic)
        UpdatePath();
}

void SetEnvironmentType::CleanUpProp()
{
    if (_transform)
        for (const auto& child : _transform->Children())
            DestroyNow(child.get());
}

void SetEnvironmentType::UpdateProp(EnvironmentType p_type)
{
    // Several elements may have the same type; each of them adds its prop.
    for (std::size_t i = 0; i < m_environmentelements.size(); ++i)
        if (m_environmentelements[i].m_type == p_type)
            InstantiateProp(static_cast<int>(i));
}

void SetEnvironmentType::InstantiateProp(int p_index)
{
    const auto index = static_cast<std::size_t>(p_index);
    if (_transform && index < m_environmentelements.size() && m_environmentelements[index].m_prefab)
        Instantiate(*m_environmentelements[index].m_prefab, _transform.Get());
}

void SetEnvironmentType::UpdatePath()
{
    if (!m_path || !_transform)
        return;
    const auto lofts = _transform->GetComponentsInChildren<ShapeUpdateMesh>(true);
    if (lofts.empty())
        Log::Error("{}: no ShapeUpdateMesh among the props", Owner().Path());
    // This only requests the new meshes; each Loft builds its own in its LateUpdate.
    for (const auto& loft : lofts)
        loft->UpdateMesh(m_path.Get());
}

void SetEnvironmentType::UpdateMaterials(EnvironmentType p_type)
{
    for (const EnvironmentElement& element : m_environmentelements)
    {
        if (element.m_type != p_type || !m_renderer || !m_path || element.m_materials.empty())
            continue;
        m_renderer->m_materials = element.m_materials;
        // Extra materials are left out and spare slots keep their content: of five materials three
        // are copied, and two leave the third slot as it was.
        for (std::size_t i = 0; i < std::min(element.m_materials.size(), m_path->m_slots.size()); ++i)
            m_path->m_slots[i] = element.m_materials[i];
    }
}
