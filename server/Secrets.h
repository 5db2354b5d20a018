#pragma once
// Digests, random texts and lots. Tokens and passwords are stored as digests only.
#include <string>
#include <string_view>

namespace Server
{
/// SHA-256 as 64 upper-case hexadecimal digits.
std::string Digest(std::string_view p_bytes);

/// So many letters, each one of 32 that can't be mistaken for another.
std::string RandomText(int p_length);

/// One of so many places in a list, by lot.
std::size_t Draw(std::size_t p_count);
} // namespace Server
