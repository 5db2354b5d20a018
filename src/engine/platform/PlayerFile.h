#pragma once
// Files that the player would miss: the account, choices, receipts. Content that can't be stored, because the disk is full for
// instance, waits in memory until WriteWaiting() finds room for it. Main thread only.
#include <filesystem>
#include <optional>
#include <string>

namespace PlayerFile
{
/// False, with one log line, when the content has to wait; the old file is untouched then.
bool Write(const std::filesystem::path& p_file, std::string p_bytes);
/// The content that waits, else that of the file; none for a missing or unreadable file.
std::optional<std::string> Read(const std::filesystem::path& p_file);
/// Tries again to store all content that waits. AutoSaveSystem calls it regularly and in each SaveAndWait().
void WriteWaiting();
/// For tests: forgets the content that waits.
void ForgetWaiting();
} // namespace PlayerFile
