/*
 * Runs a game server and checks over HTTP what it answers, stores and refuses. A Player sends its
 * entries as one batch and gets the replies in the same order, so they are read by index; where
 * the exact bytes matter, a RawClient writes them instead. Accounts and recordings lie under
 * m_folder, and a Restart() in the middle of a test shows what survives there. Afterwards a new
 * Player with the old token acts for the same account. Time and failures are steered through the
 * server's Clock() and Control().
 */
#include "engine/platform/FileReplace.h"
#include "engine/platform/Log.h"
#include "server/RawClient.h"
#include "server/ServerFixture.h"

#include <fstream>
#include <set>

namespace
{
using GameServerTest = ServerFixture;

// Makes the body for a new battle plan with one empty squad. It is parsed anew for each call, so
// two plans in one batch share nothing.
Value Plan(const char* p_map, int p_index)
{
    Value plan = ReadJson(R"({"id":"","squads":[{"units":[]}],"modifiers":{}})").m_value;
    plan.Set("outpost_name_key", p_map);
    plan.Set("index", p_index);
    return plan;
}
} // namespace

TEST_F(GameServerTest, VersionCheckNamesTheAddressToPlayOn)
{
    httplib::Client http(m_server->Address());
    // The checksum is a digest of the key followed by the body; this request has none, and the
    // word null takes its place. Without the header the same request gets 403, as the last line
    // checks.
    const auto reply = http.Get("/client", {{"X_APP_CHECKSUM", Server::Digest(std::string(kTestKey) + "null")}});
    ASSERT_TRUE(reply);
    EXPECT_EQ(reply->body, R"({"env":"development","api_url":")" + m_server->Address() + R"(","mandatory_version":1,"download_url":""})");
    EXPECT_NEAR(std::stod(reply->get_header_value("TIMESTAMP")), static_cast<double>(time(nullptr)), 2);
    EXPECT_EQ(http.Get("/client")->status, 403);
}

/// Games connect while they load a scene, and send their request later. On a slow connection a request takes its time.
TEST_F(GameServerTest, SilentAndSlowConnectionsDoNotBlockOthers)
{
    // The vector keeps all connections open until the test ends: 300 that say nothing, then 3 * 40
    // = 120 that stop after one letter, within the headers or within the body.
    std::vector<RawClient> silent;
    for (int i = 0; i < 300; ++i)
        silent.emplace_back(m_server->Address());
    for (const char* const begin : {"P", "POST /batch HTTP/1.1\r\n", "POST /batch HTTP/1.1\r\nContent-Length: 999999\r\n\r\n{"})
        for (int i = 0; i < 40; ++i)
            silent.emplace_back(m_server->Address(), begin);
    Player player = NewPlayer();
    player.m_http.set_read_timeout(15); // below 20, when the server begins to close unfinished requests
    EXPECT_FALSE(player.Create("Anna").IsNone());

    // A silent connection sends its request at last.
    silent[299].Send("GET /nothing HTTP/1.1\r\n\r\n");
    // The first 12 characters are the protocol and the status. A 404 is enough here: it shows that
    // the server still read and answered the late request.
    EXPECT_EQ(silent[299].Receive().substr(0, 12), "HTTP/1.1 404");
}

TEST_F(GameServerTest, NamesATakenPort)
{
    // The last colon is the one before the port; an earlier one may belong to the scheme.
    const std::string port = m_server->Address().substr(m_server->Address().rfind(':') + 1);
    Server::ServerOptions options;
    // A file of its own, so that the port is the only thing the two servers compete for.
    options.m_accounts = m_folder / "another/accounts.json";
    options.m_key = kTestKey;
    options.m_port = std::stoi(port);
    try
    {
        // The constructor has to throw. If it does not, the next line fails the test and names the
        // address that was taken instead.
        const Server::GameServer another(options);
        ADD_FAILURE() << another.Address();
    }
    catch (const std::runtime_error& error)
    {
        EXPECT_EQ(error.what(), "port " + port + " is taken");
    }
}

