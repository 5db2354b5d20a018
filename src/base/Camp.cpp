#include "base/Camp.h"

#include "battle/deployment/DeploymentSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

Camp::Camp(const std::string& p_nameKey, int p_level, int p_upgradeAvailableTimestamp)
{
    if (const auto& camps = GlobalDataManager::Data().m_campDataBase)
        FindData(camps->m_unitCamps, &CampData::m_nameKey, p_nameKey);
    SetState(p_level, p_upgradeAvailableTimestamp);
}

std::string Camp::GetNameKey() const
{
    return _data ? _data->m_nameKey : std::string();
}

std::shared_ptr<UnitStock> Camp::Stock() const
{
    return _data ? Roster::GetStock(_data->m_unit) : nullptr;
}

void Camp::UpdateTime()
{
    Building::UpdateTime();
    const auto stock = Stock();
    const auto level = EvolutionCurrent();
    if (!stock || !level)
        return;
    if (!stock->UnitInProduction() && stock->Number() < level->m_maxPopulation)
        stock->TrainingBegin(level->m_productionRate);
    if (stock->UnitInProduction() && stock->TrainingTimeLeft() <= 0)
        stock->TrainingEnd();
}

void Camp::RefillCamp()
{
    const auto stock = Stock();
    const auto level = EvolutionCurrent();
    if (!stock || !level)
        return;
    if (stock->UnitInProduction())
        stock->TrainingEnd();
    const int missing = level->m_maxPopulation - stock->Number();
    Session::UserCurrent()->UnitRoster()->RefillStock(_data->m_unit, missing);
    DeploymentSystem::RefillRoster(_data->m_unit, missing);
}

void Camp::BatchAccelerateRequest()
{
    if (_evolutionNext)
        BatchAccelerate("camps_accelerate", Value::Of({{"name_key", GetNameKey()}, {"level", _evolutionNext->m_upgrade.m_level}}));
}

std::unique_ptr<BuildingUpgradeEndEvent> Camp::CreateUpgradeEvent()
{
    const bool animated = !_evolutionNext || _evolutionNext->m_upgrade.m_duration != 0;
    return std::make_unique<CampUpgradeEvent>(Share(*this), animated);
}
