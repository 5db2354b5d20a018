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

private:
    float _transitionAggressiveCurrent = 0;
    bool _isAggressive = false;

    BOOST_DESCRIBE_CLASS(GroupAI, (Component), (), (), ())
};
