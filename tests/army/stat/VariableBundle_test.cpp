/*
 * Checks how modifiers turn the default of a stat into its value, first on a single Variable and
 * then on a whole VariableBundle. Make builds a modifier without any global settings, so most
 * rules can be tested with plain objects. Only the last test needs a world, because there the
 * modifiers are given by name and looked up in the GlobalDataManager.
 */
#include "app/AllTypes.h"
#include "army/stat/MutagenDataBase.h"
#include "army/stat/VariableBundle.h"
#include "engine/object/World.h"
#include "session/GlobalDataManager.h"

#include <gmock/gmock.h>
#include <limits>

using testing::ElementsAre;
using Mode = MutagenData::MutagenMode;

namespace
{
// The defaults stand for what a test does not care about: value and rank zero, and one common
// name.
Mutagen Make(std::string p_stat, Mode p_mode, float p_value = 0, int p_rank = 0, std::string p_name = "m")
{
    return std::make_shared<const MutagenData>(MutagenData{std::move(p_name), p_rank, std::move(p_stat), p_mode, p_value});
}

// The variable is always named x, so a modifier for any other stat has to be ignored.
template <class T>
T Evaluated(T p_default, const std::vector<Mutagen>& p_mutagens)
{
    Variable<T> variable("x", p_default);
    variable.Evaluate(p_mutagens);
    return variable.Value();
}

// One stat of each class: whole, decimal and yes or no. The tests rely on these defaults, hp 10
// and move.speed 1.5.
VariableBundle Troop()
{
    VariableBundle bundle;
    bundle.m_intVariables.emplace_back("hp", 10);
    bundle.m_floatVariables.emplace_back("move.speed", 1.5f);
    bundle.m_boolVariables.emplace_back("flying", false);
    return bundle;
}
} // namespace

TEST(Variable, WholeNumbersTruncateEachTermBeforeAdding)
{
    // 10 + 5 - 2 gives 13. The hundred is meant for y and does not count.
    EXPECT_EQ(Evaluated(10, {Make("x", Mode::Add, 5), Make("x", Mode::Sub, 2), Make("y", Mode::Add, 100)}), 13);
    // 2.9 becomes 2 and 1.9 becomes 1, so the sum is 0 + 2 - 1.
    EXPECT_EQ(Evaluated(0, {Make("x", Mode::Add, 2.9f), Make("x", Mode::Sub, 1.9f)}), 1);
    // Truncation goes towards zero, so -2.5 becomes -2 and not -3.
    EXPECT_EQ(Evaluated(0, {Make("x", Mode::Set, -2.5f)}), -2);
    // A value beyond the range of int stops at its limit. A plain cast of such a float would be
    // undefined in C++.
    EXPECT_EQ(Evaluated(0, {Make("x", Mode::Set, 1e20f)}), std::numeric_limits<int>::max());
    EXPECT_EQ(Evaluated(0, {Make("x", Mode::Set, -1e20f)}), std::numeric_limits<int>::min());
}

TEST(Variable, TheHighestRankReplacesAndALaterOneWinsATie)
{
    EXPECT_EQ(Evaluated(10, {Make("x", Mode::Set, 7, 1), Make("x", Mode::Set, 3, 1)}), 3);
    EXPECT_EQ(Evaluated(10, {Make("x", Mode::Set, 7, 1), Make("x", Mode::Set, 3, 0)}), 7);
    // A rank below zero does not even replace the default, while rank zero does, as the next line
    // shows.
    EXPECT_EQ(Evaluated(10, {Make("x", Mode::Set, 3, -1)}), 10);
    // The replacement comes first and the addition works on it: 2 + 0.5.
    EXPECT_EQ(Evaluated(1.5f, {Make("x", Mode::Set, 2), Make("x", Mode::Add, 0.5f)}), 2.5f);
    // Enable has the higher rank and wins although Disable comes later. With equal ranks below,
    // the later Disable wins.
    EXPECT_TRUE(Evaluated(false, {Make("x", Mode::Enable, 0, 2), Make("x", Mode::Disable, 0, 1)}));
    EXPECT_FALSE(Evaluated(false, {Make("x", Mode::Enable, 0, 2), Make("x", Mode::Disable, 0, 2)}));
}

TEST(VariableBundle, ModifiersCountBeforeAndAfterTheFirstRead)
{
    VariableBundle bundle = Troop();
    bundle.AddMutagen(Make("hp", Mode::Add, 5));
    EXPECT_EQ(bundle.Read<int>("hp"), 15);
    const Mutagen faster = Make("move.speed", Mode::Add, 1);
    bundle.AddMutagen(faster);
    // The same modifier object is added twice but counts once: 1.5 + 1 and not 1.5 + 2.
    bundle.AddMutagen(faster);
    EXPECT_EQ(bundle.Read<float>("move.speed"), 2.5f);
    // The definition has this stat, but nothing has read or modified it yet, and Get gives null
    // for it.
    EXPECT_EQ(bundle.Get("flying"), nullptr);
    // The class asked for has to fit: move.speed is decimal, so asking for a whole variable gives
    // null and no conversion.
    EXPECT_EQ(bundle.Get<VariableInt>("move.speed"), nullptr);
}

