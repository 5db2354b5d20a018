// The lower floors of the house know nothing of the rooms above them.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

TEST(Includes, TheEngineKnowsOnlyItselfAndTheCoreOnlyTheEngine)
{
    static const std::regex include("^\\s*#\\s*include\\s+\"([^\"]+)\"");
    for (const auto& [room, allowed] : {std::pair("src/engine", "^engine/"), std::pair("src/core", "^(engine|core)/")})
    {
        int includes = 0;
        for (const auto& file : std::filesystem::recursive_directory_iterator(room))
        {
            std::ifstream text(file.path());
            int number = 1;
            for (std::string line; std::getline(text, line); ++number)
                if (std::smatch match; std::regex_search(line, match, include))
                {
                    ++includes;
                    EXPECT_TRUE(std::regex_search(match.str(1), std::regex(allowed)))
                        << file.path().string() << ":" << number << " includes " << match.str(1);
                }
        }
        EXPECT_GT(includes, 0) << room;
    }
}
