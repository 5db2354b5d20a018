/*
 * Sends touches through the real camp scene and checks what they reach. The constructor sets a
 * fixed screen size, loads the scene and runs two frames before it looks for the camera's pan
 * component, which the tests then use to measure movement. Points on the screen are given as
 * fractions of its size where a finger is played, and in pixels where the plates are probed.
 */
#include "engine/content/Assets.h"
#include "presentation/MapFixture.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

namespace
{
/// The real camp, without a server.
class CampTouchTest : public MapFixture
{
protected:
    CampTouchTest()
    {
        Graphics::SetSize(2340, 1080);
        m_world.LoadScene("CampScene");
        Frames(2);
        m_pan = m_world.FindComponent<CameraPan>();
    }
};

TEST_F(CampTouchTest, NothingOfTheInterfaceLiesBetweenTheFingerAndTheGround)
{
    ASSERT_TRUE(m_pan);
    // Ten columns and eight rows of points, from 0.05 to 0.95 and to 0.75. The strip beyond 0.8 is
    // left out.
    for (float x = 0.05f; x < 1; x += 0.1f)
        for (float y = 0.05f; y < 0.8f; y += 0.1f)
            EXPECT_FALSE(InputSystem::PointIsOverUI(Pixels({x, y}))) << x << ", " << y;
    const glm::vec3 before = m_pan->Owner().Position();
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.6f, 0.5f});
    Play(0.3);
    // The ground follows the finger: it slides to the right, so the camera has to move to the
    // left.
    EXPECT_LT(m_pan->Owner().Position().x, before.x - 1);
}

/// A thumb lands up to three millimetres above or below the middle. Such a tap must still hit the plate.
TEST_F(CampTouchTest, AThumbFindsThePlatesAtTheTop)
{
    constexpr float kBeside = 47;
    m_world.Find("Interface/UserBar/League")->SetActive(true);
    Frames(2);
    for (const char* const path : {"Interface/UserBar/Resources/Crystals", "Interface/UserBar/League/GuildButton"})
    {
        const SceneObject& plate = *m_world.Find(path);
        const Rect place = plate.GetComponent<RectTransform>()->ScreenRect();
        // The two outer points lie one pixel beside the plate, so its touch area must be wider
        // than what is drawn.
        for (const float x : {place.m_min.x - 1, place.Center().x, place.Max().x + 1})
            for (const float y : {-kBeside, 0.0f, kBeside})
            {
                const auto hits = EventSystem::Raycast({x, place.Center().y + y});
                // Only the first hit counts, as it is the one that gets the tap. It may be any
                // part of the plate.
                EXPECT_TRUE(!hits.empty() && hits.front()->Owner().IsChildOf(plate)) << path << " " << x << " " << y;
            }
    }
}

/// The camera shows a place and then returns to the whole camp, unless a finger has touched the screen meanwhile.
TEST_F(CampTouchTest, ADragKeepsTheCameraFromReturningToTheWholeCamp)
{
    SceneObject::Create("Sequences").AddComponent<SequenceSystem>();
    // The tutorial is marked as done before the camera sequence is played.
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    const auto isTakenHome = [&](bool p_drags)
    {
        const auto place = Value::Of({{"cameraFocus", "focus_turtle_01"}}).AsDictionary();
        SequenceSystem::PlaySequence(Assets::Load<SequenceData>("Sequences/camp/Focus"), place, *m_pan, m_pan->Owner(), nullptr);
        Play(0.1);
        if (p_drags)
        {
            Down(0, 1, {0.5f, 0.5f});
            Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.6f, 0.5f});
            Up(0.5, 1, {0.6f, 0.5f});
        }
        Play(1);
        // By now the camera shows the place. If it moves by more than 1 in the next two seconds,
        // it was taken home.
        const glm::vec3 seen = m_pan->Owner().Position();
        Play(2);
        return glm::distance(m_pan->Owner().Position(), seen) > 1;
    };
    EXPECT_TRUE(isTakenHome(false));
    EXPECT_FALSE(isTakenHome(true));
}
} // namespace
