/*
 * Answers the requests that sign a player in, create an account, change the nickname, read the
 * trophies or note a tutorial step. Login and UserCreate find or make the account and put it into
 * the call; only then can User describe it, as it reads the player from the call. Both reply with
 * a new token from AddSecret. The other rules work on the player whom the call already has.
 */
#include "engine/object/Json.h"
#include "engine/object/PlainText.h"
#include "server/AccountStore.h"
#include "server/ChatRooms.h"
#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/Accounts.h"
#include "server/rules/Guilds.h"
#include "server/rules/League.h"
#include "server/rules/Progress.h"
#include "server/rules/Raids.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
/// The "user" object of the signed-in player.
Value User(const Call& p_call)
{
    // Older accounts get the features that new accounts begin with.
    for (const Value& feature : p_call.m_content.m_account["user"]["unlocked"]["features"].Items())
        UnlockFeature(p_call, feature);
    // The copy keeps the additions below out of the stored account: money, for example, is stored
    // beside "user" and not in it.
    const Value account = p_call.Player();
    Value user = account["user"].Copy();
    user.Set("money", account["money"]);
    user.Set("team", ShowGuildOfPlayer(p_call));
    user.Set("globalchat_channel_url", kOpenRoom);
    return user;
}

std::string Nick(const Call& p_call)
{
    const std::string& nick = p_call.Text("nick");
    // A nickname that PlainText would change is refused, not corrected, so the player never gets
    // another name than the one typed.
    if (CountLetters(nick) < 3 || CountLetters(nick) > 32 || nick != PlainText(nick))
        throw Refusal(FailureCode::BadRequest, "a nickname has 3 to 32 letters that can be seen, and no blank at its ends");
    return nick;
}

Value SessionGet(Call& p_call)
{
    const Value account = p_call.Player();
    return Value::Of({{"token", p_call.m_token}, {"user", User(p_call)}, {"money", account["money"]}});
}

Value Login(Call& p_call)
{
    const Value& with = p_call.m_body["auth_data"];
    const std::string& type = p_call.Text("auth_type");
    const bool hasCredentials = type == "credentials";
    if (!hasCredentials && type != "google_account")
        throw Refusal(FailureCode::BadRequest, "\"" + type + "\" is no way to sign in");
    // Credentials name the account by its id. The game service names a player, whose linked
    // account is looked up.
    Value account =
        hasCredentials ? p_call.m_accounts.Find(with["id"].AsText()) : AccountOfGameService(p_call, GameServicePlayer(with["auth_code"]));
    if (account.IsNone())
        throw Refusal(FailureCode::NoSuchAccount, "there is no such account");
    if (hasCredentials && !UsePassword(p_call, account, with["password"].AsText()))
        throw Refusal(FailureCode::Forbidden, "the password is wrong");
    // A player who came through the game service has sent no password, so a new one is made and
    // returned. With credentials, the reply repeats the one that was sent.
    const std::string password = hasCredentials ? with["password"].AsText() : AddSecret(p_call, account, kPasswords);
    // This must come before the reply is built, because User reads the player from the call.
    p_call.m_account = account;
    return Value::Of({{"token", AddSecret(p_call, account, kTokens)},
                      {"user", User(p_call)},
                      {"id", account["id"]},
                      {"password", password},
                      {"money", account["money"]}});
}

/// The plan with which a new account defends its first outpost, the meadow.
Value FirstPlan(const Call& p_call)
{
    Value plan = p_call.m_content.m_firstPlan.Copy();
    // The stored plan holds each squad's data as JSON text, while the content file has it as an
    // object. A Value shares its dictionary when copied, so setting the loop's variable changes
    // the plan.
    for (Value squad : plan["squads"].Items())
        squad.Set("data", WriteJson(squad["data"]));
    plan.Set("id", RandomText(12));
    return plan;
}

