/*
 * Draws a guild's banner and symbol from sprites that are looked up by a numbered name.
 */
#include "social/guild/GuildBannerDisplay.h"

#include "core/look/SpriteCollection.h"
#include "core/widget/OptionalParts.h"
#include "social/Guild.h"

#include <fmt/format.h>

void GuildBannerDisplay::ShowBanner(const Guild& p_guild)
{
    SetBanner(p_guild.Banner());
    SetSymbol(p_guild.Symbol());
}

void GuildBannerDisplay::SetBanner(int p_bannerId)
{
    // Sprite names count from 01 and have at least two digits: id 0 gives "faction_banner_01", id
    // 9 "faction_banner_10".
    OptionalParts::Draw(m_banner, SpriteCollection::Get(fmt::format("faction_banner_{:02}", p_bannerId + 1)));
}

void GuildBannerDisplay::SetSymbol(int p_symbolId)
{
    OptionalParts::Draw(m_symbol, SpriteCollection::Get(fmt::format("faction_banner_icon_{:02}", p_symbolId + 1)));
}
