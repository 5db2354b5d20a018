#pragma once
// What was answered lately. The network of a phone loses answers; the game then sends the same bytes once more, with the same
// number, and gets the answer that it has missed: nothing is done or paid twice.
//
// A number counts only for the device, the session and the bytes that came with it, so nobody reads another's answer with it.
// Kept in memory alone, since answers hold tokens and passwords.
#include "server/Sender.h"

#include <cstddef>
#include <deque>
#include <functional>
#include <string>
#include <string_view>

namespace Server
{
class GivenAnswers
{
public:
    /// The answer that was given before. For a request that is new, has no number, or is forgotten, it is that of p_work; if that
    /// throws, there is none to keep.
    ///
    /// Forgets the oldest answers: those of this session beyond a hundred, and those of all when they take too much room.
    std::string Answer(const Sender& p_sender, std::string_view p_request, const std::function<std::string()>& p_work);

private:
    struct Given
    {
        std::string m_session; ///< digest of device and token
        std::string m_request; ///< digest of the number and of all that it counts for
        std::string m_text;
    };
    void Forget(std::deque<Given>::const_iterator p_answer);

    std::deque<Given> _answers; ///< the oldest first
    std::size_t _size = 0;
};
} // namespace Server
