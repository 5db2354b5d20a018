#include "engine/ui/widget/Slider.h"

#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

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

void Slider::OnPointerDown(const PointerEvent& p_event)
{
    Selectable::OnPointerDown(p_event);
    _grip = 0;
    if (!CanBeUsed())
        return;
    // Holding the handle moves nothing yet; a press beside it does.
    if (m_handle && m_handle->ContainsScreenPoint(p_event.m_position))
        _grip = ShareAt(p_event.m_position) - NormalizedValue();
    else
        MoveTo(p_event.m_position);
}

void Slider::OnDrag(const PointerEvent& p_event)
{
    if (CanBeUsed())
        MoveTo(p_event.m_position);
}

float Slider::ShareAt(const glm::vec2& p_point) const
{
    const RectTransform* const moved = m_handle ? m_handle.Get() : m_fill.Get();
    const RectTransform* const way = moved && moved->ParentRect() ? moved->ParentRect() : &GetRect();
    const auto local = way->ScreenPointToLocal(p_point);
    const int axis = m_vertical ? 1 : 0;
    const Rect rect = way->LocalRect();
    return local && rect.m_size[axis] > 0 ? ((*local)[axis] - rect.m_min[axis]) / rect.m_size[axis] : NormalizedValue();
}

void Slider::MoveTo(const glm::vec2& p_point)
{
    SetValue(std::lerp(m_minValue, m_maxValue, std::clamp(ShareAt(p_point) - _grip, 0.0f, 1.0f)));
}

void Slider::ShowValue()
{
    const int axis = m_vertical ? 1 : 0;
    const float share = NormalizedValue();
    if (m_fill)
    {
        // Bars have round ends, and so a shortest length; at nothing there is no bar.
        m_fill->Owner().SetActive(share > 0);
        m_fill->m_anchorMax[axis] = share;
    }
    if (m_handle)
        m_handle->m_anchorMin[axis] = m_handle->m_anchorMax[axis] = share;
}
