#pragma once
// The sign "Replay" over a scripted attack on the player's own plan (PlayingPassive). It hides in all other battles.
#include "engine/object/Component.h"

class UIReplay : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(UIReplay, (Component), (), (), ())
};
