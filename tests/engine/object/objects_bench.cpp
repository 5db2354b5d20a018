/*
 * Measures the running costs of the object layer: frames with many updating components, copying a
 * tree of objects, and frames with many waiting routines. Each benchmark registers Mover first and
 * builds its own World, which the objects then join without being told.
 */
#include "engine/object/Describe.h"
#include "engine/object/World.h"

#include <benchmark/benchmark.h>

namespace
{
class Mover : public Component
{
public:
    float m_speed = 1;
    Ref<SceneObject> m_target;

    void Update() override { _way += m_speed * Clock::Current().DeltaTime(); }
    Routine Tick()
    {
        for (;;)
            co_await NextFrame();
    }

    float _way = 0;

    BOOST_DESCRIBE_CLASS(Mover, (Component), (m_speed, m_target), (), ())
};

void UpdateObjects(benchmark::State& p_state)
{
    RegisterType<Mover>();
    World world;
    for (int i = 0; i < 10000; ++i)
        SceneObject::Create("object").AddComponent<Mover>();
    for (auto _ : p_state)
        world.Frame(0.016);
}
BENCHMARK(UpdateObjects)->Name("objects/update_10000")->Unit(benchmark::kMillisecond);

void CreateTemplate(benchmark::State& p_state)
{
    RegisterType<Mover>();
    World world;
    SceneObject& original = SceneObject::Create("original");
    // All 50 components refer to the root of the tree, so every copy has to redirect 50 links to
    // its own root.
    original.AddComponent<Mover>().m_target = original;
    for (int i = 1; i < 50; ++i)
        SceneObject::Create("child", &original).AddComponent<Mover>().m_target = original;
    for (auto _ : p_state)
    {
        SceneObject& copy = Instantiate(original);
        // Removal is kept out of the measured time. The frame lets the world finish it, so copies
        // do not pile up between rounds.
        p_state.PauseTiming();
        DestroyNow(&copy);
        world.Frame(0.016);
        p_state.ResumeTiming();
    }
}
BENCHMARK(CreateTemplate)->Name("objects/create_template_50")->Unit(benchmark::kMillisecond);

void WaitingRoutines(benchmark::State& p_state)
{
    RegisterType<Mover>();
    World world;
    Mover& host = SceneObject::Create("host").AddComponent<Mover>();
    // Each routine waits for the next frame without end, so every measured frame resumes all 1000.
    for (int i = 0; i < 1000; ++i)
        host.StartRoutine(host.Tick());
    for (auto _ : p_state)
        world.Frame(0.016);
}
BENCHMARK(WaitingRoutines)->Name("routines/frame_1000")->Unit(benchmark::kMillisecond);
} // namespace
