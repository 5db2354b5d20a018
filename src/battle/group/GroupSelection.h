#pragma once
// What shows that a squad group is selected, at the group's place.
#include "engine/object/Component.h"

class SquadGroup;

class GroupSelection : public Component
{
public:
    Ref<SceneObject> m_root; ///< follows the group's centre
    Ref<SquadGroup> m_group;

    void Update() override;

private:
    BOOST_DESCRIBE_CLASS(GroupSelection, (Component), (m_root), (), ())
};
