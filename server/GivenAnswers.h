#pragma once
// The latest answers. When a phone's network loses an answer, the game sends the same bytes and number again. While the answer is
// still stored, the game gets it, and nothing is done or paid twice.
//
// A number is valid only with its device, session and bytes, so nobody can read another player's answer. The last answers to changes are
// also stored with the accounts, for a server that is killed before the client gets its answer. Because answers contain tokens and
// passwords, they are encrypted there, and only the repeated request has the key.
#include "engine/object/Value.h"
#include "server/Sender.h"

#include <cstddef>
#include <deque>
#include <functional>
#include <string>
#include <string_view>

namespace Server
{
class AccountStore;

class GivenAnswers
{
public:
    /// Reads the answers that were stored before this server started.
    explicit GivenAnswers(AccountStore& p_accounts);

    /// The stored answer to a repeated request. For a new or forgotten request, or one without a number, the result of `p_work`. When that
    /// throws, nothing is stored.
    ///
    /// Forgets the oldest answers: of this session beyond a hundred, and of all sessions beyond a total size.
    std::string Answer(const Sender& p_sender, std::string_view p_request, const std::function<std::string()>& p_work);

    /// Adds the answer to the accounts. Call it while they save the changes that `p_work` has made.
    void Store(const Sender& p_sender, std::string_view p_request, const std::string& p_answer);

private:
    struct Given
    {
        std::string m_session; ///< digest of device and token
        std::string m_request; ///< digest of the session, the number and the bytes
        std::string m_text;
    };
    void Forget(std::deque<Given>::const_iterator p_answer);

    AccountStore& _accounts;
    Value _former;              ///< answers from before the start, encrypted, by the digest of the request
    std::deque<Given> _answers; ///< the oldest first
    std::size_t _size = 0;
};
} // namespace Server
