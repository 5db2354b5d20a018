#pragma once
// Guilds, one in each row. The player's own is marked.
#include "social/guild/ListDisplay.h"

class Guild;
class Value;

class GuildListDisplay : public ListDisplay
{
public:
    using Guilds = std::vector<std::shared_ptr<Guild>>;

    void ShowGuildList(const Guilds& p_guildList);

protected:
    /// Those of a reply's "teams" that can be read.
    static Guilds ReadGuilds(const Value& p_reply);

private:
    BOOST_DESCRIBE_CLASS(GuildListDisplay, (ListDisplay), (), (), ())
};
