#pragma once
// Stands in for the system's opener of addresses, and writes them down.
#include <SDL.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

class FakeOpener
{
public:
    FakeOpener()
    {
        std::string name = (std::filesystem::temp_directory_path() / "open_test_XXXXXX").string();
        m_folder = mkdtemp(name.data());
        std::ofstream(m_folder / "xdg-open") << "#!/bin/sh\necho \"$#:$1\" >>" << m_folder / "calls"
                                             << "\n";
        std::filesystem::permissions(m_folder / "xdg-open", std::filesystem::perms::owner_all);
        setenv("PATH", (m_folder.string() + ":" + m_path).c_str(), 1);
    }
    ~FakeOpener()
    {
        setenv("PATH", m_path.c_str(), 1);
        std::filesystem::remove_all(m_folder);
    }
    FakeOpener(const FakeOpener&) = delete;
    FakeOpener& operator=(const FakeOpener&) = delete;

    /// The calls, each with the number of its arguments: "1:https://a.example\n". Waits up to two seconds for p_count of them; always
    /// empty when p_count is 0.
    std::string Calls(int p_count) const
    {
        std::string calls;
        for (int i = 0; i < 200 && std::ranges::count(calls, '\n') < p_count; ++i)
        {
            SDL_Delay(10);
            std::ifstream file(m_folder / "calls");
            calls.assign(std::istreambuf_iterator<char>(file), {});
        }
        return calls;
    }

private:
    const std::string m_path = getenv("PATH");
    std::filesystem::path m_folder;
};