Value NewAccount(Call& p_call)
{
    Value account = p_call.m_accounts.Add(p_call.m_content.m_account);
    account.Set(kCreatedAt, p_call.m_now);
    // FillCamp and CatchUpRaids get only the call and work for its player, so the new account has
    // to be in it first.
    p_call.m_account = account;
    for (const Value& camp : account["camps"].Items())
        FillCamp(p_call, camp);
    account["battle_plans"].AsList()->push_back(FirstPlan(p_call));
    CatchUpRaids(p_call);
    return account;
}

Value UserCreate(Call& p_call)
{
    // The nickname is checked before anything is stored, so that a refused one leaves no account
    // behind.
    const std::string nick = Nick(p_call);
    const std::string player = GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]);
    Value account = AccountOfGameService(p_call, player);
    // After a lost reply, a player of the game service gets the same account again, not a second one.
    if (!account.Has(kIsUnconfirmed))
    {
        // If the player of the game service has an account already, that one stays linked, not the new one.
        const bool isFree = account.IsNone();
        // This also runs for a player whose linked account is no longer marked as unconfirmed: the
        // new account then gets neither link nor mark.
        account = NewAccount(p_call);
        if (isFree && !player.empty())
        {
            LinkGameService(p_call, account, player);
            account.Set(kIsUnconfirmed, true);
        }
    }
    // NewAccount has done this for a new account, but an account found again still has to be put
    // into the call.
    p_call.m_account = account;
    account["user"].AsDictionary()->Set("nick", nick);
    return Value::Of({{"token", AddSecret(p_call, account, kTokens)},
                      {"user", User(p_call)},
                      {"id", account["id"]},
                      {"password", AddSecret(p_call, account, kPasswords)},
                      {"money", account["money"]},
                      {"battle_plans", account["battle_plans"]},
                      {"world_map", account["world_map"]}});
}

/// The nickname can be changed once.
Value UserUpdate(Call& p_call)
{
    const auto user = p_call.Player()["user"].AsDictionary();
    // Checked before the flag is cleared, so a refused nickname doesn't use up the one change.
    const std::string nick = Nick(p_call);
    if (!(*user)["can_edit_nick"].AsBool())
        throw Refusal(FailureCode::NameIsFinal, "the nickname was changed before");
    user->Set("nick", nick);
    user->Set("can_edit_nick", false);
    return Value::NewDictionary();
}

Value UserTrophies(Call& p_call)
{
    return Value::Of({{"trophies", p_call.Player()["user"]["trophies"]}});
}

Value TutorialUpdate(Call& p_call)
{
    constexpr std::size_t kMostSteps = 300, kLongestStep = 100; // far above what the game needs
    const Value done = p_call.Player()["user"]["tutorial_completed"];
    const Value step = p_call.Text("step");
    const auto& steps = done.Items();
    // A repeated step succeeds without effect. This also keeps a repeated shop lesson from
    // reaching the hero code below.
    if (std::find(steps.begin(), steps.end(), step) != steps.end())
        return Value::NewDictionary();
    if (steps.size() >= kMostSteps || step.AsText().size() > kLongestStep)
        throw Refusal(FailureCode::NotPossible, "the game has no such lesson");
    // The two lessons about the hero shop give the hero that was chosen in them.
    if (step.AsText() == "hero_shop_first_purchase" || step.AsText() == "hero_shop_second_purchase")
    {
        // A refusal leaves here before the step is noted, so the player can send the lesson again
        // with another hero.
        RefuseUnavailableHero(p_call, p_call.Text("data"));
        GiveHero(p_call, p_call.Text("data"));
    }
    done.AsList()->push_back(step);
    return Value::NewDictionary();
}
} // namespace

void Server::AddSessionRules(Rules& p_rules)
{
    p_rules["session_get"] = SessionGet;
    p_rules["login"] = Login;
    p_rules["user_create"] = UserCreate;
    p_rules["user_update"] = UserUpdate;
    p_rules["user_trophies"] = UserTrophies;
    p_rules["tutorial_update"] = TutorialUpdate;
}
