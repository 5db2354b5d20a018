/*
 * Holds the connection to the chat service and the messages of two rooms, the guild's and the
 * global one. ConnectCurrent picks the wanted channel; connecting, giving the nickname, entering
 * the channel and loading its history then follow one another as callbacks. These callbacks carry
 * the number of their connection, so that answers for an earlier account do nothing. Live messages
 * and the history pass through the queue of EventProcessor and end in AddMessage, which puts each
 * new one on top and refuses duplicates. Texts for a room that isn't entered yet wait in _unsent.
 */
#include "social/chat/ChatSystem.h"

#include "core/util/Reading.h"
#include "engine/object/Json.h"
#include "engine/platform/Application.h"
#include "engine/platform/Log.h"
#include "engine/platform/ServerChat.h"
#include "engine/platform/WebAnalytics.h"
#include "net/AuthenticationSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/chat/EventProcessor.h"
#include "social/chat/GameChat.h"

#include <algorithm>
#include <ranges>
#include <utility>

using Quorvel::RequestManager;
using Quorvel::ServerType;

namespace
{
constexpr const char* kPopup = "Chat";
// A challenge is recognised by exactly this text. Its plan and map are in the message's data.
constexpr const char* kChallenge = "challenge.chat.message";

/// The chat's application id for the present server.
const std::string& ChosenAppId()
{
    const GlobalData& settings = GlobalDataManager::Data();
    switch (RequestManager::Server())
    {
    case ServerType::Dev:
        return settings.m_ChatAppIDDev;
    case ServerType::Staging:
        return settings.m_ChatAppIDQA;
    // Also taken while the server is Undefined. ForgetOldAccount doesn't compare the ids in that
    // state, or it could mistake it for a change of the server.
    default:
        return settings.m_ChatAppID;
    }
}

bool IsOfUser(const ChatMessagePtr& p_message)
{
    return p_message->m_kind == ChatMessage::Kind::User;
}

/// Whether the message is not the player's own. Those of the server have no sender.
bool IsOfOthers(const ChatMessagePtr& p_message)
{
    return p_message->m_senderId != AuthenticationSystem::UserID();
}

/// Whether both messages are the player's challenges for the same plan and map.
bool AreSameChallenge(const ChatMessagePtr& p_message, const ChatMessagePtr& p_other)
{
    std::string plan, map, otherPlan, otherMap;
    // The senders are compared first, so no JSON is parsed when one of the messages comes from
    // somebody else.
    return !IsOfOthers(p_message) && !IsOfOthers(p_other) && ChatSystem::ParseChallengeMessage(p_message, plan, map) &&
           ChatSystem::ParseChallengeMessage(p_other, otherPlan, otherMap) && plan == otherPlan && map == otherMap;
}

/// Whether the global room shows a message from its history: no guild notices, shared battles or challenges.
bool BelongsToOpenRoom(const ChatMessagePtr& p_message)
{
    // Messages of the server and plain texts pass. Data other than the notice marker hides a
    // message, which covers challenges. With the marker, the text must be a JSON dictionary of
    // unknown type: "join" is hidden, a type that ReadType doesn't know is shown.
    if (!IsOfUser(p_message) || p_message->m_data.empty())
        return true;
    const Value notice = p_message->m_data == ChatSystem::NoticeMarker() ? ReadJson(p_message->m_text).m_value : Value();
    return notice.IsDictionary() && ChatSystem::ReadType(notice) == ChatMessageType::unknown;
}
} // namespace

void ChatSystem::Awake()
{
    m_instance = this;
    // Url and token are read at each call, so a later change of either needs no new assignment.
    ServerChat::m_session = [] { return ServerChat::Session{RequestManager::Url(), RequestManager::Instance().Token()}; };
    NotificationSystem::Subscribe(this);
    Application::OnPause(Ref<Object>(this), [this](bool p_paused) { HandlePause(p_paused); });
}

void ChatSystem::Start()
{
    // While this pointer is null, live messages and loaded histories are dropped, because there is
    // no queue to take them.
    _eventProcessor = &Owner().AddComponent<EventProcessor>();
}

