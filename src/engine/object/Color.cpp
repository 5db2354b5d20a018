/*
 * Converts colours between float channels and hexadecimal text with two digits a channel, and
 * mixes and multiplies them.
 */
#include "engine/object/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/format.h>

std::optional<Color> Color::FromText(std::string_view p_text)
{
    if ((p_text.size() != 7 && p_text.size() != 9) || p_text[0] != '#')
        return std::nullopt;
    // Alpha stays 1 when the text has only six digits.
    float channels[4] = {1, 1, 1, 1};
    for (std::size_t at = 1; at < p_text.size(); at += 2)
    {
        unsigned channel = 0;
        const char* const end = p_text.data() + at + 2;
        // Parsing stops at the first character that is no hexadecimal digit, so "#12G456" ends
        // before the expected place and is refused.
        if (std::from_chars(p_text.data() + at, end, channel, 16).ptr != end)
            return std::nullopt;
        channels[at / 2] = static_cast<float>(channel) / 255;
    }
    return Color{channels[0], channels[1], channels[2], channels[3]};
}

std::string Color::ToText() const
{
    // Clamped first, because 1.2 would become 306 and print as three digits. 0.5 gives 127.5,
    // rounded to 128, "80".
    const auto byte = [](float p_channel) { return static_cast<int>(std::lround(std::clamp(p_channel, 0.0f, 1.0f) * 255)); };
    std::string text = fmt::format("#{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b));
    // Alpha is left out when it rounds to 255, as 0.999 does.
    if (byte(a) != 255)
        text += fmt::format("{:02X}", byte(a));
    return text;
}

Color Mix(const Color& p_from, const Color& p_to, float p_progress)
{
    const float t = std::clamp(p_progress, 0.0f, 1.0f);
    return {std::lerp(p_from.r, p_to.r, t), std::lerp(p_from.g, p_to.g, t), std::lerp(p_from.b, p_to.b, t), std::lerp(p_from.a, p_to.a, t)};
}

Color operator*(const Color& p_left, const Color& p_right)
{
    return {p_left.r * p_right.r, p_left.g * p_right.g, p_left.b * p_right.b, p_left.a * p_right.a};
}
