/*
 * Checks how a window's size is fitted to the screen, and that a picture whose writing fails is
 * reported as not saved.
 */
#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"

#include <gtest/gtest.h>

namespace
{
TEST(Graphics, AWindowThatIsTooLargeKeepsItsShape)
{
    const glm::ivec2 room(1012, 554); // on a screen of 1024x600
    // The smaller of the two scales counts: for 1280x720 it is 554 / 720, which makes the width
    // 985. A window that fits, such as 800x450, isn't enlarged.
    const std::pair<glm::ivec2, glm::ivec2> cases[] = {
        {{1280, 720}, {985, 554}}, {{720, 1280}, {312, 554}}, {{2340, 1080}, {1012, 467}}, {{800, 450}, {800, 450}}, {room, room}};
    for (const auto& [size, expected] : cases)
        EXPECT_TRUE(Graphics::Fit(size, room) == expected) << size.x << "x" << size.y;
}

TEST(Graphics, APictureThatAFullDiskCutsOffIsNotSaved)
{
    if (!Graphics::Open("Test", 64, 64))
        GTEST_SKIP() << "There is no graphics driver.";
    const LogCapture log;
    EXPECT_FALSE(Graphics::SavePicture("/dev/full"));
    EXPECT_EQ(log.Count("can't be saved"), 1);
}
} // namespace
