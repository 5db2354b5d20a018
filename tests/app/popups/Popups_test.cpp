// The game's windows, above all whether their texts can be read on each kind of screen and in each language.
#include "app/PictureWindow.h"
#include "app/popups/CampVisit.h"
#include "app/popups/PopupExamples.h"
#include "app/popups/TextFaults.h"
#include "core/language/LanguageSettings.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "services/shop/ItemShopSystem.h"
#include "session/GlobalDataManager.h"

#include <gmock/gmock.h>

namespace
{
struct Screen
{
    const char* m_name;
    glm::ivec2 m_size;
};
// The three differ in shape as well as size: 2340 by 1080 is about 2.17 to 1, 2048 by 1536 is 4 to
// 3 and 1280 by 720 is 16 to 9. The names only serve the failure messages.
const std::vector<Screen> kScreens{{"phone", {2340, 1080}}, {"tablet", {2048, 1536}}, {"desktop", {1280, 720}}};

class PopupsTest : public CampVisit
{
protected:
    /// Opens each of the examples in each language, and calls p_look. The environment variable ONLY selects one by name.
    void ForEach(const std::function<void(const std::string& p_name)>& p_look,
                 const std::vector<PopupExamples::Example>& p_examples = PopupExamples::All())
    {
        // The language goes in the outer loop and is set before a window opens, so each window is
        // built anew in it. The last language stays set afterwards.
        for (const std::string& language : Quorvel::LanguageSettings::Languages())
        {
            LanguageManager::SetCustomLanguage(language, false);
            Visit([&](const std::string& p_name) { p_look(fmt::format("{}-{}", p_name, language)); }, p_examples);
        }
    }
    // Works in whatever language is set. p_look runs while the window is still open and gets the
    // plain name; ForEach adds the language to it.
    void Visit(const std::function<void(const std::string& p_name)>& p_look, const std::vector<PopupExamples::Example>& p_examples)
    {
        for (const auto& example : p_examples)
        {
            // The name is compared without its language, so ONLY=nickname matches in each
            // language. It also thins out the lists of tests that call Visit directly.
            if (getenv("ONLY") && std::string_view(getenv("ONLY")) != example.m_name)
                continue;
            example.m_open();
            Live(0.5);
            p_look(example.m_name);
            // Closing one window can leave another on display, so this repeats until none is left
            // and the next example starts from the bare camp.
            while (PopupSystem::DisplayingPopup()) // also windows that wait for an answer
                PopupSystem::ClosePopup(true);
            Frame();
        }
    }
    /// The camp's buttons that a window without blur covers in part. They must be visible as a whole or not at all.
    std::vector<std::string> ButtonsHalfBelow(const SceneObject& p_popup) const
    {
        std::vector<std::string> faults;
        const auto pictures = p_popup.GetComponentsInChildren<Image>();
        for (const auto& button : m_world->Find("Interface")->GetComponentsInChildren<Button>())
        {
            // Both rectangles are in screen coordinates, so a button of the camp and a picture of
            // the window can be compared although they have different parents.
            const Rect room = button->GetRect().ScreenRect();
            const auto touches = [&](const auto& p_picture) { return p_picture->GetRect().ScreenRect().Overlaps(room); };
            const auto hides = [&](const auto& p_picture)
            {
                const Rect cover = p_picture->GetRect().ScreenRect();
                // Two opposite corners are enough for upright rectangles. With a button from x 100
                // to 200, a picture from 50 to 400 hides it if the heights fit too, while one from
                // 150 to 400 only touches it.
                return cover.Contains(room.m_min) && cover.Contains(room.Max());
            };
            // One picture has to hide the button by itself. Two that each cover half of it still
            // count as a fault.
            if (std::ranges::any_of(pictures, touches) && std::ranges::none_of(pictures, hides))
                faults.push_back(button->Owner().Path());
        }
        return faults;
    }
    void ExpectReadable(const std::vector<PopupExamples::Example>& p_examples)
    {
        for (const Screen& screen : kScreens)
        {
            // The size is set before the windows open, so that they are laid out for this screen
            // rather than resized while open.
            Graphics::SetSize(screen.m_size.x, screen.m_size.y);
            ForEach(
                [&](const std::string& p_name)
                {
                    // ASSERT leaves only this lambda, so a window that fails to open is reported
                    // without a null popup being read, and the remaining examples still run.
                    ASSERT_TRUE(PopupSystem::CurrentPopup()) << p_name << " did not open";
                    EXPECT_THAT(TextFaults::In(*PopupSystem::CurrentPopup()), testing::IsEmpty()) << p_name << " on a " << screen.m_name;
                    if (PopupSystem::Blur() == BlurMode::NoBlur)
                        EXPECT_THAT(ButtonsHalfBelow(*PopupSystem::CurrentPopup()), testing::IsEmpty())
                            << p_name << " on a " << screen.m_name;
                },
                p_examples);
        }
    }
    using LanguageManager = Quorvel::LanguageManager;
};

TEST_F(PopupsTest, EveryWindowCanBeReadOnEveryScreenInEveryLanguage)
{
    ExpectReadable(PopupExamples::All());
}

TEST_F(PopupsTest, GuildsAndProfilesCanBeRead)
{
    ExpectReadable(PopupExamples::OfGuilds());
}

TEST_F(PopupsTest, TheChatCanBeRead)
{
    ExpectReadable(PopupExamples::OfChats());
}

TEST_F(PopupsTest, TheLinkingOfDevicesCanBeRead)
{
    ExpectReadable(PopupExamples::OfAccounts());
}

TEST_F(PopupsTest, TheResultOfABattleCanBeRead)
{
    ExpectReadable(PopupExamples::OfBattles());
}

TEST_F(PopupsTest, NoKeyboardHidesWhatIsTyped)
{
    constexpr float kKeyboard = 360;
    ScreenKeyboard::Pretend(kKeyboard);
    // Counts the fields that were really typed in, since the checks below would also pass if no
    // window had a usable field.
    int fields = 0;
    const auto typeEverywhere = [&](const std::string& p_name)
    {
        for (const auto& field : PopupSystem::CurrentPopup()->GetComponentsInChildren<InputField>())
        {
            if (!field->CanBeUsed())
                continue;
            field->Deactivate(); // the window for the first name opens with the keyboard, as on a tablet
            Live(0.5);
            // Measures anew at each call: at rest, with the keyboard up and after it has gone.
            const auto place = [&] { return field->GetRect().ScreenRect(); };
            const Rect before = place();
            Tap(field->Owner());
            Live(0.5);
            EXPECT_TRUE(field->IsEdited()) << p_name;
            // Y grows upwards, so the keyboard takes the strip from 0 to 360. A field whose lower
            // edge rests at 200 has to rise by at least 160, yet its upper edge may not pass 720.
            EXPECT_GE(place().m_min.y, kKeyboard) << p_name;
            EXPECT_LE(place().Max().y, 720) << p_name;
            field->Deactivate();
            Live(0.5);
            // The window must come back to where it was, or each edit would leave it a little
            // higher.
            EXPECT_NEAR(place().m_min.y, before.m_min.y, 0.1f) << p_name;
            ++fields;
        }
    };
    const std::vector<PopupExamples::Example> firstName{{"nickname", [] { PopupExamples::Open("UIPopupNickname"); }}};
    // Visit is used instead of ForEach, so the fields are tried in the current language only.
    for (const auto& examples :
         {firstName, PopupExamples::OfAccounts(), PopupExamples::OfGuilds(), PopupExamples::OfChats(), PopupExamples::All()})
        Visit(typeEverywhere, examples);
    EXPECT_GE(fields, 8);
    ScreenKeyboard::Pretend(0);
}

/// The first tap moves the window up, so that the button that sends the name comes to lie under the finger.
TEST_F(PopupsTest, TwoQuickTapsOnANameOnlyEditIt)
{
    ScreenKeyboard::Pretend(360);
    PopupExamples::Open("UIPopupNickname");
    Live(0.5);
    const SceneObject& input = PopupPart("Window/Content/Input");
    const auto field = input.GetComponent<InputField>();
    field->Deactivate(); // the window for the first name opens with the keyboard, as on a tablet
    field->SetText("Ann of");
    Live(0.5);
    // Taken while the window is at rest. Both taps go to this fixed point of the screen, not to
    // the field, which moves away after the first.
    const glm::vec2 place = input.GetComponent<RectTransform>()->ScreenRect().Center();
    Tap(place);
    Live(0.2);
    // If the field were still below the point, the second tap would simply hit it again and the
    // test would prove nothing.
    ASSERT_FALSE(input.GetComponent<RectTransform>()->ScreenRect().Contains(place));
    Tap(place);
    Live(2);
    EXPECT_TRUE(field->IsEdited());
    ScreenKeyboard::Pretend(0);
}

TEST_F(PopupsTest, TheButtonStaysBelowTheFingerThatEndsTheTyping)
{
    ScreenKeyboard::Pretend(360);
    PopupExamples::Open("UIPopupNickname");
    Live(0.5);
    Tap(PopupPart("Window/Content/Input"));
    Live(0.5);
    const SceneObject& button = PopupPart("Window/Content/Validate");
    const glm::vec2 place = button.GetComponent<RectTransform>()->ScreenRect().Center();
    // Down and up are sent separately, so that half a second passes with the finger resting on the
    // button.
    Touch(Input::Event::Kind::TouchDown, place);
    Live(0.5);
    // Pressing outside the field must not let the window sink yet, or the release would miss the
    // button. Compared exactly, as not even a small shift is expected.
    EXPECT_EQ(button.GetComponent<RectTransform>()->ScreenRect().Center(), place);
    Touch(Input::Event::Kind::TouchUp, place);
    Live(0.5);
    // Only after the release may the window sink, here by more than 10.
    EXPECT_LT(button.GetComponent<RectTransform>()->ScreenRect().Center().y, place.y - 10);
    ScreenKeyboard::Pretend(0);
}

TEST_F(PopupsTest, APowerAndATroopHaveALargerCardBehindTheirPicture)
{
    PopupExamples::OpenWith<UnitDataDisplay>("UIPopupInfoHero").SetUnitData(Session::FindUnit("unit.bluemagician.name"), true, false);
    Live(0.5);
    Tap(PopupPart("Window/Content/Power"));
    Live(0.5);
    ASSERT_TRUE(m_world->Find("PowerCard"));
    EXPECT_EQ(m_world->Find("PowerCard/Window/Ribbon/Title")->GetComponent<Text>()->m_text, "Gate");
    Tap(*m_world->Find("PowerCard/Window/Close"));
    // This card is gone from the world once closed, whereas the troop's card further down stays in
    // its window and merely becomes inactive.
    EXPECT_FALSE(m_world->Find("PowerCard"));
    EXPECT_TRUE(PopupSystem::DisplayingPopup());
    Tap(PopupPart("Window/Content/Power"));
    Live(0.5);
    PressBackKey();
    EXPECT_FALSE(m_world->Find("PowerCard"));
    EXPECT_TRUE(PopupSystem::DisplayingPopup()) << "the key is meant for the card in front";

    PopupSystem::CloseAllPopups();
    PopupExamples::Open("UIPopupForgeCamp");
    NotificationSystem::Publish(CellSelectionEvent(PopupExamples::Line("unit.peasant.name"), ""));
    Live(0.5);
    // Closes by button, then by the back key, then by button again, which also shows that the card
    // opens again after either way.
    for (int i = 0; i < 3; ++i)
    {
        Tap(PopupPart("Window/Content/Troop"));
        Live(0.5);
        EXPECT_TRUE(PopupPart("Card").IsActive());
        i == 1 ? PressBackKey() : Tap(PopupPart("Card/Window/Close"));
        EXPECT_FALSE(PopupPart("Card").IsActive());
    }
    // With the card closed, the same key now reaches the window itself.
    PressBackKey();
    EXPECT_FALSE(PopupSystem::PopupDisplayed("forge_camp_evolution"));
}

TEST_F(PopupsTest, TheItemShopButtonDisappearsWhenEverythingIsBought)
{
    EndGame();
    // The account is changed between EndGame and ComeBack, so that the game starts again with the
    // new amount.
    ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Premium", 100'000); });
    ComeBack();
    const auto isThere = [this] { return m_world->Find("Interface/ItemShop")->IsActive(); };
    ASSERT_TRUE(isThere());
    Tap(*m_world->Find("Interface/ItemShop"));
    for (const auto& offer : GlobalDataManager::Data().GetPurchasableFeatures())
    {
        Live(0.5);
        // The shop has to stay open as long as something is left to buy. After the last offer it
        // must have closed by itself, which is checked right after the loop.
        ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_item_shop"));
        ItemShopSystem::BuyProduct(offer);
    }
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    Live(0.5);
    EXPECT_FALSE(isThere());
    // The button must also stay away when the camp is entered again, not just vanish at the moment
    // of the purchase.
    ComeBack();
    EXPECT_FALSE(isThere());
}

// Bases are constructed in the order listed, so the window for the pictures exists before the camp
// is set up.
class PopupPictures : protected PictureWindow,
                      public PopupsTest
{
protected:
    PopupPictures() : PictureWindow({2340, 1080}) {}
};

/// Writes a picture of each window to look at.
TEST_F(PopupPictures, DISABLED_AreWritten)
{
    // GoogleTest skips tests with the DISABLED_ prefix unless asked to run them. The names passed
    // on contain the language, so the pictures of one window in several languages stay apart.
    const auto save = [&](const std::string& p_name) { Shoot(p_name); };
    ForEach(save, PopupExamples::OfAccounts());
    ForEach(save, PopupExamples::OfGuilds());
    ForEach(save, PopupExamples::OfChats());
    ForEach(save);
    ForEach(save, PopupExamples::OfBattles());
}
} // namespace
