/*
 * Checks the static helpers of Utils: time stamps, number and markup texts, enumerator
 * descriptions, vector parsing, merging of dictionaries and hashing. Most tests compare a returned
 * value with a literal. The time test also steers the shared Clock and a static offset, so it
 * depends on the order of its lines. Rank and its partly filled description table exist for the
 * enumerator test alone.
 */
#include "core/util/Utils.h"

#include "engine/object/Clock.h"
#include "engine/object/Json.h"

#include <boost/describe/enum.hpp>
#include <gtest/gtest.h>
#include <limits>
#include <stdexcept>

using namespace Quorvel;

namespace
{
enum class Rank
{
    Low,
    Middle,
    High
};
BOOST_DESCRIBE_ENUM(Rank, Low, Middle, High)

std::shared_ptr<Dictionary> Read(const char* p_text)
{
    return ReadJson(p_text).m_value.AsDictionary();
}
} // namespace

// Low has no entry and two enumerators share one text, so both the missing and the ambiguous case
// can be tested.
template <>
struct EnumDescriptions<Rank>
{
    static constexpr std::initializer_list<std::pair<Rank, std::string_view>> kAll = {{Rank::Middle, "same"}, {Rank::High, "same"}};
};

TEST(Utils, TimestampCutsTheFractionAndTakesTheServersOffset)
{
    Clock::Current().SetDeviceDate(1.9);
    EXPECT_EQ(Utils::Timestamp(false), 1);
    Clock::Current().SetDeviceDate(1000.5);
    // The offset is subtracted: 1000.5 - 30 gives 970.5, and the whole-second forms give 1000 and
    // 970.
    Utils::m_timestampOffset = 30;
    EXPECT_EQ(Utils::Timestamp(true), Utils::Timestamp(false) - 30);
    EXPECT_DOUBLE_EQ(Utils::TimestampDouble(true), 970.5);
    // The offset is static and would otherwise shift the times seen by later tests in this
    // process.
    Utils::m_timestampOffset = 0;
    EXPECT_EQ(Utils::DateTimeToTimestamp(Utils::LinuxEpochToDateTime(1234567) + std::chrono::milliseconds(999)), 1234567);
}

TEST(Utils, NumberAndColourTexts)
{
    // The smallest int has no positive counterpart in int, so its digits can't be had by simply
    // negating it.
    const std::pair<int, const char*> numbers[] = {
        {0, "0"},       {999, "999"},      {1000, "1 000"},        {-1, "-1"},
        {-999, "-999"}, {-4500, "-4 500"}, {1234567, "1 234 567"}, {std::numeric_limits<int>::min(), "-2 147 483 648"}};
    for (const auto& [number, text] : numbers)
        EXPECT_EQ(Utils::GroupNumberSeparated(number), text);
    // 0.5 * 255 is 127.5 and is cut to 7F; the alpha of 0.2 isn't written.
    EXPECT_EQ(Utils::GetColorString({0.5f, 1, 0, 0.2f}, "x"), "<color=#7FFF00>x</color>");
    EXPECT_EQ(Utils::GetSizeString(12, "x"), "<size=12>x</size>");
}

TEST(Utils, EnumeratorsTravelByDescription)
{
    EXPECT_EQ(Utils::GetEnumDescription(Rank::High), "same");
    EXPECT_EQ(Utils::GetEnumDescription(Rank::Low), "Low");
    // Of two enumerators with the same text the later one is found. A described enumerator isn't
    // found by its own name, so "High" ends at Low, whose value is zero.
    EXPECT_EQ(Utils::GetEnumValueFromDescription<Rank>("same"), Rank::High);
    EXPECT_EQ(Utils::GetEnumValueFromDescription<Rank>("High"), Rank::Low);
}

TEST(Utils, VectorTexts)
{
    EXPECT_EQ(Utils::ParseVector3("(1.5, 0 ,-2.25e0)"), glm::vec3(1.5f, 0, -2.25f));
    EXPECT_EQ(Utils::ParseVector3("(1,2)"), glm::vec3(0));
    EXPECT_EQ(Utils::ParseVector3("("), glm::vec3(0));
    EXPECT_THROW(Utils::ParseVector3("(1,x,3)"), std::invalid_argument);

    // The 9 shows that the result was really written. 1e-60 is too small for a float and becomes
    // 0, while 1e99 below is refused.
    glm::vec3 three(9);
    EXPECT_TRUE(Utils::TryParseVector3("(1e-60,+2,3)", three));
    EXPECT_EQ(three, glm::vec3(0, 2, 3));
    for (const char* wrong : {"", "(", "()", "(1,x,3)", "(1,2)", "(1,2,3,4)", "(1,,3)", "(nan,0,0)", "(1e99,0,0)", "(+-1,0,0)"})
    {
        three = glm::vec3(9);
        EXPECT_FALSE(Utils::TryParseVector3(wrong, three)) << wrong;
        EXPECT_EQ(three, glm::vec3(0)) << wrong;
    }
    glm::vec2 two(0);
    EXPECT_TRUE(Utils::TryParseVector2("[4.5,-1]", two));
    EXPECT_EQ(two, glm::vec2(4.5f, -1));

    std::vector<float> parts;
    // The list is filled even on failure: the readable 1 stays and the unreadable x counts as 0.
    EXPECT_FALSE(Utils::CheckVectorString("(1,x)", 2, parts));
    EXPECT_EQ(parts, (std::vector<float>{1, 0}));
}

TEST(Utils, MergesDictionaries)
{
    const auto source = Read(R"({"a":{"b":1,"c":2},"x":1})");
    // The first dictionary is changed in place and returned. Nested dictionaries merge, so "b"
    // survives, while the plain 1 under "x" gives way to a dictionary.
    EXPECT_EQ(Utils::ResursivelyMergeIDictionary(source, Read(R"({"a":{"c":3},"d":4,"x":{"b":2}})")), source);
    EXPECT_EQ(WriteJson(source), R"({"a":{"b":1,"c":3},"x":{"b":2},"d":4})");
    EXPECT_EQ(Utils::ResursivelyMergeIDictionary(nullptr, source), source);

    std::string text;
    Utils::DisplayDictionaryString(text, Read(R"({"a":{"b":1},"n":null})"));
    EXPECT_EQ(text, "a : {\nb : 1\n}\nn : \n");
}

TEST(Utils, HashSkipsNone)
{
    // 17 is what remains when each value is skipped; order counts among the others.
    EXPECT_EQ(Utils::Hash({Value(), Value()}), 17);
    EXPECT_EQ(Utils::Hash({"a", Value(), 2}), Utils::Hash({"a", 2}));
    EXPECT_NE(Utils::Hash({"a", 2}), Utils::Hash({2, "a"}));
}
