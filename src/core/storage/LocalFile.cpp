#include "core/storage/LocalFile.h"

#include "core/storage/CryptoSystem.h"
#include "engine/object/Json.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerFile.h"

#include <cstdint>

namespace
{
using namespace std::string_view_literals;

/// Everything before the text's length: the stream's header (root 1, header -1, version 1.0) and the start of a text
/// record with the id 1. All numbers are 32 bits, little-endian.
constexpr std::string_view kFrameStart = "\x00\x01\x00\x00\x00\xFF\xFF\xFF\xFF\x01\x00\x00\x00\x00\x00\x00\x00"
                                         "\x06\x01\x00\x00\x00"sv;
constexpr char kFrameEnd = 11;

/// Seven bits in each byte, the lowest first. The eighth bit says that more bytes follow.
std::string LengthText(std::size_t p_length)
{
    std::string text;
    for (; p_length >= 128; p_length >>= 7)
        text += static_cast<char>((p_length & 127) | 128);
    text += static_cast<char>(p_length);
    return text;
}

/// Reads the length and removes it from the front. None when it is longer than five bytes or cut off.
std::optional<std::uint64_t> TakeLength(std::string_view& p_bytes)
{
    std::uint64_t length = 0;
    for (std::size_t i = 0; i < 5 && i < p_bytes.size(); ++i)
    {
        const auto byte = static_cast<unsigned char>(p_bytes[i]);
        length |= static_cast<std::uint64_t>(byte & 127) << (7 * i);
        if (byte < 128)
        {
            p_bytes.remove_prefix(i + 1);
            return length;
        }
    }
    return std::nullopt;
}

/// Renames an unreadable file, because replacing it could lose an account for good: the file may be whole and only the key changed. False
/// when it can't be renamed.
bool SetUnreadableAside(const std::filesystem::path& p_file)
{
    std::error_code error;
    return !std::filesystem::exists(p_file, error) || !LocalFile::Read(p_file, LocalFile::Form::Encrypted).IsNone() || SetAside(p_file);
}
} // namespace

bool LocalFile::WriteText(const std::filesystem::path& p_file, std::string_view p_text)
{
    std::string record(kFrameStart);
    record.append(LengthText(p_text.size())).append(p_text).append(1, kFrameEnd);
    return PlayerFile::Write(p_file, std::move(record));
}

std::optional<std::string> LocalFile::ReadText(const std::filesystem::path& p_file)
{
    const auto record = PlayerFile::Read(p_file);
    std::string_view rest = record ? std::string_view(*record) : std::string_view();
    if (!rest.starts_with(kFrameStart))
        return std::nullopt;
    rest.remove_prefix(kFrameStart.size());
    const auto length = TakeLength(rest);
    if (!length || rest.size() != *length + 1 || rest.back() != kFrameEnd)
        return std::nullopt;
    rest.remove_suffix(1);
    return std::string(rest);
}

bool LocalFile::Write(const std::filesystem::path& p_file, const Value& p_object, Form p_form)
{
    const std::string text = WriteJson(p_object);
    if (p_form == Form::Plain)
        return WriteText(p_file, text);
    try
    {
        const std::string encrypted = CryptoSystem::Encryption(text);
        return SetUnreadableAside(p_file) && WriteText(p_file, encrypted);
    }
    catch (const CryptoError& error)
    {
        Log::Error("{} can't be written: {}", p_file.filename().string(), error.what());
        return false;
    }
}

Value LocalFile::Read(const std::filesystem::path& p_file, Form p_form)
{
    const auto text = ReadText(p_file);
    if (!text)
        return {};
    try
    {
        Value object = ReadJson(p_form == Form::Plain ? *text : CryptoSystem::Decryption(*text)).m_value;
        return object.IsDictionary() ? object : Value();
    }
    catch (const CryptoError&)
    {
        return {};
    }
}
