#pragma once
// The local game server, which the script `play` starts unless another address is given. Answers only on this computer, in its own threads,
// until its destruction. Runs in the program `server` and inside tests.
#include "server/AccountStore.h"
#include "server/BatchHandler.h"
#include "server/ChatRooms.h"
#include "server/Content.h"
#include "server/RequestNames.h"
#include "server/ServerClock.h"
#include "server/TestControl.h"

#include <cstdio>
#include <filesystem>
#include <memory>
#include <string>

namespace Server
{
class Connections;

struct ServerOptions
{
    std::filesystem::path m_accounts; ///< the file of all accounts, which may be missing; the chat and the recordings are stored beside it
    std::string m_key;                ///< signs the requests; the settings hold it as "keyRequest"
    std::string m_storeKey;           ///< checks the store's receipts; the settings hold it as "storePublicKey"
    int m_port = 0;                   ///< 0 for any free port
    bool m_orAnyPort = false;         ///< takes any free port when m_port is taken
    std::filesystem::path m_log;      ///< file for all batches and version checks, passwords too; empty for none
    bool m_testControl = false;       ///< for tests: enables TestControl, the addresses under /test/, and AccountStore's checks
};

class GameServer
{
public:
    /// Answers from now on. Throws when it can't start: AccountsInUse when another server has the accounts.
    explicit GameServer(ServerOptions p_options);
    ~GameServer();

    /// Like "http://127.0.0.1:8080".
    const std::string& Address() const { return _address; }
    TestControl& Control() { return _control; }
    ServerClock& Clock() { return _clock; }

private:
    /// The whole reply to a request, headers included. Several threads call it at once. Never throws.
    std::string Reply(const Request& p_request);
    /// Logs a batch or version check. For tests, also remembers it, and returns its fault. Other requests have an empty one.
    Fault Receive(const Request& p_request);
    /// The body of the reply. Throws a Refusal when there is none.
    std::string Answer(const Request& p_request, const Fault& p_fault);
    /// `p_asked` is the request's method and path.
    std::string AnswerTest(const std::string& p_asked, const std::string& p_body);
    /// Refuses a request that wasn't signed with the game's key.
    void CheckSignature(const Request& p_request, const std::string& p_signed) const;

    ServerOptions _options;
    AccountStore _accounts;
    RequestNames _names;
    Content _content;
    ReplayFiles _replays;
    ServerClock _clock;
    ChatRooms _chat;
    BatchHandler _batches;
    TestControl _control;
    std::string _address;
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> _log;
    std::unique_ptr<Connections> _connections; ///< its threads use all of the above, so it ends first
};
} // namespace Server
