/*
 * Registers both selection components, and includes the UI classes that the header of
 * BattleSquadSelection merely declares.
 */
#include "plan/selection/SelectionSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "plan/selection/BattleSquadSelection.h"
#include "plan/selection/GroupSelectionSystem.h"

void RegisterSelectionTypes()
{
    RegisterType<BattleSquadSelection>();
    RegisterType<GroupSelectionSystem>();
}