TEST(VariableBundle, NewDefaultsKeepTheStatsClassAndItsModifiers)
{
    VariableBundle bundle = Troop();
    bundle.AddMutagen(Make("move.speed", Mode::Add, 1));
    bundle.SetDefaultValue("move.speed", 4.5f);
    EXPECT_EQ(bundle.Read<float>("move.speed"), 5.5f);
    // A whole number is given to a decimal stat. The stat stays decimal and keeps its modifier: 3
    // + 1.
    bundle.SetDefaultValue("move.speed", 3);
    EXPECT_EQ(bundle.Read<float>("move.speed"), 4.0f);
    // The other way round, hp stays whole and the new default is truncated to 7.
    bundle.SetDefaultValue("hp", 7.9f);
    EXPECT_EQ(bundle.Read<int>("hp"), 7);

    // A stat that the definition lacks shows its bare default at first. With its next modifier, the earlier ones count, too.
    bundle.AddMutagen(Make("shield", Mode::Add, 2));
    bundle.SetDefaultValue("shield", 1);
    EXPECT_EQ(bundle.Read<int>("shield"), 1);
    // Now all parts count: the default 1, the earlier 2 and the new 3.
    bundle.AddMutagen(Make("shield", Mode::Add, 3));
    EXPECT_EQ(bundle.Read<int>("shield"), 6);
    // Although shield can be read, it is left out here, as it is no part of the definition.
    EXPECT_FALSE(bundle.SerializeToDictionnary(false).Has("shield"));
    bundle.RemoveDefaultValue("shield");
    EXPECT_FALSE(bundle.Has("shield"));
}

TEST(VariableBundle, CopiesAreIndependent)
{
    VariableBundle kind = Troop();
    kind.SetDefaultValue("extra", 1);
    kind.AddMutagen(Make("hp", Mode::Add, 5));
    VariableBundle unit;
    unit.InitWithBundle(&kind);
    // A null bundle changes nothing: the unit keeps the hp of 15 that it took over before.
    unit.InitWithBundle(nullptr);
    VariableBundle plainCopy = kind;
    kind.AddMutagen(Make("hp", Mode::Add, 100));
    kind.SetDefaultValue("extra", 2);
    EXPECT_EQ(unit.Read<int>("hp"), 15);
    // The default set with SetDefaultValue does not pass through InitWithBundle, but the plain C++
    // copy has it, with the value from the time of copying.
    EXPECT_FALSE(unit.Has("extra"));
    EXPECT_EQ(plainCopy.Read<int>("hp"), 15);
    EXPECT_EQ(plainCopy.Read<int>("extra"), 1);
}

TEST(VariableBundle, ListsTheNamesForTheServer)
{
    VariableBundle bundle;
    bundle.AddMutagens({Make("x", Mode::Add, 0, 0, "a"), Make("y", Mode::Set, 0, 0, "b"), Make("y", Mode::Set, 0, 0, "c"),
                        Make("x", Mode::Sub, 0, 0, "d")});
    // For y, b and c have the same rank, so the later c replaces b and b is not named. The
    // additions and subtractions for x all count. The full list names b as well.
    EXPECT_THAT(bundle.MutagensName(), ElementsAre("a", "c", "d"));
    EXPECT_THAT(bundle.MutagensNameFullList(), ElementsAre("a", "b", "c", "d"));
}

TEST(VariableBundle, SerialisesEveryStatOnce)
{
    VariableBundle bundle = Troop();
    // The name hp now exists as a whole and as a decimal stat. It must appear once, with the whole
    // value 10.
    bundle.m_floatVariables.emplace_back("hp", 99.0f);
    bundle.AddMutagen(Make("flying", Mode::Enable));
    // With false the present values are written, so flying is on. With true the bare defaults are
    // written.
    EXPECT_EQ(bundle.SerializeToDictionnary(false), Value::Of({{"hp", 10}, {"move.speed", 1.5f}, {"flying", true}}));
    EXPECT_EQ(bundle.SerializeToDictionnary(true), Value::Of({{"hp", 10}, {"move.speed", 1.5f}, {"flying", false}}));
}

TEST(VariableBundle, ModifiersAreNamedInTheGlobalSettings)
{
    RegisterAllTypes();
    World world;
    auto& manager = SceneObject::Create("Settings").AddComponent<GlobalDataManager>();
    manager.m_globalData = std::make_shared<GlobalData>();
    manager.m_globalData->m_mutagenDataBase = std::make_shared<MutagenDataBase>();
    manager.m_globalData->m_mutagenDataBase->m_mutagens = {{"PW_1", 0, "hp", Mode::Add, 1}, {"PW_1", 0, "hp", Mode::Add, 5}};

    VariableBundle bundle = Troop();
    bundle.AddMutagens({std::string("PW_1"), std::string("PW_1"), std::string("unknown")});
    // 10 + 5: neither the first record's 1 nor the repeated name adds anything, and the unknown
    // name is passed over.
    EXPECT_EQ(bundle.Read<int>("hp"), 15) << "the later record of a name counts, and once";
    EXPECT_TRUE(bundle.HasMutagen("PW_1"));
    bundle.RemoveMutagen("PW_1");
    // Removing a name that was never found does no harm, and hp is back at its default.
    bundle.RemoveMutagen("unknown");
    EXPECT_EQ(bundle.Read<int>("hp"), 10);
}
