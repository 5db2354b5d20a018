/*
 * Makes driver textures from raw pixels or drawn pictures and keeps their size even when there is
 * no driver. FromSvg draws the text and hands it to FromPicture, which repairs transparent pixels,
 * lets Create fill the largest level and then computes the smaller ones itself. Create leaves its
 * texture bound to unit 0, and AddSmallerLevels relies on that. An _id of 0 means that the driver
 * has no such texture, and the OpenGL calls are then left out.
 */
#include "engine/render/Texture.h"

#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/SvgPicture.h"

#include <SDL_error.h>
#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <epoxy/gl.h>
#include <span>
#include <utility>

namespace
{
unsigned s_updateCount = 0;

/// Gives fully transparent pixels the picture's mean colour, because drawing at another size mixes them into the edges.
void FillTransparent(std::span<std::uint8_t> p_pixels)
{
    bool isOpaque = true;
    // Byte 3 of each pixel is its alpha. A picture without transparency needs no change.
    for (std::size_t i = 3; i < p_pixels.size(); i += 4)
        isOpaque &= p_pixels[i] == 255;
    if (isOpaque)
        return;
    // Colours are weighted by alpha, so that the hidden colour of transparent pixels doesn't
    // count. One opaque red pixel beside a transparent black one gives 255 * 255 / 255 = 255 for
    // red, and the black one becomes transparent red.
    std::array<std::uint64_t, 4> sum{};
    for (std::size_t i = 0; i < p_pixels.size(); i += 4)
        for (std::size_t channel = 0; channel < 4; ++channel)
            sum[channel] += p_pixels[i + channel] * (channel < 3 ? p_pixels[i + 3] : 1u);
    // When every pixel is transparent, sum[3] is 0; the loop then ends at once instead of dividing
    // by it. Alpha itself is never changed.
    for (std::size_t i = 0; i < p_pixels.size() && sum[3]; i += 4)
        for (std::size_t channel = 0; channel < 3 && p_pixels[i + 3] == 0; ++channel)
            p_pixels[i + channel] = static_cast<std::uint8_t>(sum[channel] / sum[3]);
}

/// Halves width and height; each pixel becomes the mean of four. Works in place, since it never writes beyond what it has read.
void Halve(SvgPicture& p_picture)
{
    const auto above = static_cast<std::size_t>(p_picture.m_width);
    // On a side of one pixel the neighbour is the pixel itself, so the mean of four still holds
    // and nothing beyond the row or column is read.
    const std::size_t right = p_picture.m_width > 1 ? 1 : 0, below = p_picture.m_height > 1 ? above : 0;
    // An odd last column or row is dropped: a width of 5 becomes 2 and reads columns 0 to 3. The
    // list keeps its length; only its first width * height entries count afterwards.
    p_picture.m_width = std::max(p_picture.m_width / 2, 1);
    p_picture.m_height = std::max(p_picture.m_height / 2, 1);
    const auto width = static_cast<std::size_t>(p_picture.m_width), height = static_cast<std::size_t>(p_picture.m_height);
    for (std::size_t y = 0; y < height; ++y)
        for (std::size_t x = 0; x < width; ++x)
        {
            const std::uint32_t* const pixel = &p_picture.m_pixels[2 * y * above + 2 * x];
            // Two channels at a time, each with room for the sum of four.
            std::uint32_t even = 0x00020002, odd = 0x00020002;
            for (const std::uint32_t each : {pixel[0], pixel[right], pixel[below], pixel[below + right]})
            {
                // The starting 2 in each half rounds the later division by 4: 1, 2, 2, 2 give 9 >>
                // 2 = 2. The largest sum, 4 * 255 + 2 = 1022, stays within its 16 bits.
                even += each & 0x00FF00FF;
                odd += each >> 8 & 0x00FF00FF;
            }
            // The mask removes the two bits that the shift moves from the upper channel into the
            // lower half.
            p_picture.m_pixels[y * width + x] = (even >> 2 & 0x00FF00FF) | (odd >> 2 & 0x00FF00FF) << 8;
        }
}

/// Fills the bound texture's smaller mipmap levels, which software drivers make very slowly.
void AddSmallerLevels(SvgPicture p_picture)
{
    for (int level = 1; p_picture.m_width > 1 || p_picture.m_height > 1; ++level)
    {
        Halve(p_picture);
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, p_picture.m_width, p_picture.m_height, GL_RGBA, GL_UNSIGNED_BYTE,
                        p_picture.m_pixels.data());
    }
    // Create has set a filter that reads only the largest level; without this one the smaller
    // levels would have no effect.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}
} // namespace

