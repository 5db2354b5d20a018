#pragma once
// Lets one number of a material rise to a value. The material is the shared one on purpose: all who use it show the same.
//
// A rise always begins at 0. After one has ended, the next jumps to its value, unless a call without duration came between.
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
