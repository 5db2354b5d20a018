#pragma once
// Signatures by which a reader knows who wrote a text (Ed25519). Keys are DER, and like the signatures in Base64.
// tools/setup.sh makes the pair of the test store.
#include <string>
#include <string_view>

namespace Signature
{
/// Empty when the key can't be used.
std::string Make(std::string_view p_text, std::string_view p_privateKey);
bool Fits(std::string_view p_text, std::string_view p_signature, std::string_view p_publicKey);
} // namespace Signature
