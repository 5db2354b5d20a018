#pragma once
// The game's own content, read from the files that the client loads: what buildings and trainings cost, how long they take
// and what they ask for. Records keep the field names of those files.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
/// Throws when the file is missing or no JSON; the text names file and line.
Value ReadContentFile(const std::filesystem::path& p_file);

struct GameData
{
    explicit GameData(const std::filesystem::path& p_folder);

    // A record of each kind; its levels stand in "m_evolutions".
    Value m_units;         ///< by name key
    Value m_camps;         ///< by name key; "m_unit" is the troop's name key
    Value m_mines;         ///< by currency
    Value m_storages;      ///< by currency
    Value m_features;      ///< prices, by name key
    Value m_products;      ///< of the store, by its own names for them
    Value m_capturePoints; ///< their number, by map
    Value m_opponents;     ///< the scripted ones, by name key: their "m_map", and what beating them unlocks (units by name key)
    Value m_outposts;      ///< by the name key of their map
    Value m_campaign;      ///< the stages in their order, each with what is known of its opponent

    std::string m_noticeMarker; ///< the data of what the server writes into the chat

    /// The record of this level of a building; none when it has no such level.
    static const Value& Level(const Value& p_kind, int p_level);

    /// What lets a unit fight at a level of the scripted armies: a list of names.
    Value ModifiersAtLevel(const Value& p_unit, int p_level) const;

private:
    Value _unitsPerLevel; ///< what they have learned besides their strength
};
} // namespace Server
