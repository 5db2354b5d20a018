#pragma once
// Invented players, so that somebody who plays alone finds raids, rankings, guilds and outposts to conquer.
//
// Each has these fields of an account: "id", "user", "league", "league_points", "battle_plans". Never change them: they aren't stored.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
struct GameData;

struct Neighbours
{
    Neighbours(const std::filesystem::path& p_file, const GameData& p_game);

    /// The invented players. Members of a guild also have "guild" and "rank". Some have "outpost", held until a player conquers it.
    Value m_people;
    Value m_guilds; ///< "id", "name", "message", "banner", "symbol", "filter_league_name_key"
};
} // namespace Server
