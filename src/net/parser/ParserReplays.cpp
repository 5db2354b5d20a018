#include "net/parser/ParserReplays.h"

#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "plan/EventLog.h"
#include "plan/replay/Replay.h"
#include "session/Session.h"

#include <algorithm>
#include <utility>

namespace
{
/// Adds the replays of known maps to the session, and returns them.
Session::ReplayList AddReplays(const Value& p_summaries)
{
    Session::ReplayList added;
    for (const Value& summary : p_summaries.Items())
    {
        if (!Replay::DictionaryIsValid(summary))
            continue;
        auto replay = std::make_shared<Replay>(summary);
        if (!replay->m_map)
            continue;
        Session::AddReplay(replay);
        added.push_back(std::move(replay));
    }
    return added;
}

/// Notes the date of the newest replay. The popup of recent defences shows the replays after the date that was known when it last opened.
void NoteNewest(int p_newest)
{
    User& user = *Session::UserCurrent();
    // While the session starts over, the player's preferences are empty: saving them would spoil their file.
    if (p_newest <= 0 || user.LoginState() == LoginStatus::CurrentlyLogin)
        return;
    if (p_newest > user.m_replayTimestampLastReceived)
    {
        if (!std::exchange(user.m_replayNew, true)) // else the popup still waits, and has to show the earlier news, too
        {
            user.m_replayNewFilter = user.m_replayTimestampLastReceived;
            user.SaveUserPref(); // the game may end before the popup opens
        }
    }
    user.m_replayTimestampLastReceived = p_newest;
}
} // namespace

void ParserReplays::replays_status(const Value& p_response, const RequestHandler& p_listener)
{
    const auto newest = Reading::TryInteger(p_response, "last_replay_at");
    if (newest && *newest > Session::UserCurrent()->m_replayTimestampLastReceived)
        Session::SyncLastReport();
    p_listener(p_response, true);
}

void ParserReplays::replays_get(const Value& p_response, const RequestHandler& p_listener)
{
    int newest = -1;
    for (const auto& replay : AddReplays(p_response["replays"]))
        newest = std::max(newest, replay->m_date);
    NoteNewest(newest);
    if (p_response.Has("replays"))
        NotificationSystem::Publish(ReportUpdatedEvent());
    p_listener(p_response, p_response.Has("replays"));
}

void ParserReplays::replays_outpost_get(const Value& p_response, const RequestHandler& p_listener)
{
    if (!p_response.Has("replays"))
    {
        p_listener(p_response, false);
        return;
    }
    auto& fetched = Session::UserCurrent()->m_replayFlags;
    for (const auto& replay : AddReplays(p_response["replays"]))
        if (std::ranges::find(fetched, replay->m_map) == fetched.end())
            fetched.push_back(replay->m_map);
    NotificationSystem::Publish(ReportUpdatedEvent());
    p_listener(p_response, true);
}

void ParserReplays::event_log_get(const Value& p_response, const RequestHandler& p_listener)
{
    Session::ClearEventLogs();
    for (const auto& [name, events] : p_response.Members())
        for (const Value& event : events.Items())
            if (auto log = EventLog::CreateEventLog(event))
                Session::AddEventLog(log);
    NotificationSystem::Publish(ReportUpdatedEvent());
    p_listener(p_response, true);
}
