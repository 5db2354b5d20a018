/*
 * Switches marks on squads, order banners and capture points on or off, and moves the world map.
 * Apart from the map, the methods look up their target at each call and pass the flag on to its
 * display part. A missing squad or display part is passed over without an error, whereas
 * FocusOnObjective raises a ScriptError for a position outside the list.
 */
#include "sequence/library/tutorial/LessonHighlightMethods.h"

#include "army/Squad.h"
#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/map/ObjectiveDisplay.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitSelection.h"
#include "engine/animation/Animator.h"
#include "plan/edit/GroupEdition.h"
#include "plan/edit/OrderEdition.h"
#include "sequence/engine/Script.h"
#include "world/map/WorldMapPopup.h"

#include <algorithm>

void LessonHighlightMethods::EnableTutoArrowOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_onBanner)
{
    if (const auto group = SquadGroup::Find(p_team, p_squadIndex); group && group->m_selection)
        group->m_selection->DisplayTutoArrow(p_enable, p_onBanner);
}

void LessonHighlightMethods::FocusOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_animate)
{
    if (const auto group = SquadGroup::Find(p_team, p_squadIndex))
        for (const std::shared_ptr<Unit>& unit : group->Units())
            if (unit->m_selection)
                unit->m_selection->Animate(p_animate);
}

void LessonHighlightMethods::FocusOnBanner(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_animate)
{
    const auto group = SquadGroup::Find(p_team, p_squadIndex);
    // The chain runs from the group to its edition, then to the order's object and the
    // OrderEdition on it. A gap anywhere ends the call.
    const SceneObject* const banner = group && group->m_groupEdition ? group->m_groupEdition->OrderObject.Get() : nullptr;
    auto* const order = banner ? banner->GetComponent<OrderEdition>() : nullptr;
    if (!order)
        return;
    if (order->m_selection)
        order->m_selection->SetActive(p_enable);
    if (p_animate)
        order->AnimateSelection(p_enable);
    // This ignores p_enable: the animator is switched on even when the selection has just been
    // hidden.
    if (order->m_animator)
        order->m_animator->SetEnabled(true);
}

void LessonHighlightMethods::GlowObjective(int p_id, bool p_enable)
{
    // Entries can be empty, hence the check before the id is read.
    const auto point = std::ranges::find_if(Objective::m_allObjectives, [&](const auto& p_each) { return p_each && p_each->m_id == p_id; });
    if (point != Objective::m_allObjectives.end() && (*point)->m_objectiveDisplay)
        (*point)->m_objectiveDisplay->Glow(p_enable);
}

void LessonHighlightMethods::FocusOnObjective(int p_position, bool p_enable)
{
    const auto& points = Objective::m_allObjectives;
    // With three points, 0 to 2 pass and 3 fails. Negative positions have to be caught before the
    // cast to an unsigned index.
    if (p_position < 0 || p_position >= static_cast<int>(points.size()))
        throw ScriptError("finds no such capture point");
    const Ref<Objective>& point = points[static_cast<std::size_t>(p_position)];
    if (point && point->m_objectiveDisplay)
        point->m_objectiveDisplay->Focus(p_enable);
}

void LessonHighlightMethods::WorldmapFocus(const glm::vec2& p_destination)
{
    WorldMapPopup::AnimatePosition(p_destination);
}
