/*
 * Each frame works out the lift that the edited field needs and moves the window towards it at a
 * limited speed.
 */
#include "core/widget/KeyboardLift.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/InputField.h"

#include <algorithm>

void KeyboardLift::LateUpdate()
{
    constexpr float kSpeed = 1200; // units a second: about as fast as keyboards appear
    if (Input::Touches().empty())
        _wished = MissingHeight();
    const float step = kSpeed * Clock::Current().UnscaledDeltaTime();
    // Limited to the remaining way, so it can't overshoot: with a step of 20, a lift of 50 takes
    // 20, 20 and 10.
    const float way = std::clamp(_wished - _lift, -step, step);
    if (way == 0)
        return;
    _lift += way;
    RectTransform& rect = *GetComponent<RectTransform>();
    rect.SetAnchoredPosition(rect.AnchoredPosition() + glm::vec2(0, way));
}

float KeyboardLift::MissingHeight() const
{
    constexpr float kRoom = 12; // units between the field and the keyboard
    const SceneObject* const selected = EventSystem::Selected();
    const auto* const field = selected && selected->IsChildOf(Owner()) ? selected->GetComponent<InputField>() : nullptr;
    const float keyboard = ScreenKeyboard::Height();
    if (!field || !field->IsEdited() || keyboard <= 0)
        return 0;
    const RectTransform& rect = field->GetRect();
    // The field's measured place already includes the present lift, so that is added back. With
    // the keyboard at 300, the field at 200 and a scale of 2, the result is 12 + 50 = 62; once
    // lifted, 62 + 12 - 12 is still 62.
    return std::max(0.0f, _lift + kRoom + (keyboard - rect.ScreenRect().m_min.y) / rect.GetCanvas()->ScaleFactor());
}
