#pragma once
// Shows the frame time, smoothed, on a label that stays through all scenes. A second one removes itself.
#include "engine/object/Component.h"

class Text;

class FPSDisplay : public Component
{
public:
    Ref<Text> m_text;

    void Start() override;
    void Update() override;

private:
    static inline Ref<FPSDisplay> _fpsDisplay;
    float _deltaTime = 0; ///< seconds

    BOOST_DESCRIBE_CLASS(FPSDisplay, (Component), (m_text), (), ())
};