void ChatSystem::Update()
{
    ChatService::Current().Update();
    ReturnToGuild();
}

// --- The connection ---

void ChatSystem::HandleEvent(const Quorvel::EnvironnementConfigUpdatedEvent&)
{
    // A later update of the configuration doesn't restart a running chat. ConnectCurrent notices a
    // changed application id by itself.
    if (!_init)
        Initialize();
}

void ChatSystem::Initialize()
{
    // This and _appId must be set before ConnectCurrent. With _init still false, it would call
    // Initialize again, and so on without end.
    _init = true;
    _appId = ChosenAppId();
    ChatService::Current().Init(_appId);
    AddHandlers();
    ConnectCurrent();
}

void ChatSystem::AddHandlers()
{
    // Initialize can run several times, after a failed reconnection or a change of the server, but
    // the handlers are set only once.
    if (std::exchange(_initHandlers, true))
        return;
    ChatService& service = ChatService::Current();
    // Queues the action instead of running it inside the service's call. The reference is tested
    // first, so nothing is queued once this object is gone.
    const auto onMainThread = [self = Ref<ChatSystem>(this)](const std::function<void()>& p_action)
    {
        if (self && self->_eventProcessor)
            self->_eventProcessor->QueueEvent(p_action);
    };
    service.m_onReconnectFailed = [this, onMainThread] { onMainThread([this] { HandleReconnectFailed(); }); };
    service.m_onMessage = [this, onMainThread](const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message)
    { onMainThread([this, p_channel, p_message] { OnMessageReceived(p_channel, p_message); }); };
}

void ChatSystem::HandleEvent(const UserUpdateEvent&)
{
    ForgetOldAccount();
    // Without a guild chat the global room becomes the current one, unless its channel is entered
    // already. ReturnToGuild goes back when a guild chat is available and the window is gone.
    if (!Session::IsGuildChatAvailable() && !_globalChannel)
        GameChat::currentChatType = ChatType::GlobalChatType;
    ReturnToGuild();
    ConnectCurrent();
}

/// Returns to the guild's room when the chat's window is gone: the chat's button counts the messages there. Called in each frame, because
/// the window can also end with its scene, without being closed.
void ChatSystem::ReturnToGuild()
{
    // The whole stack is searched, not just the popup displayed now, so that a chat window beneath
    // another popup keeps its room.
    if (GameChat::currentChatType == ChatType::GuildChatType || !Session::IsGuildChatAvailable() || PopupSystem::PopupInStack(kPopup))
        return;
    GameChat::currentChatType = ChatType::GuildChatType;
    ConnectCurrent();
}

void ChatSystem::HandleEvent(const UserLoginEvent&)
{
    ConnectCurrent(); // the id of a new account is known only now
}

/// Drops the connection if the player has changed the account or the server.
void ChatSystem::ForgetOldAccount()
{
    if (RequestManager::Server() == ServerType::Undefined)
        return;
    const bool isOtherApp = _init && _appId != ChosenAppId();
    // An empty _userId means that no connection was started yet, so a first login isn't taken for
    // a change of account.
    const bool isOtherUser = !_userId.empty() && _userId != AuthenticationSystem::UserID();
    if (isOtherApp || isOtherUser)
        ForgetConnection();
    // Makes ConnectCurrent initialise the service with the new id. When only the user has changed,
    // the application stays the same and a new connection is enough.
    if (isOtherApp)
        _init = false;
}

void ChatSystem::ForgetConnection()
{
    // Answers still under way carry the old number and are ignored: a request made during
    // connection 4 has no effect once this is 5.
    ++_connection;
    _connected = _loaded = false;
    _userId.clear();
    _lastChannel = "";
    _enteredChannels.clear();
    _guildChannel = _globalChannel = nullptr;
    _guildMessages.clear();
    _globalMessages.clear();
    // Texts that still wait are dropped too, or they would be sent in the name of the next
    // account.
    _unsent.clear();
}

