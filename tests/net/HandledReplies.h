#pragma once
#include "engine/platform/Log.h"

#include <gtest/gtest.h>

/// Fails for each logged exception that a reply has caused. The game and its server only log it and go on, so that most tests would pass.
inline void ExpectHandledReplies(const LogCapture& p_log)
{
    for (const char* const exception :
         {"could not be handled", "The handler of a web reply failed", "The answer of a service failed", "The rule of "})
        for (const auto& line : p_log.Lines())
            if (line.m_text.find(exception) != std::string::npos)
                ADD_FAILURE() << line.m_text;
}
