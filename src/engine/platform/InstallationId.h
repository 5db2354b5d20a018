#pragma once
// For services that tell one device from another by an id of their own.
#include <string>

/// 32 hexadecimal digits, others at each call. Hard to guess.
std::string RandomId();

/// Random, made at the first call and kept by the player's preferences under this key.
std::string InstallationId(const char* p_key, const std::string& p_prefix = {});
