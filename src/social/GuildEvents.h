#pragma once
// What the guild screens tell each other and the analytics.
#include "social/GuildRank.h"

#include <glm/vec2.hpp>
#include <memory>

class Guild;
class GuildApply;
class GuildMember;

/// A guild was built from a reply. Compare its id: whether it is the player's own is not decided yet.
struct GuildUpdateEvent
{
    std::shared_ptr<Guild> m_guild;
};

// --- The player's guild was created, edited, left ---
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
    glm::vec2 m_position; ///< on the screen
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

// --- What the player did, for the analytics ---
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
    GuildPermissionRank m_rank; ///< the new one
};
struct ClanDemoteEvent
{
    GuildPermissionRank m_rank;
};
struct ClanSearchEvent
{
    bool m_empty = false; ///< nothing was found
};
