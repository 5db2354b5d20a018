// Requests run side by side: an answer that left the server before the player's last change doesn't take that change away.
#include "net/NetFixture.h"
#include "net/Transit.h"

#include <atomic>

namespace
{
using Quorvel::Transit;

/// The player has 1000 crystals on the server. Upgrades take 900 of them, harvests bring 5000.
class TransitTest : public NetFixture
{
protected:
    TransitTest()
    {
        Player().SetLoginState(LoginStatus::IsLogged);
        Bank().Set(CurrencyType::Premium, 1000, false);
        m_server.SetAnswer([this](const auto& p_request, auto& p_response) { Answer(p_request.body, p_response); });
    }
    ~TransitTest() override
    {
        // An answer that is held waits in a loop that ends only with this flag, for instance after
        // an ASSERT has left the test early.
        m_isHeld = false;
        m_server.Stop(); // its answers use this test's members
    }

    // Runs on a thread of the server while the test runs frames, hence the atomic members. Each
    // call counts in m_done, including those that fail or are held.
    void Answer(const std::string& p_batch, httplib::Response& p_response)
    {
        const auto isAbout = [&](const char* p_path) { return p_batch.find(p_path) != std::string::npos; };
        const int number = ++m_done;
        if (isAbout("mines/harvest") && m_isDown)
        {
            p_response.status = 500;
            return;
        }
        if (isAbout("storages/upgrade"))
            m_crystals -= 900;
        if (isAbout("mines/harvest"))
            m_crystals += 5000;
        // Written before the wait below, so a held answer tells the amount from when the request
        // arrived, not from when it is let go.
        const std::string one = fmt::format(R"({{"success":{{"money":{{"Premium":{}}}}}}})", m_crystals.load());
        // A batch of two requests needs two parts in its answer.
        const bool isPair = isAbout("},{");
        // Only the first request is held; later ones overtake it.
        while (m_isHeld && number == 1)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        p_response.set_content(isPair ? "[" + one + "," + one + "]" : "[" + one + "]", "application/json");
    }

    // The client's own amount changes at once, before the server has heard of it. The second
    // request asks for the money in the same batch.
    void Upgrade(RequestHandler p_whenPaid = {})
    {
        Bank().Sub(CurrencyType::Premium, 900);
        RequestManager::BatchEvent("storages_upgrade", {}, Note("upgrade"));
        RequestManager::BatchEvent("user_money_get", {}, std::move(p_whenPaid));
        RequestManager::BatchSend();
    }
    /// Adds one crystal more than the server does.
    void Harvest()
    {
        // The surplus crystal tells the client's own sum from the server's: after an upgrade and a
        // harvest they are 5101 and 5100.
        Bank().Add(CurrencyType::Premium, 5001, false);
        RequestManager::BatchEvent("mines_harvest", {}, Note("harvest"));
        RequestManager::BatchSend();
    }

    static User& Player() { return *Session::UserCurrent(); }
    static BankAccount& Bank() { return Player().Bank(); }
    static int Crystals() { return Bank().Get(CurrencyType::Premium); }

    std::atomic<int> m_crystals = 1000, m_done = 0;
    std::atomic<bool> m_isHeld = false, m_isDown = false;
};

TEST_F(TransitTest, AnAnswerFromBeforeTheLastChangeIsIgnoredAndRequestedAgain)
{
    m_isHeld = true;
    Upgrade([](const Value&, bool) { RequestManager::SendEvent("replays_status"); }); // a request that doesn't load the money
    // From here the server has taken the 900 and holds an answer that says 100.
    ASSERT_TRUE(Await([this] { return m_done == 1; }));
    Harvest();
    ASSERT_TRUE(Await([this] { return m_notes.size() == 1; }));
    // The server already has 5100, but that amount isn't taken over while the upgrade is still
    // under way.
    EXPECT_EQ(Crystals(), 1000 - 900 + 5001);

    m_isHeld = false;
    ASSERT_TRUE(Await([this] { return m_notes.size() == 2; }));
    EXPECT_EQ(Crystals(), 1000 - 900 + 5001) << "this answer tells of 100";
    EXPECT_TRUE(Await([this] { return Crystals() == m_crystals; })) << Crystals();
    // The four are the upgrade, the harvest, the request of the handler and one more for the
    // money.
    EXPECT_TRUE(Await([this] { return m_done == 4; })) << m_done;
}

TEST_F(TransitTest, AnOvertakenAnswerIsIgnored)
{
    m_isHeld = true;
    Session::RefreshBank();
    ASSERT_TRUE(Await([this] { return m_done == 1; }));
    // The held answer already says 1000, so only the second refresh can bring 1500.
    m_crystals = 1500; // changed by somebody else
    Session::RefreshBank();
    ASSERT_TRUE(Await([] { return Crystals() == 1500; }));
    m_isHeld = false;
    // An ignored answer leaves no note to wait for, so the test waits until the client has nothing
    // under way.
    ASSERT_TRUE(Await([] { return !HttpClient::IsBusy(); }));
    EXPECT_EQ(Crystals(), 1500);
    // A newer answer has already been used, so nothing is requested again.
    EXPECT_EQ(m_done, 2);
}

/// The reply to the result of a conquest also contains the league, where the outpost is the player's now.
TEST_F(TransitTest, ADelayedReplyToAChangeIsNotOvertakenByAQuery)
{
    const auto change = Transit::Begin({"league_get"}, true), early = Transit::Begin({"league_get"}, false),
               question = Transit::Begin({"league_get"}, false);
    const auto isOvertaken = [](Transit& p_transit)
    {
        bool answer = false;
        // IsOvertaken takes no transit; it has to be called inside Read, which sets the one that
        // the answer belongs to.
        p_transit.Read([&] { answer = Transit::IsOvertaken("league_get"); });
        return answer;
    };
    // Begun last but read first, and this is what overtakes "early". The change was begun before
    // both and still counts.
    EXPECT_FALSE(isOvertaken(*question));
    EXPECT_TRUE(isOvertaken(*early)) << "an earlier question tells less";
    EXPECT_FALSE(isOvertaken(*change));
}

TEST_F(TransitTest, AnAnswerWithoutOverlappingChangesIsUsed)
{
    Upgrade();
    ASSERT_TRUE(Await([this] { return m_notes.size() == 1; }));
    Harvest();
    ASSERT_TRUE(Await([this] { return m_notes.size() == 2; }));
    Session::RefreshBank();
    EXPECT_TRUE(Await([this] { return Crystals() == m_crystals; }));
    // The upgrade, the harvest and the refresh.
    EXPECT_EQ(m_done, 3) << "nothing is asked twice";
}

TEST_F(TransitTest, FailedChangesAreTakenBack)
{
    m_isDown = true;
    Harvest();
    // The harvest shows at once, 1000 + 5001, while the server is going to refuse it.
    EXPECT_EQ(Crystals(), 6001);
    EXPECT_TRUE(Await([] { return Crystals() == 1000; })) << Crystals();
    // The failed harvest, and the request that brings back the server's 1000.
    EXPECT_EQ(m_done, 2);

    m_isDown = false;
    Harvest();
    // The client's own sum would be 6001, so 6000 shows that the amount was loaded from the
    // server.
    EXPECT_TRUE(Await([] { return Crystals() == 6000; })) << "what had failed could have been done now, too: " << Crystals();
    EXPECT_EQ(m_done, 4);
}
} // namespace
