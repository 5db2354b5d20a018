// Decisions of an attack are recorded with their frame, and its replay repeats them.
#include "battle/flow/CommandData.h"
#include "battle/flow/Commands.h"
#include "battle/flow/FlowFixture.h"
#include "plan/replay/Replay.h"
#include "sequence/engine/SequenceAgent.h"

// Uses capture points to make commands visible: Give queues a change of owner, and Held tells
// whether it has been carried out.
class CommandTest : public FlowFixture
{
public:
    static std::shared_ptr<CommandData> Entry(const std::string& p_json) { return std::make_shared<CommandData>(ReadJson(p_json).m_value); }
    static void Give(int p_point, ObjectiveOwner p_owner)
    {
        CommandSystem::AddCommand(std::make_shared<CommandObjective>(p_point, p_owner), false);
    }
    static int Held() { return Objective::NbObjective(ObjectiveOwner::PlayerActive); }
};

TEST_F(CommandTest, AreRecordedWithTheFrameInWhichTheyRun)
{
    Open();
    m_battle->StartBattle();
    Run(2 * kFrame);
    // Two frames have passed, so the command runs in the third. The recording must name that
    // frame, 3, because a replay has to repeat the change at the moment when it took effect.
    Give(1, ObjectiveOwner::PlayerActive);
    EXPECT_EQ(Held(), 0);
    Run(kFrame);
    EXPECT_EQ(Held(), 1);
    const auto& recorded = Session::m_recordCurrent->m_commands;
    ASSERT_EQ(recorded.size(), 1u);
    EXPECT_EQ(WriteJson(recorded[0]->Dictionary()), R"({"f":3,"c":"CommandObjective","d":{"id":1,"owner":"PlayerActive"}})");

    Give(2, ObjectiveOwner::PlayerActive);
    // The command for point 2 is still waiting here, and the reset has to drop it before a frame
    // can run it.
    CommandSystem::Reset();
    Run(kFrame);
    EXPECT_EQ(Held(), 1) << "nothing is left for the next battle";
}

TEST_F(CommandTest, AReplayRepeatsThemOnceAndSkipsWhatItCannotRead)
{
    const auto replay = std::make_shared<Replay>();
    // The second entry has an unknown owner and the third an unknown command. Neither may hold up
    // the fourth, which shares their frame and gives its numbers as text.
    replay->m_commands = {Entry(R"({"f": 0, "c": "CommandObjective", "d": {"id": 0, "owner": "PlayerActive"}})"),
                          Entry(R"({"f": 2, "c": "CommandObjective", "d": {"id": 1, "owner": "Nobody"}})"),
                          Entry(R"({"f": 2, "c": "CommandFormatDisk", "d": {}})"),
                          Entry(R"({"f": "2", "c": "CommandObjective", "d": {"id": "2", "owner": "PlayerActive"}})"),
                          Entry(R"({"f": 4, "c": "CommandBattleEnd", "d":
                              {"m": 0, "f": false, "r": {"Freemium1": 3}, "s": "ActiveWin", "b": "RaidPVP", "o": null}})")};
    Session::SetReplayCurrent(replay);
    const auto ends = Counter<ReplayBattleEndEvent>::Make();
    Open(UserState::WatchingReplay);
    EXPECT_EQ(Held(), 1) << "before anybody lands";
    // While a replay is watched, new commands are ignored. If this one counted, points 0, 1 and 2
    // would make 3 at frame 2.
    Give(1, ObjectiveOwner::PlayerActive);
    // The command system's own count is used, because Open has already run a frame.
    while (CommandSystem::CurrentFrame() < 2)
        Run(kFrame);
    EXPECT_EQ(Held(), 2) << "what is new doesn't count";
    EXPECT_EQ(m_log.Lines().back().m_level, LogLevel::Warning);

    // Three more frames go past frame 4, in which the recorded end is due.
    Run(3 * kFrame);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    Run(1.1);
    EXPECT_EQ(ends->Take(), 1);
    EXPECT_TRUE(replay->m_commands[0]->Done());
    // Clears the marks of what has been done, so that the same replay can be watched again from
    // the beginning.
    replay->Reset();
    EXPECT_FALSE(replay->m_commands[0]->Done());
}

TEST_F(CommandTest, ARecordedBattleEndsOnce)
{
    const auto replay = std::make_shared<Replay>();
    // All hundred entries are due in frame 2. The first ends the battle, and the others must not
    // announce the end again.
    for (int i = 0; i < 100; ++i)
        replay->m_commands.push_back(
            Entry(R"({"f": 2, "c": "CommandBattleEnd", "d": {"s": "ActiveWin", "b": "RaidPVP", "r": {}, "o": "Ivy"}})"));
    Session::SetReplayCurrent(replay);
    const auto ends = Counter<ReplayBattleEndEvent>::Make();
    Open(UserState::WatchingReplay);
    Run(3);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    EXPECT_EQ(ends->Take(), 1);
}

