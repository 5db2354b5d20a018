/*
 * Remaining times are turned into text, and a bar shows how far an upgrade has come. The first
 * test writes each duration in full, compact and without seconds; the second feeds one timer with
 * the time left and the whole duration, as successive upgrades would.
 */
#include "app/AllTypes.h"
#include "base/view/TimerDisplay.h"

#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "session/SessionFixture.h"

namespace
{
class TimerDisplayTest : public SessionFixture
{
protected:
    TimerDisplayTest() { RegisterAllTypes(); }
};

TEST_F(TimerDisplayTest, DurationsAreWrittenInThreeForms)
{
    constexpr double kDay = 86400;
    // No language is loaded, so the text has the units' keys.
    const auto write = [](double p_time, bool p_compact, bool p_ignoreSeconds)
    {
        std::string text = TimerDisplay::StringForTime(p_time, p_compact, p_ignoreSeconds);
        for (const std::string unit : {"day", "hour", "minute", "second"})
            for (std::size_t at; (at = text.find("common." + unit + ".short")) != std::string::npos;)
                text.replace(at, unit.size() + 13, unit.substr(0, 1));
        return text;
    };
    const struct
    {
        double m_time;
        // Units that are zero are left out and fractions of a second are cut off. The compact form
        // keeps the largest unit and the one directly below it: 3601 gives "1h", since its minutes
        // are zero and its seconds come too late. Without seconds, less than a minute gives an
        // empty text.
        std::string m_full, m_compact, m_withoutSeconds;
    } cases[] = {
        {0.6, "0s", "0s", ""},
        {45, "45s", "45s", ""},
        {60, "1m", "1m", "1m"},
        {61, "1m 1s", "1m 1s", "1m"},
        {3601, "1h 1s", "1h", "1h"},
        {3661, "1h 1m 1s", "1h 1m", "1h 1m"},
        {kDay - 1, "23h 59m 59s", "23h 59m", "23h 59m"},
        {kDay, "1d", "1d", "1d"},
        {kDay + 3661, "1d 1h 1m 1s", "1d 1h", "1d 1h 1m"},
        {2 * kDay + 61, "2d 1m 1s", "2d", "2d 1m"},
    };
    for (const auto& each : cases)
    {
        EXPECT_EQ(write(each.m_time, false, false), each.m_full);
        EXPECT_EQ(write(each.m_time, true, false), each.m_compact);
        EXPECT_EQ(write(each.m_time, false, true), each.m_withoutSeconds);
    }
}

TEST_F(TimerDisplayTest, TheBarFollowsOneUpgradeAfterTheOther)
{
    TimerDisplay* const timer = TimerDisplay::Create(SceneObject::Create("Mine"), nullptr, false);
    ASSERT_TRUE(timer);
    timer->UpdateTimer(60, 60);
    EXPECT_FALSE(timer->m_timerRoot->IsActive()) << "nothing to show yet";
    timer->UpdateTimer(15, 60);
    EXPECT_TRUE(timer->m_timerRoot->IsActive());
    // 45 of 60 seconds are over: (60 - 15) / 60 = 0.75.
    EXPECT_FLOAT_EQ(timer->m_timerSlider->Value(), 0.75f);
    const std::string text = timer->m_timerText->m_text;
    timer->UpdateTimer(14.5, 60);
    EXPECT_EQ(timer->m_timerText->m_text, text) << "written once a second";
    // More time is left than before, so another upgrade has begun. The text must change at once,
    // and the bar falls back to (100 - 90) / 100 = 0.1.
    timer->UpdateTimer(90, 100);
    EXPECT_FLOAT_EQ(timer->m_timerSlider->Value(), 0.1f);
    EXPECT_NE(timer->m_timerText->m_text, text);
    // With a duration of 0 there is no share to show, so the timer hides.
    timer->UpdateTimer(5, 0);
    EXPECT_FALSE(timer->m_timerRoot->IsActive());
}
} // namespace
