/*
 * Permits snapping only while the bundle of "unit.jumper.name" has the mutagen "BirdSnapUnit".
 */
#include "battle/skill/SnapSquadCondition.h"

#include "army/stat/UnitsBundleManager.h"

bool SnapSquadConditionNomadBird::CheckSnapSquadCondition() const
{
    return UnitsBundleManager::GetUnitBundle("unit.jumper.name", false)->HasMutagen("BirdSnapUnit");
}
