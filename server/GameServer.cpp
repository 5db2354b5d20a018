/*
 * Answers the game's HTTP requests, from the signed batches to chat, recordings and the commands
 * of tests. The workers of Connections call Reply, several at once. Reply lets Receive log the
 * request and pick a fault that a test has ordered, then lets Answer choose the handler by method
 * and path. Handlers report a failure by throwing a Refusal, which Reply turns into the status and
 * a JSON body. The fault travels along, because it can replace the answer, delay it or cut it
 * short.
 */
#include "server/GameServer.h"

#include "engine/object/Json.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Log.h"
#include "server/Connections.h"
#include "server/Refusal.h"
#include "server/Secrets.h"

#include <boost/system/system_error.hpp>
#include <fcntl.h>
#include <fmt/format.h>
#include <stdexcept>

namespace
{
/// Takes the port of the options, or another one when that is taken and the options allow it.
std::unique_ptr<Server::Connections> Listen(const Server::ServerOptions& p_options)
{
    try
    {
        return std::make_unique<Server::Connections>(p_options.m_port);
    }
    catch (const boost::system::system_error&)
    {
        if (!p_options.m_orAnyPort)
            throw std::runtime_error(fmt::format("port {} is taken", p_options.m_port));
        // The number is known only afterwards, so the constructor asks Port() for it.
        return std::make_unique<Server::Connections>(0);
    }
}

Server::Sender SenderOf(const Server::Request& p_request)
{
    const std::string agreed = p_request.Header("X_APP_AGREED_PREMIUM");
    // Tells a header without text from one with a bad number: an empty text gives none, "25" gives
    // 25, and a text that ReadNumber rejects gives 0.
    return {p_request.Header("X_API_TOKEN"), p_request.Header("X_APP_DEVICE_ID"), p_request.Header("X_APP_REQUEST_NUMBER"),
            agreed.empty() ? std::nullopt : std::optional(ReadNumber<int>(agreed).value_or(0))};
}

std::string ErrorBody(int p_status, const std::string& p_text)
{
    return WriteJson(Value::Of({{"error", p_text}, {"code", p_status}}));
}

/// The rest of a text that begins with `p_start`; none for other texts.
std::optional<std::string> After(std::string_view p_start, const std::string& p_text)
{
    // For the start "POST /chat/", the text "POST /chat/send" gives "send". The start alone gives
    // an empty text, which still counts as a match.
    return p_text.starts_with(p_start) ? std::optional(p_text.substr(p_start.size())) : std::nullopt;
}

Server::Fault ReadFault(const Value& p_fault)
{
    Server::Fault fault;
    fault.m_request = p_fault["request"].AsText();
    fault.m_times = p_fault["times"].AsInt(1);
    fault.m_delay = p_fault["delay"].AsDouble();
    fault.m_status = p_fault["status"].AsInt();
    // Has tells an ordered empty body from no order at all. Answer sends the first and ignores the
    // second.
    if (p_fault.Has("body"))
        fault.m_body = p_fault["body"].AsText();
    if (p_fault.Has("code"))
        fault.m_item = {p_fault["item"].AsInt(-1), fault.m_request, p_fault["code"].AsInt(), p_fault["error"].AsText()};
    fault.m_late = p_fault["late"].AsDouble();
    // A negative number becomes 0, which leaves nothing of the reply. Without the limit, the cast
    // would make it huge and cut nothing.
    if (p_fault.Has("cut"))
        fault.m_cut = static_cast<std::size_t>(std::max(0, p_fault["cut"].AsInt()));
    return fault;
}
} // namespace

