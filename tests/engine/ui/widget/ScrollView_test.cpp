/*
 * Moves a list by finger, wheel and code, and checks where its content stands and how fast it
 * goes. Place() is 0 at the upper end and grows as the content moves up, to 600 at the lower end,
 * because 900 of content pass through a view of 300. A drag sets both position and m_velocity;
 * after the release, the frames that follow let the content glide, spring back or stop, depending
 * on m_movement and m_inertia. Results that need time are therefore read after Frames().
 */
#include "engine/ui/widget/ScrollView.h"

#include "engine/ui/EventSystem.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/widget/Button.h"

#include <glm/geometric.hpp>

namespace
{
/// A view of 400 by 300 over a content of 400 by 900, at its upper end.
class ScrollViewTest : public TouchFixture
{
protected:
    ScrollViewTest()
    {
        SceneObject& view = MakeBox("View", *m_canvas, {{0, 0}, {400, 300}});
        m_scroll = view.AddComponent<ScrollView>();
        m_scroll->m_horizontal = false;
        m_content = SceneObject::Create("Content", &view).AddComponent<RectTransform>();
        // Both anchors lie on the view's upper edge and the pivot on the content's own, so an
        // anchored y of 0 puts the two edges together. Across, the anchors span the view, and a
        // size delta of 0 means its full width.
        m_content->SetAnchors({0, 1}, {1, 1});
        m_content->SetPivot({0.5f, 1});
        m_content->SetSizeDelta({0, 900});
        m_content->SetAnchoredPosition({0, 0});
        m_scroll->m_content = m_content;
        Frames();
    }
    float Place() const { return m_content->AnchoredPosition().y; }
    /// Drags upwards by 20 pixels a frame, and lets go.
    void Flick()
    {
        Press({200, 50});
        for (int step = 1; step <= 8; ++step)
            Move({200, 50 + 20.0f * static_cast<float>(step)});
        Release({200, 210});
    }

