/*
 * Runs a GameServer inside the test process, on a temporary folder of its own, and hands out
 * Player clients bound to its current address. Restart replaces the server but leaves
 * accounts.json in place, so what was saved there is read again. A Player made before a restart
 * still holds the old address; a test makes a new one and carries the token over.
 */
#pragma once
#include "server/GameServer.h"
#include "server/Player.h"
#include "server/TestStoreKeys.h"

#include <cstdlib>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <optional>

/// A server in the test's own process, with a fresh folder for its accounts.
class ServerFixture : public testing::Test
{
protected:
    ServerFixture()
    {
        // mkdtemp replaces the six X in this very buffer, so it needs a writable string that ends
        // with them.
        std::string folder = testing::TempDir() + "server-XXXXXX";
        m_folder = mkdtemp(folder.data());
        Restart();
    }
    ~ServerFixture() override
    {
        // The server goes first, so that nothing still uses the folder while it is deleted.
        m_server.reset();
        std::filesystem::remove_all(m_folder);
    }

    void Restart()
    {
        m_server.reset();
        Server::ServerOptions options;
        options.m_accounts = m_folder / "accounts.json";
        options.m_key = kTestKey;
        options.m_storeKey = TestStoreKeys::Get().m_public;
        options.m_testControl = true;
        m_server.emplace(options);
    }
    /// Changes the first account. The server restarts with another address and the computer's time.
    void ChangeAccount(const std::function<void(Value& p_account)>& p_change)
    {
        // No server runs between reading and writing the file, so none can overwrite the change.
        m_server.reset();
        const auto file = m_folder / "accounts.json";
        const Value accounts = Server::ReadContentFile(file);
        // Needs at least one account. The change reaches the file only because this copy shares
        // its content with accounts, which is what gets written.
        Value account = accounts[Server::kAccounts].Members().begin()->second;
        p_change(account);
        std::ofstream(file) << WriteJson(accounts);
        Restart();
    }
    Player NewPlayer() const { return Player(m_server->Address()); }

    std::filesystem::path m_folder;
    std::optional<Server::GameServer> m_server;
};
