#pragma once
// What the chat announces.
#include "engine/platform/ChatService.h"

#include <boost/describe/enum.hpp>
#include <string>

/// The two rooms.
enum class ChatType
{
    GuildChatType = 0,
    GlobalChatType = 1
};

/// What a message tells: the second to the sixth are notices of the guild.
enum class ChatMessageType
{
    unknown = 0,
    join = 1,
    quit = 2,
    promote = 3,
    demote = 4,
    kick = 5,
    shareReplay = 6,
    challenge = 7
};
BOOST_DESCRIBE_ENUM(ChatMessageType, unknown, join, quit, promote, demote, kick, shareReplay, challenge)

/// What the server answers to a player who sends too many messages at once.
inline constexpr char kTooManyMessages[] = "too many messages at once";

/// A player's message came into the current room, or left from here.
struct ChatMessageEvent
{
    ChatMessagePtr m_message;
    ChatMessageType m_type = ChatMessageType::unknown; ///< of a notice; shared battles and challenges count as unknown
    ChatType m_chatType = ChatType::GuildChatType;
};

/// What the player wrote did not get there, and is a draft of its room again.
struct ChatMessageFailedEvent
{
};

struct AdminChatMessageEvent
{
    ChatMessagePtr m_message;
};

/// An older copy of a challenge is gone.
struct RemoveChatMessageEvent
{
    ChatMessagePtr m_message;
    ChatType m_chatType = ChatType::GuildChatType;
};

/// The history of the current room has arrived.
struct LoadPreviousMessageEvent
{
};

struct ChatTypeChangedEvent
{
    ChatType m_chatType = ChatType::GuildChatType;
};

/// The player shared the plan of this map as a challenge.
struct ChallengeEvent
{
    std::string m_mapName;
};
