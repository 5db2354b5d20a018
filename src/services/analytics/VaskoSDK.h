#pragma once
// The game's access to the publisher's library (PublisherSdk.h). Writes each call into the library's log, and passes the answers to the
// registered callbacks.
//
// The component receives the answers. It belongs to the first scene, so that it is awake before anything is sent.
#include "engine/object/Component.h"

#include <string>
#include <vector>

struct PublisherTransaction;

/// Functions that receive an answer. While they run, they may add or remove others.
template <class... Args>
class SdkCallbacks
{
public:
    using Callback = void (*)(Args...);

    void Add(Callback p_callback) { _callbacks.push_back(p_callback); }
    void Remove(Callback p_callback) { std::erase(_callbacks, p_callback); }
    void Call(Args... p_answer) const
    {
        const auto callbacks = _callbacks;
        for (const Callback callback : callbacks)
            callback(p_answer...);
    }

private:
    std::vector<Callback> _callbacks;
};

class VaskoSDK : public Component
{
public:
    static inline SdkCallbacks<const std::string&> handlerStartSession;
    static inline SdkCallbacks<int> handlerStartSessionFail; ///< always called with 0
    static inline SdkCallbacks<> handlerFireEvent;           ///< an event was accepted
    /// An error code, the event's name and its JSON text, and the library's count of the attempts.
    static inline SdkCallbacks<int, const std::string&, const std::string&, int> handlerFireEventFail;

    void Awake() override;

    static void setAppKey(const std::string& p_appKey);
    static void startSession(bool p_forceUI);
    static void registerDeviceToken(const std::string& p_deviceToken);
    static void updateTransactionAndroid(const PublisherTransaction& p_transaction);
    static void fireEvent(const std::string& p_name, const std::string& p_contents);
    /// Sends a failed event again, with the retry count of its failure.
    static void fireEvent(const std::string& p_name, const std::string& p_contents, int p_retryCount);
    static void log(const std::string& p_message);

    // --- Messages of the library to this object ---
    void _onStartSession(const std::string& p_message);
    void _onStartSessionFail(const std::string& p_message);
    void _onFireEvent(const std::string& p_message);
    void _onFireEventFail(const std::string& p_message);

private:
    static inline Ref<SceneObject> _callback;

    BOOST_DESCRIBE_CLASS(VaskoSDK, (Component), (_onStartSession, _onStartSessionFail, _onFireEvent, _onFireEventFail), (), ())
};
