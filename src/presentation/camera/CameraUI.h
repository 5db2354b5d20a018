#pragma once
// Lets code find the camera of the interface.
#include "engine/object/Component.h"
#include "engine/render/Camera.h"

class CameraUI : public Component
{
public:
    Ref<Camera> m_Camera; ///< null: the camera of this object

    void Awake() override
    {
        _instance = this;
        if (!m_Camera)
            m_Camera = GetComponent<Camera>();
    }
    /// The interface's camera; null when there is none.
    static Camera* Instance() { return _instance ? _instance->m_Camera.Get() : nullptr; }

private:
    static inline Ref<CameraUI> _instance;

    BOOST_DESCRIBE_CLASS(CameraUI, (Component), (m_Camera), (), ())
};
