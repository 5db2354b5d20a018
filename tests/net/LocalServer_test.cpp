// The client against the local game server itself, in this process.
#include "core/storage/CryptoSystem.h"
#include "net/NetFixture.h"
#include "server/GameServer.h"

#include <gmock/gmock.h>

namespace
{
class LocalServerTest : public NetFixture
{
protected:
    static Server::ServerOptions Options(const std::filesystem::path& p_folder)
    {
        Server::ServerOptions options;
        options.m_accounts = p_folder / "accounts.json";
        options.m_key = "request";
        options.m_testControl = true;
        return options;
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

    RequestManager::BatchEvent("user_create", Value::Of({{"nick", "Ann"}, {"auth_type", "anonymous"}}),
                               [&](const Value& p_reply, bool) { manager.SetToken(p_reply["token"].AsText()); });
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !manager.Token().empty(); }));
    RequestManager::BatchEvent("user_trophies", {}, Note("trophies"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    EXPECT_EQ(m_notes[0], R"(trophies+{"trophies":0})");

    const Server::Received batch = m_game.Control().Batches().back();
    EXPECT_THAT(batch.m_body, testing::MatchesRegex(
                                  R"re(\{"requests":\[\{"method":"GET","path":"/api/v1/user/trophies","body":\{"now":[0-9]+\}\}\]\})re"));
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

TEST_F(LocalServerTest, AWrongSignatureIsAFailure)
{
    CryptoSystem::Instance().m_keyRequest = "another";
    RequestManager::Instance().SetApiUrl(m_game.Address(), ServerType::Dev);
    RequestManager::BatchEvent("news", {}, Note("news"));
    RequestManager::BatchSend();
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    EXPECT_THAT(m_notes[0], testing::StartsWith("news-{"));
}
} // namespace
