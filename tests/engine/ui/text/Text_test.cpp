/*
 * Drives a text component through its string, fields and box, and checks the lines, glyphs and
 * mesh that come out. A test makes a text under the fixture's canvas, changes it and asks for
 * Layout() again, which has to answer for the current values without a call to refresh it. Lines()
 * turns a layout into plain strings, so that breaks, icons and cuts can be compared directly.
 * Layout coordinates start in the middle of the box, with y pointing up.
 */
#include "engine/ui/text/Text.h"

#include "engine/platform/Log.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/text/Font.h"

#include <algorithm>

namespace
{
class TextTest : public TouchFixture
{
protected:
    Text& Make(const char* p_text, const glm::vec2& p_size = {300, 100})
    {
        auto& text = SceneObject::Create("Text", m_canvas.Get()).AddComponent<Text>();
        text.m_text = p_text;
        text.GetRect().SetSizeDelta(p_size);
        return text;
    }
    /// The lines as they are shown; "*" stands for an icon, "?" for any letter beyond ASCII.
    static std::vector<std::string> Lines(const Text& p_text)
    {
        std::vector<std::string> lines;
        const TextLayout& layout = p_text.Layout();
        for (const TextLine& line : layout.m_lines)
        {
            std::string& shown = lines.emplace_back();
            // Glyph indices run over the whole layout: a line owns those from m_firstGlyph up to,
            // but without, m_endGlyph. An empty range still gives an empty string, so an empty
            // text shows as one line.
            for (std::size_t i = line.m_firstGlyph; i < line.m_endGlyph; ++i)
            {
                const TextGlyph& glyph = layout.m_glyphs[i];
                shown += glyph.m_sprite ? "*" : glyph.m_character < 128 ? std::string(1, static_cast<char>(glyph.m_character)) : "?";
            }
        }
        return lines;
    }
    using Shown = std::vector<std::string>;
};

TEST_F(TextTest, LinesBreakBetweenWordsAndAtBreaks)
{
    EXPECT_EQ(Lines(Make("to be\nor not")), (Shown{"to be", "or not"}));
    EXPECT_EQ(Lines(Make("", {300, 100})), (Shown{""}));
    Text& text = Make("attack attack attack", {0, 100});
    // Two of the three words with the space between them take less than two thirds of the full
    // width, so 0.7 of it has room for two words but not for three.
    text.GetRect().SetSizeDelta({text.PreferredWidth() * 0.7f, 100});
    EXPECT_EQ(Lines(text), (Shown{"attack attack ", "attack"}));
    text.m_wrap = false;
    EXPECT_EQ(Lines(text).size(), 1u);
}

TEST_F(TextTest, TagsChangeLettersAndUnknownOnesAreShown)
{
    EXPECT_EQ(Lines(Make("a<b>b</b><i>c")), (Shown{"ab<i>c"}));
    EXPECT_EQ(Lines(Make("1 < 2 </size> <color=red>x")), (Shown{"1 < 2 </size> <color=red>x"}));
    EXPECT_EQ(Lines(Make("<quad class=\"trophy\"> 5")), (Shown{"* 5"}));

    const Text& text = Make("a<color=#FF0000>b<size=48>c</size></color>d");
    // Tags leave no glyphs, so a, b, c and d have the indices 0 to 3. The c stands inside both
    // tags; d follows their ends and has to fall back to the text's own size and colour.
    const auto& glyphs = text.Layout().m_glyphs;
    ASSERT_EQ(glyphs.size(), 4u);
    EXPECT_FALSE(glyphs[0].m_color);
    EXPECT_EQ(glyphs[2].m_color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(glyphs[2].m_fontSize, 48);
    EXPECT_EQ(glyphs[3].m_fontSize, text.FontSize());
    EXPECT_FALSE(glyphs[3].m_color);
}

TEST_F(TextTest, ModifyingAndInvisibleCharactersHaveNoGlyph)
{
    const auto count = [this](const char* p_text) { return Make(p_text).Layout().m_glyphs.size(); };
    EXPECT_EQ(count("👍🏽"), 1u);
    // The variation selector U+FE0F and the filler U+3164 are dropped, which leaves the heart and
    // the exclamation mark.
    EXPECT_EQ(count("❤\uFE0F\u3164!"), 2u);
    EXPECT_EQ(count("👨\u200D👧"), 2u);
}

TEST_F(TextTest, NoLineIsWiderThanItsBox)
{
    // Narrow and wide letters, and a very long word.
    const Text& text = Make("i-mmmmmmmmmmmmmmmmmmmmmmmmmmmm<size=60>W</size> i <size=70>WiW</size>", {300, 100});
    for (float width = 90; width < 600; width += 1)
    {
        text.GetRect().SetSizeDelta({width, 100});
        for (const TextLine& line : text.Layout().m_lines)
            EXPECT_LE(line.m_width, width + 0.02f);
    }
}

TEST_F(TextTest, LettersStandAndReachAsFarWithEachVersionOfTheFont)
{
    const Font& font = Font::Find("body", false);
    EXPECT_NEAR(font.Ascent() + font.Descent(), 1, 0.01f) << "without the gap between lines";
    EXPECT_NEAR(font.Kerning(U'T', U'o'), -0.12f, 0.01f);
    EXPECT_EQ(font.Kerning(U'l', U'l'), 0);
}

TEST_F(TextTest, LettersFillTheirPlaceAtEverySize)
{
    Text& text = Make("H", {1000, 1000});
    const auto heightAt = [&](float p_scale)
    {
        UiMesh mesh;
        text.RebuildMesh(mesh, p_scale);
        const auto [low, high] = std::ranges::minmax(mesh.m_vertices, {}, [](const UiVertex& p_each) { return p_each.m_position.y; });
        return high.m_position.y - low.m_position.y;
    };
    text.m_fontSize = 100;
    const float usual = heightAt(1);
    EXPECT_GT(usual, 60);
    EXPECT_NEAR(heightAt(8), usual, 5) << "while a label bounces";
    text.m_fontSize = 500;
    EXPECT_NEAR(heightAt(2), 5 * usual, 20);

    text.m_fontSize = 40;
    text.Owner().AddComponent<Outline>().m_width = 1500;
    EXPECT_LT(heightAt(1), 100) << "a rim that is bigger than the atlas is left out";
}

TEST_F(TextTest, TextThatDoesNotFitIsCut)
{
    Text& text = Make("one two three four five six seven eight nine ten", {150, 40});
    text.m_overflow = TextOverflow::Cut;
    const auto cut = Lines(text);
    ASSERT_EQ(cut.size(), 1u);
    text.m_overflow = TextOverflow::Ellipsis;
    const auto dotted = Lines(text);
    ASSERT_EQ(dotted.size(), 1u);
    EXPECT_EQ(dotted[0].back(), '?') << "the ellipsis is no ASCII letter";
    EXPECT_LE(text.Layout().m_lines[0].m_width, 150);
}

TEST_F(TextTest, BestFitTakesTheBiggestSizeThatShowsEverything)
{
    Text& text = Make("Reinforcements", {1000, 200});
    text.m_bestFit = true;
    text.m_minSize = 10;
    text.m_maxSize = 60;
    EXPECT_EQ(text.Layout().m_fontSize, 60);
    // Fourteen letters in a width of 150 leave less than 11 for a letter on average, so the size
    // has to drop far below 60.
    text.GetRect().SetSizeDelta({150, 200});
    const float size = text.Layout().m_fontSize;
    EXPECT_GT(size, 10);
    EXPECT_LT(size, 30);
    EXPECT_EQ(Lines(text).size(), 1u) << "a word is not broken to make it bigger";
}

TEST_F(TextTest, CaretAndPointNameTheSameByte)
{
    const Text& text = Make("h\xC3\xA9ros\nici");
    const TextLayout& layout = text.Layout();
    // The é takes the bytes 1 and 2, so 2 is no place for a caret and is left out. 6 is the end of
    // the first line, 7 the start of the second and 10 the end of the text.
    for (const std::size_t byte : {0u, 1u, 3u, 6u, 7u, 8u, 10u})
        EXPECT_EQ(layout.ByteAt(layout.CaretAt(byte)), byte);
    EXPECT_EQ(layout.ByteAt({1000, 1000}), 6u);
    EXPECT_EQ(layout.ByteAt({1000, -1000}), 10u);
}

TEST_F(TextTest, APointBehindAWrappedLineKeepsTheCaretInIt)
{
    Text& text = Make("one two three four five six seven", {150, 200});
    ASSERT_GT(Lines(text).size(), 2u);
    const TextLayout& layout = text.Layout();
    // No break character separates wrapped lines, so the byte behind one line is also the first of
    // the next. The byte found here must still belong to the line that was pointed at, or the
    // caret would land one line lower.
    for (std::size_t line = 0; line < layout.m_lines.size(); ++line)
        EXPECT_EQ(layout.LineOf(layout.ByteAt({1000, layout.m_lines[line].m_baseLine})), line);
}

TEST_F(TextTest, BrokenEncodingIsShownNotFollowed)
{
    EXPECT_EQ(Lines(Make("a\xC3")), (Shown{"a?"}));
    EXPECT_EQ(Lines(Make("\xFF\x80z")), (Shown{"??z"}));
    EXPECT_EQ(Lines(Make("\xF0\x9F\x98")).size(), 1u);
}

TEST_F(TextTest, AlignmentPlacesTheLine)
{
    Text& text = Make("x", {200, 100});
    text.m_alignment = Alignment::UpperRight;
    // A copy, so that it keeps its values when the alignment changes. The box reaches from -100 to
    // 100 and from -50 to 50.
    const TextLine line = text.Layout().m_lines[0];
    EXPECT_FLOAT_EQ(line.m_left + line.m_width, 100);
    EXPECT_FLOAT_EQ(line.m_bottom + line.m_height, 50);
    text.m_alignment = Alignment::LowerLeft;
    EXPECT_FLOAT_EQ(text.Layout().m_lines[0].m_left, -100);
    EXPECT_NEAR(text.Layout().m_lines[0].m_bottom, -50, 0.01);
}
} // namespace
