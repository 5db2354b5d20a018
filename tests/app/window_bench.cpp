// How long a frame takes with an army behind the interface and a popup, drawn to its last pixel, on the offscreen software driver.
#include "app/AllTypes.h"
#include "app/Game.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Palette.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/Ground.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "engine/ui/UiSetup.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <epoxy/gl.h>

namespace
{
constexpr int kSoldiers = 300;

// The view is tilted by 47.5 degrees from a height of 30, and 30 / tan(47.5°) is about 27.5, so
// its axis meets the ground near the origin, in the middle of the army.
void MakeCamera()
{
    SceneObject& object = SceneObject::Create("Camera");
    object.SetLocalPosition({0, 30, -27.5f});
    object.SetLocalEuler({47.5f, 0, 0});
    Camera& camera = object.AddComponent<Camera>();
    camera.m_orthographic = true;
    camera.m_orthographicSize = 12;
}

void MakeSoldier(int p_index)
{
    SceneObject& object = SceneObject::Create("Soldier");
    // Rows of 25, with x from -18 to 18. The 300 soldiers fill 12 rows, with z from -10 to 9.8.
    // Soldier 26 stands in the second column of the second row, at x -16.5 and z -8.2.
    object.SetLocalPosition({static_cast<float>(p_index % 25) * 1.5f - 18, 0, static_cast<float>(p_index / 25) * 1.8f - 10});
    ModelRenderer& renderer = object.AddComponent<ModelRenderer>();
    renderer.m_model = Assets::Load<Model>("Soldier");
    // As a row has an odd number of places, the two colours alternate along the columns too.
    renderer.OwnMaterial().SetColor("_ArmyColor", Palette::Get(p_index % 2 ? "own" : "enemy"));
    Animator& animator = object.AddComponent<Animator>();
    animator.SetController(Assets::Load<AnimatorController>("Soldier"));
    animator.SetBool("isMoving", true);
}

/// The army walks on while the player reads: nothing behind the popup is blurred or frozen.
void SoldiersUnderWindow(benchmark::State& p_state)
{
    RegisterAllTypes();
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    World world;
    InstallContent(world);
    InstallUi(world);
    InstallAnimation(world);
    InstallRender(world);
    MakeCamera();
    SceneObject::Create("Ground").AddComponent<Ground>();
    for (int i = 0; i < kSoldiers; ++i)
        MakeSoldier(i);
    Instantiate(*Assets::LoadTemplate("gallery/Interface"));
    Instantiate(*Assets::LoadTemplate("UIPopupConfirm"));
    world.Frame(1 / 60.0); // builds the meshes and letters
    for (auto _ : p_state)
    {
        // The step is fixed, so the animations advance equally in each iteration, however long the
        // drawing takes.
        world.Frame(1 / 60.0);
        Graphics::Present();
        glFinish();
    }
}
// Real time also counts waiting and the work of other threads, which the CPU time of the main
// thread would leave out.
BENCHMARK(SoldiersUnderWindow)->Name("window/soldiers_300")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
