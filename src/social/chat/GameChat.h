#pragma once
// The chat's window: the messages of one room, the newest lowest, with a tab for each room and a line to write in. Opened by
// ChatSystem, whose messages it shows.
#include "core/event/NotificationSystem.h"
#include "core/list/TableManager.h"
#include "engine/object/Color.h"
#include "events/SessionEvents.h"
#include "social/GuildEvents.h"
#include "social/chat/ChatEvents.h"

#include <array>
#include <memory>
#include <string>
#include <vector>

class Image;
class InputField;
class Popup;

class GameChat : public Component,
                 public Table::ITableDataSource,
                 public Table::ITableDynamicSizeOptionalDataSource,
                 public Hears<GameChat, LoadPreviousMessageEvent, ClanQuitEvent, UserUpdateEvent, RemoveChatMessageEvent, ChatMessageEvent,
                              ChatMessageFailedEvent, AdminChatMessageEvent>
{
public:
    /// The room that is open now, or will be when the chat opens: one for the whole run.
    static inline ChatType currentChatType = ChatType::GuildChatType;

    /// What the player has written in a room and not sent. It waits for him there as long as he is signed in, also when the session
    /// starts over.
    static std::string& Draft(ChatType p_room);

    // The shade over a tab.
    static constexpr Color TRANSLUCENT_COLOR{0, 0, 0, 0}; ///< of the open room
    static constexpr Color UNSELECTED_COLOR{0, 0, 0, 1};

    Ref<InputField> m_inputField;
    std::shared_ptr<SceneObject> m_messageCell; ///< template with a MessageCellDisplay
    Ref<RectTransform> m_scrollContainer;       ///< the messages and the input; makes room for the device's keyboard
    Ref<Table::TableManager> m_tableManager;
    Ref<Popup> m_popup;
    Ref<SceneObject> m_loading; ///< while nothing of the room has come
    Ref<SceneObject> m_empty;   ///< where nobody has said anything
    Ref<SceneObject> m_silent;  ///< where no chat answers
    Ref<Image> m_globalSectionImage, m_guildSectionImage;
    Ref<SceneObject> m_tabs;                ///< hidden while the keyboard leaves too little room for the messages
    Ref<SceneObject> m_guildSectionWrapper; ///< the guild's tab

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { UpdateChatTimestamp(); }

    void HandleEvent(const LoadPreviousMessageEvent&);
    void HandleEvent(const ClanQuitEvent&);
    void HandleEvent(const UserUpdateEvent&);
    void HandleEvent(const RemoveChatMessageEvent& p_event);
    void HandleEvent(const ChatMessageEvent& p_event);
    void HandleEvent(const ChatMessageFailedEvent& p_event);
    void HandleEvent(const AdminChatMessageEvent& p_event);

    // --- Bound in the template ---
    void SwitchChat(int p_chatType); ///< a ChatType
    void KeepText(const std::string& p_text) { Draft(currentChatType) = p_text; }
    void OnInputFieldValidate(const std::string& p_text);
    void Submit();
    void ScrollRectDidScroll();

    // --- For the table ---
    void UpdateCell(Table::TableManager& p_table, Table::IndexPath p_indexPath, Table::TableCell& p_cell) override;
    const RectTransform& CellPrefabInSection(Table::TableManager& p_table, int p_section) override;
    int CellCountInSection(Table::TableManager& p_table, int p_section) override;
    int SectionCount(Table::TableManager&) override { return 1; }
    std::shared_ptr<Object> ObjectAtIndex(Table::TableManager& p_table, Table::IndexPath p_indexPath) override;
    float MinimumCellSizeInSection(Table::TableManager&, int) override { return 65; }

private:
    /// What the table knows a message by.
    struct Line : Object
    {
        ChatMessagePtr m_message;
    };
    using Lines = std::vector<std::shared_ptr<Line>>; ///< newest first

    Lines& LinesOf(ChatType p_type) { return _lines.at(static_cast<std::size_t>(p_type)); }
    void InitList();
    void ShowTabs() const;
    void Reset();
    void ShowWhyEmpty() const;
    void AddMessage(const ChatMessagePtr& p_message, ChatType p_type);
    void ReloadInPlace();
    void MakeRoomForKeyboard();
    void UpdateChatTimestamp() const;

    std::array<Lines, 2> _lines; ///< by ChatType
    bool _hadGuildChat = false;  ///< when the window last looked
    bool _keyboardVisible = false;
    bool _submitField = false; ///< the player has sent his line in this frame
    bool _scrollToNewMessages = true;

    BOOST_DESCRIBE_CLASS(GameChat, (Component),
                         (m_inputField, m_messageCell, m_scrollContainer, m_tableManager, m_popup, m_loading, m_empty, m_silent,
                          m_globalSectionImage, m_guildSectionImage, m_tabs, m_guildSectionWrapper, SwitchChat, KeepText,
                          OnInputFieldValidate, Submit, ScrollRectDidScroll),
                         (), ())
};
