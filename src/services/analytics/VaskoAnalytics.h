#pragma once
// The game's client of the publisher's analytics service.
//
// Each event is one JSON object: the game's version, who plays, and what the event tells. One that fails is sent again as long as
// the library has counted no more than two failures.
#include <map>
#include <optional>
#include <string>

class VaskoAnalytics
{
public:
    using Parameters = std::map<std::string, std::string>;

    /// Starts a session. Once more for each sign-in: the server may be another one.
    static void Init();
    /// The settings "publisherKeyProduction" and "publisherKeyTest". Never log it.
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
