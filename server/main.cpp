#include "engine/platform/Settings.h"
#include "server/GameServer.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fmt/format.h>
#include <poll.h>
#include <string_view>
#include <sys/signalfd.h>
#include <unistd.h>

namespace
{
constexpr const char* kHelp = R"(Usage: server [options]

The game server for one computer: answers on 127.0.0.1 alone. Its first line of output is its address.

  --port N           the port; 0 for any free one (default: 18480, or a free one when it is taken)
  --data FILE        the accounts (default: game-server/accounts.json among the user's data)
  --settings FILE    the settings with the key that signs the requests (default: settings/game.json)
  --log FILE         append every request as it comes in, passwords too
  --with-input       end when the standard input ends
  --test-control     let tests make faults, read what was received and move the clock through /test/
  --help             this text
)";

struct Arguments
{
    Server::ServerOptions m_server;
    bool m_endsWithInput = false;
};

/// Notices that the program is to end. Made before all threads, which take over what it does with the signals.
class End
{
public:
    explicit End(bool p_withInput) : _waits{{-1, POLLIN, 0}, {p_withInput ? STDIN_FILENO : -1, 0, 0}}
    {
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGTERM);
        sigaddset(&signals, SIGHUP);
        // Ctrl-C also reaches the game: its server stays until the game has ended.
        sigaddset(&signals, SIGINT);
        sigprocmask(SIG_BLOCK, &signals, nullptr);
        if (p_withInput)
            sigdelset(&signals, SIGINT);
        _waits[0].fd = signalfd(-1, &signals, SFD_CLOEXEC);
    }
    /// Waits so many milliseconds for it; below 0: as long as it takes.
    bool Comes(int p_patience) { return poll(_waits, 2, p_patience) > 0; }

private:
    pollfd _waits[2];
};

std::filesystem::path DefaultAccounts()
{
    const char* const data = std::getenv("XDG_DATA_HOME");
    const char* const home = std::getenv("HOME");
    return (data && *data ? std::filesystem::path(data) : std::filesystem::path(home ? home : ".") / ".local/share") /
           "game-server/accounts.json";
}

/// False, with a line on the error output, for what it does not understand.
bool Read(int p_count, char** p_arguments, Arguments& p_options)
{
    p_options.m_server.m_accounts = DefaultAccounts();
    // A game that finds its server where it was before has no new server to get used to.
    p_options.m_server.m_port = 18480;
    p_options.m_server.m_orAnyPort = true;
    for (int i = 1; i < p_count; ++i)
    {
        const std::string_view name = p_arguments[i];
        const std::string_view value = i + 1 < p_count ? p_arguments[i + 1] : "";
        int& port = p_options.m_server.m_port;
        if (name == "--with-input" || name == "--test-control")
        {
            (name == "--with-input" ? p_options.m_endsWithInput : p_options.m_server.m_testControl) = true;
            continue;
        }
        if (name == "--data" && !value.empty())
            p_options.m_server.m_accounts = value;
        else if (name == "--log" && !value.empty())
            p_options.m_server.m_log = value;
        else if (name == "--settings" && !value.empty())
            setenv("GAME_SETTINGS", value.data(), 1);
        else if (name == "--port" && std::from_chars(value.data(), value.data() + value.size(), port).ptr == value.data() + value.size() &&
                 !value.empty() && port >= 0 && port <= 65535)
            p_options.m_server.m_orAnyPort = false;
        else
        {
            fmt::print(stderr, "\"{} {}\" is no option. See --help.\n", name, value);
            return false;
        }
        ++i;
    }
    return true;
}

/// Where the accounts are in use, the game plays on the server that has them, and this one takes over when that one ends.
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
        End end(options.m_endsWithInput);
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
