#include "session/SessionSetup.h"

#include "core/DebugData.h"
#include "engine/object/Describe.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "session/BankDisplay.h"
#include "session/ContentRevisionSystem.h"
#include "session/UserBarDisplay.h"
#include "session/UserDisplay.h"
#include "social/GuildDisplay.h"

void RegisterSessionTypes()
{
    RegisterType<BankDisplay>();
    RegisterType<ContentRevisionSystem>();
    RegisterType<DebugData>();
    RegisterType<UserBarDisplay>();
    RegisterType<UserDisplay>();
}
