#include "social/SocialSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/text/Text.h"
#include "social/GuildDisplay.h"
#include "social/LeagueEntryDisplay.h"
#include "social/LeaguePreviousRankingDisplay.h"

void RegisterSocialTypes()
{
    RegisterType<GuildDisplay>();
    RegisterType<LeagueEntryDisplay>();
    RegisterType<LeaguePreviousRankingDisplay>();
}
