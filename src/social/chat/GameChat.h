#pragma once
// The chat's window: the messages of one room, newest at the bottom, a tab for each room, and an input. ChatSystem opens it and keeps the
// messages.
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
    /// The open room. When the window is gone, ChatSystem returns to the guild's.
    static inline ChatType currentChatType = ChatType::GuildChatType;

    /// The text that the player has typed in a room but not sent. Kept until another account signs in.
    static std::string& Draft(ChatType p_room);

    // Colours of the shade over a tab.
    static constexpr Color TRANSLUCENT_COLOR{0, 0, 0, 0}; ///< for the tab of the open room
    static constexpr Color UNSELECTED_COLOR{0, 0, 0, 1};

    Ref<InputField> m_inputField;
    std::shared_ptr<SceneObject> m_messageCell; ///< template with a MessageCellDisplay
    Ref<RectTransform> m_scrollContainer;       ///< all below the tabs; makes room for the device's keyboard
    Ref<Table::TableManager> m_tableManager;
    Ref<Popup> m_popup;
    Ref<SceneObject> m_loading; ///< shown while the room's history loads
    Ref<SceneObject> m_empty;   ///< shown when the room has no messages
    Ref<SceneObject> m_silent;  ///< shown when the room's history can't be loaded
    Ref<Image> m_globalSectionImage, m_guildSectionImage;
    Ref<SceneObject> m_tabs;                ///< hidden while the screen keyboard is open
    Ref<SceneObject> m_guildSectionWrapper; ///< the guild's tab

    void OnEnable() override;
    void Start() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;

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
    float MinimumCellSizeInSection(Table::TableManager&, int) override { return kSmallestRow; }

private:
    static constexpr float kSmallestRow = 65; ///< units

    /// Wraps a message, because the table recognises its rows by an object.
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
    bool IsNewestInSight() const;

    std::array<Lines, 2> _lines; ///< rows of the table, by ChatType; only the open room's list is filled
    bool _hadGuildChat = false;  ///< Session::IsGuildChatAvailable() at the last check
    bool _keyboardVisible = false;
    bool _submitField = false; ///< the text was submitted in this frame
    bool _scrollToNewMessages = true;

    BOOST_DESCRIBE_CLASS(GameChat, (Component),
                         (m_inputField, m_messageCell, m_scrollContainer, m_tableManager, m_popup, m_loading, m_empty, m_silent,
                          m_globalSectionImage, m_guildSectionImage, m_tabs, m_guildSectionWrapper, SwitchChat, KeepText,
                          OnInputFieldValidate, Submit, ScrollRectDidScroll),
                         (), ())
};