std::shared_ptr<Texture> Texture::Create(int p_width, int p_height, Format p_format, const void* p_pixels, bool p_smooth, int p_levels)
{
    auto texture = std::make_shared<Texture>();
    texture->_width = p_width;
    texture->_height = p_height;
    texture->_format = p_format;
    if (!Graphics::IsOpen())
        return texture;
    glGenTextures(1, &texture->_id);
    // Binding replaces whatever texture unit 0 had before.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture->_id);
    const int filter = p_smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (p_format == Format::Alpha)
    {
        // Read as white with this alpha, so that one shader draws both formats.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    const int storage = p_format == Format::Alpha ? GL_R8 : GL_RGBA8;
    if (p_levels > 1) // memory for all levels at once, else drivers move the picture when the second level comes
    {
        glTexStorage2D(GL_TEXTURE_2D, p_levels, storage, p_width, p_height);
        // Goes through Update, so this also raises the update count, unlike the path with one
        // level.
        texture->Update(0, 0, p_width, p_height, p_pixels);
    }
    else
    {
        // Alpha rows have one byte per pixel. With OpenGL's default alignment of 4, a row of 5
        // pixels would be read as 8 bytes.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, storage, p_width, p_height, 0, p_format == Format::Alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                     p_pixels);
    }
    return texture;
}

std::shared_ptr<Texture> Texture::FromSvg(std::string_view p_name, const std::string& p_svg, int p_longerSide)
{
    return FromPicture(p_name, SvgPicture::Draw(p_svg, p_longerSide));
}

std::shared_ptr<Texture> Texture::FromPicture(std::string_view p_name, SvgPicture p_picture)
{
    if (p_picture.m_pixels.empty())
    {
        Log::Error("texture {}: {}", p_name, SDL_GetError());
        return nullptr;
    }
    // Must come before Create and AddSmallerLevels, because both the largest level and the smaller
    // ones are made from these pixels.
    FillTransparent({reinterpret_cast<std::uint8_t*>(p_picture.m_pixels.data()), p_picture.m_pixels.size() * 4});
    // The number of levels down to 1 by 1: for 256 by 100, bit_width(256) = 9, which is the full
    // size and the 8 halvings in AddSmallerLevels.
    auto texture = Create(p_picture.m_width, p_picture.m_height, Format::Rgba, p_picture.m_pixels.data(), true,
                          std::bit_width(static_cast<unsigned>(std::max(p_picture.m_width, p_picture.m_height))));
    texture->m_assetName = p_name;
    if (texture->_id)
        AddSmallerLevels(std::move(p_picture));
    return texture;
}

const std::shared_ptr<Texture>& Texture::White()
{
    static std::shared_ptr<Texture> white;
    // A texture made before the driver was there has no _id, so it is replaced once Graphics is
    // open.
    if (!white || (white->_id == 0 && Graphics::IsOpen()))
        white = Create(1, 1, Format::Rgba, std::array<std::uint8_t, 4>{255, 255, 255, 255}.data());
    return white;
}

Texture::~Texture()
{
    // White's static texture can live until the process ends, so the driver may be gone by now.
    if (_id && Graphics::IsOpen())
        glDeleteTextures(1, &_id);
}

unsigned Texture::UpdateCount()
{
    return s_updateCount;
}

void Texture::Update(int p_x, int p_y, int p_width, int p_height, const void* p_pixels)
{
    if (!_id)
        return;
    ++s_updateCount;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, p_x, p_y, p_width, p_height, _format == Format::Alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, p_pixels);
}
