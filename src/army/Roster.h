#pragma once
// The units that the player owns, and how many of them are free for a squad. Belongs to the User.
#include "army/UnitStock.h"
#include "core/util/Flags.h"

#include <boost/describe/enum.hpp>
#include <vector>

class Camp;
class Map;

/// Problems with taking a unit into the army that is edited; several can be combined.
enum class RosterError
{
    None = 0,
    NoCamp = 1,
    CampTooSmall = 2,
    NoUnit = 4,
    AllUnitsUsed = 8,
    CannotTakeUnit = 16, ///< the squad's hero can't lead this troop
};
BOOST_DESCRIBE_ENUM(RosterError, None, NoCamp, CampTooSmall, NoUnit, AllUnitsUsed, CannotTakeUnit)
template <>
inline constexpr bool kIsFlags<RosterError> = true;

/// The stocks of the troops, or those of the heroes, were read from the server.
struct RosterUpdateEvent
{
    bool m_troopUpdate = false;
};

class Roster : public Object
{
public:
    /// In the order in which they were set.
    const std::vector<std::shared_ptr<UnitStock>>& Stocks() const { return _stocks; }
    /// The current player's stock; null when there is none.
    static std::shared_ptr<UnitStock> GetStock(const std::shared_ptr<UnitData>& p_unit);
    void SetStock(const std::shared_ptr<UnitData>& p_unit, int p_quantity, int p_nextAt);
    void RemoveStock(const std::shared_ptr<UnitData>& p_unit);
    /// Adds units to the player's stock, if there is one.
    void RefillStock(const std::shared_ptr<UnitData>& p_unit, int p_quantity);
    /// Adds a hero to the player's stock. A new hero starts with the lowest leadership of peasants.
    static void AddHero(const std::shared_ptr<UnitData>& p_hero);
    void Clear() { _stocks.clear(); }
    void ClearTroops();
    void ClearHeroes();

    /// How many of this unit the player has. With p_map, the camp of a troop counts as full. p_availableOnly subtracts the units in squads:
    /// those of the attack army, or of the selected plan of p_map. May be below 0.
    int NumberOfUnit(const std::shared_ptr<UnitData>& p_unit, bool p_availableOnly, const std::shared_ptr<Map>& p_map = nullptr) const;
    int AvailableHeroes(const std::shared_ptr<Map>& p_map) const;
    /// The stocks of the heroes, the highest level first.
    std::vector<std::shared_ptr<UnitStock>> Heroes() const;

    /// The most of this kind that the player can have: heroes owned, or the size of the troop's camp.
    static int MaxUnitPopulation(const std::shared_ptr<UnitData>& p_unit);
    static RosterError HasUnit(const std::shared_ptr<UnitData>& p_unit);
    /// The player's first camp that trains this troop and has a level; null when there is none.
    static std::shared_ptr<Camp> CampOf(const std::shared_ptr<UnitData>& p_unit);
    /// How many of this troop its camp can hold in all; 0 without a camp.
    static int CampPopulation(const std::shared_ptr<UnitData>& p_unit);

private:
    std::shared_ptr<UnitStock> FindStock(const std::shared_ptr<UnitData>& p_unit) const;

    std::vector<std::shared_ptr<UnitStock>> _stocks;
};
