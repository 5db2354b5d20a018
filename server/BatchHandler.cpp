/*
 * Turns the text of a batch into the text of its reply, with one lock around everything that uses
 * the accounts. Handle checks the form of the batch and lets CarryOut run unless a former answer
 * exists. CarryOut passes one Call through all entries, so that a login in one entry serves those
 * after it, and Answer finds the rule or the prepared answer for each. The reply is stored in the
 * same Save as the changes, and only then does the chat hear of them.
 */
#include "server/BatchHandler.h"

#include "engine/object/Json.h"
#include "engine/platform/Log.h"
#include "server/Secrets.h"
#include "server/rules/Accounts.h"
#include "server/rules/Guilds.h"
#include "server/rules/Rules.h"

namespace
{
constexpr std::size_t kMostRequests = 200;

// The failure of a single entry, as an element of the reply. A Refusal that leaves Handle concerns
// the whole batch instead.
Value Failure(int p_code, const std::string& p_text)
{
    return Value::Of({{"error", p_text}, {"code", p_code}});
}

Value Requests(std::string_view p_batch)
{
    const JsonResult batch = ReadJson(p_batch);
    if (!batch)
        throw Server::Refusal(FailureCode::BadRequest, "the batch is no JSON: " + batch.m_error);
    const Value requests = batch.m_value["requests"];
    if (!requests.IsList())
        throw Server::Refusal(FailureCode::BadRequest, "the batch has no list of \"requests\"");
    // 200 entries pass, 201 are refused.
    if (requests.Size() > kMostRequests)
        throw Server::Refusal(FailureCode::TooLong, "the batch has too many requests");
    return requests;
}

/// The number of a request for the rules. They store it, so its secret digits are replaced by their digest.
std::string OpenNumber(std::string_view p_number)
{
    constexpr std::size_t kSecret = 20, kCount = 12; // digits
    const std::string_view secret = p_number.substr(0, kSecret);
    // Of 32 digits, the first 20 become 20 letters of their digest and the last 12 stay. Starting
    // at `secret.size()` matters for short numbers: with 8 digits, substr(20) would throw, while
    // substr(8) is empty.
    return Server::Digest(secret).substr(0, kSecret) + std::string(p_number.substr(secret.size(), kCount));
}
} // namespace

Server::BatchHandler::BatchHandler(AccountStore& p_accounts, const RequestNames& p_names, const Content& p_content,
                                   const ReplayFiles& p_replays, ChatRooms& p_chat, const ServerClock& p_clock)
    : _accounts(p_accounts), _names(p_names), _content(p_content), _replays(p_replays), _chat(p_chat), _clock(p_clock), _given(p_accounts)
{
}

Server::Call Server::BatchHandler::MakeCall(const Sender& p_sender, std::vector<GuildNotice>& p_notices) const
{
    constexpr std::size_t kLongestDevice = 64;
    const std::string device = p_sender.m_device.substr(0, kLongestDevice);
    // None is no error here, because the batch may contain the login itself. A rule that needs a
    // player calls Player, which refuses.
    const Value account = UseToken(_accounts, p_sender.m_token, device);
    // The values follow the order of Call's members, so a new member needs its value at the same
    // place. CarryOut fills the last three: name, body and batch.
    return {_accounts,
            _content,
            _replays,
            _chat,
            p_notices,
            _clock.Now(),
            p_sender.m_token,
            device,
            OpenNumber(p_sender.m_number),
            p_sender.m_agreedPremium,
            account,
            {},
            {},
            {}};
}

Server::Talker Server::BatchHandler::FindTalker(const Sender& p_sender)
{
    const std::lock_guard lock(_lock);
    // Call keeps a reference to a list of notices, so there must be one, even though no rule runs
    // here.
    std::vector<GuildNotice> none;
    const Call call = MakeCall(p_sender, none);
    const Value player = call.Player();
    return {player["id"].AsText(), player["user"]["nick"].AsText(), GuildOf(call, player["id"])["id"].AsText()};
}

std::string Server::BatchHandler::Handle(std::string_view p_batch, const Sender& p_sender, const std::optional<ItemFailure>& p_failure)
{
    // Done before locking, so that a malformed batch neither waits for others nor holds them up.
    const Value requests = Requests(p_batch);
    const std::lock_guard lock(_lock);
    return _given.Answer(p_sender, p_batch, [&] { return CarryOut(requests, p_batch, p_sender, p_failure); });
}

std::string Server::BatchHandler::CarryOut(const Value& p_requests, std::string_view p_batch, const Sender& p_sender,
                                           const std::optional<ItemFailure>& p_failure)
{
    std::vector<GuildNotice> notices;
    Call call = MakeCall(p_sender, notices);
    // Collected before the first entry runs, so that a rule can ask with ComesWith about entries
    // that follow it.
    for (const Value& request : p_requests.Items())
        call.m_batch.push_back(_names.Find(request["method"].AsText(), request["path"].AsText()));

    std::string reply = "[";
    int item = 0;
    for (const Value& request : p_requests.Items())
    {
        call.m_name = _names.Find(request["method"].AsText(), request["path"].AsText());
        call.m_body = request["body"];
        // A position wins over a name: with `m_item` 2 only the third entry fails, with -1 each
        // entry named `m_request`. The rule of such an entry doesn't run.
        const bool isToFail = p_failure && (p_failure->m_item >= 0 ? p_failure->m_item == item : p_failure->m_request == call.m_name);
        // Written as text at once, because a later entry may change values that this answer shares with the account.
        reply += (item++ ? "," : "") + WriteJson(isToFail ? Failure(p_failure->m_code, p_failure->m_error) : Answer(call));
    }
    reply += "]";
    // Save calls Store before it writes, so changes and reply reach the file together, and a kill
    // can't leave one without the other.
    if (!_accounts.Save([&] { _given.Store(p_sender, p_batch, reply); }))
        throw Refusal(FailureCode::ServerFailed, "the accounts can't be stored");
    // Takes the chat's lock while this one is held. Code that holds the chat's lock must therefore
    // never wait for this one, or both would wait forever.
    _chat.Announce(notices);
    return reply;
}

std::vector<std::string> Server::BatchHandler::Names(std::string_view p_batch) const
{
    std::vector<std::string> names;
    for (const Value& request : ReadJson(p_batch).m_value["requests"].Items())
        if (const auto name = _names.Find(request["method"].AsText(), request["path"].AsText()); !name.empty())
            names.emplace_back(name);
    return names;
}

Value Server::BatchHandler::Answer(Call& p_call) const
{
    if (p_call.m_name.empty())
        return Failure(FailureCode::NotFound, "there is no such request");
    try
    {
        // A rule goes before a prepared answer of the same name.
        if (const auto rule = AllRules().find(p_call.m_name); rule != AllRules().end())
            return Value::Of({{"success", rule->second(p_call)}});
        // Called only for its refusal: prepared answers are for players who are signed in. Rules
        // check this themselves.
        p_call.Player();
        if (_content.m_answers.Has(p_call.m_name))
            return Value::Of({{"success", _content.m_answers[p_call.m_name]}});
        return Failure(FailureCode::NotSupported, "the server can't do this yet");
    }
    catch (const Refusal& refusal)
    {
        return Failure(refusal.m_code, refusal.what());
    }
    catch (const std::exception& error)
    {
        // The details go to the log, and the client gets only a general text.
        Log::Error("The rule of {} failed: {}", p_call.m_name, error.what());
        return Failure(FailureCode::ServerFailed, "the server made a mistake");
    }
}
