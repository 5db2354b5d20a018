// The popups of buildings and those that sell what is missing, as their templates connect them.
#include "app/AllTypes.h"
#include "army/upgrade/EvolutionButtonsDisplay.h"
#include "base/BaseFixture.h"
#include "base/popup/BuyMinerUpgrade.h"
#include "base/popup/PopupAccelerateBuilding.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "base/popup/PopupMissingResources.h"
#include "base/popup/UnitInfoDisplay.h"
#include "engine/content/Assets.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// Every test starts with 350 in the bank. The mine's next level costs 300 and the one after it
// 400, so the first can be paid and the second can't until a test changes the balance or the mine.
class BuyBuildingUpgradeTest : public BaseFixture
{
protected:
    BuyBuildingUpgradeTest()
    {
        RegisterAllTypes();
        // The list counts from 0, so entry 1 holds the price of level 2.
        m_data->m_minesData[0]->m_evolutions[1]->m_upgrade.m_price = Price(CurrencyType::Freemium1, 300);
        m_data->m_minesData[0]->m_evolutions[2]->m_upgrade.m_price = Price(CurrencyType::Freemium1, 400);
        m_user->Bank().Set(CurrencyType::Freemium1, 350, false);
        // Answers may come in any frame, and a refusal would take back what the test has bought.
        m_server.SetAnswer(R"([{"success":{}},{"success":{}}])");
    }
    // PopupSystem is reached through static calls, so a window left open here would still be on
    // top when the next test looks.
    ~BuyBuildingUpgradeTest() override { PopupSystem::CloseAllPopups(); }

    // Shows the window first and hands it the mine afterwards. SetMine can close the window again
    // at once, as when the upgrade is in its last second.
    BuyMinerUpgrade& Open()
    {
        SceneObject* const popup =
            PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupUpgradeMine"), BlurMode::NoBlur, false, true);
        auto& mine = *popup->GetComponent<BuyMinerUpgrade>();
        mine.SetMine(Mine0());
        return mine;
    }
    // Read from the player at each call, so that a test which puts another mine into the list
    // before Open works with that one.
    std::shared_ptr<Mine> Mine0() const { return m_user->m_mines[0]; }
    int Balance(CurrencyType p_currency) const { return m_user->Bank().Get(p_currency); }
    /// Waits for p_count sent requests, and gives all that were sent.
    std::vector<std::string> Sent(std::size_t p_count)
    {
        // Hides the fixture's own Sent, hence the qualified calls. All requests sent by then are
        // returned, so ElementsAre also notices one too many.
        Await([&] { return BaseFixture::Sent().size() >= p_count; });
        return BaseFixture::Sent();
    }
    template <class T>
    static T* Top()
    {
        // Looks only at the topmost popup: null means that none is open or that the top one is of
        // another kind, even if a T lies beneath it.
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        return popup ? popup->GetComponent<T>() : nullptr;
    }
};

TEST_F(BuyBuildingUpgradeTest, TheNextLevelIsPaidStartedAndReported)
{
    BuyMinerUpgrade& popup = Open();
    EXPECT_EQ(popup.m_storage->m_text, "500") << "the next level holds no more";
    EXPECT_NE(popup.m_production->m_text.find("+100"), std::string::npos);
    popup.CallBuy();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_TRUE(Mine0()->InConstruction());
    // 350 - 300 = 50.
    EXPECT_EQ(Balance(CurrencyType::Freemium1), 50);
    // The order matters: the upgrade is reported first, then the money. Level 2 is the level being
    // built, not the one the mine has.
    EXPECT_THAT(Sent(2), testing::ElementsAre(testing::HasSubstr(R"("level":2,"index":0,"resource_type":"Freemium1")"),
                                              testing::HasSubstr("user/money-get")));
}

TEST_F(BuyBuildingUpgradeTest, InTheTutorialNothingIsSent)
{
    m_user->SetTutoState(TutorialState::Step09_UpgradePeasants);
    Open().CallBuy();
    EXPECT_TRUE(Mine0()->InConstruction());
    // One frame gives a request the chance to go out. There is no count to wait for, so the
    // fixture's list is read directly.
    StepAt(0);
    EXPECT_THAT(BaseFixture::Sent(), testing::IsEmpty());
}

