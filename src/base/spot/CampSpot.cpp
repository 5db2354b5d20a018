/*
 * Leads a unit to a place and holds it there until it is released. Link stores the unit and sets
 * its path, Update waits for the arrival, and Settle then turns the unit a little each frame until
 * it faces the spot's way and its enter sequence can start. At a door, Settle ends the unit
 * instead. Release gives the orientation and the animator back.
 */
#include "base/spot/CampSpot.h"

#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitMove.h"
#include "core/look/APC.h"
#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "sequence/engine/SequenceSystem.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace
{
constexpr float kTurnSpeed = 5;    ///< share of the remaining angle, per second
constexpr float kSettledAngle = 1; ///< degrees off the spot's heading
constexpr float kGetUp = 0.5f;     ///< seconds of the blend back to the idle pose
} // namespace

glm::vec3 CampSpot::Link(const std::shared_ptr<::Unit>& p_unit)
{
    // The new unit still has to arrive, so Update must look at the list again even if an earlier
    // unit had settled.
    _unitReachSpot = false;
    _units.emplace_back(p_unit);
    if (p_unit->m_move)
        p_unit->m_move->SetPath({Owner().Position()});
    return Owner().Position();
}

// --- Arriving ---

void CampSpot::Update()
{
    std::erase(_units, nullptr); // destroyed units take no place
    if (_unitReachSpot && m_type != CampSpotType::Building)
        return;
    // A copy: units that go inside leave the list.
    for (const Ref<::Unit>& each : std::vector(_units))
        if (const auto unit = each.Lock(); unit && unit->m_transform && unit->m_move && unit->m_move->DestinationReached &&
                                           glm::distance(unit->m_transform->Position(), Owner().Position()) <= UnitMove::RangeDestReached)
            Settle(unit);
}

void CampSpot::Settle(const std::shared_ptr<::Unit>& p_unit)
{
    if (m_type == CampSpotType::Building)
    {
        std::erase(_units, p_unit.get());
        return p_unit->End();
    }
    // From here on the spot turns the body, not the movement.
    p_unit->m_move->EnableOrientation(false);
    p_unit->AddFlag(UnitFlag::Rooted);
    if (m_type == CampSpotType::Training)
        p_unit->AddFlag(UnitFlag::Training);

    SceneObject& body = *p_unit->m_transform;
    const float heading = ToEuler(Owner().Rotation()).y;
    // Turns by a share of the angle left: a frame of 0.02 s gives 0.02 * 5 = 0.1, so 90 degrees
    // become 81. The cap at 1 keeps a long frame from turning past the heading.
    body.SetRotation(glm::slerp(body.Rotation(), FromEuler({0, heading, 0}), std::min(Clock::Current().DeltaTime() * kTurnSpeed, 1.0f)));
    // The remainder lies between -180 and 180, so 359.5 against 0 counts as 0.5 degrees off.
    if (std::abs(std::remainder(ToEuler(body.Rotation()).y - heading, 360.0f)) >= kSettledAngle)
        return;

    _unitReachSpot = true;
    if (m_sequenceOnEnter)
    {
        Value targets = Value::NewListOf<SceneObject>();
        for (const Ref<SceneObject>& target : m_targetsOnEnter)
            targets.Add(target.Lock());
        p_unit->PlaySequence(m_sequenceOnEnter, Value::Of({{SequenceSystem::kTargets, targets}}).AsDictionary());
    }
    else if (p_unit->m_animation && p_unit->m_animation->m_animator)
        p_unit->m_animation->m_animator->SetEnabled(false);
}

// --- Leaving ---

void CampSpot::Release()
{
    // The list is emptied first, so the spot already counts as free while the units start to
    // leave.
    for (const Ref<::Unit>& each : std::exchange(_units, {}))
        if (const auto unit = each.Lock())
            Release(*unit);
}

void CampSpot::Release(::Unit& p_unit)
{
    if (p_unit.m_move)
        p_unit.m_move->EnableOrientation(true);
    if (m_sequenceOnEnter)
        SequenceSystem::StopSequence(m_sequenceOnEnter, p_unit);
    if (Animator* const animator = p_unit.m_animation ? p_unit.m_animation->m_animator.Get() : nullptr)
    {
        // Settle may have switched the animator off, and the blend needs it running.
        animator->SetEnabled(true);
        animator->CrossFade(APC::Instance().STATE_IDLE, kGetUp);
    }
    // Without an exit sequence, a trainee keeps Rooted. UpdateCampSpots removes the flag itself
    // before it links units again.
    if (m_sequenceOnExit)
        p_unit.PlaySequence(m_sequenceOnExit);
    else if (m_type != CampSpotType::Training)
        p_unit.RemoveFlag(UnitFlag::Rooted);
}
