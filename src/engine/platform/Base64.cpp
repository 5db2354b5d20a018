/*
 * Converts with OpenSSL's block functions, which write into buffers that must be large enough
 * beforehand. Both directions therefore size a string first and cut it to the true length
 * afterwards.
 */
#include "engine/platform/Base64.h"

#include <algorithm>
#include <openssl/evp.h>

std::string Base64::Write(std::string_view p_bytes)
{
    // Four characters for every three bytes begun, and one for the zero that the library appends:
    // 4 bytes need 8 + 1. The resize drops the zero again.
    std::string text((p_bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                                         reinterpret_cast<const unsigned char*>(p_bytes.data()),
                                                         static_cast<int>(p_bytes.size()))));
    return text;
}

std::optional<std::string> Base64::Read(std::string_view p_text)
{
    // In a text without other characters, the search gives npos and adding 1 wraps to 0, so the
    // whole text counts as padding: "====" has 4 and is refused, an empty text has 0 and is
    // accepted.
    const auto padding = p_text.size() - std::min(p_text.size(), p_text.find_last_not_of('=') + 1);
    // The library itself would also accept line breaks and more padding.
    const bool good =
        p_text.size() % 4 == 0 && padding <= 2 &&
        p_text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/") >= p_text.size() - padding;
    std::string bytes(p_text.size() / 4 * 3, '\0');
    if (!good || EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), reinterpret_cast<const unsigned char*>(p_text.data()),
                                 static_cast<int>(p_text.size())) < 0)
        return std::nullopt;
    // The library decodes padding as zero bytes: "TQ==" gives three bytes, of which one is kept.
    bytes.resize(bytes.size() - padding);
    return bytes;
}
