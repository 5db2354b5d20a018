// All signs over the camp can be seen when the player comes home, at low and high levels and on several screens.
#include "app/GrownCamp.h"
#include "app/SignFaults.h"

#include <gmock/gmock.h>

namespace
{
class CampSignsTest : public GrownCamp
{
};

TEST_F(CampSignsTest, NothingCoversASignWhereTheCameraComesToRest)
{
    for (const int level : {1, 5, 7, 10})
        for (const Mood mood : {Mood::Rich, Mood::Busy})
            for (const glm::ivec2& shape : {glm::ivec2(2340, 1080), glm::ivec2(1280, 720), glm::ivec2(2048, 1536)})
            {
                Graphics::SetSize(shape.x, shape.y);
                ComeHomeAt(level, mood);
                Live(3); // the camera may show a free place first
                EXPECT_THAT(SignFaults::Now(), testing::IsEmpty())
                    << "level " << level << (mood == Mood::Rich ? ", rich, " : ", busy, ") << shape.x << "x" << shape.y;
            }
}
} // namespace
