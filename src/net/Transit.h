#pragma once
// Requests run side by side, and the player goes on meanwhile: an answer may tell his gold as it was before his last purchase.
//
// A Transit goes with each send of RequestManager and knows whether a change of the player's was under way at the same time. Then
// nobody knows which of them the server saw first.
//
// A parser asks one of two questions, and only when it would take the answer, which counts as the newest from then on:
// - IsOvertaken, for what only the server changes: the world map, the league. If so, a newer answer has been read already.
// - IsOutdated, for what the game changes before the server has heard of it: gold, units, the guild. If so, the game's own
//   figures stay, and the server is asked again as soon as it has answered all changes. So the truth always follows the last
//   change, also one that failed.
#include "core/event/NotificationSystem.h"
#include "net/ParseManager.h"

namespace Quorvel
{
class Transit : public Object,
                public Hears<Transit, ParseFailedEvent>
{
public:
    /// Of a send that leaves now. It ends with its answer, or with its last owner when it is given up.
    static std::shared_ptr<Transit> Begin(const std::vector<std::string>& p_requests, bool p_changes);

    /// Calls back to read the answer. What is outdated is then asked for again.
    void Read(const std::function<void()>& p_read);
    /// Whether the answer that is being read comes later than one that left after it.
    static bool IsOvertaken(const char* p_request);
    /// Whether it may not know the player's last changes, or is overtaken.
    static bool IsOutdated(const char* p_request);

    void HandleEvent(const ParseFailedEvent& p_event);

private:
    static void AskAgain();

    std::vector<std::string> _requests;
    int _number = 0; ///< in the order of leaving
    bool _changes = false;
    bool _hasFailed = false;
    bool _isCrossed = false; ///< by a change, or by an answer that the player's change met on its way
};
} // namespace Quorvel
