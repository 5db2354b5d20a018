/*
 * Runs LanguageManager on small tables in a folder of its own. The key "name" holds the name of
 * its language in each table, so one lookup tells which table is in use. Restart stands for a new
 * start of the game: the language is chosen again at the next use, from the stored choice, or else
 * from the locale. The last test leaves the fixture and compares the real tables of the game with
 * the English one.
 */
#include "core/CoreFixture.h"
#include "core/language/LanguageDetection.h"
#include "core/language/LanguageManager.h"
#include "core/language/LocalizedText.h"
#include "engine/content/Assets.h"
#include "engine/platform/Log.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"

#include <SDL2/SDL_stdinc.h>
#include <gmock/gmock.h>

using Quorvel::LanguageManager;
using Quorvel::LocalizedText;

/// A device that names no language, and a folder of small tables.
class LanguageManagerTest : public CoreFixture
{
protected:
    LanguageManagerTest()
    {
        // This variable can name languages as well, and a value from the machine that runs the
        // tests would compete with the LANG that Restart sets.
        SDL_setenv("LANGUAGE", "", 1);
        std::filesystem::create_directories(m_folder / "Languages");
        for (const char* language : {"English", "French", "German", "ChineseSimplified", "Brazilian"})
            WriteTable(language, std::string(R"(<root><x key="name">)") + language + "</x></root>");
        Assets::SetFolder(m_folder);
        Restart("C");
    }
    ~LanguageManagerTest() override
    {
        // Has to come first, since Restart points PlayerPrefs at m_folder again; after the next
        // line it would undo that line.
        Restart("C");
        PlayerPrefs::SetFolder({});
        Assets::SetFolder(m_realAssets);
    }
    void WriteTable(const std::string& p_language, const std::string& p_text) const
    {
        WriteBytes(m_folder / "Languages" / (p_language + ".xml"), p_text);
    }
    /// The next start of the game, on a device with this locale.
    void Restart(const char* p_locale) const
    {
        SDL_setenv("LANG", p_locale, 1);
        PlayerPrefs::SetFolder(m_folder);
        // Last, so that the next choice of a language meets the new locale and the new folder.
        LanguageManager::Reset();
    }

    // Members are initialized before the body of the constructor, so this still reads the folder
    // from before SetFolder. The destructor gives it back to the tests that follow.
    const std::filesystem::path m_realAssets = Assets::Folder();
};

TEST_F(LanguageManagerTest, StartsInTheDevicesLanguageOrInEnglish)
{
    // "zh" without a region counts as simplified Chinese. For "ja_JP" there is no table here, and
    // both the texts and the reported name are English.
    const std::pair<const char*, const char*> cases[] = {
        {"fr_FR.UTF-8", "French"}, {"zh_CN", "ChineseSimplified"}, {"zh", "ChineseSimplified"}, {"ja_JP", "English"}, {"C", "English"}};
    for (const auto& [locale, language] : cases)
    {
        Restart(locale);
        EXPECT_EQ(LanguageManager::GetStringForKey("name"), language) << locale;
        EXPECT_EQ(LanguageManager::LanguageName(), language) << locale;
        // A language taken from the device doesn't count as the player's choice.
        EXPECT_FALSE(LanguageManager::IsLanguageSet());
    }
}

TEST_F(LanguageManagerTest, OnlyTheStoredChoiceOfThePlayerSurvivesARestart)
{
    // The last argument decides whether the choice is stored. Stored, it outranks the French
    // locale at the next start.
    LanguageManager::SetLanguage(DeviceLanguage::German, "", true);
    Restart("fr_FR");
    EXPECT_EQ(LanguageManager::LanguageName(), "German");
    EXPECT_TRUE(LanguageManager::IsLanguageSet());

    // Not stored: it holds until the restart, and then the German choice from before is back.
    LanguageManager::SetCustomLanguage("Brazilian", false);
    EXPECT_EQ(LanguageManager::GetStringForKey("name"), "Brazilian");
    EXPECT_TRUE(LanguageManager::IsCustomLanguage());
    Restart("fr_FR");
    EXPECT_EQ(LanguageManager::LanguageName(), "German");

    LanguageManager::SetCustomLanguage("Brazilian", true);
    Restart("fr_FR");
    EXPECT_EQ(LanguageManager::LanguageName(), "Brazilian");

    // A stored name that no language has leads to English, not to the French of the device.
    PlayerPrefs::SetString("default_lang", "Elvish");
    PlayerPrefs::SetString("default_custom_lang", "");
    PlayerPrefs::Save();
    Restart("fr_FR");
    EXPECT_EQ(LanguageManager::LanguageName(), "English");
}

TEST_F(LanguageManagerTest, ALanguageWithoutTableKeepsTheOldTexts)
{
    // Loads the English texts first, as there would be no old ones to keep otherwise.
    LanguageManager::Init();
    LanguageManager::SetLanguage(DeviceLanguage::Thai, "", false);
    // The name follows the request although the texts don't, so the name alone doesn't tell which
    // table is loaded.
    EXPECT_EQ(LanguageManager::LanguageName(), "Thai");
    EXPECT_EQ(LanguageManager::GetStringForKey("name"), "English");
}

