#pragma once
// Encrypts local files and replays, and keeps the game's two keys.
//
// AES-256 in ECB mode with PKCS7 padding; texts as UTF-16 little-endian, their result in Base64. Stored files and the replays of other
// clients depend on this format. The keys are read from the settings file in Awake. They are no described fields, so that no inspector
// shows them. Every failure throws a CryptoError.
#include "core/scene/Singleton.h"

#include <stdexcept>
#include <string>
#include <string_view>

class CryptoError : public std::runtime_error
{
    using std::runtime_error::runtime_error;
};

class CryptoSystem : public Singleton<CryptoSystem>
{
public:
    std::string m_keyLocal;   ///< 32 bytes: for local files and replays
    std::string m_keyRequest; ///< signs the requests of the RequestManager

    void Awake() override;

    static const std::string& KeyLocal() { return Instance().m_keyLocal; }
    static const std::string& KeyRequest() { return Instance().m_keyRequest; }

    static std::string Encryption(std::string_view p_text);
    static std::string Decryption(std::string_view p_cypherText);
    static std::string EncryptionBytes(std::string_view p_input);
    static std::string DecryptionBytes(std::string_view p_input);
    static std::string EncryptionWithKey(std::string_view p_text, std::string_view p_key);

private:
    BOOST_DESCRIBE_CLASS(CryptoSystem, (Component), (), (), ())
};
