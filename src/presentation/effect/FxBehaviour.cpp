/*
 * Init prepares a pooled effect for its next use, turns source and destinations into positions,
 * and starts Move, which only advances the progress along the arc. FixedUpdate does the visible
 * work: it picks the current target and hands it to Grow for a bolt or tube, otherwise to Fly.
 * Both end in DestinationReached, which finishes the step and drops the target, until Clean finds
 * none left and schedules the end. Finishing the step can end or restart this same object, so its
 * state is tested again afterwards.
 */
#include "presentation/effect/FxBehaviour.h"

#include "core/event/Notification.h"
#include "core/pool/PoolSystem.h"
#include "core/util/GeometryUtils.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "presentation/effect/FXAutoDestroy.h"
#include "presentation/effect/FxArc.h"
#include "presentation/effect/FxLightning.h"
#include "presentation/effect/FxSlot.h"
#include "presentation/effect/FxSystem.h"
#include "presentation/effect/FxTube.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace Quorvel
{
namespace
{
/// The slot of the element's body, or the body when it has no such slot; null without a body.
SceneObject* BodyOf(const Value& p_element, FxSlotName p_slot)
{
    SceneObject* const anchor = FxSystem::AnchorOf(p_element);
    SceneObject* const slot = FxSlot::FindSlot(anchor, p_slot);
    return slot ? slot : anchor;
}

template <class T>
void DropFirst(std::vector<T>& p_list)
{
    if (!p_list.empty())
        p_list.erase(p_list.begin());
}
} // namespace

void FxBehaviour::OnDestroy()
{
    PoolSystem::Remove(&Owner());
}

void FxBehaviour::Init(const std::shared_ptr<const FxStep>& p_fxData, const std::shared_ptr<Sequence>& p_sequence, const Value& p_source,
                       const Value::List& p_destinations, FxParentMode p_parentMode)
{
    m_fxData = p_fxData;
    m_sequence = p_sequence;
    _source = p_source;
    _destinations = p_destinations;
    _parentMode = p_parentMode;
    _cleaned = false;
    // DestinationReached compares this count before and after finishing the step, to notice that
    // Init ran again in between.
    ++_uses;
    _lastPos = Owner().Position();
    FindStart();
    FindDestinations();
    FindMesh();
    if (!_destinationsPos.empty())
    {
        const glm::vec3 way = _destinationsPos.front() - _sourcePos;
        _distance = glm::length(way);
        _moveVector = Utils::Direction(way);
        // With m_bendHeight 0.2 and m_maxBendHeight 1, a relative arc over 10 metres is 2 metres
        // high, and one over 0.5 metres is 0.2 high, since its length counts as 1.
        _bendHeight = m_fxData->m_bendHeight * (m_fxData->m_isRelativeToDistance ? std::max(_distance, m_fxData->m_maxBendHeight) : 1);
        StartRoutine(Move());
    }
    // With m_moveThrough a destination always counts as left, so Clean never schedules the end and
    // it has to be timed from the start.
    if (m_fxData->m_moveThrough)
        ScheduleDestroy();
}

void FxBehaviour::FindStart()
{
    if (const auto* const place = _source.TryGet<glm::vec3>())
        _sourcePos = *place;
    else if (const SceneObject* const body = BodyOf(_source, m_fxData->m_slotOrigin))
        _sourcePos = body->Position();
}

void FxBehaviour::FindDestinations()
{
    _destinationsPos.clear();
    _destinationsSlot.clear();
    // A body goes into both lists, so that a moving target can be followed; a place has only its
    // position, and an element that is neither adds nothing.
    for (const Value& destination : _destinations)
        if (const auto* const place = destination.TryGet<glm::vec3>())
            _destinationsPos.push_back(*place);
        else if (SceneObject* const body = BodyOf(destination, m_fxData->m_slotDestination))
        {
            _destinationsSlot.emplace_back(body);
            _destinationsPos.push_back(body->Position());
        }
}

void FxBehaviour::FindMesh()
{
    const bool isThunder = _parentMode == FxParentMode::Thunder;
    if ((!isThunder && _parentMode != FxParentMode::Tube) || _destinationsPos.empty())
        return;
    _mesh = isThunder ? static_cast<FxArcMesh*>(GetComponent<FxLightning>()) : GetComponent<FxTube>();
    if (!_mesh)
    {
        Log::Error("The effect {} has no {}", Name(), isThunder ? "FxLightning" : "FxTube");
        // Emptying the lists keeps Init from starting Move for a bolt or tube that can't grow.
        _destinationsPos.clear();
        _destinationsSlot.clear();
        return;
    }
    _mesh->SetSrc(_sourcePos);
    _mesh->SetDst(_destinationsPos.front());
    _mesh->Init();
}

SceneObject* FxBehaviour::DestinationBody() const
{
    return _destinationsSlot.empty() ? nullptr : _destinationsSlot.front().Get();
}

bool FxBehaviour::HasDestination() const
{
    return m_fxData->m_moveThrough || DestinationBody() || !_destinationsPos.empty();
}

Routine FxBehaviour::Move()
{
    // The lower limit avoids a division by zero. A path of 10 metres at speed 5 lasts 2 seconds,
    // so a frame of 0.02 seconds adds 0.01 to the progress.
    const float duration = _distance / std::max(m_fxData->m_speed, 0.001f);
    _curveCurrentProgress = 0;
    while (_curveCurrentProgress < 1)
    {
        co_await EndOfFrame();
        _curveCurrentProgress = duration > 0 ? std::min(_curveCurrentProgress + Clock::Current().DeltaTime() / duration, 1.0f) : 1;
    }
}

void FxBehaviour::FixedUpdate()
{
    if (!m_fxData)
        return;
    if (HasDestination())
    {
        const SceneObject* const body = DestinationBody();
        // A body is followed to where it is now; otherwise the position recorded at the start
        // serves. The zero vector is reached only with m_moveThrough, where Fly doesn't steer by
        // the target.
        const glm::vec3 target = body ? body->Position() : _destinationsPos.empty() ? glm::vec3(0) : _destinationsPos.front();
        if (_parentMode == FxParentMode::Thunder || _parentMode == FxParentMode::Tube)
            Grow(target);
        else
            Fly(target);
    }
    if (IsRunning())
        Clean();
}

void FxBehaviour::Grow(const glm::vec3& p_target)
{
    if (!_mesh)
        return;
    _mesh->SetSrc(_sourcePos);
    _mesh->SetDst(p_target);
    if (_mesh->CurvecurrentProgress() < 1)
        return;
    StartRoutine(_mesh->FadeTo(0, _mesh->m_fadingTime));
    DestinationReached();
}

void FxBehaviour::Fly(const glm::vec3& p_target)
{
    const FxStep& step = *m_fxData;
    const glm::vec3 place = Owner().Position();
    if (!step.m_moveThrough)
        _moveVector = p_target - place;
    const glm::vec3 move = Utils::Direction(_moveVector) * (step.m_speed * Clock::Current().DeltaTime());
    const float remaining = glm::distance(place, p_target);
    // Arrives one step early instead of overshooting: at speed 10 and 0.02 seconds, move is 0.2
    // metres long, so with m_closeRange 0.1 the effect jumps onto the target from 0.3 metres.
    if (!step.m_moveThrough && (remaining < MINMOVE || glm::length(move) >= remaining - step.m_closeRange))
    {
        Owner().SetPosition(p_target);
        DestinationReached();
        return;
    }
    // Without m_moveThrough, move serves only for the test above; the place on the arc comes from
    // the progress that Move advances.
    const glm::vec3 next = step.m_moveThrough ? place + move
                                              : SampleParabola(_sourcePos, p_target, _bendHeight, step.m_bendAngle, _curveCurrentProgress,
                                                               step.m_alignedToWorld);
    Owner().SetPosition(next);
    if (next != _lastPos)
        Owner().SetRotation(LookRotation(next - _lastPos));
    _lastPos = next;
}

ParameterPtr FxBehaviour::Hit(const Value& p_element)
{
    return NotificationParameter::Set({SequenceSystem::kHittenObject, Value(Value::List{p_element})});
}

void FxBehaviour::DestinationReached()
{
    // A copy of its own, because Init may replace m_fxData while Finish runs.
    const std::shared_ptr<const FxStep> step = m_fxData;
    const unsigned use = _uses;
    step->Finish(*m_sequence, Hit(_destinations.empty() ? Value() : _destinations.front()));
    // Finish may have ended the effect, and its pooled object may be in use again for the next one.
    if (!IsRunning() || use != _uses)
        return;
    if (SceneObject* const body = DestinationBody(); body && step->m_changeParentOnReach)
        Owner().SetParent(body);
    DropFirst(_destinationsPos);
    DropFirst(_destinationsSlot);
    DropFirst(_destinations);
}

void FxBehaviour::Clean()
{
    if (_cleaned || HasDestination())
        return;
    _cleaned = true;
    ScheduleDestroy();
}

void FxBehaviour::ScheduleDestroy()
{
    if (auto* const end = GetComponent<FXAutoDestroy>())
        end->ScheduleDestroy(m_fxData->m_delayDestroy);
}
} // namespace Quorvel
