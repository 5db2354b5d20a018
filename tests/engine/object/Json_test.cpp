/*
 * Checks ReadJson and WriteJson: which kind a number gets, what the writer emits, which lines are
 * recorded and how broken text is refused. A read yields either a value or an error with its line,
 * and converts to bool accordingly. Written text must survive another read and write unchanged,
 * which is tried with one fixed text and with thousands of damaged ones.
 */
#include "engine/object/Json.h"

#include <gtest/gtest.h>
#include <random>

TEST(Json, KindsOrderAndDuplicates)
{
    // The second z replaces the value but keeps the first place. 3000000000 exceeds a 32-bit int
    // and becomes Long, while 2.0 and 1e2 are Double because of their notation, though both are
    // whole.
    const auto read = ReadJson(R"({"z": 1, "a": [3000000000, 2.0, 1e2, true, null, "é\u00e9"], "z": {"last": -1}})");
    ASSERT_TRUE(read) << read.m_error;
    EXPECT_EQ(read.m_value.Members().begin()->first, "z");
    EXPECT_EQ(read.m_value["z"]["last"].GetKind(), Value::Kind::Int);
    const Value& list = read.m_value["a"];
    EXPECT_EQ(list[0].GetKind(), Value::Kind::Long);
    EXPECT_EQ(list[1].GetKind(), Value::Kind::Double);
    EXPECT_EQ(list[2].GetKind(), Value::Kind::Double);
    EXPECT_EQ(list[5].AsText(), "éé");
    // This is 2^64 - 1, too large for a signed 64-bit integer.
    EXPECT_EQ(ReadJson("18446744073709551615").m_value.GetKind(), Value::Kind::Double);
    EXPECT_EQ(ReadJson("123456789012345678901234567890").m_value.AsDouble(), 123456789012345678901234567890.0);
}

TEST(Json, WritesCompactAndReadsBackTheSame)
{
    // The text is already in the writer's own form, so it can be compared directly: 2.0 keeps its
    // fraction, -0.0 its sign, and the members their order.
    const std::string text = R"({"a":[1,3000000000,2.0,0.1,1e+300,-0.0],"b":{"c":"\"\\\n\u0001é"},"":[],"t":true,"n":null})";
    const auto read = ReadJson(text);
    ASSERT_TRUE(read) << read.m_error;
    EXPECT_EQ(WriteJson(read.m_value), text);
}

TEST(Json, WritesWhatJsonDoesNotKnow)
{
    // The writer uses the digits that a float needs; widened to double, the same number would read
    // 0.10000000149011612.
    EXPECT_EQ(WriteJson(0.1f), "0.1");
    EXPECT_EQ(WriteJson(1.0f / 0.0f), "null");
    EXPECT_EQ(WriteJson(glm::vec3(1, 0.5f, -2)), "[1.0,0.5,-2.0]");
    EXPECT_EQ(WriteJson(Color{1, 0, 0, 1}), "\"#FF0000\"");
    EXPECT_EQ(WriteJson(EnumValue{"Kind", "Archer", 2}), "\"Archer\"");
    EXPECT_EQ(WriteJson(std::make_shared<Object>()), "null");
    // C3 begins a two-byte character whose second byte is missing, so U+FFFD takes its place.
    EXPECT_EQ(WriteJson("cut \xC3"), "\"cut \xEF\xBF\xBD\"");
}

TEST(Json, TellsTheLinesOfMembers)
{
    JsonLines lines;
    const auto read = ReadJson("{\n\"a\": 1,\n\n\"b\": [5\n,\n6,\n{\n\"c\": 0}]\n}", &lines);
    ASSERT_TRUE(read);
    EXPECT_EQ(lines.Of(read.m_value, "a"), 2);
    EXPECT_EQ(lines.Of(read.m_value, "b"), 4);
    EXPECT_EQ(lines.Of(read.m_value, "none"), 1);
    const Value& list = read.m_value["b"];
    EXPECT_EQ(lines.Of(&list.Items(), 0), 4);
    EXPECT_EQ(lines.Of(&list.Items(), 1), 6);
    EXPECT_EQ(lines.Of(&list.Items(), 9), 0);
    EXPECT_EQ(lines.Of(list[2], "c"), 8);
}

TEST(Json, WrongTextsAreErrorsWithTheirLine)
{
    // A reader that recursed without a limit would exhaust the stack on this text.
    const std::string deep(1'000'000, '[');
    const std::vector<std::pair<std::string, int>> cases = {{"", 1},
                                                            {"{", 1},
                                                            {"{\n\"a\": \n", 2},
                                                            {"[1,\n2,\n]", 3},
                                                            {"{\"a\":1}\nx", 2},
                                                            {"\"\xff\"", 1},
                                                            {"\"\xC3", 1},
                                                            {"{a:1}", 1},
                                                            {"\"cut", 1},
                                                            {"[01]", 1},
                                                            {"nan", 1},
                                                            {"[1e999]", 1},
                                                            {deep, 1},
                                                            {std::string(3, '\0'), 1},
                                                            {"\"\\ud800\"", 1},
                                                            {"// no", 1},
                                                            {"'a'", 1}};
    for (const auto& [text, line] : cases)
    {
        const auto read = ReadJson(text);
        EXPECT_FALSE(read) << text.substr(0, 20);
        EXPECT_EQ(read.m_line, line) << text.substr(0, 20) << ": " << read.m_error;
        EXPECT_TRUE(read.m_value.IsNone());
    }
    // The message must not quote the text, which may hold something confidential.
    EXPECT_EQ(ReadJson(R"({"token": "secret)").m_error.find("secret"), std::string::npos);
    EXPECT_TRUE(ReadJson(std::string(kJsonMaxDepth, '[') + std::string(kJsonMaxDepth, ']')));
}

TEST(Json, DamagedTextsNeverCrash)
{
    const std::string good = R"({"users":[{"name":"Ada","level":12,"at":[1.5,2e3,-7]},{"name":"Bo\u00e9"}],"ok":true,"none":null})";
    // The fixed seed gives the same texts in each run, so a failure can be repeated.
    std::mt19937 random(7);
    for (int i = 0; i < 20'000; ++i)
    {
        std::string text = good.substr(0, random() % (good.size() + 1));
        for (unsigned change = random() % 4; change > 0 && !text.empty(); --change)
            text[random() % text.size()] = static_cast<char>(random());
        JsonLines lines;
        if (const auto read = ReadJson(text, &lines))
        {
            // Two written forms are compared, because the damaged text itself may be spelled
            // differently, for example with 2e3 or an escaped letter.
            const std::string written = WriteJson(read.m_value);
            ASSERT_EQ(WriteJson(ReadJson(written).m_value), written) << text;
        }
    }
}
