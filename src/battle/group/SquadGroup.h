#pragma once
// The live units of a squad in a scene. No scene makes units yet, so no squad has a group.
#include "army/TeamPlayer.h"
#include "battle/group/GroupMove.h"

#include <vector>

class Squad;
class Unit;
class UnitData;

class SquadGroup : public Object
{
public:
    std::vector<Ref<Unit>> m_units; ///< the hero first
    Ref<GroupMove> m_move;

    /// Makes the squad's group when it has none.
    static void AssignUnit(const std::shared_ptr<Unit>&, TeamPlayer, const std::shared_ptr<Squad>&) {}
    /// The group's first unit of this kind leaves it: free again, or
    void DisbandUnitData(const std::shared_ptr<UnitData>&) {}
    /// gone from the scene.
    void RemoveUnitData(const std::shared_ptr<UnitData>&) {}
    void Remove(bool /*p_disband*/) {}
    /// No squad has a group any more.
    static void ClearAll() {}

    void SetDeployPosition(const glm::vec3&) {}
    void MoveTo(const glm::vec3&, MoveType) {}
    void MoveToPath(const std::vector<glm::vec3>&, MoveType) {}
};
