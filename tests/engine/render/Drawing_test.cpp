/*
 * Builds small scenes in a Studio, draws them, and compares single pixels with the expected
 * colours. Objects are added before Draw(), and At() then reads the last picture at a fraction of
 * its width and height, counted from the lower left. The camera shows -1 to 1 in both directions,
 * so a square at x = -0.5 is found at 0.25. Many tests change the scene and draw again, to show
 * that the change takes effect.
 */
#include "engine/object/Describe.h"
#include "engine/render/ImageEffect.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Studio.h"
#include "engine/render/renderer/LineRenderer.h"
#include "engine/render/renderer/StaticBatch.h"

using Drawing = Studio;

TEST_F(Drawing, NearThingsCoverFarOnesAndBacksAreNotSeen)
{
    AddSquare("#FF0000", {0, 0, 1}, 2);
    AddSquare("#00FF00", {-0.5f, -0.5f, 0});
    // Turned by half a circle, it shows its back. The red square behind it must stay visible
    // there.
    AddSquare("#0000FF", {0.5f, 0.5f, 0}).Owner().SetLocalEuler({0, 180, 0});
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.25f, 0.25f), "#00FF00");
    EXPECT_EQ(At(0.75f, 0.75f), "#FF0000") << "the blue square shows its back";
    EXPECT_EQ(At(0.25f, 0.75f), "#FF0000");
}

TEST_F(Drawing, EqualObjectsWithOwnColoursKeepThem)
{
    // Sharing the mesh makes the two objects equal but for their colour, so drawing them together
    // must not give both the same one.
    const std::shared_ptr<Mesh> mesh = AddSquare("#FF0000", {-0.5f, 0, 0}).m_mesh;
    AddSquare("#00FF00", {0.5f, 0, 0}).m_mesh = mesh;
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.25f, 0.5f), "#FF0000");
    EXPECT_EQ(At(0.75f, 0.5f), "#00FF00");
}

TEST_F(Drawing, CamerasDrawInTheirOrderWhatTheirMaskShows)
{
    AddSquare("#FF0000", {0, 0, 0}, 2);
    AddSquare("#00FF00", {0.5f, 0, 0}).Owner().m_layer = 5;
    // Takes layer 5 out of the first camera's mask, so the green square is missing from its
    // picture.
    m_camera->m_cullingMask = ~(1u << 5);
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.75f, 0.5f), "#FF0000");

    SceneObject& second = SceneObject::Create("Second");
    second.SetLocalPosition({0, 0, -10});
    Camera& camera = second.AddComponent<Camera>();
    camera.m_order = 1;
    // Clears only the depth. The colours of the first camera stay, and its depths cannot hide the
    // green square, which lies in the same plane as the red one.
    camera.m_clearMode = ClearMode::Depth;
    camera.m_cullingMask = 1u << 5;
    camera.m_orthographic = true;
    camera.m_orthographicSize = 1;
    Draw();
    EXPECT_EQ(At(0.75f, 0.5f), "#00FF00");
    EXPECT_EQ(At(0.25f, 0.5f), "#FF0000") << "the second camera keeps the first one's colours";
}

TEST_F(Drawing, TransparentThingsFollowLayerThenOrderThenDistance)
{
    const auto add = [](const char* p_color, float p_z, const char* p_layer, int p_order)
    {
        MeshRenderer& renderer = AddSquare(p_color, {0, 0, p_z}, 2);
        renderer.OwnMaterial().m_blend = Blend::Transparent;
        renderer.m_sortingLayer = p_layer;
        renderer.m_sortingOrder = p_order;
        return Ref<MeshRenderer>(renderer);
    };
    // Red is the nearest and has the highest order, but its layer comes first. It is drawn before
    // the others and covered by them.
    add("#FF0000", 0, "Ground", 9);
    const auto green = add("#00FF00", 2, "Default", 1);
    const auto blue = add("#0000FF", 1, "Default", 0);
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.5f, 0.5f), "#00FF00");
    // Now both have order 0 and distance decides. Green at z = 2 is drawn before blue at z = 1,
    // which covers it.
    green->m_sortingOrder = 0;
    Draw();
    EXPECT_EQ(At(0.5f, 0.5f), "#0000FF") << "the nearer one of equal order";
    Destroy(&blue->Owner());
    Destroy(&green->Owner());
    // Runs a frame so that the destroyed objects are gone before the next picture.
    m_world.Frame(0.02);
    Draw();
    EXPECT_EQ(At(0.5f, 0.5f), "#FF0000");
}

