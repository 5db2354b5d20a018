#pragma once
// A squad of an army: a hero with troops of one type. Keeps its data and its group in the scene, if there is one, consistent.
//
// Most operations publish events, and their handlers may change this squad or renumber the others. So loop over squads and troops by index
// or over a copy, and don't use a squad's index from before such a call.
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

/// The squad editor created a squad.
struct NewSquadEvent
{
    std::shared_ptr<Squad> m_squad;
};

/// Squad::AssignUnitInGroup put a unit into the squad's group.
struct AssignUnitEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// Squad::Remove removed a squad. Nothing handles this event yet.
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

/// A squad was removed or opened in the editor, or may have changed its units or troop type or lost its order.
struct SquadEditionEvent
{
    std::shared_ptr<Squad> m_squad;
};

class Squad : public Object
{
public:
    // Seconds of training that its troops have had (m_time) and need in all (m_timeMax). TimerBuildingSystem computes them, only for the
    // player's attack army. The cumulated values include earlier squads with the same troops.
    double m_time = 0;
    double m_timeMax = 0;
    double m_timeCumulated = 0;
    double m_timeMaxCumulated = 0;

    TeamPlayer m_team = TeamPlayer::Passive;
    int m_index = 0; ///< its number in the army
    Ref<SquadGroup> m_group;
    std::shared_ptr<UnitData> m_hero;
    std::vector<std::shared_ptr<UnitData>> m_units; ///< one entry for each soldier, without the hero
    std::shared_ptr<Order> m_order;
    std::vector<std::string> m_metaData; ///< the texts of its skill tokens, as last read or written
    std::vector<std::shared_ptr<ISquadBonus>> m_bonuses;

    explicit Squad(const std::shared_ptr<Army>& p_army);

    std::shared_ptr<Army> GetArmy() const { return _army.Lock(); }
    void SetArmy(const std::shared_ptr<Army>& p_army);

    // --- Unsaved changes ---
    /// Whether the squad has unsaved changes. A new number of troops counts only in a defence plan.
    bool Dirty() const { return _dirty; }
    void SetDirty(bool p_dirty);
    /// Whether it may have got more troops of the same type since the last attack.
    bool Refill() const { return _refill; }
    void SetRefill(bool p_refill) { _refill = p_refill; }
    /// The number of changes marked so far. A save remembers it, so that its reply clears no newer changes.
    static std::uint64_t ChangeCount() { return _changeCount; }
    static std::uint64_t CountChange() { return ++_changeCount; }
    void ClearDirty(std::uint64_t p_savedAt);

    /// The selected squad; null when there is none.
    static std::shared_ptr<Squad> Selected() { return _selected.Lock(); }
    static void SetSelected(const std::shared_ptr<Squad>& p_squad);
    /// Whether the squad, its order or one of its tokens is selected.
    bool IsInHand() const;

    // --- Type, place and size ---
    /// The type that was set, else that of the first troop, which is then kept; null when there is neither.
    const std::shared_ptr<UnitData>& UnitType() const;
    void SetUnitType(const std::shared_ptr<UnitData>& p_unit) { _unitType = p_unit; }
    const glm::vec3& Position() const { return _position; } ///< where it is deployed
    bool CanEditOrder() const;
    void SetCanEditOrder(bool p_can);
    /// The radius of a group with this many units.
    static float Radius(int p_count);
    float RadiusBase() const;

    /// The squad as the server stores it. None without a hero or a troop type, unless p_PVE is set or in debug mode.
    Value JSON(bool p_passive, bool p_PVE, bool p_fullTroops);
    /// The text of the member "data" in JSON(). Also updates m_metaData from the tokens.
    std::string GetDataString(bool p_passive);

    // --- Numbers of units ---
    // FreeUnits: how many more this army can take now. TroopsAvailable: how many the squad can have once its camp has trained all.
    // Roster::NumberOfUnit: how many the player has, or has free. Army::MaxNumberOfUnit: how many full squads would have.
    /// How many of this troop the hero can lead; 1 when p_troop is the hero.
    static int MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);
    /// How many more of this unit the army can take; below 0 when its squads hold too many.
    static int FreeUnits(const std::shared_ptr<UnitData>& p_unit, const std::shared_ptr<Army>& p_army);
    int NumberOfUnit(std::string_view p_unitNameKey) const;
    /// How many of this troop the squad may have; may be below 0. In a plan: those it has, or for another type those that are free. In the
    /// attack army, earlier squads count as full, later ones as they are.
    int TroopsAvailable(const std::shared_ptr<UnitData>& p_unit) const;
    bool IsCampTooSmall(const std::shared_ptr<UnitData>& p_unit, bool p_checkAvailable) const;
    /// A troop type that the hero can lead, if possible one that the squad has; null when there is none.
    std::shared_ptr<UnitData> TroopForHero() const;

    // --- Editing. With p_generateUnit, the units also appear in the scene. By value: p_unit may be the squad's own hero or troop ---
    void SelectHero(std::shared_ptr<UnitData> p_unit, bool p_generateUnit);
    /// Gives the squad as many of this troop as its hero and the roster allow. Returns false when the roster had none free. The overload
    /// without p_army uses Session::UserArmy().
    bool Fill(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit);
    bool Fill(std::shared_ptr<UnitData> p_unit, bool p_generateUnit);
    /// Adds a soldier, or with p_selectHero changes the hero. False when the roster has none free.
    bool AddUnit(std::shared_ptr<UnitData> p_unit, const std::shared_ptr<Army>& p_army, bool p_generateUnit, bool p_selectHero);
    bool AddUnit(std::shared_ptr<UnitData> p_unit, bool p_generateUnit, bool p_selectHero);
    void RemoveUnit(std::shared_ptr<UnitData> p_unit);
    void Unfill();
    /// Removes the squad from its army, and its group from the scene. In the camp, its units stay.
    void Remove();

    // --- Skill tokens ---
    void AddBonus(const std::shared_ptr<ISquadBonus>& p_bonus);
    void RemoveBonus(BonusType p_type);
    void ClearBonuses();

    // --- In the scene ---
    /// Puts its units into the scene and removes its skill tokens.
    void Load();
    void AssignUnitInGroup(std::shared_ptr<UnitData> p_unit);
    void SetDeployPosition(const glm::vec3& p_position, bool p_immediate, bool p_move);
    /// Sets the order's destination or waypoint; creates the order when there is none. Publishes OrderEditionEvent.
    void SetOrder(const glm::vec3& p_position, bool p_isWaypoint);
    void RemoveOrder();
    void ExecuteOrder();

private:
    std::shared_ptr<Unit> UnitToAssign(const std::shared_ptr<UnitData>& p_unit);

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
