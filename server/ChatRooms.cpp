/*
 * Keeps the messages of all rooms in memory and writes the whole file whenever one is sent or
 * deleted. Answer, Announce, SharedReplays and KeepGuilds take the lock; the private methods
 * expect it to be held and must not take it again. A new message goes from Send or Announce
 * through Add and Store to Save. One counter numbers the messages of all rooms, so a client needs
 * a single number to ask for news. Addresses of recordings are stored as a short mark, which Show
 * replaces when a message goes out.
 */
#include "server/ChatRooms.h"

#include "engine/object/Json.h"
#include "engine/object/PlainText.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "server/Refusal.h"

#include <algorithm>
#include <boost/algorithm/string/replace.hpp>

namespace
{
constexpr std::string_view kSharedFolder = "replays:"; ///< stands for the address of the recordings, which may differ at each start

bool HasControlLetters(std::string_view p_text)
{
    // Where char is signed, the bytes of letters beyond ASCII are negative, and without the first
    // comparison they would count as control letters. Tabs and line breaks do count.
    return std::ranges::any_of(p_text, [](char p_each) { return (p_each >= 0 && p_each < ' ') || p_each == '\x7F'; });
}

void RefuseStrangers(const std::string& p_room, const Server::Talker& p_talker)
{
    // A player without a guild has an empty `m_guild`, which would match an empty room name. So
    // that is refused first.
    if (p_room != Server::kOpenRoom && (p_room.empty() || p_room != p_talker.m_guild))
        throw Server::Refusal(FailureCode::Forbidden, "the player is not in this room");
}

Value MessageList(Value::List p_messages)
{
    return Value::Of({{"messages", Value(std::move(p_messages))}});
}
} // namespace

Server::ChatRooms::ChatRooms(std::filesystem::path p_file, std::string p_marker, const ReplayFiles& p_replays, const ServerClock& p_clock)
    : _file(std::move(p_file)), _marker(std::move(p_marker)), _replays(p_replays), _clock(p_clock), _rooms(Value::NewDictionary())
{
    if (!std::filesystem::exists(_file))
        return;
    const Value stored = ReadJson(ReadFile(_file).value_or("")).m_value;
    bool isWhole = stored["newest"].IsNumber() && stored["rooms"].IsDictionary();
    // The messages below can raise this: with 7 stored here and a message numbered 9, the next one
    // gets 10.
    _newest = stored["newest"].AsLong();
    // A room is taken completely or not at all: one entry that is no dictionary drops its whole
    // list.
    for (const auto& [room, messages] : stored["rooms"].Members())
        if (messages.IsList() && std::ranges::all_of(messages.Items(), &Value::IsDictionary))
        {
            _rooms.Set(room, messages);
            for (const Value& message : messages.Items())
                _newest = std::max(_newest, message["id"].AsLong()); // else new messages would get old numbers, and clients would miss them
        }
        else
            isWhole = false;
    if (isWhole)
        return;
    // Must come before Save, which writes to the same path and would replace the damaged file.
    if (!SetAside(_file))
        throw std::runtime_error("the chat's file is damaged");
    Save(); // the rooms that could be read
}

Value Server::ChatRooms::Answer(std::string_view p_operation, const Value& p_data, const Talker& p_talker)
{
    const std::lock_guard lock(_lock);
    if (p_operation == "connect")
    {
        if (p_data["user_id"].AsText() != p_talker.m_id)
            throw Refusal(FailureCode::Forbidden, "the session belongs to another player");
        return Value::Of({{"newest", _newest}});
    }
    if (p_operation == "groups")
        return Value::Of({{"channels", p_talker.m_guild.empty() ? Value::NewList() : Value(Value::List{p_talker.m_guild})}});
    if (p_operation == "news")
        return News(p_data, p_talker);

    // The operations above name no room. All below do, so a new one that uses a room belongs after
    // this check.
    RefuseStrangers(p_data["channel"].AsText(), p_talker);
    // The check above is all that opening a room needs.
    if (p_operation == "open")
        return Value::NewDictionary();
    if (p_operation == "history")
        return History(p_data);
    if (p_operation == "send")
        return Send(p_data, p_talker);
    if (p_operation == "delete")
        return Delete(p_data, p_talker);
    throw Refusal(FailureCode::NotFound, "the chat can't do this");
}

