#pragma once
// A text in the warning for players with few squads. When the attack army already has all squads that are unlocked, it names the campaign
// stage that unlocks the next one.
#include "engine/object/Component.h"

class NextSquadText : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(NextSquadText, (Component), (), (), ())
};
