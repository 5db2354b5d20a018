#pragma once
// Runs calls authored in content whenever a named notification is sent.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

namespace Quorvel
{
struct Notification;
}

class NotificationTrigger : public Component
{
public:
    std::string m_notification; ///< name to observe, read when the component starts; empty: none
    Callbacks m_onTrigger;

    void Start() override;
    void OnDestroy() override;

    void HandleNotification(const Quorvel::Notification& p_notification);

private:
    BOOST_DESCRIBE_CLASS(NotificationTrigger, (Component), (m_notification, m_onTrigger), (), ())
};
