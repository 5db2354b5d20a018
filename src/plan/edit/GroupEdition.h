#pragma once
// Gives a squad group its order banner, for as long as its squad belongs to the plan that is edited.
//
// A banner publishes OrderEditionEvent at each step of its own drag (see OrderEdition), so Refresh never replaces an existing banner.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/PlanEvents.h"

class SquadGroup;

class GroupEdition : public Component,
                     public Hears<GroupEdition, OrderEditionEvent>
{
public:
    std::shared_ptr<SceneObject> m_bannerTemplate; ///< with an OrderEdition and an OrderPathDisplay
    Ref<SquadGroup> m_group;
    Ref<SceneObject> OrderObject; ///< the banner; null when there is none

    void Awake() override;
    void OnDestroy() override;
    void HandleEvent(const OrderEditionEvent& p_event);

    void SetGroup(const std::shared_ptr<SquadGroup>& p_group);
    /// Puts a banner without an order back to its squad, whose size may have changed.
    void UpdateOrder();

private:
    bool IsEdited() const;
    void Refresh();
    void CreateBanner();
    void DressBanner() const;

    BOOST_DESCRIBE_CLASS(GroupEdition, (Component), (m_bannerTemplate), (), ())
};
