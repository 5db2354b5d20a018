#pragma once
// On the result screen: tells who has lost an attack without a hero's power that there are some. Hidden in all other cases.
#include "engine/object/Component.h"

class PowerReminder : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(PowerReminder, (Component), (), (), ())
};
