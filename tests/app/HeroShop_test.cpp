// Heroes are recruited for crystals and in the two lessons of the shop, unless the server refuses.
#include "app/GameFixture.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/shop/BuySystem.h"
#include "army/shop/BuyUnit.h"
#include "army/upgrade/HeroUpgrade.h"
#include "base/popup/PopupConfirmSpendPremium.h"
#include "core/list/Carousel.h"
#include "engine/ui/text/Text.h"
#include "net/RequestManager.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/HelpInfo.h"
#include "services/store/OpenInAppStore.h"
#include "start/ErrorDisplay.h"
#include "world/CampaignStage.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

// Each test starts with a newly created player who has already reached the camp. The helpers move
// the campaign, open the shop and press its cells, so a test only has to compare heroes and
// crystals before and after a purchase.
class HeroShopTest : public GameFixture
{
protected:
    HeroShopTest()
    {
        const auto player = ::NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Frame();
    }
    // Runs before the destructor of GameFixture, so the popups are closed while the base fixture
    // still exists.
    ~HeroShopTest() override { PopupSystem::CloseAllPopups(); }

    void ComeBackWith(int p_crystals)
    {
        // The account is edited between two games. The new game then loads the changed number, and
        // game and server agree on it.
        EndGame();
        ChangeAccount([p_crystals](Value& p_account) { p_account["money"].AsDictionary()->Set("Premium", p_crystals); });
        ComeBack();
    }
    void ComeBack()
    {
        StartGame();
        ASSERT_TRUE(ReachCamp());
        // Gives the requests of the start time to go out and then drops them, so that a later
        // TakeRequests lists just what the test itself has caused.
        Live(0.5);
        TakeRequests();
    }
    /// Sets the next stage of the campaign, and adds the shop if it is missing.
    void Reach(int p_stage)
    {
        Session::SetCampaignCurrent(CampaignStage::CampaignStageForIndex(p_stage));
        // Tests call this repeatedly in the same world, so a second shop must not be added beside
        // the first.
        if (!m_world->FindComponent<BuySystem>())
            SceneObject::Create("Shop").AddComponent<BuySystem>().m_popupBuyHero = Assets::LoadTemplate("UIPopupHeroShop");
    }
    void OpenShop(int p_stage)
    {
        Reach(p_stage);
        BuySystem::OpenBuyHero();
        ASSERT_TRUE(PopupSystem::PopupDisplayed("hero_shop"));
    }
    static void Choose(const std::string& p_hero)
    {
        auto* const carousel = PopupSystem::CurrentPopup()->GetComponentInChildren<Carousel>();
        // The loop runs over a copy of the cells, so it does not depend on the carousel's own list
        // while a press is handled.
        for (const auto& cell : std::vector(carousel->Cells()))
            if (cell->GetComponent<UnitDataDisplay>()->m_unit->ShortName() == p_hero)
                carousel->CellPressed(*cell);
        // A failed ASSERT returns from this helper, before Buy would be called on a null pointer.
        // The calling test goes on.
        ASSERT_TRUE(Top<BuyUnit>());
        Top<BuyUnit>()->Buy();
    }
    // Null means either that no popup is open or that the popup's own object lacks this component,
    // so a check of the result covers both.
    template <class T>
    static T* Top()
    {
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        return popup ? popup->GetComponent<T>() : nullptr;
    }
    static int Owned(const std::string& p_hero)
    {
        return Session::UserCurrent()->UnitRoster()->NumberOfUnit(Session::FindHero("unit." + p_hero + ".name"), false);
    }
    static int Crystals() { return Session::UserCurrent()->Bank().Get(CurrencyType::Premium); }
};

