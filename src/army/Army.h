#pragma once
// The squads of one side: the player's attack army, an opponent's army, or a defence plan of one map.
//
// An army owns its squads, which link back to it only weakly. The server and replays store its JSON, which ParserArmy reads.
#include "army/Squad.h"
#include "army/stat/ModifierTable.h"

#include <map>

class Map;

class Army : public Object
{
public:
    std::string m_ownerName;                               ///< the opponent's name, or a scripted stage's key; may be empty
    std::string m_id;                                      ///< a plan's id on the server, empty until it has one; or a scripted stage's key
    int m_index = 0;                                       ///< a plan's index within its map, from 0
    std::shared_ptr<Map> m_map;                            ///< may be null; a player's attack army has none
    std::vector<std::shared_ptr<Squad>> m_squads;          ///< sorted by index
    ModifierTable m_modifiers;                             ///< added to the stats when its units are deployed
    std::map<std::string, int> m_levels;                   ///< cache of LevelForUnit, by unit name key
    std::map<std::shared_ptr<UnitData>, int> m_heroLevels; ///< heroes' levels, as read from JSON

    explicit Army(const std::string& p_mapName);
    explicit Army(const std::shared_ptr<Map>& p_map) : m_map(p_map) {}

    /// Whether a squad has unsaved changes; false for an army without squads.
    bool Dirty() const;
    void SetDirty(bool p_dirty);
    bool Refill() const;
    void SetRefill(bool p_refill);

    // Whether a squad or the army itself has unsaved changes (MarkChanged).
    bool NeedsSave() const { return Dirty() || _changedAt > 0; }
    /// Unmarks the changes up to this Squad::ChangeCount(), which are saved. Newer ones stay marked.
    void ClearDirty(std::uint64_t p_savedAt);
    /// Marks the whole army as changed, even without squads.
    void MarkChanged();

    /// p_unitsLevel above 0: as a scripted army of this level. p_fullTroops: with as many troops as the heroes lead.
    Value JSON(bool p_passive, int p_unitsLevel, bool p_fullTroops);
    Value JSONSquads(bool p_passive, bool p_PVE, bool p_fullTroops);
    /// The units' modifiers at this level of a scripted army.
    Value JSONUnitEvolutions(int p_level) const;
    /// Copies only what JSON() writes.
    static std::shared_ptr<Army> CopyArmy(const std::shared_ptr<Army>& p_origin, TeamPlayer p_team);

    void Clear() { m_squads.clear(); }
    std::shared_ptr<Squad> GetSquad(int p_index) const;
    std::shared_ptr<Squad> AddSquad(TeamPlayer p_team, int p_index);
    void SortSquads();
    void RemoveSquad(int p_index);
    /// Replaces its squads by those of p_other, which becomes empty.
    void TakeSquads(Army& p_other);

    int NumberOfUnit(std::string_view p_unitNameKey) const;
    /// How many of this unit the army has when its squads are full.
    int MaxNumberOfUnit(const std::shared_ptr<UnitData>& p_unit) const;

    /// The unit's level according to m_modifiers; 0 when they name none.
    int LevelForUnit(const std::shared_ptr<UnitData>& p_unit);
    /// Sets the level of all units in m_modifiers.
    void SetLevel(int p_level);

private:
    std::uint64_t _changedAt = 0; ///< Squad::ChangeCount() at the last MarkChanged(); 0 once ClearDirty() has cleared it
};
