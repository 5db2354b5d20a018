#pragma once
// The game's own content, from the files that the client loads: prices, durations and requirements of buildings and trainings. Records keep
// the field names of those files.
#include "engine/object/Value.h"

#include <filesystem>

namespace Server
{
/// Throws when the file is missing or no JSON; the text names file and line.
Value ReadContentFile(const std::filesystem::path& p_file);

struct GameData
{
    explicit GameData(const std::filesystem::path& p_folder);

    // Records by key. Those with levels hold them in "m_evolutions".
    Value m_units;         ///< by name key
    Value m_camps;         ///< by name key; "m_unit" is the troop's name key
    Value m_mines;         ///< by currency
    Value m_storages;      ///< by currency
    Value m_features;      ///< features for crystals, by name key
    Value m_products;      ///< goods of the store, by the store's ids
    Value m_capturePoints; ///< number of capture points, by map
    Value m_opponents;     ///< scripted opponents by name key: "m_map", and what a victory unlocks (units by name key)
    Value m_outposts;      ///< by the name key of the outpost's map
    Value m_campaign;      ///< stages in order, each with the data of its opponent

    std::string m_noticeMarker; ///< marks the chat messages that the server itself writes

    /// The record of this level of a building; None when it has no such level.
    static const Value& Level(const Value& p_kind, int p_level);

    /// The names of a unit's modifiers at a level of the scripted armies.
    Value ModifiersAtLevel(const Value& p_unit, int p_level) const;

private:
    Value _unitsPerLevel; ///< by level: what else the units have learned
};
} // namespace Server
