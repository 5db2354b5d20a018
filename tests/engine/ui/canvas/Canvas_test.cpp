/*
 * Checks which graphics lie under a point of the screen and in what order, for canvases on the
 * screen, before a camera and in the scene. Tests build boxes with the touch fixture and ask
 * NamesAt, which passes on the uppermost-first list of CanvasSystem as names. Further tests
 * compare sizes and places on the screen, and the last one cuts a mesh without a world or canvas.
 */
#include "engine/ui/canvas/Canvas.h"

#include "engine/render/Camera.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/canvas/Mask.h"
#include "engine/ui/canvas/MeshClipper.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace
{
class CanvasTest : public TouchFixture
{
protected:
    // The base registers the interface types; cameras need the render types as well.
    CanvasTest() { RegisterRenderTypes(); }

    static std::vector<std::string> NamesAt(const glm::vec2& p_point)
    {
        std::vector<std::string> names;
        for (const Graphic* graphic : CanvasSystem::GraphicsAt(p_point))
            names.push_back(graphic->Name());
        return names;
    }
    using Names = std::vector<std::string>;
};

TEST_F(CanvasTest, TheUppermostGraphicComesFirst)
{
    SceneObject& back = MakeBox("Back", *m_canvas, {{0, 0}, {200, 200}});
    MakeBox("Inside", back, {{50, 50}, {50, 50}});
    MakeBox("Front", *m_canvas, {{80, 80}, {50, 50}});
    MakeBox("Above", MakeCanvas("Other", 1), {{0, 0}, {90, 90}});
    EXPECT_EQ(NamesAt({85, 85}), (Names{"Above", "Front", "Inside", "Back"}));
    EXPECT_EQ(NamesAt({150, 20}), (Names{"Back"}));
    EXPECT_EQ(NamesAt({500, 300}), Names());

    // The order counts among what shares the outer canvas: Back rises over Front and takes Inside
    // along, but 5 does not lift it over Above, whose canvas has only 1.
    back.AddComponent<Canvas>().m_sortingOrder = 5;
    EXPECT_EQ(NamesAt({85, 85}), (Names{"Above", "Inside", "Back", "Front"})) << "lifted inside its canvas only";
}

TEST_F(CanvasTest, OnlyWhatCamerasShowIsTouchedInTheirOrder)
{
    const auto addCanvas = [](const char* p_name, int p_cameraOrder) -> Camera&
    {
        auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
        camera.m_order = p_cameraOrder;
        // The canvas gets the opposite order, so that the test fails if canvases are sorted by
        // their own order: Front has -2 and Back -1, yet Front comes first.
        SceneObject& object = MakeCanvas(p_name, -p_cameraOrder);
        object.GetComponent<Canvas>()->m_mode = CanvasMode::Camera;
        object.GetComponent<Canvas>()->m_camera = camera;
        object.GetComponent<Canvas>()->Fit();
        MakeBox(p_name, object, {{0, 0}, {200, 200}});
        return camera;
    };
    Camera& front = addCanvas("Front", 2);
    Camera& back = addCanvas("Back", 1);
    MakeBox("Over", *m_canvas, {{0, 0}, {200, 200}});
    EXPECT_EQ(NamesAt({100, 100}), (Names{"Over", "Front", "Back"}));
    front.SetEnabled(false);
    EXPECT_EQ(NamesAt({100, 100}), (Names{"Over", "Back"}));
    back.SetTarget(RenderTexture::Create(1000, 500));
    EXPECT_EQ(NamesAt({100, 100}), (Names{"Over"})) << "a picture in the scene is not the screen";
}

TEST_F(CanvasTest, ASignInTheSceneIsTouchedThroughTheMainCamera)
{
    SceneObject& eye = SceneObject::Create("Camera");
    eye.AddComponent<Camera>();
    eye.SetPosition({0, 10, -10});
    // Ten up, ten back and 45 degrees down: the camera looks at the origin, near the sign.
    eye.SetLocalEuler({45, 0, 0});

    SceneObject& house = SceneObject::Create("House");
    house.SetPosition({0, 0, 0});
    SceneObject& sign = SceneObject::Create("Sign", &house);
    sign.AddComponent<Canvas>().m_mode = CanvasMode::World;
    sign.SetLocalPosition({1, 2, 3});
    sign.SetLocalScale(glm::vec3(0.02f));
    sign.GetComponent<RectTransform>()->SetSize({100, 50});
    MakeBox("Harvest", sign, {{0, 0}, {100, 50}});
    Frames();
    EXPECT_EQ(NamesAt({500, 250}), Names()) << "without a main camera";

    eye.m_tag = "MainCamera";
    Frames();
    EXPECT_EQ(sign.LocalPosition(), glm::vec3(1, 2, 3)) << "it stays where it was put";
    const Camera& camera = *eye.GetComponent<Camera>();
    const glm::vec2 seen = camera.WorldToScreen(sign.Position());
    EXPECT_EQ(NamesAt(seen), (Names{"Harvest"}));
    EXPECT_EQ(NamesAt(seen + glm::vec2(0, 50)), Names());
    MakeBox("Menu", *m_canvas, {{0, 0}, {1000, 500}});
    EXPECT_EQ(NamesAt(seen), (Names{"Menu", "Harvest"}));

    // Turns the view exactly round, so that the sign lies behind it. The menu belongs to the
    // screen and is still hit.
    eye.SetLocalEuler({-45, 180, 0});
    Frames();
    EXPECT_EQ(NamesAt(glm::vec2(1000, 500) - seen), (Names{"Menu"})) << "behind the camera";
}

TEST_F(CanvasTest, ASignInTheSceneMayKeepItsSizeOnTheScreen)
{
    SceneObject& eye = SceneObject::Create("Camera");
    eye.m_tag = "MainCamera";
    auto& camera = eye.AddComponent<Camera>();
    eye.SetPosition({0, 0, -10});
    SceneObject& house = SceneObject::Create("House");
    // The sign has to make up for this scale too, or it would look three times as large.
    house.SetLocalScale(glm::vec3(3));
    SceneObject& sign = SceneObject::Create("Sign", &house);
    sign.AddComponent<Canvas>().m_mode = CanvasMode::World;
    sign.GetComponent<Canvas>()->m_keepsSize = true;
    // With the same reference as the screen canvas, 100 by 50 units must measure the same for sign
    // and label.
    sign.GetComponent<Canvas>()->m_referenceResolution = m_canvas->GetComponent<Canvas>()->m_referenceResolution;
    sign.GetComponent<RectTransform>()->SetSize({100, 50});
    const SceneObject& label = MakeBox("Label", *m_canvas, {{0, 0}, {100, 50}});
    const auto expectSameSize = [&](const char* p_when)
    {
        Frames();
        const glm::vec2 size = sign.GetComponent<RectTransform>()->ScreenRect().m_size;
        EXPECT_LT(glm::distance(size, label.GetComponent<RectTransform>()->ScreenRect().m_size), 0.1f) << p_when;
    };
    expectSameSize("at first");
    eye.SetPosition({0, 0, -30});
    expectSameSize("from afar");
    camera.m_orthographic = true;
    camera.m_orthographicSize = 2;
    expectSameSize("in parallel view");
    // A scale of zero cannot be divided out again. The frame runs in that state, so a broken value
    // kept from it would show in the check that follows.
    house.SetLocalScale(glm::vec3(0));
    Frames();
    house.SetLocalScale(glm::vec3(1));
    expectSameSize("after its house had vanished");
}

TEST_F(CanvasTest, AWindowWithoutSizeDoesNoHarm)
{
    const SceneObject& box = MakeBox("Box", *m_canvas, {{10, 20}, {100, 100}});
    // Width by height is 0 / 0 here, which is not a number in floating point and would spread into
    // places and projections.
    Graphics::SetSize(0, 0);
    Frames();
    EXPECT_TRUE(std::isfinite(box.Position().x));
    const auto& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    EXPECT_TRUE(std::isfinite(camera.Projection()[0][0]));
    Graphics::SetSize(1000, 500);
    Frames();
    EXPECT_EQ(box.Position(), glm::vec3(10, 20, 0));
}

TEST_F(CanvasTest, MasksAndGroupsLetTouchesThrough)
{
    SceneObject& back = MakeBox("Back", *m_canvas, {{0, 0}, {400, 400}});
    SceneObject& view = MakeBox("View", *m_canvas, {{100, 100}, {100, 100}});
    // Moves the left edge of the mask from 100 to 120. At 110 even the View itself is no longer
    // hit, although its box begins at 100.
    view.AddComponent<Mask>().m_padding.m_left = 20;
    // Covers 0 to 300 on the canvas, so (50, 50) lies in it but outside the mask.
    SceneObject& content = MakeBox("Content", view, {{-100, -100}, {300, 300}});
    EXPECT_EQ(NamesAt({150, 150}), (Names{"Content", "View", "Back"}));
    EXPECT_EQ(NamesAt({110, 150}), (Names{"Back"}));
    EXPECT_EQ(NamesAt({50, 50}), (Names{"Back"}));

    view.AddComponent<CanvasGroup>().m_blocksTouches = false;
    EXPECT_EQ(NamesAt({150, 150}), (Names{"Back"}));
    back.GetComponent<Image>()->m_raycastTarget = false;
    EXPECT_EQ(NamesAt({150, 150}), Names());
    EXPECT_TRUE(CanvasGroup::IsInteractable(content));
    view.GetComponent<CanvasGroup>()->m_interactable = false;
    EXPECT_FALSE(CanvasGroup::IsInteractable(content));
}

TEST_F(CanvasTest, TurnedRectanglesAreHitWhereTheyAreSeen)
{
    SceneObject& box = MakeBox("Box", *m_canvas, {{200, 200}, {100, 20}});
    // Turned about its lower left corner, the box covers 180 to 200 across and 200 to 300 up. The
    // second point lies where it was before.
    box.SetLocalEuler({0, 0, 90});
    EXPECT_EQ(NamesAt({190, 290}), (Names{"Box"}));
    EXPECT_EQ(NamesAt({290, 210}), Names());
}

TEST(MeshClipper, CutsAtEveryShapeWhicheverWayItRuns)
{
    UiMesh quad;
    quad.AddQuad({{0, 0}, {100, 100}}, {{0, 0}, {1, 1}}, {});
    MeshClipper clipper;
    // This shape runs counterclockwise, the next one clockwise. Together they leave 50 to 100
    // across and 25 to 100 up, which is 50 * 75 = 3750.
    clipper.AddShape({glm::vec2(50, -10), {200, -10}, {200, 200}, {50, 200}});
    clipper.AddShape({glm::vec2(-10, 25), {-10, 300}, {300, 300}, {300, 25}});
    UiMesh cut;
    clipper.Clip(quad, cut);
    float area = 0;
    for (std::size_t i = 0; i < cut.m_indices.size(); i += 3)
    {
        const glm::vec2 a = cut.m_vertices[cut.m_indices[i]].m_position;
        const glm::vec2 b = cut.m_vertices[cut.m_indices[i + 1]].m_position - a, c = cut.m_vertices[cut.m_indices[i + 2]].m_position - a;
        area += std::abs(b.x * c.y - b.y * c.x) / 2;
    }
    EXPECT_NEAR(area, 50 * 75, 0.01);
    // Cut corners need blended texture coordinates: at x = 50, u must be 0.5.
    for (const UiVertex& vertex : cut.m_vertices)
        EXPECT_NEAR(vertex.m_uv.x, vertex.m_position.x / 100, 1e-5);
}
} // namespace
