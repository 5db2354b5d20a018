#include "server/GameServer.h"

#include "engine/object/Json.h"
#include "engine/object/NumberText.h"
#include "server/Connection.h"
#include "server/Refusal.h"
#include "server/Secrets.h"
#include "server/WaitingRoom.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <stdexcept>

namespace
{
constexpr std::size_t kLongestBody = Server::IncomingRequest::kLongestBody;
constexpr const char* kLoopback = "127.0.0.1";
constexpr const char* kJson = "application/json";

thread_local Server::Connection* connection = nullptr; ///< connection of the request that this thread answers

void Refuse(httplib::Response& p_reply, int p_status, const std::string& p_text)
{
    p_reply.status = p_status;
    p_reply.set_content(WriteJson(Value::Of({{"error", p_text}, {"code", p_status}})), kJson);
}

/// Reads and unpacks a body. Refuses multipart forms, and bodies that are too long or incomplete.
std::string Body(const httplib::Request& p_request, const httplib::ContentReader& p_reader)
{
    if (p_request.is_multipart_form_data())
        throw Server::Refusal(FailureCode::BadRequest, "nobody reads forms here");
    std::string body;
    const bool isWhole = p_reader(
        [&](const char* p_bytes, std::size_t p_size)
        {
            body.append(p_bytes, p_size);
            return body.size() <= kLongestBody;
        });
    if (body.size() > kLongestBody || std::strtoull(p_request.get_header_value("Content-Length").c_str(), nullptr, 10) > kLongestBody)
        throw Server::Refusal(FailureCode::TooLong, "the body is too long");
    if (!isWhole)
        throw Server::Refusal(FailureCode::BadRequest, "the body ends too early");
    return body;
}

/// A handler for requests with a body. The library alone would unpack all of it before its length is checked.
template <class Answer>
httplib::Server::HandlerWithContentReader WithBody(Answer p_answer)
{
    return [p_answer](const httplib::Request& p_request, httplib::Response& p_reply, const httplib::ContentReader& p_reader)
    {
        try
        {
            p_answer(p_request, Body(p_request, p_reader), p_reply);
        }
        catch (const Server::Refusal& refusal)
        {
            Refuse(p_reply, refusal.m_code, refusal.what());
        }
    };
}

Server::Sender SenderOf(const httplib::Request& p_request)
{
    const std::string agreed = p_request.get_header_value("X_APP_AGREED_PREMIUM");
    return {p_request.get_header_value("X_API_TOKEN"), p_request.get_header_value("X_APP_DEVICE_ID"),
            p_request.get_header_value("X_APP_REQUEST_NUMBER"),
            agreed.empty() ? std::nullopt : std::optional(ReadNumber<int>(agreed).value_or(0))};
}

Server::Fault ReadFault(const Value& p_fault)
{
    Server::Fault fault;
    fault.m_request = p_fault["request"].AsText();
    fault.m_times = p_fault["times"].AsInt(1);
    fault.m_delay = p_fault["delay"].AsDouble();
    fault.m_status = p_fault["status"].AsInt();
    if (p_fault.Has("body"))
        fault.m_body = p_fault["body"].AsText();
    if (p_fault.Has("code"))
        fault.m_item = {p_fault["item"].AsInt(-1), fault.m_request, p_fault["code"].AsInt(), p_fault["error"].AsText()};
    fault.m_late = p_fault["late"].AsDouble();
    if (p_fault.Has("cut"))
        fault.m_cut = static_cast<std::size_t>(std::max(0, p_fault["cut"].AsInt()));
    return fault;
}
} // namespace

/// The library's server with our own connections and workers: a request takes a worker only after it was received.
class Server::GameServer::Http : public HttpServer
{
public:
    Http()
    {
        new_task_queue = [] { return new AtOnce; };
    }
    ~Http() override
    {
        _arrivals.reset();
        _workers.shutdown();
    }

    /// Call it once the port is bound. By itself, the library allows five connection attempts at once, and lets others wait for seconds.
    void LetManyConnect() const { ::listen(svr_sock_, SOMAXCONN); }

    std::atomic<bool> m_isStopping = false;

private:
    bool process_and_close_socket(socket_t p_socket) override
    {
        _arrivals->Add(p_socket);
        return true;
    }
    void Serve(socket_t p_socket, std::string p_request)
    {
        Connection current(p_socket, std::move(p_request), m_isStopping);
        if (m_isStopping)
            return;
        connection = &current;
        Process(current);
        connection = nullptr;
    }

