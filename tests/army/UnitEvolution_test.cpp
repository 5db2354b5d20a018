/*
 * Checks the evolution lines of units: their levels, trainings, slots, locks and requests. The
 * container builds the lines of a unit from its evolution records, grouped by category, and takes
 * their state from the server's list or from UpdateLevel. A reached level puts its modifiers into
 * the player's own stat bundle, where the tests read them back. Trainings take slots shared by the
 * whole container, and UpdateTime has to run after the clock moves before a finished one counts.
 */
#include "army/UnitEvolution.h"

#include "army/ArmyFixture.h"

namespace
{
using testing::ElementsAre;
using Container = UnitEvolutionsContainer;

/// The dwarf has three levels of strength and two of leadership, the peasant has two of power. Each level has a modifier of its own name.
class UnitEvolutionTest : public ArmyFixture
{
protected:
    UnitEvolutionTest()
    {
        m_user->SetMasterLockLevel(3);
        m_data->m_evolutionsOrdering = {"strength", "leadership_peasant"};
        // The calls fix the indices used below: m_evolutions 0 and 1 are the dwarf's leadership, 2
        // to 4 his strength. Leadership comes first here although the settings put it second, so
        // that sorting can be seen.
        AddLine(m_dwarf, "leadership_peasant", 2);
        AddLine(m_dwarf, "strength", 3);
        AddLine(m_peasant, "power_of_peasants", 2);
        // This is the first level of leadership, granted when the server sends no list.
        m_dwarf->m_evolutions[0]->m_isStarter = true;
    }

