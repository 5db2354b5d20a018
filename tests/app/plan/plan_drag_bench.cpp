// How long a frame takes while a banner is dragged over a full plan: all squads with their paths, waypoints and tokens, on the offscreen
// software driver.
#include "app/plan/PlanVisit.h"
#include "battle/group/SquadGroup.h"
#include "engine/render/Graphics.h"
#include "plan/edit/GroupEdition.h"

#include <benchmark/benchmark.h>
#include <cmath>
#include <epoxy/gl.h>

namespace
{
constexpr const char* kBenchMap = "Map/MapMeadow";
constexpr int kDefenders = 6;

// The constructor builds the plan and puts the finger down on a banner, so the timed loop contains
// nothing but the dragging. As the fixture is a test, TestBody has to be defined, though it does
// nothing here.
class FullPlan : private PlanVisit
{
public:
    static void Measure(benchmark::State& p_state)
    {
        // Has to be set before Graphics::Open starts the driver. The 1 replaces a value that the
        // environment already has.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Graphics::Open("Benchmark", 1280, 720))
            return p_state.SkipWithError("no graphics driver");
        FullPlan plan;
        for (auto _ : p_state)
            plan.DragOn();
        if (const char* const picture = std::getenv("BENCH_PICTURE"))
            Graphics::SavePicture(picture);
    }

private:
    FullPlan()
    {
        Session::UserCurrent()->m_plans.clear(); // the meadow already has a plan
        const auto plan = AddPlan(kBenchMap, kDefenders);
        for (const auto& squad : plan->m_squads)
        {
            // The six indexes 0 to 5 give the columns -3 to 2, so the first orders stand from x =
            // -10.5 to 7.
            const auto column = static_cast<float>(squad->m_index - kDefenders / 2);
            squad->SetOrder({3.5f * column, 0, -9}, false);
            squad->SetOrder({3.5f * column + 2, 0, 1}, true);
        }
        OpenPlan(kBenchMap);
        const auto group = SquadGroup::Find(TeamPlayer::Passive, 0);
        m_held = group->m_groupEdition->OrderObject->Position() + glm::vec3(0, 1, 0);
        Hold(m_held);
    }
    void TestBody() override {}

    void DragOn()
    {
        m_angle += 0.05f;
        // A circle of radius 4 that begins at the held point, as the offset is zero at angle 0. At
        // 0.05 per frame, one round takes about 126 frames.
        const glm::vec3 place = m_held + glm::vec3(4 * std::sin(m_angle), 0, 4 - 4 * std::cos(m_angle));
        Input::Feed({Input::Event::Kind::TouchMove, 1, ScreenPoint(place), 0, {}});
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        // Waits until the drawing is done, so that its cost counts in the measured time.
        glFinish();
    }

    glm::vec3 m_held{0};
    float m_angle = 0;
};
BENCHMARK(FullPlan::Measure)->Name("plan/drag")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
