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

    /// With more than one mipmap level, the caller fills the others, each half as wide and high as the one before.
    static std::shared_ptr<Texture> Create(int p_width, int p_height, Format p_format, const void* p_pixels = nullptr, bool p_smooth = true,
                                           int p_levels = 1);
    /// One white pixel: what shaders read where no texture was given.
    static const std::shared_ptr<Texture>& White();
    /// Draws the text of an SVG file, its longer side this many pixels. Null, with a log line, when it is no picture.
    static std::shared_ptr<Texture> FromSvg(std::string_view p_name, const std::string& p_svg, int p_longerSide = 256);
    /// The same for a picture that is drawn already.
    static std::shared_ptr<Texture> FromPicture(std::string_view p_name, SvgPicture p_picture);
    ~Texture() override;

    /// Replaces a part; the rows of p_pixels have no gaps.
    void Update(int p_x, int p_y, int p_width, int p_height, const void* p_pixels);
    /// Counts the updates of all textures: when it changes, a kept picture may be out of date.
    static unsigned UpdateCount();

    int Width() const { return _width; }
    int Height() const { return _height; }
    unsigned Id() const { return _id; } ///< the OpenGL name, 0 without a driver

protected:
    unsigned _id = 0;
    int _width = 0;
    int _height = 0;
    Format _format = Format::Rgba;

    BOOST_DESCRIBE_CLASS(Texture, (), (), (), ())
};
