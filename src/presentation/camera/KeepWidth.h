#pragma once
// Opens the camera of its object on narrow screens, so that a scene made for wide ones keeps its width.
#include "engine/object/Component.h"

class KeepWidth : public Component
{
public:
    float m_aspect = 16.0f / 9; ///< from here on the camera's own field of view counts

    void Start() override;
    void LateUpdate() override;

private:
    float _fieldOfView = 0;

    BOOST_DESCRIBE_CLASS(KeepWidth, (Component), (m_aspect), (), ())
};
