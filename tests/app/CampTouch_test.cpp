#include "presentation/MapFixture.h"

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
    for (float x = 0.05f; x < 1; x += 0.1f)
        for (float y = 0.05f; y < 0.8f; y += 0.1f)
            EXPECT_FALSE(InputSystem::PointIsOverUI(Pixels({x, y}))) << x << ", " << y;
    const glm::vec3 before = m_pan->Owner().Position();
    Down(0, 1, {0.5f, 0.5f});
    Slide(0, 0.2, 1, {0.5f, 0.5f}, {0.6f, 0.5f});
    Play(0.3);
    EXPECT_LT(m_pan->Owner().Position().x, before.x - 1);
}
} // namespace
