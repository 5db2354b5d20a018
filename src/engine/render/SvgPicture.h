#pragma once
// An SVG text drawn into pixels: RGBA, 8 bits each, not premultiplied, rows from the top without gaps.
#include <cstdint>
#include <string>
#include <vector>

struct SvgPicture
{
    int m_width = 0, m_height = 0; ///< 0 when the text is no picture; SDL_GetError says why, on the same thread
    std::vector<std::uint32_t> m_pixels;

    /// Draws the picture as large as it fits into this size in pixels. One side can be 0: no limit.
    static SvgPicture Draw(const std::string& p_svg, int p_width, int p_height);
    /// Draws with a longer side of this many pixels.
    static SvgPicture Draw(const std::string& p_svg, int p_longerSide);
};
