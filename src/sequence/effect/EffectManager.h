#pragma once
// The statuses of one target. They join and leave at the end of an update, so a running status may add and remove others.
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

    /// Ignored when a status of its name has joined; m_resetDurationOnReaffect then restarts that one.
    void AddStatus(const std::shared_ptr<Effect>& p_effect);
    void RemoveStatus(const std::shared_ptr<Effect>& p_effect) { _toRemoveIndirect.push_back(p_effect); }
    void RemoveStatus(std::string_view p_name);
    /// Removes all statuses at once: none of them has any further effect.
    void RemoveAllStatus();
    void UpdateStatus(float p_seconds);

private:
    std::vector<std::shared_ptr<Effect>> _currentIndirectEffects;
    std::vector<std::shared_ptr<Effect>> _toRemoveIndirect;
    std::vector<std::shared_ptr<Effect>> _toAddIndirect;
};
} // namespace Quorvel
