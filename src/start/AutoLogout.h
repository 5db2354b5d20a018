#pragma once
// Watches the whole run of the game: saves and schedules notifications when the game goes to the background, starts the session over after
// a long stay there, reacts to the server's error codes, and opens the exit popup on the back key.
//
// Stands in the first scene and stays. There must never be two: both would react to every error.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "net/ParseManager.h"
#include "net/StartEvents.h"

#include <memory>
#include <string>
#include <vector>

class AutoLogout : public Component,
                   public Hears<AutoLogout, Quorvel::ParseFailedEvent, RecoverGameServiceEvent>
{
public:
    std::shared_ptr<SceneObject> m_popupMaintenance;
    std::shared_ptr<SceneObject> m_popupExit;
    std::shared_ptr<SceneObject> m_popupVersion; ///< template with a NewVersion

    /// Seconds in the background after which the session starts over. Raised when the game sends the player to the store or to a film.
    static inline int m_thresholdBackgroundReboot = 60;

    void Awake() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const Quorvel::ParseFailedEvent& p_event);
    void HandleEvent(const RecoverGameServiceEvent&) { ClearNotifications(); }

    /// Wraps a request's handler: before it gets a failure, the player reads the reason, unless AutoLogout shows that itself. When the
    /// server says that the player sees something outdated, the game also asks for the news. Wrap only one handler of a batch, because
    /// each gets the failure.
    static RequestHandler TellFailure(RequestHandler p_handler);
    /// Opens m_popupVersion, unless it is open already. Does nothing when there is no AutoLogout.
    static void DisplayVersionPopup(const std::string& p_url);
    /// Saves the player's changes, and then starts the session over. Does neither when BattleSystem::StartOverOnExit puts the restart off.
    ///
    /// If a maintenance prevents the save, the session goes on, and m_popupMaintenance offers another try. During these tries, any failure
    /// of the server or the network keeps the session. After several tries and a minute, the session starts over without the changes,
    /// because the server may fail only with them.
    static void SaveAndReboot();
    /// Schedules the notifications, as if the game went to the background. Call it before the game ends.
    static void CheckLocalNotification();

private:
    Routine Initialize();
    void HandlePause(bool p_paused);
    void ReturnFromBackground();
    void HandleBackKey();
    void ShowMaintenance();
    void CloseMaintenance();
    bool ReopenMaintenance();

    static void ClearNotifications();
    void AddNotification() const;
    static void LocalNotificationTroops();
    static void LocalNotificationLeague();
    static void LocalNotificationReminder();
    static void LocalNotificationUnitUpgrade();
    static void LocalNotificationBuildingUpgrade();

    static std::string DataPath();
    void LoadLocalData();
    void SaveLocalData() const;

    static inline Ref<AutoLogout> _instance;

    // The opened popups; each is null while it isn't open.
    Ref<SceneObject> _popupMaintenance;
    Ref<SceneObject> _popupExit;
    Ref<SceneObject> _popupVersion;
    std::vector<int> _notificationList; ///< ids from older versions; unused, but kept in the file
    bool _isTryingAgain = false;        ///< m_popupMaintenance was open, and the changes from before it are being saved
    int _triesAgain = 0;                ///< of these saves, how many in a row have failed without a maintenance
    int _firstTry = 0;                  ///< the device's time at the first of them
    bool _hasFocus = true;
    int _timeStamp = 0; ///< the device's time when the game was last in front

    BOOST_DESCRIBE_CLASS(AutoLogout, (Component), (m_popupMaintenance, m_popupExit, m_popupVersion), (), ())
};
