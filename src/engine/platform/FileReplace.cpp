/*
 * Stores a file by filling a sibling, flushing and closing it, and only then renaming it over the
 * target; a failure at any step removes the sibling. ReadFile reports an unreadable file as none,
 * and SetAside can then move such a file to a free name.
 */
#include "engine/platform/FileReplace.h"

#include "engine/platform/Log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <unistd.h>

namespace
{
bool WriteAll(int p_file, std::string_view p_bytes)
{
    while (!p_bytes.empty())
    {
        // One call may take only a part: of 10000 bytes perhaps 4096, and the next round offers
        // the other 5904.
        const ssize_t written = write(p_file, p_bytes.data(), p_bytes.size());
        // A signal came before any byte was written, so the same bytes are offered again.
        if (written < 0 && errno == EINTR)
            continue;
        if (written <= 0)
            return false;
        p_bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}
} // namespace

bool ReplaceFile(const std::filesystem::path& p_file, std::string_view p_bytes)
{
    std::filesystem::path temporary = p_file;
    // In the same folder, thus on the same file system, where a rename replaces the target in one
    // step.
    temporary += ".new";
    const int file = open(temporary.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, S_IRUSR | S_IWUSR);
    // The content must be on the disk before the name points to it, or a power cut could leave an empty file.
    bool good = file >= 0 && WriteAll(file, p_bytes) && fsync(file) == 0;
    // Kept now, because the close below may overwrite errno.
    int error = good ? 0 : errno;
    if (file >= 0 && close(file) != 0 && good)
    {
        good = false;
        error = errno;
    }
    if (good && rename(temporary.c_str(), p_file.c_str()) != 0)
    {
        good = false;
        error = errno;
    }
    if (good)
        return true;
    unlink(temporary.c_str());
    Log::Error("{} can't be written: {}", p_file.filename().string(), std::strerror(error));
    return false;
}

bool SetAside(const std::filesystem::path& p_file)
{
    std::error_code error;
    std::filesystem::path aside = p_file;
    aside += ".unreadable";
    // Only the last extension is replaced, so the name doesn't grow with each round. If the check
    // itself fails, exists returns false and the loop ends.
    for (int i = 2; std::filesystem::exists(aside, error); ++i)
        aside.replace_extension(".unreadable" + std::to_string(i));
    std::filesystem::rename(p_file, aside, error);
    if (error)
        Log::Error("{} can neither be read nor set aside, and stays as it is: {}", p_file.filename().string(), error.message());
    else
        Log::Warning("{} can't be read: it is kept as {}", p_file.filename().string(), aside.filename().string());
    return !error;
}

std::optional<std::string> ReadFile(const std::filesystem::path& p_file)
{
    const int file = open(p_file.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0)
        return std::nullopt;
    std::string content;
    char part[16384];
    ssize_t length = 0;
    while ((length = read(file, part, sizeof part)) > 0 || (length < 0 && errno == EINTR))
        if (length > 0)
            content.append(part, static_cast<std::size_t>(length));
    close(file);
    // The last read returned 0 at the end of the file, or -1 on an error. An empty file gives an
    // empty string, not none.
    return length == 0 ? std::optional(std::move(content)) : std::nullopt;
}
