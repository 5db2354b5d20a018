#pragma once
// The table of all modifiers of the game, an asset that the global settings hold.
#include "army/stat/MutagenData.h"
#include "engine/object/Asset.h"
#include "engine/object/Value.h"

#include <map>
#include <string_view>
#include <vector>

class MutagenDataBase : public DataAsset
{
public:
    std::vector<MutagenData> m_mutagens;

    /// The record of this name in the table of the global settings; null when there is none.
    static ::Mutagen Mutagen(std::string_view p_mutagenName);
    /// Builds the look-up table from the list, if there is none or p_reset is true.
    void InitMutagens(bool p_reset);

    /// Replaces the records by the complete ones of a JSON list; by none when it is broken. Throws a ReadError for a wrong rank or value.
    void ParseData(std::string_view p_json);
    /// The records by name.
    Value SerializeToDictionnary() const;

private:
    /// Made from the list on first use; of two records with one name the later one counts.
    std::map<std::string, ::Mutagen, std::less<>> _mutagens;

    BOOST_DESCRIBE_CLASS(MutagenDataBase, (DataAsset), (m_mutagens), (), ())
};
