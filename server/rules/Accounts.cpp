#include "server/rules/Accounts.h"

#include "server/AccountStore.h"
#include "server/Secrets.h"

#include <algorithm>

std::string Server::GameServicePlayer(const Value& p_authCode)
{
    return p_authCode.AsText().substr(0, p_authCode.AsText().find(':'));
}

Value Server::AccountOfGameService(const Call& p_call, std::string_view p_player)
{
    if (p_player.empty())
        return {};
    return p_call.m_accounts.FindIf([&](const Value& p_account) { return p_account["game_service"].AsText() == p_player; });
}

std::string Server::AddSecret(Value& p_account, const char* p_list)
{
    constexpr std::size_t kMost = 10;
    std::string secret = RandomText(32);
    Value::List secrets = p_account[p_list].Items();
    if (secrets.size() >= kMost)
        secrets.erase(secrets.begin());
    secrets.emplace_back(Digest(secret));
    p_account.Set(p_list, secrets);
    return secret;
}

bool Server::HasSecret(const Value& p_account, const char* p_list, std::string_view p_secret)
{
    const auto& secrets = p_account[p_list].Items();
    return !p_secret.empty() && std::find(secrets.begin(), secrets.end(), Value(Digest(p_secret))) != secrets.end();
}