TEST_F(Drawing, PicturesOfCamerasStandUpright)
{
    if (!Draw())
        FAIL() << "no graphics driver";
    // The first camera films two squares; the second one sees the film on a screen.
    AddSquare("#FF0000", {0, 0.5f, 0}, 1);
    AddSquare("#0000FF", {0, -0.5f, 0}, 1);
    const auto film = RenderTexture::Create(32, 32, true);
    m_camera->SetTarget(film);
    // Stands 100 to the side, where the first camera does not see it, so the film cannot show its
    // own screen. It fills the second camera's view.
    MeshRenderer& screen = AddSquare("#FFFFFF", {100, 0, 0}, 2);
    screen.OwnMaterial().SetTexture("_MainTex", film);
    SceneObject& viewer = SceneObject::Create("Viewer");
    viewer.SetLocalPosition({100, 0, -5});
    Camera& camera = viewer.AddComponent<Camera>();
    camera.m_order = 1;
    camera.m_orthographic = true;
    camera.m_orthographicSize = 1;
    Draw();
    // Red is above blue in the scene and must be so on the film, too. A picture stored upside down
    // would swap them.
    EXPECT_EQ(At(0.5f, 0.75f), "#FF0000");
    EXPECT_EQ(At(0.5f, 0.25f), "#0000FF");
    // This spot is x = -0.9, outside the filmed squares, which reach only from -0.5 to 0.5.
    EXPECT_EQ(At(0.05f, 0.5f), "#000000");
}

namespace
{
/// Swaps red and blue in its first pass and darkens in its second.
class SwapEffect : public ImageEffect
{
public:
    void Apply(const RenderTexture& p_source, const RenderTexture* p_target) override
    {
        // Static, so the shader is built once and not for each picture.
        static const auto material = Material::Create(Shader::FromText("Swap", R"(
[shared]
uniform sampler2D _MainTex;
uniform float _Light = 1.0;
[image]
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main() { o_color = texture(_MainTex, v_uv).bgra; }
[fragment]
in vec2 v_uv;
out vec4 o_color;
void main() { o_color = texture(_MainTex, v_uv) * _Light; }
)"));
        material->SetFloat("_Light", 0.6f);
        // The first pass writes to a texture of half the size and the second reads from it, so
        // passing the effect on has to work between pictures of different sizes.
        const auto half = RenderTexture::Create(p_source.Width() / 2, p_source.Height() / 2);
        Copy(p_source, half.get(), *material, 0);
        Copy(*half, p_target, *material, 1);
    }
    BOOST_DESCRIBE_CLASS(SwapEffect, (ImageEffect), (), (), ())
};
} // namespace

TEST_F(Drawing, AnImageEffectChangesTheFinishedPictureWhileItRuns)
{
    static const Type& type = RegisterType<SwapEffect>();
    AddSquare("#FF0000", {0, 0.5f, 0}, 1);
    Component& effect = m_camera->Owner().AddComponent(type);
    if (!Draw())
        FAIL() << "no graphics driver";
    // Red becomes blue, and 255 * 0.6 = 153, which is 99 in hexadecimal.
    EXPECT_EQ(At(0.5f, 0.75f), "#000099");
    EXPECT_EQ(At(0.5f, 0.25f), "#000000");
    effect.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0.5f, 0.75f), "#FF0000");
}

TEST_F(Drawing, EffectsOfACameraThatDrawsOverOthersChangeTheirPicturesToo)
{
    AddSquare("#FFFF00", {0, 0.5f, 0}, 1);
    AddSquare("#00FF00", {0.5f, -0.5f, 0}, 1).Owner().m_layer = 3;
    // 8 is the bit of layer 3, so the first camera shows all but the green square, and the second
    // one shows nothing else.
    m_camera->m_cullingMask = ~8u;
    SceneObject& object = SceneObject::Create("Over");
    object.SetPosition(m_camera->Owner().Position());
    auto& over = object.AddComponent<Camera>();
    over.m_order = 1;
    over.m_clearMode = ClearMode::Depth;
    over.m_cullingMask = 8;
    over.m_orthographic = true;
    over.m_orthographicSize = 1;
    object.AddComponent(RegisterType<SwapEffect>());
    if (!Draw())
        FAIL() << "no graphics driver";
    // The yellow square comes from the first camera, yet it is changed as well: FFFF00 swaps to
    // 00FFFF and darkens to 009999.
    EXPECT_EQ(At(0.5f, 0.75f), "#009999");
    EXPECT_EQ(At(0.75f, 0.25f), "#009900");
    EXPECT_EQ(At(0.25f, 0.25f), "#000000");
    // With a target of its own the second camera leaves the shared picture alone. Yellow is
    // unchanged there, and the green square is missing.
    over.SetTarget(RenderTexture::Create(kSize, kSize));
    Draw();
    EXPECT_EQ(At(0.5f, 0.75f), "#FFFF00");
    EXPECT_EQ(At(0.75f, 0.25f), "#000000");
}

