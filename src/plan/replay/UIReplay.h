#pragma once
// The sign that the player watches a battle of their defenders (PlayingPassive). It hides in all other battles.
#include "engine/object/Component.h"

class UIReplay : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(UIReplay, (Component), (), (), ())
};