TEST_F(GameServerTest, KeepsWhatThePlayerSaves)
{
    Player player = NewPlayer();
    const Value made = player.Create("Anna");
    ASSERT_FALSE(player.m_token.empty());
    EXPECT_EQ(made["user"]["tutorial_completed"][0].AsText(), "account_creation");

    const Value army =
        ReadJson(R"({"squads":[{"units":[{"name_key":"unit.peasant.name","quantity":3}],"data":"{\"number\":0}"}],"modifiers":{}})")
            .m_value;
    // Five changes in one batch. The army is copied because the original is compared with the
    // stored one after the restart.
    const Value replies =
        player.Send({Player::Entry("PUT", "army/update", army.Copy()), Player::Entry("POST", "user-zerkavons/new", Plan("MapFord", 0)),
                     Player::Entry("POST", "user-zerkavons/new", Plan("MapFord", 1)),
                     Player::Entry("PUT", "tutorial/update", Value::Of({{"data", 1}, {"step", "first_fight"}})),
                     Player::Entry("PUT", "user/update", Value::Of({{"nick", "Berta"}}))});
    ASSERT_EQ(replies.Size(), 5u);
    for (const Value& reply : replies.Items())
        EXPECT_TRUE(reply.Has("success")) << WriteJson(reply);
    // Deletes the first of the two new plans, the one with index 0. The plan sent with index 1
    // stays, and further down it is expected to have moved up to 0.
    EXPECT_TRUE(
        player.Send("DELETE", "user-zerkavons/delete", Value::Of({{"id", replies[1]["success"]["battle_plan_id"]}})).Has("success"));

    // From here on the answers can only come from what was written to the disk.
    Restart();
    Player again = NewPlayer();
    again.m_token = player.m_token;
    const Value later =
        again.Send({Player::Entry("GET", "session/get"), Player::Entry("GET", "army/get"), Player::Entry("GET", "user-zerkavons/get")});
    const Value user = later[0]["success"]["user"];
    EXPECT_EQ(user["nick"].AsText(), "Berta");
    EXPECT_FALSE(user["can_edit_nick"].AsBool(true));
    EXPECT_EQ(user["tutorial_completed"][1].AsText(), "first_fight");
    // Compares the whole text, so the squad's data, itself JSON within a string, must come back
    // with its escaped quotes unchanged.
    EXPECT_EQ(WriteJson(later[1]["success"]["army"]), WriteJson(army));
    const Value plans = later[2]["success"]["battle_plans"];
    ASSERT_EQ(plans.Size(), 2u);
    EXPECT_EQ(plans[0]["outpost_name_key"].AsText(), "MapMeadow") << "the tutorial's";
    EXPECT_EQ(plans[1]["outpost_name_key"].AsText(), "MapFord");
    EXPECT_EQ(plans[1]["index"].AsInt(), 0) << "numbered anew";
    // The change to Berta was the only one allowed, so the next is refused with a code of its own.
    EXPECT_EQ(again.Send("PUT", "user/update", Value::Of({{"nick", "Carla"}}))["code"].AsInt(), 650);
}

TEST_F(GameServerTest, RefusesInvisibleAndMisleadingNicknames)
{
    // U+3164 counts as a letter but shows as a blank, U+3000 is a wide space and U+00A0 a space
    // that does not break. They are tried alone, at the end, in front and in the middle; "An" is
    // refused for its length.
    for (const char* const nick : {"\u3164\u3164\u3164", "Ann\u3164", "\u3000Ann", "An", "Ann\u00A0of Ash"})
        EXPECT_TRUE(NewPlayer().Create(nick).IsNone()) << nick;
    // Letters of other scripts are welcome, so the rule cannot simply be to allow ASCII.
    EXPECT_FALSE(NewPlayer().Create("волки").IsNone());
}

