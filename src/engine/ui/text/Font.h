#pragma once
// One weight of a type of the Style: measures letters without a window, and draws them for the UiAtlas.
//
// Measures are shares of the font's size and the same at every size, so that a layout doesn't depend on the screen.
// Letters that the first family lacks come from later ones. Fonts live until the process ends.
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

class Font
{
public:
    /// A font file, opened once for measuring and once for drawing.
    struct Face;

    /// Never fails: a missing font is logged, and another one of the system stands in, if there is any.
    static const Font& Find(std::string_view p_type, bool p_bold);

    ~Font();

    float Ascent() const { return _ascent; }   ///< above the base line
    float Descent() const { return _descent; } ///< below the base line, positive
    float Advance(char32_t p_character) const;
    float Kerning(char32_t p_left, char32_t p_right) const;

    /// The letter's coverage, one byte a pixel, rows from the top; empty for blanks.
    struct Drawing
    {
        int m_width = 0, m_height = 0;
        glm::ivec2 m_offset{0}; ///< from the pen on the base line to the upper left corner, y up
        std::vector<std::uint8_t> m_pixels;
    };
    /// p_outline widens the letter on all sides, in pixels.
    Drawing Draw(char32_t p_character, int p_pixelSize, int p_outline) const;

private:
    Font() = default;
    Face* FaceFor(char32_t p_character) const;

    std::vector<std::unique_ptr<Face>> _faces;
    float _ascent = 0.8f, _descent = 0.2f;
    mutable std::unordered_map<char32_t, float> _advances;
};
