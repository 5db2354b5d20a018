/*
 * Registers the component types of the unit cards and their popups through RegisterType. The
 * includes of Image, Text and Button complete types that the card headers merely forward-declare.
 */
#include "army/card/CardSetup.h"

#include "army/card/HeroInfoDisplay.h"
#include "army/card/LevelDisplay.h"
#include "army/card/PowerInfoDisplay.h"
#include "army/card/TroopSquadSizeDisplay.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitDisplayRandomizer.h"
#include "army/card/UnitPopup.h"
#include "army/card/UnitStockDisplay.h"
#include "engine/object/Describe.h"
#include "engine/render/Texture.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "sequence/engine/SequenceData.h"

void RegisterCardTypes()
{
    RegisterType<HeroInfoDisplay>();
    RegisterType<LevelDisplay>();
    RegisterType<PowerInfoDisplay>();
    // Has no header of its own: PowerInfoDisplay.h declares it.
    RegisterType<PowerPopup>();
    RegisterType<TroopSquadSizeDisplay>();
    RegisterType<UnitDataDisplay>();
    RegisterType<UnitDisplayRandomizer>();
    RegisterType<UnitPopup>();
    RegisterType<UnitStockDisplay>();
}
