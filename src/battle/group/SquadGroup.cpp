// No scene makes units yet, so no squad has a group.
#include "battle/group/SquadGroup.h"

#include "army/VariableBundle.h"
#include "battle/group/GroupAI.h"
#include "battle/unit/Unit.h"

#include <algorithm>

void SquadGroup::AssignUnit(const std::shared_ptr<Unit>&, TeamPlayer, const std::shared_ptr<Squad>&) {}
void SquadGroup::DisbandUnitData(const std::shared_ptr<UnitData>&) {}
void SquadGroup::RemoveUnitData(const std::shared_ptr<UnitData>&) {}
void SquadGroup::RemoveUnit(const std::shared_ptr<Unit>&, bool) {}
void SquadGroup::Remove(bool) {}
void SquadGroup::ClearAll() {}
void SquadGroup::SetDeployPosition(const glm::vec3&) {}
void SquadGroup::MoveTo(const glm::vec3&, MoveType) {}
void SquadGroup::MoveToPath(const std::vector<glm::vec3>&, MoveType) {}

glm::vec3 SquadGroup::Orientation() const
{
    return m_move ? m_move->Orientation() : glm::vec3(0);
}

bool SquadGroup::IsAggressive() const
{
    return m_ai && m_ai->IsAggressive();
}

void SquadGroup::RemoveFlag(UnitFlag p_flag, bool)
{
    if (HasFlag(p_flag))
        _flag = Without(_flag, p_flag);
}

bool SquadGroup::HasMobileUnit() const
{
    return std::ranges::any_of(m_units, [](const Ref<Unit>& p_unit)
                               { return p_unit && p_unit->m_variableBundle && p_unit->m_variableBundle->Has("move.speed"); });
}

bool SquadGroup::CanCaptureObjective() const
{
    return std::ranges::any_of(m_units, [](const Ref<Unit>& p_unit) { return p_unit && p_unit->CanCaptureObjective(); });
}

bool SquadGroup::CanFollowActiveOrder() const
{
    return !IsAggressive() && CanCaptureObjective();
}

void SquadGroup::SetActiveOrder(const glm::vec3& p_pos)
{
    MoveTo(p_pos, MoveType::Player);
}
