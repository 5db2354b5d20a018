/*
 * Checks the script steps that glide, lock, shake and fade a map's camera. The fixture opens a map
 * and adds a SequenceSystem. A test wraps its steps in an OnStart script through Play, lets frames
 * pass, and compares the camera, its controls and the captured log. What one script stores reaches
 * a later one through a context that the test keeps and hands to both.
 */
#include "core/scene/CoroutineContainer.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/MapFixture.h"
#include "presentation/camera/CameraFrame.h"
#include "sequence/SequenceFixture.h"

#include <glm/geometric.hpp>

namespace
{
/// A map's camera, and a SequenceSystem for the scripts that move it.
class ActionSystemCameraTest : public MapFixture
{
protected:
    ActionSystemCameraTest()
    {
        InstallAnimation(m_world);
        SceneObject::Create("System").AddComponent<SequenceSystem>();
        OpenMap({1280, 720});
        m_camera->m_orthographicSize = m_zoom->m_zoomCurrent = 10;
    }
    ~ActionSystemCameraTest() override { SequenceSystem::Reset(); }

    // A p_zoom of 0 means that the frame has no zoom of its own: forge leaves the size at 10,
    // while tent asks for 7.
    static void AddFrame(const char* p_id, const glm::vec3& p_place, float p_zoom)
    {
        auto& frame = Mark(p_place).AddComponent<CameraFrame>();
        frame.m_id = p_id;
        frame.m_zoomOverride = p_zoom;
    }
    void Play(std::string_view p_steps, const std::shared_ptr<Dictionary>& p_context = {})
    {
        // The static system is reset before each script, so whatever must last from one Play to
        // the next belongs in p_context.
        SequenceSystem::Reset();
        SequenceFixture::Play(SequenceFixture::Make(fmt::format(R"({{ "OnStart": [{}] }})", p_steps)), m_owner, p_context);
    }
    glm::vec3 Place() const { return m_camera->Owner().Position(); }

    LogCapture m_log;
    SceneObject& m_owner = SceneObject::Create("owner");
};

TEST_F(ActionSystemCameraTest, TheCameraGlidesToAFrameOfTheScene)
{
    AddFrame("forge", {10, 0, 5}, 0);
    AddFrame("tent", {-8, 0, 5}, 7);
    Play(R"(["SetCameraData", "forge", "view"], ["SetCamera", "view", 0.5, "InOutQuad", false])");
    Frames(15);
    EXPECT_GT(Place().x, 1);
    EXPECT_LT(Place().x, 9);
    Frames(30);
    EXPECT_EQ(Place(), glm::vec3(10, 30, -22.5f));
    EXPECT_FLOAT_EQ(m_camera->m_orthographicSize, 10) << "the frame leaves the zoom as it is";

    // The context names the other frame; the zoom is ignored at first.
    const auto context = Value::Of({{"cameraFocus", "tent"}}).AsDictionary();
    Play(R"(["SetCameraDataKey", "cameraFocus", "view"], ["SetCamera", "view", 0.1, "Linear", true])", context);
    Frames(20);
    EXPECT_EQ(Place(), glm::vec3(-8, 30, -22.5f));
    EXPECT_FLOAT_EQ(m_camera->m_orthographicSize, 10);
    // The view stored by the previous script is still in the context. Only the last argument
    // differs, and now the size goes from 10 to 7.
    Play(R"(["SetCamera", "view", 0.1, "Linear", false])", context);
    Frames(60);
    EXPECT_NEAR(m_camera->m_orthographicSize, 7, 0.1f);

    // Neither lookup finds a frame, so view stays unset and SetCamera leaves the camera alone
    // without a message. An entry that is present but gives no camera place, as below, is
    // reported.
    Play(R"(["SetCameraData", "nowhere", "view"], ["SetCameraDataKey", "nothing", "view"], ["SetCamera", "view", 0, "Linear", true])");
    Frames(2);
    EXPECT_EQ(Place(), glm::vec3(-8, 30, -22.5f));
    EXPECT_EQ(m_log.Count("SetCamera"), 0);
    Play(R"(["SetCamera", "@selfPos", 0, "Linear", true])");
    EXPECT_EQ(m_log.Count("SetCamera needs a place for the camera under \"@selfPos\""), 1);
}

TEST_F(ActionSystemCameraTest, ScriptsTakeTheCameraFromThePlayerAndGiveItBack)
{
    for (const bool enable : {false, true})
    {
        Play(fmt::format(R"(["EnableCameraControl", {}])", enable));
        EXPECT_EQ(m_pan->m_disableUserInteraction, !enable);
        EXPECT_EQ(m_zoom->m_disableUserInteraction, !enable);
    }
}

TEST_F(ActionSystemCameraTest, AShakenCameraStandsStraightAgain)
{
    const glm::quat straight = m_camera->Owner().Rotation();
    // 0 means the same rotation. The absolute value is needed because q and -q describe one
    // rotation.
    const auto tilt = [&] { return 1 - std::abs(glm::dot(m_camera->Owner().Rotation(), straight)); };
    Play(R"(["ShakeCamera", 0.3, 8])");
    EXPECT_EQ(m_log.Count("ShakeCamera finds nobody who restores the camera"), 1);
    SceneObject::Create("Host").AddComponent<CoroutineContainer>();
    m_camera->Owner().SetRotation(straight);
    Play(R"(["ShakeCamera", 0.3, 8])");
    float most = 0;
    // A shake swings to and fro, so a single sample might catch the camera upright; the largest
    // tilt of 15 frames counts.
    for (int i = 0; i < 15; ++i)
    {
        Frames(1);
        most = std::max(most, tilt());
    }
    EXPECT_GT(most, 1e-4f);
    Frames(20);
    EXPECT_EQ(m_camera->Owner().Rotation(), straight);
}

TEST_F(ActionSystemCameraTest, APlaneBeforeTheCameraFades)
{
    Play(R"(["FadeCamera", 0.2, "#000000FF", "#00000000"])"); // without a plane nothing happens
    auto& plane = SceneObject::Create("Fade", &m_camera->Owner()).AddComponent<MeshRenderer>();
    // Disabled first, to show that the fade itself switches the plane on.
    plane.SetEnabled(false);
    Play(R"(["FadeCamera", 0.2, "#000000FF", "#00000000"])");
    EXPECT_TRUE(plane.IsEnabled());
    EXPECT_EQ(plane.OwnMaterial().GetColor("_Color"), Color(0, 0, 0, 1));
    Frames(20);
    EXPECT_NEAR(plane.OwnMaterial().GetColor("_Color").a, 0, 0.01f);
    EXPECT_EQ(m_log.Count("FadeCamera"), 0);
}
} // namespace