void ChatSystem::HandleReconnectFailed()
{
    // The next ConnectCurrent initialises the service again. While _connected is still set, the
    // call below finds an entered channel in _enteredChannels and just loads its history anew,
    // which is why the lists are emptied first.
    _init = false;
    _guildMessages.clear();
    _globalMessages.clear();
    ConnectChatService(_lastChannel.value_or(""), GameChat::currentChatType);
}

void ChatSystem::HandlePause(bool p_paused)
{
    // Does nothing at the end of a pause, nor at a second pause before the chat was connected
    // again, since _lastChannel has no value then.
    if (!p_paused || !_lastChannel)
        return;
    _lastChannel.reset(); // so that the history is loaded again afterwards
    DisplayChat(false);
}

// Wraps the handler of an answer so that it runs only if this object still exists and _connection
// has the same value as when the request was made.
template <class Handler>
auto ChatSystem::ForThisConnection(Handler p_handler)
{
    return [self = Ref<ChatSystem>(this), connection = _connection, p_handler](const auto&... p_answer)
    {
        if (self && self->_connection == connection)
            p_handler(p_answer...);
    };
}

// --- Channels ---

void ChatSystem::UpdateConnect()
{
    if (m_instance)
        m_instance->ConnectCurrent();
}

// An empty result means that there is no room to enter. ConnectCurrent then clears the lists but
// asks the service for nothing.
std::string ChatSystem::WantedChannel() const
{
    if (GameChat::currentChatType == ChatType::GlobalChatType)
        return Session::UserCurrent()->m_globalChatChannel;
    return Session::IsGuildChatAvailable() ? Session::UserCurrent()->Guild()->ChatChannelURL() : "";
}

void ChatSystem::ConnectCurrent()
{
    // Comes first because it can reset _init and _lastChannel, on which the checks below depend.
    ForgetOldAccount();
    if (!_init && RequestManager::Server() != ServerType::Undefined)
        return Initialize(); // calls this function again
    const std::string url = WantedChannel();
    // Repeated calls cost little, since nothing happens while the wanted channel is the one last
    // asked for. After a pause _lastChannel has no value and so differs from every url, even an
    // empty one. Without a user id there is nobody to connect; UserLoginEvent leads here again.
    if (!_init || url == _lastChannel || AuthenticationSystem::UserID().empty())
        return;
    _lastChannel = url; // also when empty: after a return to the guild, the room must be loaded again
    _loaded = false;
    _guildMessages.clear(); // they may be those of a guild that the player has left
    _globalMessages.clear();
    if (!url.empty())
        ConnectChatService(url, GameChat::currentChatType);
}

// Returns a reference because EnterChannel and HandleEntered set the room's channel through it.
ChatChannelPtr& ChatSystem::ChannelOf(ChatType p_type)
{
    return p_type == ChatType::GuildChatType ? _guildChannel : _globalChannel;
}

ChatChannelPtr ChatSystem::CurrentChannel() const
{
    return GameChat::currentChatType == ChatType::GuildChatType ? _guildChannel : _globalChannel;
}

void ChatSystem::ConnectChatService(const std::string& p_channelUrl, ChatType p_type)
{
    // Both rooms share one connection, so a switch between them only enters another channel.
    if (_connected)
        return EnterChannel(p_channelUrl, p_type);
    // Stored before the answer arrives, so that ForgetOldAccount also notices a change of account
    // while the connection is being made.
    _userId = AuthenticationSystem::UserID();
    // The steps are written in reverse: "connected" runs first and gives the nickname, then this
    // one marks the connection as ready and enters the channel.
    const auto nameGiven = [this, p_channelUrl, p_type](const std::string& p_error)
    {
        if (!p_error.empty())
            return GiveUp(p_channelUrl, "refuses the player's name", p_error);
        _connected = true;
        EnterChannel(p_channelUrl, p_type);
    };
    const auto connected = [this, p_channelUrl, nameGiven](const std::string& p_error)
    {
        if (!p_error.empty())
            return GiveUp(p_channelUrl, "can't be reached", p_error);
        _nickname = Session::UserCurrent()->NickName();
        ChatService::Current().SetNickname(_nickname, ForThisConnection(nameGiven));
    };
    ChatService::Current().Connect(_userId, ForThisConnection(connected));
}

