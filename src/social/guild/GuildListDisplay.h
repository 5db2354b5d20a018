#pragma once
// A list of guilds, one in each row. The player's own is highlighted.
#include "social/guild/ListDisplay.h"

class Guild;
class Value;

class GuildListDisplay : public ListDisplay
{
public:
    using Guilds = std::vector<std::shared_ptr<Guild>>;

    void ShowGuildList(const Guilds& p_guildList);

protected:
    /// The valid guilds in a reply's "teams".
    static Guilds ReadGuilds(const Value& p_reply);

private:
    BOOST_DESCRIBE_CLASS(GuildListDisplay, (ListDisplay), (), (), ())
};
