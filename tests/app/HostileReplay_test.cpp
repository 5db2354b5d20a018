// Recordings come from other players, so nothing in them may stop the game: a file that can't be used is refused, an entry that can't be
// used is skipped.
#include "app/CampaignFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "plan/replay/PackedReplay.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayDetailsRequester.h"

#include <fmt/format.h>
#include <random>

namespace
{
/// Damages recordings, the same way for the same seed.
class Vandal
{
public:
    // All choices are drawn from this one generator in turn. Adding or removing a draw anywhere
    // changes the damage that follows for the same seed.
    explicit Vandal(unsigned p_seed) : _random(p_seed) {}

    // Gives 0 to p_end - 1, so p_end must not be 0.
    int Below(std::size_t p_end) { return static_cast<int>(_random() % p_end); }

    /// Cuts the file off, makes it longer, or changes some bytes.
    std::string SpoilBytes(std::string p_file)
    {
        // The file must not be empty, since its size is the divisor. Kind 0 keeps the bytes before
        // this place, possibly none; kind 1 inserts 1 to 64 equal bytes; kinds 2 and 3 overwrite 4
        // or 6 bytes.
        const std::size_t place = _random() % p_file.size();
        if (const int kind = Below(4); kind == 0)
            p_file.resize(place);
        else if (kind == 1)
            p_file.insert(place, std::string(1 + _random() % 64, static_cast<char>(_random())));
        else
            for (int i = 0; i < kind * 2; ++i)
                p_file[_random() % p_file.size()] = static_cast<char>(_random());
        return p_file;
    }

    /// Changes, repeats or removes one value anywhere in a list or dictionary.
    void Spoil(const Value& p_whole)
    {
        // Values without elements end here, which also keeps the division below from dividing by
        // zero.
        const std::size_t size = p_whole.Size();
        if (size == 0)
            return;
        const std::size_t place = _random() % size;
        if (p_whole.IsList())
        {
            const auto list = p_whole.AsList();
            // Goes down into a filled element nine times out of ten. Otherwise the whole element
            // is damaged like a single value.
            if (IsDeeper((*list)[place]))
                return Spoil((*list)[place]);
            // One time in six the element is repeated, with 1 to 2048 further copies, to test long
            // lists. The value is copied first, because inserting moves the list's elements.
            if (Below(6) == 0)
                list->insert(list->begin() + static_cast<std::ptrdiff_t>(place), std::size_t(1) << Below(12), Value((*list)[place]));
            else if (Below(6) == 0)
                list->erase(list->begin() + static_cast<std::ptrdiff_t>(place));
            else
                (*list)[place] = Spoiled((*list)[place]);
        }
        else
        {
            const auto dictionary = p_whole.AsDictionary();
            // The key is copied, because Remove destroys the entry that holds it.
            const std::string key = (dictionary->begin() + static_cast<std::ptrdiff_t>(place))->first;
            if (IsDeeper(p_whole[key]))
                return Spoil(p_whole[key]);
            if (Below(8) == 0)
                dictionary->Remove(key);
            else
                dictionary->Set(key, Spoiled(p_whole[key]));
        }
    }

private:
    bool IsDeeper(const Value& p_value) { return p_value.Size() > 0 && Below(10) > 0; }

    Value Spoiled(const Value& p_value)
    {
        // Squads keep their data as text that is JSON itself.
        if (const JsonResult inner = ReadJson(p_value.AsText()); inner && inner.m_value.Size() > 0 && Below(4) > 0)
        {
            // Damages the inner JSON and writes it back as text. The outer file stays readable, so
            // the damage gets as far as the code that reads the squad's data.
            Spoil(inner.m_value);
            return WriteJson(inner.m_value);
        }
        if (p_value.IsText() && !p_value.AsText().empty() && Below(2) == 0)
        {
            std::string text = p_value.AsText();
            // One character is replaced by one of 13 that matter in numbers, names and JSON, so
            // the text stays nearly right.
            text[_random() % text.size()] = "0_-9.,;(){}\"x"[_random() % 13];
            return text;
        }
        // Moves the number by -4 to 4, so 10 becomes 6 to 14 and may also stay 10. The sum is made
        // in 64 bits and can't overflow at the ends of int.
        if (p_value.IsNumber() && Below(2) == 0)
            return p_value.AsInt() + std::int64_t(Below(9)) - 4;
        // Wrong types, the limits of 32 bits and numbers beyond them, broken vectors, a very long
        // text, and names that may be valid elsewhere but not in this place.
        static const Value kJunk[] = {nullptr,
                                      true,
                                      0,
                                      -1,
                                      1,
                                      77,
                                      2147483647,
                                      std::numeric_limits<std::int32_t>::min(),
                                      99999999999,
                                      -1e300,
                                      0.5,
                                      "",
                                      "x",
                                      "-7",
                                      "99999999999",
                                      "(1e30, nan, -inf)",
                                      "(9999, 0, 9999)",
                                      "(0.0, 0.0, 0.0)",
                                      "unit.archer.name",
                                      "unit.dwarf.name",
                                      "unit.nobody.name",
                                      "MapMarsh",
                                      "battle.end",
                                      "battle.start",
                                      "action.fireball",
                                      "CommandBattleEnd",
                                      "CommandUnitLife",
                                      "CommandPlaySequence",
                                      std::string(100'000, 'A'),
                                      Value::NewList(),
                                      Value::NewDictionary()};
        // The table is static and holds a list and a dictionary. A copy keeps later damage to the
        // recording out of the table.
        return kJunk[_random() % std::size(kJunk)].Copy();
    }

    std::mt19937 _random;
};

class HostileReplayTest : public CampaignFixture
{
protected:
    static constexpr double kStep = 0.04;
    static constexpr int kHaste = 10; ///< a recording is played in a tenth of its time

