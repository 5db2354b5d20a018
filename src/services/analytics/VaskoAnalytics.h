#pragma once
// The game's client of the publisher's analytics service.
//
// Each event is one JSON object: the game's version, the player's id, and the event's own values. A failed event is sent again while its
// retry count is at most 2.
#include <map>
#include <optional>
#include <string>

class VaskoAnalytics
{
public:
    using Parameters = std::map<std::string, std::string>;

    /// Starts a session with the present server's key. May be called again.
    static void Init();
    /// The setting "publisherKeyProduction" or "publisherKeyTest". Never log it.
    static std::string AppKey();
    static void FireEvent(const std::string& p_eventName, const std::optional<std::string>& p_value = {},
                          const std::optional<std::string>& p_label = {}, const Parameters& p_params = {});

private:
    static void onStartSession(const std::string&) {}
    static void onStartSessionFailed(int) {}
    static void onFireEvent() {}
    static void onFireEventFail(int p_error, const std::string& p_contents, const std::string& p_others, int p_retryCount);

    static inline std::optional<std::string> _currentAppKey;
};
