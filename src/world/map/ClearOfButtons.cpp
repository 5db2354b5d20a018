/*
 * Looks for a better place for the map in steps that LateUpdate goes through. IsAtRest must have
 * counted enough quiet time and IsWindowOpen must find nothing before MakeRoom may act. MakeRoom
 * takes the covers from MarkerNames, lets WayOut choose a shift, and starts the glide through
 * WorldMapPopup. _goal remembers that glide, so that its end isn't taken for a new reason to move.
 */
#include "world/map/ClearOfButtons.h"

#include "engine/object/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "presentation/camera/ClearView.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/map/BattleDisplay.h"
#include "world/map/MarkerNames.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/OpenOutpost.h"

#include <glm/geometric.hpp>
#include <utility>

std::vector<Rect> ClearOfButtons::Markers() const
{
    std::vector<Rect> markers;
    const auto add = [&](const SceneObject& p_marker)
    {
        for (const auto& picture : p_marker.GetComponentsInChildren<Image>())
            if (picture->IsRunning() && picture->m_color.a > 0)
                markers.push_back(picture->GetRect().ScreenRect());
    };
    for (const auto& battle : m_map->Owner().GetComponentsInChildren<BattleDisplay>())
        add(battle->Owner());
    for (const auto& outpost : m_map->Owner().GetComponentsInChildren<OpenOutpost>())
        add(outpost->Owner());
    return markers;
}

glm::vec2 ClearOfButtons::Kept() const
{
    const Rect view = m_map->ParentRect()->ScreenRect();
    for (const auto& battle : m_slots->GetComponentsInChildren<BattleDisplay>())
        if (const glm::vec2 middle = battle->GetComponent<RectTransform>()->ScreenRect().Center();
            battle->IsCampaign() && view.Contains(middle))
            return middle;
    return view.Center();
}

glm::vec2 ClearOfButtons::WayOut(const std::vector<Rect>& p_covers) const
{
    constexpr float kReach = 0.25f; ///< how far a move may take Kept() from the view's middle, as part of the view's size
    const std::vector<Rect> markers = Markers();
    const Rect map = m_map->ScreenRect(), view = m_map->ParentRect()->ScreenRect();
    const glm::vec2 toMiddle = view.Center() - Kept(), reach = view.m_size * kReach;
    // A shift may neither uncover the map's edge nor take Kept() too far, and 0 stays in the range
    // even when Kept() is far off already. For a view from 0 to 1000, a map from -200 to 1300, and
    // Kept() in the middle, least is max(-300, -250) = -250 and most is min(200, 250) = 200.
    const glm::vec2 least = glm::min(glm::max(view.Max() - map.Max(), toMiddle - reach), glm::vec2(0));
    const glm::vec2 most = glm::max(glm::min(view.m_min - map.m_min, toMiddle + reach), glm::vec2(0));
    return ClearView::WayOut([&](const glm::vec2& p_way) { return ClearView::CountCovered(markers, p_covers, p_way); }, least, most,
                             m_map->GetCanvas()->ScaleFactor());
}

void ClearOfButtons::MakeRoom()
{
    constexpr float kClose = 2; ///< units; the map stops at whole ones
    const auto* const names = m_slots->GetComponent<MarkerNames>();
    if (!names || std::exchange(_looks, names->Looks()) == names->Looks())
        return; // nothing has changed since the last check
    const glm::vec2 place = m_map->AnchoredPosition();
    if (glm::distance(std::exchange(_goal, glm::vec2(INFINITY)), place) < kClose)
        return; // this component has just moved the map here; another step would lead too far
    if (const glm::vec2 way = WayOut(names->Covers()); way != glm::vec2(0))
    {
        // WayOut answers in pixels, but AnchoredPosition() counts units of the canvas: at a scale
        // factor of 2, 60 pixels are 30 units. _goal isn't divided by the map's scale, because the
        // next check compares it with AnchoredPosition().
        _goal = place + way / m_map->GetCanvas()->ScaleFactor();
        WorldMapPopup::AnimatePosition(_goal / m_map->Owner().LocalScale().x);
    }
}

bool ClearOfButtons::IsAtRest()
{
    constexpr float kStill = 0.05f; ///< units per frame
    // The width as third coordinate makes a zoom count as movement, even if the position stays the
    // same.
    const glm::vec3 place(m_map->AnchoredPosition(), m_map->Owner().LocalScale().x * m_map->Size().x);
    const bool isStill = glm::distance(place, _place) < kStill && !WorldMapPopup::IsGliding() && !WorldMapPopup::IsHeld();
    _place = place;
    _rest = isStill ? _rest + Clock::Current().DeltaTime() : 0;
    return _rest >= m_patience;
}

bool ClearOfButtons::IsWindowOpen() const
{
    return PopupSystem::DisplayingBlockingPopup() || (m_popups && m_popups->ChildCount() > 0);
}

void ClearOfButtons::LateUpdate()
{
    // IsAtRest stands before IsWindowOpen, so that the time goes on counting under an open window.
    if (WorldMapPopup::WasMoved() && Session::UserCurrent()->IsTutorialDone())
        WorldMapPopup::StopGlideTo(std::exchange(_goal, glm::vec2(INFINITY))); // ends its own glide, which the mouse wheel doesn't end
    else if (m_map && m_slots && IsAtRest() && !IsWindowOpen())
        MakeRoom();
}
