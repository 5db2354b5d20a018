#pragma once
// A text broken into lines, with the place of every letter and icon. Made by LayOutText; pure measuring, no drawing.
#include "engine/object/Color.h"
#include "engine/ui/Alignment.h"

#include <boost/describe/enum.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Font;
class Sprite;

enum class TextOverflow
{
    Visible,  ///< runs over the rectangle's sides
    Cut,      ///< lines that don't fit into the height are left out, except the first
    Ellipsis, ///< like Cut, but an ellipsis stands for what doesn't fit
};
BOOST_DESCRIBE_ENUM(TextOverflow, Visible, Cut, Ellipsis)

struct TextStyle
{
    std::string m_font; ///< name of a type in the Style, such as "title"
    float m_fontSize = 24;
    float m_sizeFactor = 1; ///< factor for the sizes in tags
    Alignment m_alignment = Alignment::MiddleCenter;
    bool m_wrap = true;
    TextOverflow m_overflow = TextOverflow::Visible;
    float m_lineSpacing = 1;
    bool m_richText = true;
};

/// One letter, blank, icon or line break.
struct TextGlyph
{
    char32_t m_character = 0;     ///< 0 for an icon
    const Font* m_font = nullptr; ///< null for an icon
    std::size_t m_start = 0;      ///< first byte in the text that was laid out
    std::size_t m_end = 0;
    glm::vec2 m_position{0}; ///< left end on the base line
    float m_advance = 0;
    float m_fontSize = 0;
    std::optional<Color> m_color;     ///< from a tag
    std::shared_ptr<Sprite> m_sprite; ///< null for a letter
};

struct TextLine
{
    std::size_t m_firstGlyph = 0, m_endGlyph = 0;
    std::size_t m_start = 0, m_end = 0; ///< bytes of the text, without the break
    float m_left = 0, m_width = 0;
    float m_bottom = 0, m_height = 0;
    float m_baseLine = 0;
};

struct TextLayout
{
    std::vector<TextGlyph> m_glyphs;
    std::vector<TextLine> m_lines; ///< at least one, also for an empty text
    glm::vec2 m_size{0};           ///< size of the whole text, whether it fits or not
    bool m_brokeWord = false;      ///< a word was longer than a line
    float m_fontSize = 0;          ///< size used, after best fit

    /// The left end of the letter that starts at this byte (or the end of the text), on its base line.
    glm::vec2 CaretAt(std::size_t p_byte) const;
    std::size_t LineOf(std::size_t p_byte) const;
    /// The byte at which a tap on this point puts the caret.
    std::size_t ByteAt(const glm::vec2& p_point) const;
};

/// Lays the text out in a box of this size whose lower left corner is p_origin. A width of 0 or less never wraps.
TextLayout LayOutText(std::string_view p_text, const TextStyle& p_style, const glm::vec2& p_origin, const glm::vec2& p_boxSize);
