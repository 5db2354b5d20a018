#pragma once
// What the rules need of the game's own content, from the files that the client loads. Most fields of the records keep their names.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
/// Throws when the file can't be read or is no JSON; the text says where.
Value ReadContentFile(const std::filesystem::path& p_file);

struct GameData
{
    explicit GameData(const std::filesystem::path& p_folder);

    // Records with levels hold them in "m_evolutions".
    Value m_units;         ///< by name key
    Value m_camps;         ///< by name key; "m_unit" is the troop's name key
    Value m_mines;         ///< by currency
    Value m_storages;      ///< by currency
    Value m_features;      ///< features for sale, by name key
    Value m_products;      ///< goods of the store, by the store's ids
    Value m_capturePoints; ///< number of capture points, by map
    Value m_opponents;     ///< scripted opponents by name key: "m_map", and what a victory unlocks
    Value m_outposts;      ///< by the name key of the outpost's map
    Value m_campaign;      ///< stages in order, each with the data of its opponent

    std::string m_noticeMarker; ///< marks the chat messages that the server itself writes

    /// The record of this level of a building; None when it has no such level.
    static const Value& Level(const Value& p_kind, int p_level);

    /// The names of a unit's modifiers at a level of the scripted armies.
    Value ModifiersAtLevel(const Value& p_unit, int p_level) const;

private:
    Value _unitsPerLevel; ///< for each level, from 1: the units' trainings except the "Stat" ones
};
} // namespace Server
