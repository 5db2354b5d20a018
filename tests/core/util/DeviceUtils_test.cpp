/*
 * Checks which screens count as tablets and which addresses reach the system's opener, for which
 * FakeOpener stands in.
 */
#include "core/util/DeviceUtils.h"

#include "core/util/FakeOpener.h"
#include "engine/platform/Log.h"

#include <gtest/gtest.h>

using namespace Quorvel;

namespace
{
TEST(DeviceUtils, TabletsStartAtSixInches)
{
    // Both screens have the same pixels; the higher density makes the second one smaller.
    EXPECT_TRUE(Utils::IsTabletScreen({1920, 1080}, 320));
    EXPECT_FALSE(Utils::IsTabletScreen({1920, 1080}, 480));
    EXPECT_TRUE(Utils::IsTablet()) << "as every desktop";
    EXPECT_EQ(Utils::iOSVersion(), -1);
}

TEST(DeviceUtils, OpensWebAndStoreAddressesOnlyAndNoShellReadsThem)
{
    const FakeOpener opener;
    LogCapture capture;
    // Even a space before https is refused, and each refusal leaves one log entry.
    for (const char* address : {"file:///etc/passwd", "--help", "", " https://a.example", "javascript:alert(1)"})
        Utils::OpenURL(address);
    EXPECT_EQ(capture.Count("not opened"), 5);
    Utils::OpenURL("https://a.example/?a=1&b=$(id); c");
    Utils::OpenURL("market://details?id=game");

    const std::string calls = opener.Calls(2);
    // The leading 1 is the number of arguments: the address arrived whole, with its spaces and
    // $(id) untouched.
    EXPECT_NE(calls.find("1:https://a.example/?a=1&b=$(id); c\n"), std::string::npos) << calls;
    EXPECT_NE(calls.find("1:market://details?id=game\n"), std::string::npos) << calls;
}
} // namespace
