/*
 * Requests the player's replays from the server and wraps the last_attack part of the reply in a
 * Replay, or gives null if that part isn't valid. WatchLatestReplay passes a handler that plays
 * the result and logs an error for null.
 */
#include "app/LatestReplay.h"

#include "engine/platform/Log.h"
#include "net/RequestManager.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"

using Quorvel::RequestManager;

void FindLatestReplay(const std::function<void(const std::shared_ptr<Replay>& p_replay)>& p_handler)
{
    // Holds its own copy of p_handler, so it can still run after this function has returned.
    const auto read = [p_handler](const Value& p_reply, bool)
    {
        const Value& attack = p_reply["last_attack"];
        p_handler(Replay::DictionaryIsValid(attack) ? std::make_shared<Replay>(attack) : nullptr);
    };
    RequestManager::BatchEvent("replays_get", {}, read);
    RequestManager::BatchSend();
}

void WatchLatestReplay()
{
    FindLatestReplay(
        [](const std::shared_ptr<Replay>& p_replay)
        {
            if (p_replay)
                p_replay->Watch(DefenseLogOrigin::List);
            else
                Log::Error("The player has no replay to watch");
        });
}
