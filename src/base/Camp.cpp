/*
 * Trains troops by elapsed time instead of counting ticks, so one call can catch up on a long
 * absence. UpdateTime splits that time at the end of an upgrade and calls Train for each part,
 * with the level that was valid then. Troops go to the player's stock and to the deployment.
 */
#include "base/Camp.h"

#include "battle/deployment/DeploymentSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

Camp::Camp(const std::string& p_nameKey, int p_level, int p_upgradeAvailableTimestamp)
{
    // Must come before SetState, which searches the levels of the record found here.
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
    // If an upgrade has ended in the background, the camp trained at its old level until then.
    const int sinceUpgrade = std::max(0, static_cast<int>(-BuldingTimeLeft()));
    // If the upgrade ended 100 seconds ago, this handles the troops ready before that moment, and
    // the second call handles the last 100 seconds at the new level.
    Train(sinceUpgrade, sinceUpgrade);
    Building::UpdateTime();
    Train(sinceUpgrade, 0);
}

void Camp::Train(int p_from, int p_until)
{
    const auto stock = Stock();
    const auto level = EvolutionCurrent();
    if (!stock || !level)
        return;
    // At least 1, because the rate is a divisor below.
    const int rate = std::max(1, level->m_productionRate);
    if (!stock->UnitInProduction() && stock->Number() < level->m_maxPopulation)
        stock->TrainingBegin(rate - p_from);
    if (!stock->UnitInProduction() || stock->TrainingTimeLeft() + p_until > 0)
        return;

    const int sinceReady = static_cast<int>(-stock->TrainingTimeLeft());
    // Example with rate 30, p_until 0 and a unit ready 70 seconds ago: that one ends, 70 / 30
    // gives 2 more, and the next begins with 3 * 30 - 70 = 20 seconds left. A negative result in
    // the first call is picked up by the second.
    stock->TrainingEnd();
    // Only the first one cheers. Many at once would be loud.
    const int more = std::clamp(level->m_maxPopulation - stock->Number(), 0, (sinceReady - p_until) / rate);
    AddTroops(more);
    if (stock->Number() < level->m_maxPopulation)
        stock->TrainingBegin((more + 1) * rate - sinceReady);
}

void Camp::RefillCamp()
{
    const auto stock = Stock();
    const auto level = EvolutionCurrent();
    if (!stock || !level)
        return;
    if (stock->UnitInProduction())
        stock->TrainingEnd();
    AddTroops(level->m_maxPopulation - stock->Number());
}

// Needs _data. Both callers have checked it through Stock, which is null without it.
void Camp::AddTroops(int p_number)
{
    Session::UserCurrent()->UnitRoster()->RefillStock(_data->m_unit, p_number);
    DeploymentSystem::RefillRoster(_data->m_unit, p_number);
}

// Sends the level being built, so call it before the upgrade ends: afterwards _evolutionNext is
// already one further.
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
