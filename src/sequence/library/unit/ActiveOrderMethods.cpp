/*
 * Connects sequence steps to ActiveOrderSystem for the active order, and to the GroupSelection of
 * squad groups for their marks. Saved positions and optional values go through the sequence's
 * context. The steps for decorations skip a group without a selection, whereas
 * EnableGroupTargetCharge treats it as an error.
 */
#include "sequence/library/unit/ActiveOrderMethods.h"

#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "core/event/Notification.h"
#include "engine/object/SceneObject.h"
#include "plan/order/ActiveOrderSystem.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"

namespace
{
/// Null when the owner is no squad group or its scene object is gone.
GroupSelection* OwnerSelection(const Sequence& p_sequence)
{
    const auto group = std::dynamic_pointer_cast<SquadGroup>(p_sequence.Owner());
    return group ? group->m_selection.Get() : nullptr;
}
} // namespace

void ActiveOrderMethods::SaveActiveOrderPosition(Sequence& p_sequence, const std::string& p_variableName)
{
    p_sequence.m_context->Set(p_variableName, ActiveOrderSystem::ActiveOrderPosition());
}

void ActiveOrderMethods::ChangeActiveOrder(ActiveOrderType p_type, float p_chargeMax, const std::string&)
{
    ActiveOrderSystem::ChangeActiveOrder(p_type, p_chargeMax);
}

void ActiveOrderMethods::ChangeChargeMax(const std::string&) {}

void ActiveOrderMethods::ColorActiveOrder(Sequence& p_sequence, const Color& p_litColor, const Color& p_unlitColor,
                                          const Color& p_shadowColor, float p_value, const std::string& p_valueKey, bool p_onlyAlpha)
{
    const Dictionary& context = *p_sequence.m_context;
    // A key that is given and present in the context wins over p_value. Otherwise p_value serves
    // as the fallback, without an error.
    const float value = !p_valueKey.empty() && context.Has(p_valueKey) ? Script::Decimal(context, p_valueKey) : p_value;
    // With a value of 0.5, the colour {1, 0.8, 0.4, 1} becomes {0.5, 0.4, 0.2, 0.5}, or {1, 0.8,
    // 0.4, 0.5} when only alpha is scaled.
    const Color scale = p_onlyAlpha ? Color{1, 1, 1, value} : Color{value, value, value, value};
    ActiveOrderSystem::ColorActiveOrderDisplay(p_litColor * scale, p_unlitColor * scale, p_shadowColor * scale);
}

void ActiveOrderMethods::EnableGroupTargetCharge(Sequence& p_sequence, const std::string& p_group, float p_value, float p_duration,
                                                 const Quorvel::NotificationParameter& p_parameters)
{
    for (const Value& element : p_sequence.GetElements(p_group, Share(p_parameters), true))
    {
        const auto group = element.As<SquadGroup>();
        // Fail must not return, because the next statement uses the group. Groups earlier in the
        // list have already been triggered by then.
        if (!group || !group->m_selection)
            Script::Fail("squad groups that can be selected", p_group);
        group->m_selection->TriggerTargetRangeCharge(p_value, p_duration);
    }
}

void ActiveOrderMethods::AddSelection(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_key)
{
    if (auto* const selection = OwnerSelection(p_sequence))
        selection->AddSelection(p_template, p_key);
}

void ActiveOrderMethods::RemoveSelection(Sequence& p_sequence, const std::string& p_key)
{
    if (auto* const selection = OwnerSelection(p_sequence))
        selection->RemoveSelection(p_key);
}

void ActiveOrderMethods::RemoveAllSelections()
{
    // Looping over a copy keeps the iteration valid if removing decorations leads to a change of
    // m_allGroups.
    for (const auto& group : std::vector(SquadGroup::m_allGroups))
        if (group->m_selection)
            group->m_selection->RemoveAllSelections();
}
