/*
 * Drives one soldier through a small state machine that carries him onto a turtle and back to
 * land. Update calls the handler of the current state, and the Set methods make the transitions
 * together with their side effects. UnitFlag::OnTurtle is shared between holders: it keeps a
 * second BoardingPos waiting until the first has let the soldier go. Both jumps run through Jump,
 * which needs _startPos and _jumpTimeCurrent set beforehand, and both wait on _jumpDelayCurrent,
 * which is therefore cleared after each use.
 */
#include "battle/deployment/BoardingPos.h"

#include "army/Squad.h"
#include "battle/deployment/UnitHolder.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitMove.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavMesh.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
constexpr float _jumpTime = 0.5f;
constexpr float _jumpDelay = 0.45f; ///< before a jump and after a landing
constexpr float kJumpEnd = 0.99f;   ///< share of its time after which a jump ends
constexpr float kTurnSpeed = 10;    ///< share of the remaining turn, per second
constexpr float kLandingReach = 10;
constexpr int kLandingPlaces = 10;     ///< around the landing point, chosen by the unit's id
constexpr float kLandingStagger = 30;  ///< steps per second in which the units jump off
constexpr float kLandingTightness = 3; ///< times closer together than on the march
} // namespace

// Without p_immediately the first check runs at once, so the state may already be Boarding or
// OnLand when the constructor returns.
BoardingPos::BoardingPos(UnitHolder& p_holder, const std::shared_ptr<Unit>& p_unit, int p_seat, bool p_immediately)
    : m_unit(p_unit), m_seat(p_seat), _holder(p_holder)
{
    if (p_immediately)
        SetOnBoard(true);
    else
        UpdateComing();
}

bool BoardingPos::BelongsHere() const
{
    // A unit without a group or squad belongs to no turtle, which also makes a seated one get off.
    const SquadGroup* const group = m_unit->m_group.Get();
    return group && group->m_squad && group->m_squad->m_index == _holder->Index();
}

void BoardingPos::Update(float p_deltaTime)
{
    if (!m_unit || !m_unit->m_transform || !_holder)
        return;
    switch (m_state)
    {
    case BoardingState::Coming:
        return UpdateComing();
    case BoardingState::Boarding:
        return UpdateBoarding(p_deltaTime);
    case BoardingState::OnBoard:
        // A seated soldier leaves only through a change of squad or of the holder's index; nothing
        // else here ends this state.
        if (!BelongsHere())
            SetLanding();
        return;
    case BoardingState::Landing:
        return UpdateLanding(p_deltaTime);
    case BoardingState::OnLand:
        return;
    }
}

// --- Onto the turtle ---

void BoardingPos::UpdateComing()
{
    if (m_unit->HasFlag(UnitFlag::OnTurtle))
        return; // the unit has to get off another turtle first
    // Without a landing point there is nowhere to board from, so the unit is released as if it had
    // landed.
    const Ref<SceneObject>& landing = _holder->m_rootLanding;
    if (!BelongsHere() || !landing)
        SetOnLand();
    else if (glm::distance(m_unit->m_transform->Position(), landing->Position()) < UnitMove::RangeDestReached)
        SetBoarding();
    else if (m_unit->m_move)
        m_unit->m_move->SetPath({landing->Position()});
}

void BoardingPos::SetBoarding()
{
    // The jump sets the position itself in each step, and an active agent would work against it.
    Steer(false);
    Play(_holder->m_jumpBeginSequence);
    _startPos = m_unit->m_transform->Position();
    _jumpTimeCurrent = 0;
    m_state = BoardingState::Boarding;
}

void BoardingPos::UpdateBoarding(float p_deltaTime)
{
    // While he gets ready to jump, the soldier turns to the landing point's rotation plus half a
    // turn, the reverse of the way he faces when he comes ashore.
    if (_jumpDelayCurrent < _jumpDelay)
    {
        _jumpDelayCurrent += p_deltaTime;
        if (_holder->m_rootLanding)
            TurnTo(_holder->m_rootLanding->Rotation() * FromEuler({0, 180, 0}), p_deltaTime);
        return;
    }
    // The seat's world position is worked out anew in each step, so the jump still ends in the
    // seat if the turtle moves meanwhile.
    const SceneObject& root = _holder->SeatRoot();
    TurnTo(root.Rotation() * _holder->SeatRotation(m_seat), p_deltaTime);
    if (Jump(root.ToWorld(_holder->SeatPosition(m_seat)), p_deltaTime))
        SetOnBoard(false);
}

void BoardingPos::SetOnBoard(bool p_immediately)
{
    m_unit->AddFlag(UnitFlag::OnTurtle);
    // Cleared here so that the jump off the turtle waits its full delay again.
    _jumpDelayCurrent = 0;
    if (!p_immediately)
        Play(_holder->m_jumpEndSequence);
    Play(_holder->m_disableAnimatorSequence);
    Steer(false);
    if (m_unit->m_transform)
    {
        // As a child of the seat root he is carried along by the turtle. The local values below
        // refer to this new parent, so they have to follow it.
        m_unit->m_transform->SetParent(&_holder->SeatRoot());
        m_unit->m_transform->SetLocalPosition(_holder->SeatPosition(m_seat));
        m_unit->m_transform->SetLocalRotation(_holder->SeatRotation(m_seat));
    }
    m_state = BoardingState::OnBoard;
}

// --- Off again ---

