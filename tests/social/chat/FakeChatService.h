/*
 * Keeps rooms and their messages in memory and answers the game's calls from them, while tests
 * play the other members and the server. Both sides work on the same m_rooms: Say, Notice and
 * Administrate store a message with Add and pass it on with Tell, and the game reads and changes
 * the same lists through History, Send and Delete. Each call of the game is written to m_calls
 * before its answer is queued with ServiceCalls::AnswerLater, so answers do not arrive inside the
 * call. A word in m_failing turns the answers to that call into errors.
 */
#pragma once
// A chat service for tests: its rooms, what others say in them, and what the game did with them.
//
//     const auto chat = FakeChatService::Install(); // ChatService::Use(nullptr) ends it
//     chat->AddRoom("guild", false);
//     chat->Say("guild", "Bertram", "Hello");       // heard at the next fixed step
#include "engine/object/Json.h"
#include "engine/platform/ChatService.h"
#include "engine/platform/ServiceCalls.h"
#include "session/GlobalDataManager.h"
#include "social/chat/ChatEvents.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <set>

class FakeChatService : public ChatService
{
public:
    struct Room
    {
        ChatChannelPtr m_channel;
        std::vector<ChatMessagePtr> m_messages; ///< newest first
    };

    std::vector<Room> m_rooms;
    std::vector<std::string> m_calls;       ///< "connect ada", "send guild Hello"...
    // Looked up when the call is made, not when it is answered, so a change does not affect
    // answers that are already queued.
    std::set<std::string> m_failing;        ///< first words of the calls that are answered with an error
    std::string m_userId, m_nickname;       ///< of the player in the chat
    std::int64_t m_now = 1'700'000'000'000; ///< milliseconds; a second later with each message

    static std::shared_ptr<FakeChatService> Install()
    {
        auto fake = std::make_shared<FakeChatService>();
        ChatService::Use(fake);
        return fake;
    }

    void AddRoom(const std::string& p_url, bool p_open)
    {
        // The room must exist before anything is said in it, since Add and Tell use the result of
        // Find without a check. The channel object made here is the one handed out in each answer,
        // so pointers to it can be compared.
        m_rooms.push_back({std::make_shared<ChatChannel>(ChatChannel{p_url, p_open}), {}});
    }

    // --- What others write, and a lost connection ---
    ChatMessagePtr Say(const std::string& p_url, const std::string& p_name, const std::string& p_text, const std::string& p_data = {})
    {
        return Tell(Add({ChatMessage::Kind::User, {}, 0, p_url, p_text, p_data, "id of " + p_name, p_name}));
    }
    /// A notice of the game server about a member of the guild.
    ChatMessagePtr Notice(const std::string& p_url, ChatMessageType p_type, const std::string& p_target, const std::string& p_sender = {},
                          const std::string& p_rank = {})
    {
        // The type is written as a number, so a join notice for Cleo reads
        // {"type":1,"target":"Cleo"}. Sender and rank appear only if they are given, and the
        // message itself has no sender; the marker in its data sets it apart from what players
        // write.
        Value text = Value::Of({{"type", static_cast<int>(p_type)}, {"target", p_target}});
        if (!p_sender.empty())
            text.Set("sender", p_sender);
        if (!p_rank.empty())
            text.Set("rank", p_rank);
        return Tell(Add({ChatMessage::Kind::User, {}, 0, p_url, WriteJson(text), GlobalDataManager::Data().m_chatNoticeMarker, {}, {}}));
    }
    ChatMessagePtr Administrate(const std::string& p_url, const std::string& p_text)
    {
        return Tell(Add({ChatMessage::Kind::Admin, {}, 0, p_url, p_text, {}, {}, {}}));
    }
    /// Tells the game of the message, perhaps again.
    ChatMessagePtr Tell(ChatMessagePtr p_message)
    {
        // Without a listener the message is just in the history, which is how tests prepare a room
        // before the game connects.
        if (m_onMessage)
            m_onMessage(Find(p_message->m_channelUrl)->m_channel, p_message);
        return p_message;
    }
    // The game must have set its handler before this is called; unlike Tell, it does not check.
    void FailToReconnect() const { m_onReconnectFailed(); }

    /// Adds the message to the history, without telling the game.
    ChatMessagePtr Add(ChatMessage p_message)
    {
        // Id and time given by the caller are overwritten. The first message gets id "1" and the
        // time 1'700'000'001'000, as m_now is raised before it is used.
        p_message.m_id = std::to_string(++_lastId);
        p_message.m_createdAt = m_now += 1000;
        auto message = std::make_shared<const ChatMessage>(std::move(p_message));
        auto& messages = Find(message->m_channelUrl)->m_messages;
        // Inserting at the front keeps the list newest first, on which History relies when it cuts
        // off the end.
        messages.insert(messages.begin(), message);
        return message;
    }

