#pragma once
// What the sign-in and the linking of devices share.
#include "server/Call.h"

namespace Server
{
/// The player of the game service that an auth code stands for. The service's stand-in on this computer gives codes that
/// begin with the player's id: "player-1:4711".
std::string GameServicePlayer(const Value& p_authCode);

/// The account linked to that player; none when there is none. An account has one player for each of its devices.
Value AccountOfGameService(const Call& p_call, std::string_view p_player);
Value::List GameServicePlayers(const Value& p_account);
/// Nothing for no player. He leaves the account that had him.
void LinkGameService(const Call& p_call, Value p_account, const std::string& p_player);

/// Makes one more password or token. The text goes to the client once; the account keeps its digest, and the newest ten.
std::string AddSecret(Value& p_account, const char* p_list);
bool HasSecret(const Value& p_account, const char* p_list, std::string_view p_secret);

inline constexpr const char* kTokens = "tokens";
inline constexpr const char* kPasswords = "passwords";
} // namespace Server
