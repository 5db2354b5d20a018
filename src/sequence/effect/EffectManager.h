#pragma once
// The statuses of one target. They join and leave at the end of an update, so a running status may add and remove others. But
// RemoveAllStatus empties the list at once.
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
    /// The first status of this name that has joined; null when there is none.
    std::shared_ptr<Effect> FindStatus(std::string_view p_name) const;

    /// Does nothing when a status of this name has joined, except that m_resetDurationOnReaffect restarts its duration.
    void AddStatus(const std::shared_ptr<Effect>& p_effect);
    void RemoveStatus(const std::shared_ptr<Effect>& p_effect) { _toRemoveIndirect.push_back(p_effect); }
    void RemoveStatus(std::string_view p_name);
    /// Removes all statuses at once, also those that haven't joined yet.
    void RemoveAllStatus();
    void UpdateStatus(float p_seconds);

private:
    std::vector<std::shared_ptr<Effect>> _currentIndirectEffects;
    std::vector<std::shared_ptr<Effect>> _toRemoveIndirect;
    std::vector<std::shared_ptr<Effect>> _toAddIndirect;
};
} // namespace Quorvel
