// The signs over the camp can be seen as its player finds them, from the first level to the last.
#include "app/GrownCamp.h"
#include "app/SignFaults.h"
#include "base/view/FirstView.h"
#include "engine/render/Camera.h"

#include <gmock/gmock.h>

namespace
{
class CampSignsTest : public GrownCamp
{
};

TEST_F(CampSignsTest, NothingCoversASignWhereThePlayerFirstLooks)
{
    const float zoom = Camera::Main()->m_orthographicSize;
    for (const int level : {1, 5, 7, 10})
        for (const Mood mood : {Mood::Rich, Mood::Busy})
        {
            ComeHomeAt(level, mood);
            for (const glm::ivec2& shape : {glm::ivec2(2340, 1080), glm::ivec2(1280, 720), glm::ivec2(2048, 1536)})
            {
                Graphics::SetSize(shape.x, shape.y);
                Frame();
                Camera::Main()->m_orthographicSize = zoom;
                m_world->FindComponent<FirstView>()->Start();
                Live(1);
                EXPECT_THAT(SignFaults::Now(), testing::IsEmpty())
                    << "level " << level << (mood == Mood::Rich ? ", rich, " : ", busy, ") << shape.x << "x" << shape.y;
            }
        }
}
} // namespace
