#include "server/Secrets.h"

#include <cstdint>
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
        text += "0123456789ABCDEF"[digest[i] >> 4];
        text += "0123456789ABCDEF"[digest[i] & 15];
    }
    return text;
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
    return number % p_count;
}
