#pragma once
// Registers the device for the server's push messages, after every sign-in. Stays for the whole run.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"

#include <string>

class PushManager : public Component,
                    public Hears<PushManager, UserLoginEvent>
{
public:
    void Awake() override;
    void Start() override;
    void HandleEvent(const UserLoginEvent&);

    /// Known to the game server since this run began; empty for none. It is not stored: each run registers anew.
    static const std::string& DeviceToken() { return _deviceToken; }
    static void SetDeviceToken(const std::string& p_token) { _deviceToken = p_token; }
    /// In which the device was last registered; kept in "pref.dat". Empty: never.
    static const std::string& Language() { return _language; }
    static void SetLanguage(const std::string& p_language) { _language = p_language; }

    static void ResetBadgeCount();
    void RegisterForRemoteNotifications();
    static void HandleActionCMDRegistrationResult(bool p_success, const std::string& p_registrationId);
    /// Tells everybody who writes to the device. The game server hears only of changes.
    static void RequestPushRegistration(const std::string& p_newDeviceToken);
    static void RequestPushUnsubscribe();

private:
    static inline std::string _deviceToken;
    static inline std::string _language;

    BOOST_DESCRIBE_CLASS(PushManager, (Component), (), (), ())
};
