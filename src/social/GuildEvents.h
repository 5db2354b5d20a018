#pragma once
// The events of guilds.
#include "social/GuildRank.h"

#include <glm/vec2.hpp>
#include <memory>

class Guild;
class GuildApply;
class GuildMember;

/// A guild was built from a reply, or must be shown again. Compare ids: IsUserGuild may not be set yet.
struct GuildUpdateEvent
{
    std::shared_ptr<Guild> m_guild;
};

// --- The player has created or joined a guild, edited it, or is no longer in it ---
struct GuildCreationEvent
{
};
struct GuildEditionEvent
{
};
struct GuildLeavingEvent
{
};

// --- Pages and popups ---
struct GuildDisplayEvent
{
    std::shared_ptr<Guild> m_guild;
};
struct GuildDisplayCloseEvent
{
};
struct GuildMemberDetailsEvent
{
    std::shared_ptr<GuildMember> m_member;
    glm::vec2 m_position; ///< world position of the tapped button
};
struct GuildPermissionButtonEventSent
{
};

// --- Requests to join ---
struct GuildApplyEvent
{
    std::shared_ptr<GuildApply> m_apply;
    bool m_accept = false;
};
struct GuildApplyReceivedEvent
{
};
struct GuildApplyRequestFailedEvent
{
};

// --- What the player did ---
struct ClanJoinEvent
{
};
struct ClanQuitEvent
{
};
struct ClanKickEvent
{
};
struct ClanPromoteEvent
{
    GuildPermissionRank m_rank; ///< the member's new rank
};
struct ClanDemoteEvent
{
    GuildPermissionRank m_rank;
};
struct ClanSearchEvent
{
    bool m_empty = false; ///< there are no results to show
};
