#pragma once
// The chat that the game server itself offers, as plain requests below /chat/.
//
// Once connected it asks for news every second while the chat is open, and every ten while it is closed: a phone's radio sleeps
// between. They tell of all rooms of the player; whoever said something is known to the
// server by the session, so nothing here proves an identity. Silent without a session. An unreachable server is asked again until
// it answers, and what was said meanwhile is told then.
#include "engine/object/Object.h"
#include "engine/object/Value.h"
#include "engine/platform/ChatService.h"

#include <map>

class ServerChat : public Object,
                   public ChatService
{
public:
    struct Session
    {
        std::string m_address; ///< of the server; empty while none is known
        std::string m_token;   ///< empty for nobody
    };
    /// Asked before each request: it can change at any time.
    static inline std::function<Session()> m_session;

    void Init(const std::string& p_appId) override;
    void Connect(const std::string& p_userId, Answer p_answer) override;
    void SetNickname(const std::string& p_nickname, Answer p_answer) override; ///< the server goes by the account's
    void GroupChannels(ChannelsAnswer p_answer) override;
    void OpenChannel(const std::string& p_url, ChannelAnswer p_answer) override;
    void Enter(const ChatChannelPtr& p_channel, Answer p_answer) override;
    void History(const ChatChannelPtr& p_channel, int p_most, MessagesAnswer p_answer) override;
    void Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data, MessageAnswer p_answer) override;
    void Delete(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message) override;
    void Update() override;

private:
    using ReplyHandler = std::function<void(const Value& p_reply, const std::string& p_error)>;

    void Ask(const std::string& p_operation, const Value& p_data, ReplyHandler p_handler);
    void HandleNews(const Value& p_reply, const std::string& p_error);
    ChatChannelPtr Channel(const std::string& p_url, bool p_open);

    bool _isInitialised = false;
    std::string _userId;                             ///< empty until connected
    std::map<std::string, ChatChannelPtr> _channels; ///< those that were asked for, by address
    std::int64_t _newest = 0;                        ///< the number of the last message that the server has told of
    float _waited = 0;                               ///< seconds since the last look for news
    bool _isAsking = false;
    bool _isOffline = false; ///< the last look found no server
};
