/*
 * Fetches the list of builds, picks the first available one and offers it in a popup if it is
 * newer than the running build. Awake reads the id and the token, CheckVersion sends the request,
 * HandleListing judges the reply and Offer shows the result. One instance lives on across scenes.
 */
#include "services/UpdateCheckWrapper.h"

#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/object/World.h"
#include "engine/platform/Application.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/Log.h"
#include "presentation/popup/PopupSystem.h"
#include "services/UpdateCheckDisplay.h"
#include "session/GlobalDataManager.h"

#include <boost/algorithm/string/case_conv.hpp>

namespace Quorvel::UpdateCheck
{
void UpdateCheckWrapper::Awake()
{
    // The first instance wins: a later one, such as from a scene loaded again, removes its own
    // object and leaves the rest unset.
    if (_instance)
        return Destroy(&Owner());
    _instance = this;
    _configuration = UpdateCheckConfiguration::Load();
    if (const auto record = _configuration ? _configuration->GetConfiguration() : std::nullopt)
    {
        _appId = record->APP_ID();
        _apiToken = record->API_TOKEN;
    }
    World::Current().KeepAcrossScenes(Owner());
}

void UpdateCheckWrapper::Start()
{
    CheckVersion();
    Application::OnPause(Ref<Object>(this),
                         [this](bool p_paused)
                         {
                             if (!p_paused)
                                 CheckVersion();
                         });
}

void UpdateCheckWrapper::CheckVersion()
{
    // Also protects the use of _configuration below: the id is filled only when the asset was
    // loaded.
    if (_appId.empty() || _apiToken.empty())
        return;
    Log::Info("Asking for newer builds of the game");
    HttpClient::Send(this,
                     {.m_address = _configuration->m_service + "/api/2/apps/" + _appId + "/app_versions",
                      .m_headers = {{_configuration->m_tokenHeader, _apiToken}}},
                     [this](HttpReply& p_reply) { HandleListing(p_reply); });
}

void UpdateCheckWrapper::HandleListing(const HttpReply& p_reply)
{
    if (p_reply.m_error)
    {
        Log::Error("The check for newer builds failed: {}", *p_reply.m_error);
        return;
    }
    const Value listing = ReadJson(p_reply.m_body).m_value;
    for (const Value& build : listing["app_versions"].Items())
    {
        // Skips builds that can't be had: those without a status, with status -1 or without a
        // download address.
        if (!build.Has("status") || build["status"].ToText() == "-1" || !build.Has("download_url"))
            continue;
        // Lower case lets "True" count as "true". Any text other than the two values means no
        // offer.
        const std::string mandatory = boost::algorithm::to_lower_copy(build["mandatory"].ToText());
        const std::optional<int> version = Reading::TryInteger(build, "version");
        // The number must be strictly higher: if build 41 is running, 42 is offered and 41 is not.
        if (version && (mandatory == "true" || mandatory == "false") && *version > GlobalDataManager::Data().m_buildVersion)
            Offer(*version, mandatory == "true");
        return; // the first available build counts, not the highest
    }
}

void UpdateCheckWrapper::Offer(int p_version, bool p_mandatory)
{
    // The scene is loaded before the popup is created, so that the popup is made after the change
    // of scene was requested.
    if (!m_sceneUpdate.empty())
        World::Current().LoadScene(m_sceneUpdate);
    SceneObject* const popup = PopupSystem::CreatePopup(m_popupUpdate);
    if (!popup)
        return;
    if (auto* const display = popup->GetComponent<UpdateCheckDisplay>())
    {
        // Both values must be set before the display's Start reads them.
        display->m_version = std::to_string(p_version);
        display->m_mandatory = p_mandatory;
    }
    World::Current().KeepAcrossScenes(*popup);
}
} // namespace Quorvel::UpdateCheck
