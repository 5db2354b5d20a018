#include "server/AccountStore.h"
#include "server/Secrets.h"
#include "server/rules/Accounts.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <boost/algorithm/string/case_conv.hpp>

using namespace Server;

namespace
{
constexpr int kMostWrongCodes = 5;
constexpr std::int64_t kCodeLifetime = 600, kWaitAfterWrongCodes = 60;

Value IdAndNick(const Value& p_account)
{
    return p_account.IsNone() ? Value::NewDictionary() : Value::Of({{"id", p_account["id"]}, {"nick", p_account["user"]["nick"]}});
}

Value ThirdPartyGet(Call& p_call)
{
    return Value::Of({{"google_user_id", LastGameServicePlayer(p_call.Player())}, {"apple_player_id", Value()}});
}

Value ThirdPartyCheck(Call& p_call)
{
    const Value& code = p_call.m_body["google_auth_code"];
    return IdAndNick(AccountOfGameService(p_call, code.IsText() ? GameServicePlayer(code) : p_call.m_body["google_user_id"].AsText()));
}

void RefuseForeignPlayer(const Call& p_call, const std::string& p_player)
{
    const Value linked = AccountOfGameService(p_call, p_player);
    if (!linked.IsNone() && linked["id"] != p_call.Player()["id"])
        throw Refusal(FailureCode::LinkedToAnother, "this player of the game service has another account");
}

Value ThirdPartyConnect(Call& p_call)
{
    const Value account = p_call.Player();
    const std::string player = GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]);
    if (player.empty())
        throw Refusal(FailureCode::BadRequest, "\"auth_code\" is missing");
    RefuseForeignPlayer(p_call, player);
    LinkGameService(p_call, account, player);
    return Value::NewDictionary();
}

Value LinkCode(Call& p_call)
{
    Value account = p_call.Player();
    RefuseForeignPlayer(p_call, GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]));
    const std::string code = RandomText(8);
    account.Set(kLinkCode, Digest(code));
    account.Set(kLinkCodeUntil, p_call.m_now + kCodeLifetime);
    return Value::Of({{"link_code", code}, {"link_code_expire_at", account[kLinkCodeUntil]}});
}

/// A right code doesn't reset the count: a player with a known code could otherwise go on guessing.
void CountWrongCode(const Call& p_call, Value p_player)
{
    const int wrong = p_player[kWrongCodes].AsInt() + 1;
    p_player.Set(kWrongCodes, wrong % kMostWrongCodes);
    if (wrong == kMostWrongCodes)
        p_player.Set(kNoCodesUntil, p_call.m_now + kWaitAfterWrongCodes);
}

/// The account of the code typed on the new device. Refuses wrong codes and the player's own; after too many wrong ones, all for a while.
Value AccountOfCode(const Call& p_call)
{
    const Value player = p_call.Player();
    const std::string typed = boost::algorithm::to_upper_copy(p_call.Text("link_code"));
    BringBack(player, kNoCodesUntil, p_call.m_now + kWaitAfterWrongCodes);
    if (player[kNoCodesUntil].AsLong() > p_call.m_now)
        throw Refusal(FailureCode::TooManyLinkCodes, "too many wrong codes");
    Value account = p_call.m_accounts.FindIf([&, code = Value(Digest(typed))](const Value& p_account)
                                             { return p_account[kLinkCode] == code && p_account[kLinkCodeUntil].AsLong() > p_call.m_now; });
    if (account.IsNone())
    {
        CountWrongCode(p_call, player);
        throw Refusal(FailureCode::BadLinkCode, "the link code is unknown or too old");
    }
    if (account["id"] == player["id"])
        throw Refusal(FailureCode::LinkedAlready, "this device has the account already"); // else the client warns that the camp gets lost
    return account;
}

Value CheckLinkCode(Call& p_call)
{
    return Value::Of({{"nick", AccountOfCode(p_call)["user"]["nick"]}});
}

/// Gives the new device its own password, because only digests are stored. Its player of the game service moves to this account, too;
/// otherwise the game would offer the old account again.
Value Link(Call& p_call)
{
    Value account = AccountOfCode(p_call);
    account.Set(kLinkCode, Value());
    LinkGameService(p_call, account, GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]));
    return Value::Of({{"id", account["id"]}, {"password", AddSecret(p_call, account, kPasswords)}, {"nick", account["user"]["nick"]}});
}
} // namespace

void Server::AddLinkRules(Rules& p_rules)
{
    p_rules["third_party_authentication_get"] = ThirdPartyGet;
    p_rules["third_party_authentication_check"] = ThirdPartyCheck;
    p_rules["third_party_authentication_connect"] = ThirdPartyConnect;
    p_rules["link_device_link_code"] = LinkCode;
    p_rules["link_device_check_link_code"] = CheckLinkCode;
    p_rules["link_device_link"] = Link;
}
