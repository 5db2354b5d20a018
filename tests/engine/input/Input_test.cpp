/*
 * Checks how raw touch, mouse, key, text and wheel events turn into the state that a game reads
 * once per frame. A test feeds events, calls Input::BeginFrame to take them in, and then reads
 * touches, pointer, buttons and keys. Events that would hide each other, such as a press and its
 * release, are spread over several frames, so the number of BeginFrame calls between two checks
 * matters. Input is used through static calls alone, so its state outlives a test and the fixture
 * has to reset it.
 */
#include "engine/input/Input.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace
{
using Kind = Input::Event::Kind;

class InputTest : public testing::Test
{
protected:
    InputTest() { Input::Reset(); }

    static void Feed(Kind p_kind, int p_id, glm::vec2 p_position = {}) { Input::Feed({p_kind, p_id, p_position, 0, {}}); }
    static void Feed(Kind p_kind, Key p_key) { Feed(p_kind, static_cast<int>(p_key)); }
    static void Type(const char* p_text) { Input::Feed({Kind::Text, 0, {}, 0, p_text}); }
};

TEST_F(InputTest, TapWithinOneFrameIsSeenAsPressAndRelease)
{
    Feed(Kind::TouchDown, 1, {10, 20});
    Feed(Kind::TouchMove, 1, {12, 20});
    Feed(Kind::TouchUp, 1, {12, 20});

    Input::BeginFrame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Began);
    EXPECT_EQ(Input::Touches()[0].m_position, glm::vec2(10, 20));
    EXPECT_TRUE(Input::MouseButtonDown(0));

    // The release had to wait for this frame. The small move from x = 10 to 12 comes with it as a
    // delta of 2 instead of taking a frame of its own.
    Input::BeginFrame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Ended);
    EXPECT_EQ(Input::Touches()[0].m_delta, glm::vec2(2, 0));
    EXPECT_TRUE(Input::MouseButtonUp(0));
    EXPECT_FALSE(Input::MouseButton(0));

    Input::BeginFrame();
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_FALSE(Input::MouseButtonUp(0));
}

/// The release may be the first event at the new place.
TEST_F(InputTest, QuickDragIsSeenBeforeItsRelease)
{
    for (const bool hasMoveEvent : {true, false})
    {
        Feed(Kind::TouchDown, 1, {100, 100});
        if (hasMoveEvent)
            Feed(Kind::TouchMove, 1, {300, 100});
        Feed(Kind::TouchUp, 1, {300, 100});
        Feed(Kind::TouchDown, 2, {50, 50}); // counts only after the first finger has left
        Input::BeginFrame();

        // The drag of 200 gets a frame before the release, so code that looks only at Moved
        // touches still notices it. Without a move event it is derived from the place of the
        // release: 300 - 100.
        Input::BeginFrame();
        ASSERT_EQ(Input::Touches().size(), 1u);
        EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Moved);
        EXPECT_EQ(Input::Touches()[0].m_delta, glm::vec2(200, 0));
        EXPECT_EQ(Input::MousePosition(), glm::vec2(300, 100));

        Input::BeginFrame();
        ASSERT_EQ(Input::Touches().size(), 1u);
        EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Ended);
        EXPECT_EQ(Input::Touches()[0].m_delta, glm::vec2(0));
        EXPECT_TRUE(Input::MouseButtonUp(0));

        Input::BeginFrame();
        EXPECT_TRUE(Input::MouseButtonDown(0));
        EXPECT_EQ(Input::MousePosition(), glm::vec2(50, 50));
        // Lifts the second finger too, so that the next round starts with no finger down.
        Feed(Kind::TouchUp, 2, {50, 50});
        Input::BeginFrame();
    }
}

TEST_F(InputTest, ACallCancelsADragWhoseReleaseWaits)
{
    Feed(Kind::TouchDown, 1, {100, 100});
    Input::BeginFrame();
    Feed(Kind::TouchMove, 1, {300, 100});
    Feed(Kind::TouchUp, 1, {300, 100});
    Input::BeginFrame();
    // The release is already fed but not yet shown, because the drag took the last frame. The call
    // must turn it into Canceled, or an interrupted drag would count as finished.
    SDL_Event call{};
    call.type = SDL_APP_WILLENTERBACKGROUND;
    Input::FeedWindowEvent(call);
    Input::BeginFrame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Canceled);
    Input::BeginFrame();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, TwoQuickTapsAreTwoPresses)
{
    for (int finger : {1, 2})
    {
        Feed(Kind::TouchDown, finger);
        Feed(Kind::TouchUp, finger);
    }
    int presses = 0, releases = 0;
    // Both taps are fed before the first frame and need four: press, release, press, release. The
    // two frames left over would reveal a press or release that is counted twice.
    for (int frame = 0; frame < 6; ++frame)
    {
        Input::BeginFrame();
        presses += Input::MouseButtonDown(0);
        releases += Input::MouseButtonUp(0);
    }
    EXPECT_EQ(presses, 2);
    EXPECT_EQ(releases, 2);
}

