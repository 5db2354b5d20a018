/*
 * Turns a reply into guilds, and guilds into rows, each of which may carry a text panel, a button
 * or both.
 */
#include "social/guild/GuildListDisplay.h"

#include "social/Guild.h"
#include "social/guild/GuildCellDisplay.h"
#include "social/guild/GuildDisplay.h"

void GuildListDisplay::ShowGuildList(const Guilds& p_guildList)
{
    UpdateCells(p_guildList);
    const auto cells = Cells();
    // Cell i shows guild i, so there must not be more cells than guilds: at() would throw.
    for (int i = 0; const auto& cell : cells)
    {
        const std::shared_ptr<Guild>& guild = p_guildList.at(static_cast<std::size_t>(i));
        if (auto* const panel = cell->GetComponent<GuildDisplay>())
            panel->UpdateWithGuild(guild);
        if (auto* const button = cell->GetComponent<GuildCellDisplay>())
            button->UpdateWithGuild(guild);
        ColorCell(*cell, i++, guild->IsUserGuild());
    }
}

GuildListDisplay::Guilds GuildListDisplay::ReadGuilds(const Value& p_reply)
{
    Guilds guilds;
    // An entry without a parsed guild is skipped, so that ShowGuildList can dereference each one.
    for (const Value& team : p_reply["teams"].Items())
        if (auto guild = Guild::ParseGuild(team, false))
            guilds.push_back(std::move(guild));
    return guilds;
}
