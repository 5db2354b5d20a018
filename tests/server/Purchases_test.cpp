// Purchases, upgrades, trainings, refills and harvests, sent as the client sends them, with the prices and times of the game's content.
#include "server/GameData.h"
#include "server/ServerFixture.h"

namespace
{
// Checks what the server charges, refuses and delivers when a single player buys and waits. A test
// prepares the account with Change or GiveMoney, sends requests with Ask, passes time on the
// server's clock, and reads the result back with Get or Money. Expected prices, durations and
// capacities mostly come from the content through m_game, so they follow changes in it. Change
// puts a new client in place of m_player and starts the server's clock anew, so a test sets the
// clock or the agreed crystals after it, not before.
class PurchasesTest : public ServerFixture
{
protected:
    PurchasesTest()
    {
        m_player.emplace(m_server->Address());
        m_player->Create("Anna");
    }

    /// Sends a request. Returns 0, the code of the refusal, or -1 without a usable reply.
    int Ask(std::string_view p_path, const char* p_body, std::string_view p_method = "POST")
    {
        const Value reply = m_player->Send(p_method, p_path, ReadJson(p_body).m_value);
        return reply.Has("success") ? 0 : reply["code"].AsInt(-1);
    }
    Value Get(std::string_view p_what)
    {
        // The answer holds its value under the same name as the path, such as mines/get and mines;
        // money is the exception, with a path of its own.
        const std::string path = p_what == "money" ? "user/money-get" : std::string(p_what) + "/get";
        return m_player->Send("GET", path)["success"][p_what];
    }
    int Money(std::string_view p_currency) { return Get("money")[p_currency].AsInt(); }
    void Change(const std::function<void(Value& p_account)>& p_change)
    {
        ChangeAccount(p_change);
        // The token has to be copied out first, because emplace destroys the old client. The new
        // one connects to the address the server has now and keeps nothing else of the old, so
        // m_agreedPremium is empty again.
        const std::string token = m_player->m_token;
        m_player.emplace(m_server->Address());
        m_player->m_token = token;
    }
    void GiveMoney(int p_freemium, int p_premium)
    {
        Change(
            [&](Value& p_account)
            {
                p_account.Set(
                    "money",
                    Value::Of({{"Freemium1", p_freemium}, {"Freemium2", p_freemium}, {"Freemium3", p_freemium}, {"Premium", p_premium}}));
            });
    }
    // The price and duration of an upgrade are kept with the level it leads to, not with the one
    // before: for the step from 1 to 2, ask for 2.
    static const Value& Step(const Value& p_kind, int p_level) { return Server::GameData::Level(p_kind, p_level)["m_upgrade"]; }

    const Server::GameData m_game{"assets/data"};
    std::optional<Player> m_player;
};
} // namespace

TEST_F(PurchasesTest, ANewPlayerHasFullCamps)
{
    const Value troops = Get("troops");
    for (const Value& camp : Get("camps").Items())
    {
        const Value& kind = m_game.m_camps[camp["name_key"].AsText()];
        for (const Value& troop : troops.Items())
            if (troop["name_key"] == kind["m_unit"])
                EXPECT_EQ(troop["quantity"], Server::GameData::Level(kind, camp["level"].AsInt())["m_maxPopulation"]);
    }
}

TEST_F(PurchasesTest, AnUpgradeCostsAndTakesWhatTheContentSays)
{
    const Value& next = Step(m_game.m_mines["Freemium1"], 2);
    const int before = Money("Freemium1");
    const char* second = R"({"level":2,"index":0,"resource_type":"Freemium1"})";
    // The mine has level 1, so asking for level 3 skips a step (409), while index 1 names a mine
    // that does not exist (404).
    EXPECT_EQ(Ask("mines/upgrade", R"({"level":3,"index":0,"resource_type":"Freemium1"})"), 409);
    EXPECT_EQ(Ask("mines/upgrade", R"({"level":2,"index":1,"resource_type":"Freemium1"})"), 404);
    EXPECT_EQ(Ask("mines/upgrade", second), 0);
    EXPECT_EQ(Money("Freemium1"), before - next["m_price"]["Freemium1"].AsInt());
    EXPECT_EQ(Ask("storages/upgrade", second), 409) << "one building at a time";

    // Ten seconds before its end the upgrade is still running, and the last ten finish it without
    // a further request to upgrade.
    m_server->Clock().Move(next["m_duration"].AsInt() - 10);
    EXPECT_EQ(Get("mines")[0]["level"].AsInt(), 1);
    m_server->Clock().Move(10);
    EXPECT_EQ(Get("mines")[0]["level"].AsInt(), 2);
    EXPECT_TRUE(Get("mines")[0]["next_level_at"].IsNone());
}

