#pragma once
// The squads of one side: the player's attack army, an opponent's army, or a defence plan of one map.
//
// Its holder owns it (the user, the session, a Zerkavon, a replay) and it owns its squads, which only know it weakly. Its
// JSON is the form on the server and in replays; ParserArmy reads it.
#include "army/Squad.h"
#include "army/stat/ModifierTable.h"

#include <map>

class Map;

class Army : public Object
{
public:
    std::string m_ownerName;                               ///< of the player whose plan it is; empty for the player's own
    std::string m_id;                                      ///< a plan's id on the server; empty until it is created there
    int m_index = 0;                                       ///< a plan's number within its map
    std::shared_ptr<Map> m_map;                            ///< null for the attack army
    std::vector<std::shared_ptr<Squad>> m_squads;          ///< by their index
    ModifierTable m_modifiers;                             ///< switched on when its units are deployed
    std::map<std::string, int> m_levels;                   ///< what LevelForUnit found
    std::map<std::shared_ptr<UnitData>, int> m_heroLevels; ///< as read

    explicit Army(const std::string& p_mapName);
    explicit Army(const std::shared_ptr<Map>& p_map) : m_map(p_map) {}

    /// Whether any squad is changed; an army without squads never is.
    bool Dirty() const;
    void SetDirty(bool p_dirty);
    bool Refill() const;
    void SetRefill(bool p_refill);

    // For whoever saves it. Also true for a change that no squad tells of.
    bool NeedsSave() const { return Dirty() || _changedAt > 0; }
    /// Saved as it was at this Squad::ChangeCount(): newer changes stay marked.
    void ClearDirty(std::uint64_t p_savedAt);
    /// As a whole: it has lost a squad, or has another number.
    void MarkChanged();

    /// p_unitsLevel: of a scripted army, else 0. p_fullTroops: as many troops as the heroes lead.
    Value JSON(bool p_passive, int p_unitsLevel, bool p_fullTroops);
    Value JSONSquads(bool p_passive, bool p_PVE, bool p_fullTroops);
    /// The modifiers of its units at a level of the scripted armies.
    Value JSONUnitEvolutions(int p_level) const;
    /// Through its JSON: what that leaves out is not copied.
    static std::shared_ptr<Army> CopyArmy(const std::shared_ptr<Army>& p_origin, TeamPlayer p_team);

    void Clear() { m_squads.clear(); }
    std::shared_ptr<Squad> GetSquad(int p_index) const;
    std::shared_ptr<Squad> AddSquad(TeamPlayer p_team, int p_index);
    void SortSquads();
    void RemoveSquad(int p_index);
    /// Its squads become those of the other army, which is left without.
    void TakeSquads(Army& p_other);

    int NumberOfUnit(std::string_view p_unitNameKey) const;
    /// How many of this unit its squads are made for.
    int MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_unit) const;

    /// By the level modifiers that came with the army.
    int LevelForUnit(const std::shared_ptr<UnitData>& p_unit);
    /// For every unit that has modifiers.
    void SetLevel(int p_level);

private:
    std::uint64_t _changedAt = 0; ///< the change count when it last changed as a whole, until that is saved
};
