#include "core/util/DeviceUtils.h"

#include "engine/platform/Log.h"

#include <SDL.h>
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

using namespace Quorvel;

namespace
{
TEST(DeviceUtils, TabletsStartAtSixInches)
{
    EXPECT_TRUE(Utils::IsTabletScreen({1920, 1080}, 320));
    EXPECT_FALSE(Utils::IsTabletScreen({1920, 1080}, 480));
    EXPECT_TRUE(Utils::IsTablet()) << "as every desktop";
    EXPECT_EQ(Utils::iOSVersion(), -1);
}

TEST(DeviceUtils, OpensWebAndStoreAddressesOnlyAndNoShellReadsThem)
{
    std::string name = (std::filesystem::temp_directory_path() / "open_test_XXXXXX").string();
    const std::filesystem::path folder = mkdtemp(name.data());
    const auto log = folder / "calls";
    std::ofstream(folder / "xdg-open") << "#!/bin/sh\necho \"$#:$1\" >>" << log << "\n";
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = getenv("PATH");
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    LogCapture capture;
    for (const char* address : {"file:///etc/passwd", "--help", "", " https://a.example", "javascript:alert(1)"})
        Utils::OpenURL(address);
    EXPECT_EQ(capture.Count("not opened"), 5);
    Utils::OpenURL("https://a.example/?a=1&b=$(id); c");
    Utils::OpenURL("market://details?id=game");

    // The opener runs beside the game.
    std::string calls;
    for (int i = 0; i < 200 && std::ranges::count(calls, '\n') < 2; ++i)
    {
        SDL_Delay(10);
        std::ifstream file(log);
        calls.assign(std::istreambuf_iterator<char>(file), {});
    }
    setenv("PATH", path.c_str(), 1);
    std::filesystem::remove_all(folder);
    EXPECT_NE(calls.find("1:https://a.example/?a=1&b=$(id); c\n"), std::string::npos) << calls;
    EXPECT_NE(calls.find("1:market://details?id=game\n"), std::string::npos) << calls;
}
} // namespace
