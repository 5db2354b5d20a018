#pragma once
// Sends the catalogue's requests to the game server. Code queues named requests and sends them as one signed batch:
//
//     RequestManager::BatchEvent("heroes_buy", Value::Of({{"name_key", hero}}), handler);
//     RequestManager::BatchSend();
//
// Any number of batches may be under way. When the network loses a batch or its reply, the HTTP client sends the batch again. The game's
// own server recognises it by its number and carries it out only once. While KnowsNumbers is false, only batches that change nothing are
// sent again. A handler gets a failure when all tries have failed, or when the server refuses. Handlers are called in a later frame, or
// while FinishRequests waits (see RequestHandler for what they must expect).
//
// Stands in the first scene and lives for the whole run. Never log bodies, headers or tokens.
#include "engine/object/Component.h"
#include "engine/platform/HttpClient.h"
#include "net/ParseManager.h"
#include "net/RequestConfigurationSetting.h"

#include <boost/describe/enum.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Quorvel
{
enum class ServerType
{
    Dev = 0,
    Staging = 1,
    Prod = 2,
    Undefined = 3 ///< not known yet
};
BOOST_DESCRIBE_ENUM(ServerType, Dev, Staging, Prod, Undefined)

/// The address or the type of the server has changed: the game has to start again.
struct RequestServerUpdateEvent
{
};
/// The server's stored URL and type were loaded.
struct EnvironnementConfigUpdatedEvent
{
};

class RequestManager : public Component
{
public:
    /// Where the version check asks which server to use. The command line can name another address.
    static inline std::string m_versionCheckUrl = "http://127.0.0.1:8080";

    void Awake() override;
    void Start() override;

    /// Creates the component when there is none.
    static RequestManager& Instance();

    // --- Requests. A request that isn't in the catalogue is dropped, and its handler is never called ---
    /// Queues a request with "now", the server's time, added to its data. If a batch contains a name several times, the last handler
    /// gets all these replies, even when it is empty.
    static void BatchEvent(std::string_view p_name, Value p_data = {}, RequestHandler p_handler = {});
    /// Sends the queue, even when it is empty.
    static void BatchSend();
    /// Sets the premium currency that the player has just agreed to pay for missing resources or to end a wait. The server gets it as a
    /// limit, because its balance may lack a harvest that the player has already seen, and its clock differs.
    static void SetAgreedPremium(int p_premium) { Instance()._agreedPremium = p_premium; }
    /// Sends one request alone to another address, for the version check.
    static void SendRequest(const std::string& p_url, std::string_view p_name, const Value& p_data, RequestHandler p_handler);
    /// Sends one request at once: a GET with the whole queue, any other alone.
    static void SendEvent(std::string_view p_name, Value p_data = {}, RequestHandler p_handler = {});
    /// Gives up all sends under way: none of their handlers is called. What is queued stays queued.
    static void CancelAllRequests();
    /// Like CancelAllRequests, but the sends go on, so that the server still receives them.
    static void IgnoreReplies();
    /// Waits for all replies, at most `p_seconds`. Their handlers run meanwhile.
    static void FinishRequests(double p_seconds);
    /// Whether FinishRequests is waiting. Then a failure must not start the session over.
    static bool IsFinishing() { return _isFinishing; }

    /// Identifies the signed-in player to the server; empty when signed out.
    const std::string& Token() const { return _token; }
    void SetToken(std::string p_token) { _token = std::move(p_token); }
    static const RequestConfiguration& GetConfiguration() { return Instance()._setting->m_currentrequestConfiguration; }
    const std::string& SettingName() const { return _setting->m_currentrequestConfiguration.m_settingName; }
    /// The id by which the server knows this device.
    static const std::string& AdvertisingID();

    // --- The server. Its URL and type are kept in "serv.dat" ---
    static const std::string& Url() { return Instance()._url; } ///< empty until it is known
    /// Whether the server recognises repeated requests by their numbers; false before its first reply. Only the game's own server does;
    /// others may lack some requests.
    static bool KnowsNumbers(std::string_view p_url = Url());
    static ServerType Server() { return _server; }
    static void SetServer(ServerType p_server) { _server = p_server; }
    /// The server's name for display; empty for the public server, or before the version check.
    static const std::string& EnvironmentName() { return _environmentName; }
    /// Sets EnvironmentName from the "env" of the version check's reply.
    static void SetEnvironmentName(std::string_view p_environment);
    /// Stores the server's URL and type. If others were known, publishes a RequestServerUpdateEvent and returns true.
    bool SetApiUrl(const std::string& p_url, ServerType p_server);
    void SaveLocal() const;
    /// Loads the server's stored URL and type, and announces them. When one of them is missing, returns false, and the type is Undefined.
    static bool LoadLocal();

private:
    struct Send
    {
        std::vector<std::string> m_names;
        RequestHandlers m_handlers;
        bool m_isBatch = false;
        bool m_spendsPremium = false; ///< to an amount that the player has agreed to
    };

    Routine Initialize();
    const RequestEvent* FindRequest(std::string_view p_name) const;
    std::string PathOf(const RequestEvent& p_request) const;
    /// `p_text` is always part of the signature, but a GET doesn't send it.
    void Transmit(std::string_view p_method, const std::string& p_url, const std::string& p_text, Send p_send);
    std::vector<std::pair<std::string, std::string>> GetHeadersForRequests(const std::string& p_text) const;
    static std::string CreateChecksumForRequests(const std::string& p_text);
    void ParseResponse(const HttpReply& p_reply, const Send& p_send) const;

    static inline Ref<RequestManager> _instance;
    static inline ServerType _server = ServerType::Undefined;
    static inline std::string _environmentName;
    static inline bool _isFinishing = false;

    Value _arrayEvent = Value::NewList(); ///< the queue
    std::vector<std::string> _arrayMethodName;
    RequestHandlers _dicListener;
    ParseManager _parseManager;
    std::shared_ptr<RequestConfigurationSetting> _setting;
    std::string _url;
    std::string _numberingServer; ///< the last server that knows request numbers, like "http://127.0.0.1:8080"
    std::string _token;
    std::string _advertisingID;
    int _agreedPremium = 0; ///< 0 before the first agreement

    BOOST_DESCRIBE_CLASS(RequestManager, (Component), (), (), ())
};
} // namespace Quorvel
