#pragma once
// A camp that trains the troops of one kind into the player's stock, one after the other, as long as there is room.
//
// A camp of a kind or level that the game doesn't know trains nothing.
#include "army/Roster.h"
#include "base/Building.h"
#include "base/CampDataBase.h"

class Camp : public BuildingOf<CampData>
{
public:
    /// p_upgradeAvailableTimestamp: when the running upgrade ends; -1 when there is none.
    Camp(const std::string& p_nameKey, int p_level, int p_upgradeAvailableTimestamp);

    std::string GetNameKey() const override;
    std::shared_ptr<UnitStock> Stock() const; ///< the player's troops of the kind that it trains; may be null

    /// Trains all troops that are due, each from the moment when the one before was ready. Many can be due
    /// after a stay in the background.
    void UpdateTime() override;
    void BatchAccelerateRequest() override;
    /// Fills the stock at once. While the player is in the home camp, new troops also appear there if there are free places.
    void RefillCamp();

protected:
    std::unique_ptr<BuildingUpgradeEndEvent> CreateUpgradeEvent() override;

private:
    /// Adds the troops that were ready `p_until` seconds ago, and begins the next training. If the camp was idle and has room, its training
    /// began `p_from` seconds ago.
    void Train(int p_from, int p_until);
    /// Adds troops that nobody saw train. They come out of their building.
    void AddTroops(int p_number);
};
