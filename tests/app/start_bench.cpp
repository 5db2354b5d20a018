// How long a player waits for the game, with whole processes on the offscreen software driver: until the first picture is shown, and, with
// an account, until the camp is in full view, with the sign-in to the local server and all fades.
#include "engine/platform/Settings.h"
#include "server/GameServer.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>

namespace
{
/// Starts the game with these options and waits for its end.
bool Play(const std::string& p_options)
{
    const auto game = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "game";
    return std::system(fmt::format("'{}' --offscreen {}", game.string(), p_options).c_str()) == EXIT_SUCCESS;
}

void Open(benchmark::State& p_state)
{
    for (auto _ : p_state)
        if (!Play("--seconds 0.001"))
            return p_state.SkipWithError("the game ended with an error");
}
BENCHMARK(Open)->Name("window/open")->Unit(benchmark::kMillisecond)->UseRealTime();

void StartInCamp(benchmark::State& p_state)
{
    std::string name = std::filesystem::temp_directory_path() / "start-XXXXXX";
    const std::filesystem::path folder = mkdtemp(name.data());
    {
        Server::ServerOptions options;
        options.m_accounts = folder / "accounts.json";
        options.m_key = Settings::Text("keyRequest");
        const Server::GameServer server(options);
        const std::string start =
            fmt::format("--server {} --data '{}' --until CampScene --seconds 30", server.Address(), (folder / "game").string());
        bool works = Play(start + " --new-player Ann"); // makes the account
        for (auto _ : p_state)
            if (works = works && Play(start); !works)
                p_state.SkipWithError("the game ended with an error");
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(StartInCamp)->Name("start/camp")->Unit(benchmark::kMillisecond)->UseRealTime();
} // namespace
