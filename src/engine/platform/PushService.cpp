/*
 * Answers each registration with a token that is fetched once, when the service is made.
 */
#include "engine/platform/PushService.h"

#include "engine/platform/InstallationId.h"
#include "engine/platform/ServiceCalls.h"

#include <utility>

std::shared_ptr<PushService> PushService::MakeOwn()
{
    return std::make_shared<LocalPushService>();
}

LocalPushService::LocalPushService() : m_token(InstallationId("PushToken")) {}

void LocalPushService::Register(RegistrationHandler p_handler)
{
    ServiceCalls::Note("push messages: register the device");
    // The token is copied now, so changing m_token later affects only later registrations.
    ServiceCalls::AnswerLater([handler = std::move(p_handler), token = m_token] { handler(!token.empty(), token); });
}
