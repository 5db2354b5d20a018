#include "engine/platform/FileReplace.h"
#include "server/Player.h"

#include <atomic>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace
{
/// The server as a program of its own, which ends together with the process `p_with`.
class Program
{
public:
    /// Without `p_port`, the program chooses its port as for players.
    explicit Program(const std::filesystem::path& p_folder, pid_t p_with = getpid(), const char* p_port = "0")
    {
        int output[2];
        if (pipe2(output, O_CLOEXEC) != 0)
            throw std::runtime_error("no pipe");
        const std::string server = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server";
        const std::string data = p_folder / "accounts.json", settings = p_folder / "settings.json", with = std::to_string(p_with);
        _process = fork();
        if (_process == 0)
        {
            dup2(output[1], STDOUT_FILENO);
            execl(server.c_str(), "server", "--with", with.c_str(), "--data", data.c_str(), "--settings", settings.c_str(),
                  p_port ? "--port" : nullptr, p_port, nullptr);
            _exit(127);
        }
        close(output[1]);
        for (char letter = 0; read(output[0], &letter, 1) == 1 && letter != '\n';)
            m_address += letter;
        close(output[0]);
    }
    ~Program() { End(SIGKILL); }
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    void Send(int p_signal) const { kill(_process, p_signal); }
    /// Sends the signal (0: none), waits for the end, and returns the status of waitpid; -1 in later calls.
    int End(int p_signal)
    {
        if (_process <= 0)
            return -1;
        kill(_process, p_signal);
        int status = -1;
        waitpid(_process, &status, 0);
        _process = -1;
        return status;
    }

    std::string m_address; ///< empty when it can't start

private:
    pid_t _process = -1;
};

class ProgramTest : public testing::Test
{
protected:
    ProgramTest()
    {
        std::string folder = testing::TempDir() + "program-XXXXXX";
        m_folder = mkdtemp(folder.data());
        ReplaceFile(m_folder / "settings.json", WriteJson(Value::Of({{"keyRequest", kTestKey}})));
    }
    ~ProgramTest() override { std::filesystem::remove_all(m_folder); }

    std::filesystem::path m_folder;
};
} // namespace

TEST_F(ProgramTest, EndsWithTheGame)
{
    const pid_t game = fork();
    if (game == 0)
    {
        pause();
        _exit(0);
    }
    Program server(m_folder, game);
    EXPECT_FALSE(Player(server.m_address).Create("Anna").IsNone());
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    EXPECT_EQ(server.End(0), 0);
}

/// These signals reach all programs of the terminal, and the game still has to save.
TEST_F(ProgramTest, OutlivesCtrlCAndAClosedTerminalForTheGame)
{
    Program server(m_folder);
    Player player(server.m_address);
    player.Create("Anna");
    for (const int shared : {SIGINT, SIGHUP})
    {
        server.Send(shared);
        EXPECT_TRUE(player.Send("GET", "session/get").Has("success")) << strsignal(shared);
    }
    EXPECT_EQ(server.End(SIGTERM), 0);
}

/// Kills the server again and again while a player saves; what it confirmed is there when it runs again.
TEST_F(ProgramTest, LosesNothingConfirmedWhenKilled)
{
    std::string token;
    std::atomic<int> confirmed = 0;
    for (int life = 0; life < 8; ++life)
    {
        Program server(m_folder);
        Player player(server.m_address);
        if (token.empty())
        {
            player.Create("Anna");
            token = player.m_token;
        }
        player.m_token = token;
        const int stored = player.Send("GET", "army/get")["success"]["army"]["squads"][0]["number"].AsInt();
        ASSERT_TRUE(stored == confirmed || stored == confirmed + 1) << stored << " in place of " << confirmed;
        confirmed = stored;
        std::thread saves(
            [&]
            {
                for (int next = confirmed + 1;; ++next)
                {
                    const Value army =
                        Value::Of({{"squads", Value::List{Value::Of({{"number", next}})}}, {"filler", std::string(8000, 'x')}});
                    if (!player.Send("PUT", "army/update", army).Has("success"))
                        return;
                    confirmed = next;
                }
            });
        for (int i = 0; i < 1000 && confirmed < stored + 2; ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        std::this_thread::sleep_for(std::chrono::milliseconds(3 * life));
        server.End(SIGKILL);
        saves.join();
    }
    EXPECT_GE(confirmed, 16);
}

/// Two users of this computer play, or another program has the port.
TEST_F(ProgramTest, TakesAnotherPortUnlessOneIsAskedFor)
{
    const auto folder = [&](const char* p_name)
    {
        std::filesystem::create_directory(m_folder / p_name);
        std::filesystem::copy(m_folder / "settings.json", m_folder / p_name);
        return m_folder / p_name;
    };
    const Program first(folder("a"), getpid(), nullptr), second(folder("b"), getpid(), nullptr);
    EXPECT_NE(first.m_address, second.m_address);
    EXPECT_FALSE(Player(second.m_address).Create("Anna").IsNone());
    const std::string port = second.m_address.substr(second.m_address.rfind(':') + 1);
    Program third(folder("c"), getpid(), port.c_str());
    EXPECT_EQ(third.m_address, "");
    EXPECT_EQ(WEXITSTATUS(third.End(0)), EXIT_FAILURE);
}

/// Two games share the accounts: both play on the first one's server. When it ends, the second one's server takes over.
TEST_F(ProgramTest, TakesOverTheAccountsOfAServerThatEnds)
{
    Program first(m_folder);
    Program second(m_folder);
    EXPECT_EQ(first.m_address, second.m_address);
    Player player(second.m_address);
    player.Create("Anna");
    first.End(SIGTERM);
    Value session;
    for (int i = 0; i < 200 && session.IsNone(); ++i)
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        session = player.Send("GET", "session/get");
    }
    EXPECT_EQ(session["success"]["user"]["nick"].AsText(), "Anna");
}
