#pragma once
// Sends a named notification when a button or an animation event of its template calls Send.
#include "engine/object/Component.h"

class SendNotification : public Component
{
public:
    std::string m_notification; ///< nothing is sent while it is empty

    void Send();

private:
    BOOST_DESCRIBE_CLASS(SendNotification, (Component), (m_notification, Send), (), ())
};
