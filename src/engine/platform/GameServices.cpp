/*
 * Plays the account service on this machine. The settings are read once, in the constructor; each
 * request is noted and its answer handed to ServiceCalls. The results are captured at the request,
 * so changing the members later doesn't alter an answer that is still due.
 */
#include "engine/platform/GameServices.h"

#include "engine/platform/InstallationId.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/platform/Settings.h"

#include <cstdlib>
#include <fmt/format.h>
#include <random>
#include <utility>

namespace
{
constexpr int kRefused = 1;
} // namespace

std::shared_ptr<GameServices> GameServices::MakeOwn()
{
    return std::make_shared<LocalGameServices>();
}

// Text that isn't a number becomes 0, which is kSuccess.
LocalGameServices::LocalGameServices() : m_codeStatus(std::atoi(Settings::TryText("gameServicesStatus").value_or("0").c_str()))
{
    const auto user = Settings::TryText("gameServicesUser");
    // An empty setting counts as set and leaves the player signed out; only a missing one leads to
    // the installation's id.
    m_userId = user ? *user : InstallationId("GameServicesUser", "player-");
}

void LocalGameServices::Authenticate(SignInHandler p_handler)
{
    ServiceCalls::Note("game services: sign in");
    ServiceCalls::AnswerLater([handler = std::move(p_handler), success = !m_userId.empty()] { handler(success); });
}

void LocalGameServices::GetServerAuthCode(CodeHandler p_handler)
{
    ServiceCalls::Note("game services: auth code");
    const int status = m_userId.empty() ? kRefused : m_codeStatus;
    std::string code;
    // A failing request uses up none of the prepared codes.
    if (status == kSuccess && !m_codes.empty())
    {
        code = m_codes.front();
        m_codes.erase(m_codes.begin());
    }
    else if (status == kSuccess)
        code = fmt::format("{}:{:08x}", m_userId, std::random_device()());
    ServiceCalls::AnswerLater([handler = std::move(p_handler), status, code] { handler(status, code); });
}
