/*
 * Tests what the fixed step does across buildings: it works out the training times of the squads
 * and keeps one running upgrade in m_buildingUpgrading. The fixture adds a hero who can lead ten
 * archers; the tests run a step and read the squads or that static pointer.
 */
#include "base/TimerBuildingSystem.h"

#include "base/BaseFixture.h"

namespace
{
class TimerBuildingSystemTest : public BaseFixture
{
protected:
    TimerBuildingSystemTest() { m_data->m_units.push_back(m_giant); }

    std::shared_ptr<Squad> ArcherSquad(int p_index, int p_archers)
    {
        return AddSquad(m_user->ActiveArmy(), p_index, m_giant, m_archer, p_archers);
    }
    const Unit m_giant = MakeUnit("giant", 9, {{"archer", 10}});
};

TEST_F(TimerBuildingSystemTest, SquadsKnowWhenTheCampHasFilledThem)
{
    m_data->m_campDataBase->m_unitCamps[1]->m_evolutions[0]->m_maxPopulation = 20;
    // Six archers are there and the seventh is due in 12 of its 30 seconds, so 18 are done. The
    // squads are added in reverse order to show that the index decides which one gets that
    // progress.
    m_user->UnitRoster()->SetStock(m_archer, 6, kNow + 12);
    const auto second = ArcherSquad(1, 2);
    const auto first = ArcherSquad(0, 4);
    const auto foreign = AddSquad(m_user->ActiveArmy(), 2, m_dwarf, m_stranger, 2);
    foreign->m_time = 7;

    StepAt(0);
    EXPECT_EQ(first->m_timeMax, 300);
    // The time counts what is already trained: 4 * 30 + 18 = 138 out of 10 * 30 = 300. The second
    // squad adds 2 * 30, which gives the 198 below.
    EXPECT_NEAR(first->m_time, 138, 0.1) << "four archers, and 18 of 30 seconds of the next";
    EXPECT_EQ(second->m_timeMax, 300);
    EXPECT_EQ(second->m_time, 60);
    EXPECT_EQ(second->m_timeMaxCumulated, 600);
    EXPECT_NEAR(second->m_timeCumulated, 198, 0.1);
    EXPECT_EQ(foreign->m_time, 7) << "no camp trains them";
}

TEST_F(TimerBuildingSystemTest, ASquadWithoutHeroLeavesTheTroopsToTheOthers)
{
    ArcherSquad(0, 0)->m_hero = nullptr;
    const auto full = ArcherSquad(1, 6);
    StepAt(0);
    EXPECT_EQ(m_user->ActiveArmy()->m_squads[0]->m_timeMax, 0);
    EXPECT_EQ(full->m_timeMax, 180) << "the camp has six places";
}

TEST_F(TimerBuildingSystemTest, OneOfSeveralUpgradesHoldsThePlace)
{
    m_user->m_camps[0]->BuildNextLevel();
    m_user->m_mines[0]->BuildNextLevel();
    m_user->m_storages[1]->BuildNextLevel();
    StepAt(1);
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, m_user->m_mines[0]);

    PathManager::SetPersistentDataPath("");
    TimerBuildingSystem::m_buildingUpgrading = nullptr;
    // An upgrade takes 60 seconds, so the mine would be finished by this step if the files were
    // reachable.
    StepAt(100);
    EXPECT_TRUE(m_user->m_mines[0]->InConstruction()) << "nothing happens until the local files are reachable";
}
} // namespace
