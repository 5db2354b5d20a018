#pragma once
// The server's content, read once: its own JSON files in server/content/, and the game's content.
#include "server/GameData.h"
#include "server/Neighbours.h"

namespace Server
{
struct Content
{
    /// Throws when a file can't be read or is no JSON; the text says where.
    Content(const std::filesystem::path& p_folder, const std::filesystem::path& p_game);

    Value m_account;             ///< a new player's account
    Value m_revisions;           ///< by request name: the tables that clients keep until m_revision changes
    std::int32_t m_revision = 0; ///< revision of all tables: the date of their file
    Value m_world;               ///< the rules' own settings, such as rewards and times; also the news
    Value m_answers;             ///< by request name: the replies to requests without a rule
    Value m_firstPlan;           ///< a new account's defence plan for the meadow
    GameData m_game;
    Neighbours m_neighbours;
    std::string m_storeKey; ///< checks the receipts of the store
};
} // namespace Server
