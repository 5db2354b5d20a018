#pragma once
// Compresses texts in gzip format, such as recorded battles, and decompresses them. Every failure throws a std::runtime_error.
// The game itself packs in memory and doesn't use the two functions for files.
#include <filesystem>
#include <string>
#include <string_view>

namespace Quorvel::GzipUtil
{
std::string Compress(std::string_view p_string);
/// Replaces an existing file.
void CompressToFile(std::string_view p_string, const std::filesystem::path& p_path);
/// Also fails when the text is longer than p_most bytes: a small file can hold gigabytes.
std::string Uncompress(std::string_view p_data, std::size_t p_most = std::string::npos);
std::string UncompressFromFile(const std::filesystem::path& p_path);
} // namespace Quorvel::GzipUtil
