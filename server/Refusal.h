#pragma once
// Why a request, or a whole batch, is not done. The client gets the code and the text.
#include "net/FailureCode.h"

#include <stdexcept>
#include <string>

namespace Server
{
struct Refusal : std::runtime_error
{
    Refusal(FailureCode::Code p_code, const std::string& p_text) : std::runtime_error(p_text), m_code(p_code) {}
    int m_code; ///< of the whole batch: also the HTTP status
};
} // namespace Server
