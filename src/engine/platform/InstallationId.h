#pragma once
// Random ids: new ones at each call, and those that an installation keeps.
#include <string>

/// 32 random hexadecimal digits, different at each call and hard to guess.
std::string RandomId();

/// This installation's id: p_prefix and a RandomId, made at the first call and kept in PlayerPrefs under p_key.
std::string InstallationId(const char* p_key, const std::string& p_prefix = {});
