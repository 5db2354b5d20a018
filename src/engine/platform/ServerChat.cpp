/*
 * Turns the chat's operations into POST requests and the JSON replies into channels and messages.
 * Ask is the way to the server for all of them: it reads the session afresh and hands its handler
 * either a reply or a reason. Connect sets the user and the starting point for news, and channels
 * become known through GroupChannels and OpenChannel. From then on Update, which must be called
 * regularly, asks for news, and HandleNews passes on the messages for known channels. The handlers
 * use this object's members when the answers arrive.
 */
#include "engine/platform/ServerChat.h"

#include "engine/object/Clock.h"
#include "engine/object/Json.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/ServiceCalls.h"

#include <utility>

namespace
{
// Seconds between two requests for news.
constexpr float kPeriod = 1;
constexpr float kPeriodOffline = 5; ///< while the chat is open, but requests fail
constexpr float kPeriodClosed = 10; ///< while nobody sees the chat

ChatMessagePtr ReadMessage(const Value& p_message)
{
    ChatMessage message;
    message.m_id = p_message["id"].ToText();
    message.m_createdAt = p_message["created_at"].AsLong();
    message.m_channelUrl = p_message["channel"].AsText();
    message.m_text = p_message["text"].AsText();
    message.m_data = p_message["data"].AsText();
    message.m_senderId = p_message["sender_id"].AsText();
    message.m_senderName = p_message["sender"].AsText();
    return std::make_shared<const ChatMessage>(std::move(message));
}
} // namespace

std::shared_ptr<ChatService> ChatService::MakeOwn()
{
    return std::make_shared<ServerChat>();
}

/// The server has only one application, so its id is ignored.
void ServerChat::Init(const std::string&)
{
    _isInitialised = true;
}

// The handler gets a dictionary with an empty error, or an empty value with a reason that is never
// empty. Callers therefore need to test only the error.
void ServerChat::Ask(const std::string& p_operation, const Value& p_data, ReplyHandler p_handler)
{
    const Session session = m_session ? m_session() : Session();
    // Even this refusal comes later, so a handler never runs before its caller has finished its
    // own changes.
    if (!_isInitialised || session.m_address.empty() || session.m_token.empty())
        return ServiceCalls::AnswerLater([handler = std::move(p_handler)] { handler({}, "nobody is signed in"); });
    const auto read = [handler = std::move(p_handler)](const HttpReply& p_reply)
    {
        // The body is read before the status is checked, because a refused request can carry its
        // reason in "error".
        const Value reply = ReadJson(p_reply.m_body).m_value;
        if (p_reply.IsOk() && reply.IsDictionary())
            return handler(reply, "");
        // A fault of the transport takes precedence over the server's own text. A successful reply
        // whose body is a list and not a dictionary has neither, and gets the general reason.
        const std::string reason = p_reply.m_error.value_or(reply["error"].AsText());
        handler({}, reason.empty() ? "the server's answer can't be read" : reason);
    };
    HttpClient::Send(this,
                     {"POST",
                      session.m_address + "/chat/" + p_operation,
                      {{"Content-Type", "application/json"}, {"X_API_TOKEN", session.m_token}},
                      WriteJson(p_data)},
                     read);
}

void ServerChat::Connect(const std::string& p_userId, Answer p_answer)
{
    // Forgets the former user before asking. With no channels known, Update requests no news, also
    // when the connection fails.
    _userId.clear();
    _channels.clear();
    Ask("connect", Value::Of({{"user_id", p_userId}}),
        [this, p_userId, answer = std::move(p_answer)](const Value& p_reply, const std::string& p_error)
        {
            if (p_error.empty())
            {
                _userId = p_userId;
                // News begins after the newest message at this moment; older ones are left to
                // History.
                _newest = p_reply["newest"].AsLong();
                _waited = kPeriodClosed; // the longest period: news is due at once
            }
            answer(p_error);
        });
}

void ServerChat::SetNickname(const std::string&, Answer p_answer)
{
    ServiceCalls::AnswerLater([answer = std::move(p_answer)] { answer(""); });
}

// Returns the same object for the same address, so p_open counts only at the first lookup: a
// channel first listed by GroupChannels keeps false when OpenChannel looks it up.
ChatChannelPtr ServerChat::Channel(const std::string& p_url, bool p_open)
{
    ChatChannelPtr& channel = _channels[p_url];
    if (!channel)
        channel = std::make_shared<const ChatChannel>(ChatChannel{p_url, p_open});
    return channel;
}

