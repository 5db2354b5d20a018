#pragma once
// Switches the developers' tools and the analytics' debug log on or off at the start, as DebugMode::ShowTools says. The first scene holds
// the tools inactive.
#include "engine/object/Component.h"

class DeveloperTools : public Component
{
public:
    Ref<SceneObject> m_tools;

    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(DeveloperTools, (Component), (m_tools), (), ())
};
