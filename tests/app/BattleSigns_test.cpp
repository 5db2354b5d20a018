// The signs and sounds of a battle: its name, who leads, and who owns the capture points.
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "army/Army.h"
#include "battle/flow/BattleResult.h"
#include "battle/map/Objective.h"
#include "engine/animation/Animator.h"
#include "engine/audio/SoundEngine.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

#include <gmock/gmock.h>

namespace
{
// Checks what the player sees and hears of a battle by reading the live scene and the captured
// sounds. A test starts an attack or a practice, waits in LookAtTheMap for the scene, and calls
// Fight if it needs a running battle. TakePoint then sets owners directly, without waiting for
// units to win them, and the test reads the plate, the crystals or the sounds.
class BattleSignsTest : public GameFixture
{
protected:
    BattleSignsTest()
    {
        InstallEverything();
        const auto player = NewPlayer::Create("Ann");
        // An ASSERT can't be used in a constructor, so a failure here is reported and the test
        // still goes on.
        EXPECT_TRUE(ReachCamp());
    }
    void LookAtTheMap()
    {
        FinishLoading();
        Live(2);
    }
    void Fight()
    {
        BattleSystem::ForceStartBattle();
        // Steps until the battle runs, but returns after 100 frames even if it doesn't.
        for (int i = 0; i < 100 && BattleSystem::Status() != BattleStatus::InBattle; ++i)
            Frame();
    }
    void TakePoint(int p_index, ObjectiveOwner p_owner = ObjectiveOwner::PlayerActive)
    {
        // The index is a place in the list, not the point's m_id, and must be below the list's
        // size. The 0.2 s that follow let signs and sounds catch up.
        Objective::m_allObjectives[static_cast<std::size_t>(p_index)]->SetOwner(p_owner, false);
        Live(0.2);
    }

    static SceneObject& Part(const std::string& p_path) { return *BattleSystem::Instance()->Owner().Find("Top/Battle/" + p_path); }
    static std::string Name() { return Part("Name").GetComponent<Text>()->m_text; }
    /// The names of the pictures of attacker, defender and flag; empty for hidden ones.
    static std::vector<std::string> Pictures()
    {
        std::vector<std::string> names;
        for (const char* const part : {"Attacker", "Defender", "Flag"})
        {
            const SceneObject& object = Part(part);
            // A hidden part keeps its place as an empty string, so the list has three entries in a
            // fixed order.
            names.push_back(object.IsActive() ? object.GetComponent<Image>()->m_sprite->m_assetName : "");
        }
        return names;
    }
    /// The animator state of a capture point's crystal.
    static std::string Crystal(int p_index)
    {
        return Objective::m_allObjectives[static_cast<std::size_t>(p_index)]->Owner().GetComponentInChildren<Animator>()->CurrentState();
    }
};

TEST_F(BattleSignsTest, ThePlateNamesTheBattleAndBreaksTheShieldOfTheSideThatLosesTheLead)
{
    AttackStage("stage.mill");
    LookAtTheMap();
    EXPECT_EQ(Name(), "The mill");
    EXPECT_FALSE(BattleSystem::Instance()->Owner().Find("MapInfo")->IsActive()) << "it would say the same";
    EXPECT_THAT(Pictures(), testing::ElementsAre("world/shield_own", "world/shield_enemy", "battle/flag_skull"));
    Fight();
    TakePoint(0);
    EXPECT_THAT(Pictures(), testing::ElementsAre("world/shield_own", "world/shield_enemy", "battle/flag_skull")) << "the defender leads";
    TakePoint(1);
    TakePoint(2);
    EXPECT_THAT(Pictures(), testing::ElementsAre("world/shield_own", "world/shield_enemy_broken", "battle/flag_skull"));
    // The attacker drops from three points to point 0 alone. He also held one point at the second
    // check, but his shield was whole then: it breaks only now, because he had the lead and lost
    // it.
    TakePoint(1, ObjectiveOwner::PlayerPassive);
    TakePoint(2, ObjectiveOwner::PlayerPassive);
    EXPECT_THAT(Pictures(), testing::ElementsAre("world/shield_own_broken", "world/shield_enemy", "battle/flag_skull"));
}

TEST_F(BattleSignsTest, APracticeIsCalledByItsLandAndHasNoFlag)
{
    const auto plan = std::make_shared<Army>(Session::FindMap("MapMeadow"));
    plan->AddSquad(TeamPlayer::Passive, 0)->SelectHero(Session::FindUnit("unit.dwarf.name"), false);
    Session::SetPassiveArmyCurrentlyEdited(plan);
    Session::StartPractice();
    LookAtTheMap();
    EXPECT_EQ(Name(), "Bell Meadow");
    EXPECT_THAT(Pictures(), testing::ElementsAre("world/shield_own", "world/shield_rival", ""));
}

TEST_F(BattleSignsTest, ACrystalLeapsWhenItsPointIsTakenAndGlowsForTheWinner)
{
    AttackStage("stage.mill");
    LookAtTheMap();
    Fight();
    EXPECT_EQ(Crystal(0), "Rest") << "its first owner has not taken it";
    TakePoint(0);
    EXPECT_EQ(Crystal(0), "Taken");
    EXPECT_EQ(Crystal(1), "Rest");
    Live(2);
    EXPECT_EQ(Crystal(0), "Rest");
    for (int i = 1; i < static_cast<int>(Objective::m_allObjectives.size()); ++i)
        TakePoint(i);
    // One point goes to the loser, so that both cases show at the end. The check comes 1.1 s after
    // this capture, while the crystal still leaps; above, 2.2 s were enough for it to rest.
    TakePoint(0, ObjectiveOwner::PlayerPassive);
    BattleSystem::EndBattle(std::make_shared<BattleResult>(BattleType::Campaign, BattleStatus::ActiveWin, 3, 4, false), true, false, 1);
    Live(0.9);
    EXPECT_EQ(Crystal(0), "Taken");
    EXPECT_EQ(Crystal(1), "Glow");
}

TEST_F(BattleSignsTest, TheLandingAndTakenAndLostPointsHaveTheirOwnSounds)
{
    AttackStage("stage.mill");
    LookAtTheMap();
    SoundCapture sounds;
    // Counts over everything captured so far, so the numbers add up through the test and a sound
    // that stays silent leaves its count unchanged.
    const auto count = [&](const char* p_event) { return std::ranges::count(sounds.Events(), p_event); };
    Fight();
    EXPECT_EQ(count("Hero_Epic"), 1);
    TakePoint(0);
    EXPECT_EQ(count("Action_PointTaken"), 1);
    EXPECT_EQ(count("Action_PointLost"), 0);
    TakePoint(0, ObjectiveOwner::PlayerPassive);
    EXPECT_EQ(count("Action_PointTaken"), 1);
    EXPECT_EQ(count("Action_PointLost"), 1);

    TakePoint(0);
    TakePoint(1);
    BattleSystem::EndBattle(std::make_shared<BattleResult>(BattleType::Campaign, BattleStatus::ActiveWin, 2, 4, false), true, false, 1);
    Quorvel::NotificationCenter::Notify(nullptr, "GiveUp");
    Live(0.2);
    // Shows that the attacker's two points are really gone. Without this, the unchanged count
    // below could just mean that he had lost nothing.
    EXPECT_EQ(Objective::NbObjective(ObjectiveOwner::PlayerActive), 0);
    EXPECT_EQ(count("Action_PointLost"), 1) << "he hears his defeat, and not each point";
}
} // namespace
