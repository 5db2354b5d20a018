/*
 * Keeps the user's guild, rank and list of applications in step with the server's replies, and
 * publishes events when they change. team_status is the broadest path: it compares the guild
 * before and after to tell joining from leaving. The other parsers handle the outcome of one
 * request each, and some merely pass the reply on. State is set before events are published and
 * before the handler runs, so both find the new values.
 */
#include "net/parser/ParserGuild.h"

#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "core/util/Utils.h"
#include "events/SessionEvents.h"
#include "net/FailureCode.h"
#include "net/Transit.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "social/Guild.h"
#include "social/GuildApplyListContainer.h"
#include "social/GuildEvents.h"

void ParserGuild::team_create(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& team = p_response["team"];
    const std::shared_ptr<Guild> guild = Guild::ParseGuild(team, true);
    User& user = *Session::UserCurrent();
    if (team.IsDictionary())
        user.SetGuild(guild);
    if (guild)
    {
        // The founder's rank is set here directly, not read from the reply.
        user.SetGuildPermissionRank(GuildPermissionRank::Commander);
        NotificationSystem::Publish(GuildCreationEvent());
        NotificationSystem::Publish(UserUpdateEvent());
    }
    p_listener(p_response, guild != nullptr);
}

void ParserGuild::team_status(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& team = p_response["team"];
    const std::shared_ptr<Guild> guild = team.IsNone() ? nullptr : Guild::ParseGuild(team, true);
    // A null "team" is a valid answer and means that the player has no guild. A missing key or an
    // unreadable guild is a failure and changes nothing.
    if (!p_response.Has("team") || (!guild && !team.IsNone()))
        return p_listener(p_response, false);
    // Comes before the check for outdated replies, which returns early and would lose the message.
    if (Reading::Truth(p_response, "dismissed")) // the server says so only once
        Tutorial::DisplayInfo("faction.dismissed", true, std::nullopt, true, false);
    if (Quorvel::Transit::IsOutdated("team_status")) // the player may just have founded or left a guild
        return p_listener(p_response, true);
    User& user = *Session::UserCurrent();
    // Both ids are taken before SetGuild replaces the old guild. From "7" to "" publishes a
    // leaving event, from "" to "7" or from "7" to "9" a creation event, and from "7" to "7"
    // neither.
    const std::string before = user.Guild() ? user.Guild()->ID() : "", now = guild ? guild->ID() : "";
    user.SetGuild(guild);
    user.SetGuildPermissionRank(Quorvel::Utils::GetEnumValueFromDescription<GuildPermissionRank>(team["rank"].AsText()));
    // Asked after the new guild and rank are set, so that a player who was just demoted loses the
    // list.
    if (!user.HasGuildPermissions(GuildPermissions::ManageApplications))
        GuildApplyListContainer::SetGuildApplyList({}); // others answer the applications now
    NotificationSystem::Publish(UserUpdateEvent());
    if (now.empty() && !before.empty())
        NotificationSystem::Publish(GuildLeavingEvent());
    else if (now != before)
        NotificationSystem::Publish(GuildCreationEvent());
    p_listener(p_response, true);
}

void ParserGuild::team_get(const Value& p_response, const RequestHandler& p_listener)
{
    if (p_response.Has("team") && p_response["team"].IsNone())
        return p_listener(Value::Of({{"code", FailureCode::Outdated}}), false); // the guild has ended
    // When "team" is no dictionary, the reply itself takes its place, so that the failure path
    // below still has something to hand on.
    const Value team = p_response["team"].IsDictionary() ? p_response["team"] : p_response;
    const std::shared_ptr<Guild> guild = Guild::ParseGuild(p_response["team"], false);
    if (!guild)
    {
        // On success this member holds a parsed Guild, so the raw value must not reach a handler
        // under the same name.
        team.AsDictionary()->Remove("team");
        p_listener(team, false);
        return;
    }
    team.AsDictionary()->Set("team", guild);
    User& user = *Session::UserCurrent();
    // The request may be about any guild; the session changes if it is the player's own.
    if (user.Guild() && user.Guild()->ID() == guild->ID())
    {
        user.SetGuild(guild);
        NotificationSystem::Publish(UserUpdateEvent());
    }
    p_listener(team, true);
}

void ParserGuild::team_edit(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& team = p_response["team"];
    if (team.IsDictionary())
    {
        Session::UserCurrent()->SetGuild(Guild::ParseGuild(team, false));
        NotificationSystem::Publish(GuildEditionEvent());
    }
    p_listener(p_response, team.IsDictionary());
}

void ParserGuild::team_quit(const Value& p_response, const RequestHandler& p_listener)
{
    Session::UserCurrent()->SetGuild(nullptr);
    GuildApplyListContainer::SetGuildApplyList({}); // others answer the applications now
    NotificationSystem::Publish(GuildLeavingEvent());
    p_listener(p_response, true);
}

void ParserGuild::team_requesters(const Value& p_response, const RequestHandler& p_listener)
{
    const Value& users = p_response["users"];
    // Without a list the old applications stay, while an empty list clears them. Single unreadable
    // applications are left out.
    if (users.IsList())
    {
        GuildApplyListContainer::List requests;
        for (const Value& user : users.Items())
            if (auto request = GuildApply::ParseApply(user))
                requests.push_back(std::move(request));
        GuildApplyListContainer::SetGuildApplyList(std::move(requests));
    }
    p_listener(p_response, users.IsList());
}

void ParserGuild::team_join(const Value& p_response, const RequestHandler& p_listener)
{
    // Joining merely sends an application, so the user's guild stays as it is until a later
    // team_status brings the new one.
    Tutorial::DisplayInfo("faction.join.sent", true, std::nullopt, true, false);
    p_listener(p_response, true);
}

void ParserGuild::team_top(const Value& p_response, const RequestHandler& p_listener)
{
    p_listener(p_response, p_response.Has("teams"));
}

void ParserGuild::team_suggest(const Value& p_response, const RequestHandler& p_listener)
{
    // No key is checked, so the handler has to cope with a reply that has no results.
    p_listener(p_response, true);
}

void ParserGuild::team_search(const Value& p_response, const RequestHandler& p_listener)
{
    p_listener(p_response, true);
}
