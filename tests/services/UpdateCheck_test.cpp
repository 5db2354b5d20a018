// Which of the published builds is offered. The running one has the number 7.
#include "engine/content/Assets.h"
#include "engine/ui/text/Text.h"
#include "services/UpdateCheckDisplay.h"
#include "services/UpdateCheckWrapper.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>

namespace
{
using namespace Quorvel::UpdateCheck;

// Points the configuration of the game at the local server, whose answer then decides whether the
// window with the offer appears.
class UpdateCheckTest : public SessionFixture
{
protected:
    UpdateCheckTest()
    {
        // The index selects an entry of m_configurations; with the shipped -1 the check is off.
        m_configuration->m_currentConfiguration = 0;
        m_configuration->m_service = m_server.Address();
        m_configuration->m_configurations.at(0).API_TOKEN = "secret";
    }
    // The configuration is a shared object, so the index and the token must not stay behind for
    // other users of it.
    ~UpdateCheckTest() override
    {
        m_configuration->m_currentConfiguration = m_shippedIndex;
        m_configuration->m_configurations.at(0).API_TOKEN.clear();
    }

    /// Runs the game's check. Returns the window with the offer; null when nothing is offered.
    UpdateCheckDisplay* Start()
    {
        auto& wrapper = SceneObject::Create("UpdateCheck").AddComponent<UpdateCheckWrapper>();
        // Set before the first frame, so that the wrapper has its template when it begins to work.
        wrapper.m_popupUpdate = Assets::LoadTemplate("UIPopupUpdate");
        m_world.Frame(0);
        Await([] { return !HttpClient::IsBusy(); });
        // The answer is in, but the window needs one more frame to appear.
        m_world.Frame(0);
        // Each call builds its own wrapper; the window stays, and the test closes it.
        Destroy(&wrapper.Owner());
        return m_world.FindComponent<UpdateCheckDisplay>();
    }

    std::shared_ptr<UpdateCheckConfiguration> m_configuration = UpdateCheckConfiguration::Load();
    // Declared after m_configuration, from which it is read, and filled before the body of the
    // constructor changes the index.
    const int m_shippedIndex = m_configuration->m_currentConfiguration;
};

TEST_F(UpdateCheckTest, TheFirstAvailableBuildIsOfferedWhenItIsNewer)
{
    struct Case
    {
        const char* m_builds;
        const char* m_offered; ///< number of the build; empty for none
    };
    // In the first case build 10 is not available and 9 has no download_url, so 8 is offered,
    // although its number and its "False" come as text. In the second, 7 is the first available
    // build and not newer than the running 7, so the 8 behind it is not considered. The others
    // have a version that is no number, no word on being mandatory, no usable entry, or broken
    // JSON; none may lead to an offer.
    for (const auto& [builds, offered] :
         {Case{R"({"status": "-1", "download_url": "", "mandatory": true, "version": 10}, {"status": 2, "mandatory": true, "version": 9},
                  {"status": 2, "download_url": "", "mandatory": "False", "version": "8"})",
               "8"},
          Case{R"({"status": 2, "download_url": "", "mandatory": true, "version": 7},
                  {"status": 2, "download_url": "", "mandatory": true, "version": 8})",
               ""},
          Case{R"({"status": 2, "download_url": "", "mandatory": true, "version": "new"})", ""},
          Case{R"({"status": 2, "download_url": "", "version": 8})", ""}, Case{"", ""}, Case{"7, [], null", ""}, Case{"]", ""}})
    {
        m_server.SetAnswer(R"({"app_versions": [)" + std::string(builds) + "]}");
        UpdateCheckDisplay* const offer = Start();
        // The window must exist exactly when a number is expected; a mismatch ends the test before
        // offer is used.
        ASSERT_EQ(offer != nullptr, *offered != '\0') << builds;
        if (!offer)
            continue;
        EXPECT_EQ(offer->m_message->m_text, "A new version (" + std::string(offered) + ") is available to download.");
        EXPECT_TRUE(offer->m_optional->IsActive());
        offer->Close();
        // Lets the closed window go, or the next case would find it.
        m_world.Frame(0);
    }
    const httplib::Request asked = m_server.Calls().at(0);
    EXPECT_EQ(asked.path, "/api/2/apps/fernhold/app_versions");
    // The token travels in the header that the configuration names, and must not turn up in the
    // log.
    EXPECT_EQ(asked.get_header_value(m_configuration->m_tokenHeader), "secret");
    for (const auto& line : m_log.Lines())
        EXPECT_THAT(line.m_text, testing::Not(testing::HasSubstr("secret")));
}

TEST_F(UpdateCheckTest, AMandatoryUpdateCanNotBeClosed)
{
    m_server.SetAnswer(R"({"app_versions": [{"status": 2, "download_url": "", "mandatory": true, "version": 8}]})");
    const UpdateCheckDisplay* const offer = Start();
    ASSERT_TRUE(offer);
    // The part of the window for optional updates is inactive when the build is mandatory, unlike
    // in the test above.
    EXPECT_FALSE(offer->m_optional->IsActive());
}

TEST_F(UpdateCheckTest, SendsNothingWhenItIsSwitchedOff)
{
    EXPECT_EQ(m_shippedIndex, -1);
    // -1 selects no entry. Index 1 sends nothing either: the constructor gives a token only to
    // entry 0.
    for (const int index : {-1, 1})
    {
        m_configuration->m_currentConfiguration = index;
        Start();
    }
    EXPECT_TRUE(m_server.Calls().empty());
}
} // namespace
