#pragma once
// The modifiers of a scripted army's units at each of its levels: those of their stat line, and those that this asset adds.
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <vector>

class UnitData;
struct UnitEvolutionData;

/// Names one evolution record of a unit.
struct UnitEvolutionIdentifier
{
    std::string m_name;
    int m_level = 0;

    bool IsEvolution(const UnitEvolutionData& p_evolution) const;

    BOOST_DESCRIBE_CLASS(UnitEvolutionIdentifier, (), (m_name, m_level), (), ())
};

struct UnitEvolutions
{
    std::string m_unitNameKey;
    std::vector<UnitEvolutionIdentifier> m_unitEvolutionIDs;

    BOOST_DESCRIBE_CLASS(UnitEvolutions, (), (m_unitNameKey, m_unitEvolutionIDs), (), ())
};

struct UnitEvolutionsLevel
{
    std::vector<UnitEvolutions> m_unitEvolutions;

    BOOST_DESCRIBE_CLASS(UnitEvolutionsLevel, (), (m_unitEvolutions), (), ())
};

class PVEUnitEvolutionData : public DataAsset
{
public:
    std::vector<UnitEvolutionsLevel> m_unitEvolutionPerLevel; ///< the first entry is level 1

    /// Null when the asset is missing.
    static std::shared_ptr<PVEUnitEvolutionData> Chart();
    /// The unit's modifiers at this level of a scripted army; empty for a level outside the table.
    static std::vector<std::string> GetModifierListForUnit(const std::shared_ptr<UnitData>& p_unit, int p_level);

    BOOST_DESCRIBE_CLASS(PVEUnitEvolutionData, (DataAsset), (m_unitEvolutionPerLevel), (), ())
};
