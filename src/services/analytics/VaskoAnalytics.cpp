/*
 * Sends named events to the publisher's service through VaskoSDK. Init registers the callbacks for
 * the answers, sets the key and starts a session; FireEvent packs its arguments into one JSON
 * text; a failure comes back to onFireEventFail, which may send the same event again.
 */
#include "services/analytics/VaskoAnalytics.h"

#include "engine/object/Json.h"
#include "engine/platform/Settings.h"
#include "net/RequestManager.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/VaskoSDK.h"
#include "session/GlobalDataManager.h"

void VaskoAnalytics::Init()
{
    // An empty _currentAppKey marks the first call. Without this test a second Init would add the
    // callbacks again, and one failure would send the event twice.
    if (!_currentAppKey)
    {
        VaskoSDK::handlerStartSession.Add(&onStartSession);
        VaskoSDK::handlerStartSessionFail.Add(&onStartSessionFailed);
        VaskoSDK::handlerFireEvent.Add(&onFireEvent);
        VaskoSDK::handlerFireEventFail.Add(&onFireEventFail);
    }
    // Chosen anew on each call, so that Init after a change of server takes that server's key.
    _currentAppKey = AppKey();
    VaskoSDK::setAppKey(*_currentAppKey);
    VaskoSDK::startSession(false);
}

std::string VaskoAnalytics::AppKey()
{
    using Quorvel::RequestManager;
    return Settings::Text(RequestManager::Server() == Quorvel::ServerType::Prod ? "publisherKeyProduction" : "publisherKeyTest");
}

void VaskoAnalytics::FireEvent(const std::string& p_eventName, const std::optional<std::string>& p_value,
                               const std::optional<std::string>& p_label, const Parameters& p_params)
{
    const GlobalData& data = GlobalDataManager::Data();
    Value contents =
        Value::Of({{"version", data.m_version + "_" + std::to_string(data.m_buildVersion)}, {"user_id", TrackingAnalytics::PlayerId()}});
    // An absent value or label gets no entry in the JSON, while an empty text does.
    if (p_value)
        contents.Set("value", *p_value);
    if (p_label)
        contents.Set("label", *p_label);
    for (const auto& [name, text] : p_params)
        contents.Set(name, text);
    VaskoSDK::fireEvent(p_eventName, WriteJson(contents));
}

// p_contents holds the event's name and p_others its JSON text, the order that fireEvent expects.
// The count is handed back as received: 2 is sent again, 3 is dropped.
void VaskoAnalytics::onFireEventFail(int, const std::string& p_contents, const std::string& p_others, int p_retryCount)
{
    constexpr int kMostRetries = 2;
    if (p_retryCount <= kMostRetries)
        VaskoSDK::fireEvent(p_contents, p_others, p_retryCount);
}
