#pragma once
// Gives a squad group its order banner in the plan editor. There are no banners yet.
#include "engine/object/Component.h"

class SquadGroup;

class GroupEdition : public Component
{
public:
    Ref<SquadGroup> m_group;

    void SetGroup(const std::shared_ptr<SquadGroup>& p_group) { m_group = p_group; }
    /// The group's units have changed.
    void UpdateOrder() {}

private:
    BOOST_DESCRIBE_CLASS(GroupEdition, (Component), (), (), ())
};
