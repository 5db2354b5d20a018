#include "engine/platform/PushService.h"

#include "engine/platform/PlayerPrefs.h"
#include "engine/platform/ServiceCalls.h"

#include <fmt/format.h>
#include <random>
#include <utility>

namespace
{
std::shared_ptr<PushService> s_pushService;

std::string InstallationToken()
{
    constexpr const char* kKey = "PushToken";
    if (!PlayerPrefs::HasKey(kKey))
    {
        std::random_device random;
        PlayerPrefs::SetString(kKey, fmt::format("{:08x}{:08x}{:08x}{:08x}", random(), random(), random(), random()));
        PlayerPrefs::Save();
    }
    return PlayerPrefs::GetString(kKey);
}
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

LocalPushService::LocalPushService() : m_token(InstallationToken()) {}

void LocalPushService::Register(RegistrationHandler p_handler)
{
    ServiceCalls::Note("push messages: register the device");
    ServiceCalls::AnswerLater([handler = std::move(p_handler), token = m_token] { handler(!token.empty(), token); });
}
