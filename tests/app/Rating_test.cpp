/*
 * Checks when the game puts its question for a rating to the player. Both tests call
 * SupportDeskManager::AskForReview, let some time pass and read the outcome from MayAskForReview,
 * whose argument is a delay in seconds. The stored key "LastAskForReview" decides whether a new
 * question is due, so each test first deletes or sets it.
 */
#include "app/popups/CampVisit.h"
#include "presentation/popup/PopupSystem.h"
#include "services/SupportDeskManager.h"
#include "world/map/OpenWorldmap.h"

namespace
{
using RatingTest = CampVisit;

/// After a victory in the campaign, the game may ask for a rating and opens the world map.
TEST_F(RatingTest, TheQuestionWaitsUntilTheWorldMapIsShown)
{
    constexpr int kDay = 86400;
    PlayerPrefs::DeleteKey("LastAskForReview");
    Session::SetState(UserState::PlayingActive);
    SupportDeskManager::AskForReview();
    Live(0.5);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    // A question that is still held back must not start the delay, or the player would wait a day
    // for one that never appeared.
    EXPECT_TRUE(SupportDeskManager::MayAskForReview(kDay)) << "he has not seen it";
    OpenWorldmap::SetShouldDisplayWorldMap(true);
    Session::LoadUserCamp();
    while (CameraFade::Loading())
    {
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        Frame();
    }
    Live(1);
    ASSERT_TRUE(OpenWorldmap::WorldmapDisplayed());
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_rate"));
    EXPECT_FALSE(SupportDeskManager::MayAskForReview(kDay));
    Tap(PopupPart("Window/Content/Accept"));
    Live(0.5);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_TRUE(PlayerPrefs::HasKey("Application_rated"));
}

TEST_F(RatingTest, TheQuestionComesAgainAfterItsDelay)
{
    constexpr int kDay = 86400;
    PlayerPrefs::SetString("LastAskForReview", "23:59:59");
    EXPECT_TRUE(SupportDeskManager::MayAskForReview(kDay)) << "older games kept only the time of day";
    SupportDeskManager::AskForReview();
    Live(0.5);
    EXPECT_FALSE(SupportDeskManager::MayAskForReview(kDay));
    m_world->GetClock().SetDeviceDate(m_world->GetClock().DeviceDate() + kDay);
    EXPECT_TRUE(SupportDeskManager::MayAskForReview(kDay));
}
} // namespace
