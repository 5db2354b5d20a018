#include "app/popups/CampVisit.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "services/SupportDeskManager.h"

namespace
{
using RatingTest = CampVisit;

/// It is asked when the player closes a battle's result, which leads him to the camp.
TEST_F(RatingTest, TheQuestionOutlastsAChangeOfTheScene)
{
    SupportDeskManager::AskForReview();
    Session::LoadUserOutpost(Session::FindMap("MapMeadow"));
    Live(3);
    ASSERT_NE(m_world->ActiveScene(), "CampScene");
    ASSERT_TRUE(PopupSystem::CurrentPopup());
    Tap(*PopupSystem::CurrentPopup()->Find("Window/Content/Accept"));
    Live(0.5);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_TRUE(PlayerPrefs::HasKey("Application_rated"));
}

TEST_F(RatingTest, WhoHasNotAnsweredIsAskedAgainAfterItsDelay)
{
    constexpr int kDay = 86400;
    PlayerPrefs::SetString("LastAskForReview", "23:59:59");
    EXPECT_TRUE(SupportDeskManager::MayAskForReview(kDay)) << "older games kept only the time of day";
    SupportDeskManager::AskForReview();
    EXPECT_FALSE(SupportDeskManager::MayAskForReview(kDay));
    m_world->GetClock().SetDeviceDate(m_world->GetClock().DeviceDate() + kDay);
    EXPECT_TRUE(SupportDeskManager::MayAskForReview(kDay));
}
} // namespace