void BoardingPos::SetLanding()
{
    // Zero marks the start as not yet known. UpdateLanding reads it only when the jump begins,
    // since the turtle may carry the soldier on during the delays.
    _startPos = glm::vec3(0);
    _jumpTimeCurrent = _postLandingDelayCurrent = 0;
    // Unit 27 waits (7 + 1) / 30, about 0.27 seconds. The added 1 keeps the delay above zero for
    // unit 30 too, which matters because the block that starts the jump's sequence runs only when
    // the delay runs out.
    _startLandingDelayCurrent = static_cast<float>(m_unit->m_id % kLandingPlaces + 1) / kLandingStagger;
    Steer(false);
    m_state = BoardingState::Landing;
}

void BoardingPos::UpdateLanding(float p_deltaTime)
{
    if (_startLandingDelayCurrent > 0)
    {
        _startLandingDelayCurrent -= p_deltaTime;
        if (_startLandingDelayCurrent <= 0)
        {
            // Boarding played the holder's m_disableAnimatorSequence, so the animator comes back
            // on before the jump's sequence starts.
            if (m_unit->m_animation && m_unit->m_animation->m_animator)
                m_unit->m_animation->m_animator->SetEnabled(true);
            Play(_holder->m_jumpBeginSequence);
        }
        return;
    }
    if (_jumpDelayCurrent < _jumpDelay)
    {
        _jumpDelayCurrent += p_deltaTime;
        return;
    }
    if (_startPos == glm::vec3(0))
        _startPos = m_unit->m_transform->Position();
    // Chosen once and then kept, as SetOnLand still needs it to send the group there.
    if (_landingPos == glm::vec3(0))
        _landingPos = FindLandingPosition();
    if (_holder->m_rootLanding)
        TurnTo(_holder->m_rootLanding->Rotation(), p_deltaTime);
    // Once finished, Jump keeps returning true and holds the soldier at the landing place while
    // the delay below runs.
    if (!Jump(_landingPos, p_deltaTime))
        return;
    // Still zero in the first step after the touchdown, so the sequence starts there and not again
    // as the delay grows.
    if (_postLandingDelayCurrent == 0)
        Play(_holder->m_jumpEndSequence);
    if (_postLandingDelayCurrent >= _jumpDelay)
        SetOnLand();
    else
        _postLandingDelayCurrent += p_deltaTime;
}

glm::vec3 BoardingPos::FindLandingPosition() const
{
    // Without a landing point the soldier comes down around the spot where he is.
    const glm::vec3 point = _holder->m_rootLanding ? _holder->m_rootLanding->Position() : m_unit->m_transform->Position();
    const glm::vec3 place = point + GroupMove::OffsetPos(m_unit->m_id % kLandingPlaces, kLandingPlaces) *
                                        GlobalDataManager::Data().m_unitSeparation / kLandingTightness;
    // If the mesh has no point within reach, the unadjusted place is used.
    return NavMesh::SamplePosition(place, kLandingReach).value_or(place);
}

void BoardingPos::SetOnLand()
{
    m_state = BoardingState::OnLand;
    m_unit->RemoveFlag(UnitFlag::OnTurtle);
    _jumpDelayCurrent = 0;
    const auto group = m_unit->m_group.Lock();
    // Leaves the turtle before the agent is switched on again; otherwise the turtle would go on
    // carrying him.
    m_unit->m_transform->SetParent(group && group->m_transform ? group->m_transform.Get() : &Unit::UnitGlobalRoot());
    Steer(true);
    // A unit that was never on board has no landing place.
    if (!group || !group->m_move || _landingPos == glm::vec3(0))
        return;
    // In PlayingActive the landing place replaces whatever destination an AI group has; in other
    // states only a group without one is sent there. This runs for each soldier who lands, so the
    // last one decides the place.
    if (group->m_move->m_moveType == MoveType::AI && (!group->m_move->HasDestination() || Session::State() == UserState::PlayingActive))
    {
        group->MoveTo(_landingPos, MoveType::AI);
        group->m_move->SetLastDestination(_landingPos);
    }
    else if (group->m_move->HasDestination())
        group->m_move->ResumeDestination(); // an order that was given on board found no path over the water
}

// --- For boarding and landing ---

bool BoardingPos::Jump(const glm::vec3& p_to, float p_deltaTime)
{
    // A jump lasts 0.5 seconds: steps of 0.02 give a progress of 0.96 after 24 and about 1 after
    // 25. The end is tested against 0.99 so that rounding does not cost another step.
    _jumpTimeCurrent += p_deltaTime;
    const float progress = std::clamp(_jumpTimeCurrent / _jumpTime, 0.0f, 1.0f);
    // A straight line plus the curve's height. The height at progress 1 is added to the target as
    // well.
    const glm::vec3 place = glm::mix(_startPos, p_to, progress) + glm::vec3(0, _holder->m_curve.Evaluate(progress), 0);
    if (m_unit->m_move)
        m_unit->m_move->SetPosition(place);
    return progress >= kJumpEnd;
}

void BoardingPos::TurnTo(const glm::quat& p_rotation, float p_deltaTime)
{
    SceneObject& object = *m_unit->m_transform;
    // A step of 0.02 covers a fifth of the remaining turn; the limit of 1 keeps a long step from
    // turning too far.
    object.SetRotation(glm::slerp(object.Rotation(), p_rotation, std::min(kTurnSpeed * p_deltaTime, 1.0f)));
}

void BoardingPos::Steer(bool p_enable)
{
    if (!m_unit->m_move)
        return;
    m_unit->m_move->EnableAgent(p_enable);
    m_unit->m_move->EnableOrientation(p_enable);
}

void BoardingPos::Play(const std::shared_ptr<SequenceData>& p_sequence)
{
    if (!m_unit->HasFlag(UnitFlag::Dead)) // else a dead body would get up
        SequenceSystem::PlaySequence(p_sequence, m_unit, nullptr);
}
