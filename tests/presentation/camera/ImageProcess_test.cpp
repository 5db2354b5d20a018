/*
 * Runs small pictures through the image filters and compares the resulting bytes, four per pixel.
 */
#include "presentation/camera/ImageProcess.h"

#include <gtest/gtest.h>

namespace
{
TEST(ImageProcess, FiltersEachPixel)
{
    const PixelPicture picture{1, 1, {200, 100, 50, 128}};
    EXPECT_EQ(ImageProcess::SetSepia(picture).m_pixels, (std::vector<std::uint8_t>{124, 118, 102, 128}));
    // The grey is the rounded mean: (200 + 100 + 50) / 3 = 116.7, so 117. Grey and negative make
    // the pixel opaque, while sepia keeps the 128.
    EXPECT_EQ(ImageProcess::SetGrayscale(picture).m_pixels, (std::vector<std::uint8_t>{117, 117, 117, 255}));
    EXPECT_EQ(ImageProcess::SetNegative(picture).m_pixels, (std::vector<std::uint8_t>{55, 155, 205, 255}));
}

TEST(ImageProcess, BlocksTakeTheColourOfTheirMiddleAlsoAtTheEdge)
{
    PixelPicture picture{10, 10, {}};
    // Each pixel holds its own x and y as colour, so a result tells which pixel it was taken from.
    for (std::uint8_t y = 0; y < 10; ++y)
        for (std::uint8_t x = 0; x < 10; ++x)
            picture.m_pixels.insert(picture.m_pixels.end(), {x, y, 0, 255});
    const PixelPicture blocks = ImageProcess::SetPixelate(picture, 4);
    // In blocks of 4 the middle lies 2 further in: x = 7 belongs to the block from 4 and takes 6.
    // The block from 8 would take 10, which is outside, so it takes 9.
    for (const auto& [x, y, fromX, fromY] : {std::array{0, 0, 2, 2}, {7, 3, 6, 2}, {8, 0, 9, 2}, {9, 9, 9, 9}})
    {
        const std::uint8_t* const pixel = &blocks.m_pixels[static_cast<std::size_t>(y * 10 + x) * 4];
        EXPECT_EQ(pixel[0], fromX) << x << ", " << y;
        EXPECT_EQ(pixel[1], fromY) << x << ", " << y;
    }
}
} // namespace
