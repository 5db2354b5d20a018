/*
 * Drags and scripts set _destination, Update moves the camera towards it and corrects the view to
 * the bounds, and LateUpdate measures the resulting speed or lets the camera glide on. A scripted
 * move, marked by _overrideMove, goes first: drags are ignored and the inertia is reset in each
 * frame until it ends. Awake has to fetch the camera before the corners of the view can be
 * measured.
 */
#include "presentation/camera/CameraPan.h"

#include "battle/flow/BattleSystem.h"
#include "battle/map/MapArea.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "presentation/input/InputSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "world/Map.h"
#include "world/MapBounds.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

namespace
{
constexpr float kGlideRate = 60;       ///< steps per second; a glide's speed is stored in units per step
constexpr float kSlowestGlide = 0.01f; ///< units per step
constexpr float kSpeedMemory = 0.1f;   ///< seconds over which a drag's speed is averaged
constexpr float kLongestTap = 1;       ///< units that the camera may move during a tap

/// How far the view must move back along one axis. A view that is larger than the bounds must contain them; a smaller one must lie inside.
float Overhang(float p_boundsMin, float p_boundsMax, float p_viewMin, float p_viewMax)
{
    // Bounds 0 to 100 and a view from 85 to 105 leave a room of 80; below is 85 - 80 = 5 and above
    // is 0, so the view moves back by 5. If the view is larger, room is 0 and its edges must reach
    // those of the bounds.
    const float room = std::max(0.0f, (p_boundsMax - p_boundsMin) - (p_viewMax - p_viewMin));
    const float below = std::max(0.0f, p_viewMin - room - p_boundsMin);
    const float above = std::max(0.0f, p_boundsMax - p_viewMax - room);
    return below - above;
}
} // namespace

void CameraPan::Awake()
{
    _camera = GetComponent<Camera>();
    UpdateMapBounds();
}

void CameraPan::Start()
{
    ConstrainToBounds();
    InputSystem::AddController(*this, InputPriority::Lowest);
}

void CameraPan::OnDestroy()
{
    InputSystem::RemoveController(*this);
}

void CameraPan::UpdateMapBounds()
{
    if (!m_mapBounds)
        m_mapBounds = World::Current().FindComponent<MapBounds>();
    _hasBounds = m_mapBounds && m_mapBounds->m_topLeft && m_mapBounds->m_bottomRight;
    if (!_hasBounds)
        return Log::Error("{}: the scene has no MapBounds with two corners", Owner().Path());
    const glm::vec3 upLeft = m_mapBounds->m_topLeft->Position();
    const glm::vec3 downRight = m_mapBounds->m_bottomRight->Position();
    // The upper left corner has the least x but the greatest z, so each limit takes one coordinate
    // from either corner. The y of these vectors holds z.
    _boundsMin = {upLeft.x, downRight.z};
    _boundsMax = {downRight.x, upLeft.z};

    const bool attacks = Session::State() == UserState::PlayingActive;
    const bool seesAttack = attacks || Session::State() == UserState::WatchingReplay;
    if (const auto& start = seesAttack ? m_mapBounds->m_cameraPosOpponent : m_mapBounds->m_cameraPos)
        Owner().SetPosition(start->Position());
    // A running scripted move keeps its goal.
    if (!_overrideMove)
        _destination = Owner().Position();
    if (attacks)
        m_disableUserInteraction = true;
}

glm::vec3 CameraPan::GroundAt(const glm::vec2& p_viewPoint) const
{
    return Map::MapPositionFromInput(p_viewPoint * glm::vec2(_camera->PixelSize()));
}

bool CameraPan::ConstrainToBounds()
{
    const BattleStatus battle = BattleSystem::Status();
    // Before the landing of an attack the view may lie outside the bounds. Once
    // m_disableUserInteraction is cleared or the battle moves on, the next Update pulls it in.
    const bool isOpening = Session::State() == UserState::PlayingActive && m_disableUserInteraction &&
                           (battle == BattleStatus::NoBattle || battle == BattleStatus::WaitingLanding);
    if (!_hasBounds || !_camera || isOpening)
        return false;
    const glm::vec3 min = BottomLeft(), max = TopRight();
    const glm::vec3 offset(Overhang(_boundsMin.x, _boundsMax.x, min.x, max.x), 0, Overhang(_boundsMin.y, _boundsMax.y, min.z, max.z));
    // An exact comparison is enough, because Overhang clamps to a true 0 inside the bounds.
    if (offset == glm::vec3(0))
        return false;
    Owner().SetPosition(Owner().Position() - offset);
    return true;
}

Rect CameraPan::Reach() const
{
    if (!_hasBounds || !_camera)
        return {};
    const glm::vec3 min = BottomLeft(), max = TopRight();
    // For bounds 0 to 100 and a view from 30 to 50, the moves go from -30 to 50. With a view
    // larger than the bounds low exceeds high, hence the sorting below.
    const glm::vec2 low = _boundsMin - glm::vec2(min.x, min.z), high = _boundsMax - glm::vec2(max.x, max.z);
    return {glm::min(low, high), glm::abs(high - low)};
}

void CameraPan::SetDestination(const glm::vec3& p_position, bool p_override, float p_time, std::optional<AnimationCurve> p_curve)
{
    if (_overrideMove && !p_override)
        return;
    _destination = p_position;
    _overrideMoveTotalTime = p_time;
    if (!p_override)
        return;
    _overrideMove = true;
    _isTouched = false;
    _overrideMoveCurrentTime = 0;
    // A move that replaces a running one starts from wherever the camera is now.
    _overrideMoveOriginPos = Owner().Position();
    _curve = std::move(p_curve);
}

