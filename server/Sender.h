#pragma once
// Who sends a request, by its headers.
#include <optional>
#include <string>

namespace Server
{
struct Sender
{
    std::string m_token;  ///< of the session; may be empty
    std::string m_device; ///< the client's id for its device; may be empty
    /// The client's own for this very request, the same when it is sent again; may be empty. Twenty hexadecimal digits stand for one
    /// run of the game, which nobody can guess, and twelve count what it sends.
    std::string m_number;
    /// The most that the player has agreed to pay for missing resources; none when his game doesn't say.
    std::optional<int> m_agreedPremium = {};
};
} // namespace Server
