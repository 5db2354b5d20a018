#include "server/rules/Rules.h"

using namespace Server;

namespace
{
template <const char* kPart>
Value Get(Call& p_call)
{
    return Value::Of({{kPart, p_call.Player()[kPart]}});
}

constexpr char kHeroes[] = "heroes";
constexpr char kTroops[] = "troops";
constexpr char kCamps[] = "camps";
constexpr char kMines[] = "mines";
constexpr char kStorages[] = "storages";
constexpr char kMoney[] = "money";
} // namespace

void Server::AddCampRules(Rules& p_rules)
{
    p_rules["heroes_get"] = Get<kHeroes>;
    p_rules["troops_get"] = Get<kTroops>;
    p_rules["camps_get"] = Get<kCamps>;
    p_rules["mines_get"] = Get<kMines>;
    p_rules["storages_get"] = Get<kStorages>;
    p_rules["user_money_get"] = Get<kMoney>;
}
