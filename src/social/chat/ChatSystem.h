#pragma once
// The chat, with a room for the guild and one for everybody. There is none yet: what the player sends is only noted in the journal.
#include "engine/platform/ServiceCalls.h"
#include "social/chat/ChatEvents.h"

#include <string>
#include <vector>

class ChatSystem
{
public:
    using Messages = std::vector<ChatMessagePtr>; ///< newest first

    // Null without a chat.
    static const Messages* GuildMessages() { return nullptr; }
    static const Messages* GeneralMessages() { return nullptr; }
    static int NewMessagesCount() { return 0; } ///< of the guild, unread
    /// What a notice of the server carries as its data.
    static const std::string& NoticeMarker()
    {
        static const std::string marker;
        return marker;
    }

    /// Enters the channel of the current room when it is another than the last.
    static void UpdateConnect() {}
    static void DisplayChat(bool /*p_display*/) {}
    /// Opens one of the rooms.
    static void DisplayChat(ChatType p_type) { ServiceCalls::Note(p_type == ChatType::GuildChatType ? "chat: guild" : "chat: everybody"); }
    /// Into the current room. The text may be a key of the language table; the data is for the game of whoever reads it.
    static void SendMessage(const std::string& p_text, const std::string& p_data)
    {
        ServiceCalls::Note("chat message " + p_text + " " + p_data);
    }
};
