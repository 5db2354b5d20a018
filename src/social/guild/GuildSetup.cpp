/*
 * Makes the guild components known to the engine by one RegisterType call for each class. The
 * template is instantiated here, so the full definition of each registered class must be included.
 * The headers of Animator, Text, InputField and the like belong to classes that the component
 * headers merely forward-declare as targets of their Ref fields.
 */
#include "social/guild/GuildSetup.h"

#include "core/widget/ButtonSpriteHelper.h"
#include "economy/PriceContainer.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "social/guild/CreateGuildDisplay.h"
#include "social/guild/GuildBannerDisplay.h"
#include "social/guild/GuildCellDisplay.h"
#include "social/guild/GuildConfigDisplay.h"
#include "social/guild/GuildCreationMenuDisplay.h"
#include "social/guild/GuildDisplay.h"
#include "social/guild/GuildMemberCellDisplay.h"
#include "social/guild/GuildMemberDisplay.h"
#include "social/guild/GuildMemberListDisplay.h"
#include "social/guild/GuildMembershipDisplay.h"
#include "social/guild/GuildMenuDisplay.h"
#include "social/guild/GuildPermissionButtonDisplay.h"
#include "social/guild/GuildRankingListDisplay.h"
#include "social/guild/ManageGuildDisplay.h"
#include "social/guild/OpenGuildMenu.h"
#include "social/guild/SearchGuildDisplay.h"

// A new guild component needs its header above and a line here. GuildListDisplay, the base of the
// ranking and search pages, has no line of its own.
void RegisterGuildTypes()
{
    RegisterType<CreateGuildDisplay>();
    RegisterType<GuildBannerDisplay>();
    RegisterType<GuildCellDisplay>();
    RegisterType<GuildConfigDisplay>();
    RegisterType<GuildCreationMenuDisplay>();
    RegisterType<GuildDisplay>();
    RegisterType<GuildMemberCellDisplay>();
    RegisterType<GuildMemberDisplay>();
    RegisterType<GuildMemberListDisplay>();
    RegisterType<GuildMembershipDisplay>();
    RegisterType<GuildMenuDisplay>();
    RegisterType<GuildPermissionButtonDisplay>();
    RegisterType<GuildRankingListDisplay>();
    RegisterType<ManageGuildDisplay>();
    RegisterType<OpenGuildMenu>();
    RegisterType<SearchGuildDisplay>();
}
