/*
 * Runs an endless routine that asks the server for news and then sleeps. Ask gathers its events
 * into one batch, and being static it also serves callers that want a refresh at once.
 */
#include "world/WorldmapPullSystem.h"

#include "core/storage/PathManager.h"
#include "net/RequestManager.h"
#include "session/Session.h"
#include "session/content/SettingsContent.h"

using Quorvel::RequestManager;

void WorldmapPullSystem::Start()
{
    StartRoutine(Poll());
}

Routine WorldmapPullSystem::Poll()
{
    constexpr float kWaitForPlayer = 5;
    while (!PathManager::IsInitialized())
        co_await NextFrame();
    for (;;)
    {
        // Both waits apply after a refusal: with a polling rate of 30, the next try comes after 35
        // seconds.
        if (!Ask())
            co_await Seconds(kWaitForPlayer);
        co_await Seconds(SettingsContent::RatePollingRequests());
    }
}

bool WorldmapPullSystem::Ask()
{
    // The user is dereferenced at once, so one must exist before the first call, even if not
    // signed in.
    const User& user = *Session::UserCurrent();
    if (user.LoginState() != LoginStatus::IsLogged || !user.IsTutorialDone())
        return false;
    Session::SyncLeague({}, false);
    Session::RefreshReport(nullptr, false);
    RequestManager::BatchEvent("world_map_refresh");
    RequestManager::BatchEvent("mission_status");
    if (RequestManager::KnowsNumbers())
        RequestManager::BatchEvent("team_status"); // other servers refuse it, and the whole batch with it
    if (user.Guild() && user.HasGuildPermissions(GuildPermissions::ManageApplications))
        RequestManager::BatchEvent("team_requesters");
    RequestManager::BatchSend();
    return true;
}
