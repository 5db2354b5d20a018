#include "presentation/camera/CameraZoom.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/util/DeviceUtils.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "presentation/camera/CameraFrame.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/input/InputSystem.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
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
constexpr float kWheelPixels = 150; ///< each frame in which the wheel turns zooms like a pinch of this many pixels
constexpr int kElastic = 2;         ///< units by which the player may zoom beyond the limits
constexpr float kClose = 0.1f;      ///< units; closer to the target, the zoom ends
constexpr float kApproach = 10;     ///< units per second for each unit between the size and its target; not used by SetZoom
constexpr float kNarrowAspect = 1.35f, kNarrowZoom = 1.15f;

bool AreTwoFingersDown()
{
    const auto isLifted = [](const Touch& p_touch)
    { return p_touch.m_phase == TouchPhase::Ended || p_touch.m_phase == TouchPhase::Canceled; };
    return Input::Touches().size() == 2 && std::ranges::none_of(Input::Touches(), isLifted);
}

/// Clamps a size to the limits, which p_elastic widens. In a scene too small for both limits, m_zoomInMax counts.
float Within(float p_zoom, int p_elastic)
{
    const auto nearest = static_cast<float>(GlobalDataManager::Data().m_zoomInMax - p_elastic);
    return std::max(nearest, std::min(p_zoom, CameraZoom::m_zoomOutMax + static_cast<float>(p_elastic)));
}
} // namespace

void CameraZoom::Awake()
{
    _camera = GetComponent<Camera>();
    _cameraPan = GetComponent<CameraPan>();
    mouseScreenPos = glm::vec2(_camera->PixelSize()) / 2.0f;
    if (!m_mapBounds)
        m_mapBounds = World::Current().FindComponent<MapBounds>();
    MeasureScene();
}

void CameraZoom::MeasureScene()
{
    _measuredScreen = _camera->PixelSize();
    const GlobalData& data = GlobalDataManager::Data();
    m_zoomOutMax = static_cast<float>(Quorvel::Utils::IsTablet() ? data.m_zoomOutMaxTablet : data.m_zoomOutMax);
    if (m_mapBounds && m_mapBounds->m_topLeft && m_mapBounds->m_bottomRight)
        m_zoomOutMax = std::min(m_zoomOutMax, ComputeMinOrthographicSize());
}

void CameraZoom::Start()
{
    m_zoomCurrent = _camera->m_orthographicSize;
    const SceneObject* const start = m_mapBounds ? m_mapBounds->m_cameraPos.Get() : nullptr;
    const CameraFrame* const frame = start ? start->GetComponent<CameraFrame>() : nullptr;
    if (frame && Session::State() == UserState::EditingPassive)
        m_zoomCurrent = frame->m_zoomOverride;
    InputSystem::AddController(*this, InputPriority::High);
}

void CameraZoom::OnDestroy()
{
    InputSystem::RemoveController(*this);
}

/// The largest size at which the picture still fits into the bounds.
float CameraZoom::ComputeMinOrthographicSize() const
{
    const glm::vec3 upLeft = m_mapBounds->m_topLeft->Position();
    const glm::vec3 downRight = m_mapBounds->m_bottomRight->Position();
    const glm::vec3 half = glm::vec3(downRight.x - upLeft.x, 0, upLeft.z - downRight.z) / 2.0f;
    const glm::vec2 covered(_camera->WorldToView(half) - _camera->WorldToView(-half));
    return _camera->m_orthographicSize * std::min(covered.x, covered.y);
}

void CameraZoom::OnPointerDown(bool)
{
    _pinched = false;
}

void CameraZoom::OnPointerUp(bool)
{
    // Otherwise CameraPan would take the end of a pinch for a tap.
    if (std::exchange(_pinched, false))
        InputSystem::Claim();
}

void CameraZoom::OnDrag(bool p_alreadyClaimed, const glm::vec3&)
{
    if (m_disableUserInteraction || _animated || p_alreadyClaimed || !Owner().IsActive() || Input::Touches().size() != 2)
        return;
    InputSystem::Claim();
    Zoom();
}

