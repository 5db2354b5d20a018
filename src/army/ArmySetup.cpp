#include "army/ArmySetup.h"

#include "army/MutagenDataBase.h"
#include "army/UnitData.h"
#include "engine/object/Describe.h"

void RegisterArmyTypes()
{
    RegisterType<MutagenDataBase>();
    RegisterType<UnitData>();
}
