/*
 * Checks how SVG pictures become sprites: that the ones in the assets hold nothing the drawing
 * cannot show, and that size, borders and colours are read from the file. Problems are followed
 * through LogCapture, which collects the lines logged while it lives.
 */
#include "engine/ui/Sprite.h"

#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "engine/ui/UiSetup.h"

#include <gmock/gmock.h>

namespace
{
class SpriteTest : public testing::Test
{
protected:
    SpriteTest()
    {
        static const bool registered = (RegisterUiTypes(), true);
        (void)registered;
    }
};

// Features that the drawing silently leaves out would only be noticed by looking at every picture.
TEST_F(SpriteTest, EveryPictureCanBeDrawnWhole)
{
    // Has to stand before the load, so that lines logged while loading fail the test too.
    const LogCapture log;
    const auto sprites = Assets::LoadAll<Sprite>();
    EXPECT_FALSE(sprites.empty());
    for (const auto& sprite : sprites)
        EXPECT_THAT(Sprite::UnsupportedFeatures(sprite->m_svg), testing::IsEmpty()) << sprite->m_assetName;
    for (const LogCapture::Line& line : log.Lines())
        ADD_FAILURE() << line.m_text;
}

TEST_F(SpriteTest, UnsupportedFeaturesAreFound)
{
    // The result does not follow the order of the file, where the text comes before the use.
    EXPECT_THAT(Sprite::UnsupportedFeatures(R"~(<svg><g><text>a</text></g><rect fill="rgba(0,0,0,1)"/><use/></svg>)~"),
                testing::ElementsAre("use", "text", "rgba()"));
}

TEST_F(SpriteTest, SizeBordersAndPaletteComeFromTheFile)
{
    const auto sprite = Sprite::FromSvg("test", R"~(<svg viewBox="0 0 40 20" data-border="1 2 3 4"><rect fill="var(--gold)"/></svg>)~");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->m_size, glm::vec2(40, 20));
    EXPECT_EQ(sprite->m_border, (Insets{1, 2, 3, 4}));
    // The variable must have been replaced by a colour value.
    EXPECT_THAT(sprite->m_svg, testing::HasSubstr("fill=\"#"));
}

TEST_F(SpriteTest, ABrokenPictureIsOneLogLine)
{
    const LogCapture log;
    EXPECT_FALSE(Sprite::FromSvg("broken", "<svg width='10'"));
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_EQ(Assets::Load<Sprite>("no such picture"), Sprite::Missing());
    // One more line, for the name that was not found.
    EXPECT_EQ(log.Lines().size(), 2u);
}
} // namespace
