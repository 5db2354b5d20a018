// The client against the local game server itself, in this process.
#include "core/storage/CryptoSystem.h"
#include "net/NetFixture.h"
#include "server/GameServer.h"

#include <gmock/gmock.h>

namespace
{
// The server is started afresh for each test and keeps its accounts in the folder of that test.
// NetFixture's constructor has already pointed the client at its scripted server, so each test has
// to set the address of m_game before its first batch.
class LocalServerTest : public NetFixture
{
protected:
    static Server::ServerOptions Options(const std::filesystem::path& p_folder)
    {
        Server::ServerOptions options;
        options.m_accounts = p_folder / "accounts.json";
        // The key that the client signs with, too. Both sides need the same one:
        // AWrongSignatureIsAFailure changes only the client's, and its request fails.
        options.m_key = "request";
        options.m_testControl = true;
        return options;
    }

    // Later batches are sent with the token that this one brings. A failed ASSERT ends only this
    // helper, not the test that called it.
    void CreateAccount()
    {
        RequestManager& manager = RequestManager::Instance();
        RequestManager::BatchEvent("user_create", Value::Of({{"nick", "Ann"}, {"auth_type", "anonymous"}}),
                                   [&](const Value& p_reply, bool) { manager.SetToken(p_reply["token"].AsText()); });
        RequestManager::BatchSend();
        ASSERT_TRUE(Await([&] { return !manager.Token().empty(); }));
    }

    Server::GameServer m_game{Options(m_folder)};
};

TEST_F(LocalServerTest, ChecksTheVersionAndTakesASignedBatch)
{
    RequestManager& manager = RequestManager::Instance();
    Value server;
    RequestManager::SendRequest(m_game.Address(), "client", {}, [&](const Value& p_reply, bool) { server = p_reply; });
    ASSERT_TRUE(Await([&] { return !server.IsNone(); }));
    EXPECT_EQ(server["env"].AsText(), "development");
    manager.SetApiUrl(server["api_url"].AsText(), ServerType::Dev);
    EXPECT_EQ(RequestManager::Url(), m_game.Address());

    CreateAccount();
    RequestManager::BatchEvent("user_trophies", {}, Note("trophies"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    EXPECT_EQ(m_notes[0], R"(trophies+{"trophies":0})");

    // The last batch is the one for the trophies; the one before it created the account.
    const Server::Received batch = m_game.Control().Batches().back();
    EXPECT_THAT(batch.m_body, testing::MatchesRegex(
                                  R"re(\{"requests":\[\{"method":"GET","path":"/api/v1/user/trophies","body":\{"now":[0-9]+\}\}\]\})re"));
    // Each search starts where the previous header was found, so the loop checks the order of the
    // headers as well as their presence.
    std::size_t at = 0;
    for (const std::string header : {"POST /batch HTTP/1.1", "Content-Type: application/json",
                                     "X_APP_DEVICE_OS: ", "X_APP_DEVICE_MODEL: ", "X_APP_DEVICE_ID: NOADVEID-",
                                     "X_API_TOKEN: ", "X_APP_PLATFORM: android\r\n", "X_APP_VERSION: 7\r\n", "X_APP_CHECKSUM: "})
    {
        const auto found = batch.m_head.find(header, at);
        ASSERT_NE(found, std::string::npos) << header;
        at = found;
    }
}

TEST_F(LocalServerTest, ASaveThatWasHeldUpDoesNotReplaceANewerOne)
{
    RequestManager::Instance().SetApiUrl(m_game.Address(), ServerType::Dev);
    CreateAccount();
    const auto save = [&](const char* p_army)
    {
        RequestManager::BatchEvent("army_update", Value::Of({{"squads", Value::List{p_army}}}), Note(p_army));
        RequestManager::BatchSend();
    };
    // Drops the batch that created the account. Otherwise the wait below would end before "old"
    // has arrived.
    m_game.Control().ForgetBatches();
    m_game.Control().Add({.m_request = "army_update", .m_delay = 1000});
    save("old");
    // "new" may leave only when the server has "old", or the order of their arrival would be left
    // to chance.
    ASSERT_TRUE(Await([&] { return !m_game.Control().Batches().empty(); }));
    save("new");
    ASSERT_TRUE(Await([&] { return m_notes.size() == 1; }));
    m_game.Control().ClearFaults();
    ASSERT_TRUE(Await([&] { return m_notes.size() == 2; }));
    EXPECT_THAT(m_notes, testing::ElementsAre("new+{}", "old+{}"));
    Value army;
    // Both saves were answered with an empty success, so only reading the army back tells which of
    // them the server has kept.
    RequestManager::BatchEvent("army_get", {}, [&](const Value& p_reply, bool) { army = p_reply["army"]; });
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !army.IsNone(); }));
    EXPECT_EQ(army["squads"][0].AsText(), "new");
}

TEST_F(LocalServerTest, AWrongSignatureIsAFailure)
{
    CryptoSystem::Instance().m_keyRequest = "another";
    RequestManager::Instance().SetApiUrl(m_game.Address(), ServerType::Dev);
    RequestManager::BatchEvent("news", {}, Note("news"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    // The brace matters: the failure comes with a reply, whereas a missing one would be noted as
    // "news-null".
    EXPECT_THAT(m_notes[0], testing::StartsWith("news-{"));
}
} // namespace
