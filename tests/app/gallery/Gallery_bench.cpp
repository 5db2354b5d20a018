// A frame while the recorded finger scrolls the gallery's lists, drawn to its last pixel on the offscreen software driver.
#include "app/AllTypes.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/input/InputRecording.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"
#include "engine/ui/UiSetup.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <cstdlib>
#include <epoxy/gl.h>

namespace
{
// Plays a recorded finger over the gallery's interface and times each frame from the input to the
// finished picture. The parts of the engine are installed in the world before the interface is
// created. The recording runs on the world's unscaled clock, and when it is over it is read again
// and start moves to the present, so that its times begin at zero once more. The slowest frame is
// reported beside the benchmark's own result.
void Finger(benchmark::State& p_state)
{
    RegisterAllTypes();
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    if (!Graphics::Open("Benchmark", 1280, 720))
        return p_state.SkipWithError("no graphics driver");
    World world;
    Input::Reset();
    InstallContent(world);
    InstallInput(world);
    InstallUi(world);
    InstallRender(world);
    Instantiate(*Assets::LoadTemplate("gallery/Interface"));
    InputRecording finger;
    finger.Read("tests/app/gallery/ScrollLists.txt");
    double start = 0, longest = 0;
    for (auto _ : p_state)
    {
        const auto before = std::chrono::steady_clock::now();
        if (finger.IsOver())
        {
            finger = {};
            finger.Read("tests/app/gallery/ScrollLists.txt");
            start = world.GetClock().UnscaledTime();
        }
        finger.Play(world.GetClock().UnscaledTime() - start);
        // The step is fixed however long the drawing takes, so 940 iterations cover about 15.7 s
        // of the world's time.
        world.Frame(1 / 60.0);
        Graphics::Present();
        glFinish();
        if (world.GetClock().UnscaledTime() > 1) // the first frames build letters and pictures
            longest = std::max(longest, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count());
    }
    p_state.counters["longest_ms"] = longest;
}
// Enough frames for the whole recording.
BENCHMARK(Finger)->Name("lists/recorded_finger")->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(940);
} // namespace
