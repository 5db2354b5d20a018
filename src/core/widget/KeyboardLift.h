#pragma once
// On a window with texts to edit. While the device's keyboard covers the one that is edited, the window stands higher by what
// is missing.
//
// It changes its mind only while no finger is down: a press on a button ends the editing, and the button must not slip away
// from below that finger.
#include "engine/object/Component.h"

class KeyboardLift : public Component
{
public:
    void LateUpdate() override;

private:
    float MissingHeight() const;

    float _wished = 0; ///< in units of the canvas
    float _lift = 0;   ///< how high it stands now

    BOOST_DESCRIBE_CLASS(KeyboardLift, (Component), (), (), ())
};
