// A battle is recorded, written, read and watched; files of other players can't do any harm.
#include "plan/replay/Replay.h"

#include "army/Army.h"
#include "battle/BattleFixture.h"
#include "battle/flow/CommandData.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitLife.h"
#include "core/util/Reading.h"
#include "engine/content/FieldReader.h"
#include "engine/object/Json.h"
#include "sequence/engine/SequenceData.h"
#include "world/Map.h"

namespace
{
// Two armies share one map here: m_army is the current user's attack and m_plan the opponent's
// defence. Tests fill them through AddSquad, place units with the battle fixture and then either
// record a battle or watch a file.
class ReplayTest : public BattleFixture
{
public:
    ReplayTest()
    {
        // The map needs both its name key and its place in m_data->m_maps, because files name the
        // map only by that key. The tests look for "MapFord" in a written file and get m_map back
        // from a shared one.
        m_map->m_nameKey = "MapFord";
        m_data->m_maps = {m_map};
        Session::UserCurrent()->SetActiveArmy(m_army);
        Session::SetOpponentArmyCurrent(m_plan);
    }

    std::shared_ptr<SquadGroup> AddSquad(const std::shared_ptr<Army>& p_army, int p_index, const std::shared_ptr<UnitData>& p_troop)
    {
        // The side follows from the army: one with a map is a defence plan, so its squad is
        // passive, and one without a map attacks. Callers therefore never name the side.
        const auto squad = p_army->AddSquad(p_army->m_map ? TeamPlayer::Passive : TeamPlayer::Active, p_index);
        squad->m_units = {p_troop};
        auto group = std::make_shared<SquadGroup>();
        squad->m_group = group;
        return group;
    }
    // Goes through text and back, so that tests look at what a reader of the file would get, with
    // rounding and key names, and not at values still in memory.
    static Value Written(const Replay& p_replay) { return ReadJson(WriteJson(p_replay.JSON())).m_value; }
    /// Starts to watch the file.
    std::shared_ptr<Replay> Watch(const Value& p_file)
    {
        // The file is loaded before anything in the session changes. If LoadData throws ReadError,
        // the earlier recorder, state and replay are still in place. Units that a test adds
        // afterwards are counted from the start again.
        const auto replay = std::make_shared<Replay>();
        replay->LoadData(p_file);
        Session::m_recordCurrent = nullptr;
        Session::Reset();
        Session::SetState(UserState::WatchingReplay);
        Session::SetReplayCurrent(replay);
        return replay;
    }

