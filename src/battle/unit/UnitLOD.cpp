/*
 * Init gathers the picture and the owners of the model renderers, and SetLOD switches between
 * them. Init must run first, and again after the model changes, because SetLOD works from what it
 * gathered.
 */
#include "battle/unit/UnitLOD.h"

#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "engine/animation/Animator.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "engine/render/renderer/SpriteRenderer.h"

void UnitLOD::Init()
{
    _unitDummy = Owner().GetComponentInChildren<SpriteRenderer>(true);
    _unitRendererObjs.clear();
    for (const auto& renderer : Owner().GetComponentsInChildren<ModelRenderer>(true))
        _unitRendererObjs.emplace_back(renderer->Owner());
}

void UnitLOD::SetLOD(bool p_isDummy)
{
    // With one of the two missing, hiding the other would leave nothing to see.
    if (_unitDummy && !_unitRendererObjs.empty())
    {
        for (const Ref<SceneObject>& object : _unitRendererObjs)
            if (object)
                object->SetActive(!p_isDummy);
        _unitDummy->Owner().SetActive(p_isDummy);
    }
    if (m_unit && m_unit->m_animation && m_unit->m_animation->m_animator)
        m_unit->m_animation->m_animator->SetEnabled(!p_isDummy);
}
