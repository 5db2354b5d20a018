/*
 * Passes the game's requests to the support desk and turns the desk's answers into events and
 * preferences. GetNotificationsCount sends a request, and didReceiveNotificationCount later
 * publishes the result; the static flag isWaitingNotificationCount links the two and keeps a
 * second request from starting meanwhile. Awake has to run first, since it installs the desk and
 * sets the instance that AskForReview needs.
 */
#include "services/SupportDeskManager.h"

#include "core/event/NotificationSystem.h"
#include "core/util/Utils.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Application.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/platform/Settings.h"
#include "engine/platform/SupportDesk.h"
#include "net/AuthenticationSystem.h"
#include "session/SessionState.h"

namespace
{
// This kRated is the key of a preference; SupportDesk::kRated, used further down, is an answer of
// the desk.
constexpr const char *kRated = "Application_rated", *kLastReview = "LastAskForReview";
}

void SupportDeskManager::Awake()
{
    _instance = this;
    // The flag is static and outlives the component, so a value left by an earlier instance has to
    // be cleared.
    isWaitingNotificationCount = false;
    Install();
    Application::OnPause(Ref<Object>(this), [this](bool p_paused) { HandlePause(p_paused); });
}

void SupportDeskManager::Install()
{
    SupportDesk::Current().Install(Settings::Text("supportKey"), Settings::Text("supportDomain"), Settings::Text("supportAppId"),
                                   {{"enableDefaultFallbackLanguage", "yes"}, {SupportDesk::kReceiver, "SessionSystem"}});
    _init = true;
}

void SupportDeskManager::HandlePause(bool p_paused)
{
    if (p_paused)
        return;
    // An answer that got lost during the pause would otherwise leave the flag set and block all
    // requests of the polling.
    isWaitingNotificationCount = false;
    StartRoutine(PollAfterReturn());
}

Routine SupportDeskManager::PollAfterReturn()
{
    constexpr int kLastSecond = 20;
    Install();
    // Both ends count: 0 to 20 gives 21 polls, the first one a second after the return.
    for (int second = 0; second <= kLastSecond; ++second)
    {
        co_await Seconds(1);
        GetNotificationsCount();
    }
}

void SupportDeskManager::ExpectInstallation(const char* p_operation)
{
    // Only logs: the caller goes on to the desk all the same.
    if (!_init)
        Log::Error("{}: the support desk was not initialised", p_operation);
}

// --- Requests of the game ---

void SupportDeskManager::ShowFAQ()
{
    ExpectInstallation("ShowFAQ");
    SupportDesk::Current().SetUserIdentifier(AuthenticationSystem::UserID());
    SupportDesk::Current().ShowFAQ();
}

void SupportDeskManager::AskForReview()
{
    ExpectInstallation("AskForReview");
    if (!_instance)
        return;
    // Ends a wait that is still running, so that two calls in a row don't lead to two alerts.
    _instance->_asking.Stop();
    _instance->_asking = _instance->StartRoutine(_instance->AskAtHome());
}

Routine SupportDeskManager::AskAtHome()
{
    co_await Until(Session::IsFreeInCamp);
    SupportDesk::Current().ShowRateAlert(Settings::Text("storePage"));
    // The time is taken when the alert is shown, not when AskForReview was called, as the wait in
    // between can be long.
    PlayerPrefs::SetString(kLastReview, std::to_string(Quorvel::Utils::Timestamp(false)));
    PlayerPrefs::Save();
}

bool SupportDeskManager::MayAskForReview(int p_delay)
{
    // Older versions stored a time of day, which is no number: that was long ago.
    const auto last = ReadNumber<std::int64_t>(PlayerPrefs::GetString(kLastReview));
    // With a delay of 100 and a last request at 1000, the answer is no at 1099 and yes at 1100.
    return !PlayerPrefs::HasKey(kRated) && (!last || Quorvel::Utils::Timestamp(false) - *last >= p_delay);
}

void SupportDeskManager::RegisterDeviceToken(const std::string& p_deviceToken)
{
    ExpectInstallation("RegisterDeviceToken");
    SupportDesk::Current().RegisterDeviceToken(p_deviceToken);
}

void SupportDeskManager::RegisterForPush(const std::string& p_gcmId)
{
    ExpectInstallation("RegisterForPush");
    SupportDesk::Current().RegisterForPush(p_gcmId);
}

void SupportDeskManager::GetNotificationsCount()
{
    ExpectInstallation("GetNotificationsCount");
    NotificationSystem::Publish(SupportDeskRefreshEvent{SupportDesk::Current().CachedNotificationCount()});
    if (isWaitingNotificationCount)
        return;
    // Set before the request: if the answer came during the call, setting it afterwards would
    // leave it on for good.
    isWaitingNotificationCount = true;
    SupportDesk::Current().RequestNotificationCount();
}

// --- The library's answers ---

void SupportDeskManager::didReceiveNotificationCount(const std::string& p_count)
{
    isWaitingNotificationCount = false;
    // A text that is no number counts as 0, which hides the badge.
    NotificationSystem::Publish(SupportDeskRefreshEvent{ReadNumber<std::int32_t>(p_count).value_or(0)});
}

void SupportDeskManager::alertToRateAppAction(const std::string& p_result)
{
    if (p_result != SupportDesk::kRated && p_result != SupportDesk::kFeedback)
        return;
    PlayerPrefs::SetInt(kRated, 1);
    PlayerPrefs::Save();
}
