/*
 * Signs the player in and leads to the camp or to the tutorial. With a stored server address, the
 * version check and the sign-in run side by side; without one, the sign-in starts after the check.
 * The sign-in tries a token, then credentials, then the games account, and returns to
 * Authentication after failures that may be repeated. LoadCamp and LoadTutorial both wait for
 * _versionUpToDate, so an outdated game gets no further than its version popup. A refusal of the
 * credentials is kept in _refusal and shown if the games account doesn't help.
 */
#include "start/LoginMenu.h"

#include "core/audio/AudioGlobalEmitter.h"
#include "core/util/Reading.h"
#include "engine/object/World.h"
#include "net/AuthenticationSystem.h"
#include "net/FailureCode.h"
#include "presentation/camera/CameraFade.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "services/analytics/WebAnalyticsHost.h"
#include "session/GlobalDataManager.h"
#include "session/Session.h"
#include "session/Tutorial.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/Guild.h"
#include "start/AutoLogout.h"
#include "start/ErrorDisplay.h"
#include "world/map/OpenWorldmap.h"

using Quorvel::RequestManager;
using Quorvel::ServerType;

namespace
{
constexpr float kFade = 0.2f;
constexpr float kVersionRetry = 2;
constexpr float kContentRetry = 5;
constexpr float kPoll = 0.1f;

// An unknown or empty name counts as a development server.
ServerType TypeOf(const std::string& p_environment)
{
    if (p_environment == "production" || p_environment == "pc_beta")
        return ServerType::Prod;
    return p_environment == "staging" || p_environment == "qa" ? ServerType::Staging : ServerType::Dev;
}
} // namespace

void LoginMenu::Start()
{
    User& user = *Session::UserCurrent();
    user.SetLoginState(LoginStatus::CurrentlyLogin);
    OpenWorldmap::SetShouldDisplayWorldMap(false);
    // Must come before the menu's own requests, which it would cancel as well.
    RequestManager::CancelAllRequests();
    NotificationSystem::Subscribe(this);
    AudioGlobalEmitter::PostEvent("UI_Disconnect");
    user.LoadLocal();
    _urlFound = RequestManager::LoadLocal();
    StartRoutine(CheckVersion(0));
    // With a stored address the sign-in needn't wait for the version check; otherwise
    // CheckVersionHandler starts it.
    if (_urlFound)
    {
        InitAnalytics();
        Authentication();
    }
    CameraFade::StartFade(FadeMode::Out, true, kFade, &Session::PreloadData);
}

void LoginMenu::OnDestroy()
{
    CameraFade::StartFade(FadeMode::In, true, kFade);
}

void LoginMenu::HandleServerEnvironmentUpdate()
{
    // The routines stop first, or one that is waiting for its retry could still send a request
    // after the cancellation.
    StopAllRoutines();
    RequestManager::CancelAllRequests();
    Session::Reboot(false, false, false);
}

// --- The version check ---

Routine LoginMenu::CheckVersion(float p_delay)
{
    _versionUpToDate = false;
    if (p_delay > 0)
        co_await Seconds(p_delay);
    RequestManager::SendRequest(RequestManager::m_versionCheckUrl, "client", {}, WhileThere(*this, &LoginMenu::CheckVersionHandler));
}

void LoginMenu::CheckVersionHandler(const Value& p_reply, bool p_success)
{
    if (!p_success)
    {
        // Codes without a popup are tried again after 2 seconds; for the others, the popup's
        // button starts the session over.
        if (!ErrorDisplay::DisplayPopupError(p_reply, true))
            StartRoutine(CheckVersion(kVersionRetry));
        return;
    }
    const std::string environment = p_reply["env"].ToText();
    RequestManager::SetEnvironmentName(environment);
    if (RequestManager::Instance().SetApiUrl(p_reply["api_url"].ToText(), TypeOf(environment)))
        return; // its event has started the session over
    // A reply without the number counts as 0. With build 41 and a mandatory 42, the popup opens
    // and _versionUpToDate stays false, so a sign-in that is already running ends in the polling
    // of LoadCamp or LoadTutorial.
    if (Reading::TryInteger(p_reply, "mandatory_version").value_or(0) > GlobalDataManager::Data().m_buildVersion)
    {
        AutoLogout::DisplayVersionPopup(p_reply["download_url"].ToText());
        NotificationSystem::Publish(AppLaunchEvent());
        return;
    }
    _versionUpToDate = true;
    if (!_urlFound)
    {
        InitAnalytics();
        Authentication();
    }
    NotificationSystem::Publish(AppLaunchEvent());
}