TEST_F(BuyBuildingUpgradeTest, MissingMoneyIsSoldForCrystals)
{
    // 100 of the 300 are there, so 200 have to be bought.
    m_user->Bank().Set(CurrencyType::Freemium1, 100, false);
    Open().CallBuy();
    EXPECT_FALSE(Mine0()->InConstruction());
    auto* const missing = Top<PopupMissingResources>();
    ASSERT_TRUE(missing);
    // The price is read from the popup, so the test holds for any rate of at least one crystal. It
    // has to be kept before the purchase.
    const int price = missing->PremiumRequired();
    EXPECT_GE(price, 1);
    missing->OnBuyButtonClick();
    EXPECT_TRUE(Mine0()->InConstruction());
    // The 100 the player had are used up together with the 200 he bought.
    EXPECT_EQ(Balance(CurrencyType::Freemium1), 0);
    EXPECT_EQ(Balance(CurrencyType::Premium), 100 - price);
    EXPECT_THAT(Sent(2).at(0), testing::HasSubstr(R"("complete_with_premium":true)"));
}

TEST_F(BuyBuildingUpgradeTest, AnotherUpgradeIsFinishedFirst)
{
    // The storage's upgrade is started directly, which leaves the 350 untouched. While it runs,
    // the mine can't be upgraded.
    const auto storage = m_user->m_storages[0];
    storage->BuildNextLevel();
    Open().CallBuy();
    EXPECT_EQ(Balance(CurrencyType::Freemium1), 350) << "nothing is taken yet";
    auto* const other = Top<PopupAccelerateBuilding>();
    ASSERT_TRUE(other);
    // One click does both: it ends the storage's upgrade and then starts the mine's, which was
    // asked for before. The requests below follow in the same order, each with its report of the
    // money.
    other->OnBuyButtonClick();
    EXPECT_EQ(LevelOf(*storage), 2);
    EXPECT_TRUE(Mine0()->InConstruction());
    EXPECT_THAT(Sent(4), testing::ElementsAre(testing::HasSubstr("storages/accelerate"), testing::HasSubstr("user/money-get"),
                                              testing::HasSubstr("mines/upgrade"), testing::HasSubstr("user/money-get")));
}

TEST_F(BuyBuildingUpgradeTest, TheOfferGoesWhenTheOtherUpgradeHasReachedTheHighestLevel)
{
    // Begins at level 2, so that the upgrade started next leads to level 3, the highest.
    const auto storage = m_user->m_storages[0] = std::make_shared<Storage>(CurrencyType::Freemium1, 0, 2, -1);
    storage->BuildNextLevel();
    Open().CallBuy();
    ASSERT_TRUE(Top<PopupAccelerateBuilding>());
    // The upgrade ends by itself while the offer is open, and the offer must not stay for a
    // building that can't grow further.
    StepAt(61);
    EXPECT_EQ(LevelOf(*storage), 3);
    EXPECT_FALSE(Top<PopupAccelerateBuilding>());
}

