#pragma once
// Produces one currency and holds it, up to its own limit, until the player harvests it into the bank.
//
// Mines stand in the camp and on outposts. An outpost's mine has the outpost's name and index -1, and is never upgraded. What a mine holds
// is computed from the time of the last harvest, which an upgrade or a partial harvest shifts.
#include "base/CurrencyBuilding.h"

class Mine : public BuildingOf<MineData, CurrencyBuilding>
{
public:
    /// p_nextLevelAt: -1 when it isn't being upgraded. p_lastHarvest: below 0 when it doesn't produce yet.
    Mine(CurrencyType p_currency, int p_index, int p_level, int p_nextLevelAt, int p_lastHarvest, const std::string& p_outpostName);

    int ResourceQuantity() const { return _resourceQuantity; }
    int LastHarvest() const { return _lastHarvest; }
    /// Whether a view in the camp has shown this mine. Until then, FreemiumGenerator doesn't update a mine of the camp.
    bool Initialized() const { return _initialized; }
    void SetInitialized(bool p_initialized) { _initialized = p_initialized; }

    /// Computes what the mine holds. True when that has just reached the harvest threshold.
    bool UpdateProduction();
    bool AvailableHarvest() const; ///< it holds more than the harvest threshold; false during the tutorial
    bool CanHarvest() const;       ///< AvailableHarvest, room in the bank, and the player in the camp or on the world map
    /// Moves into the bank what fits, sends the request, and returns the amount. Check CanHarvest first.
    int Harvest();

protected:
    void UpdateLevel(int p_level) override;
    std::unique_ptr<BuildingUpgradeEndEvent> CreateUpgradeEvent() override { return std::make_unique<MineUpgradeEvent>(Slot()); }
    std::unique_ptr<BuildingUpgradeBeginEvent> CreateUpgradeBeginEvent() override
    {
        return std::make_unique<MineBeginUpgradeEvent>(Slot());
    }

private:
    static void HarvestHandler(const Value& p_values, bool p_success);
    float HarvestThreshold() const;

    int _resourceQuantity = 0;
    int _lastHarvest = -1;
    std::string _outpostName;
    bool _initialized = false;
};
