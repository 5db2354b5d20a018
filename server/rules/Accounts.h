#pragma once
// What the sign-in and the linking of devices share.
#include "server/Call.h"
#include "server/rules/AccountRecord.h"

#include <string>
#include <string_view>

namespace Server
{
/// The player of the game service that an auth code stands for. The service's stand-in on this computer gives codes that
/// begin with the player's id: "player-1:4711". Empty for none.
std::string GameServicePlayer(const Value& p_authCode);

/// The account linked to that player; none when there is none. An account has one player for each of its devices.
Value AccountOfGameService(const Call& p_call, std::string_view p_player);
/// The one whose device was used last; none for an account without any.
Value LastGameServicePlayer(const Value& p_account);
/// Nothing for no player. He leaves the account that had him.
void LinkGameService(const Call& p_call, Value p_account, const std::string& p_player);

// An account keeps ten tokens, ten passwords and ten players of the game service, each with the device that has it. For one
// more, an older one of the same device goes first, and one of the device that was not used for longest last. Those from before
// devices were known stay.

/// Makes one more password or token for the device that asks. The text goes to the client once; the account keeps its digest.
std::string AddSecret(const Call& p_call, Value p_account, const char* p_list);
/// Whether it is a password of the account. It belongs to the device that asks then.
bool UsePassword(const Call& p_call, Value p_account, std::string_view p_password);
/// The account of a session, whose device counts as used now; none for an unknown token.
Value UseToken(const AccountStore& p_accounts, std::string_view p_token, const std::string& p_device);
} // namespace Server
