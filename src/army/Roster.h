#pragma once
// The units that the player owns, and how many of them are free for a squad. Belongs to the User.
#include "army/UnitStock.h"
#include "core/util/Flags.h"

#include <boost/describe/enum.hpp>
#include <vector>

class Camp;
class Map;

/// Why a unit can't be taken into the army that is edited; several reasons can be combined.
enum class RosterError
{
    None = 0,
    NoCamp = 1,
    CampTooSmall = 2,
    NoUnit = 4,
    AllUnitsUsed = 8,
    CannotTakeUnit = 16, ///< the squad's hero leads none of this kind
};
BOOST_DESCRIBE_ENUM(RosterError, None, NoCamp, CampTooSmall, NoUnit, AllUnitsUsed, CannotTakeUnit)
template <>
inline constexpr bool kIsFlags<RosterError> = true;

/// The stocks were read from the server: those of the troops, or those of the heroes.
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
    /// Adds to the player's stock, if there is one.
    void RefillStock(const std::shared_ptr<UnitData>& p_unit, int p_quantity);
    /// The player has one more of this hero. A new one begins with the least that a hero can do.
    static void AddHero(const std::shared_ptr<UnitData>& p_hero);
    void Clear() { _stocks.clear(); }
    void ClearTroops();
    void ClearHeroes();

    /// How many the player has, or with p_availableOnly has free. Without a map for the attack army; with one for the
    /// selected plan of that map, where the camp's size limits the troops and not the stock. May be below 0.
    int NumberOfUnit(const std::shared_ptr<UnitData>& p_unit, bool p_availableOnly, const std::shared_ptr<Map>& p_map = nullptr) const;
    int AvailableHeroes(const std::shared_ptr<Map>& p_map) const;
    /// The stocks of the heroes, the highest level first.
    std::vector<std::shared_ptr<UnitStock>> Heroes() const;

    /// The most of this kind that the player can have: heroes owned, or the size of the troop's camp.
    static int MaxUnitPopulation(const std::shared_ptr<UnitData>& p_unit);
    static RosterError HasUnit(const std::shared_ptr<UnitData>& p_unit);
    /// The player's first camp that trains this troop, null when there is none. It has a level.
    static std::shared_ptr<Camp> CampOf(const std::shared_ptr<UnitData>& p_unit);
    /// The most that this camp holds; 0 without a camp.
    static int CampPopulation(const std::shared_ptr<UnitData>& p_unit);

private:
    std::shared_ptr<UnitStock> FindStock(const std::shared_ptr<UnitData>& p_unit) const;

    std::vector<std::shared_ptr<UnitStock>> _stocks;
};
