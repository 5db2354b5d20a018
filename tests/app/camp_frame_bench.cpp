// How long a frame takes when the whole camp is built and sixty units stroll about, on the offscreen software driver.
#include "app/popups/CampVisit.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/spot/CampSpot.h"
#include "base/spot/SpotCollection.h"
#include "base/view/MineDisplay.h"
#include "base/view/StorageDisplay.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "engine/render/Graphics.h"
#include "session/GlobalDataManager.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

namespace
{
// Times frames of a crowded camp by using the CampVisit fixture outside of a test run. Measure
// opens the window first and then creates the camp, whose constructor fills it with buildings and
// units and lets it run for a while, so that only the frames in the benchmark's loop are timed.
// The constructor also collects the places between which DrawFrame keeps the units walking.
constexpr std::size_t kStrollers = 60;
constexpr int kHighestLevel = 10;

class FullCamp : private CampVisit
{
public:
    static void Measure(benchmark::State& p_state)
    {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Graphics::Open("Benchmark", 1280, 720))
            return p_state.SkipWithError("no graphics driver");
        FullCamp camp;
        for (auto _ : p_state)
            camp.DrawFrame();
        if (const char* const picture = std::getenv("BENCH_PICTURE"))
            Graphics::SavePicture(picture);
    }

private:
    FullCamp()
    {
        Build();
        const auto& troops = Session::AllUnits();
        // The condition looks at the units that exist, so those the camp brought itself count
        // toward the sixty. The index only goes around the list of troops.
        for (std::size_t i = 0; Unit::m_allUnits.size() < kStrollers; ++i)
            Unit::Create(troops[i % troops.size()], {0, 0, -3}, TeamPlayer::Active, false, false);
        for (const auto& unit : Unit::m_allUnits)
            SpotCollection::ReleaseSpot(unit);
        for (const auto& spot : m_world->FindComponents<CampSpot>())
            m_places.push_back(spot->Owner().Position());
        // At 1/60 s a frame these are five seconds of the game before the measurement starts.
        for (int i = 0; i < 300; ++i)
            DrawFrame();
    }
    void TestBody() override {}

    void Build()
    {
        User& player = *Session::UserCurrent();
        player.m_camps.clear();
        for (const auto& kind : GlobalDataManager::Data().m_campDataBase->m_unitCamps)
            player.m_camps.push_back(std::make_shared<Camp>(kind->m_nameKey, kHighestLevel, -1));
        player.m_mines.clear();
        for (const auto& place : m_world->FindComponents<MineDisplay>())
            player.m_mines.push_back(std::make_shared<Mine>(place->m_currencyType, place->m_index, kHighestLevel, -1, -1, ""));
        player.m_storages.clear();
        for (const auto& place : m_world->FindComponents<StorageDisplay>())
            player.m_storages.push_back(std::make_shared<Storage>(place->m_currencyType, place->m_index, kHighestLevel, -1));
        // Published last, so that whoever answers the login finds the new camps, mines and
        // storages.
        NotificationSystem::Publish(UserLoginEvent());
    }
    void DrawFrame()
    {
        // A unit without a direction counts as arrived too, which gets the newly created ones
        // going. The counter runs on across units and frames, so units sent off one after the
        // other get different places.
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_move->DestinationReached || unit->m_move->MoveDirection() == glm::vec3(0))
                unit->m_move->SetPath({m_places[++m_next % m_places.size()]});
        m_world->Frame(1 / 60.0);
        Graphics::DrawFrame();
        // Waits until the picture is drawn; otherwise the time would only cover handing over the
        // commands.
        glFinish();
    }

    std::vector<glm::vec3> m_places;
    std::size_t m_next = 0;
};
BENCHMARK(FullCamp::Measure)->Name("camp/frame")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
