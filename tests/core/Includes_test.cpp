// The folders of src have an order, their floors: a header includes nothing from a floor above its own. A .cpp file may, except in the
// engine and the core.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>
#include <string>
#include <vector>

namespace
{
/// From the lowest to the highest, as in ARCHITECTURE.md.
const std::vector<std::string> kFloors{
    "engine", "core", "economy", "events",  "army", "sequence/engine", "presentation", "world", "services",
    "base",   "net",  "social",  "session", "plan", "battle",          "sequence",     "start", "app",
};

struct Include
{
    std::string m_place; ///< file and line
    std::string m_included;
};

std::vector<Include> IncludesOf(const std::filesystem::path& p_file)
{
    static const std::regex include("^\\s*#\\s*include\\s+\"([^\"]+)\"");
    std::vector<Include> includes;
    std::ifstream text(p_file);
    int number = 1;
    for (std::string line; std::getline(text, line); ++number)
        if (std::smatch match; std::regex_search(line, match, include))
            includes.push_back({p_file.string() + ":" + std::to_string(number), match.str(1)});
    return includes;
}

/// The floor of the file; -1 for an unknown folder. The longest match counts: sequence/engine lies below the rest of sequence.
int FloorOf(const std::string& p_path)
{
    int floor = -1;
    std::size_t longest = 0;
    for (std::size_t i = 0; i < kFloors.size(); ++i)
        if (kFloors[i].size() > longest && p_path.starts_with(kFloors[i] + "/"))
        {
            floor = static_cast<int>(i);
            longest = kFloors[i].size();
        }
    return floor;
}
} // namespace

TEST(Includes, TheEngineIncludesOnlyItselfAndTheCoreOnlyTheEngine)
{
    for (const auto& [room, allowed] : {std::pair("src/engine", "^engine/"), std::pair("src/core", "^(engine|core)/")})
    {
        int count = 0;
        for (const auto& file : std::filesystem::recursive_directory_iterator(room))
            for (const Include& include : IncludesOf(file.path()))
            {
                ++count;
                EXPECT_TRUE(std::regex_search(include.m_included, std::regex(allowed)))
                    << include.m_place << " includes " << include.m_included;
            }
        EXPECT_GT(count, 0) << room;
    }
}

TEST(Includes, HeadersIncludeOnlyTheirOwnFloorAndThoseBelow)
{
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src"))
    {
        if (file.path().extension() != ".h")
            continue;
        const std::string path = std::filesystem::relative(file.path(), "src").generic_string();
        const int own = FloorOf(path);
        EXPECT_GE(own, 0) << path << " lies on no floor: give its folder a place in the order";
        for (const Include& include : IncludesOf(file.path()))
        {
            ++count;
            EXPECT_LE(FloorOf(include.m_included), own) << include.m_place << " includes " << include.m_included << " from a floor above";
        }
    }
    EXPECT_GT(count, 0);
}
