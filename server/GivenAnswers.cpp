#include "server/GivenAnswers.h"

#include "engine/platform/Base64.h"
#include "server/AccountStore.h"
#include "server/Secrets.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
constexpr int kMostPerSession = 100; // answers
constexpr std::size_t kLargestSize = 32 << 20;
constexpr std::size_t kMostStored = 20; // answers; a game waits for a few at a time

/// Digest of device and token. Both come from headers, which contain no line ends, so the two can't be confused.
std::string SessionOf(const Server::Sender& p_sender)
{
    return Server::Digest(fmt::format("{}\n{}", p_sender.m_device, p_sender.m_token));
}

std::string DigestOf(const std::string& p_session, const std::string& p_number, std::string_view p_request)
{
    return Server::Digest(fmt::format("{}\n{}\n{}", p_session, p_number, p_request));
}

/// The key of a stored answer. The file doesn't contain the number, so nobody can decrypt the answer with the file alone.
std::string KeyOf(const Server::Sender& p_sender, std::string_view p_request)
{
    return fmt::format("key\n{}\n{}\n{}", SessionOf(p_sender), p_sender.m_number, p_request);
}

std::size_t SizeOf(const std::string& p_text)
{
    constexpr std::size_t kSmallest = 4096; // bytes; a shorter answer counts as much, so that there are never too many to search
    return std::max(p_text.size(), kSmallest);
}
} // namespace

Server::GivenAnswers::GivenAnswers(AccountStore& p_accounts) : _accounts(p_accounts), _former(p_accounts.Table(kAnswers).Copy()) {}

void Server::GivenAnswers::Store(const Sender& p_sender, std::string_view p_request, const std::string& p_answer)
{
    if (p_sender.m_number.empty())
        return;
    const auto answers = _accounts.Table(kAnswers).AsDictionary();
    answers->Set(DigestOf(SessionOf(p_sender), p_sender.m_number, p_request), Base64::Write(Crypt(p_answer, KeyOf(p_sender, p_request))));
    if (answers->Size() > kMostStored)
        answers->Remove(std::string(answers->begin()->first));
}

std::string Server::GivenAnswers::Answer(const Sender& p_sender, std::string_view p_request, const std::function<std::string()>& p_work)
{
    if (p_sender.m_number.empty())
        return p_work();
    const std::string session = SessionOf(p_sender), request = DigestOf(session, p_sender.m_number, p_request);
    if (const auto given = std::ranges::find(_answers, request, &Given::m_request); given != _answers.end())
        return given->m_text;
    if (const Value former = _former[request]; former.IsText())
        return Crypt(Base64::Read(former.AsText()).value_or(""), KeyOf(p_sender, p_request));

    const std::string answer = p_work();
    if (std::ranges::count(_answers, session, &Given::m_session) >= kMostPerSession)
        Forget(std::ranges::find(_answers, session, &Given::m_session));
    _answers.push_back({session, request, answer});
    _size += SizeOf(answer);
    while (_size > kLargestSize)
        Forget(_answers.begin());
    return answer;
}

void Server::GivenAnswers::Forget(std::deque<Given>::const_iterator p_answer)
{
    _size -= SizeOf(p_answer->m_text);
    _answers.erase(p_answer);
}
