#pragma once
// A colour as four floats from 0 to 1, not premultiplied. Text form: "#RRGGBB" or "#RRGGBBAA".
#include <optional>
#include <string>
#include <string_view>

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;

    /// Reads the text form; none when the text is no colour.
    static std::optional<Color> FromText(std::string_view p_text);
    std::string ToText() const;
    Color WithAlpha(float p_alpha) const { return {r, g, b, p_alpha}; }

    friend bool operator==(const Color&, const Color&) = default;
};

Color Mix(const Color& p_from, const Color& p_to, float p_progress);
Color operator*(const Color& p_left, const Color& p_right);
