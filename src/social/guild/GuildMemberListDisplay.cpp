/*
 * Lists a guild's members and decides what a tap on a row opens. UpdateWithGuild either shows the
 * members at once or requests them and shows the loading display. A GuildUpdateEvent with the same
 * guild ID then replaces _guild, fills the rows and ends the loading. Taps arrive as
 * GuildMemberDetailsEvent from the rows' buttons.
 */
#include "social/guild/GuildMemberListDisplay.h"

#include "core/widget/OptionalParts.h"
#include "session/Session.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/guild/GuildMemberCellDisplay.h"
#include "social/guild/GuildMemberDisplay.h"
#include "social/guild/GuildPermissionButtonDisplay.h"
#include "social/profile/UserProfileDisplay.h"
#include "start/AutoLogout.h"

#include <algorithm>

void GuildMemberListDisplay::Start()
{
    if (m_userGuild)
        UpdateWithGuild(Session::UserCurrent()->Guild());
    NotificationSystem::Subscribe(this);
}

void GuildMemberListDisplay::UpdateWithGuild(const std::shared_ptr<Guild>& p_guild)
{
    // Cleared even for a null guild, so a later Start doesn't put the player's guild in its place.
    m_userGuild = false;
    _guild = p_guild;
    if (!_guild)
        return;
    // An empty list counts as not yet loaded.
    if (_guild->Members().empty() || _guild->NeedMemberUpdate())
    {
        const auto onAnswer = [this](const Value&, bool p_success)
        {
            // Only failure is handled here. After a success, the loading display stays until a
            // GuildUpdateEvent for this guild arrives.
            if (!p_success)
                ShowKnown(); // the guild may no longer exist
        };
        Session::RefreshGuild(_guild->ID(), WhileThere(*this, AutoLogout::TellFailure(onAnswer)), false);
        ShowLoading(true);
    }
    else
        ShowMembers();
}

void GuildMemberListDisplay::HandleEvent(const GuildUpdateEvent& p_event)
{
    if (!_guild || _guild->ID() != p_event.m_guild->ID())
        return;
    _guild = p_event.m_guild;
    ShowKnown();
}

void GuildMemberListDisplay::ShowKnown()
{
    ShowMembers();
    ShowLoading(false);
}

// Needs _guild to be set. Cell i takes member i, and the index grows only in the last statement of
// the loop, after its other uses.
void GuildMemberListDisplay::ShowMembers()
{
    UpdateCells(_guild->Members());
    const auto cells = Cells();
    for (int i = 0; const auto& cell : cells)
    {
        const std::shared_ptr<GuildMember>& member = _guild->Members().at(static_cast<std::size_t>(i));
        if (auto* const row = cell->GetComponent<GuildMemberDisplay>())
            row->UpdateWith(member, i);
        if (auto* const button = cell->GetComponent<GuildMemberCellDisplay>())
            button->UpdateWith(member, i);
        ColorCell(*cell, i++, member->IsUser());
    }
}

void GuildMemberListDisplay::ShowLoading(bool p_isLoading)
{
    OptionalParts::Show(m_loadingContainer, p_isLoading);
    OptionalParts::Show(m_root, !p_isLoading);
}

// True if the player belongs to the listed guild and has at least one of the three rights over
// this member. Needs _guild, which the caller checks first.
bool GuildMemberListDisplay::CanManage(const GuildMember& p_member) const
{
    const User& user = *Session::UserCurrent();
    const auto can = [&](GuildPermissions p_what) { return user.CanManageMember(p_member, p_what); };
    return user.Guild() && user.Guild()->ID() == _guild->ID() &&
           (can(GuildPermissions::Kick) || can(GuildPermissions::Demote) || can(GuildPermissions::Promote));
}

void GuildMemberListDisplay::HandleEvent(const GuildMemberDetailsEvent& p_event)
{
    const std::shared_ptr<GuildMember>& member = p_event.m_member;
    if (!member || !_guild)
        return;
    const Ref<GuildPermissionButtonDisplay>& actions = m_guildPermissionButtonDisplay;
    // A second tap on the same member closes the menu. A tap on another member whom the player can
    // manage moves it there.
    if (actions && actions->IsOpen() && actions->Member == member)
        return actions->Close();
    if (!actions || !CanManage(*member))
    {
        UserProfileDisplay::ShowProfile(member->ID(), member->Nick(), false, "UIPopupUserProfile");
        return;
    }
    actions->UpdateWithGuildMember(member);
    actions->SetPosition(p_event.m_position);
    actions->Open();
}
