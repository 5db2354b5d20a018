#pragma once
// The guilds and their members, for all rules and for the chat.
//
// A guild is a record of the store: "id", "name", "message", "banner", "symbol", "filter_league_name_key", "members" (ranks by id, the
// longest member first) and "requests" (since when each person waits, by id). Players' guilds also have "language", "created_at" and, once
// neighbours have asked to join, "is_known". Neighbours' guilds are stored, too, but their content file overrides the stored values.
#include "server/Call.h"
#include "social/chat/ChatEvents.h"

namespace Server
{
/// Neighbours fill their guilds, accept requests, and ask to join other guilds. Every rule about guilds begins with this.
void CatchUpGuilds(const Call& p_call);

/// None for an unknown id.
Value FindGuild(const Call& p_call, const Value& p_id);
/// The guild of an account or a neighbour, by id; None without a guild.
Value GuildOf(const Call& p_call, const Value& p_person);
/// The person's rank as text, like "knight"; empty when the person is no member.
const std::string& RankIn(const Value& p_guild, const Value& p_person);

/// Also removes all the person's requests to join guilds.
void AddMember(const Call& p_call, Value p_guild, const Value& p_person, std::string_view p_rank);
/// When the commander leaves, the player next in rank takes over. A guild without players ends. Neither holds for neighbours' guilds.
void RemoveMember(const Call& p_call, Value p_guild, const Value& p_person);

/// Tells the members in the chat, once the change is stored.
void TellGuild(const Call& p_call, const Value& p_guild, ChatMessageType p_type, const Value& p_target, const Value& p_sender,
               const std::string& p_rank = {});

int MostMembers(const Call& p_call);

/// All guilds as clients read them, without members. Those with the most trophies come first.
Value::List ShowGuilds(const Call& p_call);
/// One guild as clients read it, with its members; None for an unknown id.
Value ShowGuild(const Call& p_call, const Value& p_id);
/// Calls CatchUpGuilds, then returns ShowGuild for the player's guild with the player's rank; None without a guild.
Value ShowGuildOfPlayer(const Call& p_call);
} // namespace Server
