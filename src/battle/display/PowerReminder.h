#pragma once
// A hint on the result screen for players who have lost an attack without using a hero's power. Hidden in all other cases, and during the
// lessons, because powers don't work there.
#include "engine/object/Component.h"

class PowerReminder : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(PowerReminder, (Component), (), (), ())
};