void LoginMenu::InitAnalytics() const
{
    const auto& host = RequestManager::Server() == ServerType::Prod ? m_analyticsProduction : m_analyticsStaging;
    WebAnalyticsHost* const client = host ? host->GetComponent<WebAnalyticsHost>() : nullptr;
    // A host that is already in the world is kept, so coming back to this menu doesn't add a
    // second one.
    if (client && !World::Current().FindComponent<WebAnalyticsHost>())
    {
        const GlobalData& data = GlobalDataManager::Data();
        // Written into the template so that the copy starts with it: version 1.4 and build 37 give
        // 1.4.37.
        client->m_bundleVersion = data.m_version + "." + std::to_string(data.m_buildVersion);
        Instantiate(*host);
    }
    VaskoAnalytics::Init();
}

// --- The sign-in ---

void LoginMenu::Authentication()
{
    AuthenticationSystem* const system = AuthenticationSystem::Instance();
    if (!system)
        return;
    if (AuthenticationSystem::HasToken())
    {
        ContentRevisionSystem::BatchSync();
        system->SessionRequest(WhileThere(*this, &LoginMenu::SessionRequestHandler));
    }
    else if (AuthenticationSystem::HasCredentials())
    {
        ContentRevisionSystem::BatchSync();
        system->LoginRequest(WhileThere(*this, &LoginMenu::CredentialsHandler), false);
    }
    else
        TryGamesAccount();
}

void LoginMenu::TryGamesAccount()
{
    // The reference is null once the menu is destroyed, and the late result is dropped.
    AuthenticationSystem::Instance()->GameServiceConnect(
        [self = Ref(this)](bool p_success)
        {
            if (self)
                self->GameServiceConnectHandler(p_success);
        });
}

void LoginMenu::SessionRequestHandler(const Value& p_reply, bool p_success)
{
    // Comes before LoginHandler, because a failure may lead back to Authentication, which picks
    // the way by what is still stored.
    if (!p_success)
        Session::UserCurrent()->CleanAuth(true, false);
    LoginHandler(p_reply, p_success);
}

void LoginMenu::LoginHandler(const Value& p_reply, bool p_success)
{
    _signedIn = p_success;
    if (p_success)
        GetUserGuild();
    else
        HandleLoginError(p_reply);
}

void LoginMenu::CredentialsHandler(const Value& p_reply, bool p_success)
{
    // Forbidden isn't final yet: the refusal is kept, and the games account gets a try. The login
    // through that account answers to LoginHandler instead, so a second Forbidden opens the error
    // popup.
    if (p_success || Reading::TryInteger(p_reply, "code") != FailureCode::Forbidden)
        return LoginHandler(p_reply, p_success);
    _refusal = p_reply;
    TryGamesAccount();
}

void LoginMenu::HandleLoginError(const Value& p_reply)
{
    User& user = *Session::UserCurrent();
    const std::optional<int> code = Reading::TryInteger(p_reply, "code");
    if (code == FailureCode::NotSignedIn)
        user.CleanAuth(true, false);
    else if (code == FailureCode::NoSuchAccount && _refusal.IsNone())
    {
        // With an unknown account the player starts afresh. If the credentials were refused
        // before, this branch is skipped and the error is shown.
        user.SetTutoState(TutorialState::Undefined);
        user.CleanAuth(true, true);
    }
    else if (ErrorDisplay::DisplayPopupError(p_reply, true))
        return;
    // Reached after a cleanup, or after a code that may be tried again.
    Authentication();
}

