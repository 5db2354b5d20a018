// For writers and translators: every sentence with gaps, in all languages, with all texts that can fill them.
//   test_core --gtest_also_run_disabled_tests --gtest_filter=*Sentences*
#include "core/language/LanguageSettings.h"

#include <boost/algorithm/string/replace.hpp>
#include <boost/algorithm/string/split.hpp>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <map>
#include <regex>

namespace
{
using Quorvel::LanguageTable;

/// What can fill a gap of a sentence, such as [UNIT]. Names and keys are regular expressions.
struct Gap
{
    // Must fit the whole name between the brackets: "TIME" alone wouldn't cover ORDER.TIME, which
    // is why that entry lists both.
    const char* m_name;  ///< name of the gap
    const char* m_key;   ///< key of the sentence
    const char* m_texts; ///< keys of the texts that can fill it; or "=" and the words themselves, with "|" between them
};

// The pattern has to match a whole key, so unit.dwarf.name fits, but a longer key such as
// unit.dwarf.name.plural doesn't.
constexpr const char* kHeroes = R"(unit\.(dwarf|sculptor|fireadept|priestess|jumper|bluemagician)\.name)";
constexpr const char* kTroops = R"(unit\.(peasant|archer|guard|horseman)\.name\.plural)";

/// The first entry that fits counts.
constexpr Gap kGaps[] = {
    {"MAP", R"(.*\.campaign\..*)", R"(stage\..*)"},
    {"MAP", ".*", "Map(?!Camp).*"},
    {"1", R"(defenselog\.cell\.(conquest|challenge|raid).*)", "Map(?!Camp).*"},
    {"1", R"(defenselog\.cell\.date|settings.*)", "=3h 20m"},
    {"1", R"(upgrade\.camplevelrequired)", R"(camp\.(peasant|archer|guard|horseman)\.name)"},
    {"1", R"(upgrade\.levelrequired)", kHeroes},
    {"PLAYER1", R"(.*\.robbers)", R"(raid\..*)"},
    {"UNIT", R"(unlock\.unit|battleresult\.unlockunit)", kTroops},
    {"UNIT|UNIT_NAME|HERO_NAME", ".*", kHeroes},
    {"TROOPS|TROOPS_NAME", ".*", kTroops},
    {"BUILDING.*", ".*", R"(camp\.(peasant|archer|guard|horseman)\.name|(mine|storage)\.freemium.)"},
    {"LEAGUE", ".*", R"(league\.(wood|stone|bronze|silver|gold|crystal|imperial|champion))"},
    {"RANK", ".*", R"(league\.rank\.\d+)"},
    {"STAGE|STAGE_NAME", ".*", R"(stage\..*)"},
    {"FACTION_RANK", ".*", R"(faction\.rank\..*)"},
    {"STORE", ".*", "=Games"},
    {"APPSTORE", ".*", R"(various\.store\.android)"},
    {"TIME|ORDER.TIME", ".*", "=0:20"},
    {"NUMBER", ".*", "=➋"},
    {"WP|TR|IN|TOWER|IP", ".*", "=*"},
    {"PLAYER.*|DEFENDER|IGN.*|.*_NAME", ".*", "=Ann|Old Bertram"},
    {".*", ".*", "=5"},
};

// Takes the first entry of kGaps that fits both the gap and the key of the sentence: UNIT in
// unlock.unit gets the troops, and in other sentences the heroes. The result of the search is used
// without asking whether there is one. The entry with ".*" twice must therefore stay, and stay
// last, because entries below it wouldn't get their turn.
std::vector<std::string> WordsFor(const std::string& p_gap, const std::string& p_key, const LanguageTable& p_table)
{
    const auto fits = [](const std::string& p_text, const char* p_pattern) { return std::regex_match(p_text, std::regex(p_pattern)); };
    const auto gap =
        std::ranges::find_if(kGaps, [&](const Gap& p_each) { return fits(p_gap, p_each.m_name) && fits(p_key, p_each.m_key); });
    std::vector<std::string> words;
    // The words stand in the entry itself: "=Ann|Old Bertram" gives Ann and Old Bertram, with the
    // sign skipped by the + 1.
    if (gap->m_texts[0] == '=')
        return boost::algorithm::split(words, gap->m_texts + 1, [](char p_letter) { return p_letter == '|'; });
    // Otherwise the entry is a pattern for keys, and the words come from the table of the same
    // language, in its order. If no key fits, the list stays empty.
    const std::regex texts(gap->m_texts);
    for (const auto& [key, text] : p_table)
        if (std::regex_match(std::string(key), texts))
            words.push_back(text.AsText());
    return words;
}

// GoogleTest skips names with this prefix unless told otherwise. The test prints text for people
// to read and makes no comparisons.
TEST(Sentences, DISABLED_AreReadWithAllThatCanStandInTheirGaps)
{
    // An "@" before the bracket belongs to the gap and is replaced with it, while the group holds
    // the bare name: "@[UNIT]" looks up UNIT.
    const std::regex gaps(R"(@?\[([^\]]+)\])");
    for (const std::string& language : Quorvel::LanguageSettings::Languages())
    {
        fmt::print("\n=== {}\n", language);
        const auto table = Quorvel::LanguageSettings().LoadLanguageXML(language);
        for (const auto& [key, entry] : *table)
        {
            // A copy of its own, since the iterator below points into it. The gaps are later
            // filled in another copy.
            const std::string text = entry.AsText();
            // Sorted by the whole gap, and "@" sorts before "[". So "@[UNIT]" is replaced before
            // "[UNIT]", which would otherwise match inside it and leave the "@" behind.
            std::map<std::string, std::vector<std::string>> words;
            for (std::sregex_iterator gap(text.begin(), text.end(), gaps), end; gap != end; ++gap)
                words[gap->str()] = WordsFor(gap->str(1), std::string(key), *table);
            // The gap with the most words decides the number of lines. A sentence without gaps
            // leaves this at 0 and isn't printed.
            std::size_t most = 0;
            for (const auto& [gap, choice] : words)
                most = std::max(most, choice.size());
            for (std::size_t i = 0; i < most; ++i)
            {
                std::string sentence = text;
                for (const auto& [gap, choice] : words)
                    boost::algorithm::replace_all(sentence, gap, choice.empty() ? "???" : choice[i % choice.size()]);
                // The key stands only in the first line, and the fixed width of 45 keeps the
                // variants of a sentence below each other.
                fmt::print("{:45} {}\n", i == 0 ? std::string(key) : "", sentence);
            }
        }
    }
}
} // namespace