/// A hundred stored requests of a megabyte each would make everybody's requests slow.
TEST_F(GameServerTest, StoresNoMoreThanAGameHasToSave)
{
    const std::string filler(100'000, 'x');
    Player player = NewPlayer();
    player.Create("Anna", Value::Of({{"auth_type", "google_account"}, {"auth_data", Value::Of({{"auth_code", filler}})}}));
    // Gives 0 for a request that succeeded, since its reply has no code. The loops below count on
    // that.
    const auto code = [&](const char* p_method, const char* p_path, const Value& p_body)
    { return player.Send(p_method, p_path, p_body)["code"].AsInt(); };
    EXPECT_EQ(code("PUT", "army/update", Value::Of({{"squads", Value::NewList()}, {"filler", filler}})), 409);
    EXPECT_EQ(code("PUT", "tutorial/update", Value::Of({{"step", filler}})), 409);
    int lessons = 0, plans = 0;
    // Saves until the server refuses. The bound of 1000 ends the loop if there is no limit, and
    // the check below then fails, because it wants less than 1000.
    while (lessons < 1000 && code("PUT", "tutorial/update", Value::Of({{"step", std::to_string(lessons)}})) == 0)
        ++lessons;
    while (plans < 1000 && code("POST", "user-zerkavons/new", Plan("MapFord", plans)) == 0)
        ++plans;
    EXPECT_TRUE(lessons > 100 && lessons < 1000) << lessons;
    EXPECT_TRUE(plans > 15 && plans < 100) << plans;
    // The file is smaller than one filler, so none of the three was stored, not even the one in
    // the sign-in data, which was not refused. All accepted lessons and plans together have to fit
    // as well.
    EXPECT_LT(std::filesystem::file_size(m_folder / "accounts.json"), filler.size());
}

TEST_F(GameServerTest, SignsInByCredentialsAndGameService)
{
    // The part before the colon stands for the player and the part after it for one of the
    // player's codes: further down, player-1:2 leads to the account made with player-1:1.
    const Value code = Value::Of({{"auth_code", "player-1:1"}});
    Player player = NewPlayer();
    const Value made = player.Create("Anna", Value::Of({{"auth_type", "google_account"}, {"auth_data", code}}));

    // Each login comes from a new Player without a token. The heroes are asked for in the same
    // batch, so they are only answered if the login already counts for the entries behind it.
    const auto login = [this](const char* p_type, const Value& p_data)
    {
        return NewPlayer().Send({Player::Entry("POST", "login", Value::Of({{"auth_type", p_type}, {"auth_data", p_data}})),
                                 Player::Entry("GET", "heroes/get")});
    };
    const Value good = Value::Of({{"id", made["id"]}, {"password", made["password"]}});
    EXPECT_GT(login("credentials", good)[1]["success"]["heroes"].Size(), 0u);
    // A wrong password for a known account and an unknown account are told apart: 403 and 602.
    EXPECT_EQ(login("credentials", Value::Of({{"id", made["id"]}, {"password", "?"}}))[0]["code"].AsInt(), 403);
    EXPECT_EQ(login("credentials", Value::Of({{"id", "?"}, {"password", "?"}}))[0]["code"].AsInt(), 602);
    EXPECT_EQ(login("google_account", Value::Of({{"auth_code", "player-1:2"}}))[0]["success"]["id"].AsText(), made["id"].AsText());
}

// An account that was made but never used is given again to the same player of the game service,
// with the new nickname. Once a request has been sent with its token, the next creation makes
// another account.
TEST_F(GameServerTest, CreatingAnAccountAgainAfterALostAnswerGivesTheSameOne)
{
    const auto create = [this](const char* p_nick)
    {
        Player player = NewPlayer();
        const Value made = player.Create(p_nick, Value::Of({{"auth_data", Value::Of({{"auth_code", "player-1:1"}})}}));
        return std::pair(made["id"].AsText(), player.m_token);
    };
    const auto lost = create("Ana");
    const auto [id, token] = create("Anna");
    EXPECT_EQ(id, lost.first);
    Player anna = NewPlayer();
    anna.m_token = token;
    // Besides checking the nickname, this request puts the account in use. Without it the creation
    // for Bert below would get the same account again.
    EXPECT_EQ(anna.Send("GET", "session/get")["success"]["user"]["nick"].AsText(), "Anna");
    EXPECT_NE(create("Bert").first, id) << "Anna's is in use";
}

/// Two devices, each with its own account and player of the game service.
class LinkTest : public ServerFixture
{
protected:
    static Value AuthData(const std::string& p_player) { return Value::Of({{"auth_code", p_player + ":1"}}); }
    // Static, as it serves to initialise members while the fixture is still being built.
    static Value Create(Player& p_player, const char* p_nick, const char* p_gamePlayer)
    {
        return p_player.Create(p_nick, Value::Of({{"auth_type", "google_account"}, {"auth_data", AuthData(p_gamePlayer)}}));
    }
    std::string NewCode()
    {
        return m_old.Send("POST", "link-device/link-code", Value::Of({{"auth_data", AuthData("phone")}}))["success"]["link_code"].AsText();
    }
    // The new device enters a code. By default this links it; with check-link-code it only learns
    // whose account the code belongs to, and the code stays good.
    Value Type(const std::string& p_code, const char* p_request = "link-device/link")
    {
        return m_new.Send("POST", p_request, Value::Of({{"link_code", p_code}, {"auth_data", AuthData("tablet")}}));
    }
    // Asks as a device without an account which account the game service's player belongs to. It
    // uses a second code of that player, not the one used for signing up.
    std::string AccountOf(const char* p_gamePlayer)
    {
        return NewPlayer()
            .Send("GET", "third-party-authentication/check",
                  Value::Of({{"google_auth_code", std::string(p_gamePlayer) + ":2"}}))["success"]["id"]
            .AsText();
    }

    // The two players must be declared before the accounts, since members are initialised in this
    // order and Create() sends through them.
    Player m_old = NewPlayer(), m_new = NewPlayer();
    Value m_ann = Create(m_old, "Ann", "phone");
    Value m_bert = Create(m_new, "Bert", "tablet");
};

TEST_F(LinkTest, ACodeBringsTheNewDeviceIntoTheAccountOnce)
{
    std::string code = NewCode();
    EXPECT_EQ(Type(code, "link-device/check-link-code")["success"]["nick"].AsText(), "Ann");
    const Value own = m_old.Send("POST", "link-device/check-link-code", Value::Of({{"link_code", code}}));
    EXPECT_EQ(own["code"].AsInt(), 611) << "she would be told that her camp will be lost";
    // A code typed in small letters has to work too.
    std::ranges::transform(code, code.begin(), ::tolower);
    const Value linked = Type(code)["success"];
    EXPECT_EQ(linked["id"].AsText(), m_ann["id"].AsText());
    // Linking gives the new device a password of its own and leaves the first one valid, so both
    // pairs must sign in.
    for (const Value& credentials : {linked, m_ann})
        EXPECT_TRUE(NewPlayer()
                        .Send("POST", "login",
                              Value::Of({{"auth_type", "credentials"},
                                         {"auth_data", Value::Of({{"id", credentials["id"]}, {"password", credentials["password"]}})}}))
                        .Has("success"));
    for (const char* const device : {"phone", "tablet"})
        EXPECT_EQ(AccountOf(device), m_ann["id"].AsText()) << device << " would be offered another account";
    EXPECT_EQ(Type(code)["code"].AsInt(), 617) << "a code is good for one device";
}

// The account has a limited number of places for tokens, passwords and game services. The watch is
// linked once and then the tablet twelve times; if simply the oldest place were given up, the
// phone and the watch would be the first to go.
TEST_F(LinkTest, ADeviceInUseKeepsItsPlaceHoweverOftenOthersAreLinked)
{
    const auto canSignIn = [&](const Value& p_credentials)
    {
        const Value with = Value::Of({{"id", p_credentials["id"]}, {"password", p_credentials["password"]}});
        return NewPlayer().Send("POST", "login", Value::Of({{"auth_type", "credentials"}, {"auth_data", with}})).Has("success");
    };
    // Ann's account is from before devices were stored with its tokens, passwords and game services.
    ChangeAccount(
        [](Value& p_account)
        {
            // Turns each list into its older form: the bare text of its first entry, without the
            // device.
            for (const char* const list : {"tokens", "passwords", "game_service"})
                p_account.Set(list, Value::List{p_account[list][0]["text"]});
        });
    Player ann = NewPlayer(), guest = NewPlayer();
    ann.m_token = m_old.m_token;
    guest.m_token = m_new.m_token;
    const auto link = [&](const std::string& p_device, const std::string& p_gamePlayer)
    {
        const Value code = ann.Send("POST", "link-device/link-code")["success"]["link_code"];
        // The same guest plays all the devices; what makes it the watch or the tablet is this
        // name. The tablet also comes with a different player of the game service each time.
        guest.m_device = p_device;
        return guest.Send("POST", "link-device/link", Value::Of({{"link_code", code}, {"auth_data", AuthData(p_gamePlayer)}}))["success"];
    };
    const Value watch = link("watch", "watch");
    for (int i = 0; i < 12; ++i)
        link("tablet", "tablet-" + std::to_string(i));
    EXPECT_TRUE(canSignIn(m_ann));
    EXPECT_TRUE(canSignIn(watch)) << "the tablet's older places go first";
    EXPECT_EQ(AccountOf("phone"), m_ann["id"].AsText());
    EXPECT_EQ(AccountOf("watch"), m_ann["id"].AsText());
}

// Wrong codes are counted for linking and checking together. The five are the old code twice and
// the guess three times; the right one checked in between does not set the count back.
TEST_F(LinkTest, WrongAndOldCodesAreRefusedAndFiveOfThemCauseAWait)
{
    const std::string code = NewCode();
    // A player who is not signed in gets 401 for either request, even with a valid code.
    for (const char* const request : {"link-device/link", "link-device/check-link-code"})
        EXPECT_EQ(NewPlayer().Send("POST", request, Value::Of({{"link_code", code}}))["code"].AsInt(), 401) << request;

    m_server->Clock().Move(3600);
    EXPECT_EQ(Type(code)["code"].AsInt(), 617) << "too old";
    const std::string fresh = NewCode();
    EXPECT_EQ(Type(code)["code"].AsInt(), 617) << "replaced";
    EXPECT_EQ(Type("guess", "link-device/check-link-code")["code"].AsInt(), 617);
    EXPECT_TRUE(Type(fresh, "link-device/check-link-code").Has("success"));
    EXPECT_EQ(Type("guess")["code"].AsInt(), 617);
    EXPECT_EQ(Type("guess")["code"].AsInt(), 617);
    // During the wait even the right code is refused, so a guesser cannot tell that it was right.
    // The checks before and after show that nothing was linked meanwhile and that the code
    // outlasts the wait.
    for (const char* const request : {"link-device/link", "link-device/check-link-code"})
        EXPECT_EQ(Type(fresh, request)["code"].AsInt(), 618) << request;
    EXPECT_EQ(AccountOf("tablet"), m_bert["id"].AsText());
    m_server->Clock().Move(61);
    EXPECT_TRUE(Type(fresh).Has("success"));
}

// Failures have three levels: a bad checksum or size rejects the request, a body that is no batch
// gets 400, and a bad entry within a good batch gets an error of its own in the reply.
TEST_F(GameServerTest, RefusesForeignAndBrokenSends)
{
    Player player = NewPlayer();
    const Value asked = Value::List{Player::Entry("GET", "news"), Player::Entry("GET", "army/get"), Player::Entry("GET", "no/such")};
    player.m_token = "somebody's";
    // An unknown token fails only the entry that needs an account; an unknown path is a 404 even
    // without a valid one.
    const Value refused = player.Send(asked.Items());
    EXPECT_EQ(refused[1]["code"].AsInt(), 401);
    EXPECT_EQ(refused[2]["code"].AsInt(), 404);

    for (const char* batch : {"", "junk", "null", "[]", "{\"requests\":", "{\"requests\":7}", "{\"requests\":{}}"})
        EXPECT_EQ(player.Post(batch)->status, 400) << batch;
    // A parser that calls itself for each bracket without a limit would run out of stack here. The
    // server has to answer 400 and live on.
    EXPECT_EQ(player.Post(std::string(100000, '['))->status, 400);
    EXPECT_EQ(player.Post(std::string(2 << 20, ' '))->status, 413);
    // This digest covers the body without the key, so it does not match.
    EXPECT_EQ(player.m_http.Post("/batch", {{"X_APP_CHECKSUM", Server::Digest("{}")}}, "{}", "application/json")->status, 403);
    for (const char* entry : {"7", "null", "{}", R"({"method":1,"path":[]})", R"({"method":"PUT","path":"/api/v1/army/update"})"})
        EXPECT_TRUE(ReadJson(player.Post(std::string("{\"requests\":[") + entry + "]}")->body).m_value[0].Has("error")) << entry;
}

/// Killed games and servers leave recordings that no account names.
TEST_F(GameServerTest, KeepsOnlyTheRecordingsThatAnAccountNames)
{
    Player player = NewPlayer();
    player.Create("Anna");
    httplib::Client http(m_server->Address());
    // Begins a battle and returns its id with the bare file name of its recording, cut out of the
    // upload address.
    const auto start = [&]
    {
        const Value battle = player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", 2}}))["success"];
        const std::string file = battle["upload_url"].AsText().substr(m_server->Address().size() + std::string("/replays/").size());
        return std::pair(battle["game_id"], file);
    };
    const auto listed = start();
    http.Put("/replays/" + listed.second, "won", "");
    player.Send("POST", "campaign/battle-result", Value::Of({{"game_id", listed.first}, {"control_points_secured", 2}}));
    // The order matters: the second battle takes the place of the first, which was never finished,
    // so after it the account names only the second one's recording.
    const std::string abandoned = start().second, running = start().second;
    const auto folder = m_folder / "replays";
    std::ofstream(folder / (running + ".new")) << "half";
    std::ofstream(folder / "notes.txt") << "somebody's own";

    Restart();
    std::set<std::string> files;
    for (const auto& file : std::filesystem::directory_iterator(folder))
        files.insert(file.path().filename());
    // The finished and the running battle keep their files. The abandoned recording and the
    // half-written .new file are gone, while a file that is no recording is left alone.
    EXPECT_EQ(files, std::set<std::string>({listed.second, running, "notes.txt"})) << "not " << abandoned;
    EXPECT_EQ(httplib::Client(m_server->Address()).Put("/replays/" + running, "the battle", "")->status, 200);
}

/// Whatever a request contains, it is answered, and the account can still be read.
TEST_F(GameServerTest, AnswersEveryRequestWithOddBodies)
{
    const Server::RequestNames names(std::filesystem::path("assets/texts/Request Setting.xml"));
    // Makes sure that the list of requests was really read; with an empty one the test would prove
    // little.
    EXPECT_GT(names.All().size(), 80u);
    Player player = NewPlayer();
    player.Create("Anna");
    // Bodies of the wrong kind, then known fields with values of the wrong kind, and last, mostly
    // well-formed fields with senseless content.
    const char* const oddities[] = {
        "null", "7", "[]", R"({"id":{},"squads":7,"nick":[],"auth_data":"x","link_code":3,"step":null})",
        R"({"id":"?","squads":[[],null,"x"],"nick":"aaa","auth_type":"google_account","auth_data":{"auth_code":[]},"step":"s"})"};
    std::ifstream file("assets/texts/Request Setting.xml");
    for (std::string line; std::getline(file, line);)
    {
        const auto begin = line.find('{');
        if (begin == std::string::npos || line.find("<client>") != std::string::npos)
            continue;
        // Takes the text from the first { to the first } of the line, so a route has to be a flat
        // object on a single line.
        const Value route = ReadJson(line.substr(begin, line.find('}') - begin + 1)).m_value;
        for (const char* body : oddities)
        {
            // Put together as text, so that the odd body arrives exactly as it is written above.
            const std::string batch = R"({"requests":[{"method":")" + route["method"].AsText() + R"(","path":"/api/v1/)" +
                                      route["path"].AsText() + R"(","body":)" + body + "}]}";
            const Value answer = ReadJson(player.Post(batch)->body).m_value[0];
            // A refusal is fine as long as it has a code; 500 would mean that the server itself
            // failed on the body.
            EXPECT_TRUE(answer.Has("success") || (answer["code"].AsInt() != 0 && answer["code"].AsInt() != 500))
                << batch << WriteJson(answer);
        }
    }
    // All bodies went to the same account, so whatever odd values were accepted are now in its
    // file, which has to load again.
    Restart();
    Player again = NewPlayer();
    again.m_token = player.m_token;
    EXPECT_TRUE(again.Send("GET", "session/get").Has("success"));
}

