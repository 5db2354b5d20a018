/*
 * Walks once through the bytes and turns them into glyphs, each with its byte range, size and
 * advance. Reader keeps the open tags as a stack of looks: an opening tag pushes a changed copy, a
 * closing tag pops it, and letters and icons take their size from the top. A tag that can't be
 * read leaves the stack alone, and its '<' becomes an ordinary letter.
 */
#include "engine/ui/text/RichText.h"

#include "engine/content/Assets.h"
#include "engine/object/NumberText.h"
#include "engine/object/PlainText.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/text/Font.h"

#include <cmath>

namespace
{
/// What the open tags say about the letters that follow.
struct Look
{
    // The name without the value, because CloseTag compares it; points into the text being read.
    std::string_view m_tag;
    float m_size;
    bool m_bold;
    std::optional<Color> m_color;
};

/// Splits one text into glyphs. Read works only once.
class Reader
{
public:
    Reader(std::string_view p_text, const TextStyle& p_style) : _text(p_text), _style(p_style)
    {
        _looks.push_back({{}, p_style.m_fontSize, false, {}});
        _glyphs.reserve(p_text.size());
    }

    std::vector<TextGlyph> Read()
    {
        std::size_t at = 0;
        while (at < _text.size())
            if (!_style.m_richText || _text[at] != '<' || !TakeTag(at))
                AddLetter(at);
        return std::move(_glyphs);
    }

private:
    /// False when there is no valid tag: the text is shown as written then.
    bool TakeTag(std::size_t& p_at)
    {
        // The next '>' counts, even behind another '<'. In "a < b <b>" the first try sees " b <b"
        // and fails, and the real tag is found later.
        const std::size_t close = _text.find('>', p_at);
        if (close == std::string_view::npos)
            return false;
        const std::string_view tag = _text.substr(p_at + 1, close - p_at - 1);
        if (!(tag.starts_with('/') ? CloseTag(tag.substr(1)) : OpenTag(tag, p_at, close + 1)))
            return false;
        p_at = close + 1;
        return true;
    }

    bool CloseTag(std::string_view p_name)
    {
        // Only the innermost tag can close, and the lowest look, the text's own, stays.
        if (_looks.size() < 2 || _looks.back().m_tag != p_name)
            return false;
        _looks.pop_back();
        return true;
    }

    bool OpenTag(std::string_view p_tag, std::size_t p_start, std::size_t p_end)
    {
        const std::size_t equals = p_tag.find('=');
        const std::string_view name = p_tag.substr(0, equals);
        std::string_view value = equals == std::string_view::npos ? std::string_view() : p_tag.substr(equals + 1);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        Look look = _looks.back();
        look.m_tag = name;
        // All before the '=' is the name, hence the blank in it. An icon pushes no look and needs
        // no closing tag.
        if (name == "quad class")
        {
            AddIcon(value, p_start, p_end);
            return true;
        }
        if (name == "b" && value.empty())
            look.m_bold = true;
        else if (name == "color")
        {
            if (look.m_color = Color::FromText(value); !look.m_color)
                return false;
        }
        else if (name == "size")
        {
            // What isn't a number becomes 0 and fails the range check.
            look.m_size = ReadNumber<float>(value).value_or(0);
            if (!(look.m_size >= 1 && look.m_size <= 500))
                return false;
            // When best fit changes the text's size, sizes in tags change with it.
            look.m_size *= _style.m_sizeFactor;
        }
        else
            return false;
        _looks.push_back(look);
        return true;
    }

    void AddLetter(std::size_t& p_at)
    {
        const Look& look = _looks.back();
        TextGlyph glyph;
        glyph.m_start = p_at;
        glyph.m_character = ReadUtf8(_text, p_at);
        glyph.m_end = p_at;
        // The bytes are already passed, so there can be gaps between the byte ranges of glyphs.
        if (IsUnseen(glyph.m_character))
            return;
        glyph.m_font = &Font::Find(_style.m_font, look.m_bold);
        glyph.m_fontSize = look.m_size;
        glyph.m_color = look.m_color;
        if (glyph.m_character != U'\n')
            glyph.m_advance = glyph.m_font->Advance(glyph.m_character) * look.m_size;
        // Kerning needs both letters, so it is added afterwards to the advance of the left one.
        // Letters of different fonts or sizes get none.
        if (!_glyphs.empty() && _glyphs.back().m_font == glyph.m_font && _glyphs.back().m_fontSize == glyph.m_fontSize)
            _glyphs.back().m_advance += glyph.m_font->Kerning(_glyphs.back().m_character, glyph.m_character) * look.m_size;
        _glyphs.push_back(std::move(glyph));
    }

    void AddIcon(std::string_view p_name, std::size_t p_start, std::size_t p_end)
    {
        TextGlyph glyph;
        glyph.m_start = p_start;
        glyph.m_end = p_end;
        // Other folders may have a larger picture of the same name.
        const std::string icon = "icons/" + std::string(p_name);
        glyph.m_sprite = Assets::Load<Sprite>(Assets::Has<Sprite>(icon) ? icon : p_name);
        glyph.m_fontSize = _looks.back().m_size;
        const glm::vec2 size = glyph.m_sprite ? glyph.m_sprite->m_size : glm::vec2(1);
        // As high as the font's size, and as wide as the picture's shape asks: 64 by 32 at size 24
        // gives 48. The limit of 1 prevents a division by zero.
        glyph.m_advance = glyph.m_fontSize * size.x / std::max(size.y, 1.0f);
        _glyphs.push_back(std::move(glyph));
    }

    std::string_view _text;
    const TextStyle& _style;
    std::vector<Look> _looks;
    std::vector<TextGlyph> _glyphs;
};
} // namespace

char32_t ReadUtf8(std::string_view p_text, std::size_t& p_byte)
{
    constexpr char32_t kReplacement = 0xFFFD;
    // Past the end it gives 0, which is no continuation byte, so a sequence cut off there is found
    // to be wrong.
    const auto byte = [&](std::size_t p_at) { return p_at < p_text.size() ? static_cast<unsigned char>(p_text[p_at]) : 0u; };
    const unsigned first = byte(p_byte++);
    if (first < 0x80)
        return first;
    // C0, C1 and stray continuation bytes get 0 here; F5 and above get 2 and need their own check
    // below.
    const int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
    if (more == 0 || first >= 0xF5)
        return kReplacement;
    char32_t character = first & (0x3Fu >> more);
    for (int i = 0; i < more; ++i)
    {
        const unsigned next = byte(p_byte + static_cast<std::size_t>(i));
        if ((next & 0xC0) != 0x80)
            return kReplacement;
        character = character << 6 | (next & 0x3F);
    }
    // Only now does p_byte pass the following bytes; after an error they are read anew. E2 82 AC
    // ends as 0x20AC.
    p_byte += static_cast<std::size_t>(more);
    return character;
}

std::vector<TextGlyph> ReadRichText(std::string_view p_text, const TextStyle& p_style)
{
    return Reader(p_text, p_style).Read();
}
