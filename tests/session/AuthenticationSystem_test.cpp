/*
 * Runs AuthenticationSystem against LocalGameServices and the fixture's server, and checks what it
 * tells its callers and what it sends. The constructor installs the services with a player id and
 * three codes; a test then makes requests, lets frames pass or waits for a batch, and compares the
 * notes, the journal of platform calls or the texts of the requests. Platform answers arrive in
 * later frames, so the order of requests, frames and checks matters.
 */
#include "net/AuthenticationSystem.h"

#include "session/SessionFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class AuthenticationSystemTest : public SessionFixture
{
public:
    AuthenticationSystemTest()
    {
        m_services->m_userId = "player-1";
        m_services->m_codes = {"code-1", "code-2", "code-3"};
        GameServices::Use(m_services);
        // Members are initialised before this body runs, so m_system already exists when the
        // services are put in place. The journal is reached through a static function and is
        // emptied last, so that a test finds just its own calls in it.
        ServiceCalls::Journal().clear();
    }
    // Takes the services out again, so that the next test does not start with this one's player
    // and codes.
    ~AuthenticationSystemTest() override { GameServices::Use(nullptr); }

    // The handler keeps its own copy of the name because it runs frames later; for "a" it notes
    // "a+" on success and "a-" on failure. It also holds this, so it must not be called once the
    // fixture is gone.
    AuthenticationSystem::ConnectHandler NoteConnect(const std::string& p_name)
    {
        return [this, p_name](bool p_success) { m_notes.push_back(p_name + (p_success ? "+" : "-")); };
    }
    /// Waits for the next batch that reaches the server, and returns its requests as "path body"; "nothing" when none comes.
    std::vector<std::string> NextBatch()
    {
        // Counts the batches asked for, not those received: a call that ends in "nothing" uses up
        // its index too, and the next call waits for the batch after that one.
        const std::size_t index = _callsRead++;
        if (!Await([&] { return m_server.Calls().size() > index; }))
            return {"nothing"};
        std::vector<std::string> requests;
        for (const Value& request : ReadJson(m_server.Calls()[index].body).m_value["requests"].Items())
        {
            Value body = request["body"];
            body.AsDictionary()->Remove("now");
            // Drops the first eight characters of the path; a shorter path would throw
            // std::out_of_range.
            requests.push_back(request["path"].AsText().substr(8) + " " + WriteJson(body));
        }
        return requests;
    }

    const std::shared_ptr<LocalGameServices> m_services = std::make_shared<LocalGameServices>();
    AuthenticationSystem& m_system = SceneObject::Create("Authentication").AddComponent<AuthenticationSystem>();

private:
    std::size_t _callsRead = 0;
};

TEST_F(AuthenticationSystemTest, ASecondConnectJoinsTheSignInUnderWay)
{
    m_system.GameServiceConnect(NoteConnect("a"));
    m_system.GameServiceConnect(NoteConnect("b"));
    EXPECT_THAT(m_notes, ElementsAre()) << "the platform answers later";
    m_world.Frame(0);
    m_world.Frame(0);
    EXPECT_THAT(m_notes, ElementsAre("a+", "b+"));
    EXPECT_TRUE(AuthenticationSystem::IsAuthenticate() && AuthenticationSystem::HasGameServiceAuthData());
    // One sign-in and one code request served two callers: "b" was added to the attempt that "a"
    // had begun.
    EXPECT_THAT(ServiceCalls::Journal(), ElementsAre("game services: sign in", "game services: auth code"));

    m_services->m_userId.clear();
    m_system.GameServiceConnect(NoteConnect("c"));
    m_world.Frame(0);
    EXPECT_EQ(m_notes.back(), "c-");
    EXPECT_FALSE(AuthenticationSystem::IsAuthenticate());
}

