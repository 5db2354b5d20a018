#pragma once
// The chat's window.
#include "engine/object/Component.h"
#include "social/chat/ChatEvents.h"

class GameChat : public Component
{
public:
    /// The room that is open now, or will be when the chat opens: one for the whole run.
    static inline ChatType currentChatType = ChatType::GuildChatType;

    void SwitchChat(int p_chatType) { currentChatType = static_cast<ChatType>(p_chatType); }

private:
    BOOST_DESCRIBE_CLASS(GameChat, (Component), (), (), ())
};
