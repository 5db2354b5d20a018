/*
 * Checks that a sample of the frame rate starts after its wait and keeps its result.
 */
#include "core/util/FPSCounter.h"

#include "core/CoreFixture.h"

namespace
{
class FPSCounterTest : public CoreFixture
{
protected:
    void Frames(int p_count, double p_seconds)
    {
        while (p_count-- > 0)
            m_world.Frame(p_seconds);
    }
};

TEST_F(FPSCounterTest, CountsForAWhileAfterTheWait)
{
    // The wait of 0.95 s ends within the first ten frames; the next ten fill the sample of one
    // second.
    FPSCounter::SampleFPS(1, 0.95f);
    Frames(10, 0.1);
    EXPECT_FALSE(FPSCounter::IsFPSValid());
    EXPECT_EQ(FPSCounter::FPS(), 0);
    Frames(10, 0.1);
    EXPECT_NEAR(FPSCounter::FPS(), 10, 0.01f);
    Frames(1, 0.1); // rounding may leave the sample open after ten frames
    // Frames of 0.02 s would raise the result if they were still counted.
    Frames(10, 0.02);
    EXPECT_NEAR(FPSCounter::FPS(), 10, 0.01f) << "the sample is over";
}
} // namespace
