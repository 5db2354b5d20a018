#pragma once
// Texts to gzip files and back: recorded battles travel this way. Every failure is a std::runtime_error.
#include <filesystem>
#include <string>
#include <string_view>

namespace Quorvel::GzipUtil
{
/// An existing file is replaced.
void CompressToFile(std::string_view p_string, const std::filesystem::path& p_path);
/// A text that is longer than p_most fails, too: a few bytes can hold gigabytes.
std::string Uncompress(std::string_view p_data, std::size_t p_most = std::string::npos);
std::string UncompressFromFile(const std::filesystem::path& p_path);
} // namespace Quorvel::GzipUtil
