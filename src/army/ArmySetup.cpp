#include "army/ArmySetup.h"

#include "army/MutagenDataBase.h"
#include "army/PVEUnitEvolutionData.h"
#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/ui/Sprite.h"
#include "sequence/SequenceData.h"
#include "session/PriceCodec.h"

void RegisterArmyTypes()
{
    RegisterType<MutagenDataBase>();
    RegisterType<PVEUnitEvolutionData>();
    RegisterType<UnitData>();
}
