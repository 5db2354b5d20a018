// Live orders: the charge of the selected hero.
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/object/Clock.h"
#include "plan/order/ActiveOrderSystem.h"
#include "session/GlobalDataManager.h"

#include <glm/geometric.hpp>

namespace
{
/// The range of the improved charge of the group's hero; none without such a charge.
std::optional<float> ImprovedChargeDistance(const SquadGroup& p_group)
{
    constexpr const char* kStat = "improved.charge.distance";
    const auto hero = p_group.m_hero.Lock();
    // The flag alone is not enough: the distance is read from the hero's variables, and a hero
    // without them, or without this one, counts as having no improved charge.
    if (!hero || !hero->HasFlag(UnitFlag::ImprovedChargeEnabled) || !hero->m_variableBundle)
        return {};
    const auto* const distance = hero->m_variableBundle->Get<VariableFloat>(kStat);
    return distance ? std::optional(distance->Value()) : std::nullopt;
}
} // namespace

bool ActiveOrderSystem::CanUsePower(const SquadGroup& p_group)
{
    // UpdateCharge relies on this test when it uses m_hero and its data without checking them
    // again.
    const auto hero = p_group.m_hero.Lock();
    return hero && !hero->HasFlag(UnitFlag::Dead) && hero->m_unitData->m_chargeType != ChargeType::None &&
           p_group.HasFlag(UnitFlag::ChargeEnabled) && BattleSystem::Status() == BattleStatus::InBattle;
}

bool ActiveOrderSystem::CanCharge(const SquadGroup& p_from, const SquadGroup& p_at, ChargeType p_type)
{
    // Has to come before the comparison of teams, because a group is also on its own team. With
    // the type Ally, a group can thus charge its friends but not itself.
    if (&p_from == &p_at)
        return p_type == ChargeType::Self || p_type == ChargeType::SelfAndAlly;
    if (p_from.m_team == p_at.m_team)
        return p_type == ChargeType::Ally || p_type == ChargeType::SelfAndAlly;
    return p_type == ChargeType::Foe && !p_at.HasFlag(UnitFlag::Invisibility);
}

void ActiveOrderSystem::UpdateCharge(const SquadGroup* p_selected)
{
    // Runs in every frame without a usable power. ResetCharge leaves the target and
    // _chargeComplete alone, so the end of a complete charge is only announced when
    // UpdateGroupTargeted runs again.
    if (!p_selected || !CanUsePower(*p_selected))
        return ResetCharge();
    const UnitData& hero = *p_selected->m_hero->m_unitData;
    // Type and range are set first because UpdateGroupTargeted reads both, and ResetCharge may
    // have cleared them in the frame before.
    _chargeType = hero.m_chargeType;
    _chargeRange = hero.m_chargeRange;
    UpdateGroupTargeted(*p_selected);
    if (const auto target = _chargeGroupTargeted.Lock(); target && hero.m_updateCharge)
        NotificationSystem::Publish(ChargeUpdateEvent{target});
}

void ActiveOrderSystem::UpdateGroupTargeted(const SquadGroup& p_selected)
{
    const std::shared_ptr<SquadGroup> current = _chargeGroupTargeted.Lock();
    std::shared_ptr<SquadGroup> candidate;
    bool isCurrentInReach = false;
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
        if (!group->m_units.empty() && group->m_move && CanCharge(p_selected, *group, _chargeType) &&
            glm::distance(_activeOrderPos, group->m_move->Centroid()) < _chargeRange)
        {
            // The last group in reach becomes the candidate, but a current target still in reach
            // keeps its place. If A is the target and B comes into reach as well, A stays and its
            // charge goes on; once A is out of reach, B takes over from 0.
            candidate = group;
            isCurrentInReach = isCurrentInReach || group == current;
        }
    if (candidate != current && !isCurrentInReach)
        TargetGroup(p_selected, candidate);
    else if (current)
        _chargeCurrent += Clock::Current().DeltaTime();

    // Compared with the last state, so the event goes out only on a change. With a duration of 1
    // and frames of 0.4, the time on a new target runs 0, 0.4, 0.8, 1.2, and the last step
    // completes the charge. A change of target sets the time to 0 and ends it in the same pass.
    const bool isComplete = _chargeCurrent >= GlobalDataManager::Data().m_chargeDuration;
    if (isComplete == _chargeComplete)
        return;
    _chargeComplete = isComplete;
    NotificationSystem::Publish(ChargeCompleteEvent{_chargeGroupTargeted.Lock(), isComplete});
}

void ActiveOrderSystem::TargetGroup(const SquadGroup& p_selected, const std::shared_ptr<SquadGroup>& p_target)
{
    if (p_target)
    {
        // Only the time starts again. ResetCharge would also clear the type and range, which still
        // apply to the new target.
        _chargeCurrent = 0;
        ChangeActiveOrder(ActiveOrderType::Normal, 0);
    }
    else
        ResetCharge();
    // Built before _chargeGroupTargeted is overwritten, since it carries the previous target.
    ChargeGroupTargetedEvent event{p_target, _chargeGroupTargeted.Lock(), {}, 0};
    if (const auto distance = ImprovedChargeDistance(p_selected))
    {
        event.m_improvedChargeDistance = *distance;
        event.m_improvedChargeColor = p_selected.m_hero->m_unitData->m_improvedPowerChargeColor;
    }
    _chargeGroupTargeted = p_target;
    NotificationSystem::Publish(event);
}

void ActiveOrderSystem::UpdateImprovedCharge(const SquadGroup* p_selected)
{
    // CanUsePower is not asked, so the event is also published while the hero cannot charge, for
    // instance outside the battle. The range comes from the hero in the group, the colour and
    // template from the squad's hero data.
    const std::shared_ptr<UnitData> hero = p_selected ? p_selected->m_squad->m_hero : nullptr;
    if (const auto distance = hero ? ImprovedChargeDistance(*p_selected) : std::nullopt)
        NotificationSystem::Publish(
            ImprovedChargeUpdateEvent{hero->m_improvedPowerChargeColor, *distance, hero->m_improvedPowerChargeTemplate});
}

void ActiveOrderSystem::ResetCharge()
{
    _chargeCurrent = 0;
    _chargeType = ChargeType::None;
    _chargeRange = 0;
    ChangeActiveOrder(ActiveOrderType::Normal, 0);
}
