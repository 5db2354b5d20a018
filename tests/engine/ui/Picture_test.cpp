/*
 * Draws small interfaces into a real window and checks the colours that come out. A test puts
 * boxes on the fixture's canvas; At then runs a frame, reads the picture back and returns one
 * pixel, so a change made before At has to show in that very call. The later tests add cameras,
 * signs in the scene, a resized window and the rule that an unchanged picture is left alone.
 */
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/Texture.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/Mask.h"

#include <SDL_video.h>
#include <array>
#include <epoxy/gl.h>
#include <fmt/format.h>
#include <functional>
#include <gtest/gtest.h>

namespace
{
// Window and canvas share this number, so one canvas unit is one pixel.
constexpr int kSize = 100;

/// A canvas of 100 by 100 pixels.
class PictureTest : public testing::Test
{
protected:
    PictureTest()
    {
        // The static runs the registrations once for the whole process, however many tests are
        // built.
        static const bool registered = (RegisterContentTypes(), RegisterRenderTypes(), RegisterUiTypes(), true);
        (void)registered;
        InstallUi(m_world);
        InstallRender(m_world);
        // Kept for SetUp, because FAIL cannot be used in a constructor.
        m_isOpen = Graphics::Open("Test", kSize, kSize);
        m_canvas = &SceneObject::Create("Canvas").AddComponent<Canvas>();
        m_canvas->m_referenceResolution = {kSize, kSize};
    }
    void SetUp() override
    {
        if (!m_isOpen)
            FAIL() << "no graphics driver";
    }

    static Image& AddBox(SceneObject& p_parent, const Rect& p_place, const Color& p_color)
    {
        auto& image = SceneObject::Create("Box", &p_parent).AddComponent<Image>();
        image.m_color = p_color;
        // With both anchors in the parent's lower left corner, the offsets are distances from it:
        // {{60, 60}, {40, 40}} reaches from 60 to 100 both ways.
        image.GetRect().SetAnchors({0, 0}, {0, 0});
        image.GetRect().SetOffsets(p_place.m_min, p_place.Max());
        return image;
    }
    /// Draws a frame. Returns the colour of a pixel, counted from the lower left, as "#RRGGBB".
    std::string At(int p_x, int p_y)
    {
        m_world.Frame(0.02);
        const auto pixels = Graphics::ReadPixels();
        // Rows are stored from the top, four bytes a pixel, so y is turned over: At(25, 50) reads
        // byte (49 * 100 + 25) * 4 = 19700.
        const std::uint8_t* const pixel = &pixels.at(static_cast<std::size_t>(((kSize - 1 - p_y) * kSize + p_x) * 4));
        return fmt::format("#{:02X}{:02X}{:02X}", pixel[0], pixel[1], pixel[2]);
    }

