#pragma once
// The statuses of one target. New ones join at the end of the next update, and removed ones leave there: functions that they
// call may add and remove others.
#include <memory>
#include <string_view>
#include <vector>

namespace Quorvel
{
class Effect;

class EffectManager
{
public:
    bool HasStatus(std::string_view p_name) const { return FindStatus(p_name) != nullptr; }
    /// The first of this name that has joined; null when there is none.
    std::shared_ptr<Effect> FindStatus(std::string_view p_name) const;

    /// Dropped when one of its name is there already.
    void AddStatus(const std::shared_ptr<Effect>& p_effect);
    void RemoveStatus(const std::shared_ptr<Effect>& p_effect) { _toRemoveIndirect.push_back(p_effect); }
    void RemoveStatus(std::string_view p_name);
    /// At once: none of them does anything any more.
    void RemoveAllStatus();
    void UpdateStatus(float p_seconds);

private:
    std::vector<std::shared_ptr<Effect>> _currentIndirectEffects;
    std::vector<std::shared_ptr<Effect>> _toRemoveIndirect;
    std::vector<std::shared_ptr<Effect>> _toAddIndirect;
};
} // namespace Quorvel
