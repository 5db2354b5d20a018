// News come with the sign-in, are counted until the player has seen them, and open only web addresses.
#include "app/GameFixture.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"
#include "world/NewObject.h"
#include "world/news/NewsDisplay.h"

#include <gmock/gmock.h>

namespace
{
// Builds a news entry without the server, so that a test chooses only what it is about: the first
// one gives title and time and leaves the link empty, the second gives just the address.
std::shared_ptr<NewObject> Item(const char* p_title, std::int64_t p_time, const char* p_link = "")
{
    auto item = std::make_shared<NewObject>();
    item->m_title = p_title;
    item->m_publishedTime = p_time;
    item->m_buttonName = "Look";
    item->m_buttonLink = p_link;
    return item;
}

class NewsTest : public GameFixture
{
protected:
    NewsTest()
    {
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(0.5);
    }
};

TEST_F(NewsTest, ClosingTheListMarksEverythingAsRead)
{
    EXPECT_EQ(Session::News().size(), 1u) << "the server's welcome";
    EXPECT_EQ(Session::UnreadNews(), 1);
    // The test needs this time to be later than the welcome's: it expects the entry in the first
    // cell, and the same number as the time up to which the user has read.
    Session::AddNew(Item("Fair", 1'750'000'000));
    const auto badge = Ref(Instantiate(*Assets::LoadTemplate("worldmap/NewsButton")));
    Frame();
    EXPECT_EQ(badge->Find("Badge/Number")->GetComponent<Text>()->m_text, "2");

    PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("worldmap/UIPopupNews"), BlurMode::Normal, false, false);
    Frame();
    const auto cells = PopupSystem::CurrentPopup()->GetComponentsInChildren<NewDisplay>();
    ASSERT_EQ(cells.size(), 2u);
    EXPECT_EQ(cells[0]->Title->m_text, "Fair") << "the newest first";
    EXPECT_FALSE(cells[0]->Button->IsActive()) << "without an address";
    PopupSystem::CloseAllPopups();
    // The list has to be closed before the count is checked, and the badge needs this frame to
    // follow it.
    Frame();
    EXPECT_EQ(Session::UnreadNews(), 0);
    EXPECT_EQ(Session::UserCurrent()->LastNewRead(), 1'750'000'000);
    EXPECT_FALSE(badge->Find("Badge/Number")->GetComponent<Text>()->IsEnabled());
}

TEST_F(NewsTest, OnlyAddressesOfTheWebAreOpened)
{
    SceneObject& cell = Instantiate(*Assets::LoadTemplate("worldmap/NewsCell"));
    for (const char* const address : {"file:///etc/passwd", "market://details", "/bin/sh", "javascript:1", "httpx://a"})
    {
        // Without clearing, the messages would add up, and the second address would be counted as
        // 2.
        ClearLog();
        cell.GetComponent<NewDisplay>()->InitNew(0, Item("", 0, address));
        cell.GetComponent<NewDisplay>()->OnButtonClick();
        EXPECT_EQ(m_log.Count("not opened"), 1) << address;
    }
}
} // namespace
