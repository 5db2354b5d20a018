#pragma once
// The prices and limits of guilds, in ContentRevisionSystem::m_guildData. All are 0 or empty until the table is loaded.
#include "economy/Price.h"
#include "session/content/ContentRevision.h"

class GuildContent : public ContentRevision
{
public:
    int GuildMaxSize() const { return _guildMaxSize; } ///< greatest number of members
    const Price& GuildCreationPrice() const { return _guildCreationPrice; }
    const Price& GuildEditionPrice() const { return _guildEditionPrice; } ///< for changing the guild's settings
    int MaxBannerCount() const { return _maxBannerCount; }                ///< banners to choose from
    int MaxSymbolCount() const { return _maxSymbolCount; }

    void ParseData(const Value& p_data, bool p_saveJson) override;

private:
    int _guildMaxSize = 0;
    Price _guildCreationPrice;
    Price _guildEditionPrice;
    int _maxBannerCount = 0;
    int _maxSymbolCount = 0;
};
