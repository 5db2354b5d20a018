#include "app/LatestReplay.h"

#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "session/SessionState.h"

using Quorvel::RequestManager;

void WatchLatestReplay()
{
    const auto handler = [](const Value&, bool)
    {
        const Session::ReplayList replays = Session::Replays();
        if (replays.empty())
            Log::Error("The player has no replay to watch");
        else
            replays.front()->Watch(DefenseLogOrigin::List);
    };
    RequestManager::BatchEvent("replays_get", {}, handler);
    RequestManager::BatchSend();
}
