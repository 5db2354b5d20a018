/*
 * Keeps the waiting answers and the journal in two lists for the whole program. Neither has a
 * lock, so all calls must come from one thread.
 */
#include "engine/platform/ServiceCalls.h"

#include "engine/platform/Log.h"

#include <exception>
#include <utility>

namespace
{
constexpr std::size_t kJournalLength = 1000;

std::vector<std::function<void()>> s_answers;
std::vector<std::string> s_journal;
} // namespace

void ServiceCalls::AnswerLater(std::function<void()> p_answer)
{
    s_answers.push_back(std::move(p_answer));
}

void ServiceCalls::Deliver()
{
    // Empties the list before running anything: an answer may call AnswerLater without disturbing
    // this loop.
    for (const std::function<void()>& answer : std::exchange(s_answers, {}))
        try
        {
            answer();
        }
        catch (const std::exception& error)
        {
            // One failing answer doesn't keep the others from running.
            Log::Error("The answer of a service failed: {}", error.what());
        }
}

void ServiceCalls::Note(std::string p_call)
{
    // At 1000 notes the oldest 500 go, so the journal then continues with 501.
    if (s_journal.size() == kJournalLength)
        s_journal.erase(s_journal.begin(), s_journal.begin() + kJournalLength / 2);
    s_journal.push_back(std::move(p_call));
}

std::vector<std::string>& ServiceCalls::Journal()
{
    return s_journal;
}
