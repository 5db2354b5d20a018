// Every window of the camp can be read: on each kind of screen, in each language.
#include "app/PictureWindow.h"
#include "app/popups/CampVisit.h"
#include "app/popups/PopupExamples.h"
#include "app/popups/TextFaults.h"
#include "engine/ui/Image.h"
#include "engine/ui/widget/Button.h"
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
const std::vector<Screen> kScreens{{"phone", {2340, 1080}}, {"tablet", {2048, 1536}}, {"desktop", {1280, 720}}};

class PopupsTest : public CampVisit
{
protected:
    /// Opens every window in every language, and looks. The variable ONLY names one, for a quick look while you work on it.
    void ForEach(const std::function<void(const std::string& p_name)>& p_look,
                 const std::vector<PopupExamples::Example>& p_examples = PopupExamples::All())
    {
        for (const char* const language : {"English", "French", "Brazilian"})
        {
            LanguageManager::SetCustomLanguage(language, false);
            for (const auto& example : p_examples)
            {
                if (getenv("ONLY") && std::string_view(getenv("ONLY")) != example.m_name)
                    continue;
                example.m_open();
                Live(0.5);
                p_look(fmt::format("{}-{}", example.m_name, language));
                while (PopupSystem::DisplayingPopup()) // also one that waits for an answer
                    PopupSystem::ClosePopup(true);
                Frame();
            }
        }
    }
    /// Beside a window that blurs nothing, the camp's own buttons are seen: whole, or not at all.
    std::vector<std::string> ButtonsHalfBelow(const SceneObject& p_popup) const
    {
        std::vector<std::string> faults;
        const auto pictures = p_popup.GetComponentsInChildren<Image>();
        for (const auto& button : m_world->Find("Interface")->GetComponentsInChildren<Button>())
        {
            const Rect room = button->GetRect().ScreenRect();
            const auto touches = [&](const auto& p_picture) { return p_picture->GetRect().ScreenRect().Overlaps(room); };
            const auto hides = [&](const auto& p_picture)
            {
                const Rect cover = p_picture->GetRect().ScreenRect();
                return cover.Contains(room.m_min) && cover.Contains(room.Max());
            };
            if (std::ranges::any_of(pictures, touches) && std::ranges::none_of(pictures, hides))
                faults.push_back(button->Owner().Path());
        }
        return faults;
    }
    void ExpectReadable(const std::vector<PopupExamples::Example>& p_examples)
    {
        for (const Screen& screen : kScreens)
        {
            Graphics::SetSize(screen.m_size.x, screen.m_size.y);
            ForEach(
                [&](const std::string& p_name)
                {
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

TEST_F(PopupsTest, GuildsAndProfilesToo)
{
    ExpectReadable(PopupExamples::OfGuilds());
}

TEST_F(PopupsTest, TheChatToo)
{
    ExpectReadable(PopupExamples::OfChats());
}

TEST_F(PopupsTest, TheLinkingOfDevicesToo)
{
    ExpectReadable(PopupExamples::OfAccounts());
}

TEST_F(PopupsTest, TheResultOfABattleToo)
{
    ExpectReadable(PopupExamples::OfBattles());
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
    for (int i = 0; i < 3; ++i)
    {
        Tap(PopupPart("Window/Content/Troop"));
        Live(0.5);
        EXPECT_TRUE(PopupPart("Card").IsActive());
        i == 1 ? PressBackKey() : Tap(PopupPart("Card/Window/Close"));
        EXPECT_FALSE(PopupPart("Card").IsActive());
    }
    PressBackKey();
    EXPECT_FALSE(PopupSystem::PopupDisplayed("forge_camp_evolution"));
}

TEST_F(PopupsTest, TheBuildersShopStandsInTheCampUntilAllIsBought)
{
    EndGame();
    ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Premium", 100'000); });
    ComeBack();
    const auto isThere = [this] { return m_world->Find("Interface/ItemShop")->IsActive(); };
    ASSERT_TRUE(isThere());
    Tap(*m_world->Find("Interface/ItemShop"));
    for (const auto& offer : GlobalDataManager::Data().GetPurchasableFeatures())
    {
        Live(0.5);
        ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_item_shop"));
        ItemShopSystem::BuyProduct(offer);
    }
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    Live(0.5);
    EXPECT_FALSE(isThere());
    ComeBack();
    EXPECT_FALSE(isThere());
}

class PopupPictures : protected PictureWindow,
                      public PopupsTest
{
protected:
    PopupPictures() : PictureWindow({2340, 1080}) {}
};

/// For the eyes of people: a picture of each.
TEST_F(PopupPictures, DISABLED_AreWritten)
{
    const auto save = [&](const std::string& p_name) { Shoot(p_name); };
    ForEach(save, PopupExamples::OfAccounts());
    ForEach(save, PopupExamples::OfGuilds());
    ForEach(save, PopupExamples::OfChats());
    ForEach(save);
    ForEach(save, PopupExamples::OfBattles());
}
} // namespace
