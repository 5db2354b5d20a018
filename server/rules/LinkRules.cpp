#include "server/AccountStore.h"
#include "server/Secrets.h"
#include "server/rules/Accounts.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
constexpr int kLinkedToAnother = 613;
constexpr int kBadLinkCode = 616;
constexpr std::int64_t kCodeLifetime = 600;

Value IdAndNick(const Value& p_account)
{
    return p_account.IsNone() ? Value::NewDictionary() : Value::Of({{"id", p_account["id"]}, {"nick", p_account["user"]["nick"]}});
}

Value ThirdPartyGet(Call& p_call)
{
    return Value::Of({{"google_user_id", p_call.Player()["game_service"]}, {"apple_player_id", Value()}});
}

Value ThirdPartyCheck(Call& p_call)
{
    const Value& code = p_call.m_body["google_auth_code"];
    return IdAndNick(AccountOfGameService(p_call, code.IsText() ? GameServicePlayer(code) : p_call.m_body["google_user_id"].AsText()));
}

Value ThirdPartyConnect(Call& p_call)
{
    Value account = p_call.Player();
    const std::string player = GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]);
    if (player.empty())
        throw Refusal(400, "\"auth_code\" is missing");
    const Value linked = AccountOfGameService(p_call, player);
    if (!linked.IsNone() && linked["id"] != account["id"])
        throw Refusal(kLinkedToAnother, "this player of the game service has another account");
    account.Set("game_service", player);
    return Value::NewDictionary();
}

Value LinkCode(Call& p_call)
{
    Value account = p_call.Player();
    const std::string player = GameServicePlayer(p_call.m_body["auth_data"]["auth_code"]);
    const Value linked = AccountOfGameService(p_call, player);
    if (!linked.IsNone() && linked["id"] != account["id"])
        throw Refusal(kLinkedToAnother, "this player of the game service has another account");
    const std::string code = RandomText(8);
    account.Set("link_code", Digest(code));
    account.Set("link_code_expire_at", p_call.m_now + kCodeLifetime);
    return Value::Of({{"link_code", code}, {"link_code_expire_at", account["link_code_expire_at"]}});
}

Value AccountOfCode(const Call& p_call)
{
    const Value code = Digest(p_call.Text("link_code"));
    Value account = p_call.m_accounts.FindIf(
        [&](const Value& p_account) { return p_account["link_code"] == code && p_account["link_code_expire_at"].AsLong() > p_call.m_now; });
    if (account.IsNone())
        throw Refusal(kBadLinkCode, "the link code is unknown or too old");
    return account;
}

Value CheckLinkCode(Call& p_call)
{
    return Value::Of({{"nick", AccountOfCode(p_call)["user"]["nick"]}});
}

/// The other device gets a password of its own, so that nobody has to keep the first one readable.
Value Link(Call& p_call)
{
    Value account = AccountOfCode(p_call);
    account.Set("link_code", Value());
    return Value::Of({{"id", account["id"]}, {"password", AddSecret(account, kPasswords)}, {"nick", account["user"]["nick"]}});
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
