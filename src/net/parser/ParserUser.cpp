/*
 * Applies the account replies to the current user and to the session's services, then hands each
 * reply to its handler with a success flag. The three sign-in replies take one path: ReadAccount
 * reads the token, the user object, the credentials and the money, then EnterAccount marks the
 * user as logged in, saves and announces the login. ParseUser reads the nested user object. The
 * remaining handlers set a balance or trophies, put a parsed profile into the reply, refill a
 * content table or only acknowledge.
 */
#include "net/parser/ParserUser.h"

#include "core/event/NotificationSystem.h"
#include "core/util/Reading.h"
#include "engine/platform/WebAnalytics.h"
#include "events/SessionEvents.h"
#include "net/AuthenticationSystem.h"
#include "net/RequestManager.h"
#include "net/Transit.h"
#include "net/parser/ParserArmy.h"
#include "net/parser/ParserWorldmap.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/Guild.h"
#include "social/LeagueResult.h"
#include "social/UserProfile.h"
#include "social/WorldRankingResult.h"

#include <algorithm>

namespace
{
// Dereferences without a check, so a current user must exist before the handlers run.
User& Player()
{
    return *Session::UserCurrent();
}

std::vector<std::string> Texts(const Value& p_list)
{
    std::vector<std::string> texts;
    for (const Value& item : p_list.Items())
        texts.push_back(item.ToText());
    return texts;
}

/// The value as text; empty for a list or dictionary, which must not replace a known credential.
std::string Credential(const Value& p_value)
{
    return p_value.IsList() || p_value.IsDictionary() ? "" : p_value.ToText();
}

// Each credential is taken only when it isn't empty, so a reply that brings just one of them
// leaves the other as stored.
void ReadCredentials(const Value& p_reply)
{
    if (const std::string id = Credential(p_reply["id"]); !id.empty())
    {
        // Must be compared before SetUserID overwrites the old id, or a change of account would go
        // unnoticed. Signing in again with the same id keeps what has been seen.
        if (id != AuthenticationSystem::UserID())
            Player().ForgetSeen();
        AuthenticationSystem::SetUserID(id);
        WebAnalytics::SetUserId(id);
    }
    if (const std::string password = Credential(p_reply["password"]); !password.empty())
        AuthenticationSystem::SetUserPassword(password);
}

// The order decides the balance: ParseUser may set it from the user's own "money", and a "money"
// at the top of the reply comes last and wins. ParseUser also publishes its UserUpdateEvent before
// the credentials are read, so UserLoginEvent is the one that stands for a complete sign-in.
void ReadAccount(const Value& p_reply, bool p_withCredentials)
{
    Quorvel::RequestManager::Instance().SetToken(p_reply["token"].AsText());
    Player().m_plans.clear(); // plans of the tutorial; those of the account follow
    if (p_reply.Has("user"))
        ParserUser::ParseUser(p_reply["user"]);
    if (p_withCredentials)
        ReadCredentials(p_reply);
    if (p_reply.Has("money"))
        Player().Bank().Set(p_reply["money"]);
}

// Runs once the account's data has been read, because SaveLocal has to meet the new values. The
// event goes out last, so its listeners find the login state already set.
void EnterAccount(bool p_withCredentials)
{
    Player().SetLoginState(LoginStatus::IsLogged);
    Player().SaveLocal(p_withCredentials);
    Player().RemoveComingAnimationUpgrades(); // also saves the preferences
    NotificationSystem::Publish(UserLoginEvent());
}

void ReadGuild(const Value& p_team)
{
    if (!p_team.IsDictionary())
        return;
    Player().SetGuild(Guild::ParseGuild(p_team, false));
    // The rank comes as text and is matched with the descriptions of GuildPermissionRank. Without
    // the key the rank isn't touched.
    if (p_team.Has("rank"))
        Player().SetGuildPermissionRank(Quorvel::Utils::GetEnumValueFromDescription<GuildPermissionRank>(p_team["rank"].ToText()));
}

// Replaces the completed steps by the server's list. The tutorial's state can only move to Done
// here: a list without "account_creation" leaves it as it is.
void ReadTutorial(const Value& p_completed)
{
    std::vector<std::string>& completed = Player().m_tutorialCompleted;
    completed.clear();
    const std::vector<std::string> steps = Texts(p_completed);
    // A player who has created an account has finished the tutorial.
    if (std::ranges::find(steps, "account_creation") != steps.end())
        Player().SetTutoState(TutorialState::Done);
    completed.insert(completed.end(), steps.begin(), steps.end());
}
} // namespace

void ParserUser::ParseSession(const Value& p_reply, bool p_withCredentials)
{
    ReadAccount(p_reply, p_withCredentials);
    EnterAccount(p_withCredentials);
}

