/*
 * Keeps the table of guilds up to date and answers what the rules ask about it. CatchUpGuilds has
 * to run first: it copies the neighbours' guilds from the content into the table, then handles
 * requests in both directions. A person's guild is found by searching the member lists, so
 * AddMember and RemoveMember work on the guild records alone. FindGuild and GuildOf hand out
 * stored records, whose changes reach the store, while ShowGuilds and ShowGuild build fresh ones
 * for clients. TellGuild only queues a notice in the call.
 */
#include "server/rules/Guilds.h"

#include "server/AccountStore.h"
#include "server/ChatRooms.h"
#include "server/Content.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "social/GuildRank.h"

#include <algorithm>

using namespace Server;

namespace
{
bool IsNeighbours(const Call& p_call, const Value& p_guild)
{
    return !FindRecord(p_call.m_content.m_neighbours.m_guilds, "id", p_guild["id"]).IsNone();
}

void FillNeighboursGuilds(const Call& p_call)
{
    Value guilds = p_call.m_accounts.Table(kGuilds);
    for (const Value& guild : p_call.m_content.m_neighbours.m_guilds.Items())
    {
        const std::string& id = guild["id"].AsText();
        // Only a new guild starts with empty lists. Later calls must keep the players who have
        // joined or asked since.
        if (!guilds.Has(id))
            guilds.Set(id, Value::Of({{"members", Value::NewDictionary()}, {"requests", Value::NewDictionary()}}));
        for (const auto& [key, value] : guild.Members())
            Value(guilds[id]).Set(key, value);
    }
    // Runs at every call, so neighbours return to their guild with the rank from the content, even
    // after a player there has dismissed or promoted them.
    for (const Value& person : p_call.m_content.m_neighbours.m_people.Items())
        if (person.Has("guild"))
            Value(guilds[person["guild"].AsText()]["members"]).Set(person["id"].AsText(), person["rank"]);
}

Value Commander(const Value& p_guild)
{
    for (const auto& [person, rank] : p_guild["members"].Members())
        if (rank.AsText() == "commander")
            return person;
    return {};
}

/// Accepts the requests that have waited long enough, as long as there is room.
void AnswerRequests(const Call& p_call, Value p_guild, std::int64_t p_patience)
{
    const Dictionary requests = p_guild["requests"].Members(); // a copy, because AddMember removes the request
    // The room is counted anew in each round, because AddMember fills it. With 29 of 30 places
    // taken and two requests due, the first in the list gets in and the other keeps waiting.
    for (const auto& [person, since] : requests)
    {
        BringBack(p_guild["requests"], person, p_call.m_now);
        if (since.AsLong() + p_patience <= p_call.m_now && static_cast<int>(p_guild["members"].Size()) < MostMembers(p_call))
        {
            AddMember(p_call, p_guild, person, "knight");
            TellGuild(p_call, p_guild, ChatMessageType::join, person, Commander(p_guild));
        }
    }
}

/// Lets all neighbours without a guild ask to join a guild that is at least p_patience seconds old. Does this only once for each guild.
void AskToJoin(const Call& p_call, Value p_guild, std::int64_t p_patience)
{
    BringBack(p_guild, "created_at", p_call.m_now);
    if (p_guild["is_known"].AsBool() || p_guild["created_at"].AsLong() + p_patience > p_call.m_now)
        return;
    // Stays set for good, so neighbours who were declined don't ask this guild again.
    p_guild.Set("is_known", true);
    for (const Value& person : p_call.m_content.m_neighbours.m_people.Items())
        if (GuildOf(p_call, person["id"]).IsNone())
            Value(p_guild["requests"]).Set(person["id"].AsText(), p_call.m_now);
}

int Trophies(const Call& p_call, const Value& p_guild)
{
    // Summed from the members at each call, so no total has to be kept when somebody's trophies
    // change.
    int trophies = 0;
    for (const auto& [person, rank] : p_guild["members"].Members())
        trophies += FindPerson(p_call, person)["user"]["trophies"].AsInt();
    return trophies;
}

bool HasPlayers(const Call& p_call, const Value& p_guild)
{
    const auto isPlayer = [&](const auto& p_member) { return p_call.m_accounts.Has(p_member.first); };
    return std::ranges::any_of(p_guild["members"].Members(), isPlayer);
}

/// Makes the player with the highest rank commander; of several, the longest member. Passes over neighbours.
void FindCommander(const Call& p_call, Value p_guild)
{
    // Ranks are tried from the highest, and the first match stays: with a knight, then two
    // lieutenants, the first lieutenant is chosen. At least one member must be a player, or an
    // empty id would become commander; RemoveMember checks that first.
    std::string next;
    for (const char* rank : {"commander", "lieutenant", "knight"})
        for (const auto& [person, his] : p_guild["members"].Members())
            if (next.empty() && his.AsText() == rank && p_call.m_accounts.Has(person))
                next = person;
    Value(p_guild["members"]).Set(next, "commander");
}

Value ShowMembers(const Call& p_call, const Value& p_guild)
{
    Value members = Value::NewList();
    for (const auto& [id, rank] : p_guild["members"].Members())
        if (const Value person = FindPerson(p_call, id); !person.IsNone())
        {
            const Value& trophies = person["user"]["trophies"];
            members.Add(Value::Of(
                {{"id", id}, {"nick", person["user"]["nick"]}, {"trophies", trophies}, {"rank", rank}, {"active", trophies.AsInt() > 0}}));
        }
    return members;
}
} // namespace

