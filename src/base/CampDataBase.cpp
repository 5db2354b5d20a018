/*
 * Turns a flat list of level records into kinds of camps, each with its levels in order. Records
 * with the same name key join one camp, wherever they stand in the text.
 */
#include "base/CampDataBase.h"

#include "army/UnitData.h"
#include "engine/object/Json.h"
#include "session/SessionState.h"

#include <algorithm>

void CampDataBase::ParseData(std::string_view p_data)
{
    m_unitCamps.clear();
    const Value records = ReadJson(p_data).m_value;
    for (const Value& record : records.Items())
    {
        if (!record.Has("name_key"))
            continue;
        const std::string nameKey = record["name_key"].ToText();
        auto camp = std::ranges::find_if(m_unitCamps, [&](const auto& p_camp) { return p_camp->m_nameKey == nameKey; });
        if (camp == m_unitCamps.end())
        {
            // The insertion can move the list's storage, so the iterator is taken anew. The unit
            // comes from the first record of a kind; later ones are not asked.
            camp = m_unitCamps.insert(camp, std::make_shared<CampData>());
            (*camp)->m_nameKey = nameKey;
            (*camp)->m_unit = Session::FindUnit(record["unit_name_key"].ToText());
        }
        (*camp)->m_evolutions.push_back(std::make_shared<CampEvolution>(record));
    }
    // Building levels are searched in order and the first higher one counts as next, so sorting is
    // required. Of two records with the same level, the earlier in the text wins.
    for (const auto& camp : m_unitCamps)
        std::ranges::stable_sort(camp->m_evolutions, {}, [](const auto& p_level) { return p_level->m_upgrade.m_level; });
}

std::shared_ptr<CampData> CampDataBase::CampOf(const std::shared_ptr<UnitData>& p_troop) const
{
    const auto camp = std::ranges::find(m_unitCamps, p_troop, [](const auto& p_camp) { return p_camp->m_unit; });
    // Without the check of p_troop, null would match a camp whose unit was not found.
    return p_troop && camp != m_unitCamps.end() ? *camp : nullptr;
}
