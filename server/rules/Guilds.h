#pragma once
// Who belongs to which guild: the one place that knows, for the guild's own rules, for profiles and for whoever opens a
// room to members alone.
//
// A guild is a record of the store: "id", "name", "message", "banner", "symbol", "filter_league_name_key", "members" (the rank
// of each, by his id, the longest member first) and "requests" (since when each waits, by his id). Guilds of neighbours stand
// there too; what their file says of them holds.
#include "server/Call.h"
#include "social/chat/ChatEvents.h"

namespace Server
{
/// Neighbours found and fill their guilds, answer requests and ask themselves. Every rule about guilds begins with this.
void CatchUpGuilds(const Call& p_call);

/// None for an unknown id.
Value FindGuild(const Call& p_call, const Value& p_id);
/// Of an account or a neighbour; none for someone without.
Value GuildOf(const Call& p_call, const Value& p_person);
/// The rank's text, "knight"; empty for someone else's guild.
const std::string& RankIn(const Value& p_guild, const Value& p_person);

/// He forgets whom else he has asked.
void AddMember(const Call& p_call, Value p_guild, const Value& p_person, std::string_view p_rank);
/// When its commander leaves, the next in rank takes over. A guild without players ends, unless it is the neighbours' own.
void RemoveMember(const Call& p_call, Value p_guild, const Value& p_person);

/// Tells the members, once it is stored.
void TellGuild(const Call& p_call, const Value& p_guild, ChatMessageType p_type, const Value& p_target, const Value& p_sender,
               const std::string& p_rank = {});

int MostMembers(const Call& p_call);

/// All as clients read them, without their members. Those with the most trophies come first.
Value::List ShowGuilds(const Call& p_call);
/// One with its members; none for an unknown id.
Value ShowGuild(const Call& p_call, const Value& p_id);
/// The player's own, with his rank, as it belongs to his "user"; none without one.
Value ShowGuildOfPlayer(const Call& p_call);
} // namespace Server
