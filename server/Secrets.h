#pragma once
// Digests, random texts and random numbers. The accounts contain tokens and passwords only as digests.
#include <string>
#include <string_view>

namespace Server
{
/// SHA-256 as 64 upper-case hexadecimal digits.
std::string Digest(std::string_view p_bytes);

/// Encrypts a text, or decrypts it: both are the same. Each text needs a key of its own.
std::string Crypt(std::string_view p_text, std::string_view p_key);

/// Random letters and digits, without those that are easily confused.
std::string RandomText(int p_length);

/// A random number from 0 to `p_count` - 1.
std::size_t Draw(std::size_t p_count);
} // namespace Server
