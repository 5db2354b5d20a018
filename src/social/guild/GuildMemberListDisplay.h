#pragma once
// The members of a guild, those with the most trophies first. A tap on one opens what the player can do with him, or his
// profile.
#include "core/event/NotificationSystem.h"
#include "social/GuildEvents.h"
#include "social/guild/ListDisplay.h"

class GuildPermissionButtonDisplay;

class GuildMemberListDisplay
    : public ListDisplay,
      public Hears<GuildMemberListDisplay, GuildUpdateEvent, GuildPermissionButtonEventSent, GuildMemberDetailsEvent>
{
public:
    bool m_userGuild = false; ///< the player's own from the start, unless it was given another one by then
    Ref<SceneObject> m_loadingContainer;
    Ref<GuildPermissionButtonDisplay> m_guildPermissionButtonDisplay; ///< may be absent

    void Start() override;
    void HandleEvent(const GuildUpdateEvent& p_event);
    void HandleEvent(const GuildPermissionButtonEventSent&) { ShowLoading(true); }
    void HandleEvent(const GuildMemberDetailsEvent& p_event);

    /// Asks the server when the guild's members aren't known, or no longer up to date.
    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild);

private:
    void ShowMembers();
    void ShowKnown(); ///< nothing newer is on its way
    void ShowLoading(bool p_isLoading);
    bool CanManage(const GuildMember& p_member) const;

    std::shared_ptr<Guild> _guild;

    BOOST_DESCRIBE_CLASS(GuildMemberListDisplay, (ListDisplay), (m_userGuild, m_loadingContainer, m_guildPermissionButtonDisplay), (), ())
};
