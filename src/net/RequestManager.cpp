/*
 * Carries the catalogue's requests from the game to the server and hands the replies to the
 * parsers. BatchEvent fills three members side by side: the queued entries, their names and their
 * handlers. BatchSend empties all three into one Send for Transmit, while SendRequest and some
 * calls of SendEvent build a Send of their own. Transmit adds headers, signature and number, and
 * its callback runs ParseResponse inside Transit::Read, so that parsers can ask whether the reply
 * is still current. Awake has to run before any of this, because it loads the catalogue in which
 * names are looked up.
 */
#include "net/RequestManager.h"

#include "core/event/NotificationSystem.h"
#include "core/storage/CryptoSystem.h"
#include "core/storage/LocalFile.h"
#include "core/storage/PathManager.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/Json.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Device.h"
#include "engine/platform/InstallationId.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"
#include "net/FailureCode.h"
#include "net/Transit.h"
#include "session/GlobalDataManager.h"

#include <algorithm>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/split.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>
#include <fmt/ranges.h>
#include <openssl/sha.h>
#include <random>

namespace Quorvel
{
namespace
{
// Lies above every number that FindStatus can return (at most 999), so it can't be confused with a
// real status.
constexpr int kNoStatus = 1000;

/// Replaces every character except ASCII letters, digits and `p_allowed` by a blank, and trims the text.
std::string Plain(const std::string& p_text, std::string_view p_allowed)
{
    std::string plain;
    for (const char each : p_text)
    {
        const bool isLetterOrDigit = (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z') || (each >= '0' && each <= '9');
        // With ", " allowed, "Tab_7 (é)" becomes "Tab 7": the underscore turns into a blank, and
        // the blanks left by "(é)" are trimmed from the end.
        if ((each & 0xC0) != 0x80) // a character of several bytes counts once, at its first byte
            plain += isLetterOrDigit || p_allowed.find(each) != std::string_view::npos ? each : ' ';
    }
    boost::algorithm::trim_if(plain, boost::algorithm::is_any_of(" "));
    return plain;
}

// Blanks around a name and empty names don't count: "a, b,," gives "a" and "b", and an empty text
// gives an empty list.
std::vector<std::string> SplitNames(std::string_view p_names)
{
    std::vector<std::string> names;
    boost::algorithm::split(names, p_names, boost::algorithm::is_any_of(","));
    for (std::string& name : names)
        boost::algorithm::trim_if(name, boost::algorithm::is_any_of(" "));
    std::erase(names, "");
    return names;
}

/// The number formed by the first three successive digits.
std::optional<int> FindStatus(std::string_view p_text)
{
    const auto isDigit = [](char p_each) { return p_each >= '0' && p_each <= '9'; };
    // Adding to i instead of subtracting from the size keeps texts shorter than three characters
    // from wrapping around. In "HTTP/1.1 200 OK" the version has no three digits in a row, so the
    // result is 200.
    for (std::size_t i = 0; i + 3 <= p_text.size(); ++i)
        if (std::all_of(&p_text[i], &p_text[i] + 3, isDigit))
            return (p_text[i] - '0') * 100 + (p_text[i + 1] - '0') * 10 + (p_text[i + 2] - '0');
    return std::nullopt;
}

// The status line counts first. The error text is asked only when that line is absent or has no
// three-digit number.
int StatusOf(const HttpReply& p_reply)
{
    const auto line = p_reply.m_headers.find("STATUS");
    if (const auto status = line == p_reply.m_headers.end() ? std::nullopt : FindStatus(line->second))
        return *status;
    // Only the first three characters count, so a number further on in the message isn't taken for
    // a status: "404 Not Found" gives 404, "Timeout after 300 s" gives kNoStatus. The view points
    // into a temporary string, which lives until this statement ends.
    return FindStatus(std::string_view(p_reply.m_error.value_or("")).substr(0, 3)).value_or(kNoStatus);
}

/// The number of the next request. It lets the server recognise repetitions, and the newer of two saves. The first digits are random for
/// each run of the game, so nobody can guess them; the last ones count the requests.
std::string NextNumber()
{
    static const std::string run = RandomId().substr(0, 20);
    static std::uint64_t count = 0;
    // The count is padded to twelve hexadecimal digits, so the first request of a run ends in
    // 000000000001, and later numbers of the same run also compare as greater when compared as
    // text.
    return fmt::format("{}{:012x}", run, ++count);
}

/// The server's part of an address, like "http://127.0.0.1:8080".
std::string_view ServerOf(std::string_view p_url)
{
    const auto host = p_url.find("//");
    return p_url.substr(0, p_url.find('/', host == std::string_view::npos ? 0 : host + 2));
}

// Called for failed replies too, since they can carry the time as well. A missing, unreadable or
// negative time leaves the previous offset in force.
void FollowServerClock(const HttpReply& p_reply)
{
    const auto header = p_reply.m_headers.find("TIMESTAMP");
    if (header == p_reply.m_headers.end())
        return;
    // The offset is the device's time minus the server's: 1000 here and 940 there give 60.
    if (const auto time = ReadNumber<int>(header->second); time && *time >= 0)
        Utils::m_timestampOffset = Utils::Timestamp(false) - *time;
}

// Four groups of four digits follow the prefix, and eight more digits lengthen the last group to
// twelve. That gives 36 characters grouped 8-4-4-4-12, the shape of a UUID.
std::string MakeDeviceId()
{
    std::random_device device;
    std::uniform_int_distribution<int> group(0, 9999);
    const auto next = [&] { return group(device); };
    std::string id = "NOADVEID";
    for (int i = 0; i < 4; ++i)
        id += fmt::format("-{:04}", next());
    return id + fmt::format("{:04}{:04}", next(), next());
}
} // namespace

void RequestManager::Awake()
{
    // A second component, for example after the first scene is loaded again, removes its own
    // object, so the queue, the token and the sends of the first one go on undisturbed.
    if (_instance)
    {
        Destroy(&Owner());
        return;
    }
    _instance = this;
    World::Current().KeepAcrossScenes(Owner());
    _setting = Assets::Load<RequestConfigurationSetting>("Request Setting");
    // The setting must not stay null: FindRequest, PathOf and GetConfiguration use it without a
    // test.
    if (!_setting)
        _setting = std::make_shared<RequestConfigurationSetting>();
    if (const auto catalogue = Assets::ReadText(Assets::Folder() / "texts" / "Request Setting.xml"))
        _setting->ImportXML(*catalogue);
}

void RequestManager::Start()
{
    StartRoutine(Initialize());
}

Routine RequestManager::Initialize()
{
    // LoadLocal builds its file name from PersistentDataPath, so it has to wait until the
    // PathManager is ready.
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    LoadLocal();
    _parseManager.m_parseMethods = SplitNames(GetConfiguration().m_parsing);
    // If the device has no id to offer, this stays empty, and AdvertisingID() finds or makes one
    // at its first call.
    _advertisingID = Device::AdvertisingId();
}

RequestManager& RequestManager::Instance()
{
    // Relies on Awake running within AddComponent, as only Awake sets _instance, which is
    // dereferenced right afterwards.
    if (!_instance)
        SceneObject::Create("").AddComponent<RequestManager>();
    return *_instance;
}

// The result points into the setting and is null for an unknown name, which callers take as the
// sign to drop the request.
const RequestEvent* RequestManager::FindRequest(std::string_view p_name) const
{
    const RequestEvent* const request = _setting->Find(p_name);
    if (!request)
        Log::Error("The request {} is not in the catalogue and is dropped", p_name);
    return request;
}

// Version 3 and the path "heroes/buy" give "/api/v3/heroes/buy". The server's address isn't
// included, because the entries of a batch name only the path.
std::string RequestManager::PathOf(const RequestEvent& p_request) const
{
    return fmt::format("/api/v{}/{}", _setting->m_currentrequestConfiguration.m_apiVersion, p_request.m_path);
}

void RequestManager::BatchEvent(std::string_view p_name, Value p_data, RequestHandler p_handler)
{
    RequestManager& manager = Instance();
    const RequestEvent* const request = manager.FindRequest(p_name);
    if (!request)
        return;
    // Data that isn't a dictionary gives way to an empty one, since "now" needs a dictionary to go
    // into.
    Value body = p_data.IsDictionary() ? std::move(p_data) : Value::NewDictionary();
    body.Set("now", Utils::Timestamp(true));
    manager._arrayEvent.Add(Value::Of({{"method", boost::describe::enum_to_string(request->m_method, "")},
                                       {"path", manager.PathOf(*request)},
                                       {"body", std::move(body)}}));
    // One name is added per entry, in the same order, so names and entries have to grow and be
    // emptied together. Handlers are kept by name instead.
    manager._arrayMethodName.push_back(request->m_name);
    manager._dicListener[request->m_name] = std::move(p_handler);
}

void RequestManager::BatchSend()
{
    RequestManager& manager = Instance();
    // The queue is emptied before the send starts, so whatever is queued from now on belongs to
    // the next batch.
    const Value requests = std::exchange(manager._arrayEvent, Value::NewList());
    // Two signs mark a request that costs premium currency: the flag in its body, or a path such
    // as "/api/v3/building/accelerate". One such request is enough to mark the whole batch.
    const auto spendsPremium = [](const Value& p_request)
    { return p_request["body"]["complete_with_premium"].AsBool() || p_request["path"].AsText().ends_with("/accelerate"); };
    const bool spends = std::ranges::any_of(requests.Items(), spendsPremium);
    manager.Transmit("POST", manager._url + "/batch", WriteJson(Value::Of({{"requests", requests}})),
                     {std::exchange(manager._arrayMethodName, {}), std::exchange(manager._dicListener, {}), true, spends});
}

// Unlike SendEvent, this adds neither "now" nor the "/api/v" prefix. The data alone decides
// between GET and POST, whatever method the catalogue names.
void RequestManager::SendRequest(const std::string& p_url, std::string_view p_name, const Value& p_data, RequestHandler p_handler)
{
    RequestManager& manager = Instance();
    if (const RequestEvent* const request = manager.FindRequest(p_name))
        manager.Transmit(p_data.IsNone() ? "GET" : "POST", p_url + "/" + request->m_path, WriteJson(p_data),
                         {{request->m_name}, {{request->m_name, std::move(p_handler)}}});
}

void RequestManager::SendEvent(std::string_view p_name, Value p_data, RequestHandler p_handler)
{
    RequestManager& manager = Instance();
    const RequestEvent* const request = manager.FindRequest(p_name);
    if (!request)
        return;
    // A GET takes everything queued before it along in the same batch. Other requests leave the
    // queue untouched and so can reach the server before it.
    if (request->m_method == RequestMethod::GET)
    {
        BatchEvent(p_name, std::move(p_data), std::move(p_handler));
        BatchSend();
        return;
    }
    Value data = p_data.IsDictionary() ? std::move(p_data) : Value::NewDictionary();
    data.Set("now", Utils::Timestamp(true));
    manager.Transmit("POST", manager._url + manager.PathOf(*request), WriteJson(data),
                     {{request->m_name}, {{request->m_name, std::move(p_handler)}}});
}

bool RequestManager::KnowsNumbers(std::string_view p_url)
{
    const std::string& numbering = Instance()._numberingServer;
    // Without the test for emptiness, an empty address would match while no numbering server is
    // known yet.
    return !numbering.empty() && ServerOf(p_url) == numbering;
}

void RequestManager::CancelAllRequests()
{
    // Transmit starts its sends in the name of this component, which is how the client knows which
    // ones to give up.
    HttpClient::Abort(Instance());
}

void RequestManager::IgnoreReplies()
{
    HttpClient::IgnoreReplies(Instance());
}

void RequestManager::FinishRequests(double p_seconds)
{
    const bool wasFinishing = std::exchange(_isFinishing, true); // the handler of a reply may wait for other replies itself
    HttpClient::Finish(Instance(), p_seconds);
    // Restoring the earlier value instead of false matters for nested calls: the inner one leaves
    // true behind, and only the outermost ends the waiting state.
    _isFinishing = wasFinishing;
}

void RequestManager::Transmit(std::string_view p_method, const std::string& p_url, const std::string& p_text, Send p_send)
{
    Log::Info("Request to {}", p_url);
    // The result of FindRequest is used without a test, so callers may pass only names that they
    // have already found in the catalogue.
    const auto isChange = [this](const std::string& p_name)
    { return FindRequest(p_name)->m_method != RequestMethod::GET && p_name != "world_map_refresh"; }; // this one only looks for raids
    const bool changes = std::ranges::any_of(p_send.m_names, isChange);
    // Has to come before the send, so that this request and those under way can mark each other as
    // crossed, and before p_send is moved into the callback.
    const auto transit = Transit::Begin(p_send.m_names, changes);
    HttpRequest request{std::string(p_method), p_url, GetHeadersForRequests(p_text), p_method == "GET" ? "" : p_text};
    // Drawn once per send and stored in the request's headers, so that a repetition carries the
    // same number. A new number would make it look like a new request.
    request.m_headers.emplace_back("X_APP_REQUEST_NUMBER", NextNumber());
    if (p_send.m_spendsPremium && _agreedPremium > 0)
        request.m_headers.emplace_back("X_APP_AGREED_PREMIUM", std::to_string(_agreedPremium));
    // A change may be repeated only where the server recognises the number; otherwise a purchase
    // whose reply was lost could be carried out twice. Until the first reply with REQUEST_NUMBERS,
    // changes are therefore sent once.
    request.m_isRepeatable = !changes || KnowsNumbers(p_url);
    HttpClient::Send(*this, std::move(request),
                     [this, transit, server = std::string(ServerOf(p_url)), send = std::move(p_send)](const HttpReply& p_reply)
                     {
                         // Noted before the reply is parsed, so that changes sent by its handlers
                         // already count as repeatable.
                         if (p_reply.m_headers.contains("REQUEST_NUMBERS"))
                             _numberingServer = server;
                         transit->Read([&] { ParseResponse(p_reply, send); });
                     });
}

std::vector<std::pair<std::string, std::string>> RequestManager::GetHeadersForRequests(const std::string& p_text) const
{
    std::vector<std::pair<std::string, std::string>> headers = {{"Content-Type", "application/json"},
                                                                {"X_APP_DEVICE_OS", Plain(Device::OperatingSystem(), ",. ")},
                                                                {"X_APP_DEVICE_MODEL", Plain(Device::Model(), ", ")},
                                                                {"X_APP_DEVICE_ID", AdvertisingID()}};
    if (!_token.empty())
        headers.emplace_back("X_API_TOKEN", _token);
    headers.emplace_back("X_APP_PLATFORM", "android");
    headers.emplace_back("X_APP_VERSION", std::to_string(GlobalDataManager::Data().m_buildVersion));
    // The signature is made from p_text as it stands, so the text must not be altered between here
    // and the body.
    headers.emplace_back("X_APP_CHECKSUM", CreateChecksumForRequests(p_text));
    return headers;
}

std::string RequestManager::CreateChecksumForRequests(const std::string& p_text)
{
    // The key goes in front of the text, and the 32 bytes of the digest become 64 uppercase
    // hexadecimal digits; a byte of 10 is written as "0A".
    const std::string signedText = CryptoSystem::KeyRequest() + p_text;
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(signedText.data()), signedText.size(), digest);
    return fmt::format("{:02X}", fmt::join(digest, ""));
}

// Three sources are tried in turn: the id in memory, the one in the preferences, and a new one. A
// new id is saved at once, so that later runs present the same device to the server.
const std::string& RequestManager::AdvertisingID()
{
    constexpr std::string_view kKey = "AdvertisingID";
    std::string& id = Instance()._advertisingID;
    if (id.empty())
        id = PlayerPrefs::GetString(kKey);
    if (id.empty())
    {
        id = MakeDeviceId();
        PlayerPrefs::SetString(kKey, id);
        PlayerPrefs::Save();
    }
    return id;
}

void RequestManager::ParseResponse(const HttpReply& p_reply, const Send& p_send) const
{
    FollowServerClock(p_reply);
    int status = StatusOf(p_reply);
    // Even with a good status, a body that yields no value falls through to the failure below, so
    // handlers always learn the outcome.
    const bool isGood = !p_reply.m_error && (status == 100 || (status >= 200 && status <= 299));
    if (const Value value = isGood ? ReadJson(p_reply.m_body).m_value : Value(); !value.IsNone())
    {
        if (p_send.m_isBatch)
            _parseManager.ParseBatching(value, p_send.m_names, p_send.m_handlers);
        else
            _parseManager.Parse(value, p_send.m_names, p_send.m_handlers);
        return;
    }
    const std::string error = p_reply.m_error.value_or("");
    const bool isBroken = p_reply.m_error && status < FailureCode::BadRequest; // the connection broke after a good status
    // Problems of the connection are reported as one code, ServerFailed. A refusal by the server
    // keeps its own status, provided that the device has a network.
    if (isBroken || status == kNoStatus || error.find("resolve host") != std::string::npos || !HttpClient::HasNetwork())
        status = FailureCode::ServerFailed;
    Log::Warning("Request failed: {} {}", status, error);
    ParseManager::ParseFailed(Value::Of({{"code", std::to_string(status)}, {"error", p_reply.m_error ? Value(error) : Value()}}),
                              p_send.m_names, p_send.m_handlers);
}

void RequestManager::SetEnvironmentName(std::string_view p_environment)
{
    constexpr std::pair<std::string_view, std::string_view> kNames[] = {
        {"production", ""}, {"pc_beta", "Beta"}, {"staging", "Staging"}, {"qa", "QA"}, {"development", "Dev"}};
    const auto found =
        std::find_if(std::begin(kNames), std::end(kNames), [&](const auto& p_each) { return p_each.first == p_environment; });
    // Unknown names are shown as they came: "qa" becomes "QA", but "local" stays "local".
    _environmentName = found == std::end(kNames) ? p_environment : found->second;
}

bool RequestManager::SetApiUrl(const std::string& p_url, ServerType p_server)
{
    const bool urlDiffers = p_url != _url, serverDiffers = p_server != _server;
    // Has to be worked out before the members are overwritten. The first address after an empty
    // one is stored but doesn't count as a replacement, so the first version check doesn't restart
    // the game.
    const bool isReplaced = (urlDiffers && !_url.empty()) || (serverDiffers && _server != ServerType::Undefined);
    _url = p_url;
    _server = p_server;
    if (urlDiffers || serverDiffers)
        SaveLocal();
    // Published after storing, so that listeners already find the new address in place.
    if (isReplaced)
        NotificationSystem::Publish(RequestServerUpdateEvent());
    return isReplaced;
}

// Unknown parts are left out of the file. With an address but no type, LoadLocal later finds no
// complete choice and returns false.
void RequestManager::SaveLocal() const
{
    Value choice = Value::NewDictionary();
    if (!_url.empty())
        choice.Set("url", _url);
    if (_server != ServerType::Undefined)
        choice.Set("server", boost::describe::enum_to_string(_server, ""));
    LocalFile::Write(PathManager::PersistentDataPath() + "serv.dat", choice, LocalFile::Form::Encrypted);
}

bool RequestManager::LoadLocal()
{
    // Reset first, so that each early return leaves the type Undefined. The address in memory
    // keeps its value in that case.
    _server = ServerType::Undefined;
    const Value choice = LocalFile::Read(PathManager::PersistentDataPath() + "serv.dat", LocalFile::Form::Encrypted);
    ServerType server{};
    if (!choice.Has("url") || !boost::describe::enum_from_string(choice["server"].AsText().c_str(), server))
        return false;
    Instance()._url = choice["url"].ToText();
    _server = server;
    NotificationSystem::Publish(EnvironnementConfigUpdatedEvent());
    return true;
}
} // namespace Quorvel
