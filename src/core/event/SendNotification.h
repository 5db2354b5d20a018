#pragma once
// Sends a named notification when Send is called, by a button or an animation event for instance.
#include "engine/object/Component.h"

class SendNotification : public Component
{
public:
    std::string m_notification; ///< nothing is sent while it is empty

    void Send();

private:
    BOOST_DESCRIBE_CLASS(SendNotification, (Component), (m_notification, Send), (), ())
};
