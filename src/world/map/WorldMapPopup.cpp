#include "world/map/WorldMapPopup.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/ScrollView.h"
#include "presentation/popup/PopupSystem.h"
#include "world/IBattle.h"
#include "world/Outpost.h"
#include "world/attack/ConfirmBattle.h"
#include "world/attack/ConfirmBattleDisplay.h"
#include "world/outpost/ConfirmOpenOutpost.h"
#include "world/outpost/OutpostShieldDisplay.h"
#include "world/outpost/PlayerDetailsDisplay.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace
{
constexpr const char* kChat = "Chat";
constexpr float kLeastZoom = 0.4f, kMostZoom = 1;
constexpr float kWheelStep = 300;       ///< each frame in which the wheel turns zooms like a pinch of this many pixels
constexpr float kZoomPerPixel = 900000; ///< finger movement times screen height, in pixels, that changes the zoom by 1
constexpr float kZoomSpeed = 20;        ///< share of the remaining distance per second, like kGlideSpeed
constexpr float kGlideSpeed = 5;
constexpr float kPopupRoom = 200; ///< units between a marker and the middle of the screen, as room for the popup
constexpr float kMargin = 12;     ///< units between a popup and the edges of the screen, except the upper one
constexpr float kUserBar = 96;    ///< units at the top of the screen that belong to the player's balances

std::vector<Touch> FingersDown()
{
    std::vector<Touch> touches = Input::Touches();
    std::erase_if(touches,
                  [](const Touch& p_each) { return p_each.m_phase == TouchPhase::Ended || p_each.m_phase == TouchPhase::Canceled; });
    return touches;
}

/// How far the span from p_low to p_high must move to lie between p_least and p_most. It should be short enough to fit.
float WayInside(float p_low, float p_high, float p_least, float p_most)
{
    return p_high > p_most ? p_most - p_high : std::max(p_least - p_low, 0.0f);
}
} // namespace

void WorldMapPopup::Awake()
{
    _instance = this;
    _scroll = GetComponent<ScrollView>();
    _scaleCurrent = m_map ? m_map->Owner().LocalScale().x : 1;
    ShowRefill();
    NotificationSystem::Subscribe(this);
}

void WorldMapPopup::ShowRefill() const
{
    if (!m_refillContainer)
        return;
    auto* const place = Instantiate(*Assets::LoadTemplate("UIRefill"), &m_refillContainer->Owner()).GetComponent<RectTransform>();
    place->SetAnchors({1, 0}, {1, 0});
    place->SetPivot({1, 0});
    place->SetAnchoredPosition({0, 0});
}

// --- Moving and zooming ---

glm::vec2 WorldMapPopup::ToMap(const glm::vec2& p_screenPoint) const
{
    return m_map->ScreenPointToLocal(p_screenPoint).value_or(glm::vec2(0));
}

void WorldMapPopup::Zoom()
{
    if (!m_map || (PopupSystem::DisplayingPopup() && !PopupSystem::PopupDisplayed(kChat)))
        return;
    _wasMoved = true;
    _mouseScreenPos = Input::MousePosition();
    float delta = 0, distance = 0;
    if (const auto fingers = FingersDown(); fingers.size() == 2)
    {
        distance = glm::distance(fingers[0].m_position, fingers[1].m_position);
        delta = _prevTouchDeltaMag > 0 ? _prevTouchDeltaMag - distance : 0;
        _mouseScreenPos = (fingers[0].m_position + fingers[1].m_position) * 0.5f;
    }
    _prevTouchDeltaMag = distance;
    if (const float wheel = Input::Wheel(); wheel != 0)
        delta = wheel > 0 ? -kWheelStep : kWheelStep;
    _scaleCurrent = glm::clamp(_scaleCurrent - static_cast<float>(Graphics::Size().y) / kZoomPerPixel * delta, kLeastZoom, kMostZoom);
    _posOrigin = ToMap(_mouseScreenPos);
}

void WorldMapPopup::ScaleMap()
{
    constexpr float kClose = 0.001f;
    SceneObject& map = m_map->Owner();
    const float share = std::min(kZoomSpeed * Clock::Current().DeltaTime(), 1.0f);
    float scale = glm::mix(map.LocalScale().x, _scaleCurrent, share);
    if (std::abs(scale - _scaleCurrent) <= kClose)
        scale = _scaleCurrent;
    map.SetLocalScale(glm::vec3(scale));
    // The same point of the map stays under the fingers.
    m_map->SetAnchoredPosition(_posOrigin * scale);
    m_map->SetAnchoredPosition(ToMap(_mouseScreenPos) * scale);
}

