/*
 * Stores preferences in a temporary folder and reads them back, also from a damaged file, and
 * checks how the environment's locale becomes a device language and country.
 */
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"

#include <SDL2/SDL_stdinc.h>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

class PlayerPrefsTest : public testing::Test
{
protected:
    void SetUp() override
    {
        std::filesystem::create_directories(m_folder);
        PlayerPrefs::SetFolder(m_folder);
    }
    void TearDown() override
    {
        // Leaves the folder before it is deleted, so that later tests do not use it.
        PlayerPrefs::SetFolder({});
        std::filesystem::remove_all(m_folder);
    }
    // The process number keeps test programs that run at the same time apart.
    const std::filesystem::path m_folder = std::filesystem::temp_directory_path() / ("prefs" + std::to_string(getpid()));
};

TEST_F(PlayerPrefsTest, OnlySavedValuesSurviveARestart)
{
    PlayerPrefs::SetString("default_lang", "French");
    PlayerPrefs::SetFloat("volume", 0.5f);
    PlayerPrefs::SetInt("active", 1);
    PlayerPrefs::Save();
    // Changed after Save(), so it must be lost. Setting the folder again drops the values in
    // memory and reads the file, where "active" is still 1.
    PlayerPrefs::SetInt("active", 0);
    PlayerPrefs::SetFolder(m_folder);
    EXPECT_EQ(PlayerPrefs::GetString("default_lang"), "French");
    EXPECT_EQ(PlayerPrefs::GetFloat("volume"), 0.5f);
    EXPECT_EQ(PlayerPrefs::GetInt("active"), 1);
    EXPECT_FALSE(PlayerPrefs::HasKey("other"));
    EXPECT_EQ(PlayerPrefs::GetInt("default_lang", 7), 7) << "a value of another kind";
}

TEST_F(PlayerPrefsTest, ADamagedFileStartsAnew)
{
    // The stream is a temporary and closes at the end of this statement, so the broken text is on
    // disk before HasKey() reads it. That read happens after the capture has begun, which is why
    // its one line is caught.
    std::ofstream(m_folder / "preferences.json") << "{\"default_lang\": \"Fre";
    LogCapture log;
    EXPECT_FALSE(PlayerPrefs::HasKey("default_lang"));
    EXPECT_EQ(log.Lines().size(), 1u);
}

TEST(Device, NamesItsLanguageFromTheLocale)
{
    struct
    {
        const char* m_locale;
        DeviceLanguage m_language;
        const char* m_country;
    } const cases[] = {{"pt_BR.UTF-8", DeviceLanguage::Portuguese, "BR"},
                       {"fr", DeviceLanguage::French, ""},
                       {"zh_CN", DeviceLanguage::ChineseSimplified, "CN"},
                       {"zh_TW", DeviceLanguage::ChineseTraditional, "TW"},
                       {"POSIX", DeviceLanguage::Unknown, ""},
                       {"C", DeviceLanguage::Unknown, ""}};
    // SDL reads LANGUAGE besides LANG, so a value from the tester's machine would mix with the
    // cases.
    SDL_setenv("LANGUAGE", "", 1);
    for (const auto& each : cases)
    {
        SDL_setenv("LANG", each.m_locale, 1);
        EXPECT_EQ(Device::Language(), each.m_language) << each.m_locale;
        EXPECT_EQ(Device::Locale().m_country, each.m_country) << each.m_locale;
    }
}
