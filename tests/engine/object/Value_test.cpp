/*
 * Checks the loosely typed Value and the Dictionary and Color beside it. Reading never fails:
 * numbers are clamped and cut, and a wrong type or shape gives a fallback or none. Lists and
 * dictionaries are shared between Values until Copy, which keeps the sharing inside the copied
 * tree.
 */
#include "engine/object/Value.h"

#include <gtest/gtest.h>
#include <limits>

TEST(Value, NumbersConvertClampedAndCutOthersGiveTheFallback)
{
    EXPECT_EQ(Value(2.9).AsInt(), 2);
    EXPECT_EQ(Value(-2.9f).AsLong(), -2);
    EXPECT_EQ(Value(5'000'000'000).AsInt(), std::numeric_limits<std::int32_t>::max());
    EXPECT_EQ(Value(-1e300).AsLong(), std::numeric_limits<std::int64_t>::min());
    EXPECT_EQ(Value(1e300).AsFloat(), std::numeric_limits<float>::max());
    EXPECT_EQ(Value(std::numeric_limits<double>::quiet_NaN()).AsInt(7), 7);
    // Text is not parsed as a number, so the fallback is returned, just as for NaN above.
    EXPECT_EQ(Value("12").AsInt(7), 7);
    EXPECT_TRUE(Value(1).AsBool(true));
    EXPECT_EQ(Value(3).AsText(), "");
}

TEST(Value, ReadingAWrongShapeIsNone)
{
    const Value reply = Value::Of({{"users", Value(Value::List{1, "two"})}});
    EXPECT_EQ(reply["users"][1].AsText(), "two");
    // A negative index, a name asked of a list and a missing member all read as none, so chains of
    // lookups need no checks between them.
    EXPECT_TRUE(reply["users"][-1].IsNone());
    EXPECT_TRUE(reply["users"]["name"].IsNone());
    EXPECT_TRUE(reply["nobody"][3]["x"].IsNone());
    EXPECT_EQ(Value(3).Size(), 0u);
}

TEST(Value, ContainersAreSharedUntilCopied)
{
    Value inner = Value::NewList();
    const Value outer = Value::Of({{"a", inner}, {"b", inner}});
    const Value copy = outer.Copy();
    // Seen through outer, which shares the list, but not through copy, which was made before.
    inner.Add(1);
    EXPECT_EQ(outer["a"].Size(), 1u);
    EXPECT_EQ(copy["a"].Size(), 0u);
    copy["a"].AsList()->push_back(2);
    EXPECT_EQ(copy["b"].Size(), 1u) << "what was one list is one list in the copy";
}

TEST(Value, TakesAMemberOfItself)
{
    Value value(Value::List{Value(Value::List{42})});
    // The right side lives inside the list that this assignment releases, so it must be secured
    // first.
    value = value[0];
    value = value[0];
    EXPECT_EQ(value.AsInt(), 42);
}

TEST(Value, DeepAndCircularContainersNeedNoStack)
{
    const auto nest = []
    {
        Value value = 1;
        // Wraps the value 100,000 times, alternating lists and dictionaries. Recursive copying,
        // comparing, printing or freeing could exhaust the stack at this depth.
        for (int i = 0; i < 100'000; ++i)
            value = i % 2 ? Value(Value::List{value}) : Value::Of({{"in", value}});
        return value;
    };
    {
        const Value one = nest();
        const Value copy = one.Copy();
        EXPECT_TRUE(one == copy);
        EXPECT_FALSE(one == copy[0]);
        EXPECT_FALSE(one.ToText().empty());
    }

    Value left = Value::NewList(), right = Value::NewList();
    left.Add(left);
    right.Add(right);
    EXPECT_TRUE(left == right);
    // A container met again inside itself is printed as null, which ends the text.
    EXPECT_EQ(left.ToText(), "[null]");
    const Value copy = left.Copy();
    EXPECT_EQ(&copy[0].Items(), &copy.Items());
    // Each list owns itself, so its count of owners would never reach zero; clearing breaks the
    // circle.
    for (const Value& circle : {left, right, copy})
        circle.AsList()->clear();
}

TEST(Value, TextsOfScalars)
{
    EXPECT_EQ(Value(0.5f).ToText(), "0.5");
    EXPECT_EQ(Value(0.1f).ToText(), "0.1");
    EXPECT_EQ(Value(100000.0).ToText(), "100000");
    EXPECT_EQ(Value(true).ToText(), "true");
    EXPECT_EQ(Value().ToText(), "");
    EXPECT_EQ(Value(EnumValue{"Kind", "Archer", 2}).ToText(), "Archer");
}

TEST(Dictionary, KeepsItsOrderThroughGrowthAndRemoval)
{
    Dictionary members;
    for (int i = 0; i < 1000; ++i)
        members.Set("key" + std::to_string(i), i);
    // Setting an existing key keeps its place, whereas a removed key that is set again moves to
    // the end.
    members.Set("key3", "again");
    EXPECT_TRUE(members.Remove("key0"));
    EXPECT_FALSE(members.Remove("key0"));
    members.Set("key0", "last");

    EXPECT_EQ(members.Size(), 1000u);
    EXPECT_EQ(members.begin()->first, "key1");
    EXPECT_EQ((members.end() - 1)->first, "key0");
    EXPECT_EQ(members.Find("key3")->AsText(), "again");
    for (int i = 4; i < 1000; ++i)
        ASSERT_EQ(members.Find("key" + std::to_string(i))->AsInt(), i);
    const Dictionary copy = members;
    members.Clear();
    EXPECT_FALSE(members.Has("key5"));
    EXPECT_TRUE(copy.Has("key5"));
}

TEST(Color, TextForm)
{
    EXPECT_EQ(Color::FromText("#ff8000")->ToText(), "#FF8000");
    EXPECT_EQ(Color::FromText("#FF800040")->ToText(), "#FF800040");
    // Six or eight hex digits after the # are required. Signs are refused too, although a number
    // parser might accept them.
    for (const char* wrong : {"", "#", "ff8000", "#ff80", "#ff800g", "#-1-1-1", "#ff8000400"})
        EXPECT_FALSE(Color::FromText(wrong)) << wrong;
}
