/*
 * Scales a unit's sphere collider from the radius found at Init. Init picks one of two methods by
 * the session state and repeats it; both take the group's share from GroupFactor and leave the
 * radius alone when that is 0. They start from _base each time, so repeated calls don't compound.
 */
#include "battle/unit/UnitAdaptativeCollider.h"

#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>

namespace
{
constexpr float kLoneUnits = 4;               ///< with this many other units or more, the group doesn't enlarge the collider
constexpr float kNearZoom = 6, kFarZoom = 20; ///< camera sizes between which the factor for the zoom rises
constexpr float kShapePeriod = 1;             ///< seconds
} // namespace

void UnitAdaptativeCollider::Init(const std::shared_ptr<Unit>& p_unit, SceneObject* p_model)
{
    // Otherwise a second Init would leave the earlier repeating call running beside the new one.
    CancelAllCalls();
    _unit = p_unit;
    _sphere = p_unit && p_model ? p_model->GetComponentInChildren<SphereCollider>(true) : nullptr;
    if (!_sphere)
        return;
    _base = _sphere->m_radius;
    const char* const adapt = Session::State() == UserState::PlayingActive ? "AdaptColliderActive" : "AdaptColliderGroup";
    Call(adapt);
    CallRepeatedly(adapt, kShapePeriod, kShapePeriod);
}

float UnitAdaptativeCollider::GroupFactor() const
{
    if (!_sphere || !_unit || !_unit->m_group)
        return 0;
    const float others = static_cast<float>(_unit->m_group->m_units.size()) - 1;
    // With a coefficient of 2, a lone unit gets 2, one with a single companion 1.75, and one with
    // four or more 1.
    return 1 + (GlobalDataManager::Data().m_colliderUnitCoefGroup - 1) * (1 - std::clamp(others / kLoneUnits, 0.0f, 1.0f));
}

void UnitAdaptativeCollider::AdaptColliderActive()
{
    const float group = GroupFactor();
    if (group <= 0)
        return;
    const Camera* const camera = Camera::Main();
    const float distance = camera ? std::clamp((camera->m_orthographicSize - kNearZoom) / (kFarZoom - kNearZoom), 0.0f, 1.0f) : 0;
    // The larger factor wins; they don't multiply. Camera size 13 gives a distance of 0.5, so a
    // coefficient of 3 yields 2.
    _sphere->m_radius = _base * std::max(1 + (GlobalDataManager::Data().m_colliderUnitCoefCamera - 1) * distance, group);
}

void UnitAdaptativeCollider::AdaptColliderGroup()
{
    if (const float group = GroupFactor(); group > 0)
        _sphere->m_radius = _base * group;
}
