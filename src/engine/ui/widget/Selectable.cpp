/*
 * Keeps track of whether a control can be used and shows its state. The pointer handlers only set
 * flags; LateUpdate reads them through State(), moves the press in or out, and then fades the tint
 * or swaps the sprite. The free scale and the normal sprite are remembered, because the press and
 * the swap write over them. OnDisable has to end a press itself, without a fade.
 */
#include "engine/ui/widget/Selectable.h"

#include "engine/object/Clock.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasGroup.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace
{
/// The smallest scale around the pivot, at most 1, at which the rectangle contains this point.
float LeastScaleAround(const RectTransform& p_rect, const glm::vec2& p_screenPoint)
{
    constexpr float kRounding = 0.002f;
    const Rect rect = p_rect.LocalRect();
    const glm::vec2 point = p_rect.ScreenPointToLocal(p_screenPoint).value_or(glm::vec2(0));
    float least = 0;
    // The pivot is the origin, so the point divided by the edge on its side is the scale at which
    // that edge just reaches it: an edge at 50 and a press at 40 give 0.8, with kRounding 0.802.
    // An edge at 0 stays there at any scale and is left out.
    for (const int axis : {0, 1})
        if (const float edge = point[axis] < 0 ? rect.m_min[axis] : rect.Max()[axis]; edge != 0)
            least = std::max(least, point[axis] / edge);
    return std::min(least + kRounding, 1.0f);
}
} // namespace

bool Selectable::CanBeUsed() const
{
    return m_interactable && IsRunning() && CanvasGroup::IsInteractable(Owner());
}

bool Selectable::IsSelected() const
{
    return EventSystem::Selected() == &Owner();
}

SelectableState Selectable::State() const
{
    if (!CanBeUsed())
        return SelectableState::Disabled;
    if (_pressed && _touched)
        return SelectableState::Pressed;
    return IsSelected() ? SelectableState::Selected : SelectableState::Normal;
}

Graphic* Selectable::TargetGraphic() const
{
    return m_targetGraphic ? m_targetGraphic.Get() : GetComponent<Graphic>();
}

void Selectable::OnPointerDown(const PointerEvent& p_event)
{
    // A press on a disabled control doesn't count later, even if the control becomes usable under
    // the finger.
    _pressed = CanBeUsed();
    _leastScale = LeastScaleAround(GetRect(), p_event.m_position);
}

void Selectable::OnPointerUp(const PointerEvent&)
{
    _pressed = false;
}
void Selectable::OnPointerEnter(const PointerEvent&)
{
    _touched = true;
}
void Selectable::OnPointerExit(const PointerEvent&)
{
    _touched = false;
}

void Selectable::OnDisable()
{
    _pressed = _touched = _shown = false;
    // A whole fade duration takes _press to 0 in one step, which restores the free scale.
    ShowPress(m_fadeDuration);
}

void Selectable::LateUpdate()
{
    // Shows the first state at once; only later changes fade.
    const float seconds = _shown ? Clock::Current().UnscaledDeltaTime() : m_fadeDuration;
    _shown = true;
    ShowPress(seconds);
    // The arrays below must keep the order of SelectableState.
    const auto state = static_cast<std::size_t>(State());
    if (m_transition == Transition::ColorTint)
        ShowColor(std::array{Color(), m_pressedColor, m_selectedColor, m_disabledColor}[state], seconds);
    else if (m_transition == Transition::SpriteSwap)
        ShowSprite(std::array<std::shared_ptr<Sprite>, 4>{nullptr, m_pressedSprite, m_selectedSprite, m_disabledSprite}[state]);
}

void Selectable::ShowPress(float p_seconds)
{
    const float last = _press;
    const float step = m_fadeDuration > 0 ? p_seconds / m_fadeDuration : 1;
    _press = std::clamp(_press + (_pressed && _touched ? step : -step), 0.0f, 1.0f);
    if (m_pressedScale == 1 || _press == last)
        return;
    // Taken only as a press begins: later the scale is already a reduced one, and taking it again
    // would shrink the object further.
    if (last == 0)
        _freeScale = Owner().LocalScale();
    Owner().SetLocalScale(_freeScale * std::max(std::lerp(1.0f, m_pressedScale, _press), _leastScale));
}

void Selectable::ShowColor(const Color& p_color, float p_seconds)
{
    Graphic* const graphic = TargetGraphic();
    if (!graphic)
        return;
    // Starts from the tint on screen, so that a change in mid-fade doesn't jump. Once _fade is 1,
    // the tint isn't written again until the state's colour changes.
    if (_fadeTo != p_color)
    {
        _fadeFrom = graphic->m_tint;
        _fadeTo = p_color;
        _fade = 0;
    }
    if (_fade == 1)
        return;
    _fade = m_fadeDuration > 0 ? std::min(_fade + p_seconds / m_fadeDuration, 1.0f) : 1;
    graphic->m_tint = Mix(_fadeFrom, _fadeTo, _fade);
}

void Selectable::ShowSprite(const std::shared_ptr<Sprite>& p_sprite)
{
    auto* const image = dynamic_cast<Image*>(TargetGraphic());
    if (!image)
        return;
    // A sprite that other code gave the image meanwhile is its normal one from now on.
    if (!_swappedSprite || image->m_sprite != _swappedSprite)
        _normalSprite = image->m_sprite;
    _swappedSprite = p_sprite;
    image->m_sprite = p_sprite ? p_sprite : _normalSprite;
}
