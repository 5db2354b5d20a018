#include "server/GivenAnswers.h"

#include "server/Secrets.h"

#include <algorithm>
#include <fmt/format.h>

namespace
{
constexpr int kMostPerSession = 100; // a player can tap that often while one of his requests is tried again and again
constexpr std::size_t kLargestSize = 32 << 20;

/// Headers hold no line ends.
std::string SessionOf(const Server::Sender& p_sender)
{
    return Server::Digest(fmt::format("{}\n{}", p_sender.m_device, p_sender.m_token));
}

std::string DigestOf(const std::string& p_session, const std::string& p_number, std::string_view p_request)
{
    return Server::Digest(fmt::format("{}\n{}\n{}", p_session, p_number, p_request));
}

std::size_t SizeOf(const std::string& p_text)
{
    constexpr std::size_t kSmallest = 4096; // so that short answers don't become too many to search
    return std::max(p_text.size(), kSmallest);
}
} // namespace

const std::string* Server::GivenAnswers::Find(const Sender& p_sender, std::string_view p_request) const
{
    if (p_sender.m_number.empty())
        return nullptr;
    const auto found = std::ranges::find(_answers, DigestOf(SessionOf(p_sender), p_sender.m_number, p_request), &Answer::m_request);
    return found == _answers.end() ? nullptr : &found->m_text;
}

void Server::GivenAnswers::Add(const Sender& p_sender, std::string_view p_request, const std::string& p_answer)
{
    if (p_sender.m_number.empty())
        return;
    const std::string session = SessionOf(p_sender);
    if (std::ranges::count(_answers, session, &Answer::m_session) >= kMostPerSession)
        Forget(std::ranges::find(_answers, session, &Answer::m_session));
    _answers.push_back({session, DigestOf(session, p_sender.m_number, p_request), p_answer});
    _size += SizeOf(p_answer);
    while (_size > kLargestSize)
        Forget(_answers.begin());
}

void Server::GivenAnswers::Forget(std::deque<Answer>::const_iterator p_answer)
{
    _size -= SizeOf(p_answer->m_text);
    _answers.erase(p_answer);
}
