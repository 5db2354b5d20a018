#pragma once
// A hero with the troops of one type that he leads, in an army. It keeps the data and the live group, if there is one, in
// step.
//
// Most operations publish events on their way, and the handlers come back into the model: they may number the squads anew
// and change this one. Walk squads and troops by index or over a copy, and trust no squad index from before such a call.
#include "army/TeamPlayer.h"
#include "engine/object/Object.h"
#include "engine/object/Value.h"

#include <cstdint>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

class Army;
class ISquadBonus;
class Order;
class Squad;
class SquadGroup;
class Unit;
class UnitData;
enum class BonusType;

/// The squad editor made a squad.
struct NewSquadEvent
{
    std::shared_ptr<Squad> m_squad;
};

/// A live unit joined its squad's group.
struct AssignUnitEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// A squad is gone from its army or plan. Kept for content: nothing hears it yet.
struct RemoveSquadEvent
{
    TeamPlayer m_team = TeamPlayer::Passive;
    int m_index = 0;
};

/// Another squad is selected, or none.
struct SquadSelectionEvent
{
    std::shared_ptr<Squad> m_squad;
};

/// A squad's units, troop type or order changed.
struct SquadEditionEvent
{
    std::shared_ptr<Squad> m_squad;
};

class Squad : public Object
{
public:
    // How far its troops are trained, in seconds of their camp. Only the player's attack army has it; the building timer
    // computes it at every fixed step. The cumulated values include the squads of the same type before this one.
    double m_time = 0;
    double m_timeMax = 0;
    double m_timeCumulated = 0;
    double m_timeMaxCumulated = 0;

    TeamPlayer m_team = TeamPlayer::Passive;
    int m_index = 0; ///< its number in the army
    Ref<SquadGroup> m_group;
    std::shared_ptr<UnitData> m_hero;
    std::vector<std::shared_ptr<UnitData>> m_units; ///< the troops, one entry each
    std::shared_ptr<Order> m_order;
    std::vector<std::string> m_metaData; ///< the texts of its skill tokens, as last read or written
    std::vector<std::shared_ptr<ISquadBonus>> m_bonuses;

    explicit Squad(const std::shared_ptr<Army>& p_army);

    std::shared_ptr<Army> GetArmy() const { return _army.Lock(); }
    void SetArmy(const std::shared_ptr<Army>& p_army);

    // --- Changed since it was last saved ---
    /// Its hero, troop type, order or place.
    bool Dirty() const { return _dirty; }
    void SetDirty(bool p_dirty);
    /// Only the number of its troops.
    bool Refill() const { return _refill; }
    void SetRefill(bool p_refill) { _refill = p_refill; }
    /// The number of changes of all squads so far. Whoever saves remembers it, and then clears only what is not newer.
    static std::uint64_t ChangeCount() { return _changeCount; }
    static std::uint64_t CountChange() { return ++_changeCount; }
    void ClearDirty(std::uint64_t p_savedAt);

    /// One for the whole game; null when none is.
    static std::shared_ptr<Squad> Selected() { return _selected.Lock(); }
    static void SetSelected(const std::shared_ptr<Squad>& p_squad);
    /// The player has selected it, its order or one of its tokens.
    bool IsInHand() const;

    // --- What it is ---
    /// Without a stored type, the first of the troops that is no hero.
    const std::shared_ptr<UnitData>& UnitType() const;
    void SetUnitType(const std::shared_ptr<UnitData>& p_unit) { _unitType = p_unit; }
    const glm::vec3& Position() const { return _position; } ///< where it is deployed
    bool CanEditOrder() const;
    void SetCanEditOrder(bool p_can);
    /// How much room a group of so many troops takes.
    static float Radius(int p_count);
    float RadiusBase() const;

    /// Its form on the server; none for a squad without hero or troops, unless it is of a scripted army (p_PVE).
    Value JSON(bool p_passive, bool p_PVE, bool p_fullTroops);
    /// The text inside that form. Takes the tokens' texts over into m_metaData.
    std::string GetDataString(bool p_passive);

    // --- How many. Four counts of free troops answer four questions ---
    // FreeUnits: can this army take one more now? TroopsAvailable: would the camp fill this squad, once all are trained?
    // Roster::NumberOfUnit: how many has the player, or has he left? Army::MaxNumberOfUnit: how many do its heroes want?
    /// How many of this troop the hero leads, by his stats.
    static int MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);
    /// How many more of this unit the army can take; below 0 when it has lost some and its squads still count them.
    static int FreeUnits(const std::shared_ptr<UnitData>& p_unit, const std::shared_ptr<Army>& p_army);
    int NumberOfUnit(std::string_view p_unitNameKey) const;
    /// How many of this troop it may have: squads before it keep their full number, those behind it what they have. May be
    /// below 0.
    int TroopsAvailable(const std::shared_ptr<UnitData>& p_unit) const;
    bool IsCampTooSmall(const std::shared_ptr<UnitData>& p_unit, bool p_checkAvailable) const;

    // --- Editing. p_generateUnit: live units appear in the scene as well. By value: it may be the squad's own hero or troop ---
    void SelectHero(std::shared_ptr<UnitData> p_unit, bool p_generateUnit);
    /// Brings the squad to as many of this troop as hero and roster allow. False when the roster had none free. Without an
    /// army it takes them for the army on the screen.
    bool Fill(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit);
    bool Fill(std::shared_ptr<UnitData> p_unit, bool p_generateUnit);
    /// One troop more, or another hero, if the roster has one free.
    bool AddUnit(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit, bool p_selectHero);
    bool AddUnit(std::shared_ptr<UnitData> p_unit, bool p_generateUnit, bool p_selectHero);
    void RemoveUnit(std::shared_ptr<UnitData> p_unit);
    void Unfill();
    /// Takes it out of its army and out of the scene.
    void Remove();

    // --- Its tokens ---
    void AddBonus(const std::shared_ptr<ISquadBonus>& p_bonus);
    void RemoveBonus(BonusType p_type);
    void ClearBonuses();

    // --- In the scene ---
    /// Puts its units into the scene.
    void Load();
    void AssignUnitInGroup(std::shared_ptr<UnitData> p_unit);
    void SetDeployPosition(const glm::vec3& p_position, bool p_immediate, bool p_move);
    /// Publishes OrderEditionEvent, which comes back to the banner that called.
    void SetOrder(const glm::vec3& p_position, bool p_isWaypoint);
    void RemoveOrder();
    /// Sends the group on its way.
    void ExecuteOrder();

private:
    std::shared_ptr<Unit> UnitToAssign(const std::shared_ptr<UnitData>& p_unit);
    /// The first troop type that the hero can lead: of those it has, else of all.
    std::shared_ptr<UnitData> TroopForHero() const;

    static inline Ref<Squad> _selected;
    static inline std::uint64_t _changeCount = 0;

    Ref<Army> _army;
    mutable std::shared_ptr<UnitData> _unitType;
    mutable int _lastUnitCount = 0;
    mutable float _radius = 0;
    bool _candEditOrder = true;
    glm::vec3 _position{0};
    bool _dirty = false;
    bool _refill = false;
    std::uint64_t _changedAt = 0;
};
