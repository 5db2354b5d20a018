#pragma once
// Raises one number of a renderer's material from 0 to a value. Other renderers that share the material change, too.
//
// A new rise doesn't reset the time: after a finished one, a rise of the same or a shorter duration jumps to its value. A call without
// duration resets the time.
#include "engine/object/Component.h"

#include <string>

class Renderer;

class FadeMaterialValue : public Component
{
public:
    Ref<Renderer> m_renderer;
    std::string m_propertyName;

    void Start() override { FadeValue(0, 0); }
    void Update() override;

    void FadeValue(float p_newValue, float p_duration);

private:
    float _value = 0;
    float _duration = 0, _currentDuration = 0; ///< seconds

    BOOST_DESCRIBE_CLASS(FadeMaterialValue, (Component), (m_renderer, m_propertyName, FadeValue), (), ())
};
