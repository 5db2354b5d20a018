#pragma once
// The sign that the player watches a battle of their defenders (PlayingPassive). Every battle's screen has one; it hides in all other
// battles, also in recorded ones.
#include "engine/object/Component.h"

class UIReplay : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(UIReplay, (Component), (), (), ())
};
