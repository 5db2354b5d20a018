// Unread messages of the support desk, and the question for a rating.
#include "engine/content/Assets.h"
#include "engine/platform/Application.h"
#include "engine/platform/PlayerPrefs.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "services/LocalSupportDesk.h"
#include "services/SupportDeskDisplay.h"
#include "session/SessionFixture.h"

#include <algorithm>

namespace
{
// Runs the SupportDeskManager against a local desk. The journal shows how often the desk was
// asked, and the counter which numbers were published.
class SupportDeskTest : public SessionFixture
{
protected:
    SupportDeskTest()
    {
        SupportDesk::Use(m_desk);
        // The key is stored in the preferences, where another test may have left it.
        PlayerPrefs::DeleteKey("Application_rated");
        SceneObject::Create("SessionSystem").AddComponent<SupportDeskManager>();
        m_counts = Counter<SupportDeskRefreshEvent>::Make();
        // Cleared after the manager exists, so that Asked counts from zero in each test.
        ServiceCalls::Journal().clear();
    }
    ~SupportDeskTest() override
    {
        // Popups, desk and application state are static and would reach into the next test.
        PopupSystem::CloseAllPopups();
        SupportDesk::Use(nullptr);
        Application::Reset();
    }
    // Passes the time in quarter seconds, so that what happens every second gets its turns:
    // Live(30) makes 120 frames. 0.25 is exact in binary, so no odd frame is added.
    void Live(double p_seconds)
    {
        for (; p_seconds > 0; p_seconds -= 0.25)
            m_world.Frame(0.25);
    }
    static auto Asked() { return std::ranges::count(ServiceCalls::Journal(), "support desk: unread messages"); }
    /// The numbers of unread messages that were published since the last call.
    std::vector<int> TakeCounts()
    {
        std::vector<int> counts;
        // The exchange empties the counter, so the next call starts with new events.
        for (const SupportDeskRefreshEvent& event : std::exchange(m_counts->m_events, {}))
            counts.push_back(event.NotificationCount);
        return counts;
    }

    std::shared_ptr<LocalSupportDesk> m_desk = std::make_shared<LocalSupportDesk>();
    std::shared_ptr<Counter<SupportDeskRefreshEvent>> m_counts;
};

TEST_F(SupportDeskTest, TheBadgeAsksOnceAndShowsWhatIsUnread)
{
    m_desk->m_unread = 2;
    SceneObject& badge = SceneObject::Create("Badge");
    auto& display = badge.AddComponent<SupportDeskDisplay>();
    display.NotificationBadgeCount = &badge.AddComponent<Text>();
    display.NotificationBadge = &SceneObject::Create("Picture").AddComponent<Image>();
    badge.SetActive(false);
    badge.SetActive(true);
    // Switching the badge off and on publishes the number again, now the 2 that has become known,
    // but sends no second question: Asked stays at 1.
    EXPECT_EQ(TakeCounts(), (std::vector{0, 2})) << "each time what is known";
    EXPECT_EQ(Asked(), 1);
    Live(0.5);
    EXPECT_EQ(TakeCounts(), std::vector{2});
    EXPECT_EQ(display.NotificationBadgeCount->m_text, "2");
    EXPECT_TRUE(display.NotificationBadge->IsEnabled());

    m_desk->m_unread = 0;
    // The world map makes the manager look again. The known 2 is published first and the new 0
    // after it, which hides the picture.
    NotificationSystem::Publish(WorldmapDisplayEvent{true});
    Live(0.5);
    EXPECT_EQ(TakeCounts(), (std::vector{2, 0}));
    EXPECT_FALSE(display.NotificationBadge->IsEnabled());
}

TEST_F(SupportDeskTest, AfterAReturnItLooksForTwentySeconds)
{
    Application::SetPaused(true);
    Application::SetPaused(false);
    Live(30);
    // One question at the return and one for each of the twenty seconds after it make 21; the last
    // ten of the 30 seconds add none.
    EXPECT_EQ(Asked(), 21);
}

TEST_F(SupportDeskTest, AfterARatingTheQuestionDoesNotComeAgain)
{
    Session::SetState(UserState::EditingActive);
    struct Case
    {
        const char* m_button;
        bool m_isRated;
    };
    // Closing the window leaves the key unset, so the question may return. Feedback counts as an
    // answer just like accepting.
    for (const auto& [button, isRated] : {Case{"Close", false}, Case{"Content/Feedback", true}, Case{"Content/Accept", true}})
    {
        // Otherwise the key set by the case before would be found again.
        PlayerPrefs::DeleteKey("Application_rated");
        SupportDeskManager::AskForReview();
        // The popup can be found only after a frame, and after its button has run it takes another
        // one to disappear.
        m_world.Frame(0);
        ASSERT_TRUE(PopupSystem::CurrentPopup());
        PopupSystem::CurrentPopup()->Find(std::string("Window/") + button)->GetComponent<Button>()->m_onClick.Run();
        m_world.Frame(0);
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        EXPECT_EQ(PlayerPrefs::HasKey("Application_rated"), isRated) << button;
    }
}
} // namespace
