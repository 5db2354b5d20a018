// How long a frame of the camp and of each battle map takes with 130 soldiers on it, seen from afar and drawn offscreen.
#include "app/AllTypes.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "session/GlobalDataManager.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <epoxy/gl.h>

namespace
{
// Fills ten rows of 13.
constexpr int kFighters = 130;
// At 1280 by 720 the picture is thus 30 metres high and about 53 wide.
constexpr float kFarthest = 15; ///< half of the picture's height, in metres

void MakeFighter(int p_index)
{
    SceneObject& object = SceneObject::Create("Soldier");
    // The block starts at (-9, -8) with steps of 1.4. The last soldier, 129, has column 12 and row
    // 9, so he stands at (7.8, 4.6).
    object.SetLocalPosition({static_cast<float>(p_index % 13) * 1.4f - 9, 0, static_cast<float>(p_index / 13) * 1.4f - 8});
    object.AddComponent<ModelRenderer>().m_model = Assets::Load<Model>("Soldier");
    Animator& animator = object.AddComponent<Animator>();
    animator.SetController(Assets::Load<AnimatorController>("Soldier"));
    animator.SetBool("isMoving", true);
}

void Picture(benchmark::State& p_state, const char* p_map)
{
    RegisterAllTypes();
    // SDL reads this variable when its video starts, so it must be set before Graphics::Open.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    World world;
    InstallContent(world);
    InstallAnimation(world);
    InstallRender(world);
    SceneObject& settings = SceneObject::Create("Settings");
    settings.AddComponent<GlobalDataManager>().m_globalData = Assets::Load<GlobalData>("GlobalData");
    // The settings are made before the map and must be marked to survive LoadScene. The soldiers
    // are made after it, so they need no mark.
    world.KeepAcrossScenes(settings);
    world.LoadScene(p_map);
    world.Frame(1 / 60.0);
    for (int i = 0; i < kFighters; ++i)
        MakeFighter(i);
    const auto draw = [&]
    {
        // The map's components change the camera in each frame.
        Camera::Main()->m_orthographicSize = kFarthest;
        Camera::Main()->Owner().SetPosition({0, 20, -18});
        world.Frame(1 / 60.0);
        Graphics::Present();
        // Waits until the driver has carried out all drawing. Without it, the time would cover
        // little more than handing over the commands.
        glFinish();
    };
    // The first frame with the soldiers stays outside the measured loop, so one-time work for them
    // isn't counted.
    draw();
    for (auto _ : p_state)
        draw();
    // Taken after the loop, so saving doesn't count either. It shows the last frame drawn, and
    // without the variable nothing is saved.
    if (const char* const picture = std::getenv("BENCH_PICTURE"))
        Graphics::SavePicture(picture);
}
// Real time is used because waiting for the graphics driver takes no processor time of this thread
// and would be missed otherwise.
BENCHMARK_CAPTURE(Picture, meadow, "MapMeadow")->Name("map/meadow")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Picture, ford, "MapFord")->Name("map/ford")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Picture, quarry, "MapQuarry")->Name("map/quarry")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Picture, marsh, "MapMarsh")->Name("map/marsh")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Picture, pass, "MapPass")->Name("map/pass")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Picture, camp, "CampScene")->Name("map/camp")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