TEST_F(GameServerTest, FailsAsTestsAsk)
{
    Player player = NewPlayer();
    player.Create("Anna");
    Server::TestControl& control = m_server->Control();
    const Value::List asked = {Player::Entry("GET", "news"), Player::Entry("GET", "army/get"), Player::Entry("GET", "league/get")};

    // Items count from 0, so only the middle of the three replies is replaced.
    control.Add({.m_item = Server::ItemFailure{.m_item = 1, .m_code = 402, .m_error = "poor"}});
    const Value one = player.Send(asked);
    EXPECT_EQ(WriteJson(one[1]), R"({"error":"poor","code":402})");
    EXPECT_TRUE(one[0].Has("success") && one[2].Has("success"));

    // Applies to batches that contain league/get, and only twice. The batch with news alone passes
    // without using it up, the next two fail, and the fourth is answered.
    control.Add({.m_request = "league_get", .m_times = 2, .m_status = 503});
    EXPECT_TRUE(player.Send("GET", "news").Has("success"));
    EXPECT_EQ(player.Post(WriteJson(Value::Of({{"requests", asked}})))->status, 503);
    EXPECT_TRUE(player.Send(asked).IsNone());
    EXPECT_FALSE(player.Send(asked).IsNone());

    for (const std::size_t cut : {0, 10, 200})
    {
        control.Add({.m_cut = cut});
        // Cut off after 0 or 10 bytes, a reply does not even have a complete head, so the client
        // has no result. For 200 either outcome is accepted.
        EXPECT_FALSE(player.Post(R"({"requests":[]})") && cut < 100);
    }
    // The body x is no batch and would get 400, so the ordered answer must come before the request
    // is parsed.
    control.Add({.m_body = "no JSON"});
    EXPECT_EQ(player.Post("x")->body, "no JSON");

    // Tests in another process control the server over HTTP.
    httplib::Client http(m_server->Address());
    // With -1 the fault stays until it is deleted, which has to happen before the clock is tested.
    http.Post("/test/faults", R"({"delay":0.2,"status":500,"times":-1})", "application/json");
    const auto begin = std::chrono::steady_clock::now();
    EXPECT_EQ(player.Post("x")->status, 500);
    EXPECT_GE(std::chrono::steady_clock::now() - begin, std::chrono::milliseconds(200));
    http.Delete("/test/faults");
    http.Post("/test/clock", R"({"move":86400})", "application/json");
    // The clock was moved by 86400 seconds; asking for more than 80000 leaves room for the time
    // the test takes.
    EXPECT_GT(std::stoll(player.Post(R"({"requests":[]})")->get_header_value("TIMESTAMP")), time(nullptr) + 80000);
}

