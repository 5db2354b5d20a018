#pragma once
// Shows the scene behind the popups blurred, dark or grey: switches on the blur of the main camera, or that of the
// interface camera while the world map, which is interface, is open. Without such a component nothing is ever blurred.
#include "engine/object/Component.h"
#include "presentation/camera/BlurMode.h"

class BlurBrightness;
class Camera;

class RenderAndBlur : public Component
{
public:
    void Awake() override;
    void Start() override;

    static void BlurScreen(BlurMode p_mode);
    static void BlurStop();
    /// The mode applied now.
    static BlurMode Mode() { return _blurMode; }

    /// The interface camera's effect; looked up again while it is missing.
    BlurBrightness* BlurUI();

    /// Keeps the interface camera on, but only for the next blur.
    static inline bool m_ignoreCameraUIDisable = false;

private:
    void Configure(BlurMode p_mode);
    void Render();
    Camera* CameraUI();
    void Stop();

    static inline Ref<RenderAndBlur> _instance;
    static inline BlurMode _blurMode = BlurMode::NoBlur;
    Ref<BlurBrightness> _blur;
    Ref<BlurBrightness> _blurUI;
    Ref<Camera> _cameraUI;

    BOOST_DESCRIBE_CLASS(RenderAndBlur, (Component), (), (), ())
};