TEST_F(Drawing, AShaderThatIsMissingOrBrokenIsOneLogLineAndShows)
{
    const LogCapture log;
    AddSquare("#FF0000", {-0.5f, 0, 0}).SetMaterial(Material::Create(Assets::Load<Shader>("NoSuchShader")));
    AddSquare("#FF0000", {0.5f, 0, 0})
        .SetMaterial(
            Material::Create(Shader::FromText("Broken", "[mesh]\nvoid main() { gl_Position = nonsense; }\n[fragment]\nvoid main() {}\n")));
    if (!Draw())
        FAIL() << "no graphics driver";
    // The second picture shows that the two messages are not repeated with each drawing.
    Draw();
    EXPECT_EQ(At(0.25f, 0.5f), "#FF99FF") << "still a picture";
    EXPECT_EQ(At(0.75f, 0.5f), "#FF00FF");
    EXPECT_EQ(log.Count("NoSuchShader"), 1);
    EXPECT_EQ(log.Count("Broken"), 1);
    EXPECT_EQ(log.Lines().size(), 2u);
}

TEST_F(Drawing, AStaticBatchShowsWhatItsObjectsShow)
{
    MeshRenderer& left = AddSquare("#FF0000", {-0.5f, 0, 0});
    MeshRenderer& right = AddSquare("#00FF00", {0.5f, 0, 0});
    SceneObject& root = SceneObject::Create("Props");
    StaticBatch& batch = StaticBatch::Combine(root, std::array{&left.Owner(), &right.Owner()});
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.25f, 0.5f) + At(0.75f, 0.5f), "#FF0000#00FF00");
    // Changes made after combining must still show: the left object vanishes and the right one
    // turns blue.
    left.Owner().SetActive(false);
    right.OwnMaterial().SetColor("_Color", {0, 0, 1, 1});
    Draw();
    EXPECT_EQ(At(0.25f, 0.5f) + At(0.75f, 0.5f), "#000000#0000FF");
    // Moves the right square from x = 0.5 to -0.5, so its blue is now found at 0.25.
    root.SetLocalPosition({-1, 0, 0});
    Draw();
    EXPECT_EQ(At(0.25f, 0.5f), "#0000FF") << "the objects follow the root";
    // Without the batch the right object is drawn at its own place again, x = 0.5, which the root
    // has not changed.
    batch.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0.75f, 0.5f), "#0000FF") << "the objects draw themselves again";
}

TEST_F(Drawing, LinesFaceTheCameraOrLieOnTheGround)
{
    SceneObject& object = SceneObject::Create("Line");
    LineRenderer& line = object.AddComponent<LineRenderer>();
    line.SetMaterial(Material::Create(Assets::Load<Shader>("Unlit")));
    line.m_points = {{-1, 0, 0}, {1, 0, 0}};
    line.m_startWidth = line.m_endWidth = 0.5f;
    if (!Draw())
        FAIL() << "no graphics driver";
    EXPECT_EQ(At(0.5f, 0.5f), "#FFFFFF");
    // Flat on the ground, the line is seen edge-on by a camera that looks horizontally. Before,
    // its width of 0.5 reached from 0.375 to 0.625 of the height, which includes 0.55.
    line.m_flat = true;
    Draw();
    EXPECT_EQ(At(0.5f, 0.55f), "#000000") << "seen from the side";
    m_camera->Owner().SetLocalPosition({0, 10, 0});
    m_camera->Owner().SetLocalEuler({90, 0, 0});
    Draw();
    EXPECT_EQ(At(0.5f, 0.55f), "#FFFFFF") << "seen from above";
}
