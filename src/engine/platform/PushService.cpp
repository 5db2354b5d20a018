#include "engine/platform/PushService.h"

#include "engine/platform/InstallationId.h"
#include "engine/platform/ServiceCalls.h"

#include <utility>

namespace
{
std::shared_ptr<PushService> s_pushService;
} // namespace

PushService& PushService::Current()
{
    if (!s_pushService)
        s_pushService = std::make_shared<LocalPushService>();
    return *s_pushService;
}

void PushService::Use(std::shared_ptr<PushService> p_service)
{
    s_pushService = std::move(p_service);
}

LocalPushService::LocalPushService() : m_token(InstallationId("PushToken")) {}

void LocalPushService::Register(RegistrationHandler p_handler)
{
    ServiceCalls::Note("push messages: register the device");
    ServiceCalls::AnswerLater([handler = std::move(p_handler), token = m_token] { handler(!token.empty(), token); });
}
