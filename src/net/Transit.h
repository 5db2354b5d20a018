#pragma once
// Tells parsers whether a reply is still up to date. Requests run side by side, and the player goes on meanwhile: a reply may state
// the gold from before the last purchase.
//
// Each send of RequestManager has a Transit, which notes whether a change by the player was under way at the same time. Then nobody
// knows which of the two the server handled first.
//
// A parser can call one of two functions, but only when it would otherwise use the reply:
// - IsOvertaken, for values that only the server changes: the world map, the league. If true, a newer reply has already been read.
// - IsOutdated, for values that the player changes, such as gold and units. If true, the game keeps its own
//   values. If a change was under way, the server is asked again as soon as it has answered all changes, so that its values always
//   follow the last change, even a failed one. A reply that was only overtaken is not requested again.
#include "core/event/NotificationSystem.h"
#include "net/ParseManager.h"

namespace Quorvel
{
class Transit : public Object,
                public Hears<Transit, ParseFailedEvent>
{
public:
    /// Notes a send that starts now. It counts as under way until its reply is read, or until it is given up.
    static std::shared_ptr<Transit> Begin(const std::vector<std::string>& p_requests, bool p_changes);

    /// Calls `p_read` to read the reply. Then requests the outdated values again, unless a change is still under way.
    void Read(const std::function<void()>& p_read);
    /// Whether the reply to a later request of this name was already used. If not, notes this one as used. Always false for a change.
    static bool IsOvertaken(const char* p_request);
    /// Whether the present reply may lack the player's last changes (then its values are requested again), or is overtaken.
    static bool IsOutdated(const char* p_request);

    void HandleEvent(const ParseFailedEvent& p_event);

private:
    static void AskAgain();

    std::vector<std::string> _requests;
    int _number = 0; ///< position in the order of the sends
    bool _changes = false;
    bool _hasFailed = false;
    bool _isCrossed = false; ///< a change was under way at the same time
};
} // namespace Quorvel
