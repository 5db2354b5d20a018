// How long a frame of a busy battle takes until its last pixel is drawn, without a window: 200 animated soldiers, with and without 100
// effects that start again every second. 16.7 ms are 60 frames a second.
#include "app/AllTypes.h"
#include "core/pool/PoolSystem.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Palette.h"
#include "engine/render/RenderSetup.h"
#include "engine/render/renderer/Ground.h"
#include "engine/render/renderer/ModelRenderer.h"

#include <array>
#include <benchmark/benchmark.h>
#include <cstdlib>
#include <epoxy/gl.h>

namespace
{
constexpr int kEffectSoldiers = 200, kEffects = 100, kPeriod = 60; ///< kPeriod is in frames

constexpr std::array kNames = {"fx/Blow", "fx/Explosion", "fx/Healing", "fx/Ice",     "fx/Poison", "fx/Dust",
                               "fx/Blow", "fx/Splash",    "fx/Coins",   "fx/LevelUp", "fx/Shield", "fx/Teleport"};

/// The place with this number in a grid over the picture.
glm::vec3 PlaceOf(int p_index, int p_columns, const glm::vec2& p_distance)
{
    // The remainder gives the column and the whole division the row. Soldier 25 in 20 columns
    // stands in column 5 of row 1, at x = 5 * 1.9 - 18 = -8.5 and z = 2.6 - 11 = -8.4.
    return {static_cast<float>(p_index % p_columns) * p_distance.x - 18, 0, static_cast<float>(p_index / p_columns) * p_distance.y - 11};
}

void MakeEffectCamera()
{
    SceneObject& object = SceneObject::Create("Camera");
    object.SetLocalPosition({0, 30, -27.5f});
    object.SetLocalEuler({47.5f, 0, 0});
    Camera& camera = object.AddComponent<Camera>();
    camera.m_orthographic = true;
    camera.m_orthographicSize = 12;
}

void MakeEffectSoldier(int p_index)
{
    SceneObject& object = SceneObject::Create("Soldier");
    object.SetLocalPosition(PlaceOf(p_index, 20, {1.9f, 2.6f}));
    ModelRenderer& renderer = object.AddComponent<ModelRenderer>();
    renderer.m_model = Assets::Load<Model>("Soldier");
    renderer.OwnMaterial().SetColor("_ArmyColor", Palette::Get(p_index % 2 ? "own" : "enemy"));
    Animator& animator = object.AddComponent<Animator>();
    animator.SetController(Assets::Load<AnimatorController>("Soldier"));
    animator.SetBool("isMoving", true);
}

class Effects
{
public:
    /// Restarts the effects that are due in this frame.
    void Show(int p_frame)
    {
        for (int i = 0; i < kEffects; ++i)
        {
            // Spreads the starts over the period, as 7 and 60 have no common factor: effect 1 is
            // due at frame 53, effect 2 at frame 46. The first 60 effects take one frame each and
            // the other 40 share some of these, so a frame starts one or two effects and never all
            // at once.
            if ((p_frame + i * 7) % kPeriod != 0)
                continue;
            Ref<SceneObject>& effect = _effects[static_cast<std::size_t>(i)];
            // The place is still empty when an effect has its first turn. Later the old one goes
            // back before the new one is taken, so the pool can hand it out again.
            if (effect)
                PoolSystem::Despawn(effect.Get());
            effect = PoolSystem::Spawn(*Assets::LoadTemplate(kNames[static_cast<std::size_t>(i) % kNames.size()]));
            effect->SetPosition(PlaceOf(i, 13, {3, 3.2f}));
        }
    }

private:
    std::array<Ref<SceneObject>, kEffects> _effects;
};

void Battle(benchmark::State& p_state)
{
    RegisterAllTypes();
    // Must be set before the window is opened, since SDL reads it when it starts its video part.
    // The 1 replaces a value that is already there.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    World world;
    InstallContent(world);
    InstallAnimation(world);
    InstallRender(world);
    MakeEffectCamera();
    SceneObject::Create("Ground").AddComponent<Ground>();
    for (int i = 0; i < kEffectSoldiers; ++i)
        MakeEffectSoldier(i);
    Effects effects;
    int frame = 0;
    const auto draw = [&]
    {
        // The argument of the benchmark, 1 with effects and 0 without. All else is the same in
        // both, so the difference of the two times is the cost of the effects.
        if (p_state.range(0))
            effects.Show(frame);
        ++frame;
        world.Frame(1 / 60.0);
        Graphics::Present();
        // Waits until the driver has carried out all commands. Without it the time could end while
        // drawing is still queued.
        glFinish();
    };
    // Two periods, so each effect has started twice and the second round has already gone through
    // despawning. The frame number runs on into the measured loop, which keeps the starts evenly
    // spread.
    while (frame < kPeriod * 2) // until all effects have appeared, and the pools are full
        draw();
    for (auto _ : p_state)
        draw();
    // Comes after the measured loop, so saving the picture does not count.
    if (const char* const picture = std::getenv("BENCH_PICTURE"))
        Graphics::SavePicture(picture);
}
BENCHMARK(Battle)->Name("map/effects_100")->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(Battle)->Name("map/effects_none")->Arg(0)->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
