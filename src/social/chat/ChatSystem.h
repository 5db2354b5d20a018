#pragma once
// The chat: one room for the player's guild and one for all players. Keeps the newest messages of the open room.
//
// Belongs to the first scene and lives for the whole run. Only one room is open at a time (GameChat::currentChatType): messages in the
// other are ignored. Without the chat's window, it is the guild's. Choosing a room clears both lists and loads its history again.
// Everything happens on the main thread.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "net/RequestManager.h"
#include "social/chat/ChatEvents.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

class EventProcessor;

class ChatSystem : public Component,
                   public Hears<ChatSystem, Quorvel::EnvironnementConfigUpdatedEvent, UserUpdateEvent, UserLoginEvent>
{
public:
    using Messages = std::vector<ChatMessagePtr>; ///< newest first

    static constexpr int m_maxGuildMessages = 100; ///< most messages kept of a room

    std::shared_ptr<SceneObject> m_popupChat; ///< template of the popup "Chat", with a GameChat

    void Awake() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const Quorvel::EnvironnementConfigUpdatedEvent& p_event);
    void HandleEvent(const UserUpdateEvent& p_event);
    void HandleEvent(const UserLoginEvent& p_event);

    // --- The listed messages, or null without a ChatSystem ---
    static const Messages* GuildMessages();
    static const Messages* GeneralMessages();
    static const Messages* CurrentMessages(const std::string& p_channelUrl); ///< also null for a channel that was never entered
    static int NewMessagesCount(); ///< the guild's unread messages, as far as GuildMessages() has them
    /// Notes that the player has seen the open room's newest message, also for the next start.
    static void MarkAsRead();

    // --- Rooms and sending ---
    /// Enters the current room's channel when necessary.
    static void UpdateConnect();
    /// Whether the current room's history has arrived, even if it is empty.
    static bool IsRoomLoaded() { return m_instance && m_instance->_loaded; }
    /// Whether a room is chosen. False again after a failure to enter it or to load its history.
    static bool IsRoomExpected() { return m_instance && !m_instance->_lastChannel.value_or("").empty(); }
    /// Sends a message to the current room, once that is entered. p_data is empty for a text that the player wrote. With p_data, p_text is
    /// a key of the language table.
    static void SendMessage(const std::string& p_text, const std::string& p_data);
    /// Sends a message to p_room, which need not be the current room.
    static void SendMessage(const std::string& p_text, const std::string& p_data, ChatType p_room);

    // --- The window ---
    static void DisplayChat(bool p_display);
    static void DisplayChat(ChatType p_type) { DisplayChat(true, p_type); }
    static void DisplayChat(bool p_display, ChatType p_type);

    // --- Reading messages. They come from other players' games and may contain anything ---
    /// The value of ChatMessage::m_data that marks a notice from the server.
    static const std::string& NoticeMarker();
    /// The field "type" of a notice or of a message's data: a name or a number.
    static ChatMessageType ReadType(const Value& p_dictionary);
    /// Reads a challenge. Returns false and empties both texts for any other message.
    static bool ParseChallengeMessage(const ChatMessagePtr& p_message, std::string& p_planId, std::string& p_mapNameKey);

private:
    struct Unsent
    {
        ChatType m_type;
        std::string m_text;
        std::string m_data;
    };

    // --- The connection ---
    void Initialize();
    void AddHandlers();
    void ConnectCurrent();
    void ReturnToGuild();
    void ForgetConnection();
    void ForgetOldAccount();
    void HandlePause(bool p_paused);
    void HandleReconnectFailed();

    // --- Channels ---
    std::string WantedChannel() const;
    ChatChannelPtr CurrentChannel() const;
    ChatChannelPtr& ChannelOf(ChatType p_type);
    void ConnectChatService(const std::string& p_channelUrl, ChatType p_type);
    void EnterChannel(const std::string& p_channelUrl, ChatType p_type);
    void EnterOpenChannel(const std::string& p_channelUrl);
    void EnterGroupChannel(const std::string& p_channelUrl);
    void HandleEntered(const std::string& p_channelUrl, ChatType p_type, const ChatChannelPtr& p_channel);
    /// Logs the problem. The next UpdateConnect tries again.
    void GiveUp(const std::string& p_channelUrl, const char* p_problem, const std::string& p_error);
    void GetPreviousMessages(const std::string& p_channelUrl, const ChatChannelPtr& p_channel);
    void HandlePreviousMessages(const ChatChannelPtr& p_channel, const Messages& p_messages);

    // --- Messages ---
    Messages* ListOf(const std::string& p_channelUrl);
    void Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data);
    void OnMessageReceived(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message);
    bool AddMessage(const ChatMessagePtr& p_message);

    /// Wraps a handler: it isn't called after the account or the server has changed.
    template <class Handler>
    auto ForThisConnection(Handler p_handler);

    static inline Ref<ChatSystem> m_instance;

    std::optional<std::string> _lastChannel = ""; ///< url of the chosen channel; empty without one or after a failure, none after a pause
    bool _initHandlers = false;
    bool _init = false;
    bool _connected = false;
    std::string _appId;  ///< id that the ChatService was initialised with
    std::string _userId; ///< user id of the connection
    std::string _nickname;
    int _connection = 0; ///< counts connections; replies to older ones are ignored
    int _load = 0;       ///< counts requested histories; only the newest is used
    bool _loaded = false;
    Ref<EventProcessor> _eventProcessor;
    Messages _guildMessages;
    Messages _globalMessages;
    ChatChannelPtr _guildChannel;
    ChatChannelPtr _globalChannel;
    std::map<std::string, ChatChannelPtr> _enteredChannels; ///< by the requested url and by the channel's own
    std::vector<Unsent> _unsent;                            ///< messages that wait until their room is entered

    BOOST_DESCRIBE_CLASS(ChatSystem, (Component), (m_popupChat), (), ())
};