void ChatSystem::GiveUp(const std::string& p_channelUrl, const char* p_problem, const std::string& p_error)
{
    Log::Error("The chat channel {} {}: {}", p_channelUrl, p_problem, p_error);
    // Lets the next ConnectCurrent try the channel again. If the player has gone to the other room
    // meanwhile, the url of that room stays, and it isn't loaded twice.
    if (_lastChannel == p_channelUrl)
        _lastChannel = "";
}

void ChatSystem::EnterChannel(const std::string& p_channelUrl, ChatType p_type)
{
    if (p_channelUrl.empty())
        return;
    // A channel entered earlier in this connection is used again without asking the service, but
    // its history is loaded anew.
    if (const auto entered = _enteredChannels.find(p_channelUrl); entered != _enteredChannels.end())
        return HandleEntered(p_channelUrl, p_type, entered->second);
    ChannelOf(p_type) = nullptr; // or messages would still go to a guild that the player has left
    if (p_type == ChatType::GlobalChatType)
        EnterOpenChannel(p_channelUrl);
    else
        EnterGroupChannel(p_channelUrl);
}

void ChatSystem::EnterOpenChannel(const std::string& p_channelUrl)
{
    const auto found = [this, p_channelUrl](const ChatChannelPtr& p_channel, const std::string& p_error)
    {
        if (!p_channel || !p_error.empty())
            return GiveUp(p_channelUrl, "can't be found", p_error);
        const auto entered = [this, p_channelUrl, p_channel](const std::string& p_refusal)
        {
            if (!p_refusal.empty())
                return GiveUp(p_channelUrl, "can't be entered", p_refusal);
            HandleEntered(p_channelUrl, ChatType::GlobalChatType, p_channel);
        };
        ChatService::Current().Enter(p_channel, ForThisConnection(entered));
    };
    ChatService::Current().OpenChannel(p_channelUrl, ForThisConnection(found));
}

void ChatSystem::EnterGroupChannel(const std::string& p_channelUrl)
{
    const auto listed = [this, p_channelUrl](const std::vector<ChatChannelPtr>& p_channels, const std::string& p_error)
    {
        if (!p_error.empty() || p_channels.empty())
            return GiveUp(p_channelUrl, "is not listed", p_error.empty() ? "no channels" : p_error);
        const auto wanted = std::ranges::find(p_channels, p_channelUrl, [](const auto& p_channel) { return p_channel->m_url; });
        // If no listed channel has the wanted url, the first one is taken.
        HandleEntered(p_channelUrl, ChatType::GuildChatType, wanted == p_channels.end() ? p_channels.front() : *wanted);
    };
    ChatService::Current().GroupChannels(ForThisConnection(listed));
}

void ChatSystem::HandleEntered(const std::string& p_channelUrl, ChatType p_type, const ChatChannelPtr& p_channel)
{
    ChannelOf(p_type) = p_channel;
    // The wanted url can differ from the channel's own when EnterGroupChannel took the first of
    // its list. Under this key EnterChannel finds the channel the next time.
    _enteredChannels[p_channelUrl] = p_channel;
    _enteredChannels[p_channel->m_url] = p_channel; // messages refer to the channel by this url
    if (_lastChannel == p_channelUrl)               // the player may have switched to the other room meanwhile
        GetPreviousMessages(p_channelUrl, p_channel);
    const auto isHere = [&](const Unsent& p_unsent) { return p_unsent.m_type == p_type; };
    // Runs over a copy, because a message sent meanwhile to a room without a channel is added to
    // _unsent and could invalidate the iterators. Texts for the other room stay until that one is
    // entered.
    for (const Unsent& message : std::vector(_unsent))
        if (isHere(message))
            Send(p_channel, message.m_text, message.m_data);
    std::erase_if(_unsent, isHere);
}