TEST_F(GameServerTest, ShowsWhatItReceivedByteForByte)
{
    const std::string body = R"({"requests":[{"method":"GET","path":"/api/v1/news","body":{"now":1}}]})";
    // The header holds %25 to show that nothing is decoded: the record must still say 100%25, not
    // 100%. The head is kept in a variable because the record is compared with it byte by byte.
    const std::string head =
        "POST /batch HTTP/1.1\r\nContent-Type: application/json\r\nX_APP_DEVICE_OS: a 100%25 b\r\nX_API_TOKEN: t\r\nContent-Length: " +
        std::to_string(body.size()) + "\r\n\r\n";
    // Waits for the answer, so that the batch has been recorded before the next line asks for it.
    RawClient(m_server->Address(), head + body).Receive();
    const auto batches = m_server->Control().Batches();
    ASSERT_EQ(batches.size(), 1u);
    EXPECT_EQ(batches[0].m_head, head);
    EXPECT_EQ(batches[0].m_body, body);
    // Header names are found regardless of upper and lower case.
    EXPECT_EQ(batches[0].Header("x_app_device_os"), "a 100%25 b");
    EXPECT_EQ(batches[0].m_requests, std::vector<std::string>{"news"});
}

TEST_F(GameServerTest, TakesChangesBackThatCannotBeStored)
{
    Player player = NewPlayer();
    player.Create("Anna");
    // A folder where the new file would be written stands for a full disk.
    std::filesystem::create_directory(m_folder / "accounts.json.new");
    const LogCapture log;
    EXPECT_EQ(
        player.Post(WriteJson(Value::Of({{"requests", Value::List{Player::Entry("PUT", "tutorial/update", Value::Of({{"step", "a"}}))}}})))
            ->status,
        500);
    // Only the step from the creation of the account is left. The change must have been undone in
    // memory too, or the player would see progress that a restart takes away.
    EXPECT_EQ(player.Send("GET", "session/get")["success"]["user"]["tutorial_completed"].Size(), 1u);
}

