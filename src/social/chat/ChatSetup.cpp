/*
 * Registers the classes of the chat, from the system that holds the connection to the cells of its
 * lists. ChatSystem adds an EventProcessor to its own object in Start, while GameChat is looked up
 * as a component of the chat's popup.
 */
#include "social/chat/ChatSetup.h"

#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "presentation/popup/Popup.h"
#include "session/UIManager.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/EventProcessor.h"
#include "social/chat/GameChat.h"
#include "social/chat/GuildApplyCellDisplay.h"
#include "social/chat/GuildApplyListDisplay.h"
#include "social/chat/MessageCellDisplay.h"
#include "social/chat/OpenChat.h"

void RegisterChatTypes()
{
    RegisterType<ChatSystem>();
    RegisterType<EventProcessor>();
    RegisterType<GameChat>();
    RegisterType<GuildApplyCellDisplay>();
    RegisterType<GuildApplyListDisplay>();
    RegisterType<MessageCellDisplay>();
    RegisterType<OpenChat>();
}
