// The settings that ./play, ./test and ./bench create before they build.
#include "engine/platform/FileReplace.h"
#include "engine/platform/Settings.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace
{
/// A user without stored settings.
class SetupTest : public testing::Test
{
protected:
    SetupTest()
    {
        std::string folder = testing::TempDir() + "setup-XXXXXX";
        m_folder = mkdtemp(folder.data());
        setenv("XDG_CONFIG_HOME", (m_folder / "config").c_str(), 1);
    }
    ~SetupTest() override
    {
        unsetenv("XDG_CONFIG_HOME");
        std::filesystem::remove_all(m_folder);
    }
    std::filesystem::path AddClone(const char* p_name) const
    {
        std::filesystem::create_directories(m_folder / p_name / "tools");
        std::filesystem::copy("tools/setup.sh", m_folder / p_name / "tools");
        return m_folder / p_name;
    }
    /// Creates the settings as a start of this clone does, and gives keyLocal.
    static std::string KeyAfterStart(const std::filesystem::path& p_clone)
    {
        const std::string command = fmt::format("bash -c 'source \"{}/tools/setup.sh\"; create_settings'", p_clone.string());
        EXPECT_EQ(std::system(command.c_str()), 0);
        return Settings::Text("keyLocal");
    }

    std::filesystem::path m_folder;
};

TEST_F(SetupTest, AllClonesOfAUserShareTheKeys)
{
    const std::string key = KeyAfterStart(AddClone("first"));
    EXPECT_EQ(key.size(), 32u);
    EXPECT_EQ(KeyAfterStart(AddClone("second")), key);
    EXPECT_EQ(std::filesystem::status(m_folder / "config/game/settings.json").permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(SetupTest, TheKeysOfAnOldCloneAreKept)
{
    const std::filesystem::path old = AddClone("old");
    std::filesystem::create_directory(old / "settings");
    ReplaceFile(old / "settings/game.json", R"({"keyLocal": "the player's files were made with it"})");
    EXPECT_EQ(KeyAfterStart(old), "the player's files were made with it");
    EXPECT_EQ(KeyAfterStart(AddClone("new")), "the player's files were made with it");
}

TEST_F(SetupTest, AnOlderSettingsFileGetsTheMissingKeysAndKeepsTheRest)
{
    std::filesystem::create_directories(m_folder / "config/game");
    ReplaceFile(m_folder / "config/game/settings.json", R"({"keyLocal" : "a \"player's\" key", "own": "note"})");
    EXPECT_EQ(KeyAfterStart(AddClone("clone")), R"(a "player's" key)");
    EXPECT_EQ(Settings::Text("own"), "note");
    const std::string added = Settings::Text("keyRequest");
    EXPECT_EQ(added.size(), 32u);
    KeyAfterStart(AddClone("second"));
    EXPECT_EQ(Settings::Text("keyRequest"), added);
}
} // namespace
