#pragma once
// Blurs the scene behind the popups, and darkens or greys it in some modes. It switches on the main camera's blur and switches off the
// interface camera. While the world map is open, it only switches on the interface camera's blur, because the map is interface. Without
// this component nothing is blurred.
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

    /// The interface camera's effect; null when there is none.
    BlurBrightness* BlurUI();

    /// Keeps the interface camera on during the next blur of the main camera.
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
