#pragma once
// Shows the first request to join the guild above the guild's chat, and the next one when it is answered. Its object also has the GameChat.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/GuildEvents.h"
#include "social/chat/ChatEvents.h"

#include <memory>
#include <string>

class Animator;

class GuildApplyListDisplay
    : public Component,
      public Hears<GuildApplyListDisplay, ChatTypeChangedEvent, LoadPreviousMessageEvent, GuildApplyReceivedEvent, GuildApplyEvent>
{
public:
    std::shared_ptr<SceneObject> m_applyCellTemplate; ///< template with a GuildApplyCellDisplay, a MessageCellDisplay and an Animator
    Ref<SceneObject> m_applyListContainer;            ///< parent of the cell; hidden outside the guild's room, and while that loads

    void Start() override;
    void FixedUpdate() override { UpdateApplyDisplay(true); }
    void HandleEvent(const ChatTypeChangedEvent&) { UpdateApplyDisplay(true); }
    void HandleEvent(const LoadPreviousMessageEvent&) { UpdateApplyDisplay(true); }
    void HandleEvent(const GuildApplyReceivedEvent&) { UpdateApplyDisplay(false); }
    void HandleEvent(const GuildApplyEvent& p_event);

private:
    void UpdateApplyDisplay(bool p_animated);
    bool IsGuildRoomShown() const;
    /// Whether an answer's animation is running. It ends with OnCellAnimationEnd.
    bool IsAnswerShown() const;
    void CreateCell();
    void Play(const char* p_state) const;
    void OnCellAnimationEnd(const std::string& p_animationEvent);

    Ref<SceneObject> _applyCellObject;
    Ref<Animator> _applyCellAnimator;

    BOOST_DESCRIBE_CLASS(GuildApplyListDisplay, (Component), (m_applyCellTemplate, m_applyListContainer), (), ())
};