// Members are initialised in the order of their declaration in the class, whatever the order here.
// So _options, _content and the others that are passed on must be declared before the members that
// take them.
Server::GameServer::GameServer(ServerOptions p_options)
    : _options(std::move(p_options)), _accounts(_options.m_accounts),
      _names(std::filesystem::path(PROJECT_FOLDER) / "assets/texts/Request Setting.xml"),
      _content(std::filesystem::path(PROJECT_FOLDER) / "server/content", std::filesystem::path(PROJECT_FOLDER) / "assets/data"),
      _replays(_options.m_accounts.parent_path() / "replays"),
      _chat(_options.m_accounts.parent_path() / "chat.json", _content.m_game.m_noticeMarker, _replays, _clock),
      _batches(_accounts, _names, _content, _replays, _chat, _clock), _log(nullptr, std::fclose)
{
    if (_options.m_key.empty())
        throw std::runtime_error("the key that signs the requests is missing");
    _content.m_storeKey = _options.m_storeKey;
    if (!_options.m_log.empty())
    {
        // Appends to an existing log, and creates a new one that only its owner can read and
        // write. When open fails, fdopen gets -1 and returns null, so the one check below covers
        // both calls.
        _log.reset(fdopen(open(_options.m_log.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, S_IRUSR | S_IWUSR), "a"));
        if (!_log)
            throw std::runtime_error(fmt::format("{} can't be written", _options.m_log.string()));
    }
    _accounts.SetChecked(_options.m_testControl);
    _chat.KeepGuilds(_accounts.Table(kGuilds));
    // Gathers the recordings that accounts or the chat still mention before the others are
    // removed. This is done before Begin, while no worker can add a recording.
    std::set<std::string> replays = _accounts.Texts();
    replays.merge(_chat.SharedReplays());
    _replays.RemoveOthers(replays);
    _connections = Listen(_options);
    // Uses the port that was really taken, which isn't m_port when Listen had to choose another
    // one.
    _address = fmt::format("http://127.0.0.1:{}", _connections->Port());
    _replays.SetServer(_address);
    _accounts.Announce(_connections->Port());
    // Workers can call Reply from here on, so all that it uses must be set up above.
    _connections->Begin([this](const Request& p_request) { return Reply(p_request); });
}

Server::GameServer::~GameServer()
{
    // The destructor of Connections joins the workers, and one of them may be inside
    // _control.Wait. So the control is stopped before the members are destroyed.
    _control.Stop();
}

std::string Server::GameServer::Reply(const Request& p_request)
{
    // Declared outside the try block because the cut at the end applies to refusals and failures
    // too.
    Fault fault;
    int status = 200;
    std::string body;
    try
    {
        fault = Receive(p_request);
        body = Answer(p_request, fault);
        // Waits after the work is done, so the changes of the request are made although its reply
        // comes late. A refusal skips this wait.
        _control.Wait(fault, fault.m_late);
    }
    catch (const Refusal& refusal)
    {
        status = refusal.m_code;
        body = ErrorBody(status, refusal.what());
    }
    catch (const std::exception& error)
    {
        // Connections requires that Reply doesn't throw. The details go to the log, and the client
        // gets only a general text.
        Log::Error("{} {} failed: {}", p_request.m_method, p_request.m_path, error.what());
        status = FailureCode::ServerFailed;
        body = ErrorBody(status, "the server made a mistake");
    }
    constexpr const char* kReply = "HTTP/1.1 {} {}\r\n"
                                   "Connection: close\r\n"
                                   "Content-Length: {}\r\n"
                                   "Content-Type: {}\r\n"
                                   "REQUEST_NUMBERS: known\r\n" // lets the game repeat requests that change something
                                   "TIMESTAMP: {}\r\n\r\n{}";
    const bool isOk = status == 200, isRecording = isOk && p_request.m_path.starts_with("/replays/");
    // The length in the header is that of the whole body, so a cut reply promises more than it
    // brings. The cut counts from the status line: of a successful reply, 20 bytes leave that line
    // and "Con".
    return fmt::format(kReply, status, isOk ? "OK" : "Refused", body.size(), isRecording ? "application/octet-stream" : "application/json",
                       _clock.Now(), body)
        .substr(0, fault.m_cut.value_or(std::string::npos));
}