TEST_F(PurchasesTest, AnUpgradeThatEndsInThisMomentDoesNotBlockTheNext)
{
    GiveMoney(1400, 0);
    ASSERT_EQ(Ask("mines/upgrade", R"({"level":2,"index":0,"resource_type":"Freemium1"})"), 0);
    // Three seconds before the end the server already counts the mine as finished, so the storage
    // can begin and the mine shows level 2. In the test above, ten seconds are still too many.
    m_server->Clock().Move(Step(m_game.m_mines["Freemium1"], 2)["m_duration"].AsInt() - 3);
    EXPECT_EQ(Ask("storages/upgrade", R"({"level":2,"resource_type":"Freemium1","index":0})"), 0);
    EXPECT_EQ(Get("mines")[0]["level"].AsInt(), 2);
}

TEST_F(PurchasesTest, CrystalsFinishAnUpgradeOnce)
{
    GiveMoney(1400, 5);
    ASSERT_EQ(Ask("camps/upgrade", R"({"name_key":"camp.peasant.name","level":3})"), 0);
    const char* third = R"({"name_key":"camp.peasant.name","level":3})";
    EXPECT_EQ(Ask("camps/accelerate", third), 0);
    EXPECT_EQ(Get("camps")[0]["level"].AsInt(), 3);
    const int left = Money("Premium");
    EXPECT_LT(left, 5);
    EXPECT_EQ(Ask("camps/accelerate", third), 0) << "it was finished already";
    EXPECT_EQ(Money("Premium"), left);
    EXPECT_EQ(Ask("camps/accelerate", R"({"name_key":"camp.peasant.name","level":4})"), 400) << "the client has it already";
}

TEST_F(PurchasesTest, MissingMoneyCanBePaidWithCrystals)
{
    GiveMoney(100, 20);
    // Without the flag, a lack of coins is a refusal that takes nothing. With it, the coins go
    // first, down to 0, and crystals pay the rest.
    EXPECT_EQ(Ask("storages/upgrade", R"({"level":2,"resource_type":"Freemium1","index":0})"), 402);
    EXPECT_EQ(Money("Freemium1"), 100);
    EXPECT_EQ(Ask("storages/upgrade", R"({"level":2,"resource_type":"Freemium1","index":0,"complete_with_premium":true})"), 0);
    EXPECT_EQ(Money("Freemium1"), 0);
    EXPECT_LT(Money("Premium"), 20);
    GiveMoney(0, 0);
    EXPECT_EQ(Ask("heroes/upgrade",
                  R"({"evolution_name_key":"leadership_peasant_3","hero_name_key":"unit.dwarf.name","complete_with_premium":true})"),
              402);
}

/// Up to 324 gold cost one crystal.
TEST_F(PurchasesTest, NoMoreCrystalsAreTakenThanAgreedButAFewCoinsDoNotMatter)
{
    // One purchase: the gold that is missing, the text of the header with the agreed crystals, the
    // code expected, and the crystals taken.
    struct Case
    {
        int m_missing;
        const char* m_agreed;
        int m_refusal, m_taken;
    };
    const int price = Step(m_game.m_storages["Freemium1"], 2)["m_price"]["Freemium1"].AsInt();
    // Kept from before the first purchase and put back for each case, because a case that succeeds
    // leaves the storage in an upgrade.
    const Value storages = Get("storages");
    // 400 missing gold cost two crystals: agreeing to one is refused, while an empty text, which
    // sends no header, lets both be taken. 340 is just above the 324 that one crystal covers, and
    // still passes for one. Agreeing to five for 100 takes one. Zero, a negative number and a word
    // count as agreeing to no crystals.
    for (const Case& each : {Case{324, "1", 0, 1}, Case{340, "1", 0, 1}, Case{400, "1", 402, 0}, Case{400, "", 0, 2}, Case{100, "5", 0, 1},
                             Case{0, "1", 0, 0}, Case{10, "0", 402, 0}, Case{10, "-3", 402, 0}, Case{10, "many", 402, 0}})
    {
        SCOPED_TRACE(testing::Message() << each.m_missing << " gold for " << each.m_agreed);
        Change([&](Value& p_account) { p_account.Set("storages", storages); });
        GiveMoney(price - each.m_missing, 20);
        // Set after GiveMoney, whose new client would have lost it.
        m_player->m_agreedPremium = each.m_agreed;
        EXPECT_EQ(Ask("storages/upgrade", R"({"level":2,"resource_type":"Freemium1","index":0,"complete_with_premium":true})"),
                  each.m_refusal);
        EXPECT_EQ(Money("Premium"), 20 - each.m_taken);
        EXPECT_EQ(Money("Freemium1"), each.m_refusal ? price - each.m_missing : 0);
    }
}

