#include "social/SocialSetup.h"

#include "engine/object/Describe.h"
#include "social/GuildDisplay.h"
#include "social/LeaguePreviousRankingDisplay.h"

void RegisterSocialTypes()
{
    RegisterType<GuildDisplay>();
    RegisterType<LeaguePreviousRankingDisplay>();
}