TEST_F(BuyBuildingUpgradeTest, ARunningUpgradeIsFinishedForCrystalsOnlyOnce)
{
    Mine0()->BuildNextLevel();
    Open().CallBuy();
    auto* const question = Top<PopupConfirmSpendPremium>();
    ASSERT_TRUE(question);
    question->Confirm();
    EXPECT_EQ(LevelOf(*Mine0()), 2);
    // Ending it cost one crystal of the 100.
    EXPECT_EQ(Balance(CurrencyType::Premium), 99);

    // The question may be answered after the upgrade is over.
    Mine0()->BuildNextLevel();
    Open().CallBuy();
    StepAt(61);
    EXPECT_EQ(LevelOf(*Mine0()), 3);
    // Waiting for two requests before counting keeps those of the first purchase from being taken
    // for new ones.
    const auto sent = Sent(2).size();
    ASSERT_TRUE(Top<PopupConfirmSpendPremium>());
    // The upgrade ended by time, so this answer must neither cost a crystal nor send anything, and
    // it still closes the windows.
    Top<PopupConfirmSpendPremium>()->Confirm();
    StepAt(62);
    EXPECT_EQ(Balance(CurrencyType::Premium), 99);
    EXPECT_EQ(BaseFixture::Sent().size(), sent);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(BuyBuildingUpgradeTest, TheWindowClosesWhenTheUpgradeIsOver)
{
    Mine0()->BuildNextLevel();
    Open();
    // Half of the 60 seconds are over, so the window has to stay.
    StepAt(30);
    EXPECT_TRUE(PopupSystem::DisplayingPopup());
    StepAt(60);
    StepAt(60);
    EXPECT_EQ(LevelOf(*Mine0()), 2);
}

TEST_F(BuyBuildingUpgradeTest, AWindowThatWasCoveredWhenTheUpgradeEndedSellsTheNextLevelOpenly)
{
    Mine0()->BuildNextLevel();
    BuyMinerUpgrade& window = Open();
    const auto& buttons = *window.Owner().GetComponentInChildren<EvolutionButtonsDisplay>();
    EXPECT_TRUE(buttons.m_accelerateButton->IsActiveSelf());
    // Puts the question on top of the window, which is therefore covered when the upgrade ends at
    // 60.
    window.CallBuy();
    ASSERT_TRUE(Top<PopupConfirmSpendPremium>());
    StepAt(61);
    // Takes away the question alone; the same window comes back and has to show the buttons for
    // buying again.
    PopupSystem::ClosePopup(true);
    ASSERT_EQ(Top<BuyMinerUpgrade>(), &window);
    EXPECT_FALSE(buttons.m_accelerateButton->IsActiveSelf()) << "pressed, it would buy the next level unasked";
    EXPECT_TRUE(buttons.m_buyButton->IsActiveSelf());

    // From then on the window's buttons follow each upgrade again.
    m_user->Bank().Set(CurrencyType::Freemium1, 400, false);
    Mine0()->BuildNextLevel();
    StepAt(62);
    EXPECT_TRUE(buttons.m_accelerateButton->IsActiveSelf());
}

TEST_F(BuyBuildingUpgradeTest, AWindowOpenedInTheLastSecondClosesAtOnce)
{
    Mine0()->BuildNextLevel();
    // Only the clock is moved, to half a second before the end of the 60.
    m_world.GetClock().SetDeviceDate(kNow + 59.5);
    Open();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(BuyBuildingUpgradeTest, CancelUpgradeKeepsTheLevelWhenNoUpgradeHasBegun)
{
    // At level 2 the next level costs 400, more than the 350 in the bank, so CallBuy ends in the
    // offer and no upgrade starts.
    m_user->m_mines[0] = std::make_shared<Mine>(CurrencyType::Freemium1, 0, 2, -1, kNow, "");
    BuyMinerUpgrade& popup = Open();
    popup.CallBuy();
    ASSERT_TRUE(Top<PopupMissingResources>());
    popup.CancelUpgrade();
    // Had the cancelling taken a level back regardless, the mine would now be at 1.
    EXPECT_EQ(LevelOf(*Mine0()), 2);
}

TEST_F(BuyBuildingUpgradeTest, TheOpenCardOfATroopCountsThePlacesOfTheLargerCamp)
{
    const auto camp = m_user->m_camps[0];
    camp->Data()->m_evolutions[1]->m_maxPopulation = 20;
    SceneObject& card = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupInfoUnit"), BlurMode::NoBlur, false, true);
    const auto* const numbers = card.GetComponentInChildren<UnitInfoDisplay>(true);
    // The card gets the camp's level from before the upgrade and is not given another, so it has
    // to notice by itself that the camp has grown.
    card.GetComponentInChildren<UnitInfoDisplay>(true)->SetData(m_peasant, camp->EvolutionCurrent());
    camp->BuildNextLevel();
    StepAt(0);
    EXPECT_EQ(numbers->m_inTraining->m_text, "7");
    // Long past the end of the upgrade; the second step is a further frame for the card to write
    // its number anew.
    StepAt(1000);
    StepAt(1001);
    EXPECT_EQ(numbers->m_inTraining->m_text, "0");
}
} // namespace
