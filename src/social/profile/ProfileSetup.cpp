/*
 * Registers the profile window and its root, so that the type registry knows both with their
 * described members.
 */
#include "social/profile/ProfileSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "social/guild/GuildBannerDisplay.h"
#include "social/profile/UserProfileDisplay.h"
#include "social/profile/UserProfileRoot.h"

void RegisterProfileTypes()
{
    RegisterType<UserProfileDisplay>();
    RegisterType<UserProfileRoot>();
}
