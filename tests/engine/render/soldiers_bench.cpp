// How long a frame with an army takes, drawn to its last pixel. Run with SDL_VIDEODRIVER=offscreen for the software driver.
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ModelRenderer.h"
#include "engine/render/Palette.h"
#include "engine/render/RenderSetup.h"

#include <benchmark/benchmark.h>
#include <cmath>
#include <epoxy/gl.h>

namespace
{
constexpr int kSoldiers = 300;

void MakeCamera()
{
    SceneObject& object = SceneObject::Create("Camera");
    // Looking down at 47.5 degrees from a height of 30 meets the ground 30 / tan(47.5°) = 27.5
    // further on, so the origin is in the middle of the picture.
    object.SetLocalPosition({0, 30, -27.5f});
    object.SetLocalEuler({47.5f, 0, 0});
    Camera& camera = object.AddComponent<Camera>();
    camera.m_orthographic = true;
    // Half the height of the view: 24 metres high and, at 1280x720, about 42.7 wide, which holds
    // the whole army.
    camera.m_orthographicSize = 12;
}

void MakeGround()
{
    auto mesh = std::make_shared<Mesh>();
    mesh->SetPoints({{-40, 0, -40}, {-40, 0, 40}, {40, 0, 40}, {40, 0, -40}});
    // One colour for each of the four points.
    mesh->SetColors(std::vector(4, Palette::Get("grass")));
    mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    SceneObject::Create("Ground").AddComponent<MeshRenderer>().m_mesh = mesh;
}

ModelRenderer& MakeSoldier(int p_index)
{
    SceneObject& object = SceneObject::Create("Soldier");
    // Rows of 25: x runs from -18 to 18, and the twelve rows of 300 soldiers from z = -10 to 9.8.
    object.SetLocalPosition({static_cast<float>(p_index % 25) * 1.5f - 18, 0, static_cast<float>(p_index / 25) * 1.8f - 10});
    ModelRenderer& renderer = object.AddComponent<ModelRenderer>();
    renderer.m_model = Assets::Load<Model>("Soldier");
    // Each soldier gets a material of its own here, so the armies' colours don't overwrite each
    // other.
    renderer.OwnMaterial().SetColor("_ArmyColor", Palette::Get(p_index % 2 ? "own" : "enemy"));
    return renderer;
}

// Swings the legs against each other by up to 35 degrees, and the right arm by only 10.5. The
// model must have these four parts, as FindPart gives -1 for an unknown name.
void Walk(ModelRenderer& p_soldier, float p_time)
{
    const float swing = std::sin(p_time * 8) * 35;
    for (const auto& [part, angle] : {std::pair("legLeft", swing), {"legRight", -swing}, {"armLeft", -swing}, {"armRight", swing * 0.3f}})
        p_soldier.m_pose[static_cast<std::size_t>(p_soldier.FindPart(part))].m_rotation = FromEuler({angle, 0, 0});
}

void Soldiers(benchmark::State& p_state)
{
    RegisterRenderTypes();
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    World world;
    InstallRender(world);
    MakeCamera();
    MakeGround();
    std::vector<Ref<ModelRenderer>> soldiers;
    for (int i = 0; i < kSoldiers; ++i)
        soldiers.emplace_back(MakeSoldier(i));
    float time = 0;
    for (auto _ : p_state)
    {
        // A fixed step instead of the real time gives each run the same poses, however slow the
        // machine is.
        time += 1 / 60.0f;
        for (const auto& soldier : soldiers)
            Walk(*soldier, time);
        world.Frame(1 / 60.0);
        Graphics::Present();
        // OpenGL may return before the work is done. Waiting here puts the drawing itself into the
        // measured time.
        glFinish();
    }
}
BENCHMARK(Soldiers)->Name("window/soldiers_300")->Unit(benchmark::kMillisecond);
} // namespace
