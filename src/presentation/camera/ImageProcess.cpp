/*
 * Recolours or coarsens pictures in memory; the source stays as it is, because each filter writes
 * into a copy. The colour filters pass a function for one pixel to a shared loop, which converts
 * the bytes to the range 0 to 1 and back. Pixelating copies bytes directly instead, because it
 * reads other pixels than the one it writes.
 */
#include "presentation/camera/ImageProcess.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <glm/vec4.hpp>

namespace
{
template <class Filter>
PixelPicture ForEachPixel(const PixelPicture& p_picture, const Filter& p_filter)
{
    PixelPicture result = p_picture;
    // Looks ahead to the fourth byte, so an empty buffer or an incomplete last pixel is never read
    // past its end.
    for (std::size_t i = 0; i + 3 < result.m_pixels.size(); i += 4)
    {
        std::uint8_t* const pixel = &result.m_pixels[i];
        const glm::vec4 changed = p_filter(glm::vec4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255.0f);
        for (int channel = 0; channel < 4; ++channel)
            pixel[channel] = static_cast<std::uint8_t>(std::lround(std::clamp(changed[channel], 0.0f, 1.0f) * 255));
    }
    return result;
}
} // namespace

PixelPicture ImageProcess::SetSepia(const PixelPicture& p_picture)
{
    return ForEachPixel(p_picture,
                        [](const glm::vec4& p_pixel)
                        {
                            const float light = 0.299f * p_pixel.r + 0.587f * p_pixel.g + 0.114f * p_pixel.b;
                            // Keeps the alpha, whereas the grey and negative filters make each
                            // pixel opaque. White becomes 255, 242, 209.
                            return glm::vec4(light, 0.95f * light, 0.82f * light, p_pixel.a);
                        });
}

PixelPicture ImageProcess::SetGrayscale(const PixelPicture& p_picture)
{
    return ForEachPixel(p_picture,
                        [](const glm::vec4& p_pixel)
                        {
                            const float mean = (p_pixel.r + p_pixel.g + p_pixel.b) / 3;
                            return glm::vec4(mean, mean, mean, 1);
                        });
}

PixelPicture ImageProcess::SetNegative(const PixelPicture& p_picture)
{
    return ForEachPixel(p_picture, [](const glm::vec4& p_pixel) { return glm::vec4(1 - p_pixel.r, 1 - p_pixel.g, 1 - p_pixel.b, 1); });
}

PixelPicture ImageProcess::SetPixelate(const PixelPicture& p_picture, int p_size)
{
    PixelPicture result = p_picture;
    // A size below 1 would divide by zero further down; a size of 1 leaves the picture unchanged.
    const int size = std::max(p_size, 1);
    const auto offset = [&](int p_x, int p_y) { return (static_cast<std::ptrdiff_t>(p_y) * p_picture.m_width + p_x) * 4; };
    for (int y = 0; y < p_picture.m_height; ++y)
        for (int x = 0; x < p_picture.m_width; ++x)
        {
            // The middle of a cut-off block may lie outside: with a width of 10 and blocks of 4, x
            // = 9 gives 8 + 2 = 10, which is limited to 9.
            const int sourceX = std::min(x / size * size + size / 2, p_picture.m_width - 1);
            const int sourceY = std::min(y / size * size + size / 2, p_picture.m_height - 1);
            std::copy_n(p_picture.m_pixels.begin() + offset(sourceX, sourceY), 4, result.m_pixels.begin() + offset(x, y));
        }
    return result;
}
