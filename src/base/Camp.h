#pragma once
// A camp that trains the troops of one kind.
#include "army/Roster.h"
#include "base/CampDataBase.h"
#include "core/GlobalDataManager.h"
#include "engine/object/Object.h"

class Camp : public Object
{
public:
    Camp(const std::string& p_nameKey, int p_level, int /*p_upgradeAvailableTimestamp*/)
    {
        const std::shared_ptr<CampDataBase>& camps = GlobalDataManager::Data().m_campDataBase;
        for (const std::shared_ptr<CampData>& data : camps ? camps->m_unitCamps : std::vector<std::shared_ptr<CampData>>())
            if (data && data->m_nameKey == p_nameKey)
                _data = data;
        for (const std::shared_ptr<CampEvolution>& evolution : _data ? _data->m_evolutions : std::vector<std::shared_ptr<CampEvolution>>())
            if (evolution->m_upgrade.m_level == p_level)
                _evolution = evolution;
    }

    /// Null for a camp that the game does not know.
    const std::shared_ptr<CampData>& Data() const { return _data; }
    /// The record of its level; may be null.
    const std::shared_ptr<CampEvolution>& EvolutionCurrent() const { return _evolution; }
    /// The player's units of its kind; may be null.
    std::shared_ptr<UnitStock> Stock() const { return _data ? Roster::GetStock(_data->m_unit) : nullptr; }

private:
    std::shared_ptr<CampData> _data;
    std::shared_ptr<CampEvolution> _evolution;
};