// --- Reading ---

Value::List Server::ChatRooms::MessagesOf(const std::string& p_room) const
{
    // Returns a list of its own, which callers can reverse, extend or shorten without changing the
    // room. Only Store puts a list back.
    return _rooms[p_room].Items();
}

Value Server::ChatRooms::Show(const std::string& p_room, const Value& p_message) const
{
    // Works on a copy, because the stored message must keep its mark and doesn't contain its room.
    Value shown = p_message.Copy();
    shown.Set("channel", p_room);
    shown.Set("data", boost::replace_all_copy(shown["data"].AsText(), std::string(kSharedFolder), _replays.Address("")));
    return shown;
}

Value Server::ChatRooms::History(const Value& p_data) const
{
    const std::string& room = p_data["channel"].AsText();
    Value::List messages = MessagesOf(room);
    std::ranges::reverse(messages);
    // The list now has the newest first, so its end is cut off. Of 30 messages, a `most` of 20
    // leaves the newest 20, 50 leaves all 30, and a negative one leaves none.
    messages.resize(std::min(messages.size(), static_cast<std::size_t>(std::max(0, p_data["most"].AsInt()))));
    for (Value& message : messages)
        message = Show(room, message);
    return MessageList(std::move(messages));
}

Value Server::ChatRooms::News(const Value& p_data, const Talker& p_talker) const
{
    Value::List news;
    // The rooms follow each other, so the numbers in the reply needn't ascend across both.
    for (const std::string& room : {std::string(kOpenRoom), p_talker.m_guild})
        for (const Value& message : MessagesOf(room))
            if (message["id"].AsLong() > p_data["after"].AsLong())
                news.push_back(Show(room, message));
    Value reply = MessageList(std::move(news));
    // Counts messages in rooms the player can't see, too. With `after` 5, `newest` 9 and number 7
    // in another guild, the reply has 6, 8 and 9, and the client can go on from 9.
    reply.Set("newest", _newest);
    return reply;
}

std::set<std::string> Server::ChatRooms::SharedReplays() const
{
    const std::lock_guard lock(_lock);
    std::set<std::string> names;
    for (const auto& [room, messages] : _rooms.Members())
        for (const Value& message : messages.Items())
        {
            const std::string& data = message["data"].AsText();
            // Finds the first recording in each message; the name is what follows the mark, up to
            // the fixed length.
            if (const auto at = data.find(kSharedFolder); at != std::string::npos)
                names.insert(data.substr(at + kSharedFolder.size(), ReplayFiles::kNameLength));
        }
    return names;
}

// --- Writing ---

bool Server::ChatRooms::Save() const
{
    return ReplaceFile(_file, WriteJson(Value::Of({{"newest", _newest}, {"rooms", _rooms}})));
}

/// Stores the newest messages of a room. Throws a Refusal and changes nothing when the file cannot be written.
void Server::ChatRooms::Store(const std::string& p_room, Value::List p_messages)
{
    // With 101 messages, the first and oldest goes.
    if (p_messages.size() > kMostMessages)
        p_messages.erase(p_messages.begin(), p_messages.end() - kMostMessages);
    const Value before = _rooms[p_room];
    // The room changes before the file does, because Save writes `_rooms` itself. Hence the way
    // back below.
    _rooms.Set(p_room, Value(std::move(p_messages)));
    if (Save())
        return;
    _rooms.Set(p_room, before);
    throw Refusal(FailureCode::ServerFailed, "the chat can't be stored");
}

Value Server::ChatRooms::Add(const std::string& p_room, Value p_message)
{
    // When Store fails, the number stays used. The gap does no harm, because News only compares
    // numbers.
    p_message.Set("id", ++_newest);
    // The clock counts seconds, the message milliseconds.
    p_message.Set("created_at", _clock.Now() * 1000);
    Value::List messages = MessagesOf(p_room);
    messages.push_back(p_message);
    Store(p_room, std::move(messages));
    return Show(p_room, p_message);
}

