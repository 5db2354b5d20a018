#pragma once
// The chat: a room for the player's guild and one for everybody. Talks to the chat's service, and keeps the newest messages of
// both rooms.
//
// Stands in the first scene and stays. One room is open at a time (GameChat::currentChatType); what comes into the other is
// not heard, and entering a room empties both lists and loads its history anew. Everything happens on the main thread.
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

    static constexpr int m_maxGuildMessages = 100; ///< kept of each room

    std::shared_ptr<SceneObject> m_popupChat; ///< its popup is named "Chat" and carries a GameChat

    void Awake() override;
    void Start() override;
    void Update() override;
    void HandleEvent(const Quorvel::EnvironnementConfigUpdatedEvent& p_event);
    void HandleEvent(const UserUpdateEvent& p_event);
    void HandleEvent(const UserLoginEvent& p_event);

    // --- What was said. Null without a chat ---
    static const Messages* GuildMessages();
    static const Messages* GeneralMessages();
    static const Messages* CurrentMessages(const std::string& p_channelUrl); ///< null, too, for a channel that was never entered
    static int NewMessagesCount();                                           ///< of the guild, unread

    // --- Talking ---
    /// Enters the channel of the current room when it is another than the last.
    static void UpdateConnect();
    /// Whether what was said in the current room is there, if only nothing.
    static bool IsRoomLoaded() { return m_instance && m_instance->_loaded; }
    /// Whether it may still come: else the server has no such room, or doesn't answer.
    static bool IsRoomExpected() { return m_instance && !m_instance->_lastChannel.value_or("").empty(); }
    /// Into the current room, as soon as it is entered. The text may be a key of the language table; the data is for the game of
    /// whoever reads it.
    static void SendMessage(const std::string& p_text, const std::string& p_data);

    // --- The window ---
    static void DisplayChat(bool p_display);
    static void DisplayChat(ChatType p_type) { DisplayChat(true, p_type); }
    static void DisplayChat(bool p_display, ChatType p_type);

    // --- How messages are to be read. They come from other players' games: anything may stand in them ---
    /// What a notice of the server carries as its data.
    static const std::string& NoticeMarker();
    /// The member "type" of a notice, or of a message's data: by its name or number.
    static ChatMessageType ReadType(const Value& p_dictionary);
    /// False, with both texts empty, for any other message.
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
    void FollowGuild();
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
    /// For now: whoever asks for the room again, by opening the chat for example, makes the next attempt.
    void GiveUp(const std::string& p_channelUrl, const char* p_problem, const std::string& p_error);
    void GetPreviousMessages(const std::string& p_channelUrl, const ChatChannelPtr& p_channel);
    void HandlePreviousMessages(const ChatChannelPtr& p_channel, const Messages& p_messages);

    // --- Messages ---
    Messages* ListOf(const std::string& p_channelUrl);
    void Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data);
    void OnMessageReceived(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message);
    bool AddMessage(const ChatMessagePtr& p_message, bool p_isNew);
    /// Of the player's own challenges those that say the same and are newer, or all of them while this one is not listed.
    int RemoveOldChallengeMessages(const ChatMessagePtr& p_message);

    /// An answer that is dropped once the account or the application has changed.
    template <class Handler>
    auto ForThisConnection(Handler p_handler);

    static inline Ref<ChatSystem> m_instance;

    std::optional<std::string> _lastChannel = ""; ///< the last that was chosen, empty when it couldn't be entered; none after a pause
    bool _initHandlers = false;
    bool _init = false;
    bool _connected = false;
    std::string _appId;  ///< with which the client was initialised
    std::string _userId; ///< as whom it was connected
    std::string _nickname;
    int _connection = 0;  ///< raised when all that was asked before is void
    int _load = 0;        ///< of histories: only the newest counts
    bool _loaded = false; ///< the newest has come
    bool _hadGuildChat = false;
    Ref<EventProcessor> _eventProcessor;
    Messages _guildMessages;
    Messages _globalMessages;
    ChatChannelPtr _guildChannel;
    ChatChannelPtr _globalChannel;
    std::map<std::string, ChatChannelPtr> _enteredChannels; ///< by address
    std::vector<Unsent> _unsent;                            ///< until their room is entered

    BOOST_DESCRIBE_CLASS(ChatSystem, (Component), (m_popupChat), (), ())
};
