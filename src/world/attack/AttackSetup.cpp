/*
 * Registers the components used to confirm an attack, one call for each type. As with the world
 * map's own types, this belongs before the loading of content that uses them.
 */
#include "world/attack/AttackSetup.h"

#include "economy/MultiResourcesDisplay.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"
#include "world/attack/ConfirmBattle.h"
#include "world/attack/ConfirmBattleDisplay.h"
#include "world/attack/HeroRequirement.h"
#include "world/attack/NextSquadText.h"

void RegisterAttackTypes()
{
    RegisterType<ConfirmBattle>();
    RegisterType<ConfirmBattleDisplay>();
    RegisterType<HeroRequirement>();
    RegisterType<NextSquadText>();
}
