/*
 * Keeps a mine's contents as a function of time instead of counting them up. _lastHarvest is the
 * start time, and UpdateProduction turns the time since then into _resourceQuantity, capped at the
 * local storage. UpdateLevel and Harvest change the rate or the amount, so both move _lastHarvest
 * to a point that explains what the mine should hold now. Harvest credits the bank locally first
 * and then reports to the server, whose answer reaches HarvestHandler.
 */
#include "base/Mine.h"

#include "core/util/Utils.h"
#include "net/FailureCode.h"
#include "net/RequestManager.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "world/map/OpenWorldmap.h"

#include <boost/describe/enum_to_string.hpp>

using Quorvel::RequestManager;
using Quorvel::Utils::HOUR;
using Quorvel::Utils::Timestamp;

Mine::Mine(CurrencyType p_currency, int p_index, int p_level, int p_nextLevelAt, int p_lastHarvest, const std::string& p_outpostName)
    : BuildingOf("mine", p_currency, p_index), _outpostName(p_outpostName)
{
    FindData(GlobalDataManager::Data().m_minesData, &MineData::m_currency, p_currency);
    SetState(p_level, p_nextLevelAt);
    // Set after SetState: while that runs, the field is still -1, so UpdateLevel can't shift the
    // time given here.
    _lastHarvest = p_lastHarvest;
    // The result is dropped, so an outpost's mine that already starts above the threshold isn't
    // reported as having just reached it.
    if (!_outpostName.empty())
        UpdateProduction();
}

void Mine::UpdateLevel(int p_level)
{
    // Read before the base class changes the level, because the old rate is needed to know what
    // was produced so far.
    const auto before = EvolutionCurrent();
    BuildingOf::UpdateLevel(p_level);
    const auto after = EvolutionCurrent();
    if (_lastHarvest < 0 || !before || !after || before == after || after->m_productionRate <= 0)
        return;
    // Moves the start time so that the new rate gives the same amount. Rounded up, it could give less.
    const int now = Timestamp(true);
    // HOUR is left out on both sides, as it cancels out. 100 seconds at rate 200 give 20000; at a
    // new rate of 400 that takes 50 seconds, so the start moves to now - 50.
    const double produced = static_cast<double>(now - _lastHarvest) * before->m_productionRate;
    _lastHarvest = static_cast<int>(std::clamp<double>(now - produced / after->m_productionRate, 0, now));
}

float Mine::HarvestThreshold() const
{
    // Needs a current level, which callers must check first. A rate of 200 and a coefficient of
    // 0.5 give a threshold of 100.
    return EvolutionCurrent()->m_productionRate * GlobalDataManager::Data().m_minCoefProdToHarvest;
}

bool Mine::UpdateProduction()
{
    // A full mine stops here, so its amount stays at the limit until a harvest or a larger storage
    // makes room.
    const auto level = EvolutionCurrent();
    if (!level || _lastHarvest < 0 || _resourceQuantity >= level->m_storageLocal)
        return false;
    // Compared before and after the update, so that true comes once per filling and not at each
    // later call.
    const bool wasBelow = static_cast<float>(_resourceQuantity) < HarvestThreshold();
    const float produced = static_cast<float>(Timestamp(true) - _lastHarvest) * level->m_productionRate / HOUR;
    _resourceQuantity = static_cast<int>(std::clamp<double>(produced, 0, level->m_storageLocal));
    return wasBelow && static_cast<float>(_resourceQuantity) >= HarvestThreshold();
}

bool Mine::AvailableHarvest() const
{
    return _evolutionCurrent && static_cast<float>(_resourceQuantity) > HarvestThreshold() && Session::UserCurrent()->IsTutorialDone();
}

bool Mine::CanHarvest() const
{
    return AvailableHarvest() && !Session::UserCurrent()->Bank().IsFull(m_type) &&
           (Session::State() == UserState::EditingActive || OpenWorldmap::WorldmapDisplayed());
}

int Mine::Harvest()
{
    UpdateProduction(); // the last update may be seconds old, and the server counts up to now
    BankAccount& bank = Session::UserCurrent()->Bank();
    // Zero when the bank is already at or over its maximum. With room for 200 and 300 in the mine,
    // 200 are taken and 100 stay.
    const int taken = std::clamp(BankAccount::GetMax(m_type) - bank.Get(m_type), 0, _resourceQuantity);
    // Without an event: it is published when the coins reach the bar.
    bank.Add(m_type, taken, false);
    _resourceQuantity -= taken;
    // The mine goes on as if it had just produced what remains.
    const auto level = EvolutionCurrent();
    const float rate = level ? level->m_productionRate : 0;
    const int now = Timestamp(true);
    _lastHarvest = now;
    // With 100 left at rate 50, the start lies two hours back, and the next UpdateProduction
    // arrives at 100 again. Without a rate the start is simply now.
    if (rate > 0)
        _lastHarvest -= static_cast<int>(std::clamp<double>(static_cast<float>(_resourceQuantity) * HOUR / rate, 0, now));

    if (_outpostName.empty())
        RequestManager::BatchEvent("mines_harvest",
                                   Value::Of({{"index", Index()}, {"resource_type", boost::describe::enum_to_string(m_type, "")}}),
                                   HarvestHandler);
    else
        RequestManager::BatchEvent("mines_league_harvest", Value::Of({{"outpost_name_key", _outpostName}}), HarvestHandler);
    RequestManager::BatchSend();
    return taken;
}

void Mine::HarvestHandler(const Value& p_values, bool p_success)
{
    // The outpost may have been lost meanwhile.
    if (!p_success && Reading::TryInteger(p_values, "code") == FailureCode::Outdated)
        Session::SyncLeague({}, true);
}
