/*
 * Registers the editor's window, its grid of troops and the two kinds of choice. RegisterType is a
 * template over these classes, so their headers are included here.
 */
#include "army/editor/EditorSetup.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitStockDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/GridTroop.h"
#include "army/editor/HeroChoice.h"
#include "army/editor/TroopChoice.h"
#include "engine/object/Describe.h"
#include "engine/ui/text/Text.h"

void RegisterEditorTypes()
{
    RegisterType<EditSquadSystem>();
    RegisterType<GridTroop>();
    RegisterType<HeroChoice>();
    RegisterType<TroopChoice>();
}
