/*
 * Checks how armies and plans are read from the server's JSON, written back, and filled with
 * troops that camps and heroes allow. Most tests feed text to ParserArmy and then look at the
 * squads, or compare the written text exactly. Replies about the attack army change the session
 * user's army, and replies about plans change the user's list of plans, so those tests look there
 * for the result. Broken input is expected to cost only the broken part, and local changes must
 * outlive a reply.
 */
#include "army/ArmyFixture.h"
#include "army/FillSquadSystem.h"
#include "net/parser/ParserArmy.h"
#include "plan/order/Order.h"

namespace
{
using testing::ElementsAre;

class ArmyJsonTest : public ArmyFixture
{
protected:
    static Value Read(const std::string& p_json)
    {
        const JsonResult result = ReadJson(p_json);
        EXPECT_EQ(result.m_error, "") << p_json;
        return result.m_value;
    }
    std::shared_ptr<Army> Parse(const std::string& p_json) { return ParserArmy::ParseArmy(Read(p_json), TeamPlayer::Passive); }
    /// Reads an army whose only squad, the dwarf and two peasants, has this data.
    std::shared_ptr<Army> ParseWithData(const std::string& p_data)
    {
        // The data of a squad is a text that holds JSON itself, so it goes in as a string and may
        // be broken while the army around it is still valid.
        const Value squad = Value::Of(
            {{"units", Read(R"([{"name_key":"unit.peasant.name","quantity":2}])")}, {"hero", "unit.dwarf.name"}, {"data", p_data}});
        return ParserArmy::ParseArmy(Value::Of({{"squads", Value(Value::List{squad})}}), TeamPlayer::Passive);
    }
};

// The text is compared exactly, so the order of keys, the escaped inner JSON and the form of the
// numbers all matter. The second squad has no troops and no command, and both squads and the order
// "b", "a" of the modifiers must be kept.
TEST_F(ArmyJsonTest, APlanComesBackByteForByte)
{
    const std::string text =
        R"({"outpost_name_key":"map.beach","id":"p1","index":2,"squads":[)"
        R"({"units":[{"name_key":"unit.peasant.name","quantity":3}],"hero":"unit.dwarf.name","level":7,)"
        R"("data":"{\"number\":0,\"unit_type\":\"unit.peasant.name\",\"deployment\":{\"position\":\"(12.5, 0.0, -4.2)\",)"
        R"(\"command\":\"None_OnTime_35_(12.5, 0.0, -4.2)_True_(3.0, 0.0, 7.1)_5\"},\"bonus\":\"\"}"},)"
        R"({"units":[{"name_key":"unit.archer.name","quantity":0}],"hero":"unit.sculptor.name","level":0,)"
        R"("data":"{\"number\":4,\"unit_type\":\"unit.archer.name\",\"deployment\":{\"position\":\"(0.1, 0.0, 0.0)\"},\"bonus\":\"\"}"}],)"
        R"("modifiers":{"unit.peasant.name":["b","a"],"unit.dwarf.name":["PW_3","PW_7"]}})";
    const auto plan = Parse(text);
    ASSERT_TRUE(plan);
    EXPECT_EQ(plan->m_map, m_map);
    EXPECT_EQ(WriteJson(plan->JSON(true, 0, false)), text);
    // A copy that lost a field would show here, as it has to write the same text as the plan it
    // was made from.
    EXPECT_EQ(WriteJson(Army::CopyArmy(plan, TeamPlayer::Passive)->JSON(true, 0, false)), text);
}

