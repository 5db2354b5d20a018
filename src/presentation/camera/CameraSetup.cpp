/*
 * Passes the component classes for moving, zooming, fading and blurring to RegisterType, one call
 * per class.
 */
#include "presentation/camera/CameraSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/Shader.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "presentation/camera/BlurBrightness.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/camera/CameraFrame.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraUI.h"
#include "presentation/camera/CameraZoom.h"
#include "presentation/camera/CopyCameraAngle.h"
#include "presentation/camera/RenderAndBlur.h"
#include "world/MapBounds.h"

// Image, Canvas, CanvasGroup, Shader and MapBounds are only forward-declared in the component
// headers; their includes above complete the types of the described members.
void RegisterCameraTypes()
{
    RegisterType<BlurBrightness>();
    RegisterType<CameraFade>();
    RegisterType<CameraFrame>();
    RegisterType<CameraPan>();
    RegisterType<CameraUI>();
    RegisterType<CameraZoom>();
    RegisterType<CopyCameraAngle>();
    RegisterType<RenderAndBlur>();
}
