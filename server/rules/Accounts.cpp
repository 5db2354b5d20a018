#include "server/rules/Accounts.h"

#include "server/AccountStore.h"
#include "server/Secrets.h"

#include <algorithm>

namespace
{
constexpr std::size_t kMostPerAccount = 10;

Value::List WithNewest(Value::List p_list, Value p_newest)
{
    if (p_list.size() >= kMostPerAccount)
        p_list.erase(p_list.begin());
    p_list.push_back(std::move(p_newest));
    return p_list;
}
} // namespace

std::string Server::GameServicePlayer(const Value& p_authCode)
{
    return p_authCode.AsText().substr(0, p_authCode.AsText().find(':'));
}

Value Server::AccountOfGameService(const Call& p_call, std::string_view p_player)
{
    if (p_player.empty())
        return {};
    return p_call.m_accounts.FindIf(
        [player = Value(p_player)](const Value& p_account)
        {
            const Value::List players = GameServicePlayers(p_account);
            return std::find(players.begin(), players.end(), player) != players.end();
        });
}

Value::List Server::GameServicePlayers(const Value& p_account)
{
    const Value& players = p_account["game_service"];
    return players.IsText() ? Value::List{players} : players.Items(); // accounts once had one player alone
}

void Server::LinkGameService(const Call& p_call, Value p_account, const std::string& p_player)
{
    if (p_player.empty())
        return;
    if (Value before = AccountOfGameService(p_call, p_player); !before.IsNone())
    {
        Value::List others = GameServicePlayers(before);
        std::erase(others, Value(p_player));
        before.Set("game_service", others);
    }
    p_account.Set("game_service", WithNewest(GameServicePlayers(p_account), p_player));
}

std::string Server::AddSecret(Value& p_account, const char* p_list)
{
    std::string secret = RandomText(32);
    p_account.Set(p_list, WithNewest(p_account[p_list].Items(), Digest(secret)));
    return secret;
}

bool Server::HasSecret(const Value& p_account, const char* p_list, std::string_view p_secret)
{
    const auto& secrets = p_account[p_list].Items();
    return !p_secret.empty() && std::find(secrets.begin(), secrets.end(), Value(Digest(p_secret))) != secrets.end();
}
