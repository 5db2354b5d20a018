// Crystals for real money, from the tap to the balance after a restart, also when the game is killed or the server fails.
#include "app/GameFixture.h"
#include "base/popup/PremiumShop.h"
#include "core/list/Carousel.h"
#include "engine/platform/FileReplace.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/ui/text/Text.h"
#include "net/FailureCode.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "services/ProductData.h"
#include "services/store/InAppProductDisplay.h"
#include "services/store/InAppStoreSystem.h"
#include "services/store/ReceiptBox.h"
#include "services/store/TestStore.h"
#include "session/SessionFixture.h"
#include "start/AutoLogout.h"
#include "start/ErrorDisplay.h"

#include <gmock/gmock.h>

namespace
{
using testing::HasSubstr;
using testing::Not;

// Buys a pack of crystals in the test store and follows the purchase through the receipt kept on
// disk to the balance on the server. GoToStore opens the store page, Buy pays on it without
// running a frame, and the test then decides how far the purchase gets before a fault, a reboot or
// a kill. KillAndComeBack restarts from the files alone, and what the player then owns is compared
// with m_crystals, which tests with several purchases raise by m_pack each time.
class StoreTest : public GameFixture
{
protected:
    StoreTest()
    {
        const auto player = ::NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(1);
        // The size of the pack comes from the product data, so the tests hold when the amount is
        // changed there.
        m_pack = InAppProductData::Data("crystals_2")->m_amount.Value(CurrencyType::Premium);
        m_crystals = Crystals();
    }
    // Runs before the destructor of GameFixture, so popups are closed while the game still exists.
    ~StoreTest() override { PopupSystem::CloseAllPopups(); }

    static int Crystals() { return Session::UserCurrent()->Bank().Get(CurrencyType::Premium); }
    // Null when no popup is open, and also when the one on top is not the store page.
    static TestStorePage* Page()
    {
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        return popup ? popup->GetComponent<TestStorePage>() : nullptr;
    }
    static void GoToStore()
    {
        InAppStoreSystem::BuyProduct("crystals_2");
        ASSERT_TRUE(Page());
    }
    // Returns with the purchase still under way. The tests choose how many frames follow, and so
    // where it is interrupted.
    static void Buy()
    {
        GoToStore();
        Page()->Buy();
    }
    /// Starts the game as after a killed process: only the files are left.
    void KillAndComeBack()
    {
        // A killed process gets no more replies. A request left running could otherwise still
        // deliver its answer to the next start.
        HttpClient::Abort(Quorvel::RequestManager::Instance());
        PopupSystem::CloseAllPopups();
        EndGame();
        StartGame();
        ASSERT_TRUE(ReachCamp());
        Live(1);
    }
    // The first check sees the balance on the screen, which the game could have raised by itself.
    // After the restart the balance has to come from the server.
    void ExpectCrystals(int p_crystals)
    {
        EXPECT_EQ(Crystals(), p_crystals);
        KillAndComeBack();
        EXPECT_EQ(Crystals(), p_crystals) << "what the server knows";
    }