TEST_F(InputTest, LeftMouseButtonIsOneTouch)
{
    Feed(Kind::MouseMove, 0, {5, 5});
    Input::BeginFrame();
    EXPECT_TRUE(Input::Touches().empty());
    EXPECT_EQ(Input::MousePosition(), glm::vec2(5, 5));

    Feed(Kind::MouseDown, 0, {5, 5});
    Input::BeginFrame();
    Feed(Kind::MouseMove, 0, {9, 5});
    Input::BeginFrame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].m_phase, TouchPhase::Moved);
    EXPECT_EQ(Input::Touches()[0].m_delta, glm::vec2(4, 0));

    Feed(Kind::MouseDown, 1, {9, 5});
    Input::BeginFrame();
    EXPECT_TRUE(Input::MouseButtonDown(1));
    EXPECT_EQ(Input::Touches().size(), 1u);
}

TEST_F(InputTest, PointerGoesOnWithTheRemainingFinger)
{
    Feed(Kind::TouchDown, 1, {10, 10});
    Feed(Kind::TouchDown, 2, {90, 90});
    Input::BeginFrame();
    // With two fingers down the pointer is their middle: (10 + 90) / 2 = 50.
    EXPECT_EQ(Input::MousePosition(), glm::vec2(50, 50));

    // The pointer jumps to the finger that stays. Button 0 remains held, because it goes up only
    // when no finger is left.
    Feed(Kind::TouchUp, 1, {10, 10});
    Input::BeginFrame();
    EXPECT_TRUE(Input::MouseButton(0));
    EXPECT_FALSE(Input::MouseButtonUp(0));
    EXPECT_EQ(Input::MousePosition(), glm::vec2(90, 90));

    Feed(Kind::TouchCancel, 2, {90, 90});
    Input::BeginFrame();
    EXPECT_TRUE(Input::MouseButtonUp(0));
}

/// The finger that leaves last must not drag the map on.
TEST_F(InputTest, EndOfAPinchIsNoDrag)
{
    const auto begin = []
    {
        Feed(Kind::TouchDown, 1, {100, 100});
        Feed(Kind::TouchDown, 2, {900, 900});
        Input::BeginFrame();
    };
    begin();
    for (const int finger : {1, 2})
        Feed(Kind::TouchMove, finger, {500, 500});
    // Each finger moved by 400 on both axes, yet their middle stayed at (500, 500). The release
    // therefore shows in the very next frame instead of waiting behind a drag.
    for (const int finger : {1, 2})
        Feed(Kind::TouchUp, finger, {500, 500});
    Input::BeginFrame();
    EXPECT_TRUE(Input::MouseButtonUp(0)) << "both leave at once";
    Input::BeginFrame();

    begin();
    Feed(Kind::TouchUp, 1, {100, 100});
    Input::BeginFrame();
    // Finger 2 alone now leads the pointer. Its move of 0.9 slack is too small to count, so the
    // pointer stays at 900.
    Feed(Kind::TouchMove, 2, {900 - 0.9f * Input::TouchSlack(), 900});
    Input::BeginFrame();
    EXPECT_EQ(Input::MousePosition(), glm::vec2(900, 900)) << "the other one leaves a little later";
}

/// Distances are multiples of Input::TouchSlack.
TEST_F(InputTest, PointerRestsUntilTheFingerReallyMovesAndThenCatchesUpWithoutALeap)
{
    Feed(Kind::TouchDown, 1, {100, 100});
    Input::BeginFrame();
    // Up to one slack the pointer rests. Beyond that the expected values grow twice as fast as the
    // finger: 2 * (1.1 - 1) = 0.2 and 2 * (1.5 - 1) = 1.0, which would meet the finger at two
    // slacks. Afterwards the pointer follows exactly, even back to 0.1, so the order of the pairs
    // matters.
    for (const auto& [finger, pointer] : {std::pair{0.9f, 0.0f}, {1.1f, 0.2f}, {1.5f, 1.0f}, {2.5f, 2.5f}, {0.1f, 0.1f}})
    {
        Feed(Kind::TouchMove, 1, {100 + finger * Input::TouchSlack(), 100});
        Input::BeginFrame();
        EXPECT_NEAR(Input::MousePosition().x, 100 + pointer * Input::TouchSlack(), 0.01f);
    }
}

