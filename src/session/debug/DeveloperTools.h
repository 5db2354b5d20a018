#pragma once
// Switches on the developers' tools and the analytics' debug log at the start, if the settings say so. Stands beside the tools in the first
// scene, where they are off.
#include "engine/object/Component.h"

class DeveloperTools : public Component
{
public:
    Ref<SceneObject> m_tools;

    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(DeveloperTools, (Component), (m_tools), (), ())
};