    int m_pack = 0, m_crystals = 0;
};

TEST_F(StoreTest, ThePacksStandInTheirOrderAndOneIsBought)
{
    const auto bought = Counter<Quorvel::InAppBuyEvent>::Make();
    auto& products = Quorvel::InAppManager::ProductList;
    ASSERT_GE(products.size(), 3u);
    // The shop has to sort by itself: the store now reports the packs backwards, with an unknown
    // product in front. That one has to move to the end.
    std::ranges::reverse(products);
    products.insert(products.begin(), {"unheard-of", "", "", "", "", 0});
    SceneObject& shop = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupInApp"), BlurMode::NoBlur, false, false);
    auto& carousel = *shop.GetComponentInChildren<Carousel>(true);
    const auto cells = carousel.Cells();
    EXPECT_EQ(cells.front()->GetComponent<InAppProductDisplay>()->ProductId(), "crystals_1");
    EXPECT_EQ(cells[2]->GetComponent<InAppProductDisplay>()->m_amount->m_text, "1 200");
    EXPECT_EQ(cells[2]->GetComponent<InAppProductDisplay>()->m_price->m_text, "9.99 EUR");
    EXPECT_EQ(cells.back()->GetComponent<InAppProductDisplay>()->ProductId(), "unheard-of");

    // Drops the requests so far, so that the list further down shows just those of the purchase.
    TakeRequests();
    carousel.CellPressed(*cells[1]);
    ASSERT_TRUE(Page());
    EXPECT_TRUE(InAppStoreSystem::Buying());
    // Paying can keep the game in the background for long. The limit after which it reboots is
    // raised for that time and has to be back at 60 afterwards.
    EXPECT_EQ(AutoLogout::m_thresholdBackgroundReboot, 900);
    EXPECT_TRUE(m_world->Find("StoreLock"));
    Page()->Buy();
    Live(1);
    // Both requests share one batch, so the new balance arrives together with the confirmation.
    EXPECT_THAT(TakeRequests(), testing::ElementsAre("shop_buy user_money_get"));
    EXPECT_FALSE(InAppStoreSystem::Buying());
    EXPECT_EQ(AutoLogout::m_thresholdBackgroundReboot, 60);
    EXPECT_FALSE(m_world->Find("StoreLock"));
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    ASSERT_EQ(bought->m_events.size(), 1u);
    const Quorvel::InAppBuyEvent& record = bought->m_events[0];
    EXPECT_EQ(record.m_itemAmount, m_pack);
    EXPECT_EQ(record.m_name, std::to_string(m_pack) + " Gems");
    EXPECT_THAT(record.m_transactionID, testing::StartsWith("TEST."));
    EXPECT_DOUBLE_EQ(record.m_revenue, 4.99);
    // For 4.99 this is 2.1457.
    EXPECT_DOUBLE_EQ(record.m_tax, 0.43 * 4.99);
    ExpectCrystals(m_crystals + m_pack);
}

TEST_F(StoreTest, ClosingTheStorePageCostsNothing)
{
    TakeRequests();
    GoToStore();
    Page()->GetComponent<Popup>()->Close();
    Live(1);
    EXPECT_FALSE(InAppStoreSystem::Buying());
    EXPECT_FALSE(m_world->Find("StoreLock"));
    // No receipt exists, so there is nothing to tell the server.
    EXPECT_THAT(TakeRequests(), testing::IsEmpty());
    ExpectCrystals(m_crystals);
}

TEST_F(StoreTest, ARefusedReceiptIsThrownAway)
{
    const auto bought = Counter<Quorvel::InAppBuyEvent>::Make();
    // A final refusal. Compare the codes 401 and 500 in the test of lost answers, after which the
    // receipt has to be kept and sent again.
    m_server->Control().Add({.m_request = "shop_buy", .m_item = Server::ItemFailure{-1, "shop_buy", 660, "no"}});
    Buy();
    Live(1);
    EXPECT_EQ(bought->Take(), 0);
    EXPECT_TRUE(ReceiptBox::All().empty());
    EXPECT_FALSE(InAppStoreSystem::Buying());
    TakeRequests();
    ExpectCrystals(m_crystals);
    // Covers the restart inside ExpectCrystals, where a kept receipt would have been sent once
    // more.
    EXPECT_THAT(TakeRequests(), Not(testing::Contains(HasSubstr("shop_buy"))));
}

TEST_F(StoreTest, AGameKilledAfterAnyStepCreditsThePurchaseOnce)
{
    int steps = 0;
    // Round n kills the game n short frames after the payment. The last round is the first in
    // which the purchase was over before the kill, so the stages in between have been interrupted
    // too.
    for (bool isDone = false; !isDone; ++steps)
    {
        SCOPED_TRACE(steps);
        ASSERT_LT(steps, 20);
        Buy();
        for (int i = 0; i < steps; ++i)
            Frame(0.01);
        // Has to be read before the kill, since the restart finishes the purchase in any case.
        isDone = !InAppStoreSystem::Buying();
        KillAndComeBack();
        // Exactly one pack a round, wherever the kill fell: a lost receipt would show as one pack
        // too few, one credited twice as one too many.
        m_crystals += m_pack;
        ASSERT_EQ(Crystals(), m_crystals);
        EXPECT_TRUE(ReceiptBox::All().empty());
    }
    // The loop counts up once more after its last round, so a purchase that is over in round 3
    // gives 4 here.
    EXPECT_GE(steps, 4) << "paid, kept, consumed, credited";
}

TEST_F(StoreTest, PaidCrystalsArriveAfterALostAnswerOrAServerFailure)
{
    // The answer is lost, the whole batch fails, the purchase is turned down for a reason that can
    // pass, or just the balance behind it fails. In the last case the purchase itself may be
    // through, and sending the receipt again must not credit it twice.
    const Server::Fault faults[] = {{.m_request = "shop_buy", .m_cut = 0},
                                    {.m_request = "shop_buy", .m_status = 500},
                                    {.m_request = "shop_buy", .m_item = Server::ItemFailure{-1, "shop_buy", 401, "who?"}},
                                    {.m_request = "shop_buy", .m_item = Server::ItemFailure{-1, "user_money_get", 500, "oh"}}};
    for (const Server::Fault& fault : faults)
    {
        // The distance from the start of the array, so the trace shows the index of the fault, 0
        // to 3.
        SCOPED_TRACE(&fault - faults);
        m_server->Control().Add(fault);
        Buy();
        Live(1);
        EXPECT_FALSE(InAppStoreSystem::Buying());
        m_server->Control().ClearFaults();
        KillAndComeBack();
        m_crystals += m_pack;
        ASSERT_EQ(Crystals(), m_crystals);
        EXPECT_TRUE(ReceiptBox::All().empty());
    }
}

TEST_F(StoreTest, PaidCrystalsArriveWithoutARestart)
{
    // Two failures: the first try right after the payment, and the vain one during the 30 seconds
    // below. The third try has to succeed within the 20 seconds after that.
    m_server->Control().Add({.m_request = "shop_buy", .m_times = 2, .m_status = 500});
    Buy();
    PremiumShop::Open();
    Live(30);
    EXPECT_EQ(Crystals(), m_crystals);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_shop")) << "another vain try is no reason to close it";
    Live(20);
    ExpectCrystals(m_crystals + m_pack);
}

TEST_F(StoreTest, PaidCrystalsArriveWhenTheSessionStartsOverMeanwhile)
{
    for (const bool isSent : {false, true})
    {
        SCOPED_TRACE(isSent ? "the server is checking the receipt" : "the store is still busy");
        // The second round would otherwise find the shop_buy of the first on the list, and its
        // loop would end before its own request was sent.
        TakeRequests();
        // Holds the answer back and then fails it, so the reboot happens while the request is
        // running and the receipt has to be sent anew.
        if (isSent)
            m_server->Control().Add({.m_request = "shop_buy", .m_delay = 1000, .m_status = 500});
        Buy();
        // Runs until the server has the request. Replies are not read here, so the game cannot
        // learn the result before the reboot.
        while (isSent && !testing::Value(TakeRequests(), testing::Contains(HasSubstr("shop_buy"))))
            FrameWithoutReplies(0.01);
        Session::Reboot(false, false, false);
        for (int i = 0; i < 2; ++i)
            FrameWithoutReplies(); // until the sign-in has begun, which drops running requests
        ASSERT_TRUE(ReachCamp());
        Live(1);
        m_crystals += m_pack;
        EXPECT_EQ(Crystals(), m_crystals);
    }
}

TEST_F(StoreTest, ALateAnswerClosesOnlyTheShop)
{
    m_server->Control().Add({.m_request = "shop_buy", .m_status = 500});
    PremiumShop::Open();
    Buy();
    Live(1);
    PopupSystem::CloseAllPopups();
    const Ref<SceneObject> chosen(PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupSettings"), BlurMode::Normal, false, false));
    // Puts the shop between the settings and the error, so it has to be taken out of the middle of
    // the stack.
    PremiumShop::Open();
    ErrorDisplay::DisplayPopupError(FailureCode::OpenedElsewhere, true, false);
    const Ref<SceneObject> error(PopupSystem::CurrentPopup());
    Live(25);
    EXPECT_EQ(Crystals(), m_crystals + m_pack);
    EXPECT_EQ(PopupSystem::CurrentPopup(), error.Get()) << "the only way on";
    error->GetComponent<Popup>()->ForceClose();
    // With the error gone, the settings are on top, which shows that the shop below the error was
    // closed and nothing else.
    EXPECT_EQ(PopupSystem::CurrentPopup(), chosen.Get());
}

TEST_F(StoreTest, ReceiptsAreNeitherLoggedNorStoredInTheClear)
{
    // A failed try leaves the receipt in its box, so there is something to look for in the log and
    // on the disk.
    m_server->Control().Add({.m_request = "shop_buy", .m_status = 500});
    Buy();
    Live(1);
    ASSERT_EQ(ReceiptBox::All().size(), 1u);
    const BillingPurchase receipt = ReceiptBox::All()[0];
    const std::string key = TestStoreKeys::Get().m_private;
    const auto expectNothingIn = [&](const std::string& p_text, const std::string& p_where)
    {
        // The order and its signature belong to this purchase; the key is the one of the test
        // store.
        for (const std::string& secret : {receipt.m_orderId, receipt.m_signature, key})
            EXPECT_THAT(p_text, Not(HasSubstr(secret))) << p_where;
    };
    for (const LogCapture::Line& line : m_log.Lines())
        expectNothingIn(line.m_text, "the log");
    for (const std::string& call : ServiceCalls::Journal())
        expectNothingIn(call, "the journal");
    expectNothingIn(ReadFile(m_folder / "receipts.dat").value(), "the file");
}
} // namespace
