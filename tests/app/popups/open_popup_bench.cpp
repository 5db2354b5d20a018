// How long a tap waits for its window, from reading the template to the last pixel. Opens many windows once; the slowest one counts.
#include "app/popups/CampVisit.h"
#include "app/popups/PopupExamples.h"
#include "engine/render/Graphics.h"

#include <benchmark/benchmark.h>
#include <chrono>
#include <epoxy/gl.h>

namespace
{
// Opens each example window in turn and reports the slowest opening as the benchmark's one result.
// Deriving from the test fixture lends it the camp's world and popups, and Measure builds the
// object itself, outside the test runner. For each example, TimeOf draws, starts the clock, opens,
// draws again and then closes the window with the clock stopped.
class Visit : private CampVisit
{
public:
    static void Measure(benchmark::State& p_state)
    {
        // SDL reads this variable when its video starts, so it has to be set before
        // Graphics::Open.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Graphics::Open("Benchmark", 1280, 720))
            return p_state.SkipWithError("no graphics driver");
        Visit visit;
        for (auto _ : p_state)
        {
            double slowest = 0;
            for (const auto& example : PopupExamples::All())
                if (const double time = visit.TimeOf(example); time > slowest)
                {
                    slowest = time;
                    p_state.SetLabel(example.m_name);
                }
            p_state.SetIterationTime(slowest);
        }
    }

private:
    // Pure virtual in gtest's Test; without a body, no Visit could be built.
    void TestBody() override {}

    double TimeOf(const PopupExamples::Example& p_example)
    {
        // Work left over from the window before is done here and not charged to this one.
        DrawFrame();
        const auto start = std::chrono::steady_clock::now();
        p_example.m_open();
        DrawFrame();
        const double time = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
        PopupSystem::CloseAllPopups();
        Live(0.5);
        return time;
    }
    void DrawFrame()
    {
        // A frame steps the world, draws it and waits in glFinish until the GPU is done; otherwise
        // the clock would stop while drawing is still queued.
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        glFinish();
    }
};
BENCHMARK(Visit::Measure)->Name("camp/open_popup")->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);
} // namespace
