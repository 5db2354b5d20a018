/*
 * Registers the outpost components with the engine's object system, including the popups that the
 * markers on the world map open.
 */
#include "world/outpost/OutpostSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "social/league/LeagueEntryDisplay.h"
#include "world/outpost/ConfirmOpenOutpost.h"
#include "world/outpost/OpenOutpost.h"
#include "world/outpost/OutpostShieldDisplay.h"
#include "world/outpost/OutpostVideoHint.h"
#include "world/outpost/PlayerDetailsDisplay.h"

void RegisterOutpostTypes()
{
    RegisterType<ConfirmOpenOutpost>();
    RegisterType<OpenOutpost>();
    // The row that PlayerDetailsDisplay creates for an outpost; it looks for this component on
    // each new row.
    RegisterType<OutpostDisplay>();
    RegisterType<OutpostShieldDisplay>();
    RegisterType<OutpostVideoHint>();
    RegisterType<PlayerDetailsDisplay>();
}
