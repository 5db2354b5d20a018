#pragma once
// Plays sequences for a scene object that no code drives. Nothing plays yet.
#include "engine/object/Component.h"

class SequencePlayer : public Component
{
    BOOST_DESCRIBE_CLASS(SequencePlayer, (Component), (), (), ())
};
