#pragma once
// The evolution lines of every unit, the levels that they add up to, and the training slots (the rings of the camp).
//
// The lines of a unit are created at level 0 on first use, and stay the same objects when the server's list is read. A line holds a slot
// only while it trains. A training runs even when no slot was free.
#include "army/UnitEvolution.h"

#include <array>

class UnitEvolutionsContainer
{
public:
    using Lines = std::vector<std::shared_ptr<UnitEvolution>>;
    static constexpr int MAX_SIMULTANOUS_EVOLUTION = 2;
    using Slots = std::array<std::shared_ptr<UnitEvolution>, MAX_SIMULTANOUS_EVOLUTION>;

    /// The training slots by ring id, null when empty. "= {}" frees them all.
    static inline Slots m_upgradingEvolution;

    static Lines GetEvolutions(const std::shared_ptr<UnitData>& p_unit);
    static void PopulateEvolutionsPerUnitNameKey(const std::shared_ptr<UnitData>& p_unit);
    /// Reads the server's list of the unit's evolutions. Anything but a list grants the starter levels.
    static void ParseUnitEvolutions(const std::shared_ptr<UnitData>& p_unit, const Value& p_evolutions);

    /// The sum of the levels of the unit's lines of this kind; always 10 in a challenge.
    static int GetUnitLevel(const std::shared_ptr<UnitData>& p_unit, SortType p_sortType = SortType::All);
    static int GetUnitMaxLevel(const std::shared_ptr<UnitData>& p_unit, SortType p_sortType = SortType::All);
    static bool MaxLevelReached(const std::shared_ptr<UnitData>& p_unit);
    /// Whether at least two of the units that players can have lack a level, so that a second slot is of use. Counts heroes who aren't
    /// recruited yet, and a running training.
    static bool IsTrainingLeft();
    static Lines GetUpgradableEvolutions(const std::shared_ptr<UnitData>& p_unit);
    /// Whether the unit has an unlocked line whose next level the player can pay.
    static bool CanUpgradeUnit(const std::shared_ptr<UnitData>& p_unit);
    static Lines GetUnitEvolutions(const std::shared_ptr<UnitData>& p_unit, SortType p_type, bool p_includeStarters);
    static std::shared_ptr<UnitEvolution> GetLeadershipEvolution(const std::shared_ptr<UnitData>& p_hero,
                                                                 const std::shared_ptr<UnitData>& p_troop);

    /// Completes finished trainings.
    static void UpdateTime();
    /// Replaces the level modifiers of a challenge with those of the lines.
    static void ResetMutagens();
    /// Forgets all lines; the slots stay.
    static void Clear();

    // Training slots.
    static int GetMaxConcurrentEvolution();
    static void AddUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution);
    static void RemoveUnitEvolution(const std::shared_ptr<UnitEvolution>& p_unitEvolution);
    static bool IsUnitEvolutionStarted(const std::shared_ptr<UnitEvolution>& p_evoTofind);
    static int CurrentUpgradingCount();
    static int AvailableSpotsForUpgrades() { return GetMaxConcurrentEvolution() - CurrentUpgradingCount(); }
    static bool CanUpgrade() { return AvailableSpotsForUpgrades() > 0; }
    static int GetRingForUnit(const std::shared_ptr<UnitData>& p_unitData); ///< -1 when the unit trains in no slot
    /// p_unitToFind null: any unit; p_ringID below 0: any slot.
    static Lines GetUpgradingEvolution(bool p_canBeHero, bool p_canBeTroop, const std::shared_ptr<UnitData>& p_unitToFind = nullptr,
                                       int p_ringID = -1);
    /// The unit's own training in a slot, else the one that is cheapest to finish. Null when all slots are empty.
    static std::shared_ptr<UnitEvolution> GetCheapestEvolutionTraining(const std::shared_ptr<UnitData>& p_unitData);

private:
    struct UnitLines
    {
        std::string m_unitNameKey;
        Lines m_lines;
    };

    /// The unit's lines, created on first use. Valid until lines are created or cleared.
    static const Lines& LinesOf(const std::shared_ptr<UnitData>& p_unit);

    static inline std::vector<UnitLines> _evolutionsPerUnitNameKey; ///< in the order of creation
};