void ChatSystem::GetPreviousMessages(const std::string& p_channelUrl, const ChatChannelPtr& p_channel)
{
    _loaded = false;
    // Each request for a history gets its own number. If 7 and 8 are both under way, the answer to
    // 7 is dropped, because _load is 8 by then.
    const auto loaded = [this, p_channelUrl, p_channel, load = ++_load](const Messages& p_messages, const std::string& p_error)
    {
        if (!p_error.empty())
            return GiveUp(p_channelUrl, "doesn't tell its history", p_error);
        const auto handle = [this, p_channel, p_messages, load](const auto&...)
        {
            // Checked when the queue runs the action and not when the answer comes, since a newer
            // request can start in between.
            if (load == _load)
                HandlePreviousMessages(p_channel, p_messages);
        };
        if (_eventProcessor)
            _eventProcessor->QueueEvent(ForThisConnection(handle));
    };
    ChatService::Current().History(p_channel, m_maxGuildMessages, ForThisConnection(loaded));
}

/// Lists the history. Messages that have come before it, but aren't in it, are newer.
void ChatSystem::HandlePreviousMessages(const ChatChannelPtr& p_channel, const Messages& p_messages)
{
    Messages* const list = ListOf(p_channel->m_url);
    const Messages newer = list ? std::exchange(*list, {}) : Messages();
    // AddMessage puts each message on top, so both lists, which have the newest first, are read
    // backwards. With the history C, B, A and the live messages D, C, first A, B and C are added;
    // the second C is refused by its id, and D ends on top: D, C, B, A.
    for (const ChatMessagePtr& message : p_messages | std::views::reverse)
        if (!p_channel->m_open || BelongsToOpenRoom(message))
            AddMessage(message);
    for (const ChatMessagePtr& message : newer | std::views::reverse)
        AddMessage(message);
    _loaded = true;
    NotificationSystem::Publish(LoadPreviousMessageEvent());
}

// --- Messages ---

const ChatSystem::Messages* ChatSystem::GuildMessages()
{
    return m_instance ? &m_instance->_guildMessages : nullptr;
}

const ChatSystem::Messages* ChatSystem::GeneralMessages()
{
    return m_instance ? &m_instance->_globalMessages : nullptr;
}

const ChatSystem::Messages* ChatSystem::CurrentMessages(const std::string& p_channelUrl)
{
    return m_instance ? m_instance->ListOf(p_channelUrl) : nullptr;
}

ChatSystem::Messages* ChatSystem::ListOf(const std::string& p_channelUrl)
{
    const auto entered = _enteredChannels.find(p_channelUrl);
    if (entered == _enteredChannels.end())
        return nullptr;
    // Compares the channels and not their urls, so both urls under which HandleEntered stores a
    // channel lead to the same list.
    return entered->second == _guildChannel ? &_guildMessages : &_globalMessages;
}

int ChatSystem::NewMessagesCount()
{
    // _guildMessages may still contain messages of a guild that the player has left.
    if (!m_instance || !Session::IsGuildChatAvailable())
        return 0;
    const User& player = *Session::UserCurrent();
    const Messages& messages = m_instance->_guildMessages;
    const auto lastRead = std::ranges::find(messages, player.m_chatMessage, [](const auto& p_message) { return p_message->m_id; });
    // The last read message may be deleted, or older than the list. Only then the time decides, because it is the same for several
    // messages.
    const bool isListed = lastRead != messages.end();
    const auto isNew = [&](const ChatMessagePtr& p_message)
    { return IsOfOthers(p_message) && (isListed || p_message->m_createdAt / 1000 > player.m_chatTimestamp); };
    // The newest message is first, so counting stops at the last read one. Of 9, 8, 7, 6 with 7
    // read, 9 and 8 are checked. If 7 isn't listed, all are checked by time: a message from 12500
    // ms belongs to second 12 and is new if m_chatTimestamp is below 12.
    return static_cast<int>(std::count_if(messages.begin(), lastRead, isNew));
}

