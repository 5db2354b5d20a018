#include "social/chat/GameChat.h"

#include "core/widget/OptionalParts.h"
#include "engine/audio/SoundEngine.h"
#include "engine/input/Input.h"
#include "engine/object/PlainText.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/render/Graphics.h"
#include "engine/ui/widget/InputField.h"
#include "engine/ui/widget/ScrollView.h"
#include "net/AuthenticationSystem.h"
#include "presentation/popup/Popup.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/chat/ChatSystem.h"
#include "social/chat/MessageCellDisplay.h"

#include <algorithm>
#include <utility>

using OptionalParts::Show;

// --- Opening and closing ---

void GameChat::OnEnable()
{
    SoundEngine::SetIgnoreFocus(true); // the device's keyboard takes the focus
    ChatService::Current().m_isOpen = true;
    if (!_scrollToNewMessages)
        ReloadInPlace(); // lists what came under another window
}

void GameChat::OnDisable()
{
    SoundEngine::SetIgnoreFocus(false);
    ChatService::Current().m_isOpen = false;
}

void GameChat::Start()
{
    _hadGuildChat = Session::IsGuildChatAvailable();
    InitList();
    m_inputField->SetText(Draft(currentChatType));
    ShowTabs();
    m_tableManager->SetDataSource(*this);
    NotificationSystem::Subscribe(this);
}

/// Lists the current room's messages and shows or hides the guild's tab. Without a guild chat, opens the global room.
void GameChat::InitList()
{
    const bool hasGuildChat = Session::IsGuildChatAvailable();
    Show(m_guildSectionWrapper, hasGuildChat);
    if (!hasGuildChat && currentChatType != ChatType::GlobalChatType)
    {
        currentChatType = ChatType::GlobalChatType;
        ChatSystem::UpdateConnect();
    }
    const auto* const messages = currentChatType == ChatType::GuildChatType ? ChatSystem::GuildMessages() : ChatSystem::GeneralMessages();
    Lines& lines = LinesOf(currentChatType);
    lines.clear();
    if (!messages)
        return;
    for (const ChatMessagePtr& message : *messages)
        lines.emplace_back(std::make_shared<Line>())->m_message = message;
}

void GameChat::ShowTabs() const
{
    const bool isGlobal = currentChatType == ChatType::GlobalChatType;
    m_globalSectionImage->m_color = isGlobal ? TRANSLUCENT_COLOR : UNSELECTED_COLOR;
    m_guildSectionImage->m_color = isGlobal ? UNSELECTED_COLOR : TRANSLUCENT_COLOR;
}

// --- The rooms ---

void GameChat::SwitchChat(int p_chatType)
{
    const auto type = static_cast<ChatType>(p_chatType);
    if (type == currentChatType)
        return;
    currentChatType = type;
    ShowTabs();
    Reset();
    NotificationSystem::Publish(ChatTypeChangedEvent{type});
}

void GameChat::Reset()
{
    for (Lines& lines : _lines)
        lines.clear();
    // The newest message of the room comes first, wherever the player was in the last one.
    m_tableManager->m_scrollRect->MoveContent(-m_tableManager->m_contentRectTransform->AnchoredPosition());
    _scrollToNewMessages = true;
    _submitField = false; // a second finger may have pressed "send" in this frame, for the previous room's text
    m_inputField->SetText(Draft(currentChatType));
    ChatSystem::UpdateConnect();
    if (ChatSystem::IsRoomLoaded())
        InitList(); // otherwise LoadPreviousMessageEvent will do it
    m_tableManager->Reload();
}

void GameChat::ShowWhyEmpty() const
{
    const bool isEmpty = _lines.at(static_cast<std::size_t>(currentChatType)).empty();
    const bool isLoaded = ChatSystem::IsRoomLoaded();
    Show(m_loading, isEmpty && !isLoaded && ChatSystem::IsRoomExpected());
    Show(m_silent, isEmpty && !isLoaded && !ChatSystem::IsRoomExpected());
    Show(m_empty, isEmpty && isLoaded);
}

void GameChat::HandleEvent(const LoadPreviousMessageEvent&)
{
    InitList();
    m_tableManager->Reload();
}

void GameChat::HandleEvent(const ClanQuitEvent&)
{
    currentChatType = ChatType::GlobalChatType;
    ShowTabs();
    Reset();
    NotificationSystem::Publish(ChatTypeChangedEvent{currentChatType});
}

/// After leaving a guild, the global room opens. After joining one, the window closes; it has the guild's tab when it opens again.
void GameChat::HandleEvent(const UserUpdateEvent&)
{
    const bool hadGuildChat = std::exchange(_hadGuildChat, Session::IsGuildChatAvailable());
    if (hadGuildChat && !_hadGuildChat)
        HandleEvent(ClanQuitEvent());
    else if (!hadGuildChat && _hadGuildChat && m_popup)
        m_popup->Close();
}

// --- Messages ---

void GameChat::HandleEvent(const ChatMessageEvent& p_event)
{
    if (p_event.m_chatType == ChatType::GuildChatType || p_event.m_type == ChatMessageType::unknown)
        AddMessage(p_event.m_message, p_event.m_chatType);
}

void GameChat::HandleEvent(const AdminChatMessageEvent& p_event)
{
    AddMessage(p_event.m_message, ChatType::GlobalChatType);
}

