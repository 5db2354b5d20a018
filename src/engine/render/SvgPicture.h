#pragma once
// An SVG text drawn into pixels: RGBA, 8 bits each, not premultiplied, rows from the top and close together.
#include <cstdint>
#include <string>
#include <vector>

struct SvgPicture
{
    int m_width = 0, m_height = 0; ///< 0 when the text is no picture; SDL knows why
    std::vector<std::uint32_t> m_pixels;

    /// Of this size in pixels. When one side is 0, it follows from the picture's shape.
    static SvgPicture Draw(const std::string& p_svg, int p_width, int p_height);
    /// Its longer side this many pixels.
    static SvgPicture Draw(const std::string& p_svg, int p_longerSide);
};