TEST_F(HeroShopTest, ALessonEndsWithTheHeroWhomThePlayerChooses)
{
    // Taken once for both lessons. The gift lifts the balance above this number, the purchase uses
    // the gift up, and after each round the balance must be back here.
    const int before = Crystals();
    for (const auto& [stage, hero] : {std::pair(5, "priestess"), std::pair(11, "jumper")})
    {
        OpenShop(stage);
        EXPECT_GT(Crystals(), before) << "a present for this purchase";
        Top<Popup>()->Close();
        EXPECT_TRUE(PopupSystem::PopupDisplayed("hero_shop")) << "first the hero";
        Choose(hero);
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        EXPECT_EQ(Owned(hero), 1);
        EXPECT_TRUE(m_world->Find("UIHeroDialog")) << "he introduces himself";
        EXPECT_FALSE(BuySystem::IsLessonDue());
        Live(0.5);
        EXPECT_EQ(Crystals(), before);
    }
    // The game starts anew, so heroes and crystals now come from the server's account and no
    // longer from what the game noted at the purchase.
    ComeBack();
    EXPECT_EQ(Owned("priestess") + Owned("jumper"), 2) << "the server knows it";
    EXPECT_EQ(Crystals(), before);
}

TEST_F(HeroShopTest, BothFreeHeroesWaitUntilAfterTheCampaign)
{
    EndGame();
    ChangeAccount([](Value& p_account) { Value(p_account["world_map"]).Set("current_campaign_stage_index", kAfterCampaign); });
    ComeBack();
    const int before = Crystals();
    // The lesson must still be due after the first hero, because the second is also free. It ends
    // once both are recruited.
    for (const char* const hero : {"priestess", "jumper"})
    {
        EXPECT_TRUE(BuySystem::IsLessonDue()) << hero;
        OpenShop(kAfterCampaign);
        Choose(hero);
        EXPECT_EQ(Owned(hero), 1);
        EXPECT_EQ(Crystals(), before) << hero;
    }
    EXPECT_FALSE(BuySystem::IsLessonDue()) << "the fire adept costs crystals";
    Live(0.5); // else the game could come back before the server has read the last purchase
    ComeBack();
    EXPECT_EQ(Owned("priestess") + Owned("jumper"), 2);
    EXPECT_EQ(Crystals(), before);
}

TEST_F(HeroShopTest, WithoutAHeroToChooseTheCrystalsAreForSale)
{
    Reach(kAfterCampaign);
    auto& plus = SceneObject::Create("Plus").AddComponent<OpenInAppStore>();
    plus.Open();
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "first the free heroes";
    // The heroes go straight into the roster without a purchase, since the button depends on who
    // is there and not on how they came.
    for (const char* const hero : {"fireadept", "priestess", "jumper"})
        Roster::AddHero(Session::FindHero("unit." + std::string(hero) + ".name"));
    plus.Open();
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_shop"));
}

TEST_F(HeroShopTest, TheHeroOfALessonCostsNothingInTheTentEither)
{
    const int before = Crystals();
    // The fire adept costs 90 crystals, as the next test shows when 200 become 110. A player with
    // less could not pay such a price, so the priestess must really come free.
    ASSERT_LT(before, 90);
    auto& portrait = SceneObject::Create("Portrait").AddComponent<HeroUpgrade>();
    portrait.Init(Session::FindHero("unit.priestess.name"));
    Reach(5);
    portrait.Upgrade();
    ASSERT_TRUE(Top<BuyUnit>());
    EXPECT_EQ(Top<BuyUnit>()->m_price->m_text, "0");
    // Closing is allowed here and leaves no popup behind, unlike in the shop, which stays open
    // during a lesson until a hero is chosen.
    Top<Popup>()->Close();
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "he may look at her first";
    portrait.Upgrade();
    Top<BuyUnit>()->Buy();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_EQ(Owned("priestess"), 1);
    EXPECT_EQ(Crystals(), before);
    EXPECT_FALSE(BuySystem::IsLessonDue());
    ComeBack();
    EXPECT_EQ(Owned("priestess"), 1);
    EXPECT_EQ(Crystals(), before);
}

TEST_F(HeroShopTest, HeroesCostCrystalsAndTheLastTwoWaitForTheirLessons)
{
    ComeBackWith(200);
    OpenShop(2);
    Choose("fireadept");
    ASSERT_TRUE(Top<PopupConfirmSpendPremium>());
    EXPECT_EQ(Owned("fireadept"), 0) << "the player has not said yes";
    Top<PopupConfirmSpendPremium>()->Confirm();
    // Hero and price are booked as soon as the player confirms, before any time has passed for the
    // server's answer.
    EXPECT_EQ(Owned("fireadept"), 1);
    EXPECT_EQ(Crystals(), 110);
    Live(0.5);
    // One entry with both names is expected: the purchase and the question for the new balance
    // belong together.
    EXPECT_THAT(TakeRequests(), ElementsAre("heroes_buy user_money_get"));

    OpenShop(2);
    Choose("priestess");
    ASSERT_TRUE(Top<ErrorDisplay>());
    EXPECT_THAT(Top<ErrorDisplay>()->m_text->m_text, testing::HasSubstr("The shrine"));
    PopupSystem::CloseAllPopups();
    OpenShop(2);
    Choose("bluemagician");
    EXPECT_TRUE(Top<BuyUnit>()) << "a message says which battle brings him";
    EXPECT_EQ(Crystals(), 110);
}