TEST_F(LanguageManagerTest, ReadsTextsInTheOrderOfTheFile)
{
    // Written after the fixture's Restart and still found, because the table is read only at the
    // first lookup.
    WriteTable("English", R"(<?xml version="1.0"?><root><!-- a note -->
        <x key="b.two">Tom &amp; <b>Ann</b>, [TR]</x> <y key="b.one"/> <x key="a">é</x></root>)");
    // The entity is decoded, and the inner tags vanish while their text stays. The name of an
    // element, x or y, makes no difference.
    EXPECT_EQ(LanguageManager::GetStringForKey("b.two"), "Tom & Ann, [TR]");
    EXPECT_EQ(LanguageManager::GetStringForKey("b.one"), "");
    // b.one comes first in the alphabet, but b.two comes first in the file, and that counts.
    EXPECT_EQ(LanguageManager::GetKeyStartingWith("b."), "b.two");
    EXPECT_EQ(LanguageManager::GetKeyStartingWith("c"), std::nullopt);
    EXPECT_EQ(LanguageManager::GetKeyStartingWith(""), std::nullopt);
    // A missing key is returned as its own text, so only HasStringForKey tells the two cases
    // apart.
    EXPECT_EQ(LanguageManager::GetStringForKey("missing"), "missing");
    EXPECT_EQ(LanguageManager::GetStringForKey(""), "");
    EXPECT_FALSE(LanguageManager::HasStringForKey("missing"));
}

TEST_F(LanguageManagerTest, ADamagedTableCountsAsMissing)
{
    // One flaw rejects a whole table, even if "name" itself could be read: a cut end, a key given
    // twice, an entry without a key, or loose words between entries. English takes its place, and
    // French.xml is logged once.
    for (const char* text : {"", "no table", "<root><x key=\"name\">cut o", R"(<root><x key="name">1</x><x key="name">2</x></root>)",
                             R"(<root><x>without key</x></root>)", R"(<root>words<x key="name">1</x></root>)", "\xff\xfe\x00\x3c"})
    {
        LogCapture log;
        WriteTable("French", text);
        Restart("fr_FR");
        EXPECT_EQ(LanguageManager::GetStringForKey("name"), "English") << text;
        EXPECT_EQ(log.Count("French.xml"), 1) << text;
    }
    std::filesystem::remove_all(m_folder / "Languages");
    LogCapture log;
    Restart("fr_FR");
    EXPECT_EQ(LanguageManager::GetStringForKey("name"), "name");
    EXPECT_EQ(LanguageManager::GetStringForKey("name"), "name");
    // Two lookups but one line: the failed loading isn't reported again for each text.
    EXPECT_EQ(log.Lines().size(), 1u);
}

TEST_F(LanguageManagerTest, OnlyABrazilianDeviceIsDetectedAsOne)
{
    // Both parts of the locale must fit: pt_PT lacks the region and fr_BR the language.
    const std::pair<const char*, const char*> cases[] = {
        {"pt_BR.UTF-8", "Brazilian"}, {"pt_PT", "English"}, {"C", "English"}, {"fr_BR", "French"}};
    for (const auto& [locale, language] : cases)
    {
        Restart(locale);
        SceneObject::Create("Languages").AddComponent<LanguageDetection>();
        m_world.Frame(0.1);
        EXPECT_EQ(LanguageManager::LanguageName(), language) << locale;
    }
    // A stored choice of the player also outranks the detection.
    LanguageManager::SetLanguage(DeviceLanguage::French, "", true);
    Restart("pt_BR");
    SceneObject::Create("Languages").AddComponent<LanguageDetection>();
    m_world.Frame(0.1);
    EXPECT_EQ(LanguageManager::LanguageName(), "French");
}

TEST_F(LanguageManagerTest, ATextShowsItsKeyInTheCurrentLanguage)
{
    RegisterUiTypes();
    SceneObject& object = SceneObject::Create("Label");
    // Shared, so that m_text can still be read after DestroyNow.
    const auto text = Share(object.AddComponent<LocalizedText>());
    EXPECT_TRUE(object.GetComponent<RectTransform>()) << "like every part of the interface";
    text->m_text = "name";
    text->Localize();
    EXPECT_EQ(text->m_text, "English");
    LanguageManager::SetLanguage(DeviceLanguage::French, "", false);
    // m_text shows "English" by now, so the second call works only because the first one kept
    // "name" as the key. Destroying the object puts the key back.
    text->Localize();
    EXPECT_EQ(text->m_text, "French");
    DestroyNow(&object);
    EXPECT_EQ(text->m_text, "name");
}

/// The tables of the game: all languages have the same keys with the same placeholders and icons.
TEST(LanguageTables, HaveTheSameKeysAndTokens)
{
    // Collects the bracketed parts of a text. A multiset ignores their order, which a translation
    // may change, but not their number: "[MAP] or [MAP]" needs two in every language.
    const auto tokens = [](const std::string& p_text)
    {
        std::multiset<std::string> found;
        for (std::size_t at = p_text.find('['); at != std::string::npos; at = p_text.find('[', at + 1))
            found.insert(p_text.substr(at, p_text.find(']', at) - at + 1));
        return found;
    };
    const Quorvel::LanguageSettings settings;
    const auto english = settings.LoadLanguageXML("English");
    ASSERT_TRUE(english);
    for (const std::string& language : Quorvel::LanguageSettings::Languages())
    {
        const auto table = settings.LoadLanguageXML(language);
        ASSERT_TRUE(table);
        // Finds keys that English lacks; the loop after it finds keys that the translation lacks,
        // and compares the tokens of those that both have.
        for (const auto& [key, text] : *table)
            EXPECT_TRUE(english->Has(key)) << language << ": " << key;
        for (const auto& [key, text] : *english)
            if (const Value* const translated = table->Find(key))
                EXPECT_EQ(tokens(text.AsText()), tokens(translated->AsText())) << language << ": " << key;
            else
                ADD_FAILURE() << language << " lacks " << key;
    }
}
