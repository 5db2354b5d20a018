#pragma once
// The server's content, read once: its own JSON files in server/content/, and the game's content.
#include "server/GameData.h"
#include "server/Neighbours.h"

namespace Server
{
struct Content
{
    /// Throws when a file is missing or no JSON; the text names file and line.
    Content(const std::filesystem::path& p_folder, const std::filesystem::path& p_game);

    Value m_account;             ///< a new player's account
    Value m_revisions;           ///< by request name: the tables that clients keep until there are newer ones
    std::int32_t m_revision = 0; ///< revision of all tables: the date of their file
    Value m_world;               ///< league, mission and news; the rules add times and the player's data
    Value m_answers;             ///< by request name: the reply to requests that have no rule yet
    Value m_firstPlan;           ///< the defence plan on the meadow that the tutorial gives
    GameData m_game;
    Neighbours m_neighbours;
    std::string m_storeKey; ///< checks the receipts of the store
};
} // namespace Server