TEST_F(ArmyJsonTest, TheAttackArmyHasNoPlacesAndItsHeroesOwnLevels)
{
    AddSquad(m_user->ActiveArmy(), 1, m_dwarf, m_peasant, 2);
    // This squad has the lower number but no troops. When it is left out, the dwarf's squad
    // becomes the first in the list, while its data still says number 1.
    AddSquad(m_user->ActiveArmy(), 0, m_sculptor, nullptr, 0);
    const std::string text = R"({"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":2}],"hero":"unit.dwarf.name","level":0,)"
                             R"("data":"{\"number\":1,\"unit_type\":\"unit.peasant.name\",\"bonus\":\"\"}"}],"modifiers":{}})";
    EXPECT_EQ(WriteJson(m_user->ActiveArmy()->JSON(false, 0, false)), text) << "a squad without troops is left out";
    // The last argument asks for the full squad: 5 peasants are written, although only 2 follow
    // the dwarf.
    EXPECT_EQ(m_user->ActiveArmy()->JSON(false, 0, true)["squads"][0]["units"][0]["quantity"].AsInt(), 5);
    EXPECT_EQ(m_user->ActiveArmy()->JSON(false, 1, false)["squads"].Size(), 2u) << "a scripted army keeps it";
    EXPECT_FALSE(m_user->ActiveArmy()->JSON(false, 1, false).Has("modifiers"));
}

TEST_F(ArmyJsonTest, AttackersBringTheirLiveModifiers)
{
    m_data->m_mutagenDataBase->m_mutagens = {{"PW_2", 0, "hp", MutagenData::MutagenMode::Add, 1}};
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 2);
    // The modifier is only in the player's own bundle, never in the army's m_modifiers, so the
    // written text shows that it was collected from there. The peasants have none and get no
    // entry.
    UnitsBundleManager::GetOwnBundle(m_dwarf->m_nameKey)->AddMutagen("PW_2");
    Session::SetState(UserState::PlayingActive);
    EXPECT_EQ(WriteJson(m_user->ActiveArmy()->JSON(false, 0, false)["modifiers"]), R"({"unit.dwarf.name":["PW_2"]})");
}

