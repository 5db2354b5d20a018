#pragma once
// Decides for a whole squad group: whether it fights, and, unless a player leads it, where it goes next. The group leaves its home only for
// near capture points and enemies, and comes back.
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
