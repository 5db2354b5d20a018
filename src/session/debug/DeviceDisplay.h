#pragma once
// Shows the device's id in the input field of its object, for testers to copy. Empty and locked on the public server.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "net/RequestManager.h"

class DeviceDisplay : public Component,
                      public Hears<DeviceDisplay, Quorvel::EnvironnementConfigUpdatedEvent>
{
public:
    void Start() override;
    void HandleEvent(const Quorvel::EnvironnementConfigUpdatedEvent&) { UpdateDisplay(); }

    void UpdateDisplay();

private:
    BOOST_DESCRIBE_CLASS(DeviceDisplay, (Component), (UpdateDisplay), (), ())
};
