#pragma once
// The sign that a battle is shown to the player, not fought by him. Every battle's screen has one; it hides where he fights.
#include "engine/object/Component.h"

class UIReplay : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(UIReplay, (Component), (), (), ())
};