void GameChat::HandleEvent(const RemoveChatMessageEvent& p_event)
{
    std::erase_if(LinesOf(p_event.m_chatType), [&](const auto& p_line) { return p_line->m_message == p_event.m_message; });
}

void GameChat::AddMessage(const ChatMessagePtr& p_message, ChatType p_type)
{
    // ReloadInPlace moves the view by how much the list grows. Rows that are still being laid out would count, too.
    if (!_scrollToNewMessages && !m_tableManager->IsLaidOut())
        m_tableManager->Reload();
    Lines& lines = LinesOf(p_type);
    (*lines.insert(lines.begin(), std::make_shared<Line>()))->m_message = p_message;
    if (!_scrollToNewMessages)
        return ReloadInPlace();
    m_tableManager->Reload();
    m_tableManager->DisplayIndex(Table::IndexPath::zero, Table::TableManager::Position::Top);
}

/// The visible messages stay in place, or glide on, while the list grows below them.
void GameChat::ReloadInPlace()
{
    const RectTransform& content = *m_tableManager->m_contentRectTransform;
    ScrollView& view = *m_tableManager->m_scrollRect;
    const float before = content.Size().y;
    const glm::vec2 speed = view.m_velocity;
    m_tableManager->Reload(); // stops the list
    view.MoveContent({0, before - content.Size().y});
    view.m_velocity = speed;
}

void GameChat::ScrollRectDidScroll()
{
    // Not m_scrollRect's normalized position: while the window grows at its opening, rounding lifts that above 0.
    constexpr float kTolerance = 1; // units
    const RectTransform& content = *m_tableManager->m_contentRectTransform;
    const bool isWhole = content.Size().y <= m_tableManager->m_scrollRect->m_viewport->Size().y; // a finger can pull it all the same
    _scrollToNewMessages = isWhole || content.AnchoredPosition().y > -kTolerance;
}

/// Whether the player sees at least half of the newest message.
bool GameChat::IsNewestInSight() const
{
    return _scrollToNewMessages || m_tableManager->m_contentRectTransform->AnchoredPosition().y > -kSmallestRow / 2;
}

void GameChat::UpdateCell(Table::TableManager&, Table::IndexPath p_indexPath, Table::TableCell& p_cell)
{
    auto& cell = *p_cell.GetCellComponent<MessageCellDisplay>();
    cell.UpdateCell(*LinesOf(currentChatType).at(static_cast<std::size_t>(p_indexPath.m_index))->m_message);
    cell.UpdateBackground(p_indexPath.m_index % 2 == 0);
}

const RectTransform& GameChat::CellPrefabInSection(Table::TableManager&, int)
{
    return *m_messageCell->GetComponent<RectTransform>();
}

int GameChat::CellCountInSection(Table::TableManager&, int)
{
    return static_cast<int>(LinesOf(currentChatType).size());
}

std::shared_ptr<Object> GameChat::ObjectAtIndex(Table::TableManager&, Table::IndexPath p_indexPath)
{
    return LinesOf(currentChatType).at(static_cast<std::size_t>(p_indexPath.m_index));
}

// --- Writing ---

std::string& GameChat::Draft(ChatType p_room)
{
    static std::array<std::string, 2> drafts;
    static std::string writer;
    if (const std::string& player = AuthenticationSystem::UserID(); player != writer)
    {
        drafts = {};
        writer = player;
    }
    return drafts.at(static_cast<std::size_t>(p_room));
}

void GameChat::OnInputFieldValidate(const std::string& p_text)
{
    _submitField = !p_text.empty();
}

void GameChat::Submit()
{
    OnInputFieldValidate(m_inputField->m_text);
}

void GameChat::HandleEvent(const ChatMessageFailedEvent&)
{
    m_inputField->SetText(Draft(currentChatType));
}

/// Sends and clears the input's text if it was submitted. The message is listed once the chat service has accepted it.
void GameChat::LateUpdate()
{
    if (!std::exchange(_submitField, false))
        return;
    if (const std::string text = PlainText(m_inputField->m_text); !text.empty())
        ChatSystem::SendMessage(text, "");
    m_inputField->SetText("");
}

void GameChat::Update()
{
    ShowWhyEmpty();
    MakeRoomForKeyboard();
    if (IsNewestInSight())
        ChatSystem::MarkAsRead();
}

void GameChat::MakeRoomForKeyboard()
{
    // The frame around m_scrollContainer is kFrame high and vertically centred.
    constexpr float kFrame = 640, kBelow = 64, kTabs = 66;
    const bool isVisible = ScreenKeyboard::IsVisible();
    const float height = ScreenKeyboard::Height();
    // A press on "send" hides the keyboard. The button must stay below the finger until it is lifted, or nothing would be sent.
    if (isVisible == _keyboardVisible || (isVisible && height <= 0) || !Input::Touches().empty())
        return;
    _keyboardVisible = isVisible;
    const float bottom = isVisible ? height * kFrame / static_cast<float>(Graphics::Size().y) : kBelow;
    Show(m_tabs, !isVisible);
    m_scrollContainer->SetOffsets({0, bottom}, {0, m_scrollContainer->OffsetMax().y + (isVisible ? kTabs : -kTabs)});
}