    World m_world;
    Canvas* m_canvas;
    bool m_isOpen;
};

TEST_F(PictureTest, ChangesShowInTheSameFrame)
{
    Image& image = AddBox(m_canvas->Owner(), {{0, 0}, {50, 100}}, {1, 0, 0, 1});
    EXPECT_EQ(At(25, 50), "#FF0000");
    EXPECT_EQ(At(75, 50), "#000000");
    image.m_color = {0, 0, 1, 1};
    EXPECT_EQ(At(25, 50), "#0000FF");
    image.GetRect().SetAnchoredPosition({75, 50});
    EXPECT_EQ(At(75, 50), "#0000FF");
    EXPECT_EQ(At(25, 50), "#000000");
    image.Owner().SetActive(false);
    EXPECT_EQ(At(75, 50), "#000000");
}

TEST_F(PictureTest, GroupsFadeAndMasksCut)
{
    Image& image = AddBox(m_canvas->Owner(), {{0, 0}, {50, 100}}, {1, 1, 1, 1});
    // Reaches from 50 to 100 beyond its parent, where the mask will cut it, but only up to a
    // height of 50, so that (25, 75) still shows the parent.
    AddBox(image.Owner(), {{0, 0}, {100, 50}}, {0, 1, 0, 1});
    EXPECT_EQ(At(75, 25), "#00FF00");
    image.Owner().AddComponent<Mask>();
    EXPECT_EQ(At(75, 25), "#000000");
    // White at 0.2 over black is 0.2 * 255 = 51, or 33 in hexadecimal.
    image.Owner().AddComponent<CanvasGroup>().m_alpha = 0.2f;
    EXPECT_EQ(At(25, 75), "#333333");
}

TEST_F(PictureTest, MaterialsChangeTheirGraphicOnly)
{
    AddBox(m_canvas->Owner(), {{0, 0}, {50, 100}}, {0, 1, 0, 1}).m_material = Assets::Load<Material>("UI_Desaturate");
    AddBox(m_canvas->Owner(), {{50, 0}, {50, 100}}, {0, 1, 0, 1});
    // Equal channels of 150 mean that the pure green has become grey.
    EXPECT_EQ(At(25, 50), "#969696");
    EXPECT_EQ(At(75, 50), "#00FF00");
}

TEST_F(PictureTest, ACanvasBeforeACameraFillsItsPicture)
{
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.Owner().SetPosition({3, 4, 5});
    camera.Owner().SetLocalEuler({20, 30, 0});
    m_canvas->m_mode = CanvasMode::Camera;
    m_canvas->m_camera = camera;
    m_canvas->m_planeDistance = 2;
    Image& image = AddBox(m_canvas->Owner(), {{60, 60}, {40, 40}}, {1, 0, 0, 1});
    EXPECT_EQ(At(98, 98), "#FF0000");
    EXPECT_EQ(At(62, 62), "#FF0000");
    EXPECT_EQ(At(58, 58), "#000000");
    EXPECT_TRUE(image.GetRect().ContainsScreenPoint({62, 62}));
    EXPECT_FALSE(image.GetRect().ContainsScreenPoint({58, 62}));
}

TEST_F(PictureTest, ACameraThatSeesNothingShowsNoCanvas)
{
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    m_canvas->m_mode = CanvasMode::Camera;
    m_canvas->m_camera = camera;
    AddBox(m_canvas->Owner(), {{0, 0}, {100, 100}}, {1, 0, 0, 1});
    EXPECT_EQ(At(50, 50), "#FF0000");
    camera.m_cullingMask = 0;
    EXPECT_EQ(At(50, 50), "#000000");
}

TEST_F(PictureTest, SignsHangInTheSceneTheNearerOverTheFarther)
{
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.Owner().m_tag = "MainCamera";
    camera.m_orthographic = true;
    // Half the height of the view: 100 pixels show 10 units, so a unit is 10 pixels and x = 0 is
    // pixel 50.
    camera.m_orthographicSize = 5;
    const auto hang = [](const glm::vec3& p_place, const Color& p_color) -> Canvas&
    {
        SceneObject& sign = SceneObject::Create("Sign");
        sign.AddComponent<Canvas>().m_mode = CanvasMode::World;
        sign.GetComponent<RectTransform>()->SetSize({40, 40});
        sign.SetPosition(p_place);
        // 40 units at 0.1 are 4 units of the scene, or 40 pixels: the near sign covers pixels 30
        // to 70, the far one 50 to 90.
        sign.SetLocalScale(glm::vec3(0.1f));
        AddBox(sign, {{0, 0}, {40, 40}}, p_color);
        return *sign.GetComponent<Canvas>();
    };
    Canvas& near = hang({0, 0, 10}, {1, 0, 0, 1});
    Canvas& far = hang({2, 0, 20}, {0, 0, 1, 1});
    EXPECT_EQ(At(45, 50), "#FF0000");
    EXPECT_EQ(At(65, 50), "#FF0000");
    EXPECT_EQ(At(75, 50), "#0000FF");
    EXPECT_EQ(At(95, 50), "#000000");
    // Order outweighs distance where both signs lie.
    far.m_sortingOrder = 1;
    EXPECT_EQ(At(65, 50), "#0000FF");
    // In front of the camera it would cover pixels 10 to 50.
    far.Owner().SetPosition({-2, 0, -5});
    EXPECT_EQ(At(15, 50), "#000000") << "behind the camera";
    auto& wall = SceneObject::Create("Wall").AddComponent<MeshRenderer>();
    wall.m_mesh = std::make_shared<Mesh>();
    wall.m_mesh->SetPoints({{-9, -9, 1}, {-9, 9, 1}, {9, 9, 1}, {9, -9, 1}});
    wall.m_mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    wall.SetMaterial(Material::Create(Assets::Load<Shader>("Unlit")));
    EXPECT_EQ(At(45, 50), "#FFFFFF");
    near.m_keepsSize = true;
    near.m_referenceResolution = {kSize, kSize};
    EXPECT_EQ(At(45, 50), "#FF0000") << "what is meant for the player stands before the scene";
    Destroy(&wall.Owner());
    // Clears the one bit of the sign's layer. The wall has to be gone by then, as its white could
    // fill the pixel.
    camera.m_cullingMask = ~(1u << near.Owner().m_layer);
    EXPECT_EQ(At(45, 50), "#000000");
}

TEST_F(PictureTest, AResizedWindowIsFullAtOnce)
{
    AddBox(m_canvas->Owner(), {{0, 0}, {100, 100}}, {1, 0, 0, 1}).GetRect().Stretch();
    EXPECT_EQ(At(1, 1), "#FF0000");
    SDL_SetWindowSize(Graphics::Window(), kSize, kSize / 2);
    // At is of no use here: it counts rows from a height of kSize, and the picture now has half as
    // many.
    m_world.Frame(0.02);
    const auto pixels = Graphics::ReadPixels();
    ASSERT_EQ(pixels.size(), 4u * kSize * kSize / 2);
    EXPECT_EQ(pixels[0], 255);
    EXPECT_EQ(pixels[pixels.size() - 4], 255);
}

/// The test paints the picture white. Drawing it again would remove that.
TEST_F(PictureTest, AnUnchangedCanvasIsNotDrawnAgain)
{
    Image& image = AddBox(m_canvas->Owner(), {{0, 0}, {100, 100}}, {1, 0, 0, 1});
    // Paints the window white behind the engine's back and runs a frame. White that is still there
    // means that nothing was drawn, so the box itself must not be white.
    const auto isDrawnAgain = [&]
    {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glClearColor(1, 1, 1, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        return At(50, 50) != "#FFFFFF";
    };
    m_world.Frame(0.02);
    m_world.Frame(0.02); // the first frame still adds the white point to the atlas
    EXPECT_FALSE(isDrawnAgain());

    const auto material = Assets::Load<Material>("UI_Desaturate")->Copy();
    auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    m_world.Frame(0.02);
    // clang-format off
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"a colour", [&] { image.m_color = {0, 0, 1, 1}; }},
        {"another material", [&] { image.m_material = material; }},
        {"a value of the material", [&] { material->SetFloat("_Saturation", 0.7f); }},
        {"a texture", [&] { Texture::White()->Update(0, 0, 1, 1, std::array<std::uint8_t, 4>{255, 255, 255, 255}.data()); }},
        {"the camera's colour", [&] { camera.m_clearColor = {0, 1, 0, 1}; }},
        {"a window that was uncovered", [&] { Graphics::DrawNext(); }},
    };
    // clang-format on
    for (const auto& [name, change] : changes)
    {
        // The changes pile up and their order counts: the value of the material matters only once
        // the step before has given that material to the image.
        change();
        EXPECT_TRUE(isDrawnAgain()) << name;
        m_world.Frame(0.02);
        EXPECT_FALSE(isDrawnAgain()) << "after " << name;
    }
    SceneObject& sign = SceneObject::Create("Sign");
    sign.AddComponent<Canvas>().m_mode = CanvasMode::World;
    AddBox(sign, {{0, 0}, {100, 100}}, {1, 0, 0, 1});
    // The camera above has no MainCamera tag, so the new sign must not cause a drawing.
    EXPECT_FALSE(isDrawnAgain()) << "no main camera sees the scene";
    SceneObject::Create("Tree").AddComponent<MeshRenderer>();
    EXPECT_TRUE(isDrawnAgain());
    EXPECT_TRUE(isDrawnAgain()) << "trees sway";
}
} // namespace
