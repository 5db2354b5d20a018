/*
 * Draws SVG text through SDL_image into a list of pixels without gaps. Premade::Get takes a key
 * and the function that draws; Draw then splits the list it returns into width, height and pixels.
 * The overload for a longer side calls the other one once or twice.
 */
#include "engine/render/SvgPicture.h"

#include "engine/platform/Premade.h"

#include <SDL_image.h>
#include <cstring>
#include <fmt/format.h>

namespace
{
/// Returns the pixels row by row, and then the width, because Premade keeps a single list of numbers. Empty when the text is no picture.
std::vector<std::uint32_t> DrawRows(const std::string& p_svg, int p_width, int p_height)
{
    SDL_RWops* const reader = SDL_RWFromConstMem(p_svg.data(), static_cast<int>(p_svg.size()));
    SDL_Surface* const drawn = IMG_LoadSizedSVG_RW(reader, p_width, p_height);
    SDL_RWclose(reader);
    if (!drawn)
        return {};
    const auto width = static_cast<std::size_t>(drawn->w), height = static_cast<std::size_t>(drawn->h);
    std::vector<std::uint32_t> rows(width * height + 1);
    // Copied row by row, because a surface's pitch can be larger than width * 4.
    for (std::size_t y = 0; y < height; ++y)
        std::memcpy(&rows[y * width], static_cast<const char*>(drawn->pixels) + y * static_cast<std::size_t>(drawn->pitch), width * 4);
    rows.back() = static_cast<std::uint32_t>(width);
    SDL_FreeSurface(drawn);
    return rows;
}
} // namespace

SvgPicture SvgPicture::Draw(const std::string& p_svg, int p_width, int p_height)
{
    SvgPicture picture;
    // Both sizes and the whole text are in the key, since each of them changes the pixels.
    picture.m_pixels = Premade::Get<std::uint32_t>(fmt::format("picture {} {} {}", p_width, p_height, p_svg),
                                                   [&] { return DrawRows(p_svg, p_width, p_height); });
    if (picture.m_pixels.empty())
        return picture;
    // For 3 by 2 pixels the list has 7 numbers: the last is the width 3, and the 6 that remain
    // give the height 6 / 3 = 2.
    picture.m_width = static_cast<int>(picture.m_pixels.back());
    picture.m_pixels.pop_back();
    picture.m_height = static_cast<int>(picture.m_pixels.size()) / picture.m_width;
    return picture;
}

SvgPicture SvgPicture::Draw(const std::string& p_svg, int p_longerSide)
{
    // A text of 100 by 200 with a longer side of 256 first becomes 256 by 512. That is too high,
    // so it is drawn again with only the height limited: 128 by 256.
    SvgPicture picture = Draw(p_svg, p_longerSide, 0);
    return picture.m_height > p_longerSide ? Draw(p_svg, 0, p_longerSide) : picture;
}
