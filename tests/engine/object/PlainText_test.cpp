/*
 * Checks that PlainText drops characters that show nothing, turns line breaks and special spaces
 * into plain ones, and trims both ends.
 */
#include "engine/object/PlainText.h"

#include <gtest/gtest.h>

TEST(PlainText, KeepsOnlyWhatCanBeSeen)
{
    struct Case
    {
        const char *m_written, *m_seen;
    };
    // A skin tone without its emoji vanishes as well, while the last case, with several scripts
    // and symbols, must pass unchanged.
    for (const auto& [written, seen] : {Case{"  Ann of Ash ", "Ann of Ash"},
                                        {"Ann\u3164", "Ann"},
                                        {"Ann🏽", "Ann"},
                                        {"\u3164\u3164\u3164", ""},
                                        {"\u115F\u1160\uFFA0\u2800\u00AD", ""},
                                        {"\u3000安\u3000娜\u3000", "安 娜"},
                                        {"one\ntwo\u2028three\u00A0four", "one two three four"},
                                        {"\u202Enna\u202C", "nna"},
                                        {"A\u200Dn\uFE0Fn\U000E0041", "Ann"},
                                        {"Волки ⚔ 🐺 é ｶﾞ 한국", "Волки ⚔ 🐺 é ｶﾞ 한국"}})
        EXPECT_EQ(PlainText(written), seen);
}
