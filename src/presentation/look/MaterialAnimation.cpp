/*
 * Multiplies a gradient's colour by a blend of two palette colours, which are looked up on first
 * use.
 */
#include "presentation/look/MaterialAnimation.h"

#include "core/look/ColorPalette.h"

#include <algorithm>

void MaterialAnimationColor::UpdateColors()
{
    const auto find = [](const std::string& p_name) { return ColorPalette::Has(p_name) ? ColorPalette::Get(p_name) : Color(); };
    _colorFirst = find(m_multiplyColorStart);
    _colorLast = find(m_multiplyColorEnd);
    _init = true;
}

Color MaterialAnimationColor::AnimatedColor(float p_percent)
{
    if (!_init)
        UpdateColors();
    // Only the blend is clamped; the gradient gets p_percent as it is.
    return m_value.Evaluate(p_percent) * Mix(_colorFirst, _colorLast, std::clamp(p_percent, 0.0f, 1.0f));
}
