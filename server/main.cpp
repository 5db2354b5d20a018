#include "engine/object/NumberText.h"
#include "engine/platform/Settings.h"
#include "engine/platform/UserFolder.h"
#include "server/GameServer.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <poll.h>
#include <string_view>
#include <sys/signalfd.h>

extern "C"
{
#include <sys/pidfd.h> // this header lacks extern "C"
}

namespace
{
constexpr const char* kHelp = R"(Usage: server [options]

The game server for one computer: answers on 127.0.0.1 alone. Its first line of output is its address.

  --port N           the port; 0 for any free one (default: 18480, or a free one when it is taken)
  --data FILE        the accounts (default: game-server/accounts.json among the user's data)
  --settings FILE    the settings with the keys of the requests and the store (default: those of the game)
  --log FILE         append every request as it comes in, passwords too
  --with PID         end with this process
  --test-control     let tests make faults, read what was received and move the clock through /test/
  --help             this text
)";

struct Arguments
{
    Server::ServerOptions m_server;
    int m_with = 0; ///< the process to end with; 0 for none
};

/// Waits for a signal, or for the end of another process. Create it before all threads, because they inherit its signal settings.
class End
{
public:
    explicit End(int p_with) : _waits{{-1, POLLIN, 0}, {-1, POLLIN, 0}}
    {
        if (p_with != 0 && (_waits[1].fd = pidfd_open(p_with, 0)) < 0)
            throw std::runtime_error("the process to end with is not there");
        sigset_t signals;
        sigemptyset(&signals);
        for (const int each : {SIGTERM, SIGHUP, SIGINT})
            sigaddset(&signals, each);
        sigprocmask(SIG_BLOCK, &signals, nullptr);
        // Ctrl-C and a closed terminal also reach the game: its server stays until the game has saved and ended.
        if (p_with != 0)
            for (const int shared : {SIGHUP, SIGINT})
                sigdelset(&signals, shared);
        _waits[0].fd = signalfd(-1, &signals, SFD_CLOEXEC);
    }
    /// Whether the end comes within `p_patience` milliseconds. Below 0, waits as long as it takes.
    bool Comes(int p_patience) { return poll(_waits, 2, p_patience) > 0; }

private:
    pollfd _waits[2];
};

std::filesystem::path DefaultAccounts()
{
    return UserFolder("XDG_DATA_HOME", ".local/share") / "game-server/accounts.json";
}

bool ReadOption(std::string_view p_name, const char* p_value, Arguments& p_options)
{
    Server::ServerOptions& server = p_options.m_server;
    if (p_name == "--port")
    {
        server.m_orAnyPort = false;
        server.m_port = ReadNumber<int>(p_value).value_or(-1);
        return server.m_port >= 0 && server.m_port <= 65535;
    }
    if (p_name == "--with")
        return (p_options.m_with = ReadNumber<int>(p_value).value_or(0)) > 0;
    if (p_name == "--settings")
        return *p_value && setenv("GAME_SETTINGS", p_value, 1) == 0;
    if (p_name != "--data" && p_name != "--log")
        return false;
    (p_name == "--data" ? server.m_accounts : server.m_log) = p_value;
    return *p_value;
}

/// Reads the command line. False for a wrong option or value, after an error message.
bool Read(int p_count, char** p_arguments, Arguments& p_options)
{
    p_options.m_server.m_accounts = DefaultAccounts();
    // Usually the same port, because the game treats another address as another server.
    p_options.m_server.m_port = 18480;
    p_options.m_server.m_orAnyPort = true;
    for (int i = 1; i < p_count; ++i)
    {
        const std::string_view name = p_arguments[i];
        if (name == "--test-control")
        {
            p_options.m_server.m_testControl = true;
            continue;
        }
        const char* const value = ++i < p_count ? p_arguments[i] : "";
        if (!ReadOption(name, value, p_options))
        {
            fmt::print(stderr, "\"{} {}\" is no option. See --help.\n", name, value);
            return false;
        }
    }
    return true;
}

/// Starts the server and prints its address. While another server uses the accounts, prints that one's address instead, and takes over when
/// it ends. Null when this program has to end first.
std::unique_ptr<Server::GameServer> Start(Server::ServerOptions p_options, End& p_end)
{
    std::string address;
    const auto tell = [&](const std::string& p_address)
    {
        if (address.empty())
            fmt::print("{}\n", p_address);
        std::fflush(stdout);
        address = p_address;
    };
    while (true)
        try
        {
            auto server = std::make_unique<Server::GameServer>(p_options);
            tell(server->Address());
            return server;
        }
        catch (const Server::AccountsInUse& accounts)
        {
            if (accounts.m_port != 0)
            {
                tell(fmt::format("http://127.0.0.1:{}", accounts.m_port));
                p_options.m_port = accounts.m_port;
            }
            if (p_end.Comes(50))
                return nullptr;
        }
}
} // namespace

int main(int p_count, char** p_arguments)
{
    if (p_count == 2 && std::string_view(p_arguments[1]) == "--help")
    {
        std::fputs(kHelp, stdout);
        return EXIT_SUCCESS;
    }
    Arguments options;
    if (!Read(p_count, p_arguments, options))
        return 2;
    try
    {
        options.m_server.m_key = Settings::Text("keyRequest");
        options.m_server.m_storeKey = Settings::Text("storePublicKey");
        End end(options.m_with);
        if (const auto server = Start(options.m_server, end))
            end.Comes(-1);
        return EXIT_SUCCESS;
    }
    catch (const std::exception& error)
    {
        fmt::print(stderr, "The game server can't run: {}\n", error.what());
        return EXIT_FAILURE;
    }
}
