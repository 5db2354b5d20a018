#pragma once
// Moves up a window with text fields, just as far as needed, while the device's keyboard covers the field that is edited.
//
// The wished height changes only while no finger is down: a press on a button ends the editing, and the button must not move away from
// below that finger.
#include "engine/object/Component.h"

class KeyboardLift : public Component
{
public:
    void LateUpdate() override;

private:
    float MissingHeight() const;

    float _wished = 0; ///< height that is needed, in canvas units
    float _lift = 0;   ///< present height

    BOOST_DESCRIBE_CLASS(KeyboardLift, (Component), (), (), ())
};
