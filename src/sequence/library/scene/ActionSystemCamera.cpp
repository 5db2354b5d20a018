/*
 * Script steps that aim, move, shake and fade the main camera. SetCameraData turns a CameraFrame
 * into a CameraData and stores it in the sequence's context, where SetCamera later finds it under
 * the same key, so saving must come before moving. The movement itself is left to the CameraPan
 * and CameraZoom components, and the other effects to tweens and a routine, which run on after the
 * step has returned.
 */
#include "sequence/library/scene/ActionSystemCamera.h"

#include "core/scene/CoroutineContainer.h"
#include "engine/animation/Tween.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/camera/CameraData.h"
#include "presentation/camera/CameraFrame.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"
#include "presentation/look/MPC.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

namespace
{
// Throws without a main camera, so callers can use the result unchecked. SetCameraData asks
// Camera::Main itself, because it just returns in that case.
Camera& MainCamera()
{
    if (Camera* const camera = Camera::Main())
        return *camera;
    throw ScriptError("needs a main camera");
}
} // namespace

void ActionSystemCamera::SetCameraData(Sequence& p_sequence, const std::string& p_id, const std::string& p_cameraVariable)
{
    const Camera* const camera = Camera::Main();
    if (!camera)
        return;
    // The first frame with the id wins; later ones with the same id are ignored.
    for (const auto& frame : World::Current().FindComponents<CameraFrame>())
        if (frame->m_id == p_id)
        {
            // An override of 3 saves 3. An override of 0 saves the camera's size at this moment,
            // say 5, and SetCamera returns to 5 even if the zoom has changed since.
            const float zoom = frame->m_zoomOverride > 0 ? frame->m_zoomOverride : camera->m_orthographicSize;
            p_sequence.m_context->Set(p_cameraVariable,
                                      std::make_shared<CameraData>(frame->Owner().Position() + CameraFrame::kCameraOffset, zoom));
            return;
        }
}

void ActionSystemCamera::SetCameraDataKey(Sequence& p_sequence, const std::string& p_key, const std::string& p_cameraVariable)
{
    if (const Value* const id = p_sequence.m_context->Find(p_key))
        SetCameraData(p_sequence, id->ToText(), p_cameraVariable);
}

void ActionSystemCamera::SetCamera(Sequence& p_sequence, const std::string& p_cameraVariable, float p_animationTime,
                                   const AnimationCurve& p_curve, bool p_ignoreZoom)
{
    const Value* const value = p_sequence.m_context->Find(p_cameraVariable);
    if (!value)
        return;
    // A missing entry is passed over, but an entry of another type is an error. Fail must not
    // return here, since the view is dereferenced below.
    const auto view = value->As<CameraData>();
    if (!view)
        Script::Fail("a place for the camera", p_cameraVariable);
    const Camera& camera = MainCamera();
    // Pan and zoom are separate components, and a camera may lack either. p_ignoreZoom leaves the
    // present zoom alone and still moves the camera.
    if (auto* const pan = camera.GetComponent<CameraPan>())
        pan->SetDestination(view->m_position, true, p_animationTime, p_curve);
    if (auto* const zoom = camera.GetComponent<CameraZoom>(); zoom && !p_ignoreZoom)
        zoom->SetZoom(view->m_zoom, p_animationTime, p_curve);
}

void ActionSystemCamera::EnableCameraControl(bool p_enable)
{
    const Camera& camera = MainCamera();
    if (auto* const pan = camera.GetComponent<CameraPan>())
        pan->m_disableUserInteraction = !p_enable;
    if (auto* const zoom = camera.GetComponent<CameraZoom>())
        zoom->m_disableUserInteraction = !p_enable;
}

void ActionSystemCamera::ShakeCamera(float p_time, float p_magnitude)
{
    SceneObject& camera = MainCamera().Owner();
    // Read before the shake starts; afterwards it could be a tilted rotation, which would then be
    // restored as the resting one.
    const glm::quat rotation = camera.Rotation();
    Tween::ShakeRotation(camera, {0, 0, 1}, p_magnitude, p_time);
    CoroutineContainer* const host = CoroutineContainer::Instance();
    if (!host)
        throw ScriptError("finds nobody who restores the camera");
    host->StartRoutine(RevertCameraRotation(camera, rotation, p_time));
}

// The parameters are taken by value, because the routine outlives the call that starts it and
// references could dangle.
Routine ActionSystemCamera::RevertCameraRotation(Ref<SceneObject> p_camera, glm::quat p_rotation, float p_time)
{
    // Waits a little longer than the shake, so that the tween can't overwrite the restored
    // rotation: a shake of 0.5 seconds is undone after 0.6.
    co_await Seconds(p_time + 0.1f);
    if (p_camera)
        p_camera->SetRotation(p_rotation);
}

void ActionSystemCamera::FadeCamera(float p_time, const Color& p_colorStart, const Color& p_colorEnd)
{
    auto* const plane = MainCamera().Owner().GetComponentInChildren<MeshRenderer>();
    if (!plane)
        return;
    Tween::StopAll(plane->Owner()); // a longer fade that still runs would end after this one
    plane->SetEnabled(true);
    // The tween is given only the end colour, so the start colour must be in the material before
    // it begins.
    plane->OwnMaterial().SetColor(MPC::Instance().COLOR_COLOR, p_colorStart);
    Tween::Color(*plane, p_colorEnd, p_time);
}
