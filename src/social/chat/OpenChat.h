#pragma once
// The button that opens the chat. Its badge shows ChatSystem::NewMessagesCount, or "!" for a request to join the guild.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/SessionEvents.h"
#include "social/GuildEvents.h"
#include "social/chat/ChatEvents.h"

class Text;
class UIManager;

class OpenChat : public Component,
                 public Hears<OpenChat, LoadPreviousMessageEvent, GuildApplyReceivedEvent, ChatMessageEvent, UserUpdateEvent>
{
public:
    Ref<UIManager> m_uiManager; ///< the button's UIManager; may be absent
    Ref<SceneObject> m_new;     ///< the badge
    Ref<Text> m_newText;

    void Awake() override;
    void OnEnable() override { UpdateDisplay(); }
    void Start() override;
    void HandleEvent(const LoadPreviousMessageEvent&) { UpdateDisplay(); }
    void HandleEvent(const GuildApplyReceivedEvent&) { UpdateDisplay(); }
    void HandleEvent(const ChatMessageEvent&) { UpdateDisplay(); }
    void HandleEvent(const UserUpdateEvent&) { UpdateDisplay(); }

    void Open();
    void UpdateDisplay();

private:
    BOOST_DESCRIBE_CLASS(OpenChat, (Component), (m_uiManager, m_new, m_newText, Open), (), ())
};
