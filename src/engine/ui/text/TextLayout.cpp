/*
 * Breaks glyphs into lines, cuts what the box can't hold and places the rest, with y pointing up.
 * LayOutText runs the steps of LineBreaker in a fixed order on one shared TextLayout, since each
 * builds on the lines the last one left. Lines hold index ranges into the glyphs, and both hold
 * byte positions in the text. CaretAt and ByteAt use these to go from a byte to a place and back;
 * they need at least one line, which BreakLines provides.
 */
#include "engine/ui/text/TextLayout.h"

#include "engine/content/Assets.h"
#include "engine/ui/text/Font.h"
#include "engine/ui/text/RichText.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr char32_t kEllipsis = U'\u2026';

bool IsBlank(const TextGlyph& p_glyph)
{
    return p_glyph.m_character == U' ' || p_glyph.m_character == U'\t';
}

/// Whether a line may break after the glyph: in East Asian scripts after each one.
bool BreaksAfter(const TextGlyph& p_glyph)
{
    return IsBlank(p_glyph) || p_glyph.m_character == U'-' || p_glyph.m_character == U'/' || p_glyph.m_character >= 0x2E80;
}

float AscentOf(const TextGlyph& p_glyph)
{
    // Icons have no font; 0.85 above and 0.15 below the base line add up to their full size.
    return p_glyph.m_fontSize * (p_glyph.m_font ? p_glyph.m_font->Ascent() : 0.85f);
}

float DescentOf(const TextGlyph& p_glyph)
{
    return p_glyph.m_fontSize * (p_glyph.m_font ? p_glyph.m_font->Descent() : 0.15f);
}

/// Builds one layout; lives only inside LayOutText.
class LineBreaker
{
public:
    LineBreaker(TextLayout& p_layout, const TextStyle& p_style, const glm::vec2& p_boxSize)
        : _layout(p_layout), _style(p_style), _boxSize(p_boxSize)
    {
    }

    void BreakLines(std::size_t p_textLength)
    {
        const auto& glyphs = _layout.m_glyphs;
        // The open line starts at first; lastBreak is the glyph after the latest place to break.
        // With advances of 10 and a width of 35, "ab cd" overflows at c while lastBreak is 3, so
        // the new line starts with c and a width of 10.
        std::size_t first = 0, lastBreak = 0;
        float width = 0;
        for (std::size_t i = 0; i < glyphs.size(); ++i)
        {
            if (glyphs[i].m_character == U'\n')
            {
                AddLine(first, i, glyphs[i].m_start);
                first = lastBreak = i + 1;
                width = 0;
                continue;
            }
            width += glyphs[i].m_advance;
            // Blanks may stand beyond the edge. A word longer than a whole line is broken anywhere. The part that moves to the new line may
            // still be too wide for it, so it is checked again.
            while (_style.m_wrap && _boxSize.x > 0 && width > _boxSize.x + 0.01f && !IsBlank(glyphs[i]) && i > first)
            {
                // Without a place to break, the word is split before glyph i. The condition i >
                // first leaves at least one glyph in the line, so the loop ends.
                const std::size_t end = lastBreak > first ? lastBreak : i;
                _layout.m_brokeWord = _layout.m_brokeWord || end != lastBreak;
                AddLine(first, end, glyphs[end].m_start);
                first = lastBreak = end;
                width = 0;
                for (std::size_t k = first; k <= i; ++k)
                    width += glyphs[k].m_advance;
            }
            if (BreaksAfter(glyphs[i]))
                lastBreak = i + 1;
        }
        // Also runs for an empty text and after a final line break, so there is always a line.
        AddLine(first, glyphs.size(), p_textLength);
    }

    void CutWhatDoesNotFit()
    {
        if (_style.m_overflow == TextOverflow::Visible)
            return;
        auto& lines = _layout.m_lines;
        float height = 0;
        std::size_t fitting = 0;
        while (fitting < lines.size() && (height += lines[fitting].m_height) <= _boxSize.y + 0.5f)
            ++fitting;
        // Even a box that is too low shows the first line.
        fitting = std::max<std::size_t>(fitting, 1);
        const bool cut = fitting < lines.size();
        lines.resize(fitting);
        if (_style.m_overflow == TextOverflow::Ellipsis && (cut || (_boxSize.x > 0 && lines.back().m_width > _boxSize.x + 0.01f)))
            EndInEllipsis(lines.back());
        // Has to follow EndInEllipsis, which changes m_endGlyph.
        _layout.m_glyphs.resize(lines.back().m_endGlyph);
    }

