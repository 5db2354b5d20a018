#pragma once
// Draws words: wrapped, aligned, with colours, sizes and icons inside the line.
//
// Tags: <color=#RRGGBB>..</color>, <size=n>..</size>, <b>..</b>, and <quad class="coin"> for the sprite of that name, preferably from
// icons/, at the font's size. An unknown tag is shown as it is written. Outline and Shadow components on the same object are drawn under
// the letters. Measuring needs no window.
#include "engine/ui/Alignment.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/text/TextLayout.h"

#include <array>
#include <string>

class Text : public Graphic
{
public:
    std::string m_text;    ///< UTF-8
    std::string m_font;    ///< a name of the Style ("title", "body"); empty: body
    float m_fontSize = 24; ///< units; 0: the size of the type m_font
    Alignment m_alignment = Alignment::MiddleCenter;
    bool m_wrap = true; ///< breaks lines at the rectangle's width
    TextOverflow m_overflow = TextOverflow::Visible;
    float m_lineSpacing = 1; ///< factor
    bool m_richText = true;
    bool m_bestFit = false; ///< uses the biggest size from m_minSize to m_maxSize that fits, else m_minSize
    float m_minSize = 12;
    float m_maxSize = 40;

    float FontSize() const;                               ///< m_fontSize, or when it is 0 the size of the type m_font
    float PreferredWidth() const { return Preferred(0); } ///< of the longest line, without wrapping; at m_maxSize with m_bestFit

    /// The present places of the letters, in the rectangle's space.
    const TextLayout& Layout() const;

    void RebuildMesh(UiMesh& p_mesh, float p_scale) override;
    SizeWish Wish(int p_axis) const override;
    std::uint64_t Fingerprint() const override;

private:
    TextStyle StyleFor(float p_fontSize) const;
    TextLayout FitInto(const Rect& p_box) const;
    float Preferred(int p_axis) const;
    /// p_color is that of an effect; null for the letters themselves.
    void AddGlyphs(UiMesh& p_mesh, float p_scale, int p_rim, const glm::vec2& p_offset, const Color* p_color) const;

    mutable TextLayout _layout;
    mutable std::uint64_t _layoutKey = 0; ///< hash of what _layout was made from
    struct Preference
    {
        std::uint64_t m_key = 0;
        float m_size = 0;
    };
    mutable std::array<Preference, 2> _preferred; ///< width and height

    BOOST_DESCRIBE_CLASS(Text, (Graphic),
                         (m_text, m_font, m_fontSize, m_alignment, m_wrap, m_overflow, m_lineSpacing, m_richText, m_bestFit, m_minSize,
                          m_maxSize),
                         (), ())
};

/// A rim around the letters of the Text on the same object.
class Outline : public UiComponent
{
public:
    Color m_color{0, 0, 0, 1};
    float m_width = 2; ///< units

    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(Outline, (UiComponent), (m_color, m_width), (), ())
};

/// A second, shifted drawing under the Text on the same object.
class Shadow : public UiComponent
{
public:
    Color m_color{0, 0, 0, 0.5f};
    glm::vec2 m_offset{0, -2}; ///< units, y up

    std::uint64_t Fingerprint() const override;

private:
    BOOST_DESCRIBE_CLASS(Shadow, (UiComponent), (m_color, m_offset), (), ())
};
