/*
 * Turns one dictionary of a unit's definition into a record, reading the level's upgrade from the
 * same dictionary.
 */
#include "army/UnitEvolutionData.h"

UnitEvolutionData::UnitEvolutionData(const Value& p_dictionary)
    : m_name(p_dictionary["name_key"].ToText()), m_category(p_dictionary["category"].ToText()),
      m_auto(Reading::Truth(p_dictionary, "is_free")), m_isStarter(Reading::Truth(p_dictionary, "is_starter")),
      m_minUnitLevel(Reading::Integer(p_dictionary, "min_hero_level", 0)),
      m_minCampLevel(Reading::Integer(p_dictionary, "min_camp_level", 0)),
      m_minMasterLockLevel(Reading::Integer(p_dictionary, "min_master_lock_level", 0)), m_upgrade(p_dictionary)
{
    for (const Value& name : p_dictionary["game_modifiers_name_key"].Items())
        m_mutagens.push_back(name.ToText());
    // The kind comes from words in the category. Neither word leaves Stat, and if both occur,
    // Power wins because it is tested last.
    if (m_category.find("leadership") != std::string::npos)
        m_sortType = SortType::Leadership;
    if (m_category.find("ability") != std::string::npos)
        m_sortType = SortType::Power;
}
