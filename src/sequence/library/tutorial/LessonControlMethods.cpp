/*
 * Passes a lesson's limits on to the systems that apply them. Nothing is stored here: AllowOrders
 * writes order control into each squad, and the rest goes to static functions or flags of other
 * classes.
 */
#include "sequence/library/tutorial/LessonControlMethods.h"

#include "army/Squad.h"
#include "base/view/OpenCamp.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "plan/edit/OrderOptionSystem.h"
#include "plan/selection/GroupSelectionSystem.h"
#include "world/outpost/PlayerDetailsDisplay.h"

#include <functional>

namespace
{
/// Sets for each squad whether its order can be edited.
void AllowOrders(const std::function<bool(const Squad&)>& p_isAllowed)
{
    // Runs over a copy, so the loop stays valid if m_allGroups changes meanwhile. Groups made
    // after the call are not reached.
    for (const std::shared_ptr<SquadGroup>& group : std::vector(SquadGroup::m_allGroups))
        if (const std::shared_ptr<Squad> squad = group->m_squad)
            squad->SetCanEditOrder(p_isAllowed(*squad));
}
} // namespace

void LessonControlMethods::EnableSquadControl(bool p_enable)
{
    GroupSelectionSystem::Enable(p_enable);
}

void LessonControlMethods::EnableSpecificSquadControl(int p_squadIndex)
{
    GroupSelectionSystem::EnableOnlyForSquad(p_squadIndex);
}

void LessonControlMethods::EnableOrderControl(bool p_enable)
{
    AllowOrders([&](const Squad&) { return p_enable; });
}

void LessonControlMethods::EnableSpecificOrderControl(bool p_enable, int p_squadIndex)
{
    // With p_squadIndex 2 and p_enable true, squad 2 gives true == true and squad 3 gives true ==
    // false, so only 2 is editable; p_enable false swaps the results. Each call overwrites every
    // squad's setting, so two calls don't add up.
    AllowOrders([&](const Squad& p_squad) { return p_enable == (p_squad.m_index == p_squadIndex); });
}

void LessonControlMethods::EnableOrderOption(bool p_enable)
{
    OrderOptionSystem::Disable(!p_enable);
}

void LessonControlMethods::SetSpecificTimeOrderOption(int p_time)
{
    OrderOptionSystem::SetCloseOnlyTime(p_time);
}

void LessonControlMethods::SetMinTime(float p_time)
{
    TimerSystem::SetMinTime(p_time);
}

void LessonControlMethods::EnableOpenCamp(bool p_enable)
{
    OpenCamp::m_disabled = PlayerDetailsDisplay::m_disabled = !p_enable;
}
