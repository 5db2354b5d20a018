#pragma once
// A value between two ends, shown as a bar, a handle or both. With m_turn it is a wheel: its handle runs round the middle of its parent,
// and a finger takes hold only at the rim.
//
// SetValue runs m_onValueChanged, whether a finger or code changed the value; fields written directly are only shown.
#include "engine/object/Callback.h"
#include "engine/ui/widget/Selectable.h"

#include <optional>

class RectTransform;

class Slider : public Selectable,
               public IPointerDrag,
               public IPointerShape
{
public:
    float m_minValue = 0;
    float m_maxValue = 1;
    float m_value = 0;
    bool m_wholeNumbers = false;
    bool m_vertical = false;     ///< from the bottom instead of from the left
    float m_turn = 0;            ///< value of a full turn of the wheel, clockwise from the top; 0: a straight slider
    Ref<RectTransform> m_fill;   ///< covers the part of its parent below the value
    Ref<RectTransform> m_handle; ///< stands in its parent at the value
    Callbacks m_onValueChanged;  ///< called with the new value

    void OnEnable() override;
    void LateUpdate() override;

    float Value() const { return m_value; }
    void SetValue(float p_value);
    /// The place of the value between the ends, 0 to 1.
    float NormalizedValue() const;

    /// A wheel is round: a touch at its corners goes to what lies behind it.
    bool IsHitAt(const glm::vec2& p_point) const override;
    void OnPointerDown(const PointerEvent& p_event) override;
    void OnPointerUp(const PointerEvent& p_event) override;
    void OnDrag(const PointerEvent& p_event) override;
    bool WaitsForThreshold() const override { return false; }

private:
    const RectTransform& Way() const;
    /// Distance from the middle of a wheel; 1 is its radius.
    float DistanceOf(const glm::vec2& p_point) const;
    /// The value for a point of the screen, not limited to the ends. For a wheel it is within the first turn.
    float ValueAt(const glm::vec2& p_point) const;
    void ShowValue();

    std::optional<int> _finger; ///< the touch that moves it
    float _grip = 0;            ///< a drag subtracts it from the value under the finger

    BOOST_DESCRIBE_CLASS(Slider, (Selectable),
                         (m_minValue, m_maxValue, m_value, m_wholeNumbers, m_vertical, m_turn, m_fill, m_handle, m_onValueChanged,
                          (void(float))SetValue),
                         (), ())
};
