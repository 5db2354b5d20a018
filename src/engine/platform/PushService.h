#pragma once
// The platform's push messages: the server writes to a device that is registered here. What arrives is shown by the device.
#include "engine/platform/OutsideService.h"

#include <functional>
#include <memory>
#include <string>

class PushService : public OutsideService<PushService>
{
public:
    /// p_registrationId is the device's token: only for services that may send to the device, never for a log.
    using RegistrationHandler = std::function<void(bool p_success, const std::string& p_registrationId)>;

    virtual ~PushService() = default;

    /// Answered once, after the call has returned.
    virtual void Register(RegistrationHandler p_handler) = 0;

    static std::shared_ptr<PushService> MakeOwn();
};

/// Stands in where the platform has no push messages: none ever arrive. Its token is made once for each installation.
class LocalPushService : public PushService
{
public:
    std::string m_token; ///< an empty one makes the registration fail

    LocalPushService();
    void Register(RegistrationHandler p_handler) override;
};
