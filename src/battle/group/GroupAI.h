#pragma once
// Decides whether a squad group fights and, unless a player leads it, where it goes next: to enemies and to capture points of the attacker
// near its home, then back. A group that is always aggressive even leaves a planned order, and doesn't go back.
#include "engine/object/Component.h"

class SquadGroup;

class GroupAI : public Component
{
public:
    Ref<SquadGroup> m_group;

    void Start() override;

    /// Whether the group fights; false unless a battle runs.
    bool IsAggressive() const;
    /// Whether the AI may choose where the group goes.
    bool AIEnabled() const;

    // --- Called periodically ---
    /// Starts or ends the group's fight a moment after its units start or stop fighting.
    void UpdateAggressive();
    void UpdateAI();

private:
    bool WantsToFight() const;
    bool CanSee(const SquadGroup& p_other) const;

    int _transitionAggressiveCurrent = 0; ///< checks: rises to kChecksToChange before a fight, falls to 0 before its end
    bool _isAggressive = false;

    BOOST_DESCRIBE_CLASS(GroupAI, (Component), (UpdateAggressive, UpdateAI), (), ())
};