    void PlaceGlyphs(const glm::vec2& p_origin)
    {
        // Summed anew, because m_size still counts the lines that were cut.
        float height = 0;
        for (const TextLine& line : _layout.m_lines)
            height += line.m_height;
        const glm::vec2 share = AlignmentShare(_style.m_alignment);
        // In a box 100 high, text of 40 with a share of 0.5 starts at 70 above the lower edge.
        float top = p_origin.y + _boxSize.y - (_boxSize.y - height) * share.y;
        for (TextLine& line : _layout.m_lines)
        {
            line.m_left = p_origin.x + (std::max(_boxSize.x, 0.0f) - line.m_width) * share.x;
            line.m_bottom = top - line.m_height;
            // AddLine gave the base line relative to the line's top. A second run would add top
            // again, so each layout is placed once.
            line.m_baseLine += top;
            float x = line.m_left;
            for (std::size_t i = line.m_firstGlyph; i < line.m_endGlyph; ++i)
            {
                _layout.m_glyphs[i].m_position = {x, line.m_baseLine};
                x += _layout.m_glyphs[i].m_advance;
            }
            top = line.m_bottom;
        }
    }

private:
    void AddLine(std::size_t p_first, std::size_t p_end, std::size_t p_endByte)
    {
        const auto& glyphs = _layout.m_glyphs;
        TextLine line;
        line.m_firstGlyph = p_first;
        line.m_endGlyph = p_end;
        line.m_start = p_first < glyphs.size() ? glyphs[p_first].m_start : p_endByte;
        line.m_end = p_endByte;
        const Font& font = Font::Find(_style.m_font, false);
        float ascent = 0, descent = 0;
        for (std::size_t i = p_first; i < p_end; ++i)
        {
            ascent = std::max(ascent, AscentOf(glyphs[i]));
            descent = std::max(descent, DescentOf(glyphs[i]));
        }
        // An empty line has nothing to measure and takes its height from the text's own font.
        if (p_first == p_end)
        {
            ascent = font.Ascent() * _style.m_fontSize;
            descent = font.Descent() * _style.m_fontSize;
        }
        // Blanks at the end don't count, or centred and right-aligned lines would look shifted.
        std::size_t visibleEnd = p_end;
        while (visibleEnd > p_first && IsBlank(glyphs[visibleEnd - 1]))
            --visibleEnd;
        for (std::size_t i = p_first; i < visibleEnd; ++i)
            line.m_width += glyphs[i].m_advance;
        line.m_height = (ascent + descent) * _style.m_lineSpacing;
        // Extra height goes half above and half below the letters. Ascent 20, descent 5 and a
        // factor of 1.2 give a height of 30 and a base line at -22.5.
        line.m_baseLine = -(line.m_height - ascent - descent) * 0.5f - ascent;
        _layout.m_lines.push_back(line);
        _layout.m_size = {std::max(_layout.m_size.x, line.m_width), _layout.m_size.y + line.m_height};
    }

    void EndInEllipsis(TextLine& p_line)
    {
        auto& glyphs = _layout.m_glyphs;
        TextGlyph dots;
        dots.m_character = kEllipsis;
        dots.m_font = &Font::Find(_style.m_font, false);
        dots.m_fontSize = _style.m_fontSize;
        dots.m_advance = dots.m_font->Advance(kEllipsis) * dots.m_fontSize;
        std::size_t end = p_line.m_endGlyph;
        float width = dots.m_advance;
        for (std::size_t i = p_line.m_firstGlyph; i < end; ++i)
            width += glyphs[i].m_advance;
        // Makes room for the dots and drops blanks before them. With advances of 10 and a width of
        // 45, "ab cd" with dots shrinks from 60 to 40, then loses the blank, too, and ends at 30.
        while (end > p_line.m_firstGlyph && (width > _boxSize.x || IsBlank(glyphs[end - 1])))
            width -= glyphs[--end].m_advance;
        // The dots cover no bytes and stand where the dropped text begins.
        dots.m_start = dots.m_end = end < glyphs.size() ? glyphs[end].m_start : p_line.m_end;
        glyphs.resize(end);
        glyphs.push_back(std::move(dots));
        p_line.m_endGlyph = end + 1;
        p_line.m_width = width;
    }

    TextLayout& _layout;
    const TextStyle& _style;
    glm::vec2 _boxSize;
};
} // namespace

TextLayout LayOutText(std::string_view p_text, const TextStyle& p_style, const glm::vec2& p_origin, const glm::vec2& p_boxSize)
{
    TextLayout layout;
    layout.m_fontSize = p_style.m_fontSize;
    layout.m_glyphs = ReadRichText(p_text, p_style);
    LineBreaker breaker(layout, p_style, p_boxSize);
    breaker.BreakLines(p_text.size());
    breaker.CutWhatDoesNotFit();
    breaker.PlaceGlyphs(p_origin);
    return layout;
}

// The byte at which a line wraps belongs to the new line.
std::size_t TextLayout::LineOf(std::size_t p_byte) const
{
    std::size_t line = 0;
    while (line + 1 < m_lines.size() && m_lines[line + 1].m_start <= p_byte)
        ++line;
    return line;
}

glm::vec2 TextLayout::CaretAt(std::size_t p_byte) const
{
    const TextLine& line = m_lines[LineOf(p_byte)];
    float x = line.m_left;
    for (std::size_t i = line.m_firstGlyph; i < line.m_endGlyph && m_glyphs[i].m_start < p_byte; ++i)
        x += m_glyphs[i].m_advance;
    return {x, line.m_baseLine};
}

std::size_t TextLayout::ByteAt(const glm::vec2& p_point) const
{
    std::size_t index = 0;
    // Points above the first line or below the last one count to that line.
    while (index + 1 < m_lines.size() && p_point.y < m_lines[index].m_bottom)
        ++index;
    const TextLine& line = m_lines[index];
    for (std::size_t i = line.m_firstGlyph; i < line.m_endGlyph; ++i)
        if (p_point.x < m_glyphs[i].m_position.x + m_glyphs[i].m_advance * 0.5f)
            return m_glyphs[i].m_start;
    // After the blank at which the line wraps, the caret would stand in the next line.
    const bool endsInBlank = line.m_endGlyph > line.m_firstGlyph && IsBlank(m_glyphs[line.m_endGlyph - 1]);
    // With "ab cd" wrapped before c, the first line ends at byte 3, which LineOf gives to the
    // second line, so the result is 2, the start of the blank.
    return endsInBlank && LineOf(line.m_end) != index ? m_glyphs[line.m_endGlyph - 1].m_start : line.m_end;
}
