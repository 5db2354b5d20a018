#include "battle/map/MapSetup.h"

#include "battle/map/AreaDetection.h"
#include "battle/map/Map.h"
#include "battle/map/MapArea.h"
#include "battle/map/MapAreaDisplay.h"
#include "battle/map/MapBounds.h"
#include "battle/map/MapDisplay.h"
#include "battle/map/Objective.h"
#include "battle/map/ObjectiveDisplay.h"
#include "battle/map/ObjectivesDisplay.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "presentation/input/ElementInteraction.h"

void RegisterMapTypes()
{
    RegisterType<Map>();
    RegisterType<MapArea>();
    RegisterType<MapAreaDisplay>();
    RegisterType<MapBounds>();
    RegisterType<MapDisplay>();
    RegisterType<AreaDetection>();
    RegisterType<Objective>();
    RegisterType<ObjectiveDisplay>();
    RegisterType<ObjectivesDisplay>();
}
