#pragma once
// The blurred picture behind a popup. When enabled, it takes its camera's next picture, blurs it once and keeps showing it. Meanwhile this
// camera and earlier ones with the same target draw nothing. When disabled, all is as before.
#include "engine/render/Camera.h"
#include "engine/render/ImageEffect.h"

#include <boost/describe/enum.hpp>
#include <vector>

class Shader;

/// Which pair of blur passes of the shader is used.
enum class BlurType
{
    StandardGauss = 0, ///< passes 1 and 2
    SgxGauss = 1       ///< passes 3 and 4
};
BOOST_DESCRIBE_ENUM(BlurType, StandardGauss, SgxGauss)

class BlurBrightness : public ImageEffect
{
public:
    Color m_multiplyColor{1, 1, 1, 1};
    Color m_addColor{0, 0, 0, 1};
    float m_desaturate = 0; ///< 0 none, 1 grey
    int m_downsample = 1;   ///< how often width and height are halved for the blur
    float m_blurSize = 3;
    int m_blurIterations = 2;
    BlurType m_blurType = BlurType::StandardGauss;
    std::shared_ptr<Shader> m_blurShader;

    void Awake() override;
    void OnDisable() override;
    void Apply(const RenderTexture& p_source, const RenderTexture* p_target) override;
    /// Draws a blur that nobody sees, because a driver needs many times as long for the first one.
    void WarmUp();

private:
    bool CheckSupport();
    void Blur(const RenderTexture& p_source);
    void FreezeCameras();

    std::shared_ptr<RenderTexture> _renderTexture; ///< the kept picture, valid while _isDrawn
    std::shared_ptr<RenderTexture> _otherTexture;  ///< second picture for the passes of the blur
    bool _isDrawn = false;
    std::shared_ptr<Material> _blurMaterial;
    Ref<Camera> _camera;
    /// A camera's settings before the freeze.
    struct Frozen
    {
        Ref<Camera> m_camera;
        std::uint32_t m_cullingMask;
        ClearMode m_clearMode;
    };
    std::vector<Frozen> _frozen;

    BOOST_DESCRIBE_CLASS(BlurBrightness, (ImageEffect),
                         (m_multiplyColor, m_addColor, m_desaturate, m_downsample, m_blurSize, m_blurIterations, m_blurType, m_blurShader),
                         (), ())
};
