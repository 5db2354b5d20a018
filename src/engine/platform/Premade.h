#pragma once
// Keeps data that takes long to make from the game's text files: drawn pictures, synthesised music. After a build, `./play` fills the
// folder "premade" beside the program, which makes the first start faster.
//
// Data that is missing, damaged or older than the program is made anew, but stored only after Keep(). Safe on any thread.
#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Premade
{
public:
    /// What p_make returns: a vector of plain values, empty when it failed. p_source must contain everything that they depend on.
    template <class T, class Make>
    static std::vector<T> Get(std::string_view p_source, Make&& p_make)
    {
        const Premade entry(p_source);
        std::vector<T> made(entry._size / sizeof(T));
        if (!made.empty() && entry.Unpack(std::as_writable_bytes(std::span(made))))
            return made;
        made = p_make();
        if (_keeps && !made.empty())
            entry.Write(std::as_bytes(std::span(made)));
        return made;
    }

    /// Sets whether Get stores the data that it makes; at first, it doesn't.
    static void Keep(bool p_keeps = true) { _keeps = p_keeps; }
    /// For tests. By default, the folder is beside the program.
    static void SetFolder(const std::filesystem::path& p_folder);

private:
    explicit Premade(std::string_view p_source);
    bool Unpack(std::span<std::byte> p_bytes) const;
    void Write(std::span<const std::byte> p_bytes) const;

    static inline bool _keeps = false;

    std::filesystem::path _file;
    std::string _packed;     ///< content of the file: the size, then the bytes packed by zlib, with its checksum
    std::uint64_t _size = 0; ///< number of unpacked bytes that the file claims; 0 when there is nothing to unpack
};
