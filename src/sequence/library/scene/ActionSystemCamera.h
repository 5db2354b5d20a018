#pragma once
// Functions for the main camera. The places that it can show are CameraFrames, known by their id. One step saves a frame's view in
// the context, another moves the camera there:
//     ["SetCameraData", "beach", "view"], ["SetCamera", "view", 1.2, "InOutQuad", false]
// Steps finish at once, while the camera still moves. Without a main camera, no view is saved. SetCamera does nothing without a view.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Routine.h"

#include <boost/describe/class.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string>

class SceneObject;
class Sequence;
template <class T>
class Ref;

class ActionSystemCamera
{
public:
    /// Saves the view of the frame with this id in the context. Does nothing when there is no such frame.
    static void SetCameraData(Sequence& p_sequence, const std::string& p_id, const std::string& p_cameraVariable);
    /// The same with the frame's id from the context.
    static void SetCameraDataKey(Sequence& p_sequence, const std::string& p_key, const std::string& p_cameraVariable);
    /// Moves the camera to the saved view. p_curve needs keys: without any, the camera would stand still, and jump at the end.
    static void SetCamera(Sequence& p_sequence, const std::string& p_cameraVariable, float p_animationTime, const AnimationCurve& p_curve,
                          bool p_ignoreZoom);
    /// Sets whether the player can move and zoom the camera.
    static void EnableCameraControl(bool p_enable);
    /// Shakes the camera by p_magnitude degrees about its viewing axis. A second shake during the first may leave it tilted.
    static void ShakeCamera(float p_time, float p_magnitude);
    /// Blends the colour of the plane in front of the camera, and leaves the plane enabled. Does nothing without it.
    static void FadeCamera(float p_time, const Color& p_colorStart, const Color& p_colorEnd);

private:
    static Routine RevertCameraRotation(Ref<SceneObject> p_camera, glm::quat p_rotation, float p_time);

    BOOST_DESCRIBE_CLASS(ActionSystemCamera, (), (SetCameraData, SetCameraDataKey, SetCamera, EnableCameraControl, ShakeCamera, FadeCamera),
                         (), ())
};
