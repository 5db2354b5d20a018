/*
 * FadeValue sets a target, and Update writes the share reached so far to the material.
 */
#include "presentation/look/FadeMaterialValue.h"

#include "engine/object/World.h"
#include "engine/render/renderer/Renderer.h"

#include <algorithm>

void FadeMaterialValue::FadeValue(float p_newValue, float p_duration)
{
    _value = p_newValue;
    _duration = p_duration;
    // Time already spent counts for the new rise: after 2 s, one of 3 s goes on from two thirds.
    _currentDuration = std::min(_currentDuration, p_duration);
}

void FadeMaterialValue::Update()
{
    if (!m_renderer)
        return;
    float value = _value;
    if (_duration > 0 && _currentDuration < _duration)
    {
        _currentDuration += Clock::Current().DeltaTime();
        value *= std::min(_currentDuration / _duration, 1.0f);
    }
    m_renderer->SharedMaterial()->SetFloat(m_propertyName, value);
}
