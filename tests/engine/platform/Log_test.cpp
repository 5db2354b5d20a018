/*
 * Checks that of two nested LogCapture objects the inner one alone takes the lines, and the outer
 * one takes over when it ends.
 */
#include "engine/platform/Log.h"

#include <gtest/gtest.h>

TEST(Log, TheNewestCaptureGetsTheLines)
{
    const int before = Log::ErrorCount();
    LogCapture outer;
    {
        LogCapture inner;
        Log::Error("{} of {}", 1, "two");
        EXPECT_EQ(inner.Count("1 of two"), 1);
        EXPECT_EQ(inner.Lines()[0].m_level, LogLevel::Error);
    }
    Log::Info("after");
    EXPECT_EQ(outer.Lines().size(), 1u);
    EXPECT_EQ(Log::ErrorCount(), before + 1);
}
