/*
 * Wraps OpenSSL's digest, cipher and random numbers, and turns each failure into an exception, so
 * callers never go on with a weak or empty result. Crypt hashes its key text to get a key of the
 * right size; RandomText and Draw share one source of chance.
 */
#include "server/Secrets.h"

#include <cstdint>
#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

std::string Server::Digest(std::string_view p_bytes)
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int length = 0;
    if (!EVP_Digest(p_bytes.data(), p_bytes.size(), digest, &length, EVP_sha256(), nullptr))
        throw std::runtime_error("no digest could be made");
    std::string text;
    for (unsigned int i = 0; i < length; ++i)
    {
        // The high half of the byte comes first: 0x3F becomes "3F".
        text += "0123456789ABCDEF"[digest[i] >> 4];
        text += "0123456789ABCDEF"[digest[i] & 15];
    }
    return text;
}

std::string Server::Crypt(std::string_view p_text, std::string_view p_key)
{
    // SHA-256 gives 32 bytes, just what AES-256 needs, however long the key text is.
    unsigned char key[EVP_MAX_MD_SIZE];
    const unsigned char start[EVP_MAX_IV_LENGTH] = {}; // always the same, because each key is used once
    std::string result(p_text.size(), '\0');
    int length = 0;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Counter mode combines the text with a key stream, so the result is as long as the text,
    // needs no final block, and returns to the text when encrypted again.
    if (!cipher || !EVP_Digest(p_key.data(), p_key.size(), key, nullptr, EVP_sha256(), nullptr) ||
        !EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_ctr(), nullptr, key, start) ||
        !EVP_EncryptUpdate(cipher.get(), reinterpret_cast<unsigned char*>(result.data()), &length,
                           reinterpret_cast<const unsigned char*>(p_text.data()), static_cast<int>(p_text.size())))
        throw std::runtime_error("a text can't be encrypted");
    return result;
}

namespace
{
void FillWithChance(void* p_bytes, int p_length)
{
    if (RAND_bytes(static_cast<unsigned char*>(p_bytes), p_length) != 1)
        throw std::runtime_error("the device gives no random numbers");
}
} // namespace

std::string Server::RandomText(int p_length)
{
    std::string text(static_cast<std::size_t>(p_length), '\0');
    FillWithChance(text.data(), p_length);
    for (char& letter : text)
        letter = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"[static_cast<unsigned char>(letter) & 31];
    return text;
}

std::size_t Server::Draw(std::size_t p_count)
{
    std::uint32_t number = 0;
    FillWithChance(&number, sizeof(number));
    // `p_count` must not be 0. The remainder is as good as even while the count is far below 2^32.
    return number % p_count;
}