    void AddLine(const Unit& p_unit, const std::string& p_category, int p_levels)
    {
        for (int level = 1; level <= p_levels; ++level)
        {
            const std::string name = p_category + "_" + std::to_string(level);
            UnitEvolutionData record(Value::Of({{"level", level}, {"build_time", 60}, {"name_key", name}, {"category", p_category}}));
            // With a modifier named like the level, the list of active modifiers reads as the list
            // of levels in force.
            record.m_mutagens = {name};
            p_unit->m_evolutions.push_back(std::make_shared<UnitEvolutionData>(record));
            m_data->m_mutagenDataBase->m_mutagens.push_back({name, 0, "hp", MutagenData::MutagenMode::Add, 1});
        }
    }
    /// The server's list of levels, each with its name and the time when its training ends.
    static Value List(std::initializer_list<std::pair<const char*, int>> p_elements)
    {
        Value list = Value::NewList();
        for (const auto& [name, time] : p_elements)
            list.Add(Value::Of({{"name_key", name}, {"completed_at", time}}));
        return list;
    }
    // Lines are looked up anew at each call, because ParseUnitEvolutions replaces them and a kept
    // pointer would show the old state. An unknown category gives nullptr.
    std::shared_ptr<UnitEvolution> Line(const Unit& p_unit, const std::string& p_category)
    {
        for (const auto& line : Container::GetEvolutions(p_unit))
            if (line->Category() == p_category)
                return line;
        return nullptr;
    }
    std::vector<std::string> Active(const Unit& p_unit)
    {
        // The own bundle is asked for directly, so the result does not depend on a replay being
        // watched.
        return UnitsBundleManager::GetOwnBundle(p_unit->m_nameKey)->MutagensNameFullList();
    }
};

TEST_F(UnitEvolutionTest, TheNextPlayerStartsWithoutTheLevelsOfTheLastOne)
{
    Container::ParseUnitEvolutions(m_dwarf, List({{"strength_2", kNow - 1}, {"leadership_peasant_2", kNow + 100}}));
    ASSERT_GT(Container::GetUnitLevel(m_dwarf), 0);
    // Lines and slots are static state, so without this reset one player's levels and trainings
    // would pass to the next.
    Session::Reboot(false, false, false);
    EXPECT_EQ(Container::GetUnitLevel(m_dwarf), 0);
    EXPECT_FALSE(Line(m_dwarf, "leadership_peasant")->Upgrading());
    EXPECT_TRUE(Container::CanUpgrade()) << "no training is under way";
}

TEST_F(UnitEvolutionTest, LinesStandInTheOrderOfTheSettings)
{
    m_dwarf->m_evolutions.push_back(std::make_shared<UnitEvolutionData>());
    std::vector<std::string> categories;
    for (const auto& line : Container::GetEvolutions(m_dwarf))
        categories.push_back(line->Category());
    // A category that the settings do not name stands before those they do.
    EXPECT_THAT(categories, ElementsAre("", "strength", "leadership_peasant"));
}

TEST_F(UnitEvolutionTest, TheServersListDecidesLevelsAndTrainings)
{
    struct Case
    {
        Value m_list;
        int m_level; ///< of the strength line
        bool m_training;
    };
    // An element whose time has passed gives its level. One with a later time, or exactly now, is
    // in training and gives the level below: strength_3 at kNow + 9 means level 2. Unknown names,
    // missing or unreadable times and entries that are no objects are passed over.
    const Case cases[] = {
        {List({{"strength_1", kNow - 1}}), 1, false},
        {List({{"strength_1", kNow}}), 0, true},
        {List({{"strength_3", kNow + 9}}), 2, true},
        {List({{"strength_1", kNow - 1}, {"strength_2", kNow + 9}}), 1, true},
        {List({{"strength_2", kNow + 9}, {"strength_1", kNow - 1}}), 1, true},
        {List({{"strength_2", kNow + 9}, {"strength_3", kNow - 1}}), 3, false}, // no higher level is left
        {List({{"unknown", kNow - 1}}), 0, false},
        {ReadJson(R"([{"name_key":"strength_1"},{"name_key":"strength_1","completed_at":"soon"},5,null])").m_value, 0, false},
    };
    for (const Case& each : cases)
    {
        SCOPED_TRACE(WriteJson(each.m_list));
        Container::ParseUnitEvolutions(m_dwarf, each.m_list);
        EXPECT_EQ(Line(m_dwarf, "strength")->Level(), each.m_level);
        EXPECT_EQ(Line(m_dwarf, "strength")->Upgrading(), each.m_training);
        EXPECT_EQ(Container::CurrentUpgradingCount(), each.m_training ? 1 : 0) << "replaced lines give their slots back";
        // A list was sent, so the starter level is not granted on top of it.
        EXPECT_EQ(Line(m_dwarf, "leadership_peasant")->Level(), 0);
    }
    Container::ParseUnitEvolutions(m_dwarf, {});
    EXPECT_EQ(Line(m_dwarf, "leadership_peasant")->Level(), 1) << "without a list the starter levels are granted";
    EXPECT_EQ(Container::GetUnitLevel(m_dwarf), 1);
    // The maximum adds up the lines, 3 + 2 = 5; with a sort type, just the lines of that type
    // count.
    EXPECT_EQ(Container::GetUnitMaxLevel(m_dwarf), 5);
    EXPECT_EQ(Container::GetUnitMaxLevel(m_dwarf, SortType::Stat), 3);
}

TEST_F(UnitEvolutionTest, OnlyTheLastElementOfALineCounts)
{
    // With a second slot open, a line that took one slot per element would show as 2 in the count
    // below.
    m_user->m_features = {User::FeatureSecondTrainingUnit};
    Container::ParseUnitEvolutions(m_dwarf, List({{"strength_3", kNow - 1}, {"strength_2", kNow + 5}, {"strength_1", kNow + 9}}));
    // The last element is strength_1, still in training, so the line stands at 0 although
    // strength_3 came first as finished.
    EXPECT_EQ(Line(m_dwarf, "strength")->Level(), 0);
    EXPECT_THAT(Active(m_dwarf), ElementsAre()) << "no level of an earlier element acts on the stats";
    EXPECT_EQ(Container::CurrentUpgradingCount(), 1) << "a line holds one slot at most";
}

TEST_F(UnitEvolutionTest, ALevelActsOnThePlayersOwnStats)
{
    Line(m_dwarf, "leadership_peasant")->UpdateLevel(1);
    Session::SetState(UserState::WatchingReplay);
    // The jump from 0 to 2 has to add the modifiers of level 1 as well. The replay must not divert
    // them into the bundle of the watched player.
    Line(m_dwarf, "strength")->UpdateLevel(2);
    Line(m_dwarf, "strength")->UpdateLevel(3);
    EXPECT_THAT(Active(m_dwarf), ElementsAre("leadership_peasant_1", "strength_1", "strength_2", "strength_3"));
    EXPECT_TRUE(UnitsBundleManager::BundleUserReplay().empty());
}

TEST_F(UnitEvolutionTest, ResetMutagensRemovesTheLevelsOfAChallenge)
{
    for (const char* level : {"PW_1", "PW_3", "PW_10"})
        m_data->m_mutagenDataBase->m_mutagens.push_back({level, 0, "hp", MutagenData::MutagenMode::Add, 1});
    // PW_1 now belongs to strength_1. It has to be added before UpdateLevel, which puts the
    // modifiers of the level into the bundle.
    m_dwarf->m_evolutions[2]->m_mutagens.push_back("PW_1");
    Line(m_dwarf, "strength")->UpdateLevel(1);
    UnitsBundleManager::GetOwnBundle(m_peasant->m_nameKey)->AddMutagen("PW_3");
    UnitsBundleManager::SetUserArmyLevel(10);
    // The army level takes out the PW modifiers present, even the one that came with strength_1,
    // and adds its own.
    EXPECT_THAT(Active(m_dwarf), ElementsAre("strength_1", "PW_10"));
    EXPECT_THAT(Active(m_peasant), ElementsAre("PW_10"));
    Container::ResetMutagens();
    // Taking out PW_10 is not enough: the reset also has to give back the PW_1 that the strength
    // level brings. The peasant's PW_3 belongs to no level and does not return.
    EXPECT_THAT(Active(m_dwarf), ElementsAre("strength_1", "PW_1"));
    EXPECT_THAT(Active(m_peasant), ElementsAre());
    Session::SetChallenge(true);
    // During a challenge the level is the one set for the army, even for a unit without lines.
    EXPECT_EQ(Container::GetUnitLevel(m_stranger), 10);
}

TEST_F(UnitEvolutionTest, ATrainingTakesASlotAndEndsWithItsTime)
{
    const auto first = Line(m_dwarf, "strength");
    const auto second = Line(m_peasant, "power_of_peasants");
    const auto heard = Heard<HeroUpgradeEvent>::Make();
    first->BuildNextLevel({});
    EXPECT_EQ(heard->m_last->m_evolution, first);
    EXPECT_DOUBLE_EQ(first->UpgradeTimeLeft(), 60);
    EXPECT_FALSE(Container::CanUpgrade());
    // BuildNextLevel does not refuse when the slots are taken; whoever calls it has to ask
    // CanUpgrade first.
    second->BuildNextLevel({});
    EXPECT_EQ(Container::GetRingForUnit(m_peasant), -1) << "it trains without a slot";
    // The peasant's own training holds no slot, so the one that does is returned. With a slot of
    // its own it is returned itself, as checked further down.
    EXPECT_EQ(Container::GetCheapestEvolutionTraining(m_peasant), first);

    m_world.GetClock().SetDeviceDate(kNow + 60);
    // Both began together and last 60 seconds, so one update at exactly that time ends them both,
    // with or without a slot.
    Container::UpdateTime();
    EXPECT_EQ(first->Level(), 1);
    EXPECT_EQ(second->Level(), 1);
    // The event of a finished training carries no price, which tells it from the one sent at the
    // start.
    EXPECT_TRUE(heard->m_last->m_finish && !heard->m_last->m_upgradePrice);
    EXPECT_TRUE(Container::CanUpgrade());

    m_user->m_features = {User::FeatureSecondTrainingUnit};
    first->BuildNextLevel({});
    second->BuildNextLevel({});
    // Slots count from 0, so this is the second one; -1 above meant none.
    EXPECT_EQ(Container::GetRingForUnit(m_peasant), 1);
    EXPECT_EQ(Container::GetCheapestEvolutionTraining(m_peasant), second);
    EXPECT_THAT(Container::GetUpgradingEvolution(true, false), ElementsAre(first));
    second->AccelerateBuild(0);
    // Acceleration leaves no time to wait, but the level is given and the slot freed by the
    // update. Level 2 is the peasant's last, so his line is complete.
    Container::UpdateTime();
    EXPECT_TRUE(second->IsCompleted());
    EXPECT_EQ(Container::AvailableSpotsForUpgrades(), 1);
}

TEST_F(UnitEvolutionTest, LocksConcernTheNextLevel)
{
    const auto strength = Line(m_dwarf, "strength");
    EXPECT_FALSE(strength->Locked());
    // The line is at level 0, so its next record is strength_1, and demands written there take
    // effect at once.
    UnitEvolutionData& next = *m_dwarf->m_evolutions[2];
    next.m_minUnitLevel = 6;
    EXPECT_TRUE(strength->HeroLevelLocked());
    // The constructor set the player's master lock level to 3, one short of this demand.
    next.m_minMasterLockLevel = 4;
    EXPECT_TRUE(strength->MasterLocked());
    EXPECT_EQ(strength->LockedString(), "") << "no stage gives that level";

    const auto troop = Line(m_peasant, "power_of_peasants");
    m_peasant->m_evolutions[0]->m_minCampLevel = 2;
    EXPECT_TRUE(troop->CampLevelLocked());
    EXPECT_FALSE(troop->SkullsLocked());
    const auto leadership = Line(m_dwarf, "leadership_peasant");
    // The troop is found through the category's name, so a leadership line depends on that troop's
    // camp.
    EXPECT_EQ(leadership->LeadershipTroop(), m_peasant);
    EXPECT_FALSE(leadership->SkullsLocked());
    m_user->m_camps.clear();
    // Without a camp the troop's line and the leadership of that troop are locked; strength needs
    // no camp and stays open.
    EXPECT_TRUE(leadership->SkullsLocked() && troop->SkullsLocked() && !strength->SkullsLocked());

    EXPECT_TRUE(troop->WaitsForBattle());
    m_user->UnlockUnit(m_peasant);
    EXPECT_FALSE(troop->WaitsForBattle()) << "now he waits for the camp";

    strength->UpdateLevel(3);
    // The demands set above still stand in the record, but at the last level there is no next one
    // for them to lock.
    EXPECT_FALSE(strength->Locked());
    EXPECT_TRUE(strength->IsCompleted());
}

TEST_F(UnitEvolutionTest, PurchasesAndAccelerationsAreSentToTheServer)
{
    m_server.SetAnswer(R"([{"success":{}},{"success":{"money":{}}},{"success":{}}])");
    Line(m_dwarf, "strength")->BatchBuyRequest(true);
    Line(m_peasant, "power_of_peasants")->BatchAccelerateRequest();
    RequestManager::BatchSend();
    // The request goes out asynchronously, so Calls()[0] may be read only once a call has arrived.
    ASSERT_TRUE(Await([&] { return !m_server.Calls().empty(); }));
    const Value requests = ReadJson(m_server.Calls()[0].body).m_value["requests"];
    // Both lines' requests travel in a single call. The bodies compared are the first of each
    // line, at 0 and 2.
    ASSERT_EQ(requests.Size(), 4u);
    // A hero's line names its unit under hero_name_key, a troop's under troop_name_key.
    EXPECT_EQ(WriteJson(requests[0]["body"]), R"({"evolution_name_key":"strength_1","hero_name_key":"unit.dwarf.name",)"
                                              R"("complete_with_premium":true,"now":1700000000})");
    EXPECT_EQ(WriteJson(requests[2]["body"]),
              R"({"evolution_name_key":"power_of_peasants_1","troop_name_key":"unit.peasant.name","now":1700000000})");
}
} // namespace
