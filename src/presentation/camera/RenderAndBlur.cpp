/*
 * Switches the blur of two cameras to the mode that callers ask for. The static functions act
 * through the instance that awoke last. A new mode first sets the colours of both effects and then
 * enables one of them; the same mode again changes nothing. Stopping disables both effects and
 * turns the interface camera on again.
 */
#include "presentation/camera/RenderAndBlur.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "presentation/camera/BlurBrightness.h"
#include "presentation/popup/PopupSystem.h"
#include "world/map/OpenWorldmap.h"

void RenderAndBlur::Awake()
{
    _instance = this;
    _blurMode = BlurMode::NoBlur;
}

void RenderAndBlur::Start()
{
    if (const Camera* main = Camera::Main())
        _blur = main->GetComponent<BlurBrightness>();
    if (_blur)
        _blur->WarmUp(); // now, while the screen is still covered
    // Called only to find and keep the interface camera's effect now.
    BlurUI();
    // A popup may have opened before this component existed, without a blur.
    _blurMode = BlurMode::NoBlur;
    // After the reset above, BlurScreen sees a blur that is already wanted as a change, and
    // applies it.
    BlurScreen(PopupSystem::Blur());
}

Camera* RenderAndBlur::CameraUI()
{
    if (!_cameraUI)
        if (const SceneObject* object = World::Current().FindWithTag("CameraUI"))
            _cameraUI = object->GetComponent<Camera>();
    return _cameraUI.Get();
}

BlurBrightness* RenderAndBlur::BlurUI()
{
    if (!_blurUI)
        if (const Camera* camera = CameraUI())
            _blurUI = camera->GetComponent<BlurBrightness>();
    return _blurUI.Get();
}

void RenderAndBlur::BlurScreen(BlurMode p_mode)
{
    // Without an instance the mode goes back to NoBlur, so that the same request isn't taken for
    // already applied later.
    if (p_mode == BlurMode::NoBlur || !_instance)
        return BlurStop();
    if (p_mode != _blurMode)
    {
        _instance->Configure(p_mode);
        _instance->Render();
    }
    _blurMode = p_mode;
}

void RenderAndBlur::BlurStop()
{
    _blurMode = BlurMode::NoBlur;
    if (_instance)
        _instance->Stop();
}

void RenderAndBlur::Configure(BlurMode p_mode)
{
    const float light = p_mode == BlurMode::Dark ? 0.85f : p_mode == BlurMode::Desaturate ? 0.9f : 1.0f;
    for (BlurBrightness* effect : {_blur.Get(), BlurUI()})
        if (effect)
        {
            effect->m_multiplyColor = {light, light, light, light};
            effect->m_addColor = {0, 0, 0, 1};
            effect->m_desaturate = p_mode == BlurMode::Desaturate ? 1.0f : 0.0f;
        }
}

void RenderAndBlur::Render()
{
    if (OpenWorldmap::WorldmapDisplayed())
    {
        if (BlurBrightness* effect = BlurUI())
            effect->SetEnabled(true);
        return;
    }
    if (_blur)
        _blur->SetEnabled(true);
    if (Camera* camera = CameraUI())
    {
        // The flag is used up here: the next blur that gets this far turns the interface camera
        // off, unless the flag is set again.
        camera->SetEnabled(m_ignoreCameraUIDisable);
        m_ignoreCameraUIDisable = false;
    }
}

void RenderAndBlur::Stop()
{
    // Disables both, whichever Render enabled, because the world map may have opened or closed in
    // the meantime.
    for (BlurBrightness* effect : {_blur.Get(), BlurUI()})
        if (effect)
            effect->SetEnabled(false);
    if (Camera* camera = CameraUI())
        camera->SetEnabled(true);
}
