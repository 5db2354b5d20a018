/*
 * Picks a squad for a token by distance and holds the token on that squad's centre. Selection
 * events write the choice into the SnapSquad, which tells its listeners about changes; Update only
 * reads it, moves the object and feeds the animator. Until Init has supplied the SnapSquad,
 * nothing is snapped or moved.
 */
#include "battle/skill/SnapSquadContainer.h"

#include "army/Squad.h"
#include "battle/group/SquadGroup.h"
#include "battle/skill/SnapSquad.h"
#include "battle/skill/SnapSquadCondition.h"
#include "core/look/APC.h"
#include "engine/animation/Animator.h"

#include <algorithm>
#include <glm/geometric.hpp>

void SnapSquadContainer::Init(const std::shared_ptr<SnapSquad>& p_snapSquad, const std::vector<std::shared_ptr<Squad>>& p_excludedSquad)
{
    // Adds to the list, so squads excluded by an earlier call stay excluded.
    _excludedSquad.insert(_excludedSquad.end(), p_excludedSquad.begin(), p_excludedSquad.end());
    _snapSquad = p_snapSquad;
    _enable = true;
}

void SnapSquadContainer::Start()
{
    NotificationSystem::Subscribe(this);
}

void SnapSquadContainer::HandleEvent(const HeroObjectSelectionEvent& p_event)
{
    _enable = p_event.m_sceneObject != &Owner();
    // A condition that fails gives -1, which also releases a token that was snapped before.
    if (_enable && _snapSquad)
        _snapSquad->SnapTo(m_snapCondition && !m_snapCondition->CheckSnapSquadCondition() ? -1 : CheckSnapping());
}

void SnapSquadContainer::Update()
{
    if (!_snapSquad)
        return;
    const bool isSnapped = _snapSquad->IsSnapped();
    if (isSnapped)
        AnimateUnsnap();
    if (m_animator && m_animator->IsInitialized())
        m_animator->SetBool(APC::Instance().BOOL_IS_SNAPPED, isSnapped);
    // While the token itself is selected the group stays null, so Update doesn't pull the token
    // back to the squad's centre.
    const auto group = _enable && isSnapped ? SnappedGroup(*_snapSquad) : nullptr;
    // The centre of a squad that has fallen is no place.
    if (group && group->m_move && !group->m_units.empty())
        Owner().SetPosition(group->m_move->Centroid());
}

void SnapSquadContainer::AnimateUnsnap()
{
    const int near = CheckSnapping();
    // Fires when the squad that was near is no longer the one found: 2 to -1 or 2 to 3 triggers,
    // -1 to 2 doesn't.
    if (near != _tempSnapSquadID && _tempSnapSquadID >= 0 && m_animator && m_animator->IsInitialized())
        m_animator->SetTrigger(APC::Instance().TRIGGER_UNSNAP);
    _tempSnapSquadID = near;
}

int SnapSquadContainer::CheckSnapping() const
{
    int index = -1;
    // CanSnapTo has to come first, because it also checks the pointers that the distance test
    // dereferences.
    for (const auto& group : SquadGroup::m_allGroups)
        if (CanSnapTo(*group) && glm::distance(group->m_move->Centroid(), Owner().Position()) < _snapSquad->m_distance)
            index = group->m_squad->m_index;
    return index;
}

bool SnapSquadContainer::CanSnapTo(const SquadGroup& p_group) const
{
    return _snapSquad && p_group.m_squad && p_group.m_move && p_group.m_squad->m_team == _snapSquad->m_team &&
           std::ranges::find(_excludedSquad, p_group.m_squad.get()) == _excludedSquad.end();
}

std::shared_ptr<SquadGroup> SnapSquadContainer::SnappedGroup(const SnapSquad& p_snapSquad)
{
    return SquadGroup::Find(p_snapSquad.m_team, p_snapSquad.SquadId());
}
