#pragma once
// A player's message came into the current channel of the chat, or left from here.

/// What the message tells: the second to the sixth are notices of the guild.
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

struct ChatMessageEvent
{
    ChatMessageType m_type = ChatMessageType::unknown;
};
