#pragma once
// Colours that code finds by name in the asset "ColorPalette", such as those of teams, leagues and terrain. The colours of pictures and
// models are the engine's Palette.
#include "engine/object/Asset.h"
#include "engine/object/Color.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct ColorPaletteEntry
{
    std::string m_name;
    Color m_color;

    BOOST_DESCRIBE_CLASS(ColorPaletteEntry, (), (m_name, m_color), (), ())
};

class ColorPalette : public DataAsset
{
public:
    std::vector<ColorPaletteEntry> m_colors;

    static std::shared_ptr<ColorPalette> Data();
    static bool Has(std::string_view p_name);
    /// The colour of this name; white, with one log line, when the palette lacks it.
    static Color Get(std::string_view p_name);

private:
    static const Color* Find(std::string_view p_name);

    BOOST_DESCRIBE_CLASS(ColorPalette, (DataAsset), (m_colors), (), ())
};