/// A sequence may change the lists that it is given. The recording keeps them as they were.
TEST_F(CommandTest, ASequenceCanNotChangeTheRecording)
{
    Open();
    const Value given = Value::List{1, 2};
    // The delay keeps the sequence running, so that it is still in the agent's list when the test
    // reaches for its context.
    const auto sequence = SequenceFixture::Make(R"({"OnStart": [["Delay", 9, "OnStart"]]})", "skill");
    CommandPlaySequence command(sequence, -1, {{"numbers", given}});
    // Copies of a Value share their list, so this would also empty the command's data if the
    // command had not made a list of its own.
    given.AsList()->clear();
    const std::string recorded = WriteJson(command.GetData()["ct"]);
    EXPECT_EQ(recorded, R"({"numbers":[1,2]})");
    command.Execute();
    // The same from the other side: what a running sequence does to its context must not reach the
    // command.
    const auto played = SequenceSystem::Agent(m_battle)->Sequences().back();
    (*played->m_context)["numbers"].AsList()->clear();
    EXPECT_EQ(WriteJson(command.GetData()["ct"]), recorded);
}

TEST_F(CommandTest, AreReadAndWrittenInTheFormatOfRecordings)
{
    // Reading and writing back has to give the same text, down to the order of the keys and the
    // single decimal. The animation appears twice because i and r are written only when they were
    // given. The dash in some raw strings is needed since a vector ends with a bracket and a
    // quote, which would close a plain one.
    static constexpr std::pair<const char*, const char*> kForms[] = {
        {"CommandUnitTargeting", R"({"id":4,"m":1,"t":-1})"},
        {"CommandUnitAction", R"({"id":4,"s":"action.sword","t":7})"},
        {"CommandUnitLife", R"-({"id":4,"t":3,"p":"(12.5, 0.0, -3.2)","m":-20,"sourceId":-1})-"},
        {"CommandUnitAnimation", R"({"id":4,"a":2})"},
        {"CommandUnitAnimation", R"-({"id":4,"a":2,"i":1,"r":"(0.0, 90.0, 0.0)"})-"},
        {"CommandObjective", R"({"id":2,"owner":"PlayerActive"})"},
    };
    for (const auto& [name, data] : kForms)
    {
        const auto command = Commands::Create(name);
        ASSERT_TRUE(command) << name;
        EXPECT_STREQ(command->GetName(), name);
        command->LoadData(ReadJson(data).m_value);
        EXPECT_EQ(WriteJson(command->GetData()), data);
    }
}

TEST_F(CommandTest, TheFileOfABattleHoldsAllThatItsReplayNeeds)
{
    Open();
    m_battle->StartBattle();
    // This is beside the point at x = 10, so the soldier can capture it: the test gives no
    // command, yet expects a CommandObjective in the file. The -1.26 shows that positions are
    // rounded to one decimal, here -1.3.
    Unit::m_allUnits[0]->m_transform->SetPosition({10, 0, -1.26f});
    Run(12 * kFrame);
    const std::shared_ptr<Replay> recorder = Session::m_recordCurrent;
    // The next free id. Asking twice for the same name must return the same unit and not use up a
    // second id.
    const int id = Unit::m_unitCounter;
    EXPECT_EQ(recorder->AddCustomUnit(TeamPlayer::Passive, "damage.trap", {}), id);
    EXPECT_EQ(recorder->AddCustomUnit(TeamPlayer::Passive, "damage.trap", {}), id);

    const Value file = recorder->JSON();
    EXPECT_EQ(WriteJson(file["frames"][1][0]), R"-({"id":0,"pos":"(10.0, 0.0, -1.3)"})-");
    EXPECT_TRUE(file["userActiveArmy"]["units"].Has("0"));
    EXPECT_EQ(file["userPassiveArmy"]["units"][std::to_string(id)]["name_key"].AsText(), "damage.trap");
    ASSERT_GT(file["commands"].Size(), 0u);

    Replay watched;
    // The detour through text makes sure that the written form alone is enough to restore the
    // replay.
    watched.LoadData(ReadJson(WriteJson(file)).m_value);
    EXPECT_EQ(WriteJson(watched.JSON()["frames"]), WriteJson(file["frames"]));
    EXPECT_EQ(WriteJson(watched.m_commands[0]->Dictionary()["c"]), R"("CommandObjective")");
    Session::SetState(UserState::WatchingReplay);
    // Puts the counter back to where it stood in the battle. The viewer has to get the same id,
    // because recorded commands refer to units by it.
    Unit::m_unitCounter = id;
    EXPECT_EQ(watched.AddCustomUnit(TeamPlayer::Passive, "damage.trap", {}), id);
}
