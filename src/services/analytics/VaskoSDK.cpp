/*
 * Stands between the game and the publisher's library in both directions. The static calls write a
 * log line and go on to PublisherSdk; the answers arrive as text at the _on methods of the
 * component, which unpack them and call the registered handlers. Both directions meet in a failed
 * event: its handler may call fireEvent with the retry count that came with the failure.
 */
#include "services/analytics/VaskoSDK.h"

#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/platform/PublisherSdk.h"

void VaskoSDK::Awake()
{
    // Must run before setAppKey, which hands this object to the library as the receiver of the
    // answers.
    _callback = Owner();
    log("[Android] Initialized.");
}

// --- Calls. Never log the key, the device's token or a receipt ---

void VaskoSDK::setAppKey(const std::string& p_appKey)
{
    log("[Android] setAppKey");
    PublisherSdk::Current().SetAppKey(p_appKey, _callback);
}

void VaskoSDK::startSession(bool p_forceUI)
{
    log(std::string("[Android] startSession: ") + (p_forceUI ? "True" : "False"));
    PublisherSdk::Current().StartSession(p_forceUI);
}

void VaskoSDK::registerDeviceToken(const std::string& p_deviceToken)
{
    log("[Android] registerDeviceToken");
    PublisherSdk::Current().RegisterDeviceToken(p_deviceToken);
}

void VaskoSDK::updateTransactionAndroid(const PublisherTransaction& p_transaction)
{
    // Names the product and the transaction alone, to keep the receipt out of the log.
    log("[Android] updateTransactionAndroid: " + p_transaction.m_productId + "/" + p_transaction.m_transactionId);
    PublisherSdk::Current().UpdateTransaction(p_transaction);
}

void VaskoSDK::fireEvent(const std::string& p_name, const std::string& p_contents)
{
    log("[Android] fireEvent: " + p_name + " contents: " + p_contents);
    // A first attempt starts with the count 0; a repeated one uses the overload with p_retryCount.
    PublisherSdk::Current().FireEvent(p_name, p_contents, 0);
}

void VaskoSDK::fireEvent(const std::string& p_name, const std::string& p_contents, int p_retryCount)
{
    log("[Android] fireEvent: " + p_name + " contents: " + p_contents + " retryCount: " + std::to_string(p_retryCount));
    PublisherSdk::Current().FireEvent(p_name, p_contents, p_retryCount);
}

void VaskoSDK::log(const std::string& p_message)
{
    PublisherSdk::Current().Log("VaskoSDK", p_message);
}

// --- Answers ---

void VaskoSDK::_onStartSession(const std::string& p_message)
{
    log("[Android] onStartSession");
    handlerStartSession.Call(p_message);
}

void VaskoSDK::_onStartSessionFail(const std::string&)
{
    log("[Android] onStartSessionFail");
    // The library's message is dropped, so a handler can't learn the reason from the 0.
    handlerStartSessionFail.Call(0);
}

void VaskoSDK::_onFireEvent(const std::string&)
{
    log("[Android] onFireEvent");
    handlerFireEvent.Call();
}

void VaskoSDK::_onFireEventFail(const std::string& p_message)
{
    // The message is a JSON object with the error, the retry count and the event itself. The
    // event's name and JSON text come back in it, so nothing has to be remembered here between
    // sending and failing.
    const Value failure = ReadJson(p_message).m_value;
    const int retryCount = Reading::Integer(failure, "retryCount");
    log("[Android] onFireEventFail: " + std::to_string(retryCount));
    handlerFireEventFail.Call(Reading::Integer(failure, "error"), failure["contents"].AsText(), failure["others"].AsText(), retryCount);
}
