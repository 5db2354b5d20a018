#include "engine/render/Texture.h"

#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"

#include <SDL_image.h>
#include <array>
#include <cstdint>
#include <epoxy/gl.h>
#include <span>

namespace
{
/// Gives what is transparent the picture's mean colour: its edges are mixed with it wherever the picture is drawn smaller.
void FillTransparent(std::span<std::uint8_t> p_pixels)
{
    std::array<std::uint64_t, 4> sum{};
    for (std::size_t i = 0; i < p_pixels.size(); i += 4)
        for (std::size_t channel = 0; channel < 4; ++channel)
            sum[channel] += p_pixels[i + channel] * (channel < 3 ? p_pixels[i + 3] : 1u);
    for (std::size_t i = 0; i < p_pixels.size() && sum[3]; i += 4)
        for (std::size_t channel = 0; channel < 3 && p_pixels[i + 3] == 0; ++channel)
            p_pixels[i + channel] = static_cast<std::uint8_t>(sum[channel] / sum[3]);
}
} // namespace

std::shared_ptr<Texture> Texture::Create(int p_width, int p_height, Format p_format, const void* p_pixels, bool p_smooth)
{
    auto texture = std::make_shared<Texture>();
    texture->_width = p_width;
    texture->_height = p_height;
    texture->_format = p_format;
    if (!Graphics::IsOpen())
        return texture;
    glGenTextures(1, &texture->_id);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture->_id);
    const int filter = p_smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (p_format == Format::Alpha)
    {
        // Read as white with this alpha, so that one shader draws both formats.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, p_width, p_height, 0, GL_RED, GL_UNSIGNED_BYTE, p_pixels);
    }
    else
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, p_width, p_height, 0, GL_RGBA, GL_UNSIGNED_BYTE, p_pixels);
    return texture;
}

std::shared_ptr<Texture> Texture::FromSvg(std::string_view p_name, const std::string& p_svg, int p_longerSide)
{
    // The loader keeps the picture's shape when one side is 0.
    SDL_RWops* const reader = SDL_RWFromConstMem(p_svg.data(), static_cast<int>(p_svg.size()));
    SDL_Surface* drawn = IMG_LoadSizedSVG_RW(reader, p_longerSide, 0);
    if (drawn && drawn->h > p_longerSide)
    {
        SDL_FreeSurface(drawn);
        SDL_RWseek(reader, 0, RW_SEEK_SET);
        drawn = IMG_LoadSizedSVG_RW(reader, 0, p_longerSide);
    }
    SDL_RWclose(reader);
    SDL_Surface* const picture = drawn ? SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(drawn);
    if (!picture)
    {
        Log::Error("texture {}: {}", p_name, SDL_GetError());
        return nullptr;
    }
    // Rows of this format stand close together.
    FillTransparent({static_cast<std::uint8_t*>(picture->pixels), static_cast<std::size_t>(picture->w) * picture->h * 4});
    auto texture = Create(picture->w, picture->h, Format::Rgba, picture->pixels);
    texture->m_assetName = p_name;
    if (texture->_id)
    {
        // Drawn much smaller than it is, it would flicker.
        glGenerateMipmap(GL_TEXTURE_2D);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    }
    SDL_FreeSurface(picture);
    return texture;
}

const std::shared_ptr<Texture>& Texture::White()
{
    static std::shared_ptr<Texture> white;
    if (!white || (white->_id == 0 && Graphics::IsOpen()))
        white = Create(1, 1, Format::Rgba, std::array<std::uint8_t, 4>{255, 255, 255, 255}.data());
    return white;
}

Texture::~Texture()
{
    if (_id && Graphics::IsOpen())
        glDeleteTextures(1, &_id);
}

void Texture::Update(int p_x, int p_y, int p_width, int p_height, const void* p_pixels)
{
    if (!_id)
        return;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, p_x, p_y, p_width, p_height, _format == Format::Alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, p_pixels);
}