    /// Wins a battle with the heroes' powers. Returns its recording with shortened times.
    Value Record()
    {
        Prepare("stage.barracks", 0);
        AttackStage("stage.barracks");
        // Gives the battle at most 5000 steps of 0.04 seconds, which is 200 seconds, and uses the
        // powers once a second.
        for (int i = 0; i < 5000 && BattleSystem::Status() != BattleStatus::ActiveWin; ++i)
        {
            if (i % 25 == 0)
                UsePowers();
            Frame(kStep);
        }
        // Writing and reading again gives plain JSON that is independent of the session's own
        // recording, which the changes below must not touch.
        const Value recording = ReadJson(WriteJson(Session::m_recordCurrent->JSON())).m_value;
        for (Value command : recording["commands"].Items())
            command.Set("f", command["f"].AsInt() / kHaste);
        return recording;
    }
    /// Watches the recording; false when it is refused.
    bool Watch(const std::string& p_file)
    {
        const auto replay = std::make_shared<Replay>();
        replay->m_map = Session::FindMap("MapPass");
        try
        {
            // A std::runtime_error is the one accepted way to refuse a file. Any other exception
            // leaves this function and fails the test.
            ReplayDetailsRequester::ReadFile(*replay, p_file);
        }
        catch (const std::runtime_error&)
        {
            return false;
        }
        Session::LoadReplay(replay, false);
        // 260 steps of 0.04 seconds are 10.4 seconds, enough for about 104 seconds of the original
        // battle at this haste.
        for (int i = 0; i < 260; ++i)
            Frame(kStep);
        return true;
    }
};

/// Run this by hand after a change to how recordings are read: --gtest_also_run_disabled_tests --gtest_filter=*Thousand*
/// --gtest_random_seed=1
TEST_F(HostileReplayTest, DISABLED_AThousandFilesDoNoHarm)
{
    const Value recording = Record();
    Vandal vandal(static_cast<unsigned>(GTEST_FLAG_GET(random_seed)));
    int watched = 0;
    for (int i = 0; i < 1000; ++i)
    {
        const Value spoiled = recording.Copy();
        // A quarter of the files are damaged as bytes after packing. The others get 1 to 8 changes
        // in their JSON and are packed properly, so they come further into the game.
        const bool isBroken = vandal.Below(4) == 0;
        for (int change = vandal.Below(8); change >= 0 && !isBroken; --change)
            vandal.Spoil(spoiled);
        const std::string text = WriteJson(spoiled);
        std::ofstream(testing::TempDir() + "hostile.json") << text; // to examine after a crash
        const std::string packed = PackReplay(text, m_folder);
        // Clears the log for each file, so an error found below belongs to this one. A refused
        // file must not log an error either.
        ClearLog();
        watched += Watch(isBroken ? vandal.SpoilBytes(packed) : packed) ? 1 : 0;
        for (const auto& line : m_log.Lines())
            EXPECT_NE(line.m_level, LogLevel::Error) << i << ": " << line.m_text;
        // Stops at the first failure, so that hostile.json still holds the text of the file that
        // caused it. For a file damaged as bytes, that is the text before the damage.
        ASSERT_FALSE(HasFailure()) << testing::TempDir() << "hostile.json";
    }
    fmt::print("{} were watched, the others refused\n", watched);
}
} // namespace