Server::Fault Server::GameServer::Receive(const Request& p_request)
{
    const bool isVersionCheck = p_request.m_path == "/client";
    // Other paths are neither logged nor given a fault, so a fault can't hit the very requests
    // that order or clear faults.
    if (!isVersionCheck && p_request.m_path != "/batch")
        return {};
    if (_log)
    {
        // One call, so that requests of several threads don't mix.
        const std::string text = p_request.m_head + p_request.m_body + "\n\n";
        std::fwrite(text.data(), 1, text.size(), _log.get());
        // Hands the text to the system at once, so it isn't lost in the buffer if the process ends
        // abruptly.
        std::fflush(_log.get());
    }
    if (!_options.m_testControl)
        return {};
    // A batch can hold several requests, and a fault is chosen by their names. The version check
    // has no batch and goes by the name "client".
    const Received received = {p_request, isVersionCheck ? std::vector<std::string>{"client"} : _batches.Names(p_request.m_body)};
    _control.Remember(received);
    return _control.Take(received.m_requests).value_or(Fault());
}

std::string Server::GameServer::Answer(const Request& p_request, const Fault& p_fault)
{
    // An ordered status or body comes before the signature check and the handlers, so the request
    // itself isn't carried out.
    if (p_fault.m_status != 0)
        throw Refusal(static_cast<FailureCode::Code>(p_fault.m_status), "a test asked for this");
    if (p_fault.m_body)
        return *p_fault.m_body;
    // Must come before the paths are compared: a request that was refused while it was being
    // received has no method or path yet.
    if (p_request.m_refusal != 0)
        throw Refusal(static_cast<FailureCode::Code>(p_request.m_refusal), "the request is broken, incomplete or too long");

    const std::string asked = p_request.m_method + " " + p_request.m_path;
    const std::string& body = p_request.m_body;
    if (asked == "GET /client")
    {
        // This request is signed with the word "null" in place of a body.
        CheckSignature(p_request, "null");
        return WriteJson(Value::Of({{"env", "development"}, {"api_url", _address}, {"mandatory_version", 1}, {"download_url", ""}}));
    }
    if (asked == "POST /batch")
    {
        CheckSignature(p_request, body);
        return _batches.Handle(body, SenderOf(p_request), p_fault.m_item);
    }
    if (const auto operation = After("POST /chat/", asked))
    {
        const Talker talker = _batches.FindTalker(SenderOf(p_request));
        return WriteJson(_chat.Answer(*operation, ReadJson(body).m_value, talker));
    }
    if (const auto name = After("PUT /replays/", asked))
    {
        if (!_replays.Store(*name, body))
            throw Refusal(FailureCode::Forbidden, "nobody was told to upload this");
        // An empty body, which Reply sends with status 200.
        return {};
    }
    // When there is no such recording, control goes on to the refusal at the end.
    if (const auto name = After("GET /replays/", asked))
        if (auto file = _replays.Find(*name))
            return *std::move(file);
    // Without test control, these paths are refused like unknown ones.
    if (_options.m_testControl && p_request.m_path.starts_with("/test/"))
        return AnswerTest(asked, body);
    throw Refusal(FailureCode::NotFound, "there is nothing here");
}

void Server::GameServer::CheckSignature(const Request& p_request, const std::string& p_signed) const
{
    // The digest covers the exact text that was received, so the body must be checked as it came,
    // not after parsing and writing it again.
    if (p_request.Header("X_APP_CHECKSUM") != Digest(_options.m_key + p_signed))
        throw Refusal(FailureCode::Forbidden, "the checksum is wrong");
}

std::string Server::GameServer::AnswerTest(const std::string& p_asked, const std::string& p_body)
{
    if (p_asked == "POST /test/faults")
    {
        const JsonResult fault = ReadJson(p_body);
        if (!fault)
            throw Refusal(FailureCode::BadRequest, fault.m_error);
        _control.Add(ReadFault(fault.m_value));
    }
    else if (p_asked == "DELETE /test/faults")
        _control.ClearFaults();
    else if (p_asked == "GET /test/batches")
    {
        Value batches = Value::NewList();
        for (const Received& received : _control.Batches())
            batches.Add(Value::Of({{"head", received.m_head}, {"body", received.m_body}}));
        return WriteJson(batches);
    }
    else if (p_asked == "DELETE /test/batches")
        _control.ForgetBatches();
    else if (p_asked == "POST /test/clock")
        _clock.Move(ReadJson(p_body).m_value["move"].AsLong());
    else
        throw Refusal(FailureCode::NotFound, "there is nothing here");
    // Commands that return no data end here with an empty body.
    return {};
}
