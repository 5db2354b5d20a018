/*
 * Makes Ed25519 key pairs as Base64 text of their DER form. Get keeps one pair for the whole
 * process, so that the server and the tests that sign receipts agree, while each call of Make
 * gives the pair of a stranger.
 */
#pragma once
// The key pair of a store that exists only in the tests.
#include "engine/platform/Base64.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/x509.h>
#include <string>

struct TestStoreKeys
{
    std::string m_private, m_public;

    static const TestStoreKeys& Get()
    {
        static const TestStoreKeys keys = Make();
        return keys;
    }
    static TestStoreKeys Make()
    {
        const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free);
        return {Text(*key, i2d_PrivateKey), Text(*key, i2d_PUBKEY)};
    }

private:
    static std::string Text(const EVP_PKEY& p_key, int (*p_write)(const EVP_PKEY*, unsigned char**))
    {
        // Given a null pointer, the i2d functions allocate the buffer themselves, and the caller
        // has to release it with OPENSSL_free.
        unsigned char* der = nullptr;
        const int length = p_write(&p_key, &der);
        std::string text = Base64::Write({reinterpret_cast<const char*>(der), static_cast<std::size_t>(length)});
        OPENSSL_free(der);
        return text;
    }
};
