/*
 * Stores each piece of data in a file named after the hash and length of its source. The
 * constructor loads the file and the size it claims, Get reserves that much, and Unpack fills it
 * or rejects it. A size of 0 makes Get create the data anew.
 */
#include "engine/platform/Premade.h"

#include "engine/platform/FileReplace.h"

#include <cstring>
#include <fmt/format.h>
#include <functional>
#include <system_error>
#include <zlib.h>

namespace
{
/// A little above the best factor by which zlib compresses. A file that claims more is damaged, and the game must not reserve memory for
/// it.
constexpr std::uint64_t kClosestPacking = 1100;

std::filesystem::path& PremadeFolder()
{
    static std::filesystem::path folder = []
    {
        std::error_code error;
        return std::filesystem::read_symlink("/proc/self/exe", error).parent_path() / "premade";
    }();
    return folder;
}

/// Whether the file is missing or older than the program, which may make the data differently now.
bool IsOlderThanProgram(const std::filesystem::path& p_file)
{
    std::error_code error;
    static const auto program = std::filesystem::last_write_time("/proc/self/exe", error);
    const auto written = std::filesystem::last_write_time(p_file, error);
    // The second call resets error, so it tells only of p_file here. Equal times count as new
    // enough.
    return error || written < program;
}
} // namespace

void Premade::SetFolder(const std::filesystem::path& p_folder)
{
    PremadeFolder() = p_folder;
}

Premade::Premade(std::string_view p_source)
    : _file(PremadeFolder() / fmt::format("{:016x}-{}", std::hash<std::string_view>()(p_source), p_source.size()))
{
    if (IsOlderThanProgram(_file))
        return;
    _packed = ReadFile(_file).value_or("");
    if (_packed.size() <= sizeof _size)
        return;
    std::memcpy(&_size, _packed.data(), sizeof _size);
    // A file of 108 bytes may claim up to 118800; with 118801 it counts as damaged.
    if (_size > _packed.size() * kClosestPacking)
        _size = 0;
}

bool Premade::Unpack(std::span<std::byte> p_bytes) const
{
    // Goes in as the room and comes out as the number of bytes unpacked. Comparing it with _size
    // also rejects a claim that doesn't fit the element type: a claim of 10 bytes gives two
    // elements of 4, so 8 is not 10.
    uLongf size = p_bytes.size();
    const auto* const packed = reinterpret_cast<const Bytef*>(_packed.data()) + sizeof _size;
    return uncompress(reinterpret_cast<Bytef*>(p_bytes.data()), &size, packed, _packed.size() - sizeof _size) == Z_OK &&
           size == p_bytes.size() && size == _size;
}

void Premade::Write(std::span<const std::byte> p_bytes) const
{
    const std::uint64_t size = p_bytes.size();
    // First the upper limit, then the real length, to which the text is cut below.
    uLongf length = compressBound(size);
    std::string packed(sizeof size + length, '\0');
    std::memcpy(packed.data(), &size, sizeof size);
    if (compress2(reinterpret_cast<Bytef*>(packed.data()) + sizeof size, &length, reinterpret_cast<const Bytef*>(p_bytes.data()), size,
                  Z_BEST_SPEED) != Z_OK)
        return;
    packed.resize(sizeof size + length);
    std::error_code error;
    std::filesystem::create_directories(_file.parent_path(), error);
    ReplaceFile(_file, packed);
}
