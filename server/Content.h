#pragma once
// What the server knows by itself, read once from the JSON files in server/content/.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
struct Content
{
    /// Throws when a file is missing or no JSON; the text names file and line.
    explicit Content(const std::filesystem::path& p_folder);

    Value m_account;             ///< a new player's account
    Value m_revisions;           ///< by request name: the tables that clients keep until there are newer ones
    std::int32_t m_revision = 0; ///< of all tables: the date of their file
    Value m_world;               ///< league, mission, news: what the rules complete with times and the player
    Value m_answers;             ///< by request name: the reply to requests that have no rule yet
};
} // namespace Server
