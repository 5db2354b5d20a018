#pragma once
// Clears the screen when its scene starts, for scenes that no code fades in.
#include "engine/object/Component.h"

class FadeInAtStart : public Component
{
public:
    float m_time = 0.5f; ///< seconds, above 0

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(FadeInAtStart, (Component), (m_time), (), ())
};