void CameraPan::OnPointerDown(bool)
{
    _originPos = Owner().Position();
    _windowAtPress = PopupSystem::CurrentPopup();
    _dragInit = false;
    MapArea::CleanPopup();
    // Putting a finger down stops a glide.
    ReinitInertia();
}

void CameraPan::OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition)
{
    if (m_disableUserInteraction || !Owner().IsActive() || Input::Touches().size() > 1 || _overrideMove || p_alreadyClaimed)
        return;
    // The origin changes when a second finger came and went: a new drag begins then.
    if (const glm::vec2 origin(p_clickOriginPosition); !_dragInit || origin != _dragOrigin)
        BeginDrag(origin);
    // If the ground at x = 10 was grabbed and the finger is now over x = 7, the camera must go 3
    // further. This starts from the present position each time, so the lag of the camera doesn't
    // add up.
    _destination = Owner().Position() + _dragBeginPosition - Map::MapPositionFromInput(Input::MousePosition());
}

void CameraPan::BeginDrag(const glm::vec2& p_origin)
{
    _dragInit = true;
    _dragOrigin = p_origin;
    _dragBeginPosition = Map::MapPositionFromInput(p_origin);
    // Otherwise Update would pull the camera towards an old target.
    _destination = Owner().Position();
    if (!m_inertia)
        return;
    _dragInitiated = true;
    _prevPosition = Owner().Position();
    _velocity = glm::vec3(0);
}

void CameraPan::OnPointerUp(bool p_alreadyClaimed)
{
    // Measures the camera's way, not the finger's: a press that never became a pan counts as a
    // tap, however far the finger went.
    const bool isTap = !_dragInit || glm::distance(Owner().Position(), _originPos) < kLongestTap;
    // A window that opened while the finger was down stays open.
    if (!p_alreadyClaimed && isTap && !EventSystem::IsSecondTap() && _windowAtPress == PopupSystem::CurrentPopup())
        PopupSystem::CloseAllPopups();
    _dragInit = false;
}

void CameraPan::Update()
{
    _isTouched |= Input::MouseButton(0);
    // At 60 frames per second a drag covers 40 / 60, about two thirds, of the remaining way per
    // frame. The cap of 1 prevents overshooting in frames longer than 1/40 s.
    if (_overrideMove)
        AdvanceOverride();
    else if (_dragInit)
        Owner().SetPosition(glm::mix(Owner().Position(), _destination, std::min(1.0f, Clock::Current().DeltaTime() * _speed)));
    // At the edge a drag gives up its target, while a scripted move keeps its own.
    if (ConstrainToBounds() && !_overrideMove)
        _destination = Owner().Position();
}

void CameraPan::AdvanceOverride()
{
    // A time of 0 counts as finished, which also avoids the division.
    float progress = _overrideMoveTotalTime > 0 ? _overrideMoveCurrentTime / _overrideMoveTotalTime : 1;
    if (_curve)
        progress = _curve->Evaluate(progress);
    Owner().SetPosition(glm::mix(_overrideMoveOriginPos, _destination, std::clamp(progress, 0.0f, 1.0f)));
    _overrideMoveCurrentTime += Clock::Current().DeltaTime();
    if (_overrideMoveCurrentTime < _overrideMoveTotalTime)
        return;
    _overrideMove = false;
    // Arrives exactly, even if the curve doesn't end at 1.
    Owner().SetPosition(_destination);
}

void CameraPan::ReinitInertia()
{
    if (!m_inertia)
        return;
    _velocity = glm::vec3(0);
    _prevPosition = Owner().Position();
    _dragInitiated = false;
    // LateUpdate calls this during scripted moves too, whose goal must survive.
    if (!_overrideMove)
        _destination = Owner().Position();
}

void CameraPan::LateUpdate()
{
    if (_overrideMove)
        return ReinitInertia();
    // Unscaled, so a glide doesn't depend on the game's speed. A frame of 0 seconds has to leave
    // before the division below.
    const float seconds = Clock::Current().UnscaledDeltaTime();
    if (!m_inertia || seconds <= 0)
        return;
    if (_dragInit && _dragInitiated)
    {
        const glm::vec3 speed = (Owner().Position() - _prevPosition) / seconds;
        // At 60 frames per second the old value keeps about 85 percent. A finger that rests before
        // lifting thus lets the speed fade, and there is little or no glide.
        _velocity = glm::mix(speed * m_velocityIncreaseCoef, _velocity, std::exp(-seconds / kSpeedMemory));
    }
    else if (_dragInitiated && _velocity != glm::vec3(0))
        Glide(seconds);
    _prevPosition = Owner().Position();
}

void CameraPan::Glide(float p_seconds)
{
    const auto slowed = [&](float p_speed)
    {
        // With the default rate, half a second leaves about 37 percent, however many frames it
        // took.
        const float speed = p_speed * std::pow(m_decelerationRate, p_seconds);
        return std::abs(speed) < kSlowestGlide ? 0 : speed;
    };
    // The y component is dropped, so a glide never changes the camera's height.
    const glm::vec3 before = std::exchange(_velocity, {slowed(_velocity.x), 0, slowed(_velocity.z)});
    if (_velocity == glm::vec3(0))
        return;
    // With the mean of both speeds, the glide is as long at every frame rate.
    Owner().SetPosition(Owner().Position() + (before + _velocity) * (0.5f * p_seconds * kGlideRate));
    // Update has already run in this frame, so the glide must check the bounds itself.
    ConstrainToBounds();
}
