/*
 * Requests the guild ranking and shows the answer through the base class. The callback ignores the
 * success flag, so a failed request also takes the loading sign away.
 */
#include "social/guild/GuildRankingListDisplay.h"

#include "core/widget/OptionalParts.h"
#include "net/RequestManager.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "start/AutoLogout.h"

#include <algorithm>

using Quorvel::RequestManager;

void GuildRankingListDisplay::GetGuildRanking()
{
    // The callback captures this, so WhileThere has to drop the answer once the component is gone.
    RequestManager::BatchEvent("team_top", {},
                               WhileThere(*this, AutoLogout::TellFailure([this](const Value& p_reply, bool) { ShowRanking(p_reply); })));
    RequestManager::BatchSend();
    OptionalParts::Show(m_loadingContainer, true);
}

void GuildRankingListDisplay::ShowRanking(const Value& p_reply)
{
    OptionalParts::Show(m_loadingContainer, false);
    _guilds = ReadGuilds(p_reply);
    const std::shared_ptr<Guild>& own = Session::UserCurrent()->Guild();
    // Keeps the own guild from appearing twice. For an empty reply none_of is true, so the list
    // then holds just the player's guild.
    if (own && std::ranges::none_of(_guilds, &Guild::IsUserGuild))
        _guilds.push_back(own);
    ShowGuildList(_guilds);
}

void GuildRankingListDisplay::ShowInfo()
{
    PopupInfoDisplay::DisplayInfo("faction.top.title", "faction.top.info");
}
