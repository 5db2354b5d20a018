#pragma once
// Switches the developers' tools on from the start of the game, with the analytics' debug log, when the settings say so. It stands
// beside them in the first scene; they are off in its file.
#include "engine/object/Component.h"

class DeveloperTools : public Component
{
public:
    Ref<SceneObject> m_tools;

    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(DeveloperTools, (Component), (m_tools), (), ())
};
