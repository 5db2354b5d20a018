#pragma once
// The library of an outside help desk: common questions, messages to the player, and a request to rate the game.
//
// Its answers come later, as messages to the scene object named in Install, each with one text: "didReceiveNotificationCount" and
// "alertToRateAppAction".
#include "engine/platform/OutsideService.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

class SupportDesk : public OutsideService<SupportDesk>
{
public:
    // What the player did with the request to rate the game.
    static constexpr const char* kRated = "SUCCESS";
    static constexpr const char* kFeedback = "FEEDBACK"; ///< chose to write to the desk instead
    static constexpr const char* kClosed = "CLOSE";

    /// The option of Install that names the scene object for the answers.
    static constexpr const char* kReceiver = "callbackObject";

    virtual ~SupportDesk() = default;

    /// May be called again at any time. The other calls are harmless before it.
    virtual void Install(const std::string& p_apiKey, const std::string& p_domain, const std::string& p_appId,
                         const std::map<std::string, std::string>& p_options) = 0;
    virtual void SetUserIdentifier(const std::string& p_userId) = 0;
    virtual void RegisterDeviceToken(const std::string& p_deviceToken) = 0;
    virtual void RegisterForPush(const std::string& p_registrationId) = 0;

    virtual void ShowFAQ() = 0;
    virtual void ShowRateAlert(const std::string& p_storePage) = 0;

    /// The number of unread messages that the desk last reported.
    virtual int CachedNotificationCount() const = 0;
    virtual void RequestNotificationCount() = 0;

    static std::shared_ptr<SupportDesk> MakeOwn();
    /// Sets how MakeOwn creates the desk, which needs the game's windows. Until then, MakeOwn throws.
    static void SetOwn(std::function<std::shared_ptr<SupportDesk>()> p_make);
};
