#pragma once
// The people of the neighbourhood, so that whoever plays alone finds raids, rankings, guilds and outposts to conquer.
//
// Each looks like an account: what rules read of others ("id", "user", "league", "league_points", "battle_plans") is there.
// None of them is in the store, so nothing of theirs may be changed.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
struct GameData;

struct Neighbours
{
    Neighbours(const std::filesystem::path& p_file, const GameData& p_game);

    Value m_people; ///< also: "guild" and "rank", unless he looks for one, and the "outpost" that someone holds when nobody has conquered
                    ///< it yet
    Value m_guilds; ///< "id", "name", "message", "banner", "symbol", "filter_league_name_key"
};
} // namespace Server