void ServerChat::GroupChannels(ChannelsAnswer p_answer)
{
    Ask("groups", Value::NewDictionary(),
        [this, answer = std::move(p_answer)](const Value& p_reply, const std::string& p_error)
        {
            std::vector<ChatChannelPtr> channels;
            for (const Value& url : p_reply["channels"].Items())
                channels.push_back(Channel(url.AsText(), false));
            answer(channels, p_error);
        });
}

void ServerChat::OpenChannel(const std::string& p_url, ChannelAnswer p_answer)
{
    // The channel is registered only on success; a refused one gives null and receives no news.
    Ask("open", Value::Of({{"channel", p_url}}),
        [this, p_url, answer = std::move(p_answer)](const Value&, const std::string& p_error)
        { answer(p_error.empty() ? Channel(p_url, true) : nullptr, p_error); });
}

/// Always succeeds: whoever can open a channel may take part.
void ServerChat::Enter(const ChatChannelPtr&, Answer p_answer)
{
    ServiceCalls::AnswerLater([answer = std::move(p_answer)] { answer(""); });
}

void ServerChat::History(const ChatChannelPtr& p_channel, int p_most, MessagesAnswer p_answer)
{
    Ask("history", Value::Of({{"channel", p_channel->m_url}, {"most", p_most}}),
        [answer = std::move(p_answer)](const Value& p_reply, const std::string& p_error)
        {
            std::vector<ChatMessagePtr> messages;
            for (const Value& message : p_reply["messages"].Items())
                messages.push_back(ReadMessage(message));
            answer(messages, p_error);
        });
}

void ServerChat::Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data, MessageAnswer p_answer)
{
    Ask("send", Value::Of({{"channel", p_channel->m_url}, {"text", p_text}, {"data", p_data}}),
        [answer = std::move(p_answer)](const Value& p_reply, const std::string& p_error)
        { answer(p_error.empty() ? ReadMessage(p_reply["message"]) : nullptr, p_error); });
}

void ServerChat::Delete(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message)
{
    Ask("delete", Value::Of({{"channel", p_channel->m_url}, {"id", p_message->m_id}}), [](const Value&, const std::string&) {});
}

// --- News ---

void ServerChat::Update()
{
    // Time also counts while a request is running. If an answer takes 1.5 seconds with the chat
    // open, the next request goes out at the first Update after it.
    _waited += Clock::Current().UnscaledDeltaTime();
    // A closed chat takes precedence over a failing one: closed and offline waits 10 seconds, open
    // and offline 5.
    const float period = !m_isOpen ? kPeriodClosed : _isOffline ? kPeriodOffline : kPeriod;
    // Leaving here keeps the counted time, so news that is overdue without a token is requested at
    // the first Update after signing in. The session is asked last, only when a request is
    // otherwise due.
    if (_isAsking || _channels.empty() || _waited < period || !m_session || m_session().m_token.empty())
        return;
    // Only one request for news runs at a time. A second one would ask after the same _newest and
    // bring the same messages twice.
    _isAsking = true;
    _waited = 0;
    Ask("news", Value::Of({{"after", _newest}}),
        [this](const Value& p_reply, const std::string& p_error)
        {
            // Cleared before the news is handled: if a listener throws, later requests still go
            // out.
            _isAsking = false;
            HandleNews(p_reply, p_error);
        });
}

void ServerChat::HandleNews(const Value& p_reply, const std::string& p_error)
{
    // After a failure _newest stays as it is, so the next successful request also brings what was
    // missed.
    _isOffline = !p_error.empty();
    if (_isOffline)
        return;
    // Example: _newest is 120 and the server now reports 40. As 40 is stored before the
    // comparison, the listener is told once and the next request asks after 40.
    const std::int64_t before = std::exchange(_newest, p_reply["newest"].AsLong());
    if (_newest < before && m_onReconnectFailed)
        return m_onReconnectFailed(); // the server has lost messages: the game must load the histories again
    for (const Value& each : p_reply["messages"].Items())
    {
        const ChatMessagePtr message = ReadMessage(each);
        const auto channel = _channels.find(message->m_channelUrl);
        // The user's own messages are left out, because Send already answers with them. Since
        // _newest has moved on, a message skipped here doesn't come again as news.
        if (channel != _channels.end() && message->m_senderId != _userId && m_onMessage)
            m_onMessage(channel->second, message);
    }
}
