#pragma once
// The publisher's library: sessions, analytics events, purchases, push messages.
//
// Its answers come later, as named messages to the scene object that was given with the app key, each with one text: "_onStartSession",
// "_onStartSessionFail", "_onFireEvent" and "_onFireEventFail". The last one's text is a JSON object with "error", "contents" (the event's
// name), "others" (the event's JSON text) and "retryCount".
#include "engine/object/SceneObject.h"
#include "engine/platform/OutsideService.h"

#include <memory>
#include <string>

/// A purchase in the device's store, as the library expects it.
struct PublisherTransaction
{
    std::string m_productId;
    std::string m_transactionId;
    std::string m_originalJson;
    std::string m_signature;
    std::string m_transactionState;
    std::string m_purchaseToken;
    std::string m_developerPayload;
    std::string m_date; ///< "2026-12-24"
    std::string m_error;
};

class PublisherSdk : public OutsideService<PublisherSdk>
{
public:
    virtual ~PublisherSdk() = default;

    virtual void SetAppKey(const std::string& p_appKey, const Ref<SceneObject>& p_callback) = 0;
    virtual void StartSession(bool p_forceUI) = 0;
    virtual void RegisterDeviceToken(const std::string& p_deviceToken) = 0;
    virtual void UpdateTransaction(const PublisherTransaction& p_transaction) = 0;
    /// p_retryCount is the one from this event's last failure; 0 at first.
    virtual void FireEvent(const std::string& p_name, const std::string& p_contents, int p_retryCount) = 0;
    /// Writes into the library's own log.
    virtual void Log(const std::string& p_tag, const std::string& p_line) = 0;

    static std::shared_ptr<PublisherSdk> MakeOwn();
};

/// Stands in for the library. Log writes into the journal (ServiceCalls.h).
class LocalPublisherSdk : public PublisherSdk
{
public:
    int m_failures = 0; ///< number of following events that fail

    void SetAppKey(const std::string& p_appKey, const Ref<SceneObject>& p_callback) override;
    void StartSession(bool p_forceUI) override;
    void RegisterDeviceToken(const std::string&) override {}
    void UpdateTransaction(const PublisherTransaction&) override {}
    void FireEvent(const std::string& p_name, const std::string& p_contents, int p_retryCount) override;
    void Log(const std::string& p_tag, const std::string& p_line) override;

private:
    void Answer(const char* p_message, const std::string& p_text) const;

    Ref<SceneObject> _callback;
};
