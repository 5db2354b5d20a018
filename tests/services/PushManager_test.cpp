// What the game server is told about push notifications at a sign-in.
#include "core/language/LanguageManager.h"
#include "engine/platform/PushService.h"
#include "net/AuthenticationSystem.h"
#include "services/PushManager.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>

namespace
{
using testing::HasSubstr;
using testing::Not;
using testing::UnorderedElementsAre;

// Plays sign-ins against the local server and a local push service, and turns each batch of
// requests into a short line that can be compared.
class PushManagerTest : public SessionFixture
{
protected:
    PushManagerTest()
    {
        PushService::Use(m_service);
        // Token and language are static, so values left by another test would decide whether a
        // change is seen.
        PushManager::SetDeviceToken({});
        PushManager::SetLanguage({});
        Quorvel::LanguageManager::SetCustomLanguage("English", false);
        m_service->m_token = "first";
        SceneObject::Create("Push").AddComponent<PushManager>();
        m_world.Frame(0);
        // The same answer serves every batch; the longest one, a removal with an addition, holds
        // two requests.
        m_server.SetAnswer(R"([{"success": {}}, {"success": {}}])");
    }
    ~PushManagerTest() override
    {
        PushService::Use(nullptr);
        PushManager::SetDeviceToken({});
        PushManager::SetLanguage({});
        Quorvel::LanguageManager::Reset();
    }

    /// Signs in, and returns the batches that this sends, one line for each, in any order.
    std::vector<std::string> SignIn()
    {
        NotificationSystem::Publish(UserLoginEvent());
        // The batches are separate calls, and the client may be idle between them, so a single
        // wait could return too early.
        for (int i = 0; i < 5; ++i)
            Await([] { return !HttpClient::IsBusy(); });
        std::vector<std::string> batches;
        const auto calls = m_server.Calls();
        // _read survives between calls, so each SignIn returns only the batches that came after
        // the previous one.
        for (; _read < calls.size(); ++_read)
        {
            std::string line;
            for (const Value& request : ReadJson(calls[_read].body).m_value["requests"].Items())
            {
                const std::string& path = request["path"].AsText();
                // Keeps what follows the last slash of the path, such as "add".
                line += (line.empty() ? "" : ", ") + path.substr(path.rfind('/') + 1);
                // The fixed order of the keys makes the line independent of their order in the
                // body: "add first english android" is path, token, language and device type.
                for (const char* const key : {"badge", "device_token", "language", "device_type"})
                    if (request["body"].Has(key))
                        line += " " + request["body"][key].ToText();
            }
            batches.push_back(line);
        }
        return batches;
    }

    std::shared_ptr<LocalPushService> m_service = std::make_shared<LocalPushService>();

private:
    std::size_t _read = 0;
};

TEST_F(PushManagerTest, SendsTheTokenOnlyAfterAChange)
{
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0", "add first english android"));
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0"));
    m_service->m_token = "second";
    // The old token is removed before the new one is added, within one batch. At the first sign-in
    // there was none to remove.
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0", "remove first, add second english android"));
    Quorvel::LanguageManager::SetCustomLanguage("French", false);
    // A new language registers the same token again, since the language is sent along with it.
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0", "remove second, add second french android"));
    AuthenticationSystem::SetUserID("linked");
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0")) << "another account takes the token over at the next start";
    m_service->m_token.clear();
    // An empty token leads to a removal without an addition, and the stored one is forgotten.
    EXPECT_THAT(SignIn(), UnorderedElementsAre("badge 0", "remove second"));
    EXPECT_EQ(PushManager::DeviceToken(), "");
    // Both tokens were in use above, yet neither may appear in the journal.
    for (const std::string& call : ServiceCalls::Journal())
        EXPECT_THAT(call, AllOf(Not(HasSubstr("first")), Not(HasSubstr("second"))));
}
} // namespace
