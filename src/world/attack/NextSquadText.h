#pragma once
// On the advice to attack players with more squads: when the player leads as many as he may, it names the battle of the campaign
// that brings the next one.
#include "engine/object/Component.h"

class NextSquadText : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(NextSquadText, (Component), (), (), ())
};
