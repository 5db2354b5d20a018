/*
 * Draws letters and sprites on demand, packs them into one texture and remembers where they are.
 * FindGlyph and FindSprite look up a hash of the request first; only when it is missing do they
 * draw the picture and pass it to Add, which finds room on a shelf and uploads the pixels. When no
 * shelf has room, Restart drops every shelf and every remembered place and raises the generation.
 * Coordinates handed out before that are then worthless, so whoever keeps them must compare
 * Generation.
 */
#include "engine/ui/canvas/UiAtlas.h"

#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/SvgPicture.h"
#include "engine/render/Texture.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/text/Font.h"

#include <SDL_error.h>
#include <algorithm>
#include <cmath>

namespace
{
constexpr int kFirstSize = 2048; ///< pixels on each side
constexpr int kLargestSize = 4096;
/// Pixels. Larger pictures are only drawn at certain sizes, so that one that grows doesn't fill the atlas.
constexpr float kExactUpTo = 160;
constexpr int kLargestPicture = 1000;
constexpr int kLargestLetter = 400;

/// Multiplies one channel by the alpha, both 0 to 255.
std::uint32_t Multiply(std::uint32_t p_channel, std::uint32_t p_alpha)
{
    // Adding 127 before the division rounds to the nearest value instead of down.
    return (p_channel * p_alpha + 127) / 255;
}

std::uint32_t Premultiply(std::uint32_t p_pixel)
{
    const std::uint32_t alpha = p_pixel >> 24;
    return Multiply(p_pixel & 255, alpha) | Multiply(p_pixel >> 8 & 255, alpha) << 8 | Multiply(p_pixel >> 16 & 255, alpha) << 16 |
           alpha << 24;
}

glm::ivec2 DrawnSize(const glm::vec2& p_size)
{
    const float longest = std::max(p_size.x, p_size.y);
    // Rounds the longest side up to a quarter step between powers of two: 200 x 100 becomes 215 x
    // 108. The 0.01 keeps a length that is already a step, such as 256, from slipping to the next
    // one through rounding errors.
    const float factor = longest > kExactUpTo ? std::exp2(std::ceil(std::log2(longest) * 4 - 0.01f) / 4) / longest : 1;
    return glm::max(glm::ivec2(glm::min(glm::round(p_size * factor), glm::vec2(kLargestPicture))), glm::ivec2(1));
}
} // namespace

UiAtlas& UiAtlas::Get()
{
    // Never destroyed: the driver frees the texture with the window.
    static UiAtlas& atlas = *new UiAtlas;
    // An atlas made before the window has no texture in the driver.
    if (atlas._texture->Id() == 0 && Graphics::IsOpen())
    {
        // Zero makes Restart begin at kFirstSize instead of doubling.
        atlas._size = 0;
        atlas.Restart();
    }
    return atlas;
}

UiAtlas::UiAtlas()
{
    Restart();
}

void UiAtlas::Restart()
{
    // Goes from 0 to 2048, then to 4096, and stays there: from then on a full atlas is only
    // emptied.
    _size = _size == 0 ? kFirstSize : std::min(_size * 2, kLargestSize);
    ++_generation;
    _shelves.clear();
    _glyphs.clear();
    _sprites.clear();
    _heldSprites.clear();
    _texture = Texture::Create(_size, _size, Texture::Format::Rgba);
    // Needs the new texture and the empty shelves, so it comes last. The centre with size 0 keeps
    // white rectangles from sampling a neighbour.
    _white = Add(2, 2, std::vector<std::uint32_t>(4, 0xFFFFFFFF));
    _white = {_white.Center(), {0, 0}};
}

UiAtlas::Shelf* UiAtlas::FindShelf(int p_width, int p_height)
{
    // A shelf may be higher than needed by a quarter and 2 pixels: a height of 42 accepts shelves
    // from 42 to 54. This limits the wasted room.
    for (Shelf& shelf : _shelves)
        if (p_height <= shelf.m_height && shelf.m_height <= p_height + p_height / 4 + 2 && shelf.m_used + p_width <= _size)
            return &shelf;
    const int top = _shelves.empty() ? 0 : _shelves.back().m_top + _shelves.back().m_height;
    if (top + p_height <= _size)
        return &_shelves.emplace_back(Shelf{top, p_height, 0});
    // A bigger atlas takes four times the memory: rather waste the room above the picture in the lowest shelf that is high enough.
    Shelf* lowest = nullptr;
    for (Shelf& shelf : _shelves)
        if (p_height <= shelf.m_height && shelf.m_used + p_width <= _size && (!lowest || shelf.m_height < lowest->m_height))
            lowest = &shelf;
    return lowest;
}

