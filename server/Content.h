#pragma once
// What the server knows, read once: its own JSON files in server/content/, and the game's content.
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
    std::int32_t m_revision = 0; ///< of all tables: the date of their file
    Value m_world;               ///< league, mission, news: what the rules complete with times and the player
    Value m_answers;             ///< by request name: the reply to requests that have no rule yet
    Value m_firstPlan;           ///< the defence of the meadow that the tutorial ends with
    GameData m_game;
    Neighbours m_neighbours;
    std::string m_storeKey; ///< by which the server knows the receipts of the store
};
} // namespace Server