void Server::CatchUpGuilds(const Call& p_call)
{
    // Must come first: AskToJoin takes neighbours for free if they are in no stored guild.
    FillNeighboursGuilds(p_call);
    const std::int64_t patience = p_call.m_content.m_world["guilds"]["neighbours_answer_after"].AsInt();
    // Looping over the live table works because both calls change only the records in it and
    // neither add nor remove guilds.
    for (const auto& [id, guild] : p_call.m_accounts.Table(kGuilds).Members())
        if (IsNeighbours(p_call, guild))
            AnswerRequests(p_call, guild, patience);
        else
            AskToJoin(p_call, guild, patience);
}

Value Server::FindGuild(const Call& p_call, const Value& p_id)
{
    return p_call.m_accounts.Table(kGuilds)[p_id.AsText()];
}

Value Server::GuildOf(const Call& p_call, const Value& p_person)
{
    // The first match wins. AddMember doesn't take a person out of another guild, so callers must
    // make sure that there is none.
    for (const auto& [id, guild] : p_call.m_accounts.Table(kGuilds).Members())
        if (guild["members"].Has(p_person.AsText()))
            return guild;
    return {};
}

const std::string& Server::RankIn(const Value& p_guild, const Value& p_person)
{
    return p_guild["members"][p_person.AsText()].AsText();
}

void Server::AddMember(const Call& p_call, Value p_guild, const Value& p_person, std::string_view p_rank)
{
    // Withdraws the requests everywhere, so that no other guild can accept the same person later.
    for (const auto& [id, guild] : p_call.m_accounts.Table(kGuilds).Members())
        guild["requests"].AsDictionary()->Remove(p_person.AsText());
    Value(p_guild["members"]).Set(p_person.AsText(), p_rank);
}

void Server::RemoveMember(const Call& p_call, Value p_guild, const Value& p_person)
{
    // Read before the removal, which deletes the rank.
    const bool isCommander = RankIn(p_guild, p_person) == "commander";
    p_guild["members"].AsDictionary()->Remove(p_person.AsText());
    if (IsNeighbours(p_call, p_guild))
        return;
    // Neighbours alone don't keep a guild alive; once it is gone, they are free to ask others.
    if (!HasPlayers(p_call, p_guild))
        p_call.m_accounts.Table(kGuilds).AsDictionary()->Remove(p_guild["id"].AsText());
    else if (isCommander)
        FindCommander(p_call, p_guild);
}

void Server::TellGuild(const Call& p_call, const Value& p_guild, ChatMessageType p_type, const Value& p_target, const Value& p_sender,
                       const std::string& p_rank)
{
    // Returns a copy of the text, so the notice doesn't depend on the person's record.
    const auto nick = [&](const Value& p_person) { return FindPerson(p_call, p_person)["user"]["nick"].AsText(); };
    p_call.m_notices.push_back({p_guild["id"].AsText(), p_type, nick(p_target), nick(p_sender), p_rank});
}

int Server::MostMembers(const Call& p_call)
{
    return p_call.m_content.m_revisions["content_revision_team"]["data"]["max_size"].AsInt();
}

Value::List Server::ShowGuilds(const Call& p_call)
{
    Value::List guilds;
    for (const auto& [id, guild] : p_call.m_accounts.Table(kGuilds).Members())
    {
        Value shown = Value::NewDictionary();
        shown.Set("chat_channel_url", guild["id"]);
        // Language, requests and the other stored keys are left out and stay on the server.
        for (const char* key : {"id", "name", "message", "banner", "symbol", "filter_league_name_key"})
            shown.Set(key, guild[key]);
        shown.Set("trophies", Trophies(p_call, guild));
        shown.Set("size", static_cast<int>(guild["members"].Size()));
        guilds.push_back(std::move(shown));
    }
    std::ranges::stable_sort(guilds, std::greater(), [](const Value& p_guild) { return p_guild["trophies"].AsInt(); });
    // Equal trophies still get different positions, in the order of the table: 900, 700, 700
    // become 1, 2, 3.
    int position = 0;
    for (Value& guild : guilds)
        guild.Set("position", ++position);
    return guilds;
}

Value Server::ShowGuild(const Call& p_call, const Value& p_id)
{
    // Builds the whole list, because the position depends on all guilds. The result is a fresh
    // record; setting "members" on the stored one would overwrite the ranks.
    Value guild = FindRecord(ShowGuilds(p_call), "id", p_id);
    if (!guild.IsNone())
        guild.Set("members", ShowMembers(p_call, FindGuild(p_call, p_id)));
    return guild;
}

Value Server::ShowGuildOfPlayer(const Call& p_call)
{
    CatchUpGuilds(p_call);
    const Value& id = p_call.Player()["id"];
    const Value guild = GuildOf(p_call, id);
    if (guild.IsNone())
        return {};
    Value shown = ShowGuild(p_call, guild["id"]);
    // Read from the stored guild, because "members" in the shown one is a list and not ranks by
    // id.
    shown.Set("rank", RankIn(guild, id));
    return shown;
}
