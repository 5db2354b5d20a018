/*
 * Turns texts and bytes into encrypted data and back. Text passes through UTF-16, the cipher and
 * Base64, and Decryption undoes these steps in reverse order. The byte methods use the cipher
 * alone. All paths meet in Crypt, which checks the key. The methods without a key parameter take
 * the local key from the shared instance, which Awake fills.
 */
#include "core/storage/CryptoSystem.h"

#include "engine/platform/Base64.h"
#include "engine/platform/Settings.h"

#include <locale>
#include <memory>
#include <openssl/evp.h>

namespace
{
constexpr std::size_t kKeyLength = 32;
constexpr std::size_t kBlockLength = 16;

// Serves both directions, as the padding and the final step differ only by the flag given to the
// cipher.
std::string Crypt(std::string_view p_input, std::string_view p_key, bool p_encrypt)
{
    // OpenSSL gets the key as a bare pointer and reads 32 bytes from it, so a shorter key must not
    // get past this line.
    if (p_key.size() != kKeyLength)
        throw CryptoError("the key is missing or has a wrong length");
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes, so one extra block is enough: 5 bytes become 16, and 32 become
    // 48.
    std::string output(p_input.size() + kBlockLength, '\0');
    auto* const to = reinterpret_cast<unsigned char*>(output.data());
    const auto* const from = reinterpret_cast<const unsigned char*>(p_input.data());
    const auto* const key = reinterpret_cast<const unsigned char*>(p_key.data());
    int length = 0, lastLength = 0;
    // The order matters: the final step writes the last block right behind the bytes of the
    // update. When decrypting, it also checks the padding, which is how most wrong keys and
    // damaged data show.
    if (!cipher || !EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr, key, nullptr, p_encrypt ? 1 : 0) ||
        !EVP_CipherUpdate(cipher.get(), to, &length, from, static_cast<int>(p_input.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), to + length, &lastLength))
        throw CryptoError(p_encrypt ? "the data can't be encrypted" : "the data is damaged or was encrypted with another key");
    output.resize(static_cast<std::size_t>(length + lastLength));
    return output;
}

using Utf16 = std::codecvt<char16_t, char8_t, std::mbstate_t>;

/// The bytes of the text as UTF-16 little-endian, which is also this machine's own order.
std::string ToUtf16(std::string_view p_text)
{
    // UTF-16 never needs more units than UTF-8 has bytes: a 2-byte character takes one unit, a
    // 4-byte one takes two.
    std::u16string wide(p_text.size(), u'\0');
    const auto* const from = reinterpret_cast<const char8_t*>(p_text.data());
    const char8_t* fromNext = from;
    char16_t* wideNext = wide.data();
    std::mbstate_t state{};
    const auto result = std::use_facet<Utf16>(std::locale::classic())
                            .in(state, from, from + p_text.size(), fromNext, wide.data(), wide.data() + wide.size(), wideNext);
    // A sequence that is cut off at the end gives a partial result, not ok, and so fails here too.
    if (result != std::codecvt_base::ok || fromNext != from + p_text.size())
        throw CryptoError("the text is not UTF-8");
    return {reinterpret_cast<const char*>(wide.data()), reinterpret_cast<const char*>(wideNext)};
}

std::string FromUtf16(std::string_view p_bytes)
{
    // Copies the bytes because the input may not be aligned for char16_t. The division drops an
    // odd last byte, but the check below rejects such input.
    std::u16string wide(p_bytes.size() / 2, u'\0');
    p_bytes.copy(reinterpret_cast<char*>(wide.data()), wide.size() * 2);
    // One unit takes at most 3 bytes in UTF-8, and a surrogate pair takes 4 for its two units, so
    // this always suffices.
    std::u8string text(wide.size() * 3, u8'\0');
    const char16_t* wideNext = wide.data();
    char8_t* textNext = text.data();
    std::mbstate_t state{};
    const auto result = std::use_facet<Utf16>(std::locale::classic())
                            .out(state, wide.data(), wide.data() + wide.size(), wideNext, text.data(), text.data() + text.size(), textNext);
    if (p_bytes.size() % 2 != 0 || result != std::codecvt_base::ok || wideNext != wide.data() + wide.size())
        throw CryptoError("the decrypted data is no text");
    return {reinterpret_cast<const char*>(text.data()), reinterpret_cast<const char*>(textNext)};
}
} // namespace

// Doesn't check the keys: a local key of the wrong length shows only when Crypt first uses it.
void CryptoSystem::Awake()
{
    m_keyLocal = Settings::Text("keyLocal");
    m_keyRequest = Settings::Text("keyRequest");
}

std::string CryptoSystem::Encryption(std::string_view p_text)
{
    return EncryptionWithKey(p_text, KeyLocal());
}

std::string CryptoSystem::Decryption(std::string_view p_cypherText)
{
    const auto bytes = Base64::Read(p_cypherText);
    if (!bytes)
        throw CryptoError("the text is no Base64");
    return FromUtf16(DecryptionBytes(*bytes));
}

// Returns the raw cipher bytes, which may contain zeros, so they are no printable text.
std::string CryptoSystem::EncryptionBytes(std::string_view p_input)
{
    return Crypt(p_input, KeyLocal(), true);
}

std::string CryptoSystem::DecryptionBytes(std::string_view p_input)
{
    return Crypt(p_input, KeyLocal(), false);
}

std::string CryptoSystem::EncryptionWithKey(std::string_view p_text, std::string_view p_key)
{
    return Base64::Write(Crypt(ToUtf16(p_text), p_key, true));
}
