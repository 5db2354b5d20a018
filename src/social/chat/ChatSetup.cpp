#include "social/chat/ChatSetup.h"

#include "engine/object/Describe.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/EventProcessor.h"
#include "social/chat/GameChat.h"

void RegisterChatTypes()
{
    RegisterType<ChatSystem>();
    RegisterType<EventProcessor>();
    RegisterType<GameChat>();
}
