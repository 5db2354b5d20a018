#include "engine/ui/UiSetup.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

void RegisterUiTypes()
{
    RegisterType<RectTransform>();
    RegisterType<Canvas>();
    RegisterType<CanvasGroup>();
    RegisterType<Mask>();
    RegisterType<Image>();
    RegisterType<Text>();
    RegisterType<Outline>();
    RegisterType<Shadow>();
    RegisterType<HorizontalLayout>();
    RegisterType<VerticalLayout>();
    RegisterType<GridLayout>();
    RegisterType<LayoutElement>();
    RegisterType<ContentSizeFitter>();
    RegisterType<AspectRatioFitter>();
}

void InstallUi(World& p_world)
{
    p_world.AddSystem(Phase::Layout, &CanvasSystem::Layout);
}
