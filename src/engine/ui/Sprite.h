#pragma once
// A picture of the interface: an SVG file in assets/sprites/, drawn into the UiAtlas at the size that the screen needs.
//
// Borders for nine-slicing and other facts stand in a JSON file of the same name beside it, where there is one:
// { "m_border": { "m_left": 20, "m_right": 20, "m_top": 20, "m_bottom": 24 } }. A missing sprite is a small marked square.
#include "engine/object/Asset.h"
#include "engine/ui/Insets.h"

#include <glm/vec2.hpp>
#include <string>

class Sprite : public Asset
{
public:
    Insets m_border;     ///< in units of the picture, from its sides
    glm::vec2 m_size{0}; ///< of the picture in the SVG's own units, which are the canvas's
    std::string m_svg;   ///< the file's text

    /// Features of SVG that the loader silently ignores and that a sprite must therefore not use: "text", "clipPath"...
    /// Empty for a good file.
    static std::vector<std::string> UnsupportedFeatures(std::string_view p_svg);
    /// From an SVG text instead of a file; null when it has no size.
    static std::shared_ptr<Sprite> FromSvg(std::string p_svg, const Insets& p_border = {});
};
