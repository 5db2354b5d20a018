/*
 * Registers InputSystem and the interaction and selection types in a single call, each by its
 * class and without further settings.
 */
#include "presentation/input/PointerSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/render/renderer/Renderer.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/input/HeroObjectSelection.h"

void RegisterPointerTypes()
{
    RegisterType<InputSystem>();
    RegisterType<ElementInteraction>();
    RegisterType<ElementSelection>();
    RegisterType<HeroObjectSelection>();
}
