/*
 * Blurs one picture into a kept texture and hands that texture out until the component is
 * disabled. Apply drives this: its first call blurs and then freezes the cameras, later calls only
 * copy. OnDisable gives the cameras their settings back and clears _isDrawn, so the next Apply
 * blurs afresh. WarmUp uses the same textures but leaves _isDrawn alone, so its result is
 * overwritten before Apply shows anything.
 */
#include "presentation/camera/BlurBrightness.h"

#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Shader.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr int kPasses = 5; // pass 0 makes the picture smaller and colours it, 1 and 2 or 3 and 4 blur it
} // namespace

void BlurBrightness::Awake()
{
    _camera = GetComponent<Camera>();
}

void BlurBrightness::OnDisable()
{
    _isDrawn = false;
    for (const Frozen& frozen : _frozen)
        if (frozen.m_camera)
        {
            frozen.m_camera->m_cullingMask = frozen.m_cullingMask;
            frozen.m_camera->m_clearMode = frozen.m_clearMode;
        }
    _frozen.clear();
}

bool BlurBrightness::CheckSupport()
{
    if (!m_blurShader)
        Log::Error("Missing shader in {}", Name());
    else if (m_blurShader->PassCount() < kPasses)
        Log::Error("The shader {} on effect {} is not supported on this platform!", m_blurShader->m_assetName, Name());
    else
    {
        // A changed m_blurShader takes effect here, at the next check.
        if (!_blurMaterial || _blurMaterial->m_shader != m_blurShader)
            _blurMaterial = Material::Create(m_blurShader);
        return true;
    }
    SetEnabled(false);
    Log::Warning("The image effect {} has been disabled as it's not supported on the current platform.", Name());
    return false;
}

void BlurBrightness::Apply(const RenderTexture& p_source, const RenderTexture* p_target)
{
    // Without a usable shader the picture passes through unchanged.
    if (!CheckSupport())
        return Copy(p_source, p_target);
    if (!_isDrawn)
    {
        Blur(p_source);
        _isDrawn = true;
        // Must run once per enabling: a second run would record the masks that are already 0, and
        // OnDisable would restore those.
        FreezeCameras();
    }
    Copy(*_renderTexture, p_target);
}

void BlurBrightness::WarmUp()
{
    if (Graphics::IsOpen() && CheckSupport())
        Blur(*RenderTexture::Create(Graphics::Size().x, Graphics::Size().y));
}

void BlurBrightness::Blur(const RenderTexture& p_source)
{
    // With m_downsample 1, 1920 x 1080 becomes 960 x 540. The lower limit of 1 keeps a tiny source
    // from giving an empty texture.
    const int width = std::max(p_source.Width() >> m_downsample, 1);
    const int height = std::max(p_source.Height() >> m_downsample, 1);
    const float spread = m_blurSize / static_cast<float>(1 << m_downsample);
    _blurMaterial->SetColor("_MultiplyColor", m_multiplyColor);
    _blurMaterial->SetColor("_AddColor", m_addColor);
    _blurMaterial->SetFloat("_Desaturate", m_desaturate);
    _blurMaterial->SetVector("_Parameter", {spread, -spread, 0, 0});

    if (!_renderTexture || _renderTexture->Width() != width || _renderTexture->Height() != height)
    {
        _renderTexture = RenderTexture::Create(width, height);
        _otherTexture = RenderTexture::Create(width, height);
    }
    Copy(p_source, _renderTexture.get(), *_blurMaterial, 0);
    const int first = m_blurType == BlurType::StandardGauss ? 1 : 3;
    for (int i = 0; i < m_blurIterations; ++i)
    {
        // Each round reaches one unit further: with the defaults spread is 3 / 2 = 1.5, so the
        // rounds use 1.5 and 2.5.
        const float wider = spread + static_cast<float>(i);
        _blurMaterial->SetVector("_Parameter", {wider, -wider, 0, 0});
        for (const int pass : {first, first + 1})
        {
            Copy(*_renderTexture, _otherTexture.get(), *_blurMaterial, pass);
            // After each swap _renderTexture holds the newest picture, which the next pass reads
            // and Apply finally shows.
            std::swap(_renderTexture, _otherTexture);
        }
    }
}

void BlurBrightness::FreezeCameras()
{
    for (const auto& camera : Camera::Running())
    {
        if (!_camera || camera->Target() != _camera->Target())
            continue;
        _frozen.push_back({camera, camera->m_cullingMask, camera->m_clearMode});
        camera->m_cullingMask = 0;
        camera->m_clearMode = ClearMode::Color;
        if (camera.get() == _camera.Get())
            break; // later cameras still draw over the blurred picture
    }
}
