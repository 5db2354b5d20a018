#pragma once
// A picture of the interface: an SVG file in assets/sprites/, drawn into the UiAtlas at about the size that the screen needs.
//
// Its width and height are units of the canvas. data-border="left right top bottom" in the root element sets the borders that keep their
// size when the picture is stretched. Colours of the palette are written var(--gold). A missing sprite shows as a pink square.
#include "engine/object/Asset.h"
#include "engine/ui/Insets.h"

#include <filesystem>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Sprite : public Asset
{
public:
    glm::vec2 m_size{0};
    Insets m_border;
    std::string m_svg; ///< the text to draw, with the palette's colours filled in

    /// Null, with a log line, for a text that is no picture or has no size.
    static std::shared_ptr<Sprite> FromSvg(std::string_view p_name, std::string_view p_svg);
    static std::shared_ptr<Asset> Load(const std::filesystem::path& p_file);
    static std::shared_ptr<Sprite> Missing();

    /// Features of the text that SvgPicture silently leaves out, such as "clipPath". A sprite must not use them.
    static std::vector<std::string> UnsupportedFeatures(std::string_view p_svg);

private:
    BOOST_DESCRIBE_CLASS(Sprite, (), (), (), ())
};
