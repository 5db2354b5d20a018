#pragma once
// The game's side of the support desk, where players find help and say what they think of the game.
//
// Stands on the object "SessionSystem", which the desk's library answers by its name. Everybody else uses the static operations.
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
    /// Once he is at home and nothing covers it: he has just closed the result of a battle. Who has rated the game is not asked again:
    /// the preference "Application_rated" is set then.
    static void AskForReview();
    /// Not before so many seconds have passed since he was asked.
    static bool MayAskForReview(int p_delay);
    static void RegisterDeviceToken(const std::string& p_deviceToken);
    static void RegisterForPush(const std::string& p_gcmId);
    /// Publishes the number last heard at once, and asks the desk for a new one unless it has been asked already.
    static void GetNotificationsCount();

    // --- The library's answers ---
    void didReceiveNotificationCount(const std::string& p_count);
    void alertToRateAppAction(const std::string& p_result);

private:
    void Install();
    void HandlePause(bool p_paused);
    /// The player may have read or got messages meanwhile.
    Routine PollAfterReturn();
    Routine AskAtHome();
    static void ExpectInstallation(const char* p_operation);

    static inline Ref<SupportDeskManager> _instance;
    static inline bool _init = false;
    static inline bool isWaitingNotificationCount = false;
    RoutineHandle _asking;

    BOOST_DESCRIBE_CLASS(SupportDeskManager, (Component), (didReceiveNotificationCount, alertToRateAppAction), (), ())
};