TEST_F(PurchasesTest, BuildingsAreBoughtInUnlockedSlots)
{
    GiveMoney(1400, 0);
    EXPECT_EQ(Ask("storages/buy", R"({"index":0,"resource_type":"Freemium1"})"), 409) << "taken";
    EXPECT_EQ(Ask("mines/buy", R"({"index":1,"resource_type":"Freemium1"})"), 409) << "locked";
    const char* yard = R"({"index":0,"resource_type":"Freemium2"})";
    EXPECT_EQ(Ask("storages/buy", yard), 409) << "nothing would fill it yet";
    // Unlocking the mine for Freemium2 opens the slot of its storage too, even though no such mine
    // is bought.
    Change([](Value& p_account) { p_account["user"]["unlocked"]["buildings"].AsList()->emplace_back("mine.freemium2"); });
    EXPECT_EQ(Ask("storages/buy", yard), 0);
    EXPECT_EQ(Get("storages").Size(), 2u);
    EXPECT_EQ(Ask("camps/buy", R"({"name_key":"camp.guard.name"})"), 409) << "locked";

    Change([](Value& p_account) { p_account["user"]["unlocked"]["units"].AsList()->emplace_back("unit.guard.name"); });
    GiveMoney(5000, 0);
    EXPECT_EQ(Ask("camps/buy", R"({"name_key":"camp.guard.name"})"), 0);
    EXPECT_EQ(Get("troops")[2]["quantity"], Server::GameData::Level(m_game.m_camps["camp.guard.name"], 1)["m_maxPopulation"]);
    EXPECT_EQ(Get("troops")[2]["evolutions"].Size(), 1u);
}

TEST_F(PurchasesTest, AHarvestTakesWhatTheStorageHolds)
{
    const Value& level = Server::GameData::Level(m_game.m_mines["Freemium1"], 1);
    const char* mine = R"({"index":0,"resource_type":"Freemium1"})";
    // The server's clock stands still, because the mine would go on while a busy machine answers.
    std::int64_t now = m_server->Clock().Now();
    // Keeps the time in now and sets it as an absolute value, so exactly the given seconds pass
    // between two harvests; a wait of 0 just stops the clock there.
    const auto wait = [&](int p_seconds) { m_server->Clock().Set(now += p_seconds); };
    wait(0);
    int before = Money("Freemium1");
    EXPECT_EQ(Ask("mines/harvest", mine), 0);
    EXPECT_EQ(Money("Freemium1"), before + level["m_storageLocal"].AsInt()) << "the first one was full";
    before = Money("Freemium1");
    wait(300);
    EXPECT_EQ(Ask("mines/harvest", mine), 0);
    // The rate counts per hour, and 300 seconds are a twelfth of it.
    EXPECT_EQ(Money("Freemium1"), before + level["m_productionRate"].AsInt() / 12);

    // Only 100 fit; the rest of the full mine stays there.
    const int most = Server::GameData::Level(m_game.m_storages["Freemium1"], 1)["m_storageCapacity"].AsInt();
    GiveMoney(most - 100, 0);
    // Long enough to fill the mine again, and placed after GiveMoney, which resets the clock.
    wait(100000);
    EXPECT_EQ(Ask("mines/harvest", mine), 0);
    EXPECT_EQ(Money("Freemium1"), most);
    // An empty storage has room for what stayed in the mine. The clock then returns to the same
    // moment, so nothing new is produced and exactly the full mine less 100 comes out.
    GiveMoney(0, 0);
    wait(0); // GiveMoney has restarted the server, and with it the clock
    EXPECT_EQ(Ask("mines/harvest", mine), 0);
    EXPECT_EQ(Money("Freemium1"), level["m_storageLocal"].AsInt() - 100);
}