void WorldMapPopup::Glide()
{
    constexpr float kClose = 0.1f;
    const glm::vec2 from = m_map->AnchoredPosition();
    // At the map's edge, the view stops it before the target, and the glide ends.
    const bool isHeld = glm::distance(from, _transitionFrom) < kClose * 0.1f;
    _transitionFrom = from;
    const glm::vec2 to = glm::mix(from, _transitionPosition, std::min(kGlideSpeed * Clock::Current().DeltaTime(), 1.0f));
    m_map->SetAnchoredPosition(to);
    _transition = !isHeld && glm::distance(to, _transitionPosition) > kClose;
}

void WorldMapPopup::Update()
{
    constexpr float kClose = 0.001f;
    if (!m_map)
        return;
    FollowFingers();
    if (Input::Wheel() != 0)
        Zoom();
    if (std::abs(m_map->Owner().LocalScale().x - _scaleCurrent) > kClose)
        ScaleMap();
    // Without a time step, Glide would take the map for stopped. Under a finger the map stands still, so that a tap hits its marker.
    else if (_transition && Clock::Current().DeltaTime() > 0 && !IsHeld())
        Glide();
}

bool WorldMapPopup::IsHeld()
{
    return Input::MouseButton(0); // also while any finger is down
}

void WorldMapPopup::AnimatePosition(const glm::vec2& p_destination)
{
    if (!_instance || !_instance->m_map || !_instance->m_canvas)
        return;
    const glm::vec2 scale(_instance->m_map->Owner().LocalScale());
    const float hidden = _instance->m_map->Size().x * scale.x - _instance->m_canvas->GetRect().Size().x;
    // Negative when the whole width is visible. The order of the comparisons matters then.
    const float bound = std::trunc(hidden * 0.5f);
    const float wish = p_destination.x * scale.x;
    _instance->_transitionPosition.x = std::trunc(wish < -bound ? -bound : wish > bound ? bound : wish);
    _instance->_transitionPosition.y = std::trunc(p_destination.y * scale.y);
    _instance->_transitionFrom = glm::vec2(INFINITY);
    _instance->_transition = true;
    if (_instance->_scroll)
        _instance->_scroll->m_velocity = glm::vec2(0);
}

void WorldMapPopup::StopGlideTo(const glm::vec2& p_place)
{
    constexpr float kClose = 2; // units; a glide stops at whole ones
    if (_instance && glm::distance(_instance->_transitionPosition, p_place) < kClose)
        _instance->StopTransition();
}

// --- Fingers ---

bool WorldMapPopup::IsInPopup(const glm::vec2& p_point) const
{
    const auto* const rect = _popup ? _popup->GetComponent<RectTransform>() : nullptr;
    return rect && rect->ContainsScreenPoint(p_point);
}

/// Lets the map be dragged only with a single finger. Called in each frame, because the map gets no events for fingers on its markers.
void WorldMapPopup::FollowFingers()
{
    const bool areTwo = FingersDown().size() >= 2;
    if (_scroll)
        _scroll->m_horizontal = _scroll->m_vertical = !areTwo;
    if (!areTwo)
        _prevTouchDeltaMag = 0;
}

void WorldMapPopup::OnPointerDown(const PointerEvent& p_event)
{
    _drag = false;
    if (!IsInPopup(p_event.m_position) && !p_event.m_isSecondTap)
        ClosePoiPopup();
}

void WorldMapPopup::OnDrag(const PointerEvent& p_event)
{
    _drag = _wasMoved = true;
    _transition = false;
    if (!IsInPopup(p_event.m_pressPosition))
        ClosePoiPopup();
    if (FingersDown().size() == 2)
        Zoom();
}

void WorldMapPopup::OnPointerUp(const PointerEvent&)
{
    if (!_drag)
        PopupSystem::ClosePopup(kChat);
}

// --- The popup beside a marker ---

void WorldMapPopup::HandleEvent(const BackButtonEvent& p_event)
{
    if (_popup && p_event.Take())
        ClosePopup();
}

void WorldMapPopup::CloseAll()
{
    ClosePoiPopup();
    StopTransition();
}

void WorldMapPopup::ClosePoiPopup()
{
    NotificationSystem::Publish(WorldMapDismissPopupEvent());
}

void WorldMapPopup::ClosePopup()
{
    Destroy(_popup.Get());
    _popup = nullptr;
    _battle = nullptr;
}