TEST_F(AuthenticationSystemTest, SignsInWithACodeOrElseWithTheCredentials)
{
    AuthenticationSystem::SetUserID("id-1");
    AuthenticationSystem::SetUserPassword("secret");
    Session::SetGameId("game-1");
    m_system.LoginRequest({}, true);
    const std::vector<std::string> login = NextBatch();
    // Stops the test on a wrong size, since login[16] could otherwise read past the end.
    ASSERT_EQ(login.size(), 17u);
    EXPECT_THAT(login[0], testing::EndsWith(R"({"auth_type":"google_account","auth_data":{"auth_code":"code-1"},"game_id":"game-1"})"));
    EXPECT_THAT(login[16], testing::EndsWith(" {}"));

    // From here on the same call falls back to the id and password set above. The account creation
    // that follows goes out as anonymous, although both are still set.
    m_services->m_codeStatus = 3;
    m_system.LoginRequest({}, true);
    EXPECT_THAT(NextBatch().at(0), testing::EndsWith(R"({"auth_type":"credentials","auth_data":{"id":"id-1","password":"secret"}})"));
    m_system.CreateAccountRequest({}, "Robin");
    const std::vector<std::string> create = NextBatch();
    ASSERT_EQ(create.size(), 5u);
    EXPECT_THAT(create[0], testing::EndsWith(R"({"nick":"Robin","auth_type":"anonymous"})"));

    m_system.SessionRequest({});
    EXPECT_THAT(NextBatch().at(0), testing::EndsWith(" {}")) << "the game's id went out once";
}

TEST_F(AuthenticationSystemTest, ARequestMayFollowFromTheAnswerToAnother)
{
    m_services->m_codeStatus = 3;
    // This handler is never heard, because the check request made before any frame takes its
    // place. The link request inside the check's handler must survive the end of that answer and
    // get one of its own.
    m_system.GameServiceLinkAccountRequest(Note("replaced"));
    m_system.GameServiceCheckAccountRequest(
        [&](const Value&, bool p_success)
        {
            m_notes.push_back(p_success ? "+" : "-");
            m_system.GameServiceLinkAccountRequest(Note("link"));
        });
    for (int i = 0; i < 5; ++i)
        m_world.Frame(0);
    EXPECT_THAT(m_notes, ElementsAre("-", "link-null"));
    EXPECT_TRUE(m_server.Calls().empty());
}

TEST_F(AuthenticationSystemTest, ARestartForgetsTheLoginThatWaitsForACode)
{
    m_system.LoginRequest({}, false);
    // Comes before any frame, while the login still waits for its code; the frames after it give a
    // late code the chance to start a request.
    Session::Reboot(false, false, false);
    for (int i = 0; i < 3; ++i)
        m_world.Frame(0);
    EXPECT_FALSE(HttpClient::IsBusy());
}

TEST_F(AuthenticationSystemTest, ANewPlayerWithAnAccountIsBroughtBackToIt)
{
    Player().SetLoginState(LoginStatus::NotLogged);
    // The answer and the counter must be in place before the event is published, because the event
    // sets off the exchange that uses them.
    m_server.SetAnswer(R"([{"success":{"id":"id-7"}}])");
    const auto reboots = Counter<RebootEvent>::Make();
    NotificationSystem::Publish(TutorialStartEvent());
    EXPECT_TRUE(Await([&] { return !reboots->m_events.empty(); }));
    EXPECT_THAT(NextBatch().at(0), testing::EndsWith(R"({"google_auth_code":"code-2"})"));
}

TEST_F(AuthenticationSystemTest, TakesThePublishersTicket)
{
    // Differs from the accepted reply below by the extra member ahead of "user", and that is
    // enough for a refusal.
    EXPECT_FALSE(AuthenticationSystem::UpdateVaskoTicket(ReadJson(R"({"extra": {}, "user": {"vasko_ticket": "t"}})").m_value));
    EXPECT_FALSE(AuthenticationSystem::UpdateVaskoTicket(ReadJson(R"({"user": {"vasko_ticket": null}})").m_value));
    EXPECT_TRUE(AuthenticationSystem::UpdateVaskoTicket(ReadJson(R"({"user": {"vasko_ticket": "t"}})").m_value));
    EXPECT_EQ(AuthenticationSystem::VaskoTicket(), "t");
}
