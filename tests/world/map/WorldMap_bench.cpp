// How long the world map takes to open, and how long a frame takes while a finger pans over it or a window covers it, on the offscreen
// software driver.
#include "world/map/WorldMapVisit.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

namespace
{
// Borrows the fixture of the tests for use outside of them: each benchmark opens the window first,
// then creates a visit as a local object and drives it by hand. The visit needs the window, so
// this order must stay.
class MapBenchmark : private WorldMapVisit
{
public:
    static void Open(benchmark::State& p_state)
    {
        if (!OpenWindow(p_state))
            return;
        MapBenchmark visit;
        visit.ShowMap(kStage);
        visit.Draw();
        for (auto _ : p_state)
        {
            // Closing the map and drawing the camp are not measured. What counts is the opening
            // together with the first frame that shows it.
            p_state.PauseTiming();
            OpenWorldmap::DisplayWorldMap(false);
            visit.Draw();
            p_state.ResumeTiming();
            OpenWorldmap::DisplayWorldMap(true);
            visit.Draw();
        }
    }
    static void Pan(benchmark::State& p_state)
    {
        if (!OpenWindow(p_state))
            return;
        MapBenchmark visit;
        visit.ShowMap(kStage);
        visit.TurnWheel(-1);
        // Lets the map come to rest for 100 frames, about 1.7 seconds, before the time is taken.
        for (int i = 0; i < 100; ++i)
            visit.Draw();
        glm::vec2 finger(300, 300), way(9, 4);
        Input::Feed({Input::Event::Kind::TouchDown, 1, finger, 0, {}});
        for (auto _ : p_state)
        {
            // The finger turns back at the edges so that it can pan for any number of frames. From
            // 300 it gets to 903 after 67 steps of 9, turns, and is at 894 with the next step, so
            // it doesn't turn twice.
            if (finger.x > 900 || finger.x < 200)
                way = -way;
            finger += way;
            Input::Feed({Input::Event::Kind::TouchMove, 1, finger, 0, {}});
            visit.Draw();
        }
        // The last frame can be saved to see what was measured.
        if (const char* const picture = std::getenv("BENCH_PICTURE"))
            Graphics::SavePicture(picture);
    }
    /// Frames while a window covers the map.
    static void Rest(benchmark::State& p_state)
    {
        if (!OpenWindow(p_state))
            return;
        MapBenchmark visit;
        visit.ShowMap(kStage);
        visit.Live(5);
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("popups/settings/UIPopupSettings"), BlurMode::Normal, false, true);
        // Unlike Draw, this leaves it to DrawWhenChanged whether there is anything to draw, which
        // is what the benchmark is about.
        const auto pass = [&]
        {
            visit.m_world->Frame(1 / 60.0);
            Graphics::DrawWhenChanged();
            glFinish();
        };
        // One second of frames passes unmeasured while the window opens.
        for (int i = 0; i < 60; ++i)
            pass();
        for (auto _ : p_state)
            pass();
    }

private:
    static constexpr int kStage = 3; ///< most of the clouds are there, and some markers

    static bool OpenWindow(benchmark::State& p_state)
    {
        // SDL reads this variable when its video part starts, so it must be set before the window
        // is opened.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        const bool isOpen = Graphics::Open("Benchmark", 1280, 720);
        // The caller has to return when this gives false; the benchmark is then reported as
        // skipped with this text.
        if (!isOpen)
            p_state.SkipWithError("no graphics driver");
        return isOpen;
    }
    // GoogleTest leaves this function pure virtual. Without a body no visit could be created as a
    // local object.
    void TestBody() override {}
    void Draw()
    {
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        // Waits until the driver has finished drawing. Otherwise the time would cover little more
        // than handing over the commands.
        glFinish();
    }
};
// Real time is used because a software driver may draw in threads of its own, which the processor
// time of the main thread would not include.
BENCHMARK(MapBenchmark::Open)->Name("world/open")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(MapBenchmark::Rest)->Name("world/window")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(MapBenchmark::Pan)->Name("world/pan")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
