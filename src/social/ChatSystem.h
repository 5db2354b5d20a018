#pragma once
// The chat, with a room for the guild and one for everybody. There is none yet: what the player sends is only noted in the journal.
#include "engine/platform/ServiceCalls.h"

#include <string>

enum class ChatType
{
    GuildChatType = 0,
    GlobalChatType = 1
};

class ChatSystem
{
public:
    /// Opens one of the rooms.
    static void DisplayChat(ChatType p_type) { ServiceCalls::Note(p_type == ChatType::GuildChatType ? "chat: guild" : "chat: everybody"); }
    /// Into the room that was opened last. The text may be a key of the language table; the data is for the game of whoever reads it.
    static void SendMessage(const std::string& p_text, const std::string& p_data)
    {
        ServiceCalls::Note("chat message " + p_text + " " + p_data);
    }
};
