/*
 * Checks how prices are read and added up, and how a player's balances move within their limits.
 * The price tests stand alone and mostly compare the JSON that a price writes. The bank tests work
 * on the fixture's player, whose storages set the room for Freemium1, and count BankUpdateEvent to
 * see which changes are announced. Take empties that count, so its calls split a test into
 * stretches.
 */
#include "session/BankAccount.h"

#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

#include <gmock/gmock.h>
#include <limits>

using enum CurrencyType;
using testing::ElementsAre;
using testing::Field;

namespace
{
std::string Json(const Price& p_price)
{
    return WriteJson(p_price.JSON());
}
} // namespace

TEST(PriceTest, ReadsWhatIsAWholeNumberAndKeepsTheOrderOfTheCurrencies)
{
    // The text "5" passes as a whole number, while 1.5, null and Gold are left out without an
    // error. The result follows a fixed order of currencies, not that of the input: Freemium1
    // comes before Premium.
    const Value price = ReadJson(R"({"Premium": "5", "Gold": 3, "Freemium3": 1.5, "Freemium2": null, "Freemium1": -2})").m_value;
    EXPECT_EQ(Json(Price(price)), R"({"Freemium1":-2,"Premium":5})");
    EXPECT_FALSE(Price(price).Money(Freemium2));
    EXPECT_TRUE(Price(price).HasValue());
    // HasValue asks for a positive amount: -2 beside 5 passes, -2 alone does not.
    EXPECT_FALSE(Price(Freemium1, -2).HasValue());
    EXPECT_EQ(Json(Price(Value("no price"))), "{}");
}

TEST(PriceTest, AddsAndSubtracts)
{
    EXPECT_EQ(Json(Price(Premium, 5) + Price(Freemium1, 3)), R"({"Freemium1":3,"Premium":5})");

    Price price;
    price.SubPrice(Price(Premium, 5));
    EXPECT_EQ(Json(price), R"({"Premium":-5})");
    price.AddPrice(Price(Freemium2, 1) + Price(Premium, 7));
    EXPECT_EQ(Json(price), R"({"Premium":2,"Freemium2":1})");
    // The price is operand and target at once, so the subtraction must cope with its source
    // changing under it; both amounts end at 0.
    price.SubPrice(price);
    EXPECT_FALSE(price.HasValue());

    Price most(Premium, std::numeric_limits<int>::max());
    // Doubling the largest int would overflow, so the sum stays at the maximum.
    most.AddPrice(most);
    EXPECT_EQ(most.Value(Premium), std::numeric_limits<int>::max());
}

class BankAccountTest : public SessionFixture
{
public:
    BankAccount& m_bank = Player().Bank();
    const std::shared_ptr<Counter<BankUpdateEvent>> m_updates = Counter<BankUpdateEvent>::Make();
};

TEST_F(BankAccountTest, HoldsWhatTheStoragesHold)
{
    EXPECT_EQ(BankAccount::GetMax(Freemium1), 1000);
    m_bank.Add(Freemium1, 700, true);
    // 700 plus the largest int has to be cut to the 1000 that fits, without overflowing on the
    // way. Both additions change the balance, hence two events.
    m_bank.Add(Freemium1, std::numeric_limits<int>::max(), true);
    EXPECT_EQ(m_bank.Get(Freemium1), 1000);
    EXPECT_TRUE(m_bank.IsFull(Freemium1));
    EXPECT_EQ(m_updates->Take(), 2);

    m_bank.Add(Freemium1, 5, true);
    m_bank.Add(Freemium2, 5, true);
    EXPECT_EQ(m_bank.Get(Freemium2), 0) << "there is no storage for it";
    EXPECT_EQ(m_updates->Take(), 0) << "nothing changed";

    // Premium is bounded by kMaxPremium instead of a storage, and false as the last argument keeps
    // the change from being announced.
    m_bank.Set(Premium, 999'999'999, false);
    m_bank.Add(Premium, 5, false);
    EXPECT_EQ(m_bank.Get(Premium), BankAccount::kMaxPremium);
    EXPECT_EQ(m_updates->Take(), 0);

    Player().m_storages.clear();
    // With the storages gone the limit is 0, and UpdateMax cuts the balance from 1000 down to it.
    m_bank.UpdateMax(Freemium1);
    EXPECT_EQ(m_bank.Get(Freemium1), 0);
    m_bank.UpdateMax(Freemium1);
    EXPECT_THAT(m_updates->m_events, ElementsAre(Field(&BankUpdateEvent::m_currency, Freemium1), testing::_));
}

TEST_F(BankAccountTest, SpendsOnlyWhatIsAskedFor)
{
    m_bank.Set(ReadJson(R"({"Freemium1": 100, "Premium": 10})").m_value);
    EXPECT_TRUE(BankAccount::Bankable(Price(Freemium1, 100) + Price(Premium, 10)));
    EXPECT_FALSE(BankAccount::Bankable(Price(Freemium1, 100) + Price(Premium, 11)));
    EXPECT_TRUE(BankAccount::Bankable(Price()));
    m_bank.Sub(Price(Freemium1, 30) + Price(Premium, -5));
    // 50 is more than the player holds, and the balance stops at 0 instead of going negative.
    m_bank.Sub(Premium, 50);
    EXPECT_EQ(m_bank.Get(Freemium1), 70);
    EXPECT_EQ(m_bank.Get(Premium), 0);
    // Freemium1 is missing from this reply and keeps its 70.
    m_bank.Set(ReadJson(R"({"Premium": 3})").m_value);
    EXPECT_EQ(m_bank.Get(Freemium1), 70);
}

TEST_F(BankAccountTest, TheTutorialsPurchaseOfAHeroIsFree)
{
    const auto opponent = std::make_shared<PVEStageData>();
    opponent->m_name = "shop";
    m_settings.m_PVE = {opponent};
    m_settings.m_campaign = {CampaignStage::CreateCampaignStage(
        ReadJson(R"({"stage_name_key": "shop", "ordering": 1, "stage_unlock_type": "hero_shop_first_purchase"})").m_value)};
    // The current stage is at 2, past the shop's stage at 1, and the purchase tutorial is not
    // completed yet. TutoShop is asserted first, so that a wrong setup is not mistaken for a wrong
    // balance.
    const auto current = std::make_shared<CampaignStage>();
    current->m_ordering = 2;
    Session::SetCampaignCurrent(current);
    Player().UnlockUnit(Session::FindHero("unit.bear.name"));
    m_bank.Set(Premium, 100, true);
    ASSERT_TRUE(Player().TutoShop());

    SceneObject& shop = SceneObject::Create("Shop");
    shop.AddComponent<Popup>().m_name = "hero_shop";
    PopupSystem::ShowPopup(&shop, BlurMode::NoBlur, false, false);
    m_bank.Sub(Premium, 60);
    EXPECT_EQ(m_bank.Get(Premium), 100);
    // Spending is suspended at this point, but additions still count.
    m_bank.Add(Premium, 1, true);
    EXPECT_EQ(m_bank.Get(Premium), 101);

    // Completing the tutorial ends the free purchase even while the popup is open: 101 - 60 = 41.
    Player().m_tutorialCompleted = {"hero_shop_first_purchase"};
    m_bank.Sub(Premium, 60);
    EXPECT_EQ(m_bank.Get(Premium), 41);
    PopupSystem::CloseAllPopups();
}
