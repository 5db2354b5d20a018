#pragma once
// Signatures that prove who wrote a text (Ed25519). Keys are DER; keys and signatures are in Base64. tools/setup.sh makes keys for the test
// store.
#include <string>
#include <string_view>

namespace Signature
{
/// The text's signature; empty when the key can't be used.
std::string Make(std::string_view p_text, std::string_view p_privateKey);
bool Fits(std::string_view p_text, std::string_view p_signature, std::string_view p_publicKey);
} // namespace Signature
