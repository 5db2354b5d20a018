/*
 * Tells the server which device gets the player's push messages. A login resets the badge and asks
 * the push service for a registration, whose callback leads to RequestPushRegistration or, on
 * failure, to RequestPushUnsubscribe. Both rely on _deviceToken, the last token reported to the
 * server, to name the entry to remove. Events are handed to BatchEvent first, and BatchSend
 * follows once they are complete.
 */
#include "services/PushManager.h"

#include "core/language/LanguageManager.h"
#include "engine/object/World.h"
#include "engine/platform/PushService.h"
#include "net/RequestManager.h"
#include "services/SupportDeskManager.h"
#include "services/analytics/VaskoSDK.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <boost/algorithm/string/case_conv.hpp>

using Quorvel::RequestManager;

void PushManager::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}

void PushManager::Start()
{
    NotificationSystem::Subscribe(this);
}

void PushManager::HandleEvent(const UserLoginEvent&)
{
    ResetBadgeCount();
    RegisterForRemoteNotifications();
}

void PushManager::ResetBadgeCount()
{
    RequestManager::BatchEvent("push_device_badge", Value::Of({{"badge", 0}}));
    RequestManager::BatchSend();
}

void PushManager::RegisterForRemoteNotifications()
{
    // The callback checks its Ref first, because this component may be gone when the result comes.
    PushService::Current().Register(
        [self = Ref(this)](bool p_success, const std::string& p_registrationId)
        {
            if (self)
                HandleActionCMDRegistrationResult(p_success, p_registrationId);
        });
}

void PushManager::HandleActionCMDRegistrationResult(bool p_success, const std::string& p_registrationId)
{
    if (p_success)
        RequestPushRegistration(p_registrationId);
    else
        RequestPushUnsubscribe();
}

void PushManager::RequestPushRegistration(const std::string& p_newDeviceToken)
{
    VaskoSDK::registerDeviceToken(p_newDeviceToken);
    SupportDeskManager::RegisterDeviceToken(p_newDeviceToken);
    const std::string language = Quorvel::LanguageManager::LanguageName();
    // The SDK and the support desk get the token each time, the server only when the token or the
    // language differs. A new language alone removes the same token and adds it again.
    if (p_newDeviceToken == _deviceToken && language == _language)
        return;
    _language = language;
    // While the session starts over, the player's preferences aren't loaded yet, and saving would overwrite them.
    if (Session::UserCurrent()->LoginState() == LoginStatus::IsLogged)
        Session::UserCurrent()->SaveUserPref();
    // Has to come before the field is overwritten, since it names the old token. At the first
    // registration the field is empty and there is nothing to remove.
    if (!_deviceToken.empty())
        RequestManager::BatchEvent("push_device_remove", Value::Of({{"device_token", _deviceToken}}));
    _deviceToken = p_newDeviceToken;
    RequestManager::BatchEvent("push_device_add", Value::Of({{"language", boost::algorithm::to_lower_copy(language)},
                                                             {"device_token", p_newDeviceToken},
                                                             {"device_type", "android"}}));
    RequestManager::BatchSend();
}

void PushManager::RequestPushUnsubscribe()
{
    // Without a known token, a default Value is sent instead of an empty text.
    RequestManager::BatchEvent("push_device_remove", Value::Of({{"device_token", _deviceToken.empty() ? Value() : _deviceToken}}));
    RequestManager::BatchSend();
    // Once it is empty, the next successful registration is reported again, even if it brings the
    // same token and language.
    _deviceToken.clear();
}
