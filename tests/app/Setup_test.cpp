// What ./play, ./test and ./bench do before they build: install packages, create the settings, configure the build.
#include "engine/platform/FileReplace.h"
#include "engine/platform/Settings.h"

#include <cstdlib>
#include <filesystem>
#include <fmt/format.h>
#include <gmock/gmock.h>

namespace
{
/// A user without stored settings.
class SetupTest : public testing::Test
{
protected:
    // mkdtemp writes the final name over the X's, so it needs a buffer that it may change. The
    // variable leads setup.sh, which inherits it, and the Settings of this process to the same
    // temporary folder instead of the user's own.
    SetupTest()
    {
        std::string folder = testing::TempDir() + "setup-XXXXXX";
        m_folder = mkdtemp(folder.data());
        setenv("XDG_CONFIG_HOME", (m_folder / "config").c_str(), 1);
    }
    // Later tests in this process must not look for settings in the removed folder.
    ~SetupTest() override
    {
        unsetenv("XDG_CONFIG_HOME");
        std::filesystem::remove_all(m_folder);
    }
    // The path "tools" is relative, so the tests have to run in the root of the project. Without
    // the recursive option, only the files directly in that folder are copied.
    std::filesystem::path AddClone(const char* p_name) const
    {
        std::filesystem::create_directory(m_folder / p_name);
        std::filesystem::copy("tools", m_folder / p_name / "tools");
        return m_folder / p_name;
    }
    /// Creates the settings as a start of this clone does, and gives keyLocal.
    static std::string KeyAfterStart(const std::filesystem::path& p_clone)
    {
        // EXPECT is used because a method that returns a value cannot contain an ASSERT.
        EXPECT_EQ(Run(p_clone, "create_settings"), 0);
        return Settings::Text("keyLocal");
    }
    /// Runs a command of the clone's setup.sh and returns its status.
    static int Run(const std::filesystem::path& p_clone, const char* p_command)
    {
        // The path is in double quotes and may contain spaces, as "a copy" does below. The whole
        // script is in single quotes, so p_command must not contain any. With several commands the
        // last one decides the status, of which only the comparison with 0 is meaningful: an exit
        // with 1 arrives as 256 on Linux.
        return std::system(fmt::format("bash -c 'source \"{}/tools/setup.sh\"; {}'", p_clone.string(), p_command).c_str());
    }

    std::filesystem::path m_folder;
};

TEST_F(SetupTest, AllClonesOfAUserShareTheKeys)
{
    const std::string key = KeyAfterStart(AddClone("first"));
    EXPECT_EQ(key.size(), 32u);
    EXPECT_EQ(KeyAfterStart(AddClone("second")), key);
    // The permissions must match exactly: nobody but the owner may even read the keys.
    EXPECT_EQ(std::filesystem::status(m_folder / "config/game/settings.json").permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(SetupTest, TheKeysOfAnOldCloneAreKept)
{
    const std::filesystem::path old = AddClone("old");
    std::filesystem::create_directory(old / "settings");
    // An old clone has its settings in its own folder. The apostrophe in the key shows that the
    // scripts carry quotes over unharmed.
    ReplaceFile(old / "settings/game.json", R"({"keyLocal": "the player's files were made with it"})");
    EXPECT_EQ(KeyAfterStart(old), "the player's files were made with it");
    EXPECT_EQ(KeyAfterStart(AddClone("new")), "the player's files were made with it");
}

TEST_F(SetupTest, AnOlderSettingsFileGetsTheMissingKeysAndKeepsTheRest)
{
    std::filesystem::create_directories(m_folder / "config/game");
    // The space before the colon and the escaped quotes are valid JSON, but would mislead a plain
    // search for text. "own" is an entry that the setup does not know.
    ReplaceFile(m_folder / "config/game/settings.json", R"({"keyLocal" : "a \"player's\" key", "own": "note"})");
    EXPECT_EQ(KeyAfterStart(AddClone("clone")), R"(a "player's" key)");
    EXPECT_EQ(Settings::Text("own"), "note");
    const std::string added = Settings::Text("keyRequest");
    EXPECT_EQ(added.size(), 32u);
    // Another start must find the added key, and not make a new one.
    KeyAfterStart(AddClone("second"));
    EXPECT_EQ(Settings::Text("keyRequest"), added);
}

TEST_F(SetupTest, ACopiedBuildIsConfiguredAnew)
{
    const std::filesystem::path clone = AddClone("clone"), copy = m_folder / "a copy";
    std::filesystem::create_directories(clone / "build/play");
    EXPECT_NE(Run(clone, "is_configured build/play"), 0);
    // The cache names the folder for which the build was configured. It is not on the first line
    // here, so it has to be searched for.
    ReplaceFile(clone / "build/play/CMakeCache.txt", fmt::format("A:INTERNAL=1\nCMAKE_HOME_DIRECTORY:INTERNAL={}\n", clone.string()));
    EXPECT_NE(Run(clone, "is_configured build/play"), 0) << "CMake was interrupted";
    ReplaceFile(clone / "build/play/build.ninja", "");
    EXPECT_NE(Run(clone, "is_configured build/play"), 0) << "nobody knows with which compiler";
    // Cache, build.ninja and the note of the tools are all there now, and the cache names this
    // clone: only together do they count as configured.
    EXPECT_EQ(Run(clone, "build_tools >build/play/tools; is_configured build/play"), 0);
    std::filesystem::copy(clone, copy, std::filesystem::copy_options::recursive);
    // The copy has the same three files, but its cache still names the first clone.
    EXPECT_NE(Run(copy, "is_configured build/play"), 0);
    std::filesystem::remove_all(clone);
    EXPECT_NE(Run(copy, "is_configured build/play"), 0) << "the folder was renamed";
}

TEST_F(SetupTest, AFailedInstallationEndsWithWhatHelps)
{
    const std::filesystem::path clone = AddClone("clone"), programs = m_folder / "programs";
    const std::string output = (m_folder / "output").string();
    ReplaceFile(clone / "tools/packages.txt", "no-such-package\nno-such-other\n");
    std::filesystem::create_directory(programs);
    // This "id" reports an ordinary user, so that the setup turns to sudo. Both programs are found
    // first because their folder leads the PATH, and nothing is really installed.
    ReplaceFile(programs / "id", "#!/bin/sh\necho 1000\n");
    const auto install = [&](const char* p_sudo)
    {
        ReplaceFile(programs / "sudo", std::string("#!/bin/sh\n") + p_sudo);
        // The files are written without the right to be executed, and sudo is written anew for
        // each call.
        for (const char* name : {"id", "sudo"})
            std::filesystem::permissions(programs / name, std::filesystem::perms::owner_all);
        EXPECT_NE(Run(clone, fmt::format("PATH=\"{}:$PATH\"; install_packages 2>\"{}\"", programs.string(), output).c_str()), 0);
        return ReadFile(output).value_or("");
    };
    // Whoever may not use sudo gets the command to pass on, with the packages sorted, unlike in
    // packages.txt. If apt itself fails, as with status 100, its own message must come last.
    EXPECT_THAT(install("echo You may not. >&2; exit 1"),
                testing::EndsWith("\napt-get update; apt-get install -y --no-install-recommends no-such-other no-such-package\n"));
    EXPECT_THAT(install("echo E: There is no network. >&2; exit 100"), testing::EndsWith("\nE: There is no network.\n"));
}
} // namespace