void CameraZoom::Zoom()
{
    const ::Popup* const popup = PopupSystem::CurrentPopupComponent();
    if (PopupSystem::DisplayingPopup() && !(popup && popup->m_enableZoom))
        return;
    mouseScreenPos = Input::MousePosition();
    float pixels = PinchedPixels();
    if (Input::Wheel() != 0)
        pixels = Input::Wheel() > 0 ? -kWheelPixels : kWheelPixels;
    m_zoomCurrent += static_cast<float>(_camera->PixelSize().y) / 30000 * pixels;
    m_zoomCurrent = Within(m_zoomCurrent, kElastic);
}

/// Follows a pinch, and returns by how many pixels its two fingers came closer since the last step.
float CameraZoom::PinchedPixels()
{
    const auto& touches = Input::Touches();
    const float before = _prevTouchDeltaMag;
    _prevTouchDeltaMag = 0;
    if (touches.size() != 2)
        return 0;
    mouseScreenPos = (touches[0].m_position + touches[1].m_position) / 2.0f;
    _prevTouchDeltaMag = glm::distance(touches[0].m_position, touches[1].m_position);
    _pinched = true;
    return before > 0 ? before - _prevTouchDeltaMag : 0;
}

void CameraZoom::SetZoom(float p_zoom, float p_animationTime, const AnimationCurve& p_curve)
{
    const glm::vec2 screen(_camera->PixelSize());
    m_zoomCurrent = screen.x / screen.y < kNarrowAspect ? p_zoom * kNarrowZoom : p_zoom;
    _animated = true;
    _animationZoomCurrentTime = 0;
    _animationZoomTotalTime = p_animationTime;
    _animationZoomOrigin = _camera->m_orthographicSize;
    _curve = p_curve;
    mouseScreenPos = screen / 2.0f;
}

void CameraZoom::Update()
{
    if (_camera->PixelSize() != _measuredScreen)
        MeasureScene();
    if (!AreTwoFingersDown())
        _prevTouchDeltaMag = 0; // the next pinch may begin at any distance
    if (Input::Wheel() == 0)
    {
        if (Input::Touches().size() <= 1)
            m_zoomCurrent = Within(m_zoomCurrent, 0);
    }
    else if (!m_disableUserInteraction && !_animated && !InputSystem::PointIsOverUI(Input::MousePosition()))
        Zoom();
    if (std::abs(_camera->m_orthographicSize - m_zoomCurrent) > kClose)
        AdvanceSize();
    else
        _animated = false;
    AudioGlobalEmitter::SetRTPCValue("Zoom", _camera->m_orthographicSize);
}

void CameraZoom::AdvanceSize()
{
    const glm::vec3 before = Map::MapPositionFromInput(mouseScreenPos);
    Approach();
    const glm::vec3 after = Map::MapPositionFromInput(mouseScreenPos);
    if (!_cameraPan)
        return;
    // Only a running pan uses this destination; otherwise the picture grows or shrinks around its middle.
    _cameraPan->SetDestination(Owner().Position() + glm::vec3(before.x - after.x, 0, before.z - after.z), false, 0);
    _cameraPan->ConstrainToBounds();
}

void CameraZoom::Approach()
{
    float& size = _camera->m_orthographicSize;
    const float seconds = Clock::Current().DeltaTime();
    if (!_animated)
    {
        size = glm::mix(size, m_zoomCurrent, std::min(1.0f, seconds * kApproach));
        if (std::abs(size - m_zoomCurrent) <= kClose)
            size = m_zoomCurrent;
        return;
    }
    _animationZoomCurrentTime += seconds;
    const bool ends = _animationZoomCurrentTime >= _animationZoomTotalTime;
    const float progress = ends ? 1 : _curve.Evaluate(_animationZoomCurrentTime / _animationZoomTotalTime);
    size = ends ? m_zoomCurrent : glm::mix(_animationZoomOrigin, m_zoomCurrent, std::clamp(progress, 0.0f, 1.0f));
    _animated = !ends;
}
