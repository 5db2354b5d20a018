#pragma once
// Turns a text with tags into measured letters and icons; the first step of LayOutText. See Text.h for the tags.
#include "engine/ui/text/TextLayout.h"

#include <string_view>
#include <vector>

std::vector<TextGlyph> ReadRichText(std::string_view p_text, const TextStyle& p_style);

/// The letter that starts at p_byte, which then moves behind it. Wrong bytes count as one replacement sign each.
char32_t ReadUtf8(std::string_view p_text, std::size_t& p_byte);
