/*
 * Plays finger gestures over a map and checks how the camera drags, glides, zooms and keeps to its
 * bounds. Gestures are queued through the fixture and played frame by frame, and then the camera's
 * place or size is compared. Many tests measure on the ground: the place that was under the finger
 * at the press should lie under it again at the end. A listener counts taps, since drags and
 * pinches must not pass for one.
 */
#include "core/event/NotificationSystem.h"
#include "presentation/MapFixture.h"
#include "presentation/popup/PopupSystem.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

namespace
{
/// Counts the taps on the bare map, which close popups.
struct Dismissals : Object,
                    Hears<Dismissals, PopupDisplayedEvent>
{
    void HandleEvent(const PopupDisplayedEvent&) { ++m_count; }
    int m_count = 0;
};

class MapCameraTest : public MapFixture
{
protected:
    MapCameraTest() { NotificationSystem::Subscribe(m_dismissals.get()); }
    glm::vec3 Place() const { return m_pan->Owner().Position(); }

    std::shared_ptr<Dismissals> m_dismissals = std::make_shared<Dismissals>();
};

class MapCameraOnScreens : public MapCameraTest,
                           public testing::WithParamInterface<glm::ivec2>
{
};

std::string ScreenName(const testing::TestParamInfo<glm::ivec2>& p_info)
{
    // Names go by position, so they must stay in the order of the screen sizes in the list below.
    return std::array{"Phone", "Tablet", "Desktop"}[p_info.index];
}
INSTANTIATE_TEST_SUITE_P(All, MapCameraOnScreens, testing::Values(glm::ivec2(2340, 1080), glm::ivec2(1024, 768), glm::ivec2(1280, 720)),
                         ScreenName);

TEST_P(MapCameraOnScreens, TheGroundFollowsTheFingerAndLiesUnderItWhenThatRests)
{
    OpenMap(GetParam());
    const glm::vec3 pressed = Ground({0.6f, 0.6f});
    Down(0, 1, {0.6f, 0.6f});
    Slide(0.1, 0.4, 1, {0.6f, 0.6f}, {0.4f, 0.3f});
    float farthest = 0;
    // Checked after every frame, against the ground under the finger at that moment. The finger is
    // never lifted, so no glide mixes in, and ten more frames let the camera catch up.
    Play(0.42, [&] { farthest = std::max(farthest, glm::distance(pressed, Map::MapPositionFromInput(Input::MousePosition()))); });
    EXPECT_LT(farthest, 1.5f) << "it trails by less than a step of the hand";
    Frames(10);
    EXPECT_LT(glm::distance(pressed, Ground({0.4f, 0.3f})), 0.01f);
    // A drag moves the camera over the map and never changes its height.
    EXPECT_FLOAT_EQ(Place().y, 20);
}

/// The map rests until the finger has really moved; then the ground catches up little by little.
TEST_F(MapCameraTest, ASlowDragBeginsWithoutALeap)
{
    OpenMap({936, 432}); // a phone's screen at 160 pixels per inch
    constexpr glm::vec2 kMiddle(0.5f, 0.5f), kStep(0.002f, 0);
    // The ground that one step of the finger covers, 0.002 of the width or about 1.9 pixels, is
    // the measure for the camera's own steps.
    const float step = glm::distance(Ground(kMiddle), Ground(kMiddle + kStep));
    float longest = 0;
    for (int i = 0; i < 30; ++i)
    {
        const glm::vec3 last = Place();
        Input::Feed(
            {i ? Input::Event::Kind::TouchMove : Input::Event::Kind::TouchDown, 1, Pixels(kMiddle + kStep * static_cast<float>(i)), 0, {}});
        Frames(1);
        // The camera waits at first, so it must at some time go further than one step to catch up.
        // Three steps are the limit at which that would look like a leap.
        longest = std::max(longest, glm::distance(last, Place()));
    }
    EXPECT_GT(longest, step);
    EXPECT_LT(longest, 3 * step);
}

TEST_P(MapCameraOnScreens, AFlickGlidesOnAndTheNextPressHoldsIt)
{
    OpenMap(GetParam());
    Down(0, 1, {0.7f, 0.5f});
    Slide(0, 0.15, 1, {0.7f, 0.5f}, {0.3f, 0.5f});
    Up(0.16, 1, {0.3f, 0.5f});
    Play(0.2);
    // Taken just after the finger was lifted, so that what follows is the glide alone. Dragging to
    // the left moves the camera to greater x.
    const float lifted = Place().x;
    Frames(20);
    const float gliding = Place().x;
    EXPECT_GT(gliding, lifted + 1);
    Down(0, 1, {0.5f, 0.5f});
    Play(0.1);
    // The new finger only rests on the screen. From here on the camera must not move at all,
    // although it was still gliding when the press came.
    const float held = Place().x;
    Frames(20);
    EXPECT_FLOAT_EQ(Place().x, held);
    EXPECT_EQ(m_dismissals->m_count, 0);
}

/// Each frame gets the finger's moves that fall into its time.
TEST_F(MapCameraTest, AFlickGoesAsFarAtEveryFrameRate)
{
    OpenMap({1280, 720});
    for (const int rate : {10, 15, 30, 60, 120})
    {
        m_frame = 1.0 / rate;
        m_pan->Owner().SetPosition({0, 20, -20});
        Down(0, 1, {0.6f, 0.5f});
        // The slide begins a millisecond early, so that no move falls exactly on the time of a
        // frame. Otherwise rounding could decide which frame gets it, and the rates would differ.
        Slide(-0.001, 0.399, 1, {0.6f, 0.5f}, {0.4f, 0.5f});
        Up(0.4, 1, {0.4f, 0.5f});
        // Four seconds also let the glide run out, so drag and glide together have to reach about
        // 12 metres at each rate.
        Play(4);
        EXPECT_NEAR(Place().x, 12, 0.5f) << rate;
    }
}

TEST_P(MapCameraOnScreens, APinchZoomsAlsoWhenOneOfTheFingersRests)
{
    OpenMap(GetParam());
    Down(0, 1, {0.4f, 0.4f});
    Down(0.05, 2, {0.5f, 0.5f});
    // Only the second finger moves, so the zoom has to follow the distance between the two and
    // can't wait for both to move. The fingers leave one after the other, and the one left for a
    // moment must neither drag nor tap.
    Slide(0.1, 0.4, 2, {0.5f, 0.5f}, {0.8f, 0.8f});
    Up(0.5, 2, {0.8f, 0.8f});
    Up(0.52, 1, {0.4f, 0.4f});
    Play(1);
    EXPECT_LT(m_camera->m_orthographicSize, 9);
    EXPECT_LT(glm::distance(Place(), {0, 20, -20}), 0.5f) << "a pinch is no drag";
    EXPECT_EQ(m_dismissals->m_count, 0) << "and no tap";
}

TEST_P(MapCameraOnScreens, AFingerPutDownElsewhereBeginsAnotherPinch)
{
    OpenMap(GetParam());
    Down(0, 1, {0.4f, 0.4f});
    Down(0.05, 2, {0.5f, 0.5f});
    Slide(0.1, 0.3, 2, {0.5f, 0.5f}, {0.55f, 0.55f});
    Up(0.4, 2, {0.55f, 0.55f});
    Play(0.8);
    const float size = m_zoom->m_zoomCurrent;
    // Finger 1 has stayed at 0.4 all the time. The second comes back at 0.9 and not at 0.55, and
    // this sudden growth of the distance must start a new pinch and not zoom by it.
    Down(0, 2, {0.9f, 0.9f});
    Play(0.3);
    EXPECT_FLOAT_EQ(m_zoom->m_zoomCurrent, size);
}

TEST_P(MapCameraOnScreens, BeyondTheLimitsItSpringsBackWhenTheFingersAreLifted)
{
    OpenMap(GetParam());
    for (int pinch = 0; pinch < 12; ++pinch)
    {
        // Twelve pinches from far apart to close together push the zoom well past its limit. While
        // fingers are down it may go 2 beyond the greatest size, and a second after the last
        // release it is back.
        Down(0, 1, {0.1f, 0.1f});
        Down(0, 2, {0.9f, 0.9f});
        Slide(0.02, 0.2, 2, {0.9f, 0.9f}, {0.15f, 0.15f});
        Play(0.5, [&] { EXPECT_LE(m_camera->m_orthographicSize, CameraZoom::m_zoomOutMax + 2.01f); });
        Up(0, 1, {0.1f, 0.1f});
        Up(0, 2, {0.15f, 0.15f});
        Play(0.1);
    }
    Frames(60);
    EXPECT_NEAR(m_camera->m_orthographicSize, CameraZoom::m_zoomOutMax, 0.11f);
}

TEST_P(MapCameraOnScreens, ASecondFingerThatComesAndGoesLetsNothingJump)
{
    OpenMap(GetParam());
    Down(0, 1, {0.3f, 0.5f});
    Slide(0.05, 0.3, 1, {0.3f, 0.5f}, {0.4f, 0.5f});
    Down(0.4, 2, {0.8f, 0.8f});
    Up(0.6, 1, {0.4f, 0.5f}); // the drag goes on with the other finger
    Slide(0.8, 1.0, 2, {0.8f, 0.8f}, {0.75f, 0.8f});
    glm::vec3 last = Place();
    // The fingers are far apart, so a camera that took the new finger's place for a movement of
    // the old one would jump by metres in a single frame.
    Play(1.2,
         [&]
         {
             EXPECT_LT(glm::distance(last, Place()), 1);
             last = Place();
         });
}

TEST_F(MapCameraTest, ThreeFingersDoNothing)
{
    OpenMap({1280, 720});
    for (const int finger : {1, 2, 3})
    {
        const glm::vec2 from(0.2f * static_cast<float>(finger), 0.5f);
        Down(0, finger, from);
        Slide(0.1, 0.4, finger, from, from + glm::vec2(0.1f, 0.2f));
    }
    Play(0.5);
    // Compared exactly: with three fingers down the camera doesn't even drift.
    EXPECT_EQ(Place(), glm::vec3(0, 20, -20));
    EXPECT_FLOAT_EQ(m_camera->m_orthographicSize, 10);
}

TEST_F(MapCameraTest, ADragGoesOnBelowABar)
{
    OpenMap({1280, 720});
    ShowBar();
    const glm::vec3 pressed = Ground({0.5f, 0.4f});
    Down(0, 1, {0.5f, 0.4f});
    // The drag begins on the bare map and ends at a height of 0.9, under the bar that starts at
    // 0.67. What counts is where the finger was put down.
    Slide(0, 0.2, 1, {0.5f, 0.4f}, {0.5f, 0.9f});
    Play(0.4);
    EXPECT_LT(glm::distance(pressed, Ground({0.5f, 0.9f})), 0.01f);
}

TEST_F(MapCameraTest, TheViewStaysInsideTheBounds)
{
    OpenMap({1280, 720});
    // Each drag to the upper right moves the view to the lower left. Twelve of them would go far
    // beyond the map, so its corner has to stop at (-60, -60).
    for (int i = 0; i < 12; ++i)
    {
        Down(0, 1, {0.1f, 0.1f});
        Slide(0, 0.1, 1, {0.1f, 0.1f}, {0.9f, 0.9f});
        Up(0.12, 1, {0.9f, 0.9f});
        Play(0.2);
    }
    EXPECT_NEAR(m_pan->BottomLeft().x, -60, 0.01f);
    EXPECT_NEAR(m_pan->BottomLeft().z, -60, 0.01f);
}

TEST_F(MapCameraTest, AWindowThatGrowsWiderShowsNothingBeyondTheBounds)
{
    OpenMap({1280, 720});
    // The window is now ten times as wide as high. For the view to fit into 120 metres of width it
    // may be only 12 metres high, so the camera has to come closer by itself.
    Graphics::SetSize(4000, 400);
    Frames(60);
    EXPECT_GE(m_pan->BottomLeft().x, -60.5f);
    EXPECT_LE(m_pan->TopRight().x, 60.5f);
}

TEST_F(MapCameraTest, OnlyATapDismissesPopups)
{
    OpenMap({1280, 720});
    Down(0, 1, {0.5f, 0.5f});
    // The finger slips by about 4 pixels across and 3 up, which is still a tap. The later slide
    // over 0.3 of the width is none.
    Up(0.1, 1, {0.503f, 0.504f});
    Play(0.2);
    EXPECT_EQ(m_dismissals->m_count, 1);
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.2f, 0.5f});
    Up(0.3, 1, {0.2f, 0.5f});
    Play(0.4);
    EXPECT_EQ(m_dismissals->m_count, 1);
}