void Server::ChatRooms::RefuseHaste(const std::string& p_player)
{
    const std::int64_t now = _clock.Now();
    // At second 100, entries up to 90 are dropped and those from 91 on count. Entries from the
    // future go as well, so a clock that was set back doesn't block a player for long.
    std::erase_if(_latest, [&](const auto& p_sent) { return p_sent.first <= now - kPace || p_sent.first > now; });
    // Ten entries refuse the eleventh message. A refused one isn't noted, so trying again doesn't
    // prolong the wait.
    if (std::ranges::count(_latest, p_player, [](const auto& p_sent) { return p_sent.second; }) >= kMostAtOnce)
        throw Refusal(FailureCode::TooOften, kTooManyMessages);
    _latest.emplace_back(now, p_player);
}

Value Server::ChatRooms::Send(const Value& p_data, const Talker& p_talker)
{
    const std::string &raw = p_data["text"].AsText(), &data = p_data["data"].AsText(), text = PlainText(raw);
    // Control letters are looked for in the text as it was sent, while emptiness and length are
    // judged by the plain text, which is what gets stored.
    if (text.empty() || HasControlLetters(raw) || HasControlLetters(data))
        throw Refusal(FailureCode::BadRequest, "a message has a text that can be read");
    if (CountLetters(text) > kLongestText || data.size() > kLongestData)
        throw Refusal(FailureCode::TooLong, "the message is too long");
    if (data == _marker)
        throw Refusal(FailureCode::Forbidden, "only the server tells of members");
    // Comes after the other checks, so that a message refused by them doesn't use up the player's
    // allowance.
    RefuseHaste(p_talker.m_id);
    // The reverse of Show. SharedReplays also relies on it, since it looks for the mark and not
    // for an address.
    const std::string storedData = boost::replace_all_copy(data, _replays.Address(""), std::string(kSharedFolder));
    const Value message = Value::Of({{"text", text}, {"data", storedData}, {"sender_id", p_talker.m_id}, {"sender", p_talker.m_nick}});
    return Value::Of({{"message", Add(p_data["channel"].AsText(), message)}});
}

Value Server::ChatRooms::Delete(const Value& p_data, const Talker& p_talker)
{
    const std::string& room = p_data["channel"].AsText();
    Value::List messages = MessagesOf(room);
    // Comparing as text lets the number 12 match the text "12".
    const auto message = std::ranges::find(messages, p_data["id"].ToText(), [](const Value& p_each) { return p_each["id"].ToText(); });
    if (message == messages.end())
        return Value::NewDictionary(); // it is gone already
    // Messages from Announce have no `sender_id`, so players can't delete them.
    if ((*message)["sender_id"].AsText() != p_talker.m_id)
        throw Refusal(FailureCode::Forbidden, "only its author deletes a message");
    messages.erase(message);
    Store(room, std::move(messages));
    return Value::NewDictionary();
}

void Server::ChatRooms::Announce(const std::vector<GuildNotice>& p_notices)
{
    const std::lock_guard lock(_lock);
    // The try is inside the loop, so one notice that can't be stored doesn't stop those after it.
    for (const GuildNotice& notice : p_notices)
        try
        {
            Value text = Value::Of({{"type", static_cast<int>(notice.m_type)}, {"target", notice.m_target}, {"sender", notice.m_sender}});
            if (!notice.m_rank.empty())
                text.Set("rank", notice.m_rank);
            // Calls Add directly: Send would refuse the marker and count the message against a
            // player's pace. The text is itself JSON.
            Add(notice.m_guild, Value::Of({{"text", WriteJson(text)}, {"data", _marker}}));
        }
        catch (const Refusal& refusal)
        {
            Log::Error("The guild is not told of its members: {}", refusal.what()); // the change in the guild itself stays
        }
}

void Server::ChatRooms::KeepGuilds(const Value& p_guilds)
{
    const std::lock_guard lock(_lock);
    // Goes over a copy, because removing a room from the dictionary being walked would break the
    // loop. Nothing is written here; the file follows at the next Save.
    for (const auto& [room, messages] : Dictionary(_rooms.Members()))
        if (room != kOpenRoom && !p_guilds.Has(room))
            _rooms.AsDictionary()->Remove(room);
}
