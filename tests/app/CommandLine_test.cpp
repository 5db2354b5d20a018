/*
 * Feeds argument lists to CommandLine::Read and compares the options, the message and the fault
 * flag with a table. Three outcomes are told apart: a start with options and no message, a request
 * for help with the usage text, and a fault with another message.
 */
#include "app/CommandLine.h"

#include <gtest/gtest.h>

namespace
{
TEST(CommandLine, ReadsItsOptionsAndRefusesOthers)
{
    struct Case
    {
        std::vector<const char*> m_arguments;
        bool m_starts;
        bool m_isFault;
    };
    // Some faults depend on the company: --fast is refused alone, but accepted beside --offscreen.
    const Case cases[] = {
        {{"game", "--offscreen", "--fast", "--size", "1600x1200", "--seconds", "2.5", "--print-world", "--scene", "Gallery"}, true, false},
        {{"game", "--help"}, false, false},
        {{"game", "--size", "wide"}, false, true},
        {{"game", "--size", "0x5"}, false, true},
        {{"game", "--seconds"}, false, true},
        {{"game", "--data"}, false, true},
        {{"game", "--scene", "Gallary"}, false, true},
        {{"game", "--until", "Camp"}, false, true},
        {{"game", "--fullscreen"}, false, true},
        {{"game", "--fast"}, false, true},
    };
    for (const Case& each : cases)
    {
        std::string message;
        bool isFault = false;
        const auto options = CommandLine::Read(static_cast<int>(each.m_arguments.size()), each.m_arguments.data(), message, isFault);
        EXPECT_EQ(options.has_value(), each.m_starts) << each.m_arguments.back();
        EXPECT_EQ(isFault, each.m_isFault) << each.m_arguments.back();
        // Whatever doesn't start must say why, help included.
        EXPECT_EQ(message.empty(), each.m_starts) << each.m_arguments.back();
        EXPECT_EQ(message.starts_with("Usage: ./play"), !each.m_starts && !each.m_isFault) << each.m_arguments.back();
        // Only the first case starts, so these values are its own. Another starting case would
        // need expectations of its own.
        if (options)
        {
            EXPECT_EQ(options->m_width, 1600);
            EXPECT_EQ(options->m_seconds, 2.5);
            EXPECT_EQ(options->m_scene, "Gallery");
            EXPECT_TRUE(options->m_printWorld);
            EXPECT_TRUE(options->m_fast);
        }
    }
}
} // namespace
