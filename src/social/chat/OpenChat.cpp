/*
 * Opens the chat and keeps its button's badge current, working the badge out afresh from
 * ChatSystem and GuildApplyListContainer at each event instead of keeping a count.
 */
#include "social/chat/OpenChat.h"

#include "core/widget/OptionalParts.h"
#include "session/SessionState.h"
#include "session/UIManager.h"
#include "session/User.h"
#include "social/GuildApplyListContainer.h"
#include "social/chat/ChatSystem.h"
#include "social/guild/GuildUnlock.h"

void OpenChat::Awake()
{
    if (m_uiManager)
        m_uiManager->m_checkAppearanceMethod = [] { return Session::UserCurrent()->Guild() || GuildUnlock::IsUnlocked(); };
}

void OpenChat::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void OpenChat::Open()
{
    ChatSystem::DisplayChat(true);
}

void OpenChat::UpdateDisplay()
{
    const int unread = ChatSystem::NewMessagesCount();
    const bool isAsked = !GuildApplyListContainer::GuildApplyList().empty();
    OptionalParts::Show(m_new, isAsked || unread > 0);
    // A request outranks the count: with 3 unread messages and a request the badge reads "!",
    // without the request "3".
    OptionalParts::Write(m_newText, isAsked ? "!" : std::to_string(unread));
}