void ChatSystem::MarkAsRead()
{
    User& player = *Session::UserCurrent();
    // While the session starts over, the player's preferences are empty: saving them would spoil their file.
    if (player.LoginState() != LoginStatus::IsLogged)
        return;
    // A new message can come before the history, which may contain older ones that the player hasn't seen.
    if (!IsRoomLoaded())
        return;
    const bool isGuild = GameChat::currentChatType == ChatType::GuildChatType;
    const Messages& messages = isGuild ? m_instance->_guildMessages : m_instance->_globalMessages;
    // The player's own message may be listed before older ones of others have arrived.
    const auto newest = std::ranges::find_if(messages, IsOfOthers);
    // Saves the preferences only when there is something new to mark in the guild's room.
    if (newest == messages.end() || (isGuild && (*newest)->m_id == player.m_chatMessage))
        return;
    // Milliseconds become seconds by the same division as in NewMessagesCount, so the message
    // marked here doesn't count as new by its time.
    const int time = static_cast<int>((*newest)->m_createdAt / 1000);
    if (!isGuild)
    {
        // For the global room only the time is kept, and nothing is saved here.
        player.m_globalChatTimestamp = time;
        return;
    }
    player.m_chatTimestamp = time;
    player.m_chatMessage = (*newest)->m_id;
    player.SaveUserPref();
}

void ChatSystem::SendMessage(const std::string& p_text, const std::string& p_data)
{
    SendMessage(p_text, p_data, GameChat::currentChatType);
}

void ChatSystem::SendMessage(const std::string& p_text, const std::string& p_data, ChatType p_room)
{
    if (!m_instance)
        return;
    // The text goes to the room that was asked for, even if the other one is shown. Without a
    // channel it waits until HandleEntered sends it or ForgetConnection drops it.
    if (const ChatChannelPtr channel = m_instance->ChannelOf(p_room))
        m_instance->Send(channel, p_text, p_data);
    else
        m_instance->_unsent.push_back({p_room, p_text, p_data});
}

void ChatSystem::Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data)
{
    // Only a message without data counts as written by the player. Others, such as challenges,
    // don't go back into the draft when they fail.
    const auto sent = [this, p_channel, p_text, isWritten = p_data.empty()](const ChatMessagePtr& p_message, const std::string& p_error)
    {
        // The sent message is listed like a received one. Should it also arrive live, AddMessage
        // refuses the second by its id.
        if (p_message && p_error.empty())
            return OnMessageReceived(p_channel, p_message);
        if (p_error == kTooManyMessages)
            Tutorial::DisplayError("chat.toofast", true);
        else
            Log::Error("The chat channel {} did not take \"{}\": {}", p_channel->m_url, p_text, p_error);
        if (!isWritten)
            return;
        // Appended, because the player may be writing again already.
        std::string& draft = GameChat::Draft(p_channel->m_open ? ChatType::GlobalChatType : ChatType::GuildChatType);
        // If "hello" fails while the draft already says "wait", the draft becomes "wait hello".
        draft += draft.empty() ? p_text : " " + p_text;
        NotificationSystem::Publish(ChatMessageFailedEvent());
    };
    // The answer isn't waited for: the message is sent even if the service refuses the new name.
    if (const std::string& nickname = Session::UserCurrent()->NickName(); nickname != _nickname)
        ChatService::Current().SetNickname(_nickname = nickname, [](const std::string&) {}); // the nickname has changed
    ChatService::Current().Send(p_channel, p_text, p_data, ForThisConnection(sent));
}

void ChatSystem::OnMessageReceived(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message)
{
    // Messages for the room that isn't current are dropped. ConnectCurrent loads the history when
    // the player changes to that room.
    if (p_channel != CurrentChannel())
        return;
    if (!AddMessage(p_message))
        return;
    if (IsOfUser(p_message))
        NotificationSystem::Publish(ChatMessageEvent{p_message, ReadType(ReadJson(p_message->m_text).m_value), GameChat::currentChatType});
    else
        NotificationSystem::Publish(AdminChatMessageEvent{p_message});
}

