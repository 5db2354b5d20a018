#pragma once
// A text in the warning for players with few unlocked squads. If the attack army has all these squads, it names the campaign stage that
// unlocks the next one.
#include "engine/object/Component.h"

class NextSquadText : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(NextSquadText, (Component), (), (), ())
};
