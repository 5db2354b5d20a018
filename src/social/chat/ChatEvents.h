#pragma once
// The events of the chat.
#include "engine/platform/ChatService.h"

#include <boost/describe/enum.hpp>
#include <string>

/// The room of the player's guild, and that of all players.
enum class ChatType
{
    GuildChatType = 0,
    GlobalChatType = 1
};

/// The kind of a message. join to kick are notices of the guild.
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

/// The server's error when a player sends too many messages at once.
inline constexpr char kTooManyMessages[] = "too many messages at once";

/// A message of any player, or a notice of the guild, was added to the current room.
struct ChatMessageEvent
{
    ChatMessagePtr m_message;
    ChatMessageType m_type = ChatMessageType::unknown; ///< kind of a notice; unknown for all other messages, even challenges
    ChatType m_chatType = ChatType::GuildChatType;
};

/// A message that the player wrote couldn't be sent. Its text is in its room's draft again.
struct ChatMessageFailedEvent
{
};

struct AdminChatMessageEvent
{
    ChatMessagePtr m_message;
};

/// This challenge was deleted: a newer one of the player has the same plan and map.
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
