#pragma once
// The chat that the game server itself offers, as plain requests below /chat/.
//
// Once the client knows a channel, it asks for news: every second while the chat is open, less often while it is closed or requests fail.
// The next answer brings the messages sent meanwhile. Requests fail without a session, by which the server identifies the sender.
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
        std::string m_address; ///< the server's; empty while unknown
        std::string m_token;   ///< empty while nobody is signed in
    };
    /// Called before each request: the session can change at any time.
    static inline std::function<Session()> m_session;

    void Init(const std::string& p_appId) override;
    void Connect(const std::string& p_userId, Answer p_answer) override;
    void SetNickname(const std::string& p_nickname, Answer p_answer) override; ///< ignored: the server uses the account's name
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
    std::map<std::string, ChatChannelPtr> _channels; ///< channels that were looked up, by m_url
    std::int64_t _newest = 0;                        ///< number of the server's newest message, as last reported
    float _waited = 0;                               ///< seconds counted towards the next request for news
    bool _isAsking = false;
    bool _isOffline = false; ///< the last request for news failed
};
