#pragma once
// Shows the device's id in the input field of its object, for testers to copy. Empty and closed on the public server.
#include "engine/object/Component.h"

class DeviceDisplay : public Component
{
public:
    void Start() override { UpdateDisplay(); }

    void UpdateDisplay();

private:
    BOOST_DESCRIBE_CLASS(DeviceDisplay, (Component), (UpdateDisplay), (), ())
};
