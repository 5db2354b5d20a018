#include "world/map/ClearOfButtons.h"

#include "engine/object/Clock.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/Button.h"
#include "world/map/BattleDisplay.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/OpenOutpost.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace
{
/// How many markers lie below buttons once all have moved so far.
std::ptrdiff_t Covered(const std::vector<Rect>& p_markers, const std::vector<Rect>& p_buttons, const glm::vec2& p_way)
{
    return std::ranges::count_if(p_markers,
                                 [&](const Rect& p_marker)
                                 {
                                     const Rect moved{p_marker.m_min + p_way, p_marker.m_size};
                                     return std::ranges::any_of(p_buttons, [&](const Rect& p_button) { return moved.Overlaps(p_button); });
                                 });
}
} // namespace

/// The signs over the camp's buildings lie behind the map.
std::vector<Rect> ClearOfButtons::Buttons() const
{
    std::vector<Rect> buttons;
    for (const auto& button : World::Current().FindComponents<Button>())
    {
        const auto* const rect = button->GetComponent<RectTransform>();
        const Canvas* const canvas = rect ? rect->GetCanvas() : nullptr;
        if (canvas && canvas->m_mode != CanvasMode::World && !button->Owner().IsChildOf(m_map->Owner()))
            buttons.push_back(rect->ScreenRect());
    }
    return buttons;
}

std::vector<Rect> ClearOfButtons::Markers() const
{
    std::vector<Rect> markers;
    const auto add = [&](const Ref<Image>& p_picture)
    {
        if (p_picture)
            markers.push_back(p_picture->GetComponent<RectTransform>()->ScreenRect());
    };
    for (const auto& battle : m_slots->GetComponentsInChildren<BattleDisplay>())
        add(battle->m_image);
    for (const auto& outpost : m_slots->GetComponentsInChildren<OpenOutpost>())
        add(outpost->m_image);
    return markers;
}

std::optional<glm::vec2> ClearOfButtons::NextBattle() const
{
    for (const auto& battle : m_slots->GetComponentsInChildren<BattleDisplay>())
        if (const glm::vec2 middle = battle->GetComponent<RectTransform>()->ScreenRect().Center();
            battle->IsCampaign() && m_map->ParentRect()->ContainsScreenPoint(middle))
            return middle;
    return {};
}

glm::vec2 ClearOfButtons::WayOut() const
{
    constexpr int kSteps = 15, kDirections = 24;
    constexpr float kStep = 20; ///< units
    constexpr float kGap = 4;   ///< units, for the map stops at whole ones
    const float pixels = m_map->GetCanvas()->ScaleFactor();
    std::vector<Rect> buttons = Buttons();
    for (Rect& button : buttons)
        button = button.Grown(kGap * pixels);
    const std::vector<Rect> markers = Markers();
    const std::optional<glm::vec2> next = NextBattle();
    const Rect map = m_map->ScreenRect(), view = m_map->ParentRect()->ScreenRect();
    const glm::vec2 least = glm::min(view.Max() - map.Max(), glm::vec2(0)), most = glm::max(view.m_min - map.m_min, glm::vec2(0));
    glm::vec2 best(0);
    std::ptrdiff_t fewest = Covered(markers, buttons, best);
    for (int i = 0; i < kSteps * kDirections && fewest > 0; ++i)
    {
        const float angle = 6.2832f * static_cast<float>(i % kDirections) / kDirections;
        const float length = kStep * static_cast<float>(1 + i / kDirections) * pixels;
        const glm::vec2 way = glm::vec2(std::cos(angle), std::sin(angle)) * length;
        if (glm::clamp(way, least, most) != way || (next && !view.Contains(*next + way)))
            continue;
        if (const std::ptrdiff_t covered = Covered(markers, buttons, way); covered < fewest)
        {
            fewest = covered;
            best = way;
        }
    }
    return best;
}

void ClearOfButtons::MakeRoom() const
{
    if (const glm::vec2 way = WayOut(); way != glm::vec2(0))
        WorldMapPopup::AnimatePosition((m_map->AnchoredPosition() + way / m_map->GetCanvas()->ScaleFactor()) /
                                       m_map->Owner().LocalScale().x);
}

bool ClearOfButtons::IsAtRest()
{
    constexpr float kStill = 0.05f; ///< units in a frame
    const glm::vec3 place(m_map->AnchoredPosition(), m_map->Owner().LocalScale().x * m_map->Size().x);
    const bool isStill = glm::distance(place, _place) < kStill && !WorldMapPopup::IsGliding() && !WorldMapPopup::IsHeld();
    _place = place;
    _rest = isStill ? _rest + Clock::Current().DeltaTime() : 0;
    if (_rest < m_patience)
        return false;
    _rest = 0; // markers come and go
    return true;
}

void ClearOfButtons::LateUpdate()
{
    if (m_map && m_slots && IsAtRest() && !(m_popups && m_popups->ChildCount() > 0))
        MakeRoom();
}
