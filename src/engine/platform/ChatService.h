#pragma once
// The hosted chat: group channels for guilds, open channels for everybody.
//
// Each Answer is called once, after the call has returned. Received messages and reconnection failures come through the handlers, perhaps
// on another thread. m_onMessage doesn't get the player's own messages: the answer of Send has them.
#include "engine/platform/OutsideService.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

struct ChatMessage
{
    enum class Kind
    {
        User,
        Admin,
        Other
    };

    Kind m_kind = Kind::User;
    std::string m_id;
    std::int64_t m_createdAt = 0; ///< milliseconds since 1970, UTC
    std::string m_channelUrl;
    std::string m_text;
    std::string m_data; ///< more data for the receiving game; may be empty
    std::string m_senderId;
    std::string m_senderName;
};
using ChatMessagePtr = std::shared_ptr<const ChatMessage>;

struct ChatChannel
{
    std::string m_url; ///< the game server's name for the channel
    bool m_open = false;
};
using ChatChannelPtr = std::shared_ptr<const ChatChannel>;

class ChatService : public OutsideService<ChatService>
{
public:
    // An empty error means success.
    using Answer = std::function<void(const std::string& p_error)>;
    using ChannelAnswer = std::function<void(const ChatChannelPtr& p_channel, const std::string& p_error)>;
    using ChannelsAnswer = std::function<void(const std::vector<ChatChannelPtr>& p_channels, const std::string& p_error)>;
    using MessageAnswer = std::function<void(const ChatMessagePtr& p_message, const std::string& p_error)>;
    using MessagesAnswer = std::function<void(const std::vector<ChatMessagePtr>& p_messages, const std::string& p_error)>;

    /// p_channel is the object that GroupChannels or OpenChannel has returned.
    std::function<void(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message)> m_onMessage;
    std::function<void()> m_onReconnectFailed;
    /// Whether the player sees the chat. If not, messages may come some seconds later, which saves a phone's battery.
    bool m_isOpen = false;

    virtual ~ChatService() = default;

    virtual void Init(const std::string& p_appId) = 0; ///< may be called again
    virtual void Connect(const std::string& p_userId, Answer p_answer) = 0;
    virtual void SetNickname(const std::string& p_nickname, Answer p_answer) = 0;
    virtual void GroupChannels(ChannelsAnswer p_answer) = 0; ///< the user's own channels, even those without messages
    virtual void OpenChannel(const std::string& p_url, ChannelAnswer p_answer) = 0;
    virtual void Enter(const ChatChannelPtr& p_channel, Answer p_answer) = 0;                       ///< for open channels
    virtual void History(const ChatChannelPtr& p_channel, int p_most, MessagesAnswer p_answer) = 0; ///< newest first
    virtual void Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data, MessageAnswer p_answer) = 0;
    virtual void Delete(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message) = 0;
    virtual void Update() {} ///< looks for news; called once a frame by the code that uses the chat

    static std::shared_ptr<ChatService> MakeOwn();
};