TEST_F(PurchasesTest, OneUnitTrainsAtATime)
{
    GiveMoney(1400, 2000);
    const char* dwarf = R"({"evolution_name_key":"leadership_peasant_3","hero_name_key":"unit.dwarf.name"})";
    const char* sculptor = R"({"evolution_name_key":"leadership_archer_2","hero_name_key":"unit.sculptor.name"})";
    // These four are refused while nothing trains yet, so a busy training place is not the reason.
    // Step 4 fails here where step 3 succeeds below: steps can't be skipped.
    EXPECT_EQ(Ask("heroes/upgrade", R"({"evolution_name_key":"leadership_peasant_4","hero_name_key":"unit.dwarf.name"})"), 409);
    EXPECT_EQ(Ask("heroes/upgrade", R"({"evolution_name_key":"leadership_guard_1","hero_name_key":"unit.dwarf.name"})"), 409);
    EXPECT_EQ(Ask("heroes/upgrade", R"({"evolution_name_key":"strength_1","hero_name_key":"unit.dwarf.name"})"), 409);
    EXPECT_EQ(Ask("troops/upgrade", R"({"evolution_name_key":"strength_2","troop_name_key":"unit.archer.name"})"), 409);
    EXPECT_EQ(Ask("heroes/upgrade", dwarf), 0);
    EXPECT_EQ(Ask("heroes/upgrade", sculptor), 409);
    EXPECT_EQ(Ask("features/buy", R"({"name_key":"second_training_unit"})"), 0);
    EXPECT_EQ(Ask("features/buy", R"({"name_key":"second_training_unit"})"), 409);
    EXPECT_EQ(Ask("heroes/upgrade", sculptor), 0);
    EXPECT_EQ(Ask("troops/upgrade", R"({"evolution_name_key":"strength_2","troop_name_key":"unit.peasant.name"})"), 409);

    // As the popup sends it: one batch finishes a training and begins the next.
    const Value replies =
        m_player->Send({Player::Entry("POST", "heroes/accelerate", ReadJson(dwarf).m_value), Player::Entry("GET", "user/money-get"),
                        Player::Entry("POST", "troops/upgrade",
                                      Value::Of({{"evolution_name_key", "strength_2"}, {"troop_name_key", "unit.peasant.name"}}))});
    // The requests of a batch run in their order: the upgrade of the peasants, refused just above,
    // passes because the first entry has ended the dwarf's training.
    EXPECT_TRUE(replies[0].Has("success"));
    EXPECT_LT(replies[1]["success"]["money"]["Premium"].AsInt(), 1100);
    EXPECT_TRUE(replies[2].Has("success")) << WriteJson(replies[2]);
}

TEST_F(PurchasesTest, HeroesAreBoughtOnceUnlocked)
{
    const char* hero = R"({"name_key":"unit.fireadept.name","quantity":1})";
    EXPECT_EQ(Ask("heroes/buy", hero), 400) << "the client has him already: it is to load everything anew";
    // The refusal above came with the crystals of a new player; 100 are enough, as the hero costs
    // 90.
    GiveMoney(0, 100);
    EXPECT_EQ(Ask("heroes/buy", R"({"name_key":"unit.bluemagician.name","quantity":1})"), 400) << "locked";
    const Value bought = m_player->Send("POST", "heroes/buy", ReadJson(hero).m_value)["success"];
    EXPECT_EQ(bought["money"]["Premium"].AsInt(), 10);
    EXPECT_EQ(Get("heroes")[2]["evolutions"][0]["name_key"].AsText(), "leadership_peasant_1");
    EXPECT_EQ(Ask("heroes/buy", hero), 400);

    // The shop's first lesson gives its hero for nothing, once.
    const char* lesson = R"({"data":"unit.priestess.name","step":"hero_shop_first_purchase"})";
    EXPECT_EQ(Ask("tutorial/update", lesson, "PUT"), 0);
    // The repetition is accepted without a second gift: two heroes at first, one bought and one
    // from the lesson make 4.
    EXPECT_EQ(Ask("tutorial/update", lesson, "PUT"), 0);
    EXPECT_EQ(Get("heroes").Size(), 4u);
    EXPECT_EQ(Money("Premium"), 10);
}

