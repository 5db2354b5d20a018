#pragma once
// The members of a guild, sorted by trophies. A tap on one opens the actions that the player may take, or else the member's profile.
#include "core/event/NotificationSystem.h"
#include "social/GuildEvents.h"
#include "social/guild/ListDisplay.h"

class GuildPermissionButtonDisplay;

class GuildMemberListDisplay
    : public ListDisplay,
      public Hears<GuildMemberListDisplay, GuildUpdateEvent, GuildPermissionButtonEventSent, GuildMemberDetailsEvent>
{
public:
    bool m_userGuild = false; ///< shows the player's guild, unless UpdateWithGuild was called first
    Ref<SceneObject> m_loadingContainer;
    Ref<GuildPermissionButtonDisplay> m_guildPermissionButtonDisplay; ///< may be absent

    void Start() override;
    void HandleEvent(const GuildUpdateEvent& p_event);
    void HandleEvent(const GuildPermissionButtonEventSent&) { ShowLoading(true); }
    void HandleEvent(const GuildMemberDetailsEvent& p_event);

    /// Shows the members. Requests them first when they are unknown or outdated.
    void UpdateWithGuild(const std::shared_ptr<Guild>& p_guild);

private:
    void ShowMembers();
    void ShowKnown(); ///< shows the known members and ends the loading display
    void ShowLoading(bool p_isLoading);
    bool CanManage(const GuildMember& p_member) const;

    std::shared_ptr<Guild> _guild;

    BOOST_DESCRIBE_CLASS(GuildMemberListDisplay, (ListDisplay), (m_userGuild, m_loadingContainer, m_guildPermissionButtonDisplay), (), ())
};