    static constexpr std::size_t kWorkers = 32; // many, because they mostly wait: for slow clients, or for each other
    httplib::ThreadPool _workers{kWorkers};
    std::optional<WaitingRoom> _arrivals{[this](int p_socket, std::string p_request) {
        _workers.enqueue([this, p_socket, request = std::move(p_request)]() mutable { Serve(p_socket, std::move(request)); });
    }};
};

Server::GameServer::GameServer(ServerOptions p_options)
    : _options(std::move(p_options)), _accounts(_options.m_accounts),
      _names(std::filesystem::path(PROJECT_FOLDER) / "assets/texts/Request Setting.xml"),
      _content(std::filesystem::path(PROJECT_FOLDER) / "server/content", std::filesystem::path(PROJECT_FOLDER) / "assets/data"),
      _replays(_options.m_accounts.parent_path() / "replays"),
      _chat(_options.m_accounts.parent_path() / "chat.json", _content.m_game.m_noticeMarker, _replays, _clock),
      _batches(_accounts, _names, _content, _replays, _chat, _clock), _log(nullptr, std::fclose), _http(std::make_unique<Http>())
{
    if (_options.m_key.empty())
        throw std::runtime_error("the key that signs the requests is missing");
    _content.m_storeKey = _options.m_storeKey;
    if (!_options.m_log.empty())
    {
        _log.reset(fdopen(open(_options.m_log.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, S_IRUSR | S_IWUSR), "a"));
        if (!_log)
            throw std::runtime_error(fmt::format("{} can't be written", _options.m_log.string()));
    }
    _accounts.SetChecked(_options.m_testControl);
    _chat.KeepGuilds(_accounts.Table(kGuilds));
    std::set<std::string> replays = _accounts.Texts();
    replays.merge(_chat.SharedReplays());
    _replays.RemoveOthers(replays);
    // Replaces the library's options, which would let two servers share a port.
    _http->set_socket_options(
        [](socket_t p_socket)
        {
            const int yes = 1;
            setsockopt(p_socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
    _http->set_tcp_nodelay(true);
    _http->set_payload_max_length(kLongestBody);
    AddRoutes();
    if (_options.m_testControl)
        AddTestRoutes();
    RefuseOtherBodies();

    int port = _options.m_port;
    if (port == 0 || !_http->bind_to_port(kLoopback, port))
        port = port == 0 || _options.m_orAnyPort ? _http->bind_to_any_port(kLoopback) : -1;
    if (port < 0)
        throw std::runtime_error(fmt::format("port {} is taken", _options.m_port));
    _http->LetManyConnect();
    _address = fmt::format("http://{}:{}", kLoopback, port);
    _replays.SetServer(_address);
    _accounts.Announce(port);
    _thread = std::thread([this] { _http->listen_after_bind(); });
    // A stop before the library runs would have no effect.
    while (!_http->is_running())
        std::this_thread::yield();
}

Server::GameServer::~GameServer()
{
    _http->m_isStopping = true;
    _control.Stop();
    _http->stop();
    _thread.join();
}

void Server::GameServer::AddRoutes()
{
    _http->Get("/client", [this](const httplib::Request& p_request, httplib::Response& p_reply) { Answer(p_request, "", p_reply); });
    _http->Post("/batch", WithBody([this](const httplib::Request& p_request, const std::string& p_body, httplib::Response& p_reply)
                                   { Answer(p_request, p_body, p_reply); }));
    _http->Post("/chat/([a-z]+)", WithBody(
                                      [this](const httplib::Request& p_request, const std::string& p_body, httplib::Response& p_reply)
                                      {
                                          const Talker talker = _batches.FindTalker(SenderOf(p_request));
                                          const Value answer = _chat.Answer(p_request.matches[1].str(), ReadJson(p_body).m_value, talker);
                                          p_reply.set_content(WriteJson(answer), kJson);
                                      }));
    _http->Put("/replays/([A-Z0-9]+)", WithBody(
                                           [this](const httplib::Request& p_request, const std::string& p_body, httplib::Response&)
                                           {
                                               if (!_replays.Store(p_request.matches[1], p_body))
                                                   throw Refusal(FailureCode::Forbidden, "nobody was told to upload this");
                                           }));
    _http->Get("/replays/([A-Z0-9]+)",
               [this](const httplib::Request& p_request, httplib::Response& p_reply)
               {
                   if (const auto file = _replays.Find(p_request.matches[1]))
                       p_reply.set_content(*file, "application/octet-stream");
                   else
                       Refuse(p_reply, FailureCode::NotFound, "there is no such replay");
               });
    _http->set_error_handler(
        [](const httplib::Request&, httplib::Response& p_reply)
        {
            if (p_reply.body.empty())
                Refuse(p_reply, p_reply.status, "the request can't be answered");
        });
    _http->set_post_routing_handler(
        [this](const httplib::Request&, httplib::Response& p_reply)
        {
            p_reply.set_header("TIMESTAMP", std::to_string(_clock.Now()));
            p_reply.set_header("REQUEST_NUMBERS", "known"); // lets the game repeat requests that change something
        });
}

/// Refuses requests to unknown addresses without reading their bodies.
void Server::GameServer::RefuseOtherBodies()
{
    const auto refuse = [](const httplib::Request&, httplib::Response& p_reply, const httplib::ContentReader&)
    { Refuse(p_reply, FailureCode::NotFound, "there is nothing here"); };
    _http->Post(".*", refuse);
    _http->Put(".*", refuse);
    _http->Patch(".*", refuse);
    _http->Delete(".*", refuse);
    _http->set_pre_routing_handler(
        [](const httplib::Request& p_request, httplib::Response& p_reply)
        {
            // The library has no routes for the method PRI, but would read the body of such a request.
            if (p_request.method != "PRI")
                return httplib::Server::HandlerResponse::Unhandled;
            Refuse(p_reply, FailureCode::NotFound, "there is nothing here");
            return httplib::Server::HandlerResponse::Handled;
        });
}

void Server::GameServer::Answer(const httplib::Request& p_request, const std::string& p_body, httplib::Response& p_reply)
{
    const bool isVersionCheck = p_request.method == "GET";
    const Received received = {connection->Head(), p_body, isVersionCheck ? std::vector<std::string>{"client"} : _batches.Names(p_body)};
    Log(received);
    std::optional<Fault> fault;
    if (_options.m_testControl)
    {
        _control.Remember(received);
        fault = _control.Take(received.m_requests);
    }
    if (fault && fault->m_cut)
        connection->CutAfter(*fault->m_cut);
    if (fault && fault->m_status != 0)
        return Refuse(p_reply, fault->m_status, "a test asked for this");
    if (fault && fault->m_body)
        return p_reply.set_content(*fault->m_body, kJson);

    // A request without a body is signed over the text "null".
    if (p_request.get_header_value("X_APP_CHECKSUM") != Digest(_options.m_key + (isVersionCheck ? "null" : p_body)))
        return Refuse(p_reply, FailureCode::Forbidden, "the checksum is wrong");
    p_reply.set_content(
        isVersionCheck ? AnswerVersionCheck() : _batches.Handle(p_body, SenderOf(p_request), fault ? fault->m_item : std::nullopt), kJson);
    if (fault)
        _control.Wait(*fault, fault->m_late);
}

std::string Server::GameServer::AnswerVersionCheck() const
{
    return WriteJson(Value::Of({{"env", "development"}, {"api_url", _address}, {"mandatory_version", 1}, {"download_url", ""}}));
}

void Server::GameServer::Log(const Received& p_received)
{
    if (!_log)
        return;
    // One call, so that requests of several threads don't mix.
    const std::string text = p_received.m_head + p_received.m_body + "\n\n";
    std::fwrite(text.data(), 1, text.size(), _log.get());
    std::fflush(_log.get());
}

void Server::GameServer::AddTestRoutes()
{
    _http->Post("/test/faults", WithBody(
                                    [this](const httplib::Request&, const std::string& p_body, httplib::Response&)
                                    {
                                        const JsonResult fault = ReadJson(p_body);
                                        if (!fault)
                                            throw Refusal(FailureCode::BadRequest, fault.m_error);
                                        _control.Add(ReadFault(fault.m_value));
                                    }));
    _http->Delete("/test/faults",
                  [this](const httplib::Request&, httplib::Response&, const httplib::ContentReader&) { _control.ClearFaults(); });
    _http->Get("/test/batches",
               [this](const httplib::Request&, httplib::Response& p_reply)
               {
                   Value batches = Value::NewList();
                   for (const Received& received : _control.Batches())
                       batches.Add(Value::Of({{"head", received.m_head}, {"body", received.m_body}}));
                   p_reply.set_content(WriteJson(batches), kJson);
               });
    _http->Delete("/test/batches",
                  [this](const httplib::Request&, httplib::Response&, const httplib::ContentReader&) { _control.ForgetBatches(); });
    _http->Post("/test/clock", WithBody([this](const httplib::Request&, const std::string& p_body, httplib::Response&)
                                        { _clock.Move(ReadJson(p_body).m_value["move"].AsLong()); }));
}
