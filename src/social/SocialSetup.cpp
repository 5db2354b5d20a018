/*
 * Registers the four components that display leagues and their results, one RegisterType call for
 * each. The classes of the chat are registered separately, by RegisterChatTypes.
 */
#include "social/SocialSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "social/LeagueDataDisplay.h"
#include "social/LeagueEntryDisplay.h"
#include "social/LeaguePreviousRankingDisplay.h"
#include "social/LeagueResultDisplay.h"

void RegisterSocialTypes()
{
    RegisterType<LeagueDataDisplay>();
    RegisterType<LeagueEntryDisplay>();
    RegisterType<LeaguePreviousRankingDisplay>();
    RegisterType<LeagueResultDisplay>();
}
