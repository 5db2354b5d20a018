#pragma once
// How the stand-ins of outside services answer: later, on the main thread, once for each call. The frame delivers the answers in its
// network phase. Calls are noted in a journal, for tests and debugging; never note a secret.
#include <functional>
#include <string>
#include <vector>

namespace ServiceCalls
{
void AnswerLater(std::function<void()> p_answer);
/// Runs all waiting answers. Calls made by an answer are answered the next time.
void Deliver();

void Note(std::string p_call);
std::vector<std::string>& Journal();
} // namespace ServiceCalls
