#pragma once
// A picture in the memory of the graphics driver. Without a driver it has only its size. Texture coordinates begin at the upper left: v is
// 0 in the first row. That also holds for pictures drawn by cameras.
#include "engine/object/Asset.h"

#include <memory>
#include <string>
#include <string_view>

struct SvgPicture;

class Texture : public Asset
{
public:
    enum class Format
    {
        Rgba,
        Alpha
    }; ///< 8 bits for each channel; rows from the top

    /// Several mipmap levels need p_pixels. The caller then fills the smaller ones and sets a filter that uses them.
    static std::shared_ptr<Texture> Create(int p_width, int p_height, Format p_format, const void* p_pixels = nullptr, bool p_smooth = true,
                                           int p_levels = 1);
    /// One white pixel: what shaders read where no texture was given.
    static const std::shared_ptr<Texture>& White();
    /// Draws an SVG text with a longer side of this many pixels. Null, with a log line, when the text is no picture.
    static std::shared_ptr<Texture> FromSvg(std::string_view p_name, const std::string& p_svg, int p_longerSide = 256);
    /// A texture of a drawn picture; null when that is empty.
    static std::shared_ptr<Texture> FromPicture(std::string_view p_name, SvgPicture p_picture);
    ~Texture() override;

    /// Replaces a part of the largest mipmap level. The rows of p_pixels have no gaps.
    void Update(int p_x, int p_y, int p_width, int p_height, const void* p_pixels);
    /// Counts the updates of all textures: when it changes, a kept picture may be out of date.
    static unsigned UpdateCount();

    int Width() const { return _width; }
    int Height() const { return _height; }
    unsigned Id() const { return _id; } ///< the OpenGL name; 0 when there is none

protected:
    unsigned _id = 0;
    int _width = 0;
    int _height = 0;
    Format _format = Format::Rgba;

    BOOST_DESCRIBE_CLASS(Texture, (), (), (), ())
};