TEST_F(GameServerTest, ReadsAFileThatHoldsAccountsAlone)
{
    Player player = NewPlayer();
    player.Create("Anna");
    // The server has to be gone before its file is read and rewritten, so that it cannot write in
    // between.
    m_server.reset();
    const auto file = m_folder / "accounts.json";
    const Value tables = Server::ReadContentFile(file);
    // Leaves only the table of accounts, without the others around it. The stream is a temporary,
    // so the file is complete and closed at the end of this line, before the restart reads it.
    std::ofstream(file) << WriteJson(tables[Server::kAccounts]);
    for (int i = 0; i < 2; ++i) // first this file, then the one that the server has written
    {
        Restart();
        Player again = NewPlayer();
        again.m_token = player.m_token;
        // The step differs in each round, so there is something new to store, and the second round
        // reads a file in the server's own form.
        EXPECT_TRUE(again.Send("PUT", "tutorial/update", Value::Of({{"step", std::to_string(i)}})).Has("success"));
    }
}

TEST_F(GameServerTest, KeepsTheRecordingOfTheLastAttack)
{
    Player player = NewPlayer();
    player.Create("Anna");
    const auto last = [](Player& p_player) { return p_player.Send("GET", "replays/get")["success"]["last_attack"]; };
    const Value battle = player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", 2}}))["success"];
    const std::string url = battle["upload_url"].AsText(), path = url.substr(m_server->Address().size());
    httplib::Client http(m_server->Address());
    // Until the recording has been uploaded, there is nothing to fetch, although the battle
    // already has its address.
    EXPECT_EQ(http.Get(path)->status, 404);
    EXPECT_EQ(http.Put(path, "the battle", "")->status, 200);
    EXPECT_EQ(http.Put(path, "another", "")->status, 403) << "once";
    // Only names that the server has given out for a battle may be uploaded to.
    EXPECT_EQ(http.Put("/replays/ABC", "unasked", "")->status, 403);
    std::ofstream(m_folder / "empty"); // as long as nobody has uploaded a recording, its file is empty
    // Written by hand so that the dots reach the server as they are. The empty file outside the
    // folder looks like a recording still awaited, so only a check of the name can refuse it.
    const RawClient thief(m_server->Address(), "PUT /replays/../empty HTTP/1.1\r\nContent-Length: 1\r\n\r\na");
    EXPECT_EQ(thief.Receive().substr(0, 12), "HTTP/1.1 403");
    const RawClient spy(m_server->Address(), "GET /replays/../accounts.json HTTP/1.1\r\n\r\n");
    EXPECT_EQ(spy.Receive().substr(0, 12), "HTTP/1.1 404");
    EXPECT_TRUE(last(player).IsNone()) << "it goes on";

    // The attack is listed only once its result is known. The map has three points, and two of
    // them make the attacker the winner.
    player.Send("POST", "campaign/battle-result", Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", 2}}));
    Restart();
    Player again = NewPlayer();
    again.m_token = player.m_token;
    const Value replay = last(again);
    EXPECT_EQ(replay["map_name_key"].AsText(), "MapFord");
    EXPECT_FALSE(replay["passive_user_is_victorious"].AsBool()) << "two of three points are his";
    // The text of the first upload must come back after the restart, not that of the second, which
    // was refused.
    EXPECT_EQ(again.m_http.Get(replay["url"].AsText().substr(m_server->Address().size()))->body, "the battle");
}