Rect UiAtlas::Add(int p_width, int p_height, const std::vector<std::uint32_t>& p_pixels)
{
    // The outermost pixels are doubled, or the neighbours would shine through at the edges.
    const int width = p_width + 2, height = p_height + 2;
    Shelf* shelf = FindShelf(width, height);
    if (!shelf)
    {
        // Empties the maps too, so callers of Add must store their entry after it returns, not
        // before.
        Restart();
        shelf = FindShelf(width, height);
    }
    std::vector<std::uint32_t> framed(static_cast<std::size_t>(width * height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            framed[static_cast<std::size_t>(y * width + x)] =
                p_pixels[static_cast<std::size_t>(std::clamp(y - 1, 0, p_height - 1) * p_width + std::clamp(x - 1, 0, p_width - 1))];
    const glm::ivec2 corner(shelf->m_used, shelf->m_top);
    _texture->Update(corner.x, corner.y, width, height, framed.data());
    shelf->m_used += width;
    // Rows run downwards in the texture and upwards in the interface.
    const float pixel = 1.0f / static_cast<float>(_size);
    // Skips the frame and starts at the bottom row with a negative height. A picture of 10 x 20 in
    // the corner (0, 0) runs from (1, 21) to (11, 1), in pixels.
    return {glm::vec2(corner.x + 1, corner.y + 1 + p_height) * pixel, glm::vec2(p_width, -p_height) * pixel};
}

UiAtlas::Glyph UiAtlas::FindGlyph(const Font& p_font, char32_t p_character, int p_pixelSize, int p_outline)
{
    if (p_pixelSize > kLargestLetter)
    {
        // Larger letters are stretched, which nobody sees.
        const float factor = static_cast<float>(p_pixelSize) / kLargestLetter;
        // A size of 800 with outline 10 is fetched as 400 with outline 5, then doubled. The second
        // call is never above the limit, so it goes no deeper.
        Glyph glyph = FindGlyph(p_font, p_character, kLargestLetter, static_cast<int>(static_cast<float>(p_outline) / factor));
        glyph.m_size *= factor;
        glyph.m_offset *= factor;
        return glyph;
    }
    const std::uint64_t key = HashAll(&p_font, p_character, p_pixelSize, p_outline);
    if (const auto found = _glyphs.find(key); found != _glyphs.end())
        return found->second;
    const Font::Drawing drawing = p_font.Draw(p_character, std::max(p_pixelSize, 1), p_outline);
    Glyph glyph;
    // An empty or too large letter keeps size 0. It is remembered as well, so it isn't drawn again
    // each time.
    if (drawing.m_width > 0 && std::max(drawing.m_width, drawing.m_height) <= kLargestPicture)
    {
        std::vector<std::uint32_t> pixels(drawing.m_pixels.size());
        // Copies the alpha into all four bytes: 0x80 becomes 0x80808080, which is white already
        // premultiplied.
        std::ranges::transform(drawing.m_pixels, pixels.begin(), [](std::uint32_t p_alpha) { return p_alpha * 0x01010101u; });
        glyph.m_uv = Add(drawing.m_width, drawing.m_height, pixels);
        glyph.m_size = {drawing.m_width, drawing.m_height};
        glyph.m_offset = {drawing.m_offset.x, drawing.m_offset.y - drawing.m_height};
    }
    return _glyphs.emplace(key, glyph).first->second;
}

Rect UiAtlas::FindSprite(const std::shared_ptr<Sprite>& p_sprite, const glm::vec2& p_pixelSize)
{
    const glm::ivec2 size = DrawnSize(p_pixelSize);
    const std::uint64_t key = HashAll(p_sprite, size);
    if (const auto found = _sprites.find(key); found != _sprites.end())
        return found->second;
    SvgPicture picture = SvgPicture::Draw(p_sprite->m_svg, size.x, size.y);
    if (picture.m_pixels.empty())
    {
        Log::Error("The picture {} can't be drawn: {}", p_sprite->m_assetName, SDL_GetError());
        // Remembering white for the failed picture keeps the error from being logged again at each
        // request until a restart.
        return _sprites.emplace(key, _white).first->second;
    }
    std::ranges::transform(picture.m_pixels, picture.m_pixels.begin(), Premultiply);
    const Rect place = Add(picture.m_width, picture.m_height, picture.m_pixels);
    // Held only after Add, because a restart inside it clears this list. A freed sprite's address
    // could be reused, and its key would then find the wrong picture.
    _heldSprites.push_back(p_sprite);
    return _sprites.emplace(key, place).first->second;
}
