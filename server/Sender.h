#pragma once
// The sender of a request, as its headers describe it.
#include <optional>
#include <string>

namespace Server
{
struct Sender
{
    std::string m_token;  ///< the session's token; may be empty
    std::string m_device; ///< the client's id for its device; may be empty
    /// Identifies the request; a repetition has the same number. May be empty. The first twenty hexadecimal digits stand for one run of the
    /// game and can't be guessed; the last twelve count its requests.
    std::string m_number;
    /// The most premium currency that the player has agreed to pay for missing resources or to end a wait; none when the game
    /// doesn't send it.
    std::optional<int> m_agreedPremium = {};
};
} // namespace Server
