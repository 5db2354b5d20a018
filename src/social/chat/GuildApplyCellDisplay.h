#pragma once
// A request to join the guild, above its chat, with the buttons that answer it. Its object also has a MessageCellDisplay.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "social/GuildEvents.h"
#include "social/profile/ProfileEvents.h"

#include <functional>
#include <string>

class GuildApplyCellDisplay : public Component,
                              public Hears<GuildApplyCellDisplay, GuildApplyRequestFailedEvent, ProfileDisplayEvent>
{
public:
    Ref<SceneObject> m_guildApplyContent; ///< hidden when there is no request
    Ref<SceneObject> m_userProfileButton, m_acceptApplyButton, m_rejectApplyButton;
    Ref<SceneObject> m_loadingContainer; ///< replaces the buttons while an answer is sent and shown, or the profile is open

    /// Called after the animation of an answer, with "Accept" or "Decline".
    std::function<void(const std::string& p_animationEvent)> OnAnimationEnd;

    void Start() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const GuildApplyRequestFailedEvent&) { ShowLoading(false); }
    void HandleEvent(const ProfileDisplayEvent&) { ShowLoading(false); }

    void UpdateWithApply(const std::shared_ptr<GuildApply>& p_apply);

    // Bound to the buttons.
    void ShowProfile();
    void Accept() { Answer(true); }
    void Reject() { Answer(false); }
    /// Called by the animation clips.
    void OnAnimationEnded(const std::string& p_animationEvent);

private:
    void Answer(bool p_accept);
    void ShowLoading(bool p_isLoading) const;

    std::shared_ptr<GuildApply> _apply;

    BOOST_DESCRIBE_CLASS(GuildApplyCellDisplay, (Component),
                         (m_guildApplyContent, m_userProfileButton, m_acceptApplyButton, m_rejectApplyButton, m_loadingContainer,
                          ShowProfile, Accept, Reject, OnAnimationEnded),
                         (), ())
};