TEST_F(MapCameraTest, AScriptLeadsTheCameraAndThePlayerWaits)
{
    OpenMap({1024, 768});
    // The script's move takes half a second, and the player's drag falls into that time. It must
    // have no effect, neither during the move nor after it.
    m_pan->SetDestination({10, 30, 0}, true, 0.5f);
    m_zoom->SetZoom(10, 0.5f, Ease::Linear);
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.2f, 0.5f});
    Up(0.25, 1, {0.2f, 0.5f});
    Play(0.3);
    // The script's move is still running after 0.3 s, and a call with false must not take the
    // camera away from it.
    m_pan->SetDestination({-20, 20, 0}, false, 0); // as a running zoom does in each frame
    Play(0.4);
    EXPECT_EQ(Place(), glm::vec3(10, 30, 0));
    EXPECT_NEAR(m_camera->m_orthographicSize, 11.5f, 0.11f) << "a narrow screen sees a little more";
}

TEST_F(MapCameraTest, AnAttackBeginsOutAtSeaAndIsNotLedByThePlayer)
{
    // Set before the map opens, so that the camera starts in an attack and not in the editing
    // state of the fixture.
    Session::SetState(UserState::PlayingActive);
    SceneObject& sea = Mark({0, 20, -200});
    OpenMap({1280, 720});
    m_pan->m_mapBounds->m_cameraPosOpponent = sea;
    // The place was given after the camera had started, so the bounds have to be read again to
    // bring the camera there.
    m_pan->UpdateMapBounds();
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.2f, 0.5f});
    Play(0.3);
    // The place lies far outside the bounds, and the camera stays there while the player is locked
    // out. Once the lock is lifted, a single frame brings the view back to the edge at z = -60.
    EXPECT_EQ(Place(), glm::vec3(0, 20, -200));
    m_pan->m_disableUserInteraction = false;
    Frames(1);
    EXPECT_NEAR(m_pan->BottomLeft().z, -60, 0.01f);
}
} // namespace
