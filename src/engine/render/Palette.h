#pragma once
// The game's colours by name, from assets/palette.json. Templates write the colours of texts and images as numbers.
#include "engine/object/Color.h"

#include <string_view>

namespace Palette
{
bool Has(std::string_view p_name);
/// Magenta, with one log line, for an unknown name.
Color Get(std::string_view p_name);
/// A colour as content writes it: "#RRGGBB", "#RRGGBBAA" or a name.
Color Read(std::string_view p_text);
} // namespace Palette