SceneObject* WorldMapPopup::OpenPopup(const std::shared_ptr<SceneObject>& p_template)
{
    AudioGlobalEmitter::PostEvent("UI_Generic_Light");
    ClosePoiPopup();
    if (!_instance || !p_template || !_instance->m_popupRoot)
        return nullptr;
    SceneObject& popup = Instantiate(*p_template, &_instance->m_popupRoot->Owner());
    _instance->_popup = popup;
    return &popup;
}

void WorldMapPopup::Place(SceneObject& p_marker, int p_offset)
{
    const SceneObject& slot = p_marker.Parent() ? *p_marker.Parent() : p_marker;
    const glm::vec2 place(m_popupRoot->Owner().ToLocal(slot.Position()));
    if (m_map && slot.IsChildOf(m_map->Owner()))
    {
        _wasMoved = true; // the player has chosen this place, even if the popup closes at once
        AnimatePosition({-place.x, -place.y - kPopupRoom / m_map->Owner().LocalScale().y});
    }
    else
        StandAlone();
    _popupPlace = place + glm::vec2(0, p_offset);
    HoldPopup();
    NotificationSystem::Publish(WorldMapPopupEvent());
}

/// For a popup that wasn't opened from the map: stops the glide and hides the popup's tail, which would point at the map.
void WorldMapPopup::StandAlone()
{
    StopTransition();
    if (SceneObject* const tail = _popup->Find("Tail"))
        tail->SetActive(false);
}

void WorldMapPopup::HoldPopup() const
{
    auto* const rect = _popup ? _popup->GetComponent<RectTransform>() : nullptr;
    if (!rect || !m_canvas || !m_map)
        return;
    const float shrunk = m_map->Owner().LocalScale().x;
    _popup->SetLocalScale(glm::vec3(1 / shrunk));
    _popup->SetLocalPosition({_popupPlace, 0});
    const float pixels = m_canvas->ScaleFactor();
    const Rect popup = rect->ScreenRect(), screen = m_canvas->GetRect().ScreenRect();
    const glm::vec2 way(WayInside(popup.m_min.x, popup.Max().x, screen.m_min.x + kMargin * pixels, screen.Max().x - kMargin * pixels),
                        WayInside(popup.m_min.y, popup.Max().y, screen.m_min.y + kMargin * pixels, screen.Max().y - kUserBar * pixels));
    _popup->SetLocalPosition({_popupPlace + way / (pixels * shrunk), 0});
}

void WorldMapPopup::LateUpdate()
{
    HoldPopup();
}

void WorldMapPopup::OpenConfirmBattle(SceneObject& p_marker, const std::string& p_id, const std::shared_ptr<IBattle>& p_battle,
                                      int p_offset, bool p_canAttack)
{
    SceneObject* const popup = OpenPopup(_instance ? _instance->m_confirmBattle : nullptr);
    if (!popup)
        return;
    _instance->_battle = p_battle;
    if (auto* const launch = popup->GetComponent<ConfirmBattle>())
        launch->SetBattle(p_id, p_battle);
    if (auto* const display = popup->GetComponent<ConfirmBattleDisplay>())
        display->SetBattle(p_battle, p_canAttack);
    _instance->Place(p_marker, p_offset);
}

void WorldMapPopup::OpenConfirmOutpost(SceneObject& p_marker, const std::shared_ptr<Outpost>& p_outpost, int p_offset)
{
    SceneObject* const popup = OpenPopup(_instance ? _instance->m_confirmOpenOutpost : nullptr);
    if (!popup)
        return;
    if (auto* const display = popup->GetComponent<ConfirmOpenOutpost>())
        display->SetOutpost(p_outpost);
    _instance->Place(p_marker, p_offset);
}

void WorldMapPopup::OpenShieldInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<Outpost>& p_outpost)
{
    SceneObject* const popup = OpenPopup(_instance ? _instance->m_shieldInfo : nullptr);
    if (!popup)
        return;
    if (auto* const display = popup->GetComponent<OutpostShieldDisplay>())
        display->SetOutpost(p_outpost);
    _instance->Place(p_marker, p_offset);
}

void WorldMapPopup::OpenPlayerInfo(SceneObject& p_marker, int p_offset, const std::shared_ptr<LeagueEntry>& p_entry)
{
    SceneObject* const popup = OpenPopup(_instance ? _instance->m_leagueEntryDetails : nullptr);
    if (!popup)
        return;
    if (auto* const display = popup->GetComponent<PlayerDetailsDisplay>())
        display->SetPlayer(p_entry);
    _instance->Place(p_marker, p_offset);
}
