#pragma once
// Applies the effects of sequences, and keeps the statuses of units and other objects: poison, a blessing. Statuses advance with the fixed
// steps, so they keep the battle's pace, and end with their target.
//
//     if (!Quorvel::EffectSystem::HasStatus(unit, "poison")) ...
#include "core/scene/Singleton.h"
#include "sequence/effect/Effect.h"
#include "sequence/effect/EffectManager.h"

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

namespace Quorvel
{
class EffectSystem : public Singleton<EffectSystem>
{
public:
    static constexpr float m_tickRate = 0.5f; ///< seconds between two ticks of a status, rounded up to whole fixed steps

    /// Applies a direct effect at once, and adds an indirect one to the statuses of its target.
    static void AddEffect(const std::shared_ptr<Effect>& p_effect);
    static void AddStatus(const Ref<Object>& p_object, const std::shared_ptr<Effect>& p_effect);
    static bool HasStatus(const Ref<Object>& p_object, std::string_view p_name);
    /// RemoveStatus takes effect at the end of an update of the statuses; by name, it removes only those that HasStatus finds.
    static void RemoveStatus(const Ref<Object>& p_object, const std::shared_ptr<Effect>& p_effect);
    static void RemoveStatus(const Ref<Object>& p_object, std::string_view p_name);
    /// Removes all statuses at once.
    static void RemoveAllStatus(const Ref<Object>& p_object);

    /// Whether the target still exists; for a unit, whether its scene object does.
    static bool IsThere(const Ref<Object>& p_target);

    void FixedUpdate() override;

private:
    /// The manager of the object's statuses; null when it has none.
    static std::shared_ptr<EffectManager> Manager(const Ref<Object>& p_object);

    std::vector<std::pair<Ref<Object>, std::shared_ptr<EffectManager>>> _managers;

    BOOST_DESCRIBE_CLASS(EffectSystem, (Component), (), (), ())
};
} // namespace Quorvel