    // --- What the game does ---
    void Init(const std::string& p_appId) override { Fails("init " + p_appId); }
    void Connect(const std::string& p_userId, Answer p_answer) override
    {
        m_userId = p_userId;
        Finish("connect " + p_userId, p_answer);
    }
    void SetNickname(const std::string& p_nickname, Answer p_answer) override
    {
        m_nickname = p_nickname;
        Finish("nickname " + p_nickname, p_answer);
    }
    void GroupChannels(ChannelsAnswer p_answer) override
    {
        std::vector<ChatChannelPtr> channels;
        // Open rooms are left out; the game has to reach them through OpenChannel and Enter.
        for (const Room& room : m_rooms)
            if (!room.m_channel->m_open)
                channels.push_back(room.m_channel);
        AnswerWith("groups", p_answer, channels);
    }
    void OpenChannel(const std::string& p_url, ChannelAnswer p_answer) override
    {
        const Room* const room = Find(p_url);
        AnswerWith("open " + p_url, p_answer, room ? room->m_channel : nullptr);
    }
    void Enter(const ChatChannelPtr& p_channel, Answer p_answer) override { Finish("enter " + p_channel->m_url, p_answer); }
    void History(const ChatChannelPtr& p_channel, int p_most, MessagesAnswer p_answer) override
    {
        // Works on a copy, so the answer shows the room as it was when asked, even if messages are
        // added or deleted before it arrives.
        std::vector<ChatMessagePtr> messages = Find(p_channel->m_url)->m_messages;
        messages.resize(std::min(messages.size(), static_cast<std::size_t>(p_most)));
        AnswerWith("history " + p_channel->m_url, p_answer, messages);
    }
    void Send(const ChatChannelPtr& p_channel, const std::string& p_text, const std::string& p_data, MessageAnswer p_answer) override
    {
        const std::string call = "send " + p_channel->m_url + " " + p_text;
        // Has to be known before AnswerWith, because its argument is evaluated first and Add would
        // already have stored the message. The sender gets the message through the answer alone;
        // Tell is not called for it.
        const bool fails = m_failing.contains("send");
        AnswerWith(call, p_answer,
                   fails ? nullptr : Add({ChatMessage::Kind::User, {}, 0, p_channel->m_url, p_text, p_data, m_userId, m_nickname}));
    }
    void Delete(const ChatChannelPtr& p_channel, const ChatMessagePtr& p_message) override
    {
        Fails("delete " + p_channel->m_url + " " + p_message->m_id);
        // Compares ids and not pointers, because the game may hold a copy of the message.
        std::erase_if(Find(p_channel->m_url)->m_messages, [&](const ChatMessagePtr& p_each) { return p_each->m_id == p_message->m_id; });
    }

    std::vector<std::string> TakeCalls() { return std::exchange(m_calls, {}); }

private:
    Room* Find(const std::string& p_url)
    {
        // The result points into m_rooms and may become invalid with the next AddRoom, so it is
        // used at once and not kept.
        const auto room = std::ranges::find(m_rooms, p_url, [](const Room& p_room) { return p_room.m_channel->m_url; });
        return room == m_rooms.end() ? nullptr : &*room;
    }

    bool Fails(const std::string& p_call)
    {
        m_calls.push_back(p_call);
        // Only the first word counts: "send owls Hi" fails if "send" is in the set. Without a
        // space, as in "groups", find returns npos and the whole call is compared.
        return m_failing.contains(p_call.substr(0, p_call.find(' ')));
    }
    void Finish(const std::string& p_call, const Answer& p_answer)
    {
        // Fails runs while the capture is made, so the call is recorded now and in the right order
        // although its answer comes later.
        ServiceCalls::AnswerLater([p_answer, error = Fails(p_call) ? "refused" : ""] { p_answer(error); });
    }
    template <class TAnswer, class TResult>
    void AnswerWith(const std::string& p_call, const TAnswer& p_answer, TResult p_result)
    {
        // The result is captured by value, since the caller's variables are gone when the answer
        // is given.
        ServiceCalls::AnswerLater([p_answer, p_result, fails = Fails(p_call)]
                                  { fails ? p_answer({}, "refused") : p_answer(p_result, ""); });
    }

    int _lastId = 0;
};
