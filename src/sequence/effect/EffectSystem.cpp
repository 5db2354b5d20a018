/*
 * Direct effects are applied at once; the others go to an EffectManager for their target. The
 * singleton pairs each target with its manager in a flat list, which Manager() searches from the
 * front. AddStatus creates a missing entry, and RemoveAllStatus and FixedUpdate take entries out.
 */
#include "sequence/effect/EffectSystem.h"

#include "battle/unit/Unit.h"
#include "engine/object/Clock.h"
#include "sequence/effect/EffectStep.h"

#include <algorithm>

using namespace Quorvel;

void EffectSystem::AddEffect(const std::shared_ptr<Effect>& p_effect)
{
    p_effect->m_computedEffectIntValue = p_effect->m_template->m_intValue;
    if (p_effect->m_template->m_type == EffectType::Direct)
        p_effect->Apply();
    else
        AddStatus(p_effect->m_target.As<Object>(), p_effect);
}

void EffectSystem::AddStatus(const Ref<Object>& p_object, const std::shared_ptr<Effect>& p_effect)
{
    // Manager() finds nothing for a null object, so without this test each such call would append
    // another entry.
    if (!p_object)
        return;
    auto manager = Manager(p_object);
    if (!manager)
        manager = Instance()._managers.emplace_back(p_object, std::make_shared<EffectManager>()).second;
    manager->AddStatus(p_effect);
}

bool EffectSystem::HasStatus(const Ref<Object>& p_object, std::string_view p_name)
{
    const auto manager = Manager(p_object);
    return manager && manager->HasStatus(p_name);
}

void EffectSystem::RemoveStatus(const Ref<Object>& p_object, const std::shared_ptr<Effect>& p_effect)
{
    if (const auto manager = Manager(p_object))
        manager->RemoveStatus(p_effect);
}

void EffectSystem::RemoveStatus(const Ref<Object>& p_object, std::string_view p_name)
{
    if (const auto manager = Manager(p_object))
        manager->RemoveStatus(p_name);
}

void EffectSystem::RemoveAllStatus(const Ref<Object>& p_object)
{
    const auto manager = Manager(p_object);
    if (!manager)
        return;
    // The local pointer keeps the manager alive while its entry goes.
    manager->RemoveAllStatus();
    std::erase_if(Instance()._managers, [&](const auto& p_each) { return p_each.second == manager; });
}

bool EffectSystem::IsThere(const Ref<Object>& p_target)
{
    const auto* const unit = dynamic_cast<const Unit*>(p_target.Get());
    return unit ? static_cast<bool>(unit->m_transform) : static_cast<bool>(p_target);
}

std::shared_ptr<EffectManager> EffectSystem::Manager(const Ref<Object>& p_object)
{
    const auto& managers = Instance()._managers;
    // A null p_object matches no entry, not even one whose own reference has become null.
    const auto found = std::ranges::find_if(managers, [&](const auto& p_each) { return p_object && p_each.first == p_object; });
    return found == managers.end() ? nullptr : found->second;
}

void EffectSystem::FixedUpdate()
{
    // Entries of vanished targets go first, so their statuses get no further update. The loop's
    // copy also holds the managers, and one that is added meanwhile gets its first update in the
    // next step.
    std::erase_if(_managers, [](const auto& p_each) { return !IsThere(p_each.first); });
    for (const auto& [target, manager] : std::vector(_managers)) // statuses may change the list
        manager->UpdateStatus(Clock::Current().DeltaTime());
}
