#pragma once
// The live units of a squad in a scene.
//
// A plain object, owned by the list of all groups. Its scene object, made from the template "Group", stands at the origin and never moves;
// the group's units are its children, except on a turtle. A summoned squad belongs to no army, so its group owns it. Dead units leave the
// group, and an empty group stays. Units and groups can leave their lists during a loop: loop over a copy or by index. After Session::Reset
// the old scene runs on for a moment without groups: its components' links to them are null.
#include "army/TeamPlayer.h"
#include "army/UnitFlag.h"
#include "battle/group/GroupMove.h"

#include <vector>

class GroupAI;
class GroupEdition;
class GroupSelection;
class Squad;
class Unit;
class UnitData;

class SquadGroup : public Object
{
public:
    /// Every group of the scene, in the order of their creation.
    static inline std::vector<std::shared_ptr<SquadGroup>> m_allGroups;

    int m_clickPriority = 0; ///< highest for the group tapped last, which is the last choice when groups overlap
    std::shared_ptr<Squad> m_squad;
    std::vector<Ref<Unit>> m_units; ///< the hero first; only this class changes it
    Ref<Unit> m_hero;               ///< stays set after the hero's death
    Ref<SceneObject> m_transform;
    Ref<GroupMove> m_move;
    Ref<GroupSelection> m_selection;
    Ref<GroupAI> m_ai;
    Ref<GroupEdition> m_groupEdition;
    TeamPlayer m_team = TeamPlayer::Passive;

    SquadGroup();
    /// Makes the group of a squad that has none.
    static std::shared_ptr<SquadGroup> Create(const std::shared_ptr<Squad>& p_squad, TeamPlayer p_team);
    /// The group of the squad with this index; null when it has none in the scene.
    static std::shared_ptr<SquadGroup> Find(TeamPlayer p_team, int p_squadIndex);
    /// Removes all groups. Their scene objects stay until the scene ends.
    static void ClearAll();

    bool IsLinkedByValues() const override { return true; }

    // --- Its units ---
    /// Adds the unit to the squad's group, which is created if necessary.
    static void AssignUnit(const std::shared_ptr<Unit>& p_unit, TeamPlayer p_team, const std::shared_ptr<Squad>& p_squad);
    /// The unit leaves the group. In a battle it stays where it is, elsewhere it goes home or disappears.
    void DisbandUnit(const std::shared_ptr<Unit>& p_unit);
    /// Removes the unit from the scene, or without p_destroy only disbands it.
    void RemoveUnit(const std::shared_ptr<Unit>& p_unit, bool p_destroy);
    /// Disbands or removes the group's first unit of this kind.
    void DisbandUnitData(const std::shared_ptr<UnitData>& p_unitData);
    void RemoveUnitData(const std::shared_ptr<UnitData>& p_unitData);
    /// Removes the group. Its units are removed, too, or with p_disband only disbanded.
    void Remove(bool p_disband);
    /// A copy of the list, for loops during which units may come and go.
    std::vector<std::shared_ptr<Unit>> Units() const;
    /// The units as a list for script contexts, always current. Scripts that write into it do not change the group.
    const Value& ScriptUnits() const { return _scriptUnits; }

    // --- Orders ---
    void SetDeployPosition(const glm::vec3& p_position);
    void MoveTo(const glm::vec3& p_waypoint, MoveType p_moveOrderType);
    void MoveToPath(const std::vector<glm::vec3>& p_waypoints, MoveType p_moveOrderType);
    /// Plays the sequence that carries the order out.
    void SetActiveOrder(const glm::vec3& p_pos);
    void AnimTeleportation();

    // --- The group's own flags: HasFlag needs all flags of a mask, while a unit's needs any ---
    bool HasFlag(UnitFlag p_flag) const { return HasAll(_flag, p_flag); }
    void AddFlag(UnitFlag p_flag, bool p_applyOnUnits);
    void RemoveFlag(UnitFlag p_flag, bool p_applyOnUnits);
    bool AllUnitsHasFlag(UnitFlag p_flag) const; ///< false without units
    bool OneUnitHasFlag(UnitFlag p_flag) const;

    // --- Questions ---
    bool HasMobileUnit() const;
    bool CanCaptureObjective() const;
    glm::vec3 Orientation() const;
    bool IsAggressive() const;
    bool CanFollowActiveOrder() const;
    bool HasTargetInAttackRange() const;
    bool CanBeSelected() const;
    bool CanHaveAI() const;

private:
    /// Removes the group from the list and ends its sequences; its scene object stays.
    void End();
    void Join(const std::shared_ptr<Unit>& p_unit);
    void Leave(const Unit& p_unit);
    void RefreshScriptUnits();
    std::shared_ptr<Unit> FirstOf(const std::shared_ptr<UnitData>& p_unitData) const;
    template <class P>
    bool AnyUnit(P p_test) const;

    UnitFlag _flag = UnitFlag::None;
    Value _scriptUnits;
};