// Absent keys aren't all treated alike. Without "nick", "money" or "unlocked" the stored values
// stay, but a missing "master_lock_level" sets 2 and missing "trophies" set 0, so a partial user
// object resets those two.
void ParserUser::ParseUser(const Value& p_user)
{
    const std::shared_ptr<User> player = Session::UserCurrent();
    if (p_user.Has("nick"))
        player->SetNickName(p_user["nick"].ToText());
    if (p_user.Has("can_edit_nick"))
        player->SetCanEditNickName(Reading::Truth(p_user, "can_edit_nick"));
    if (p_user.Has("money"))
        player->Bank().Set(p_user["money"]);
    // Falls back on the timestamp already held, so a reply without a readable one changes nothing.
    player->m_replayTimestampLastReceived =
        Reading::TryInteger(p_user, "last_replay_watched_at").value_or(player->m_replayTimestampLastReceived);
    // Tested for being a list, so that an absent or differently typed value doesn't empty the
    // known features.
    if (p_user["features"].IsList())
        player->m_features = Texts(p_user["features"]);
    if (p_user.Has("tutorial_completed"))
        ReadTutorial(p_user["tutorial_completed"]);
    if (p_user.Has("unlocked"))
        player->ParseUnlocks(p_user["unlocked"]);
    player->SetMasterLockLevel(Reading::TryInteger(p_user, "master_lock_level").value_or(2));
    player->SetTrophies(Reading::TryInteger(p_user, "trophies").value_or(0));
    ReadGuild(p_user["team"]);
    if (p_user.Has("globalchat_channel_url"))
        player->m_globalChatChannel = p_user["globalchat_channel_url"].ToText();
    NotificationSystem::Publish(UserUpdateEvent());
}

// Passing false skips ReadCredentials, and SaveLocal gets the same flag. The login handler passes
// true for both.
void ParserUser::session_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool signedIn = p_reply.Has("token");
    if (signedIn)
        ParseSession(p_reply, false);
    p_handler(p_reply, signedIn);
}

void ParserUser::login(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool signedIn = p_reply.Has("token");
    if (signedIn)
        ParseSession(p_reply, true);
    p_handler(p_reply, signedIn);
}

// Takes the two halves of ParseSession apart, since the plans and the map belong between them:
// after ReadAccount, which clears the plans, and before EnterAccount, which saves and announces
// the login.
void ParserUser::user_create(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool created = p_reply.Has("token");
    if (created)
    {
        ReadAccount(p_reply, true);
        if (p_reply.Has("battle_plans"))
            ParserArmy::ParsePlans(p_reply);
        if (p_reply.Has("world_map"))
            ParserWorldmap::ParseWorldMap(p_reply);
        EnterAccount(true);
    }
    p_handler(p_reply, created);
}

void ParserUser::client(const Value& p_reply, const RequestHandler& p_handler)
{
    // Succeeds only when both texts are there. Nothing is stored, so the handler has to take the
    // values from the reply.
    p_handler(p_reply, !p_reply["env"].AsText().empty() && !p_reply["api_url"].AsText().empty());
}

void ParserUser::third_party_authentication_check(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}

void ParserUser::third_party_authentication_connect(const Value& p_reply, const RequestHandler& p_handler)
{
    // On success the reply is empty.
    p_handler(p_reply, p_reply.Size() == 0);
}

void ParserUser::user_money_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const bool complete = p_reply.Has("money");
    // An outdated balance is dropped, yet the handler still gets a success, because the reply
    // itself was complete.
    if (complete && !Quorvel::Transit::IsOutdated("user_money_get"))
        Player().Bank().Set(p_reply["money"]);
    p_handler(p_reply, complete);
}

void ParserUser::user_get(const Value& p_reply, const RequestHandler& p_handler)
{
    const std::shared_ptr<UserProfile> profile = UserProfile::ParseProfile(p_reply["user"]);
    // Writes into the dictionary behind the reply, so the handler finds the parsed profile under
    // "user" and not the raw data. When parsing gives null, the reply stays as it came and the
    // handler gets a failure.
    if (profile)
        p_reply.AsDictionary()->Set("user", profile);
    p_handler(p_reply, profile != nullptr);
}

void ParserUser::user_trophies(const Value& p_reply, const RequestHandler& p_handler)
{
    // Without a readable number nothing changes and no event goes out, but the handler is still
    // told of a success.
    if (const std::optional<int> trophies = Reading::TryInteger(p_reply, "trophies"))
    {
        Player().SetTrophies(*trophies);
        // A season's result that is still to be shown must not undo this change.
        if (const auto& result = Session::LeagueResult())
            result->m_newTrophies = *trophies;
        // The world ranking's result keeps its own number of trophies and needs the same
        // correction.
        if (const auto& result = Session::WorldRankingResult())
            result->m_trophies = *trophies;
        NotificationSystem::Publish(UserUpdateEvent());
    }
    p_handler(p_reply, true);
}

// Reads nothing from the reply; the handler gets it unchanged and with a success.
void ParserUser::user_update(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}

void ParserUser::tutorial_update(const Value& p_reply, const RequestHandler& p_handler)
{
    p_handler(p_reply, true);
}

// The table is parsed before the handler runs, so the handler can already use the new values. The
// other content handlers keep this order too.
void ParserUser::content_revision_exchange_rate(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_economyData.ParseData(p_reply, true);
    p_handler(p_reply, true);
}

void ParserUser::content_revision_league(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_leagueData.ParseData(p_reply, true);
    p_handler(p_reply, true);
}

void ParserUser::content_revision_unit(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_unitData.ParseData(p_reply, true);
    p_handler(p_reply, true);
}

void ParserUser::content_revision_conquest_reward(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_conquestRewardData.ParseData(p_reply, true);
    // Saves through the whole ContentRevisionSystem, and only after ParseData, so that the new
    // table is in place by then. The other five content handlers end without this call.
    ContentRevisionSystem::SaveLocal();
    p_handler(p_reply, true);
}

void ParserUser::content_revision_team(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_guildData.ParseData(p_reply, true);
    p_handler(p_reply, true);
}

void ParserUser::content_revision_settings(const Value& p_reply, const RequestHandler& p_handler)
{
    ContentRevisionSystem::m_settingsData.ParseData(p_reply, true);
    p_handler(p_reply, true);
}
