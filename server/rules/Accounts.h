#pragma once
// Functions for the sign-in and for linking devices.
#include "server/Call.h"
#include "server/rules/AccountRecord.h"

#include <string>
#include <string_view>

namespace Server
{
/// The player of the game service to whom an auth code belongs; empty for an unusable code. On this computer, codes begin with the player's
/// id: "player-1:4711".
std::string GameServicePlayer(const Value& p_authCode);

/// The account linked to this player of the game service; None without one. An account can have several players.
Value AccountOfGameService(const Call& p_call, std::string_view p_player);
/// The player whose device was used last; None when the account has no player.
Value LastGameServicePlayer(const Value& p_account);
/// Also removes the player from any other account. Does nothing without a player.
void LinkGameService(const Call& p_call, Value p_account, const std::string& p_player);

// An account keeps ten tokens, ten passwords and ten players of the game service, each with its device. An eleventh replaces the oldest of
// the same device, else of a device with several, else of the device unused for longest. Old entries without a device stay.

/// Adds a new password or token for the device of the call, and returns its text. The account keeps only the digest.
std::string AddSecret(const Call& p_call, Value p_account, const char* p_list);
/// Whether the account has this password. If so, the password then belongs to the device of the call.
bool UsePassword(const Call& p_call, Value p_account, std::string_view p_password);
/// The account of a session; None for an unknown token. Notes in the account that the session's device has used it.
Value UseToken(const AccountStore& p_accounts, std::string_view p_token, const std::string& p_device);
} // namespace Server
