/*
 * Draws a small scene with and without a popup's blur and compares single pixels. BlurScreen picks
 * a mode, and the next Draw makes one blurred picture, which stays until BlurStop while the camera
 * draws nothing. The main camera and the interface camera each have an effect that starts switched
 * off, and RenderAndBlur decides which of them is used. The tests that look at pixels fail without
 * a graphics driver, while the last one just asks which parts are enabled.
 */
#include "app/AllTypes.h"
#include "engine/object/Describe.h"
#include "engine/render/Studio.h"
#include "presentation/camera/BlurBrightness.h"
#include "presentation/camera/RenderAndBlur.h"
#include "world/map/TinyWorldMap.h"

namespace
{
int Channel(const std::string& p_color, std::size_t p_index)
{
    // Colours are written as "#RRGGBB", so channel 2 begins at character 5. For "#0000FF" that
    // gives "FF", which is 255.
    return std::stoi(p_color.substr(1 + 2 * p_index, 2), nullptr, 16);
}

/// A scene of a red and a blue half, and an interface camera.
class PopupBlur : public Studio
{
protected:
    PopupBlur()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        // The two squares meet in the middle of the picture. Points just beside the border show
        // the blur, and points far from it must keep their colour.
        AddSquare("#FF0000", {-1, 0, 0}, 2);
        AddSquare("#0000FF", {1, 0, 0}, 2);
        m_camera->Owner().m_tag = "MainCamera";
        m_camera->m_clearMode = ClearMode::Sky;
        m_effect = AddEffect(m_camera->Owner());

        SceneObject& interface = SceneObject::Create("Interface");
        interface.m_tag = "CameraUI";
        m_interface = interface.AddComponent<Camera>();
        m_interface->m_order = 1;
        m_interface->m_clearMode = ClearMode::Depth;
        // The interface camera draws no objects, so it cannot disturb the pixels that are
        // compared.
        m_interface->m_cullingMask = 0;
        m_interfaceEffect = AddEffect(interface);
        SceneObject::Create("Blur").AddComponent<RenderAndBlur>();
        m_world.Frame(0.02);
    }
    // The last test opens the world map, which is not part of the fixture's world and would stay
    // open for later tests.
    ~PopupBlur() override { OpenWorldmap::DisplayWorldMap(false); }

    static Ref<BlurBrightness> AddEffect(SceneObject& p_camera)
    {
        auto& effect = p_camera.AddComponent<BlurBrightness>();
        effect.SetEnabled(false);
        effect.m_blurShader = Assets::Load<Shader>("Blur");
        return effect;
    }

    Ref<BlurBrightness> m_effect, m_interfaceEffect;
    Ref<Camera> m_interface;
};

TEST_F(PopupBlur, OnePictureIsBlurredAndKeptUntilThePopupCloses)
{
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.52f, 0.5f), "#0000FF");
    // Remembered before the blur starts, because the mask is 0 while the picture is kept and has
    // to come back afterwards.
    const std::uint32_t mask = m_camera->m_cullingMask;

    RenderAndBlur::BlurScreen(BlurMode::Normal);
    Draw();
    EXPECT_GT(Channel(At(0.52f, 0.5f), 0), 40) << "the red half runs into the blue one";
    EXPECT_GT(Channel(At(0.95f, 0.5f), 2), 250) << "far from the border nothing changes";
    EXPECT_EQ(m_camera->m_cullingMask, 0u) << "the camera rests";
    const auto kept = m_pixels;
    // The green square lies in front of the border. It must stay unseen as long as the old picture
    // is kept, and appear once the blur has stopped.
    AddSquare("#00FF00", {0, 0, -1}, 2);
    Draw();
    EXPECT_EQ(m_pixels, kept);

    RenderAndBlur::BlurStop();
    Draw();
    EXPECT_EQ(m_camera->m_cullingMask, mask);
    EXPECT_EQ(m_camera->m_clearMode, ClearMode::Sky);
    EXPECT_EQ(At(0.52f, 0.5f), "#00FF00");
}

TEST_F(PopupBlur, ThePictureStandsUprightInEveryMode)
{
    if (!Draw())
        FAIL() << "no graphics driver";
    // White covers the upper half alone. If the picture were upside down, the point near the top
    // would be red or blue.
    AddSquare("#FFFFFF", {0, 1, -1}, 2);
    // The modes differ in brightness and colour: white stays at 255, or falls to 217 (85 percent)
    // or 230 (90 percent), and the last mode takes the colours away.
    for (const auto& [mode, light, grey] :
         {std::tuple(BlurMode::Normal, 255, false), {BlurMode::Dark, 217, false}, {BlurMode::Desaturate, 230, true}})
    {
        // Ends the picture of the mode before. Otherwise it would be kept, and the new mode could
        // not be seen.
        RenderAndBlur::BlurStop();
        RenderAndBlur::BlurScreen(mode);
        Draw();
        EXPECT_NEAR(Channel(At(0.5f, 0.95f), 0), light, 2) << "the white upper half";
        const std::string red = At(0.05f, 0.05f);
        // Red has different first and last channels unless it was turned to grey, so their
        // equality tells whether the mode removes colour.
        EXPECT_EQ(Channel(red, 0) == Channel(red, 2), grey) << red;
    }
}

TEST_F(PopupBlur, WithoutItsShaderTheEffectSwitchesItselfOff)
{
    if (!Draw())
        FAIL() << "no graphics driver";
    m_effect->m_blurShader = nullptr;
    RenderAndBlur::BlurScreen(BlurMode::Normal);
    // Starts after BlurScreen, so the two lines that are expected come from drawing.
    LogCapture log;
    Draw();
    EXPECT_EQ(At(0.52f, 0.5f), "#0000FF");
    EXPECT_FALSE(m_effect->IsEnabled());
    EXPECT_EQ(log.Lines().size(), 2u);
}

TEST_F(PopupBlur, TheInterfaceIsHiddenUnlessItIsWhatLiesBehind)
{
    RenderAndBlur::BlurScreen(BlurMode::Dark);
    EXPECT_FALSE(m_interface->IsEnabled());
    RenderAndBlur::BlurStop();
    EXPECT_TRUE(m_interface->IsEnabled());

    // The flag is used up by the next blur. The test never resets it, and yet the interface is
    // hidden again by the blur after that.
    RenderAndBlur::m_ignoreCameraUIDisable = true;
    RenderAndBlur::BlurScreen(BlurMode::Dark);
    EXPECT_TRUE(m_interface->IsEnabled());
    RenderAndBlur::BlurStop();
    RenderAndBlur::BlurScreen(BlurMode::Dark);
    EXPECT_FALSE(m_interface->IsEnabled()) << "the exception holds once";
    RenderAndBlur::BlurStop();

    AddTinyWorldMap();
    OpenWorldmap::DisplayWorldMap(true);
    RenderAndBlur::BlurScreen(BlurMode::Normal);
    // With the world map open the roles change: the interface stays visible and is blurred itself,
    // and the main camera's effect is not used.
    EXPECT_TRUE(m_interface->IsEnabled());
    EXPECT_TRUE(m_interfaceEffect->IsEnabled());
    EXPECT_FALSE(m_effect->IsEnabled());
}
} // namespace
