#pragma once
// Filters for whole pictures. Each gives a new picture of the same size.
#include <cstdint>
#include <vector>

/// A picture in memory: 8-bit red, green, blue and alpha of each pixel, row by row.
struct PixelPicture
{
    int m_width = 0;
    int m_height = 0;
    std::vector<std::uint8_t> m_pixels;
};

namespace ImageProcess
{
PixelPicture SetSepia(const PixelPicture& p_picture);
PixelPicture SetGrayscale(const PixelPicture& p_picture);
PixelPicture SetNegative(const PixelPicture& p_picture);
/// Blocks of p_size by p_size pixels, each in the colour of its middle.
PixelPicture SetPixelate(const PixelPicture& p_picture, int p_size);
} // namespace ImageProcess
