#pragma once
// Registers the device for push messages when the player has signed in. Stays for the whole run.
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

    /// The token that the game server knows; empty for none. It isn't stored: each run registers again.
    static const std::string& DeviceToken() { return _deviceToken; }
    static void SetDeviceToken(const std::string& p_token) { _deviceToken = p_token; }
    /// The language of the last registration, stored in "pref.dat"; empty before the first one.
    static const std::string& Language() { return _language; }
    static void SetLanguage(const std::string& p_language) { _language = p_language; }

    static void ResetBadgeCount();
    void RegisterForRemoteNotifications();
    static void HandleActionCMDRegistrationResult(bool p_success, const std::string& p_registrationId);
    /// Registers the device at all services that send messages; at the game server only when token or language changed.
    static void RequestPushRegistration(const std::string& p_newDeviceToken);
    static void RequestPushUnsubscribe();

private:
    static inline std::string _deviceToken;
    static inline std::string _language;

    BOOST_DESCRIBE_CLASS(PushManager, (Component), (), (), ())
};
