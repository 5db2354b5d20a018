/*
 * Connects the toolkit to the engine in two steps. RegisterUiTypes() touches no world: it makes
 * the assets and components known. InstallUi() works on one world: it adds the steps for input and
 * layout to their phases and hands the drawing functions to Graphics.
 */
#include "engine/ui/UiSetup.h"

#include "engine/content/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Style.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/canvas/Mask.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/text/TextCaret.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "engine/ui/widget/PointerTrigger.h"
#include "engine/ui/widget/ScrollView.h"
#include "engine/ui/widget/Slider.h"
#include "engine/ui/widget/Toggle.h"

void RegisterUiTypes()
{
    RegisterType<Style>();
    RegisterType<Sprite>();
    // Missing() is passed as a function, not as a finished picture, beside the loader for .svg
    // files.
    Assets::AddKind<Sprite>("sprites", {".svg"}, &Sprite::Load, [] { return Sprite::Missing(); });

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

    // A new component of the toolkit needs its own line in this list, which nothing here fills by
    // itself.
    RegisterType<Button>();
    RegisterType<Toggle>();
    RegisterType<ToggleGroup>();
    RegisterType<Slider>();
    RegisterType<ScrollView>();
    RegisterType<InputField>();
    RegisterType<TextCaret>();
    RegisterType<PointerTrigger>();
    RegisterType<DragTrigger>();
}

void InstallUi(World& p_world)
{
    // Comes before the systems are added, so that Update() can't run in this world ahead of the
    // reset.
    EventSystem::Reset();
    p_world.AddSystem(Phase::Interface, &EventSystem::Update);
    p_world.AddSystem(Phase::Layout, &CanvasSystem::Layout);
    // Goes to Graphics and not to the world: drawing is no system of a phase. Both functions are
    // set together.
    Graphics::SetInterfaceDrawer(&CanvasSystem::Draw, &CanvasSystem::Fingerprint);
}
