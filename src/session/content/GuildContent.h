#pragma once
// What guilds cost and how large they can be: ContentRevisionSystem::m_guildData. Counts of 0 and empty prices until the
// server has told.
#include "economy/Price.h"
#include "session/content/ContentRevision.h"

class GuildContent : public ContentRevision
{
public:
    int GuildMaxSize() const { return _guildMaxSize; } ///< members
    const Price& GuildCreationPrice() const { return _guildCreationPrice; }
    const Price& GuildEditionPrice() const { return _guildEditionPrice; } ///< to change its settings
    int MaxBannerCount() const { return _maxBannerCount; } ///< to choose from
    int MaxSymbolCount() const { return _maxSymbolCount; }

    void ParseData(const Value& p_data, bool p_saveJson) override;

private:
    int _guildMaxSize = 0;
    Price _guildCreationPrice;
    Price _guildEditionPrice;
    int _maxBannerCount = 0;
    int _maxSymbolCount = 0;
};
