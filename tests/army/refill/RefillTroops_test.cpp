// Squads that wait for troops: how this is shown, and how crystals end it at once.
#include "army/refill/BuyRefillEvent.h"
#include "army/refill/PopupRefillTroops.h"
#include "army/refill/RefillTroopButton.h"
#include "army/refill/TurtleTrainingLoaderDisplay.h"
#include "base/BaseFixture.h"
#include "engine/content/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// Both squads lack troops from the start: four peasants and one archer. The tests show this as an
// offer and a loading ring, and end it with stock or with crystals.
class RefillTroopsTest : public BaseFixture
{
protected:
    /// One squad has one of its five peasants, the other has two of its three archers.
    RefillTroopsTest()
    {
        AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1);
        AddSquad(m_user->ActiveArmy(), 1, m_dwarf, m_archer, 2);
        // The next peasant is due six seconds from the start, so the camp is in the middle of its
        // work.
        m_user->UnitRoster()->SetStock(m_peasant, 1, kNow + 6);
        Stock(m_archer, 2);
    }
    ~RefillTroopsTest() override { PopupSystem::CloseAllPopups(); }
};

TEST_F(RefillTroopsTest, TheOfferGoesWhenTheCampsHaveDoneTheirWork)
{
    auto& button = *Instantiate(*Assets::LoadTemplate("RefillTroops")).GetComponent<RefillTroopButton>();
    StepAt(0);
    EXPECT_TRUE(button.CanRefill());
    EXPECT_TRUE(button.m_button->IsActive());
    EXPECT_EQ(button.m_time->m_text, "35s") << "four peasants of ten seconds, four of the first done";
    // The label is compared with the button's own calculation and not with a fixed number, so new
    // prices do not break this test.
    EXPECT_EQ(button.m_buttonPriceLabel->m_text, std::to_string(button.PremiumForRefill()));

    Session::SetState(UserState::PlayingActive);
    StepAt(0);
    EXPECT_FALSE(button.m_button->IsActive()) << "a battle is no place for it";
    Session::SetState(UserState::EditingActive);
    StepAt(0);
    EXPECT_TRUE(button.m_button->IsActive());
    // Twelve peasants and six archers are more than the five and three that the squads need, so
    // nothing is left to buy.
    Stock(m_peasant, 12);
    Stock(m_archer, 6);
    StepAt(0);
    EXPECT_FALSE(button.m_button->IsActive());
}

TEST_F(RefillTroopsTest, CrystalsFillTheSquadsAndEndTheTraining)
{
    m_server.SetAnswer(R"([{"success":{}},{"success":{}}])");
    const auto bought = Heard<BuyRefillEvent>::Make();
    // The first tap spends nothing: it opens a window, and only OnBuy of that window pays.
    Instantiate(*Assets::LoadTemplate("RefillTroops")).GetComponent<RefillTroopButton>()->OnBuy();
    StepAt(0);
    auto* const window = PopupSystem::CurrentPopup();
    ASSERT_TRUE(window && window->GetComponent<PopupRefillTroops>());
    // The price is read before the purchase, because afterwards no troops are missing and it could
    // not be compared any more.
    const int price = window->GetComponent<RefillTroopButton>()->PremiumForRefill();
    window->GetComponent<PopupRefillTroops>()->OnBuy();

    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_EQ(m_user->Bank().Get(CurrencyType::Premium), 100 - price);
    // One peasant was there and four are bought, which makes the five of a full squad. The
    // training in progress ends with it.
    EXPECT_EQ(Roster::GetStock(m_peasant)->Number(), 5);
    EXPECT_FALSE(Roster::GetStock(m_peasant)->UnitInProduction());
    // The event carries one unit, the peasant, although an archer was bought as well. Its premium
    // is the price of the whole purchase.
    EXPECT_EQ(bought->m_last->m_unit, m_peasant);
    EXPECT_EQ(bought->m_last->m_premium, price);
    // The request leaves some time after the purchase, so the test waits for it. It has to list
    // both kinds with the missing numbers, four and one.
    ASSERT_TRUE(Await([&] { return !Sent().empty(); }));
    EXPECT_THAT(Sent().front(), testing::HasSubstr(R"([{"quantity":4,"unit_name_key":"unit.peasant.name"},)"
                                                   R"({"quantity":1,"unit_name_key":"unit.archer.name"}],"refill_duration":"35")"));
}

TEST_F(RefillTroopsTest, WithoutCrystalsTheShopOpens)
{
    m_user->Bank().Set(CurrencyType::Premium, 0, false);
    auto& button = *Instantiate(*Assets::LoadTemplate("RefillTroops")).GetComponent<RefillTroopButton>();
    StepAt(0);
    // With an empty purse the same tap leads to the shop.
    button.OnBuy();
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_shop"));
}

TEST_F(RefillTroopsTest, ASquadShowsHowFarItsTroopsAre)
{
    struct Case
    {
        double m_time, m_timeMax;
        bool m_invert;
        float m_fill;
    };
    // Ten of forty fills a quarter, or three quarters when inverted. Zero of zero counts as
    // complete and fills the ring, so the division by zero must not be carried out. All expected
    // fills are exact in binary, so they can be compared with equality.
    for (const Case& each : {Case{10, 40, false, 0.25f}, Case{10, 40, true, 0.75f}, Case{0, 0, false, 1}, Case{40, 40, true, 0}})
    {
        auto& loader = *Instantiate(*Assets::LoadTemplate("TurtleTrainingLoader")).GetComponent<TurtleTrainingLoaderDisplay>();
        loader.m_invertFill = each.m_invert;
        Squad& squad = *m_user->ActiveArmy()->m_squads[0];
        squad.m_time = each.m_time;
        squad.m_timeMax = each.m_timeMax;
        loader.UpdateProgressWithSquad(squad);
        EXPECT_EQ(loader.m_trainingFill->m_fillAmount, each.m_fill) << each.m_time << " of " << each.m_timeMax;
        // The default colour appears exactly when the time has reached its maximum, and this
        // includes zero of zero.
        EXPECT_EQ(loader.m_color->m_color == Color(), each.m_time == each.m_timeMax);
    }
}
} // namespace