/// The window library may report a lifted finger before or after a phone call.
TEST_F(InputTest, ACallCancelsAllFingers)
{
    for (const bool isLiftedFirst : {true, false})
    {
        Feed(Kind::TouchDown, 1, {10, 10});
        Feed(Kind::TouchDown, 2, {90, 90});
        Input::BeginFrame();
        if (isLiftedFirst)
            Feed(Kind::TouchUp, 1, {10, 10});
        SDL_Event call{};
        call.type = SDL_WINDOWEVENT;
        call.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
        Input::FeedWindowEvent(call);
        // This release comes after the call and must not turn the cancelled touch into an ended
        // one.
        Feed(Kind::TouchUp, 2, {90, 90});
        Input::BeginFrame();
        ASSERT_EQ(Input::Touches().size(), 2u);
        for (const Touch& touch : Input::Touches())
            EXPECT_EQ(touch.m_phase, TouchPhase::Canceled);
        EXPECT_TRUE(Input::MouseButtonUp(0));
        for (int frame = 0; frame < 3; ++frame)
            Input::BeginFrame();
        EXPECT_TRUE(Input::Touches().empty());
    }
}

TEST_F(InputTest, ACallLeavesTheTapBeforeItAndCancelsTheFingerThatIsDown)
{
    // The last release belongs to a finger that the cancel has already taken away, so it adds no
    // fifth phase.
    for (const Kind kind : {Kind::TouchDown, Kind::TouchUp, Kind::TouchDown, Kind::TouchCancel, Kind::TouchUp})
        Feed(kind, 1);
    std::vector<TouchPhase> phases;
    for (int frame = 0; frame < 8; ++frame)
    {
        Input::BeginFrame();
        for (const Touch& touch : Input::Touches())
            phases.push_back(touch.m_phase);
    }
    EXPECT_EQ(phases, (std::vector{TouchPhase::Began, TouchPhase::Ended, TouchPhase::Began, TouchPhase::Canceled}));
}

TEST_F(InputTest, TextsAndKeysKeepTheirOrder)
{
    Type("ab");
    Feed(Kind::KeyDown, Key::Backspace);
    Feed(Kind::KeyUp, Key::Backspace);
    Type("c");

    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "ab");
    EXPECT_TRUE(Input::KeyDown(Key::Backspace));
    // The c was typed after the deletion, so it waits for this frame. With "abc" and Backspace in
    // one frame, a text field could not tell which letter to delete.
    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "c");
    EXPECT_FALSE(Input::KeyDown(Key::Backspace));
    EXPECT_FALSE(Input::KeyHeld(Key::Backspace));
}

/// The key repeats three times in each frame: 30 times a second at 10 frames a second.
TEST_F(InputTest, HeldDeleteKeyStopsWithItsRelease)
{
    SDL_Event key{};
    key.key.keysym.sym = SDLK_BACKSPACE;
    const auto feed = [&](SDL_EventType p_type, bool p_repeat)
    {
        key.type = p_type;
        key.key.repeat = p_repeat;
        Input::FeedWindowEvent(key);
    };
    const auto isDeletedInNextFrame = []
    {
        Input::BeginFrame();
        return Input::KeyDown(Key::Backspace);
    };
    feed(SDL_KEYDOWN, false);
    for (int frame = 0; frame < 10; ++frame)
    {
        EXPECT_TRUE(isDeletedInNextFrame());
        // Ten rounds feed 30 repeats, but only nine of their frames come after a repeat. If each
        // repeat took a frame of its own, 21 would still wait at the release and the key would go
        // on deleting.
        for (int repetition = 0; repetition < 3; ++repetition)
            feed(SDL_KEYDOWN, true);
    }
    feed(SDL_KEYUP, false);
    EXPECT_TRUE(isDeletedInNextFrame()) << "repeated before the release";
    for (int frame = 0; frame < 5; ++frame)
        EXPECT_FALSE(isDeletedInNextFrame());
    EXPECT_FALSE(Input::KeyHeld(Key::Backspace));
}

TEST_F(InputTest, WheelAddsUpWithinAFrame)
{
    Input::Feed({Kind::Wheel, 0, {}, 1, {}});
    Input::Feed({Kind::Wheel, 0, {}, 0.5f, {}});
    Input::BeginFrame();
    EXPECT_FLOAT_EQ(Input::Wheel(), 1.5f);
    Input::BeginFrame();
    EXPECT_FLOAT_EQ(Input::Wheel(), 0);
}
} // namespace
