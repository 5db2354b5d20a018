/*
 * Looks up a named place in the context and gives it to squad groups as an order to walk or to
 * teleport. A name without a position ends the step quietly.
 */
#include "sequence/library/unit/GroupMethods.h"

#include "battle/group/SquadGroup.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

void GroupMethods::MoveGroup(Sequence& p_sequence, const std::string& p_positionName)
{
    const auto group = std::dynamic_pointer_cast<SquadGroup>(p_sequence.Owner());
    if (const auto place = Script::FindPosition(*p_sequence.m_context, p_positionName); group && place)
        group->MoveTo(*place, MoveType::Player);
}

void GroupMethods::TeleportGroup(Sequence& p_sequence, const std::string& p_positionName)
{
    // Unlike MoveGroup, this doesn't cast the owner but asks Script for its group.
    const auto group = Script::OwnerGroup(p_sequence);
    if (const auto place = Script::FindPosition(*p_sequence.m_context, p_positionName); group && group->m_move && place)
        group->m_move->SetTeleportationOrder(*place);
}

void GroupMethods::TeleportGroups(Sequence& p_sequence, const std::string& p_groups, const std::string& p_positionName)
{
    const auto place = Script::FindPosition(*p_sequence.m_context, p_positionName);
    if (!place)
        return;
    // The groups share one place, looked up before the loop. Elements that are no squad group, or
    // have no m_move, are skipped.
    for (const Value& element : p_sequence.GetElements(p_groups, {}, true))
        if (const auto group = element.As<SquadGroup>(); group && group->m_move)
            group->m_move->SetTeleportationOrder(*place);
}
