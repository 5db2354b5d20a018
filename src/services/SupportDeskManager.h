#pragma once
// The game's side of the support desk, where players find help and rate the game.
//
// Must be on the object "SessionSystem", to which the desk's library sends its answers. Other code uses the static functions.
#include "engine/object/Component.h"

#include <cstdint>
#include <string>

/// How many messages of the support the player has not read.
struct SupportDeskRefreshEvent
{
    std::int32_t NotificationCount = 0;
};

class SupportDeskManager : public Component
{
public:
    void Awake() override;

    static void ShowFAQ();
    /// Asks the player to rate the game, once the player is in the camp and no window is open. A rating, or a message to the desk
    /// instead, sets the preference "Application_rated".
    static void AskForReview();
    /// Whether the preference "Application_rated" isn't set, and the player wasn't asked in the last p_delay seconds.
    static bool MayAskForReview(int p_delay);
    static void RegisterDeviceToken(const std::string& p_deviceToken);
    static void RegisterForPush(const std::string& p_gcmId);
    /// Publishes the last known number at once, and requests a new one unless a request is running.
    static void GetNotificationsCount();

    // --- The library's answers ---
    void didReceiveNotificationCount(const std::string& p_count);
    void alertToRateAppAction(const std::string& p_result);

private:
    void Install();
    void HandlePause(bool p_paused);
    /// Installs the desk again, and requests the number of messages for some seconds: it may have changed meanwhile.
    Routine PollAfterReturn();
    Routine AskAtHome();
    static void ExpectInstallation(const char* p_operation);

    static inline Ref<SupportDeskManager> _instance;
    static inline bool _init = false;
    static inline bool isWaitingNotificationCount = false;
    RoutineHandle _asking;

    BOOST_DESCRIBE_CLASS(SupportDeskManager, (Component), (didReceiveNotificationCount, alertToRateAppAction), (), ())
};