TEST_F(HeroShopTest, ARefusedPurchaseLeavesWhatTheServerHas)
{
    const int before = Crystals();
    // Raises the balance in the running game alone. The game therefore lets the purchase through,
    // while the server still counts the old amount and refuses.
    Session::UserCurrent()->Bank().Set(CurrencyType::Premium, 500, false);
    OpenShop(2);
    Choose("fireadept");
    Top<PopupConfirmSpendPremium>()->Confirm();
    Frame();
    EXPECT_EQ(Owned("fireadept"), 0);
    // The game needs time to fetch the true state and to reach the camp again. After that the
    // invented 500 crystals must be gone too.
    Live(5);
    ASSERT_TRUE(ReachCamp());
    EXPECT_EQ(Owned("fireadept"), 0);
    EXPECT_EQ(Crystals(), before);
}

TEST_F(HeroShopTest, APaidHeroIsKeptWhenTheAnswerIsLost)
{
    ComeBackWith(200);
    // The fault names heroes_buy alone, so other requests are still answered and can tell the game
    // that the hero was sold. In the next test the fault names no request.
    m_server->Control().Add({.m_request = "heroes_buy", .m_times = -1, .m_cut = 0});
    OpenShop(2);
    Choose("fireadept");
    Top<PopupConfirmSpendPremium>()->Confirm();
    Live(2);
    EXPECT_EQ(Owned("fireadept"), 1);
    EXPECT_EQ(Crystals(), 110);
}

TEST_F(HeroShopTest, AHeroIsForSaleAgainAfterTheNetworkWasAway)
{
    for (const bool isSold : {false, true})
    {
        SCOPED_TRACE(isSold ? "only the answers were lost" : "the server heard nothing");
        EndGame();
        ChangeAccount(
            [](Value& p_account)
            {
                p_account["money"].AsDictionary()->Set("Premium", 400);
                // The first round leaves a fire adept in the account. Cutting the list back to two
                // heroes and setting the crystals again gives both rounds the same start.
                p_account["heroes"].AsList()->resize(2);
            });
        ComeBack();
        m_server->Control().Add({.m_times = -1, .m_status = isSold ? 0 : 500, .m_cut = 0});
        OpenShop(2);
        Choose("fireadept");
        Top<PopupConfirmSpendPremium>()->Confirm();
        Live(2);
        EXPECT_EQ(Owned("fireadept"), 0);
        EXPECT_EQ(m_world->FindComponents<HelpInfo>().size(), 1u) << "the player reads why he is gone";
        m_server->Control().ClearFaults();
        OpenShop(2);
        Choose("fireadept");
        ASSERT_TRUE(Top<PopupConfirmSpendPremium>()) << "he must not count as recruited";
        Top<PopupConfirmSpendPremium>()->Confirm();
        Live(5);
        ASSERT_TRUE(ReachCamp());
        EXPECT_EQ(Owned("fireadept"), 1);
        // 400 less 90 is 310. In the second round the server had already sold the hero at the
        // first attempt, and paying again would leave 220.
        EXPECT_EQ(Crystals(), 310) << "paid once";
    }
}

TEST_F(HeroShopTest, AnOlderAnswerDoesNotRemoveABoughtHero)
{
    m_server->Control().Add({.m_request = "heroes_get", .m_late = 0.5});
    Quorvel::RequestManager::SendEvent("heroes_get");
    // Sends the question before the purchase. Its answer is half a second late, so it arrives
    // after the priestess was bought but describes the roster without her.
    FrameWithoutReplies();
    OpenShop(5);
    Choose("priestess");
    Live(1);
    EXPECT_EQ(Owned("priestess"), 1);
}
} // namespace
