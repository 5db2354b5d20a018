/*
 * Takes the prices and limits out of the reply's "data" member. A missing member leaves its former
 * value in place, and when "data" is empty or no dictionary, nothing changes, the revision
 * included.
 */
#include "session/content/GuildContent.h"

#include "core/util/Reading.h"

void GuildContent::ParseData(const Value& p_data, bool p_saveJson)
{
    const Value& data = p_data["data"];
    if (!data.IsDictionary() || data.Size() == 0)
        return;
    ContentRevision::ParseData(p_data, p_saveJson);
    if (data.Has("build_cost"))
        _guildCreationPrice = Price(data["build_cost"]);
    if (data.Has("edit_cost"))
        _guildEditionPrice = Price(data["edit_cost"]);
    _guildMaxSize = Reading::TryInteger(data, "max_size").value_or(_guildMaxSize);
    _maxBannerCount = Reading::TryInteger(data, "max_banner").value_or(_maxBannerCount);
    _maxSymbolCount = Reading::TryInteger(data, "max_symbol").value_or(_maxSymbolCount);
}