TEST_F(ArmyJsonTest, HostileArmyDataIsLeftOut)
{
    // Without "squads" there is no army at all. With it, as in the texts below, there is one even
    // if its value is useless, and it is merely empty.
    EXPECT_FALSE(Parse("{}"));
    EXPECT_FALSE(Parse("5"));
    for (const char* text : {R"({"squads":5,"modifiers":[1],"index":"x","id":{}})", R"({"squads":[1,null,[],{"hero":"unit.dwarf.name"}]})",
                             R"({"squads":{"units":[]},"modifiers":{"a":5}})"})
    {
        const auto army = Parse(text);
        ASSERT_TRUE(army) << text;
        EXPECT_TRUE(army->m_squads.empty() && army->m_modifiers.empty()) << text;
    }
    // Of the first squad only the last entry counts: the others have an absurd, negative or
    // missing number, no name, or an unknown one. The text "2" is accepted as a number, which
    // gives two archers. The second squad names number 0, which the first one already has.
    const auto army = Parse(R"({"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":2000000000},)"
                            R"({"name_key":"unit.peasant.name","quantity":-1},{"name_key":"unit.peasant.name"},{"quantity":3},)"
                            R"({"name_key":"unit.dragon.name","quantity":3},{"name_key":"unit.archer.name","quantity":"2"}]},)"
                            R"({"units":[{"name_key":"unit.dwarf.name","quantity":1}],"data":"{\"number\":0}"}]})");
    ASSERT_EQ(army->m_squads.size(), 1u) << "the first squad of a number wins";
    EXPECT_THAT(army->m_squads[0]->m_units, ElementsAre(m_archer, m_archer));

    // However long the list is, an army gets no more than six squads.
    const Value crowd = Value(Value::List(100'000, Read(R"({"units":[]})")));
    EXPECT_EQ(ParserArmy::ParseArmy(Value::Of({{"squads", crowd}}), TeamPlayer::Passive)->m_squads.size(), 6u);
}

TEST_F(ArmyJsonTest, BadSquadDataIsLeftOutAlone)
{
    // The data of a squad and what must be left of it: its number, whether it has an order, and
    // the parts of its bonus. The two peasants must remain in each case, as they are not part of
    // the data.
    struct Case
    {
        std::string m_data;
        int m_index;
        bool m_order;
        std::vector<std::string> m_tokens;
    };
    // Only the position differs between these texts, so a missing order is due to it and not to
    // the command.
    const auto placed = [](const char* p_position)
    {
        return WriteJson(Value::Of(
            {{"number", 3},
             {"deployment", Value::Of({{"position", p_position}, {"command", "None_OnTime_5_(1.0, 0.0, 2.0)_False_(0.0, 0.0, 0.0)_0"}})},
             {"bonus", "a;b"}}));
    };
    // Data that is no object gives number 0 and nothing else. A position text without three finite
    // numbers also costs the bonus after it, but not the number before it. A position or
    // deployment of the wrong type is skipped, and the bonus is still read. An empty bonus gives
    // one empty part, a missing one gives none. The 100,000 brackets would exhaust the stack of a
    // reader that follows them without a limit.
    const Case cases[] = {
        {"no json", 0, false, {}},
        {"[1]", 0, false, {}},
        {std::string(100'000, '['), 0, false, {}},
        {R"({"number":3})", 3, false, {}},
        {R"({"number":"three","bonus":""})", 0, false, {""}},
        {placed("(1.0, 0.0, 2.0)"), 3, true, {"a", "b"}},
        {placed("(1.0, inf, 2.0)"), 3, false, {}},
        {placed("(1.0, nan, 2.0)"), 3, false, {}},
        {placed("(1.0, x, 2.0)"), 3, false, {}},
        {R"({"number":3,"deployment":{"position":5,"command":"None_Never_5_6_7_8"},"bonus":"a"})", 3, false, {"a"}},
        {R"({"number":3,"deployment":[],"bonus":["a"]})", 3, false, {R"(["a"])"}},
    };
    for (const Case& each : cases)
    {
        const auto army = ParseWithData(each.m_data);
        ASSERT_EQ(army->m_squads.size(), 1u) << each.m_data;
        const Squad& squad = *army->m_squads[0];
        EXPECT_EQ(squad.m_index, each.m_index) << each.m_data;
        EXPECT_EQ(squad.m_order != nullptr, each.m_order) << each.m_data;
        EXPECT_EQ(squad.m_metaData, each.m_tokens) << each.m_data;
        EXPECT_EQ(squad.m_units.size(), 2u) << each.m_data;
    }
}

TEST_F(ArmyJsonTest, LevelsComeFromTheLevelModifiers)
{
    // "PW_" has no number and 99999999999 does not fit into an int, so both are ignored, and 7
    // wins over 3. "hp_99" is no level.
    const auto army = Parse(R"({"squads":[],"modifiers":{"unit.dwarf.name":["PW_3","hp_99","PW_7","PW_","PW_99999999999"]}})");
    EXPECT_EQ(army->LevelForUnit(m_dwarf), 7);
    EXPECT_EQ(army->LevelForUnit(m_peasant), 0);
    army->SetLevel(10);
    EXPECT_EQ(army->LevelForUnit(m_dwarf), 10);
    // Setting a level removes all the old level entries, the broken ones too, and adds a single
    // new one at the end. Other modifiers stay.
    EXPECT_THAT(*army->m_modifiers.Find(m_dwarf->m_nameKey), ElementsAre("hp_99", "PW_10"));
}

TEST_F(ArmyJsonTest, LoadedSquadsBelongToTheAttackArmy)
{
    const auto active = m_user->ActiveArmy();
    ParserArmy::army_get(Read(R"({"army":{"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":5}],"hero":"unit.dwarf.name"},)"
                              R"({"units":[{"name_key":"unit.peasant.name","quantity":1}],"hero":"unit.sculptor.name"}]}})"),
                         Note("army"));
    EXPECT_EQ(m_notes.at(0).substr(0, 5), "army+");
    ASSERT_EQ(active->m_squads.size(), 2u);
    EXPECT_FALSE(active->Dirty());
    // This copy of the pointer keeps the squad alive while Remove takes it out of the army's list.
    const auto first = active->m_squads[0];
    EXPECT_EQ(first->GetArmy(), active);
    // The squad can only mark the army as changed if loading has linked it to that army.
    first->Remove();
    EXPECT_TRUE(active->Dirty());
}

TEST_F(ArmyJsonTest, ASquadThatItsCampCannotFillGetsOtherTroops)
{
    // Without a camp for peasants the five stored ones can't be kept. The dwarf leads up to 3
    // archers, so three of them replace the peasants, already while the reply is read.
    m_user->m_camps = {std::make_shared<Camp>("camp.archer", 1, -1)};
    ParserArmy::ParseActiveArmy(
        Read(R"({"army":{"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":5}],"hero":"unit.dwarf.name"}]}})"));
    const Squad& squad = *m_user->ActiveArmy()->m_squads.at(0);
    EXPECT_EQ(squad.UnitType(), m_archer);
    EXPECT_THAT(squad.m_units, ElementsAre(m_archer, m_archer, m_archer));
}

// The first squad takes its peasants before the second is filled, so the dwarf's leadership
// decides how many of the 12 are left for the sculptor, who can lead 4.
TEST_F(ArmyJsonTest, ASquadOnlyGetsTroopsThatItsHeroCanLead)
{
    struct Case
    {
        int m_firstLeads; // peasants, of the 12 that the camp holds
        Unit m_stored;
        int m_storedNumber;
        Unit m_troop;
        int m_number;
    };
    Stock(m_peasant, 12);
    // With 12 for the dwarf none is left, and the sculptor keeps his 3 stored peasants. With 11
    // one is left, so he gets 1. With 5 there are 7 left, and his own limit of 4 decides. With 10
    // he gets the last 2.
    const Case cases[] = {
        {12, m_peasant, 3, m_peasant, 3}, // nobody else can follow the sculptor
        {11, m_peasant, 3, m_peasant, 1},
        {5, m_archer, 0, m_peasant, 4}, // saved with troops that the sculptor can't lead
        {10, m_archer, 0, m_peasant, 2},
    };
    for (const Case& each : cases)
    {
        UnitsBundleManager::GetOwnBundle(m_dwarf->m_nameKey)->SetDefaultValue("leadership.peasant", each.m_firstLeads);
        // Doubled braces are single ones in the result, as fmt reads single braces as places for
        // values.
        const std::string reply =
            fmt::format(R"({{"army":{{"squads":[{{"units":[{{"name_key":"unit.peasant.name","quantity":5}}],"hero":"unit.dwarf.name"}},)"
                        R"({{"units":[{{"name_key":"{0}","quantity":{1}}}],"hero":"unit.sculptor.name",)"
                        R"("data":"{{\"number\":1,\"unit_type\":\"{0}\"}}"}}]}}}})",
                        each.m_stored->m_nameKey, each.m_storedNumber);
        SCOPED_TRACE(fmt::format("{} {}", each.m_firstLeads, reply));
        ParserArmy::ParseActiveArmy(Read(reply));
        FillSquadSystem::FillArmy(m_user->ActiveArmy());
        const Squad& second = *m_user->ActiveArmy()->m_squads.at(1);
        EXPECT_EQ(second.UnitType()->m_nameKey, each.m_troop->m_nameKey);
        EXPECT_EQ(second.NumberOfUnit(each.m_troop->m_nameKey), each.m_number);
        EXPECT_EQ(std::ssize(second.m_units), each.m_number);
        // Only a change of the troop type makes the squad dirty. In the second case the number
        // falls from 3 to 1 and it stays clean.
        EXPECT_EQ(second.Dirty(), each.m_stored != each.m_troop) << "the server needs to know what the player sees";
    }

    // Without a free peasant for the dwarf, he gets archers at once, not only at the next start.
    m_data->m_units.push_back(MakeUnit("guard", 5));
    // The sculptor now takes all 12 peasants. The dwarf can't lead the stored guards either, which
    // leaves archers, and he can lead 3 of the 6.
    UnitsBundleManager::GetOwnBundle(m_sculptor->m_nameKey)->SetDefaultValue("leadership.peasant", 12);
    ParserArmy::ParseActiveArmy(
        Read(R"({"army":{"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":12}],"hero":"unit.sculptor.name"},)"
             R"({"units":[{"name_key":"unit.guard.name","quantity":0}],"hero":"unit.dwarf.name",)"
             R"("data":"{\"number\":1,\"unit_type\":\"unit.guard.name\"}"}]}})"));
    FillSquadSystem::FillArmy(m_user->ActiveArmy());
    EXPECT_THAT(m_user->ActiveArmy()->m_squads.at(1)->m_units, ElementsAre(m_archer, m_archer, m_archer));
    // The plan below needs the sculptor's usual limit of 4 again.
    UnitsBundleManager::GetOwnBundle(m_sculptor->m_nameKey)->SetDefaultValue("leadership.peasant", 4);

    const auto plan = AddPlan("copy of such an army");
    const auto squad = AddSquad(plan, 0, m_sculptor, m_archer, 0);
    FillSquadSystem::FillArmy(plan);
    EXPECT_EQ(squad->NumberOfUnit(m_peasant->m_nameKey), 4);
    EXPECT_TRUE(squad->Dirty());
}

