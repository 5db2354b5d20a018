/*
 * Keeps an order banner for a squad group as long as its squad belongs to the plan being edited.
 * SetGroup and each OrderEditionEvent lead to Refresh, which removes, creates or dresses the
 * banner depending on IsEdited. The banner is an object of its own, and UpdateOrder passes the
 * call on to its OrderEdition.
 */
#include "plan/edit/GroupEdition.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "engine/object/World.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "plan/edit/OrderEdition.h"
#include "plan/edit/OrderPathDisplay.h"
#include "presentation/look/MPC.h"
#include "session/SessionState.h"

#include <algorithm>

void GroupEdition::Awake()
{
    NotificationSystem::Subscribe(this);
}

void GroupEdition::OnDestroy()
{
    Destroy(OrderObject.Get()); // the banner may stand at its destination, outside the group's object
}

void GroupEdition::HandleEvent(const OrderEditionEvent&)
{
    Refresh();
}

void GroupEdition::SetGroup(const std::shared_ptr<SquadGroup>& p_group)
{
    m_group = p_group;
    Refresh();
}

void GroupEdition::UpdateOrder()
{
    if (OrderObject)
        OrderObject->GetComponent<OrderEdition>()->UpdateOrder();
}

bool GroupEdition::IsEdited() const
{
    const auto& plan = Session::PlanEdited();
    return Session::State() == UserState::EditingPassive && plan && m_group && m_group->m_squad &&
           std::ranges::count(plan->m_squads, m_group->m_squad) > 0;
}

void GroupEdition::Refresh()
{
    if (!IsEdited())
        return Destroy(OrderObject.Get());
    // An existing banner is kept, so repeated events don't pile up copies. Without a template none
    // is created, and the dressing is skipped.
    if (!OrderObject && m_bannerTemplate)
        CreateBanner();
    if (OrderObject)
        DressBanner();
}

void GroupEdition::CreateBanner()
{
    OrderObject = Instantiate(*m_bannerTemplate);
    const std::shared_ptr<Squad> squad = m_group->m_squad;
    OrderObject->GetComponent<OrderEdition>()->SetSquad(squad);
    OrderObject->GetComponent<OrderPathDisplay>()->SetSquad(squad);
}

/// Gives the banner the hero's shape and colour.
void GroupEdition::DressBanner() const
{
    MeshRenderer* const cloth = OrderObject->GetComponentInChildren<MeshRenderer>(true);
    const auto hero = m_group->m_squad->m_hero;
    if (!cloth || !hero)
        return;
    // A hero without a banner mesh leaves the template's shape, but the colour is set in either
    // case.
    if (hero->m_heroBannerMesh)
        cloth->m_mesh = hero->m_heroBannerMesh;
    cloth->OwnMaterial().SetColor(MPC::Instance().COLOR_ARMY_COLOR, hero->m_heroBannerColor);
}
