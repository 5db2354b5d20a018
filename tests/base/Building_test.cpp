/*
 * Tests how camps, mines and storages start, finish, speed up and cancel an upgrade, and when they
 * refuse one. Where time matters, a test moves the clock with StepAt, whose fixed step lets
 * TimerBuildingSystem finish what is due. The acceleration test goes through the batch of
 * RequestManager instead and waits for the server's answer. A Witness hears the events of an
 * upgrade and records the state its building had at that moment.
 */
#include "base/Building.h"

#include "base/BaseFixture.h"

namespace
{
/// Writes down the events of an upgrade, with the building's state.
class Witness : public Object,
                public Hears<Witness, CampUpgradeEvent, BuildingUpgradeEndEvent>
{
public:
    static std::shared_ptr<Witness> Make(const std::shared_ptr<Building>& p_building)
    {
        auto witness = std::make_shared<Witness>();
        witness->m_building = p_building;
        // The building is set before subscribing because both handlers dereference it through
        // Note.
        NotificationSystem::Subscribe(witness.get());
        return witness;
    }
    void HandleEvent(const CampUpgradeEvent& p_event) { Note(p_event.m_animated ? "camp, animated" : "camp"); }
    void HandleEvent(const BuildingUpgradeEndEvent&) { Note("end"); }
    void Note(const std::string& p_event)
    {
        m_notes.push_back(p_event + " at level " + std::to_string(BaseFixture::LevelOf(*m_building)) +
                          (m_building->InConstruction() ? " in construction" : ""));
    }
    std::shared_ptr<Building> m_building;
    std::vector<std::string> m_notes;
};

class BuildingTest : public BaseFixture
{
protected:
    const std::shared_ptr<Camp> m_camp = m_user->m_camps[0];
    // Declared after m_camp, since members are initialised in the order of declaration and Make
    // needs the camp.
    const std::shared_ptr<Witness> m_witness = Witness::Make(m_camp);
};

TEST_F(BuildingTest, AnUpgradeRunsUntilItsTimeIsOver)
{
    m_camp->BuildNextLevel();
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, m_camp);
    StepAt(59);
    EXPECT_TRUE(m_camp->InConstruction());
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, m_camp);
    EXPECT_THAT(m_witness->m_notes, testing::IsEmpty());

    StepAt(60);
    // Both events see level 2 while the building still counts as in construction: the level rises
    // first, then the events go out, and construction ends last.
    EXPECT_THAT(m_witness->m_notes, testing::ElementsAre("camp, animated at level 2 in construction", "end at level 2 in construction"));
    EXPECT_FALSE(m_camp->InConstruction());
    EXPECT_EQ(m_camp->BuldingTimeLeft(), 0);
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, nullptr);
}

TEST_F(BuildingTest, TheHighestLevelCanNotBeUpgraded)
{
    const auto highest = std::make_shared<Camp>("camp.peasant", 3, -1);
    highest->BuildNextLevel();
    EXPECT_FALSE(highest->InConstruction());

    // The server may still report an upgrade of a building with the highest level.
    m_user->m_camps = {std::make_shared<Camp>("camp.peasant", 3, kNow + 5)};
    StepAt(6);
    EXPECT_FALSE(m_user->m_camps[0]->InConstruction());
    EXPECT_EQ(LevelOf(*m_user->m_camps[0]), 3);
    EXPECT_EQ(TimerBuildingSystem::m_buildingUpgrading, nullptr);
}

TEST_F(BuildingTest, UnknownBuildingsAreIgnored)
{
    // One camp has a name without data, the other a level above the three that exist. Their
    // upgrades fall due at 5 seconds, so the step at 6 has to cope with them too.
    m_user->m_camps = {std::make_shared<Camp>("camp.unknown", 1, kNow + 5), std::make_shared<Camp>("camp.peasant", 9, kNow + 5)};
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1);
    for (const auto& camp : m_user->m_camps)
    {
        camp->RefillCamp();
        camp->BatchAccelerateRequest();
        camp->CancelBuild();
    }
    StepAt(6);
    EXPECT_EQ(Roster::GetStock(m_peasant)->Number(), 5);
}

TEST_F(BuildingTest, OnlyARefusedAccelerationIsTakenBack)
{
    struct Case
    {
        const char* m_answer;
        int m_level;
    };
    // The first entry of the answer decides: an error there takes the level back to 1, while an
    // error in the second, for the money request, leaves level 2.
    for (const Case& each : {Case{R"([{"success":{}},{"success":{}}])", 2}, Case{R"([{"success":{}},{"error":"late","code":500}])", 2},
                             Case{R"([{"error":"no","code":400}])", 1}})
        for (const std::shared_ptr<Building>& building : std::initializer_list<std::shared_ptr<Building>>{
                 std::make_shared<Camp>("camp.peasant", 1, -1), std::make_shared<Mine>(CurrencyType::Freemium1, 2, 1, -1, kNow, ""),
                 std::make_shared<Storage>(CurrencyType::Freemium1, 2, 1, -1)})
        {
            m_notes.clear();
            m_server.SetAnswer(each.m_answer);
            building->BuildNextLevel();
            building->BatchAccelerateRequest();
            RequestManager::BatchEvent("user_money_get", {}, Note("money"));
            RequestManager::BatchSend();
            // The new level applies at once, before the server has answered; a refusal has to undo
            // it later.
            building->AccelerateBuild(3);
            EXPECT_EQ(LevelOf(*building), 2);
            ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
            EXPECT_EQ(LevelOf(*building), each.m_level) << building->GetNameKey() << " after " << each.m_answer;
        }
    // Three answers times three buildings make nine accelerations at 3 each, so 27 of the 100 are
    // spent, the refused ones included.
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Premium), 100 - 9 * 3);
}

TEST_F(BuildingTest, ACancelledUpgradeKeepsTheLevel)
{
    m_user->m_camps[0]->BuildNextLevel();
    m_user->m_camps[0]->CancelBuild();
    EXPECT_FALSE(m_camp->InConstruction());
    EXPECT_EQ(LevelOf(*m_camp), 1);
}

TEST_F(BuildingTest, AHigherLevelMayWaitForTheCampaign)
{
    const auto stage = std::make_shared<CampaignStage>();
    stage->m_masterlockLevel = 4;
    stage->m_ordering = 7;
    m_data->m_campaign = {stage};
    m_user->SetMasterLockLevel(3);
    // Entry 1 is level 2, the next one for this camp, so a player at 3 is held back and one at 4
    // is not. The message names the stage by its ordering, 7, and not by the level 4.
    m_data->m_campDataBase->m_unitCamps[0]->m_evolutions[1]->m_minMasterLockLevel = 4;
    EXPECT_TRUE(m_camp->MasterLocked());
    EXPECT_THAT(m_camp->MasterLockedString(), testing::HasSubstr("7"));

    m_data->m_campaign.clear();
    EXPECT_EQ(m_camp->MasterLockedString(), "");
    m_user->SetMasterLockLevel(4);
    EXPECT_FALSE(m_camp->Locked());
}
} // namespace
