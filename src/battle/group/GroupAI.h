#pragma once
// Decides for a whole squad group: whether it fights, and, unless a player leads it, where it goes next. It leaves its home
// only for capture points and enemies near it, and comes back.
#include "engine/object/Component.h"

class SquadGroup;

class GroupAI : public Component
{
public:
    Ref<SquadGroup> m_group;

    void Start() override;

    /// Only while the battle runs.
    bool IsAggressive() const;
    /// It is free to go where the AI sends it.
    bool AIEnabled() const;

    // --- Called again and again ---
    /// The group follows its units into a fight and out of it, a moment later.
    void UpdateAggressive();
    void UpdateAI();

private:
    bool WantsToFight() const;
    bool CanSee(const SquadGroup& p_other) const;

    int _transitionAggressiveCurrent = 0; ///< in checks
    bool _isAggressive = false;

    BOOST_DESCRIBE_CLASS(GroupAI, (Component), (UpdateAggressive, UpdateAI), (), ())
};
