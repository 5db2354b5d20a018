#pragma once
// Bytes as text, in the usual alphabet and padded with "=".
#include <optional>
#include <string>
#include <string_view>

namespace Base64
{
std::string Write(std::string_view p_bytes);
/// The bytes of a Base64 text; none for any other text, even for one with line breaks.
std::optional<std::string> Read(std::string_view p_text);
} // namespace Base64