    const std::shared_ptr<Map> m_map = std::make_shared<Map>();
    const std::shared_ptr<UnitData> m_peasant = MakeData("peasant");
    const std::shared_ptr<Army> m_army = std::make_shared<Army>("");
    const std::shared_ptr<Army> m_plan = std::make_shared<Army>(m_map);
};

// Records a short battle with one loss of life, writes it, then adds the same units again and
// expects the recorded loss to happen without a new hit.
TEST_F(ReplayTest, ABattleComesBackFromItsFile)
{
    const auto attackers = AddSquad(m_army, 0, m_peasant), defenders = AddSquad(m_plan, 0, m_peasant);
    m_army->AddSquad(TeamPlayer::Active, 1)->m_units = {m_peasant}; // not in the battle: this squad has no group
    const auto attacker = AddUnit(m_peasant, {1.23f, 0, 1}), defender = AddUnit(m_peasant, {5, 0, 5}, TeamPlayer::Passive);
    NotificationSystem::Publish(BattleStartEvent());
    // The recorder is taken from the session only after BattleStartEvent. Both units exist by
    // then, with the ids 0 and 1.
    Replay& recorder = *Session::m_recordCurrent;
    // Custom units draw their ids from the same row as real ones: after 0 and 1 the spikes get 2,
    // and the next unit gets 3. Asking again for the same side and name returns the 2 and uses up
    // no id.
    const int spikes = recorder.AddCustomUnit(TeamPlayer::Passive, "spikes", {});
    EXPECT_EQ(spikes, 2);
    EXPECT_EQ(AddUnit(m_peasant, {8, 0, 8}, TeamPlayer::Passive)->m_id, 3);
    EXPECT_EQ(recorder.AddCustomUnit(TeamPlayer::Passive, "spikes", {}), spikes);
    defender->m_life->RegisterLifeModification(-30, EffectTag::Normal, {}, spikes);
    // Eleven frames of battle leave only two entries in "frames", so places are sampled far more
    // rarely than frames run.
    Run(11 * kFrame);

    const Value file = Written(recorder);
    EXPECT_EQ(file["frames"].Size(), 2u);
    // Places are written with one decimal: the x of 1.23 becomes 1.2.
    EXPECT_EQ(WriteJson(file["frames"][0][0]), R"-({"id":0,"pos":"(1.2, 0.0, 1.0)"})-");
    // The attacking army has two squads, but only the one with a group took part and is written.
    EXPECT_EQ(file["userActiveArmy"]["squads"].Size(), 1u);
    EXPECT_EQ(file["userActiveArmy"]["units"]["0"]["data"]["hp"].AsInt(), 100);
    EXPECT_EQ(file["userPassiveArmy"]["units"]["2"]["name_key"].AsText(), "spikes");
    EXPECT_EQ(file["userPassiveArmy"]["units"]["3"]["name_key"].AsText(), m_peasant->m_nameKey);
    EXPECT_EQ(file["userPassiveArmy"]["outpost_name_key"].AsText(), "MapFord");

    const auto replay = Watch(file);
    EXPECT_EQ(replay->m_userPassiveArmy->m_squads.at(0)->m_units.size(), 1u);
    // Ids are given by order, so units must be added as in the recording: attacker 0, defender 1.
    // The spikes then find their 2 in the file.
    AddUnit(m_peasant);
    const auto hurt = AddUnit(m_peasant, {}, TeamPlayer::Passive);
    EXPECT_EQ(replay->AddCustomUnit(TeamPlayer::Passive, "spikes", {}), spikes);
    // No hit is made here. The recorded command alone takes the defender from 100 to 70 once its
    // frame has been reached.
    while (CommandSystem::CurrentFrame() < 2)
        Run(kFrame);
    EXPECT_EQ(hurt->m_life->LifeCurrent(), 70);
}

// A file without "version" numbers its units from 1, and one with that key from 0. The value 0 is
// enough, so a missing version must not be read as version 0.
TEST_F(ReplayTest, OldRecordingsCountUnitsFromOne)
{
    Value file = ReadJson(R"({"userActiveArmy": {"squads": []}, "userPassiveArmy": {"squads": []}})").m_value;
    const auto replay = Watch(file);
    EXPECT_EQ(AddUnit(m_peasant)->m_id, 1);
    EXPECT_EQ(AddUnit(m_peasant)->m_id, 2);
    // A custom unit that the file doesn't hold gets -1 and no new id; while watching, ids can only
    // come from the recording.
    EXPECT_EQ(replay->AddCustomUnit(TeamPlayer::Passive, "spikes", {}), -1);
    file.Set("version", 0);
    Watch(file);
    EXPECT_EQ(AddUnit(m_peasant)->m_id, 0);
}

// Starts from a summary as a service sends it, with numbers and truth values as text, and passes
// it on in its shared form. The current user's nickname must come out as the defender's name,
// since the summary names the attacker only.
TEST_F(ReplayTest, ASharedOneShowsThePlayerAsTheDefender)
{
    Session::UserCurrent()->SetNickName("Ada");
    const Value summary = ReadJson(R"({"id": "r1", "map_name_key": "MapFord", "created_at": "70", "passive_user_is_victorious": "True",
        "active_user": "Bertram", "url": "http://here/r1", "passive_user_loot": {"Freemium1": 5}, "battle_plan_index": "1"})")
                              .m_value;
    Replay own(summary);
    // The second pass reads the same source again, which shows that JSONShared doesn't change the
    // replay it is called on.
    for (int i = 0; i < 2; ++i)
    {
        const Replay shared(ReadJson(own.JSONShared()).m_value);
        EXPECT_TRUE(shared.m_shared && shared.m_userPassiveWin);
        EXPECT_EQ(shared.m_userPassiveName, "Ada");
        EXPECT_EQ(shared.m_userActiveName, "Bertram");
        EXPECT_EQ(shared.m_map, m_map);
    }
    EXPECT_EQ(Replay(ReadJson(R"({"id": "r1", "url": "http://here"})").m_value).m_fileUrl, "") << "it is not complete";

    Session::UserCurrent()->OptionsUnlocked() = {"multi_plan_2"};
    User::AddPlan(m_plan);
    // The plan index 1 counts from zero and means the second plan. With a single plan there is no
    // sign; once there are two, the sign shows a 2.
    EXPECT_EQ(own.Number(), "");
    User::AddPlan(std::make_shared<Army>(m_map));
    EXPECT_EQ(own.Number(), "➋");
}

// Two kinds of bad files are told apart. Without usable armies, or beyond the size limits,
// LoadData throws ReadError; with single bad entries the file loads and the battle runs on without
// them.
TEST_F(ReplayTest, NothingInAFileIsTrusted)
{
    const std::string armies = R"("userActiveArmy": {"squads": []}, "userPassiveArmy": {"squads": []})";
    // In turn: no dictionary at all, no armies, one army missing, and an army of the wrong type.
    // After the throw the replay must not claim to have data.
    for (const char* file :
         {"7", "{}", R"({"userActiveArmy": {"squads": []}})", R"({"userActiveArmy": 1, "userPassiveArmy": {"squads": []}})"})
    {
        Replay replay;
        EXPECT_THROW(replay.LoadData(ReadJson(file).m_value), ReadError) << file;
        EXPECT_FALSE(replay.DataLoaded());
    }

    // All 80,000 entries belong to one frame and name the same unit, so the size has to be limited
    // by entries and not by frames or units.
    Value sample = Value::NewList();
    for (int i = 0; i < 80'000; ++i)
        sample.Add(Value::Of({{"id", 0}, {"pos", "(0, 0, 0)"}}));
    Value crowded = ReadJson("{" + armies + "}").m_value;
    crowded.Set("frames", Value::List{sample});
    EXPECT_THROW(Replay().LoadData(crowded), ReadError);

    // Too many sequences, or too many commands for one frame, are refused.
    const auto holds = [&](int p_count, const char* p_command, int p_framesBetween)
    {
        Value commands = Value::NewList();
        // The distance decides where the commands fall: 1 gives each its own frame, 0 puts them
        // all on frame 0, and -1 spreads them over 0, -1, -2 and so on down to -99,999.
        for (int i = 0; i < p_count; ++i)
            commands.Add(Value::Of({{"f", i * p_framesBetween}, {"c", p_command}, {"d", Value::NewDictionary()}}));
        Value file = ReadJson("{" + armies + "}").m_value;
        file.Set("commands", commands);
        try
        {
            Replay().LoadData(file);
            return true;
        }
        catch (const ReadError&)
        {
            return false;
        }
    };
    // Sequences are limited in number even with one per frame, while unit actions are limited only
    // where they crowd. Negative frames give no way around that: they are refused like the crowd
    // on frame 0.
    EXPECT_FALSE(holds(100'000, "CommandPlaySequence", 1));
    EXPECT_FALSE(holds(100'000, "CommandUnitAction", 0));
    EXPECT_FALSE(holds(100'000, "CommandUnitAction", -1));
    EXPECT_TRUE(holds(100'000, "CommandUnitAction", 1)) << "a long battle of many";
    EXPECT_TRUE(holds(500, "CommandPlaySequence", 10));

    // Entries that can't be used are skipped, whatever they hold; the battle goes on.
    const std::string entries[] = {
        R"-("commands": 5, "frames": {"a": 1})-",
        R"-("commands": [1, null, [], {}, {"f": 1}], "frames": [1, null, [1], [{}], [{"id": "x", "pos": 7}]])-",
        R"-("frames": [[{"id": 0, "pos": "(1e30, 0.0, nan)"}], [{"id": 0, "pos": "(99999999, 1, 1)"}, {"id": 99999999999, "pos": "("}]])-",
        R"-("commands": [{"f": -2147483648, "c": "CommandUnitLife", "d": {"id": 0, "t": 0, "m": 2147483647, "p": "(0, 0, 0)"}},
                        {"f": 0, "c": "CommandUnitLife", "d": {"id": 0, "t": 0, "m": 2147483647, "p": "(0, 0, 0)"}}])-",
        R"-("commands": [{"f": 0, "c": "CommandUnitLife", "d": {"id": 0, "t": 77, "m": -5, "p": "(0, 0, 0)"}},
                        {"f": 0, "c": "CommandUnitLife", "d": {"id": 4, "t": 0, "m": -5, "p": "(0, 0, 0)"}},
                        {"f": 0, "c": "CommandUnitAction", "d": {"id": 0, "s": "battle.start", "t": -1}},
                        {"f": 0, "c": "CommandObjective", "d": {"id": 9, "owner": "PlayerActive"}}])-",
        R"-("commands": [{"f": 0, "c": "CommandPlaySequence", "d": {"id": "battle.end", "ct": {}, "uid": -1}},
                        {"f": 0, "c": "CommandPlaySequence", "d": {"id": "battle.end", "ct": {"a": ["@seqId:battle.end"]}, "uid": 0}}])-",
    };
    for (const std::string& each : entries)
    {
        // The version makes the first unit's id 0, which is the id that the entries aim at.
        // Without it the unit would be 1 and the bad entries would miss it, so the test would
        // prove little.
        const JsonResult file = ReadJson("{" + armies + R"(, "version": 1, )" + each + "}");
        ASSERT_TRUE(file) << file.m_error << each;
        Watch(file.m_value);
        const auto unit = AddUnit(m_peasant);
        {
            // The capture covers only the frames that play the file. Skipped entries may leave
            // lines in the log, but none at the level of an error.
            const LogCapture skipped;
            Run(12 * kFrame);
            for (const auto& line : skipped.Lines())
                EXPECT_NE(line.m_level, LogLevel::Error) << line.m_text;
        }
        // Life below 100 would mean that a bad hit was applied, or that a huge gain overflowed:
        // 100 + 2147483647 doesn't fit into a 32-bit int and could wrap to a negative number.
        EXPECT_GE(unit->m_life->LifeCurrent(), 100) << each;
        // The unit stands at the origin, so places such as 1e30 or 99999999 must not reach it. A
        // place that is not a number fails here too, because a comparison with NaN is false.
        EXPECT_LT(glm::length(Place(*unit)), 1) << each;
        // One entry names its own sequence again in its context. At most one agent may remain, so
        // such a reference must not start further ones.
        EXPECT_TRUE(SequenceSystem::Agents().size() <= 1) << each;
    }
}

// A file may play a sequence only if some battle sequence commands it through PlayCommandSequence.
// The same rule holds for the sequences that its context refers to with "@seqId:".
TEST_F(ReplayTest, OnlySequencesThatBattlesCommandArePlayed)
{
    const auto isRead = [](const std::string& p_id, const std::string& p_inContext)
    {
        try
        {
            Commands::Create("CommandPlaySequence")
                ->LoadData(Value::Of({{"id", p_id}, {"uid", -1}, {"ct", Value::Of({{"x", Value(Value::List{"@seqId:" + p_inContext})}})}}));
            return true;
        }
        catch (const ReadError&)
        {
            return false;
        }
    };
    EXPECT_FALSE(isRead("battle.landing", "battle.landing"));
    // The test edits the sequence that SequenceSystem itself holds, so its actions are kept here
    // and put back at the end. Otherwise other tests would find "battle.landing" allowed.
    const auto commanding = SequenceSystem::GetSequence("battle.end");
    const ActionData before = commanding->m_actions;
    AssetResolver assets;
    commanding->m_actions.Read(ReadJson(R"({"OnStart": [["PlayCommandSequence", "Sequences/battle/landing"]]})").m_value, &assets);
    // The same call failed a moment ago, so the allowed sequences follow the current actions and
    // are not fixed at the first question.
    EXPECT_TRUE(isRead("battle.landing", "battle.landing"));
    // The id and the reference in the context are checked separately: "battle.end" commands
    // another sequence but isn't commanded itself, so it is refused in either place.
    EXPECT_FALSE(isRead("battle.end", "battle.landing"));
    EXPECT_FALSE(isRead("battle.landing", "battle.end"));
    commanding->m_actions = before;
}
} // namespace
