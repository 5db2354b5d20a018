/*
 * Registers the filming system and its share button for content.
 */
#include "plan/video/VideoSetup.h"

#include "engine/object/Describe.h"
#include "plan/video/ReplayKitSystem.h"
#include "plan/video/ReplayShare.h"

void RegisterVideoTypes()
{
    RegisterType<ReplayKitSystem>();
    RegisterType<ReplayShare>();
}