    Ref<ScrollView> m_scroll;
    Ref<RectTransform> m_content;
};

TEST_F(ScrollViewTest, ContentFollowsTheFingerAndGlidesOn)
{
    Flick();
    const float atRelease = Place();
    EXPECT_NEAR(atRelease, 140, 25); // without the distance before the drag began
    EXPECT_GT(m_scroll->m_velocity.y, 500);
    EXPECT_EQ(m_content->AnchoredPosition().x, 0);

    const float speed = m_scroll->m_velocity.y;
    Frames(30);
    EXPECT_GT(Place(), atRelease + 100);
    // The rate is what remains of the speed after one second. 30 frames are half a second, hence
    // the square root: at a rate of 0.25, half the speed would be left.
    EXPECT_NEAR(m_scroll->m_velocity.y, speed * std::sqrt(m_scroll->m_decelerationRate), 1);
    Press({200, 50});
    EXPECT_EQ(m_scroll->m_velocity, glm::vec2(0)) << "a finger stops it";
}

/// A slow device gets the whole flick in one frame.
TEST_F(ScrollViewTest, AFlickWithinOneFrameCounts)
{
    // Fed without a frame in between, so that press, move and release wait together for the next
    // one.
    Input::Feed({Kind::TouchDown, 1, {200, 50}, 0, {}});
    Input::Feed({Kind::TouchMove, 1, {200, 210}, 0, {}});
    Input::Feed({Kind::TouchUp, 1, {200, 210}, 0, {}});
    Frames(2);
    EXPECT_NEAR(Place(), 160 - EventSystem::DragThreshold(), 0.01f);
    Frames(30);
    EXPECT_GT(Place(), 250);
}

TEST_F(ScrollViewTest, AGlideIsAsLongAtEveryFrameRate)
{
    // The ends must not brake the glide, since its whole length is compared.
    m_scroll->m_movement = ScrollMovement::Unrestricted;
    for (const int rate : {10, 15, 30, 60, 120})
    {
        m_scroll->SetVerticalPosition(1);
        m_scroll->m_velocity = {0, 1000};
        for (int frame = 0; frame < 4 * rate; ++frame)
            m_world.Frame(1.0 / rate);
        // A speed that decays exponentially covers start speed / -ln(rate) in the long run. 1000
        // leading to 500 fits a rate of about 0.135, and after four seconds practically nothing of
        // the way is left, whether in 40 frames or in 480.
        EXPECT_NEAR(Place(), 500, 5) << rate;
    }
}

TEST_F(ScrollViewTest, VelocityIsKnownWithoutInertiaButEndsWithTheDrag)
{
    m_scroll->m_inertia = false;
    Press({200, 50});
    Move({200, 80});
    Move({200, 110});
    EXPECT_GT(m_scroll->m_velocity.y, 100);
    Release({200, 110});
    EXPECT_EQ(m_scroll->m_velocity.y, 0);
    const float place = Place();
    Frames(10);
    EXPECT_EQ(Place(), place);
}

TEST_F(ScrollViewTest, ElasticEndGivesWayAndComesBack)
{
    Press({200, 250});
    for (float y = 240; y >= 50; y -= 10)
        Move({200, y});
    // The finger went down by 200 from the upper end, where there is nothing more to show, so the
    // content lags behind it.
    EXPECT_LT(Place(), -30);
    EXPECT_GT(Place(), -190) << "it follows less and less";
    Release({200, 50});
    Frames(90);
    EXPECT_NEAR(Place(), 0, 0.1f);
    EXPECT_NEAR(m_scroll->m_velocity.y, 0, 0.5f);
}

TEST_F(ScrollViewTest, ClampedStopsAndUnrestrictedGoesOn)
{
    m_scroll->m_movement = ScrollMovement::Clamped;
    m_scroll->m_velocity = {0, 5000};
    Frames(60);
    EXPECT_NEAR(Place(), 600, 0.01f);
    EXPECT_EQ(m_scroll->m_velocity.y, 0);

    m_scroll->m_movement = ScrollMovement::Unrestricted;
    m_scroll->m_velocity = {0, 5000};
    Frames(30);
    EXPECT_GT(Place(), 1000);
}

TEST_F(ScrollViewTest, NormalizedPositionGoesFromTheBottomToTheTop)
{
    EXPECT_NEAR(m_scroll->NormalizedPosition().y, 1, 1e-4f);
    m_scroll->SetVerticalPosition(0);
    EXPECT_NEAR(Place(), 600, 0.01f);
    // The place is (1 - position) * 600, so 0.5 gives 300.
    m_scroll->SetVerticalPosition(0.5f);
    EXPECT_NEAR(Place(), 300, 0.01f);
    EXPECT_NEAR(m_scroll->NormalizedPosition().y, 0.5f, 1e-4f);

    // Content smaller than the view counts as being at the lower end. Its pivot decides where it stays.
    m_content->SetSizeDelta({0, 100});
    m_scroll->SetVerticalPosition(0);
    Frames(120);
    EXPECT_NEAR(Place(), 0, 0.1f);
    EXPECT_EQ(m_scroll->NormalizedPosition().y, 0);
}

TEST_F(ScrollViewTest, WheelShowsWhatIsBelow)
{
    int moves = 0;
    m_scroll->m_onScroll.Add([&] { ++moves; });
    // The wheel event carries no position of its own here; the mouse has to be over the view
    // first.
    Input::Feed({Kind::MouseMove, 0, {200, 100}, 0, {}});
    Input::Feed({Kind::Wheel, 0, {}, -1, {}});
    Frames(3);
    EXPECT_EQ(Place(), m_scroll->m_wheelStep);
    EXPECT_EQ(moves, 1);
    Input::Feed({Kind::Wheel, 0, {}, 5, {}});
    Frames();
    EXPECT_EQ(Place(), 0);
}

TEST_F(ScrollViewTest, TheWheelGivesAListItsDirectionForOneFrame)
{
    m_scroll->OnPointerScroll({}, -1);
    EXPECT_GT(m_scroll->m_velocity.y, 0.01f);
    // The step was already taken in full. The speed is there to be read until the next frame and
    // must not move the content a second time.
    Frames();
    EXPECT_EQ(m_scroll->m_velocity.y, 0);
    EXPECT_EQ(Place(), m_scroll->m_wheelStep);
}

TEST_F(ScrollViewTest, SecondFingerDoesNotDisturbTheFirst)
{
    Press({200, 50}, 1);
    Move({200, 100}, 1);
    const float place = Place();
    Press({300, 250}, 2);
    Move({300, 100}, 2);
    EXPECT_EQ(Place(), place);
    Release({300, 100}, 2);
    Move({200, 120}, 1);
    EXPECT_NEAR(Place(), place + 20, 0.01f);
}

TEST_F(ScrollViewTest, CodeMovesTheContentUnderAFingerWithoutAJumpOrAPush)
{
    Press({200, 50});
    Move({200, 100});
    // A second of holding still lets the speed of the first move fade, so that what follows shows
    // the effect of MoveContent() alone.
    Frames(60);
    const float place = Place();
    m_scroll->MoveContent({0, 300});
    Frames();
    EXPECT_EQ(Place(), place + 300);
    // The drag has to take the 300 into its own starting point. Otherwise this one pixel would
    // throw the content back to where the finger had left it.
    Move({200, 101});
    EXPECT_NEAR(Place(), place + 301, 0.01f);
    m_scroll->MoveContent({0, 100});
    Release({200, 101});
    Frames(60);
    EXPECT_NEAR(Place(), place + 401, 10) << "a slow finger is no flick";
}

TEST_F(ScrollViewTest, TheSecondFingerGoesOnWhenTheFirstLeaves)
{
    Press({200, 50}, 1);
    Move({200, 100}, 1);
    Press({300, 50}, 2);
    Move({300, 100}, 2);
    Release({200, 100}, 1);
    Move({300, 110}, 2); // the drag goes on from here
    const float place = Place();
    Move({300, 150}, 2);
    EXPECT_NEAR(Place(), place + 40, 0.01f);
}

TEST_F(ScrollViewTest, ATapThatStopsAGlidingListPressesNothing)
{
    int clicks = 0;
    SceneObject& row = MakeBox("Row", m_content->Owner(), {{0, 0}, {400, 900}});
    row.AddComponent<Button>().m_onClick.Add([&] { ++clicks; });
    Flick();
    // This touch meets the list at the speed of the flick, so it is spent on stopping it. The next
    // tap finds the list at rest and reaches the button.
    Tap({200, 100});
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(m_scroll->m_velocity, glm::vec2(0));
    Tap({200, 100});
    EXPECT_EQ(clicks, 1);
    m_scroll->m_velocity = {0, 250};
    Tap({200, 100});
    EXPECT_EQ(clicks, 2) << "it moves gently: the player could aim";
}
} // namespace
