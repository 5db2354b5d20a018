#pragma once
// What guilds cost and how large they can be: ContentRevisionSystem::m_guildData. Counts of 0 and empty prices until the
// server has told.
#include "economy/Price.h"
#include "session/content/ContentRevision.h"

class GuildContent : public ContentRevision
{
public:
    int GuildMaxSize() const { return _guildMaxSize; } ///< members
    void SetGuildMaxSize(int p_size) { _guildMaxSize = p_size; }
    const Price& GuildCreationPrice() const { return _guildCreationPrice; }
    void SetGuildCreationPrice(const Price& p_price) { _guildCreationPrice = p_price; }
    const Price& GuildEditionPrice() const { return _guildEditionPrice; } ///< to change its settings
    void SetGuildEditionPrice(const Price& p_price) { _guildEditionPrice = p_price; }
    int MaxBannerCount() const { return _maxBannerCount; } ///< to choose from
    void SetMaxBannerCount(int p_count) { _maxBannerCount = p_count; }
    int MaxSymbolCount() const { return _maxSymbolCount; }
    void SetMaxSymbolCount(int p_count) { _maxSymbolCount = p_count; }

    void ParseData(const Value& p_data, bool p_saveJson) override;

private:
    int _guildMaxSize = 0;
    Price _guildCreationPrice;
    Price _guildEditionPrice;
    int _maxBannerCount = 0;
    int _maxSymbolCount = 0;
};
