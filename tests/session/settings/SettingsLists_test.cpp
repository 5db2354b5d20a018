// The lists in the settings that are built from files: the languages and the credits.
#include "core/language/LanguageManager.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "engine/content/Assets.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "session/SessionFixture.h"
#include "session/settings/CreditsDisplay.h"
#include "session/settings/GameLanguageSettings.h"

#include <gmock/gmock.h>

namespace
{
using Quorvel::LanguageManager;

// Lets the game read its assets from the folder of the test, so that each test writes just the
// files it needs.
class SettingsListsTest : public SessionFixture
{
protected:
    SettingsListsTest()
    {
        for (const char* const folder : {"Languages", "texts"})
            std::filesystem::create_directories(m_folder / folder);
        Assets::SetFolder(m_folder);
    }
    // The languages were read from the test folder, so they are forgotten before the real folder
    // is set again for later tests.
    ~SettingsListsTest() override
    {
        LanguageManager::Reset();
        Assets::SetFolder(m_realAssets);
    }

    // The initializer runs before the constructor's body, so it still sees the real folder.
    // Setting it after SetFolder would store the test folder.
    const std::filesystem::path m_realAssets = Assets::Folder();
};

TEST_F(SettingsListsTest, LanguagesOfDevicesComeFirstThePresentOneIsOff)
{
    for (const char* const language : {"Brazilian", "ChineseSimplified", "English", "French"})
        WriteBytes(m_folder / "Languages" / (std::string(language) + ".xml"), "<root/>");
    // The reset follows the writing of the files, so that an earlier list of languages isn't used
    // again.
    LanguageManager::Reset();
    LanguageManager::SetLanguage(DeviceLanguage::ChineseSimplified, {}, false);

    // This button is only the pattern for the list and isn't placed in the scene. The entries need
    // its Text and Button, which are read below.
    const auto button = std::make_shared<SceneObject>();
    button->AddComponent<Text>();
    button->AddComponent<ButtonSpriteHelper>().m_button = button->AddComponent<Button>();
    SceneObject& list = SceneObject::Create("List");
    auto& settings = list.AddComponent<GameLanguageSettings>();
    settings.m_button = button;
    // The list is its own parent for the buttons, so its children are exactly the entries.
    settings.m_buttonParent = list;
    m_world.Frame(0.1);

    std::vector<std::string> names;
    for (const auto& child : list.Children())
        names.push_back(child->GetComponent<Text>()->m_text + (child->GetComponent<Button>()->m_interactable ? "" : " (present)"));
    // The order isn't alphabetical: Brazilian would be the first file by name but comes last. The
    // chosen language keeps its place and only loses its click.
    EXPECT_THAT(names, testing::ElementsAre("lang.English", "lang.French", "lang.ChineseSimplified (present)", "lang.Brazilian"));
}

TEST_F(SettingsListsTest, CreditsStandInTheOrderOfTheirFile)
{
    // Neither the titles nor the names are in alphabetical order, so any sorting on the way would
    // be noticed.
    WriteBytes(m_folder / "texts/credits.json", R"({"title.writers": ["Zoe", "Ada", "Mia"], "title.nobody": []})");
    auto& credits = SceneObject::Create("Credits").AddComponent<CreditsDisplay>();
    credits.m_content = credits.Owner().AddComponent<RectTransform>();
    credits.m_titleColor = {1, 0, 0, 1};
    m_world.Frame(0.1);

    ASSERT_EQ(credits.Owner().ChildCount(), 2u);
    // Each section has its title as child 0 and the grid of names as child 1.
    const SceneObject &writers = credits.Owner().ChildAt(0), &nobody = credits.Owner().ChildAt(1);
    EXPECT_EQ(writers.ChildAt(0).GetComponent<Text>()->m_text, "title.writers");
    EXPECT_EQ(writers.ChildAt(0).GetComponent<Text>()->m_color, credits.m_titleColor);
    EXPECT_EQ(writers.ChildAt(1).ChildAt(0).GetComponent<Text>()->m_text, "Zoe");
    // Three names take two rows, so the grid has two columns, and its wished height is two cells
    // without any spacing.
    EXPECT_EQ(WishOf(*writers.ChildAt(1).GetComponent<RectTransform>(), 1).m_preferred, 2 * credits.m_gridCellSize.y);
    // A title without names keeps its section with an empty grid, but doesn't get the title
    // colour.
    EXPECT_NE(nobody.ChildAt(0).GetComponent<Text>()->m_color, credits.m_titleColor);
    EXPECT_EQ(nobody.ChildAt(1).ChildCount(), 0u);
}
} // namespace
