/*
 * Passes six army classes to RegisterType, one call for each. The calls share no data within this
 * function, and each class is given as a template argument, so its header has to be included here.
 */
#include "army/ArmySetup.h"

#include "army/AutoSaveSystem.h"
#include "army/FillSquadSystem.h"
#include "army/PVEUnitEvolutionData.h"
#include "army/UnitData.h"
#include "army/stat/MutagenDataBase.h"
#include "army/training/PopupAccelerateHero.h"
#include "economy/PriceCodec.h"
#include "engine/object/Describe.h"
#include "engine/render/Texture.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"

void RegisterArmyTypes()
{
    RegisterType<AutoSaveSystem>();
    RegisterType<FillSquadSystem>();
    RegisterType<MutagenDataBase>();
    RegisterType<PVEUnitEvolutionData>();
    RegisterType<PopupAccelerateHero>();
    RegisterType<UnitData>();
}
