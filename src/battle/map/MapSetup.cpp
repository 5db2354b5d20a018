/*
 * Registers the component types of battle maps, from terrain and its popup to the capture points
 * and their displays.
 */
#include "battle/map/MapSetup.h"

#include "battle/map/AreaDetection.h"
#include "battle/map/MapArea.h"
#include "battle/map/MapAreaDisplay.h"
#include "battle/map/MapDisplay.h"
#include "battle/map/Objective.h"
#include "battle/map/ObjectiveDisplay.h"
#include "battle/map/ObjectivesDisplay.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/render/renderer/ParticleSystem.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "presentation/input/ElementInteraction.h"
#include "world/Map.h"

// The list is kept by hand: a new component type is not picked up here until it gets a line of its
// own.
void RegisterMapTypes()
{
    RegisterType<MapArea>();
    RegisterType<MapAreaDisplay>();
    RegisterType<MapDisplay>();
    RegisterType<AreaDetection>();
    RegisterType<Objective>();
    RegisterType<ObjectiveDisplay>();
    RegisterType<ObjectivesDisplay>();
}
