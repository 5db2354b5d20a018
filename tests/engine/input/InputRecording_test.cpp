/*
 * Records input events with their times, writes them as text, plays them back and compares what
 * the game sees in each frame. It also feeds broken lines to the reader, which must reject the
 * whole text.
 */
#include "engine/input/InputRecording.h"

#include "engine/platform/Log.h"

#include <gtest/gtest.h>

namespace
{
using Kind = Input::Event::Kind;

/// The input of this frame as text: only what the test's events can change.
std::string Seen()
{
    std::string seen = fmt::format("{} {} {} '{}'", Input::MousePosition().x, Input::MousePosition().y, Input::Wheel(), Input::TypedText());
    for (const Touch& touch : Input::Touches())
        seen += fmt::format(" [{} {} {} {}]", touch.m_id, static_cast<int>(touch.m_phase), touch.m_position.x, touch.m_position.y);
    return seen + (Input::KeyDown(Key::Return) ? " Return" : "");
}

TEST(InputRecordingTest, PlaysBackFrameByFrame)
{
    constexpr double kFrame = 1.0 / 60;
    // One inner list is one frame. The fractions, quotes, umlauts and the line break are there
    // because they must survive the way through text, and a frame may hold several events.
    const std::vector<std::vector<Input::Event>> done = {
        {},
        {{Kind::TouchDown, 1, {100.25f, 50}, 0, {}}, {Kind::TouchMove, 1, {101, 50}, 0, {}}},
        {{Kind::TouchMove, 1, {140, 52.1f}, 0, {}}, {Kind::Wheel, 0, {}, -1, {}}},
        {{Kind::TouchUp, 1, {140, 52}, 0, {}}, {Kind::Text, 0, {}, 0, "Grüße \"an\"\nalle"}},
        {{Kind::KeyDown, static_cast<int>(Key::Return), {}, 0, {}}},
        {}};

    Input::Reset();
    InputRecording recording;
    double time = 0;
    Input::Listen([&](const Input::Event& p_event) { recording.Add(time, p_event); });
    std::vector<std::string> first;
    for (const auto& events : done)
    {
        for (const auto& event : events)
            Input::Feed(event);
        // Moves on after the events, so those of the second list carry the time 1/60.
        time += kFrame;
        Input::BeginFrame();
        first.push_back(Seen());
    }

    Input::Reset();
    InputRecording played;
    ASSERT_TRUE(played.ReadText(recording.WriteText(), "played"));
    time = 0;
    for (const std::string& expected : first)
    {
        // Plays before the time moves on, as in the recording. The other way round, events would
        // arrive one frame early.
        played.Play(time);
        time += kFrame;
        Input::BeginFrame();
        EXPECT_EQ(Seen(), expected);
    }
    EXPECT_TRUE(played.IsOver());
}

TEST(InputRecordingTest, BadLineIsNamedAndChangesNothing)
{
    // The last entry holds two lines: each is right by itself, but the time runs backwards.
    for (const char* line : {"soon touch-down 1 2 3", "1 touch-dwn 1 2 3", "1 touch-down 1 2", "1 touch-down 1 2 3 4", "1 key-down Q",
                             "1 text hello", "2 wheel 1\n1 wheel 1"})
    {
        LogCapture log;
        InputRecording recording;
        EXPECT_FALSE(recording.ReadText(std::string("# a comment\n") + line, "taps.txt")) << line;
        EXPECT_EQ(log.Count("taps.txt:"), 1) << line;
        // Nothing may be left to play, not even the good line that came before the bad one.
        EXPECT_TRUE(recording.IsOver());
    }
}
} // namespace