TEST_F(ArmyJsonTest, AReplyWithoutPlansReplacesNone)
{
    AddPlan("old");
    // A reply without "battle_plans" counts as failed, as the note "a-{}" shows, and must not be
    // taken for an empty list.
    ParserArmy::user_zerkavons_get(Read("{}"), Note("a"));
    EXPECT_EQ(m_user->m_plans.size(), 1u);
    // The second plan has neither squads nor a map and is dropped, while the first still replaces
    // the old one.
    ParserArmy::user_zerkavons_get(Read(R"({"battle_plans":[{"id":"new","squads":[],"map_name_key":"map.beach"},{"id":"lost"}]})"),
                                   Note("b"));
    ASSERT_EQ(m_user->m_plans.size(), 1u);
    ASSERT_EQ(m_user->m_plans[0]->m_plans.size(), 1u);
    EXPECT_EQ(m_user->m_plans[0]->m_plans[0]->m_id, "new");
    EXPECT_THAT(m_notes, ElementsAre("a-{}", testing::StartsWith("b+")));
}

// The lists are compared by pointer, so the plans must remain the same objects, not equal copies:
// an editor or a running save may still hold them.
TEST_F(ArmyJsonTest, UnsavedChangesOfPlansSurviveAReply)
{
    const auto known = AddPlan("known"), created = AddPlan("");
    AddSquad(known, 0, m_dwarf, m_peasant, 3)->SetDirty(true);
    created->m_index = 1;
    // The reply has no squads for the known plan, which would wipe out the three unsaved peasants
    // if it were taken over.
    ParserArmy::user_zerkavons_get(Read(R"({"battle_plans":[{"id":"known","squads":[],"map_name_key":"map.beach"}]})"), Note("a"));
    EXPECT_THAT(m_user->m_plans.at(0)->m_plans, ElementsAre(known, created)) << "the server has not heard of the second one";
    EXPECT_TRUE(known->Dirty());
    // The plan "made" has the map and index 1 of the local plan without an id. It is therefore
    // recognised as that plan, which takes over the id instead of appearing twice.
    ParserArmy::user_zerkavons_get(Read(R"({"battle_plans":[{"id":"known","squads":[],"map_name_key":"map.beach"},
                                                            {"id":"made","squads":[],"index":1,"map_name_key":"map.beach"}]})"),
                                   Note("b"));
    EXPECT_THAT(m_user->m_plans.at(0)->m_plans, ElementsAre(known, created));
    EXPECT_EQ(created->m_id, "made") << "the answer to its creation is still on its way";
}
} // namespace
