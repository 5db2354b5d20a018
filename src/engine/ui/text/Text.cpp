/*
 * Turns laid-out letters into quads with pictures from the atlas, and works out how big the text
 * wants to be. Layout and Preferred keep their last results under a hash of Fingerprint and the
 * measures they used. RebuildMesh goes through the same layout up to three times, for shadow,
 * outline and letters. Layouts are in units; p_scale turns them into pixels.
 */
#include "engine/ui/text/Text.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/Style.h"
#include "engine/ui/canvas/UiAtlas.h"

#include <cmath>

float Text::FontSize() const
{
    return m_fontSize > 0 ? m_fontSize : Style::Current().FindType(m_font).m_size;
}

TextStyle Text::StyleFor(float p_fontSize) const
{
    // The quotient scales the sizes in tags: trying 12 for a text of 24 gives 0.5, so a tag's 48
    // becomes 24.
    return {m_font, p_fontSize, p_fontSize / FontSize(), m_alignment, m_wrap, m_overflow, m_lineSpacing, m_richText};
}

TextLayout Text::FitInto(const Rect& p_box) const
{
    const auto layOut = [&](float p_size) { return LayOutText(m_text, StyleFor(p_size), p_box.m_min, p_box.m_size); };
    if (!m_bestFit)
        return layOut(FontSize());
    // Whole sizes only: they look the same from one text to the next, and the atlas holds fewer letters.
    int low = static_cast<int>(std::max(m_minSize, 1.0f)), high = std::max(static_cast<int>(m_maxSize), low);
    // Judges the whole text, without cutting; a size that splits a word counts as too big.
    const auto fits = [&](int p_size)
    {
        TextStyle style = StyleFor(static_cast<float>(p_size));
        style.m_overflow = TextOverflow::Visible;
        const TextLayout layout = LayOutText(m_text, style, p_box.m_min, p_box.m_size);
        return !layout.m_brokeWord && layout.m_size.x <= p_box.m_size.x + 0.5f && layout.m_size.y <= p_box.m_size.y + 0.5f;
    };
    while (low < high)
    {
        // Rounded up, else low = 12 and high = 13 would give 12 for ever. From 12 to 40 the first
        // try is 26. The lowest size is never tried, but is the result when nothing else fits.
        const int middle = (low + high + 1) / 2;
        if (fits(middle))
            low = middle;
        else
            high = middle - 1;
    }
    return layOut(static_cast<float>(low));
}

const TextLayout& Text::Layout() const
{
    const Rect box = GetRect().LocalRect();
    const std::uint64_t key = HashAll(Fingerprint(), box);
    if (key != _layoutKey)
    {
        _layout = FitInto(box);
        _layoutKey = key;
    }
    return _layout;
}

// Width is measured in a box of 0, which turns wrapping off. Height wraps at the present width, so
// that has to be settled first.
float Text::Preferred(int p_axis) const
{
    // Layouts call this several times, mostly without a change.
    const float width = p_axis == 0 ? 0 : GetRect().Size().x;
    const std::uint64_t key = HashAll(Fingerprint(), width);
    Preference& known = _preferred[static_cast<std::size_t>(p_axis)];
    if (known.m_key != key)
    {
        TextStyle style = StyleFor(m_bestFit ? m_maxSize : FontSize());
        style.m_overflow = TextOverflow::Visible;
        known = {key, std::ceil(LayOutText(m_text, style, {0, 0}, {width, 0}).m_size[p_axis])};
    }
    return known.m_size;
}

SizeWish Text::Wish(int p_axis) const
{
    return {-1, Preferred(p_axis), -1};
}

void Text::RebuildMesh(UiMesh& p_mesh, float p_scale)
{
    const auto* const shadow = GetComponent<Shadow>();
    const auto* const outline = GetComponent<Outline>();
    const auto shows = [](const auto* p_effect) { return p_effect && p_effect->IsEnabled() && p_effect->m_color.a > 0; };
    // In whole pixels and at least 1, so that a thin outline doesn't vanish: 2 units at scale 1.5
    // give 3. The shadow gets the same rim and so matches the outlined shape.
    const int rim = shows(outline) ? std::max(static_cast<int>(std::lround(outline->m_width * p_scale)), 1) : 0;
    if (shows(shadow))
        AddGlyphs(p_mesh, p_scale, rim, shadow->m_offset, &shadow->m_color);
    if (rim > 0)
        AddGlyphs(p_mesh, p_scale, rim, {0, 0}, &outline->m_color);
    AddGlyphs(p_mesh, p_scale, 0, {0, 0}, nullptr);
}

void Text::AddGlyphs(UiMesh& p_mesh, float p_scale, int p_rim, const glm::vec2& p_offset, const Color* p_color) const
{
    UiAtlas& atlas = UiAtlas::Get();
    for (const TextGlyph& glyph : Layout().m_glyphs)
    {
        if (glyph.m_character == U'\n')
            continue; // takes no place, and fonts would draw it as a missing letter
        const glm::vec2 pen = glyph.m_position + p_offset;
        if (glyph.m_sprite)
        {
            if (p_color)
                continue;
            const glm::vec2 size(glyph.m_advance, glyph.m_fontSize);
            const Rect uv = atlas.FindSprite(glyph.m_sprite, size * p_scale);
            // Lowered by 0.15 of its height, the same share that DescentOf in the layout takes for
            // glyphs without a font.
            p_mesh.AddQuad({pen - glm::vec2(0, size.y * 0.15f), size}, uv, {1, 1, 1, m_color.a});
            continue;
        }
        const auto picture = atlas.FindGlyph(*glyph.m_font, glyph.m_character, std::lround(glyph.m_fontSize * p_scale), p_rim);
        if (picture.m_size.x <= 0)
            continue;
        // Letters stand on whole pixels, or they blur.
        const glm::vec2 corner = glm::round(pen * p_scale) + picture.m_offset;
        Color color = p_color ? *p_color : glyph.m_color.value_or(m_color);
        // Effects and coloured letters fade with the text.
        if (p_color || glyph.m_color)
            color.a *= m_color.a;
        // Back to units: a pen at 10.3 with scale 2 is rounded from 20.6 to 21 pixels, which is
        // 10.5.
        p_mesh.AddQuad({corner / p_scale, picture.m_size / p_scale}, picture.m_uv, color);
    }
}

// Has to cover each field of the text that the layout depends on, or Layout and Preferred return
// old results. Shadow and Outline are left out, since they don't move letters.
std::uint64_t Text::Fingerprint() const
{
    return HashAll(Graphic::Fingerprint(), m_text, m_font, m_fontSize, m_alignment, m_wrap, m_overflow, m_lineSpacing, m_richText,
                   m_bestFit, m_minSize, m_maxSize);
}

std::uint64_t Outline::Fingerprint() const
{
    return HashAll(m_color, m_width);
}

std::uint64_t Shadow::Fingerprint() const
{
    return HashAll(m_color, m_offset);
}
