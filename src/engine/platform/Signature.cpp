#include "engine/platform/Signature.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/x509.h>
#include <vector>

namespace
{
using Bytes = std::vector<unsigned char>;
using SigningKey = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;

const unsigned char* RawBytes(std::string_view p_text)
{
    return reinterpret_cast<const unsigned char*>(p_text.data());
}

/// Nothing for what is no Base64.
Bytes FromBase64Text(std::string_view p_text)
{
    Bytes bytes(p_text.size() / 4 * 3 + 3);
    const int length = EVP_DecodeBlock(bytes.data(), RawBytes(p_text), static_cast<int>(p_text.size()));
    const auto padding = p_text.size() - std::min(p_text.size(), p_text.find_last_not_of('=') + 1);
    if (length < 0 || padding > 2)
        return {};
    bytes.resize(static_cast<std::size_t>(length) - padding);
    return bytes;
}

struct SigningContext : std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>
{
    SigningContext() : unique_ptr(EVP_MD_CTX_new(), EVP_MD_CTX_free) {}
};
} // namespace

std::string Signature::Make(std::string_view p_text, std::string_view p_privateKey)
{
    const Bytes der = FromBase64Text(p_privateKey);
    const unsigned char* from = der.data();
    const SigningKey key(d2i_AutoPrivateKey(nullptr, &from, static_cast<long>(der.size())), EVP_PKEY_free);
    const SigningContext context;
    Bytes signature(64);
    std::size_t length = signature.size();
    if (!key || EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), signature.data(), &length, RawBytes(p_text), p_text.size()) != 1)
        return {};
    std::string text((length + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), signature.data(), static_cast<int>(length))));
    return text;
}

bool Signature::Fits(std::string_view p_text, std::string_view p_signature, std::string_view p_publicKey)
{
    const Bytes der = FromBase64Text(p_publicKey), signature = FromBase64Text(p_signature);
    const unsigned char* from = der.data();
    const SigningKey key(d2i_PUBKEY(nullptr, &from, static_cast<long>(der.size())), EVP_PKEY_free);
    const SigningContext context;
    return key && !signature.empty() && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), signature.data(), signature.size(), RawBytes(p_text), p_text.size()) == 1;
}
