// The catalogue of requests. Requests that it lacks are dropped, and their callers don't notice.
#include "engine/content/Assets.h"
#include "net/NetFixture.h"

#include <gmock/gmock.h>
#include <regex>

namespace
{
class RequestCatalogueTest : public NetFixture
{
};

TEST_F(RequestCatalogueTest, HasEveryRequestOfTheCode)
{
    const auto catalogue = Assets::Load<Quorvel::RequestConfigurationSetting>("Request Setting");
    ASSERT_TRUE(catalogue);
    // Names in calls, and names in lists and variables, which are recognised by their last word.
    const std::regex name(R"re((?:BatchEvent|SendEvent|SendRequest)\((?:[^;"]*,)?\s*"(\w+)"|)re"
                          R"re("([a-z_]+_(?:get|status|refresh|buy|upgrade|accelerate))")re");
    // Counts the names found. Without it the test would also pass if the pattern no longer matched
    // anything.
    int found = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("src"))
    {
        if (file.path().extension() != ".cpp")
            continue;
        const std::string text = ReadBytes(file.path());
        // The second half of the pattern matches any quoted word with such an ending, so files
        // that have nothing to do with requests are left out.
        if (text.find("RequestManager") == std::string::npos)
            continue;
        for (std::sregex_iterator match(text.begin(), text.end(), name), end; match != end; ++match, ++found)
        {
            // Only one of the two groups takes part in a match and the other is empty, so joining
            // them gives the name.
            const std::string request = (*match)[1].str() + (*match)[2].str();
            EXPECT_TRUE(catalogue->Find(request)) << request << " in " << file.path();
        }
    }
    EXPECT_GT(found, 0);
}

/// A parser class that the list lacks reads no reply, and no message says so.
TEST_F(RequestCatalogueTest, ListsEveryParserClass)
{
    const auto catalogue = Assets::Load<Quorvel::RequestConfigurationSetting>("Request Setting");
    ASSERT_TRUE(catalogue);
    // With commas around both the list and the name, only whole names match: "B" is not found in
    // "A,BC".
    const std::string listed = "," + catalogue->m_currentrequestConfiguration.m_parsing + ",";
    for (const auto& file : std::filesystem::directory_iterator("src/net/parser"))
        if (file.path().extension() == ".cpp")
            EXPECT_THAT(listed, testing::HasSubstr("," + file.path().stem().string() + ","));
}

TEST_F(RequestCatalogueTest, ImportsTextsOverEntries)
{
    Quorvel::RequestConfigurationSetting catalogue;
    // One entry that the text doesn't mention, and one that it replaces.
    catalogue.m_listRequestEvent = {{"kept", "m", RequestMethod::PUT, ""}, {"news", "old", RequestMethod::PUT, ""}};
    catalogue.ImportXML(R"(<any><zeta>{"path": "z", "method": "DELETE", "comments": "c"}</zeta><news>{"path": "a"}</news>
                           <bad>{"method": "get"}</bad><worse>5</worse></any>)");
    // The two are "bad", which has no path, and "worse", which is no object. They are left out
    // without stopping the import.
    EXPECT_EQ(m_log.Count("damaged entry"), 2);
    ASSERT_EQ(catalogue.m_listRequestEvent.size(), 3u);
    // The result follows the paths "a", "m", "z"; by name, "kept" would come first. "news" has
    // lost its PUT, as an entry without a method becomes a GET.
    EXPECT_EQ(catalogue.m_listRequestEvent[0].m_name, "news");
    EXPECT_EQ(catalogue.m_listRequestEvent[0].m_method, RequestMethod::GET);
    EXPECT_EQ(catalogue.m_listRequestEvent[1].m_name, "kept");
    EXPECT_EQ(catalogue.m_listRequestEvent[2].m_method, RequestMethod::DELETE);

    // A text that breaks off leaves the entries as they were.
    catalogue.ImportXML("<any><news>");
    EXPECT_EQ(catalogue.m_listRequestEvent.size(), 3u);
}
} // namespace