/// Whatever duration a changed client sends, it gets no troops for nothing.
TEST_F(PurchasesTest, TroopsHaveThePriceOfTheirTime)
{
    // Unlike a mine's rate, this one is the number of seconds for one troop.
    const int rate = Server::GameData::Level(m_game.m_camps["camp.peasant.name"], 2)["m_productionRate"].AsInt();
    const std::int64_t now = m_server->Clock().Now();
    struct Case
    {
        int m_missing, m_untilNext; ///< troops, and seconds until the next one, as the server knows them
        int m_asked, m_shown;       ///< troops, and seconds to pay for, as the client sends them
        int m_come;                 ///< troops that come; below 0: refused
        bool m_isPaid;
    };
    // The missing troops take m_untilNext plus one rate for each further one: 4 missing with 2
    // seconds to the next take 3 * rate + 2. A request that shows 3 * rate + 1 when 4 * rate are
    // left gets 3 troops, while one second for 2 troops is refused. Showing 5000 seconds still
    // costs fewer than 5 crystals.
    const Case cases[] = {{4, rate, 4, 4 * rate, 4, true}, {4, 2, 4, 3 * rate + 2, 4, true},
                          {1, rate, 1, 0, 0, false},                                            // no troop comes for nothing
                          {4, rate, 2, 1, -1, false},      {4, rate, 4, 3 * rate + 1, 3, true}, // asked for 4: one may have come meanwhile
                          {1, 2, 1, 0, 1, true},                                                // even the last seconds have a price
                          {4, rate, 4, 5000, 4, true}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(std::to_string(each.m_asked) + " for " + std::to_string(each.m_shown));
        Change(
            [&](Value& p_account)
            {
                const auto peasants = p_account["troops"][0].AsDictionary();
                peasants->Set("quantity", 12 - each.m_missing);
                peasants->Set("new_unit_at", now + each.m_untilNext);
                p_account["money"].AsDictionary()->Set("Premium", 20);
            });
        // Change has restarted the clock. Setting it back to now puts the next troop exactly
        // m_untilNext seconds ahead.
        m_server->Clock().Set(now);
        const std::string body = R"({"units":[{"quantity":)" + std::to_string(each.m_asked) +
                                 R"(,"unit_name_key":"unit.peasant.name"}],"refill_price":"1","refill_duration":")" +
                                 std::to_string(each.m_shown) + R"("})";
        EXPECT_EQ(Ask("army/refill", body.c_str()), each.m_come < 0 ? 400 : 0);
        EXPECT_EQ(Get("troops")[0]["quantity"].AsInt(), 12 - each.m_missing + std::max(each.m_come, 0));
        const int paid = 20 - Money("Premium");
        EXPECT_EQ(paid > 0, each.m_isPaid);
        EXPECT_LT(paid, 5) << "never for more than the time that is left";
    }
}

TEST_F(PurchasesTest, LostTroopsComeBackWithTimeOrForCrystals)
{
    const auto lose = [](Value& p_account) { p_account["troops"][0].AsDictionary()->Set("quantity", 2); };
    const Value& level = Server::GameData::Level(m_game.m_camps["camp.peasant.name"], 2);
    const int rate = level["m_productionRate"].AsInt();
    const int most = level["m_maxPopulation"].AsInt();
    Change(lose);
    EXPECT_EQ(Get("troops")[0]["quantity"].AsInt(), 2);
    // Three troops come in three times the rate, from 2 to 5; the 2 seconds more keep the check
    // clear of the edge.
    m_server->Clock().Move(3 * rate + 2);
    EXPECT_EQ(Get("troops")[0]["quantity"].AsInt(), 5);
    m_server->Clock().Move(100 * rate);
    EXPECT_EQ(Get("troops")[0]["quantity"].AsInt(), most);

    Change(lose);
    EXPECT_EQ(
        Ask("army/refill", R"({"units":[{"quantity":8,"unit_name_key":"unit.peasant.name"}],"refill_duration":"10","refill_price":"1"})"),
        400)
        << "the client has them already: it is to load everything anew";
    // The full time for 8 troops is accepted where 10 seconds were not, and 2 + 8 make 10.
    const std::string duration = std::to_string(8 * rate);
    EXPECT_EQ(Ask("army/refill", (R"({"units":[{"quantity":8,"unit_name_key":"unit.peasant.name"}],"refill_duration":")" + duration +
                                  R"(","refill_price":"1"})")
                                     .c_str()),
              0);
    EXPECT_EQ(Get("troops")[0]["quantity"].AsInt(), 10);
    EXPECT_LT(Money("Premium"), 20);
}
