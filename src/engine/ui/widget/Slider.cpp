#include "engine/ui/widget/Slider.h"

#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace
{
// Distances from a wheel's middle, in radii, between which a finger takes hold of it.
constexpr float kInnerRim = 0.65f, kOuterRim = 1.3f;
/// Share of a step that a finger must move to change a whole number: a thumb rolls a little as it is lifted.
constexpr float kStep = 0.65f;
} // namespace

void Slider::OnEnable()
{
    Selectable::OnEnable();
    ShowValue();
}

void Slider::LateUpdate()
{
    Selectable::LateUpdate();
    ShowValue();
}

float Slider::NormalizedValue() const
{
    return m_maxValue == m_minValue ? 0 : std::clamp((m_value - m_minValue) / (m_maxValue - m_minValue), 0.0f, 1.0f);
}

void Slider::SetValue(float p_value)
{
    float value = std::clamp(p_value, std::min(m_minValue, m_maxValue), std::max(m_minValue, m_maxValue));
    if (m_wholeNumbers)
        value = std::round(value);
    if (value == m_value)
        return;
    m_value = value;
    ShowValue();
    m_onValueChanged.Run({m_value});
}

bool Slider::IsHitAt(const glm::vec2& p_point) const
{
    return m_turn <= 0 || DistanceOf(p_point) <= kOuterRim;
}

void Slider::OnPointerDown(const PointerEvent& p_event)
{
    if (!CanBeUsed() || (m_turn > 0 && DistanceOf(p_event.m_position) < kInnerRim))
        return;
    Selectable::OnPointerDown(p_event);
    _finger = p_event.m_touch;
    // Holding the handle moves nothing yet; a press beside it does.
    const float value = ValueAt(p_event.m_position);
    const bool isOnHandle = m_handle && m_handle->ContainsScreenPoint(p_event.m_position);
    _grip = value - (isOnHandle ? m_value : m_wholeNumbers ? std::round(value) : value);
    if (!isOnHandle)
        SetValue(value);
}

void Slider::OnPointerUp(const PointerEvent& p_event)
{
    if (_finger != p_event.m_touch)
        return;
    Selectable::OnPointerUp(p_event);
    _finger.reset();
}

void Slider::OnDrag(const PointerEvent& p_event)
{
    if (_finger != p_event.m_touch || !CanBeUsed())
        return;
    float value = ValueAt(p_event.m_position) - _grip;
    if (m_turn > 0) // the short way round, so that the value never jumps from last to first
        value += m_turn * std::round((m_value - value) / m_turn);
    if (!m_wholeNumbers || std::abs(value - m_value) >= kStep)
        SetValue(value);
}

float Slider::DistanceOf(const glm::vec2& p_point) const
{
    const Rect rect = Way().LocalRect();
    const auto local = Way().ScreenPointToLocal(p_point);
    return local && rect.m_size.x > 0 ? glm::distance(*local, rect.Center()) / (0.5f * rect.m_size.x) : 0;
}

const RectTransform& Slider::Way() const
{
    const RectTransform* const moved = m_handle ? m_handle.Get() : m_fill.Get();
    return moved && moved->ParentRect() ? *moved->ParentRect() : GetRect();
}

float Slider::ValueAt(const glm::vec2& p_point) const
{
    const int axis = m_vertical ? 1 : 0;
    const Rect rect = Way().LocalRect();
    const auto local = Way().ScreenPointToLocal(p_point);
    if (!local || rect.m_size[axis] <= 0)
        return m_value;
    const glm::vec2 place = (*local - rect.m_min) / rect.m_size;
    if (m_turn <= 0)
        return std::lerp(m_minValue, m_maxValue, place[axis]);
    const float angle = std::atan2(place.x - 0.5f, place.y - 0.5f) / glm::two_pi<float>();
    return m_turn * (angle < 0 ? angle + 1 : angle);
}

void Slider::ShowValue()
{
    const int axis = m_vertical ? 1 : 0;
    const float share = NormalizedValue();
    if (m_fill)
    {
        // Bars have round ends and therefore a minimum length: at 0 the bar is hidden.
        m_fill->Owner().SetActive(share > 0);
        m_fill->m_anchorMax[axis] = share;
    }
    if (!m_handle)
        return;
    if (m_turn <= 0)
        m_handle->m_anchorMin[axis] = m_handle->m_anchorMax[axis] = share;
    else
    {
        const float angle = m_value / m_turn * glm::two_pi<float>();
        m_handle->m_anchorMin = m_handle->m_anchorMax = 0.5f + 0.5f * glm::vec2(std::sin(angle), std::cos(angle));
    }
}
