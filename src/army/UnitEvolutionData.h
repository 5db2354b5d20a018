#pragma once
// One level of an evolution line, as a unit's definition lists it. The records of a line (a category) have the levels 1, 2, 3... without
// gaps.
#include "core/util/Flags.h"
#include "economy/Upgrade.h"

#include <boost/describe.hpp>
#include <string>
#include <vector>

/// The kind of a line; All is a filter that every kind passes.
enum class SortType
{
    Stat = 1,
    Leadership = 2, ///< how many troops of one type a hero leads
    Power = 4,
    All = -1
};
BOOST_DESCRIBE_ENUM(SortType, Stat, Leadership, Power, All)
template <>
inline constexpr bool kIsFlags<SortType> = true;

struct UnitEvolutionData
{
    std::string m_name;     ///< its name in requests and replies
    std::string m_category; ///< the line it belongs to: "leadership_peasant"
    SortType m_sortType = SortType::Stat;
    bool m_auto = false;
    bool m_isStarter = false;     ///< the unit has this level from the start
    int m_minUnitLevel = 0;       ///< needed level of the unit
    int m_minCampLevel = 0;       ///< for troops: needed level of their camp
    int m_minMasterLockLevel = 0; ///< needed master-lock level of the player
    Upgrade m_upgrade;
    std::vector<std::string> m_mutagens; ///< names of the modifiers that the level brings

    UnitEvolutionData() = default;
    /// Reads a record; its category decides the sort type. Throws a ReadError without a level, or when a number can't be read.
    explicit UnitEvolutionData(const Value& p_dictionary);

    BOOST_DESCRIBE_CLASS(UnitEvolutionData, (),
                         (m_name, m_category, m_sortType, m_auto, m_isStarter, m_minUnitLevel, m_minCampLevel, m_minMasterLockLevel,
                          m_upgrade, m_mutagens),
                         (), ())
};