/// Adds a message at the top of its room's list. Of the player's challenges for the same plan and map, the newest stays, and the other is
/// deleted. Returns false when nothing is added: the room was never entered, the message is listed already (it can arrive both live and in
/// the history), or it is the older challenge.
bool ChatSystem::AddMessage(const ChatMessagePtr& p_message)
{
    Messages* const list = ListOf(p_message->m_channelUrl);
    if (!list || std::ranges::count(*list, p_message->m_id, &ChatMessage::m_id) > 0)
        return false;
    const auto isSame = [&](const ChatMessagePtr& p_listed) { return AreSameChallenge(p_listed, p_message); };
    if (const auto listed = std::ranges::find_if(*list, isSame); listed != list->end())
    {
        // With equal times the arriving message counts as the older one, so the listed challenge
        // stays.
        const ChatMessagePtr older = (*listed)->m_createdAt < p_message->m_createdAt ? *listed : p_message;
        std::erase(*list, older);
        // Both messages had to pass ListOf to get here, so their channel is in the map and the
        // brackets don't add an empty entry.
        ChatService::Current().Delete(_enteredChannels[older->m_channelUrl], older);
        NotificationSystem::Publish(RemoveChatMessageEvent{older, GameChat::currentChatType});
        if (older == p_message)
            return false;
    }
    list->insert(list->begin(), p_message);
    // Cuts off the end of the list, where the oldest messages are.
    if (list->size() > m_maxGuildMessages)
        list->resize(m_maxGuildMessages);
    return true;
}

const std::string& ChatSystem::NoticeMarker()
{
    return GlobalDataManager::Data().m_chatNoticeMarker;
}

ChatMessageType ChatSystem::ReadType(const Value& p_dictionary)
{
    ChatMessageType type{};
    // The type may be a name or a number: "kick" and 5 both give ChatMessageType::kick. Numbers
    // outside 0 to 7, such as -1 or 8, give unknown. A kind added after challenge must also raise
    // the limit below, or its number would be taken for unknown.
    if (boost::describe::enum_from_string(p_dictionary["type"].AsText().c_str(), type))
        return type;
    const int number = Reading::TryInteger(p_dictionary, "type").value_or(0);
    const bool isKnown = number >= 0 && number <= static_cast<int>(ChatMessageType::challenge);
    return isKnown ? static_cast<ChatMessageType>(number) : ChatMessageType::unknown;
}

bool ChatSystem::ParseChallengeMessage(const ChatMessagePtr& p_message, std::string& p_planId, std::string& p_mapNameKey)
{
    // Cleared first, so that both are empty whenever the result is false.
    p_planId.clear();
    p_mapNameKey.clear();
    if (!p_message || p_message->m_text != kChallenge)
        return false;
    // Both values are inside an inner object: {"data": {"battle_plan_id": "12", "map_name_key":
    // "north"}} gives the plan "12" and the map "north".
    const Value data = ReadJson(p_message->m_data).m_value["data"];
    if (data["battle_plan_id"].IsNone() || data["map_name_key"].IsNone())
        return false;
    p_planId = data["battle_plan_id"].ToText();
    p_mapNameKey = data["map_name_key"].ToText();
    return true;
}

// --- The window ---

void ChatSystem::DisplayChat(bool p_display)
{
    DisplayChat(p_display, GameChat::currentChatType);
}

void ChatSystem::DisplayChat(bool p_display, ChatType p_type)
{
    const bool isOpen = PopupSystem::PopupDisplayed(kPopup);
    if (!p_display)
    {
        // Closing doesn't change the room itself. ReturnToGuild does so in a later Update, once
        // the window has left the stack.
        if (isOpen)
            PopupSystem::ClosePopup(kPopup);
        return;
    }
    if (!m_instance)
        return;
    if (isOpen)
    {
        // An open window switches its room instead of being created a second time.
        if (GameChat* const chat = PopupSystem::CurrentPopup()->GetComponent<GameChat>())
            chat->SwitchChat(static_cast<int>(p_type));
        return;
    }
    // Must be set before UpdateConnect, which chooses the channel by it.
    GameChat::currentChatType = p_type;
    UpdateConnect();
    WebAnalytics::LogScreen(kPopup);
    PopupSystem::CreateAndShowPopup(m_instance->m_popupChat, BlurMode::NoBlur, false, false);
}
