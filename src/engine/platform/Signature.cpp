/*
 * Signs and checks texts with OpenSSL, after decoding keys and signatures from Base64. Each
 * failure, be it an unreadable key or a failed call, ends in an empty text or false, so callers
 * can't tell the causes apart.
 */
#include "engine/platform/Signature.h"

#include "engine/platform/Base64.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/x509.h>

namespace
{
using SigningKey = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;

const unsigned char* RawBytes(std::string_view p_text)
{
    return reinterpret_cast<const unsigned char*>(p_text.data());
}

// Frees the context on every way out of the functions below.
struct SigningContext : std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>
{
    SigningContext() : unique_ptr(EVP_MD_CTX_new(), EVP_MD_CTX_free) {}
};
} // namespace

std::string Signature::Make(std::string_view p_text, std::string_view p_privateKey)
{
    const std::string der = Base64::Read(p_privateKey).value_or("");
    // OpenSSL moves this pointer forward while it reads, so it gets one of its own; der must stay
    // alive meanwhile.
    const unsigned char* from = RawBytes(der);
    const SigningKey key(d2i_AutoPrivateKey(nullptr, &from, static_cast<long>(der.size())), EVP_PKEY_free);
    const SigningContext context;
    // An Ed25519 signature has 64 bytes. The length goes in as the room available and comes out as
    // the bytes written.
    std::string signature(64, '\0');
    std::size_t length = signature.size();
    // No digest is named, because Ed25519 does its own hashing; it also needs the call that takes
    // the whole text at once.
    if (!key || EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), reinterpret_cast<unsigned char*>(signature.data()), &length, RawBytes(p_text), p_text.size()) != 1)
        return {};
    return Base64::Write(std::string_view(signature).substr(0, length));
}

bool Signature::Fits(std::string_view p_text, std::string_view p_signature, std::string_view p_publicKey)
{
    const std::string der = Base64::Read(p_publicKey).value_or(""), signature = Base64::Read(p_signature).value_or("");
    const unsigned char* from = RawBytes(der);
    const SigningKey key(d2i_PUBKEY(nullptr, &from, static_cast<long>(der.size())), EVP_PKEY_free);
    const SigningContext context;
    // The key is tested before its use. Only 1 means a match: other results stand for a wrong
    // signature or an error, and some are negative, which would count as true.
    return key && !signature.empty() && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), RawBytes(signature), signature.size(), RawBytes(p_text), p_text.size()) == 1;
}
