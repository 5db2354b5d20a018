/*
 * Adds a turn towards the target to the model's body and head after the animation has posed them.
 * Start finds the two parts and the unit; LateUpdate then computes one limited angle and shares it
 * out between them.
 */
#include "battle/unit/SetIK.h"

#include "battle/unit/Unit.h"
#include "battle/unit/UnitTargeting.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <algorithm>
#include <glm/geometric.hpp>

void SetIK::Start()
{
    _model = GetComponent<ModelRenderer>();
    if (!_model)
        return;
    _body.m_index = _model->FindPart("body");
    _head.m_index = _model->FindPart("head");
    for (SceneObject* object = &Owner(); object && !m_unit; object = object->Parent())
        if (const auto* targeting = object->GetComponent<UnitTargeting>())
            m_unit = targeting->m_unit;
}

void SetIK::LateUpdate()
{
    if (!_model)
        return;
    // Without a target the parts are still turned, by 0 degrees, which puts them back into the
    // animation's pose.
    const auto target = Target();
    m_weight = target ? 1.0f : 0.0f;
    const float angle = target ? AngleTo(*target) : 0;
    // With weights 0.5 and 1 and a target at 60 degrees, the body turns 30 and the head 30 more,
    // 60 in all.
    _body.Turn(*_model, angle * m_weight * m_bodyWeight);
    _head.Turn(*_model, angle * m_weight * (m_headWeight - m_bodyWeight)); // the head turns with the body
}

std::shared_ptr<Unit> SetIK::Target() const
{
    const UnitTargeting* const targeting = m_unit ? m_unit->m_targeting.Get() : nullptr;
    const auto target = m_enableLookAt && targeting && targeting->TargetingMode == 1 ? targeting->UnitTargeted() : nullptr;
    return target && target->m_transform ? target : nullptr;
}

float SetIK::AngleTo(const Unit& p_target) const
{
    const glm::vec3 way = glm::inverse(Owner().Rotation()) * (p_target.m_transform->Position() - Owner().Position());
    const float most = 180 * (1 - m_clampWeight);
    return std::clamp(glm::degrees(std::atan2(way.x, way.z)), -most, most);
}

void SetIK::Part::Turn(ModelRenderer& p_model, float p_degrees)
{
    if (m_index < 0)
        return;
    glm::quat& rotation = p_model.m_pose[static_cast<std::size_t>(m_index)].m_rotation;
    // A rotation other than the one written last must come from the animation and becomes the new
    // base.
    if (rotation != m_turned)
        m_posed = rotation;
    rotation = m_turned = FromEuler({0, p_degrees, 0}) * m_posed;
}