void LoginMenu::GameServiceConnectHandler(bool p_success)
{
    if (!p_success || !AuthenticationSystem::IsAuthenticate())
    {
        // There is no games account either. Without a refusal the way leads to the tutorial, after
        // 5 seconds and a content sync; otherwise the refusal is shown.
        if (_refusal.IsNone())
            StartRoutine(ContentRevision(kContentRetry));
        else
            HandleLoginError(_refusal);
        return;
    }
    ContentRevisionSystem::BatchSync();
    AuthenticationSystem::Instance()->GameServiceCheckAccountRequest(WhileThere(*this, &LoginMenu::GameServiceCheckAccountHandler));
}

void LoginMenu::GameServiceCheckAccountHandler(const Value& p_reply, bool p_success)
{
    if (!p_success)
    {
        // A code without a popup repeats the account check, and the call tests again whether the
        // player is still authenticated.
        if (!ErrorDisplay::DisplayPopupError(p_reply, true))
            GameServiceConnectHandler(true);
    }
    else if (p_reply.Has("id"))
        AuthenticationSystem::Instance()->LoginRequest(WhileThere(*this, &LoginMenu::LoginHandler), true);
    else if (!_refusal.IsNone())
        HandleLoginError(_refusal); // the tutorial would forget the credentials
    else
        StartRoutine(LoadTutorial());
}

// --- To the camp ---

void LoginMenu::GetUserGuild()
{
    if (const std::shared_ptr<Guild>& guild = Session::UserCurrent()->Guild())
        Session::RefreshGuild(guild->ID(), WhileThere(*this, &LoginMenu::HandleGetGuild), false);
    else
        StartLoadCamp();
}

// The outcome of the refresh is ignored: the camp also loads when it failed.
void LoginMenu::HandleGetGuild(const Value&, bool)
{
    if (Session::UserCurrent()->HasGuildPermissions(GuildPermissions::ManageApplications))
    {
        RequestManager::BatchEvent("team_requesters");
        RequestManager::BatchSend();
    }
    StartLoadCamp();
}

void LoginMenu::StartLoadCamp()
{
    StartRoutine(LoadCamp());
}

Routine LoginMenu::LoadCamp()
{
    // The other replies of the sign-in are still being read. When one of them is a failure, the sign-in has failed, too.
    co_await NextFrame();
    while (!_versionUpToDate)
        co_await Seconds(kPoll);
    if (_signedIn)
        Session::LoadUserCamp();
}

// --- To the tutorial ---

Routine LoginMenu::ContentRevision(float p_delay)
{
    // The first sync waits as well, not just the repeats.
    co_await Seconds(p_delay);
    ContentRevisionSystem::SyncContent(WhileThere(*this, &LoginMenu::ContentRevisionHandler));
}

void LoginMenu::ContentRevisionHandler(const Value& p_reply, bool p_success)
{
    if (p_success)
        StartRoutine(LoadTutorial());
    else if (!ErrorDisplay::DisplayPopupError(p_reply, true))
        StartRoutine(ContentRevision(kContentRetry));
}

Routine LoginMenu::LoadTutorial()
{
    while (!_versionUpToDate)
        co_await Seconds(kPoll);
    StartTutorial();
}

void LoginMenu::StartTutorial()
{
    TrackingAnalytics::LogTimer(GAKey::CatLaunch, GAKey::NameTotal, GAKey::LabFull);
    TrackingAnalytics::LogTimer(GAKey::CatLaunch, GAKey::NameTotal, GAKey::LabSync);
    User& user = *Session::UserCurrent();
    // This forgets the credentials, so the sign-in comes here only when no refusal is pending.
    user.CleanAuth(true, true);
    TrackingAnalytics::ClearLocalData();
    Session::ClearReplays();
    Session::ClearEventLogs();
    user.RemoveAllAnimationUpgrade();
    // An unfinished tutorial goes on at its step; a finished or undefined one begins anew.
    if (user.TutoState() == TutorialState::Undefined || user.IsTutorialDone())
        user.SetTutoState(TutorialState::Step01_EditSquad);
    Tutorial::UpdateTutorialData();
    user.SetLoginState(LoginStatus::NotLogged);
    // The old tutorial is given up before the event and the new copy. Without a template,
    // _tutorialGO ends up null.
    Destroy(_tutorialGO.Get());
    NotificationSystem::Publish(TutorialStartEvent());
    _tutorialGO = m_tutorial ? &Instantiate(*m_tutorial) : nullptr;
}
