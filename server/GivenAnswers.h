#pragma once
// The latest answers. When a phone's network loses an answer, the game sends the same bytes and number again. While the answer is
// still stored, the game gets it, and nothing is done or paid twice.
//
// A number is valid only with its device, session and bytes, so nobody can read another player's answer. Answers are kept only in memory,
// because they contain tokens and passwords.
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
    /// The stored answer to a repeated request. For a new or forgotten request, or one without a number, the result of `p_work`. When that
    /// throws, nothing is stored.
    ///
    /// Forgets the oldest answers: of this session beyond a hundred, and of all sessions beyond a total size.
    std::string Answer(const Sender& p_sender, std::string_view p_request, const std::function<std::string()>& p_work);

private:
    struct Given
    {
        std::string m_session; ///< digest of device and token
        std::string m_request; ///< digest of the session, the number and the bytes
        std::string m_text;
    };
    void Forget(std::deque<Given>::const_iterator p_answer);

    std::deque<Given> _answers; ///< the oldest first
    std::size_t _size = 0;
};
} // namespace Server
