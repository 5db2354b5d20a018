#include "presentation/PresentationSetup.h"

#include "engine/object/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/Shader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "presentation/BlurBrightness.h"
#include "presentation/CameraFade.h"
#include "presentation/KeepWidth.h"
#include "presentation/RenderAndBlur.h"

void RegisterPresentationTypes()
{
    RegisterType<BlurBrightness>();
    RegisterType<CameraFade>();
    RegisterType<KeepWidth>();
    RegisterType<RenderAndBlur>();
}
