/*
 * Puts condition calls to a context of named values and checks whether the answer is yes, no or
 * failed. A test builds the context and hands it to Check with a table of calls, or asks a single
 * call through Ask. Near-equal calls stand side by side in the tables, so that a false comparison,
 * a missing entry and an entry of the wrong type can be told apart.
 */
#include "sequence/LibraryFixture.h"

#include "battle/unit/EffectTag.h"
#include "engine/platform/Random.h"

namespace
{
class ContextConditionsTest : public LibraryFixture
{
};

TEST_F(ContextConditionsTest, NumbersOfAnyWidthAreComparedWithTheirOwnKind)
{
    // The last argument of CompareNumber turns the answer round: 3 equals 3, yet with true the
    // result is no. A named key replaces the literal of CompareFloat, so "double" is compared with
    // the 2.5 of "float" and not with 0. A missing left side answers no even to Unequal, a missing
    // right side fails, and CompareBool reads a missing entry as false.
    Check(m_owner,
          {{R"(["CompareNumber", "whole", "GreaterOrEqual", 3, false])", "yes"},
           {R"(["CompareNumber", "long", "Equal", 3, false])", "yes"},
           {R"(["CompareNumber", "whole", "Less", 3, false])", "no"},
           {R"(["CompareNumber", "whole", "Include", 3, false])", "no"},
           {R"(["CompareNumber", "whole", "Equal", 3, true])", "no"},
           {R"(["CompareNumber", "missing", "Unequal", 3, false])", "no"},
           {R"(["CompareNumber", "float", "Equal", 3, false])", "failed"},
           {R"(["CompareFloat", "float", "Greater", 2, "", false])", "yes"},
           {R"(["CompareFloat", "double", "Equal", 0, "float", false])", "yes"},
           {R"(["CompareFloat", "missing", "Unequal", 0, "", false])", "no"},
           {R"(["CompareFloat", "missing", "Unequal", 0, "missing", false])", "failed"},
           {R"(["CompareFloat", "whole", "Equal", 3, "", false])", "failed"},
           {R"(["CompareBool", "truth", true, false])", "yes"},
           {R"(["CompareBool", "missing", false, false])", "yes"},
           {R"(["CompareBool", "whole", true, false])", "failed"}},
          Context({{"whole", 3}, {"long", std::int64_t{3}}, {"float", 2.5f}, {"double", 2.5}, {"truth", true}}));
}

TEST_F(ContextConditionsTest, EntriesAreFoundInTheOwnAndInSharedContexts)
{
    // The shared entry is called "archer" because the condition looks up the value of "who", not
    // the word "who" itself.
    SharedContext::GetContext("battle")->Set("archer", 1);
    SharedContext::GetContext("battle")->Set("EffectTag", 4); // a number, as in a watched replay
    Check(m_owner,
          {{R"(["CheckKeyInContext", "", "who"])", "yes"},
           {R"(["CheckKeyInContext", "battle", "who"])", "no"},
           {R"(["CheckKeyInContext", "new", "who"])", "no"},
           {R"(["CheckEffectTagInContext", "", "Poison"])", "yes"},
           {R"(["CheckEffectTagInContext", "battle", "Fire"])", "yes"},
           {R"(["CheckEffectTagInContext", "new", "Normal"])", "no"},
           {R"(["IsInSharedContextUsingKeyFromContextValue", "battle", "who", true])", "yes"},
           {R"(["IsInSharedContextUsingKeyFromContextValue", "", "who", false])", "yes"},
           {R"(["IsInSharedContextUsingKeyFromContextValue", "battle", "nobody", true])", "no"},
           {R"(["GroupEmpty", "who"])", "no"},
           {R"(["GroupEmpty", "nobody"])", "yes"},
           {R"(["GroupEmpty", "none"])", "yes"},
           {R"(["GroupEmpty", ""])", "yes"}},
          Context({{"who", "archer"}, {"nobody", {}}, {"none", Value::NewList()}, {"EffectTag", Script::Enumerator(EffectTag::Poison)}}));
}

TEST_F(ContextConditionsTest, PlacesAreMeasuredToPlacesOfTheirKind)
{
    // The distance from here to there is 5, from the sides 3 and 4. With "limit" the 6 stored
    // there replaces the literal 0, so Less holds.
    Check(m_owner,
          {{R"(["CheckVectorDistance", "here", "there", "Equal", 5, ""])", "yes"},
           {R"(["CheckVectorDistance", "here", "there", "Less", 0, "limit"])", "yes"},
           {R"(["CheckVectorDistance", "flat", "flat", "Equal", 0, ""])", "yes"},
           {R"(["CheckVectorDistance", "limit", "there", "Greater", -1, ""])", "no"},
           {R"(["CheckVectorDistance", "flat", "there", "Less", 9, ""])", "failed"},
           {R"(["CheckVectorDistance", "here", "missing", "Less", 9, ""])", "failed"}},
          Context({{"here", glm::vec3(0)}, {"there", glm::vec3(3, 4, 0)}, {"flat", glm::vec2(1, 1)}, {"limit", 6.f}}));
    // A missing limit key is only logged, and the answer still fits the literal: 0 is less than 1.
    EXPECT_EQ(Ask(R"(["CheckVectorDistance", "here", "here", "Less", 1, "missing"])", m_owner, Context({{"here", glm::vec3(0)}})), "yes");
    EXPECT_EQ(m_log.Count("Missing key missing"), 1);
}

TEST_F(ContextConditionsTest, RandomIsTrueOnePercentMoreOftenThanItsValue)
{
    Random::Seed(7);
    const auto context = Context({{"always", "99"}, {"never", -1}, {"text", "often"}});
    // The bounds are counts of yes in 1000 draws. A value of 0 means about 10 and 50 means about
    // 510, so the ranges leave room for chance, while 99 and -1 must give exactly all and none.
    const struct
    {
        const char* m_call;
        int m_least, m_most;
    } cases[] = {{R"(["Random", 0])", 1, 25},
                 {R"(["Random", 50])", 450, 570},
                 {R"(["RandomCompareValue", "always"])", 1000, 1000},
                 {R"(["RandomCompareValue", "never"])", 0, 0},
                 {R"(["RandomCompareValue", "missing"])", 0, 0}};
    for (const auto& [call, least, most] : cases)
    {
        int count = 0;
        for (int i = 0; i < 1000; ++i)
            count += Ask(call, m_owner, context) == "yes";
        EXPECT_GE(count, least) << call;
        EXPECT_LE(count, most) << call;
    }
    // Text that holds a number, such as "99", is accepted, but a word makes the call fail instead
    // of answering no.
    EXPECT_EQ(Ask(R"(["RandomCompareValue", "text"])", m_owner, context), "failed");
}
} // namespace
