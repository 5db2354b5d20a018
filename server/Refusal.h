#pragma once
// Thrown when a request, or a whole batch, is refused. The client gets the code and the text.
#include "net/FailureCode.h"

#include <stdexcept>
#include <string>

namespace Server
{
struct Refusal : std::runtime_error
{
    Refusal(FailureCode::Code p_code, const std::string& p_text) : std::runtime_error(p_text), m_code(p_code) {}
    int m_code; ///< also the HTTP status, unless only one entry of a batch is refused
};
} // namespace Server
