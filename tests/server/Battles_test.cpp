// The server's rules for battles, outposts, plans and missions.
#include "server/GameData.h"
#include "server/ServerFixture.h"
#include "server/rules/Progress.h"

#include <functional>
#include <gmock/gmock.h>
#include <set>

namespace
{
// Plays the server as its clients do, with requests from one or more players, and compares money,
// trophies, maps, plans and logs before and after. A battle takes two steps: Begin starts it, and
// its answer holds the game_id with which Report hands in the points. A state that no request
// could bring about quickly is written into the stored account with ChangeAccount, after which a
// new Player with the old token carries on. Waiting is done by moving the server's clock.
class BattlesTest : public ServerFixture
{
protected:
    // The base class and m_player are ready before this body runs, so each test starts with an
    // account for Anna.
    BattlesTest() { m_player.Create("Anna"); }

    // Drops everything but the success part. Tests that want the code of a refusal must use the
    // whole answer of Begin or Send instead.
    Value Get(const char* p_path) { return m_player.Send("GET", p_path)["success"]; }
    // Asks the server anew at each call, so a test has to keep the earlier amount itself before
    // the step it measures.
    int Gold() { return Get("user/money-get")["money"]["Freemium1"].AsInt(); }
    /// Reports the battle's result. Returns the code of the refusal, 0 without one.
    int Report(const std::string& p_kind, const Value& p_start, int p_points)
    {
        // The game_id is looked up directly in p_start, so callers pass the success part of
        // Begin's answer, not the whole answer.
        const Value report = Value::Of({{"game_id", p_start["game_id"]}, {"control_points_secured", p_points}});
        return m_player.Send("POST", p_kind + "/battle-result", report)["code"].AsInt();
    }
    // Returns the whole answer, so that callers can read either "success" or "code". The key
    // depends on the kind of battle: raids on robbers take a stage_name_key, raids on players and
    // challenges a battle_plan_id, conquests an outpost_name_key.
    Value Begin(const std::string& p_kind, const char* p_key, const Value& p_target)
    {
        return m_player.Send("POST", p_kind + "/start-battle", Value::Of({{p_key, p_target}}));
    }
    // Shows the league as p_player sees it: fields such as controlled_by_me and attacked_by differ
    // with the one who asks. An outpost that the league doesn't list gives an empty Value.
    Value Outpost(Player& p_player, const char* p_name)
    {
        for (const Value& outpost : p_player.Send("GET", "league/get")["success"]["league"]["outposts"].Items())
            if (outpost["name_key"].AsText() == p_name)
                return outpost;
        return {};
    }
    /// The robbers' stages, or the players' names, in one of the map's lists of raids.
    static std::vector<std::string> Names(const Value& p_map, const char* p_list)
    {
        std::vector<std::string> names;
        // Each place is asked whether it has a stage_name_key, so one helper serves both lists.
        // Order and duplicates are kept, which the tests use when they compare whole lists or
        // count a name.
        for (const Value& place : p_map[p_list].Items())
            names.push_back((place.Has("stage_name_key") ? place["stage_name_key"] : place["player_name"]).AsText());
        return names;
    }
    Value Map() { return Get("world-map/get")["world_map"]; }
    // Lets newcomers onto the map and answers with them alone. The whole map comes from Map, which
    // is why tests often call one after the other.
    Value Refresh() { return m_player.Send("POST", "world-map/refresh")["success"]; }

    // Has no account yet at this point; the constructor's body creates it.
    Player m_player = NewPlayer();
    // The tests take expected numbers from the same tables where they can, so that they survive a
    // change of balance. The path is relative: the tests need a working directory that contains
    // assets/data.
    const Server::GameData m_game{"assets/data"};
};

TEST_F(BattlesTest, ARaidPaysByWhatIsHeldAtTheEnd)
{
    const Value poachers = Map()["pve_locations"][0];
    // The tax belongs in the sum because the gold is read before the battle starts: the start
    // takes the tax and the report adds the reward.
    const int paid = poachers["battle_reward"]["victory"]["Freemium1"].AsInt() - poachers["battle_tax"]["Freemium1"].AsInt();
    const int gold = Gold();
    const Value first = Begin("raid-pve", "stage_name_key", "raid.poachers")["success"];
    EXPECT_TRUE(first.Has("upload_url"));
    // The refused report must not use up the battle, since the right kind of report is accepted
    // for the same game_id below.
    EXPECT_EQ(Report("raid-pvp", first, 2), 409) << "another kind of battle";
    // The second round repeats the same report. It has to be accepted again, but the gold stays at
    // the amount of the first round, so a repeated report never pays twice.
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_EQ(Report("raid-pve", first, 2), 0);
        EXPECT_EQ(Gold(), gold + paid) << "two of three points";
    }
    // The mill is a stage, but not one of the robbers on this map, and only those can be raided.
    EXPECT_EQ(Begin("raid-pve", "stage_name_key", "stage.mill")["code"].AsInt(), 417);
}

TEST_F(BattlesTest, TheLootOfRobbersGrowsWithThePlayer)
{
    // The second place of the list, which a new account has for raid.smugglers.
    const auto loot = [](const Value& p_map) { return p_map["pve_locations"][1]["battle_reward"]["victory"]["Freemium1"].AsInt(); };
    EXPECT_EQ(loot(Map()), 900) << "a quarter of an hour of the first mine";
    // The token alone leads back to Anna's account: the second Player below never calls Create.
    const std::string token = m_player.m_token;
    // The copied Value still refers to the account's own dictionary. Otherwise the new index would
    // vanish with the copy.
    ChangeAccount([](Value& p_account) { Value(p_account["world_map"]).Set("current_campaign_stage_index", 19); });
    Player again = NewPlayer();
    again.m_token = token;
    EXPECT_EQ(loot(again.Send("GET", "world-map/get")["success"]["world_map"]), 5500) << "also that of those who were there already";
}

TEST_F(BattlesTest, CrystalsPayForWhatIsMissingOfTheTax)
{
    const std::string token = m_player.m_token;
    // Leaves less gold than the tax, so that the raid can't be paid with gold alone.
    ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Freemium1", 5); });
    Player again = NewPlayer();
    again.m_token = token;
    Value target = Value::Of({{"stage_name_key", "raid.poachers"}});
    // Holds target by reference, so the second call also sends the flag that is set in between.
    // Each request gets a copy of its own.
    const auto start = [&] { return again.Send("POST", "raid-pve/start-battle", target.Copy())["code"].AsInt(); };
    // Without the player's consent the server doesn't touch the crystals but refuses.
    EXPECT_EQ(start(), 402);
    target.Set("complete_with_premium", true);
    EXPECT_EQ(start(), 0);
    const Value money = again.Send("GET", "user/money-get")["success"]["money"];
    // The five pieces of gold are spent first and crystals cover only the rest, so no gold
    // remains.
    EXPECT_EQ(money["Freemium1"].AsInt(), 0);
    EXPECT_EQ(money["Premium"].AsInt(), 19);
}

TEST_F(BattlesTest, BeatenRobbersLeaveAndOthersComeOneAtATime)
{
    const std::vector<std::string> both = {"raid.poachers", "raid.smugglers"};
    ASSERT_EQ(Names(Map(), "pve_locations"), both);
    // No points means the robbers have won. They must stay on the map, in the same order.
    ASSERT_EQ(Report("raid-pve", Begin("raid-pve", "stage_name_key", both[0])["success"], 0), 0);
    EXPECT_EQ(Names(Map(), "pve_locations"), both) << "they have won";
    // Reports 3 points against the poachers and 4 against the smugglers, which beats both.
    for (const std::string& robbers : both)
        ASSERT_EQ(Report("raid-pve", Begin("raid-pve", "stage_name_key", robbers)["success"], 4 - (robbers == both[0] ? 1 : 0)), 0);
    EXPECT_EQ(Map()["pve_locations"].Size(), 0u);
    // No time has passed since the victories, so a refresh brings no replacement yet.
    EXPECT_EQ(Refresh()["pve_locations"].Size(), 0u);
    // Every 1200 seconds bring one newcomer. In the first round the map grows to one place, in the
    // second to two.
    for (std::size_t count = 1; count <= 2; ++count)
    {
        m_server->Clock().Move(1200);
        EXPECT_EQ(Refresh()["pve_locations"].Size(), 1u);
        // A refresh tells of each newcomer once, while the map read in the next line still lists
        // him.
        EXPECT_EQ(Refresh()["pve_locations"].Size(), 0u) << "the client has it";
        EXPECT_EQ(Map()["pve_locations"].Size(), count);
    }
}

TEST_F(BattlesTest, NeighboursDefendThemselvesWithTrainedUnits)
{
    const Value places = Map()["pvp_locations"];
    ASSERT_EQ(places.Size(), 3u);
    const Value begun = Begin("raid-pvp", "battle_plan_id", places[0]["battle_plan_id"])["success"];
    EXPECT_EQ(begun["owner"], places[0]["player_name"]);
    const Value plan = begun["battle_plan"];
    // The modifiers are kept by the name of the unit, as a list for each. The first unit of each
    // squad must have PW_1 in front.
    for (const Value& squad : plan["squads"].Items())
        EXPECT_EQ(plan["modifiers"][squad["units"][0]["name_key"].AsText()][0].AsText(), "PW_1");
    // The start alone uses up the place, without any report: the second attempt fails and only two
    // of three places are left. Other tests rely on this to make room on the map.
    EXPECT_EQ(Begin("raid-pvp", "battle_plan_id", places[0]["battle_plan_id"])["code"].AsInt(), 417) << "once";
    EXPECT_EQ(Map()["pvp_locations"].Size(), 2u);
}

TEST_F(BattlesTest, AnotherPlayerIsRaidedAndFindsItInHisLog)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    Player carl = NewPlayer();
    carl.Create("Carl");
    const auto gold = [&] { return bert.Send("GET", "user/money-get")["success"]["money"]["Freemium1"].AsInt(); };
    ASSERT_EQ(gold(), 850);
    // The map is read anew in each round, because a started raid removes its place and another one
    // moves to the front.
    for (int i = 0; i < 3; ++i) // makes room: Anna's map was full before Bert came
        Begin("raid-pvp", "battle_plan_id", Map()["pvp_locations"][0]["battle_plan_id"]);
    m_server->Clock().Move(1200);
    const Value place = Refresh()["pvp_locations"][0];
    ASSERT_EQ(place["player_name"].AsText(), "Bert") << "players come before neighbours";
    // The place was put on the map under the old name. After a refresh it must show the new one,
    // so the name may not be frozen there.
    bert.Send("PUT", "user/update", Value::Of({{"nick", "Bertram"}}));
    Refresh();
    EXPECT_EQ(Map()["pvp_locations"][0]["player_name"].AsText(), "Bertram");
    const auto carlsTargets = [&] { return Names(carl.Send("GET", "world-map/get")["success"]["world_map"], "pvp_locations"); };
    EXPECT_THAT(carlsTargets(), testing::Contains("Bertram"));

    const Value begun = Begin("raid-pvp", "battle_plan_id", place["battle_plan_id"])["success"];
    EXPECT_EQ(begun["battle_plan"]["modifiers"]["unit.peasant.name"][0].AsText(), "PW_1");
    // The upload_url is a full address, but the client's Put wants only the path, so the server's
    // own address is cut off the front.
    const std::string path = begun["upload_url"].AsText().substr(m_server->Address().size());
    EXPECT_EQ(m_player.m_http.Put(path, "the battle", "")->status, 200);
    ASSERT_EQ(Report("raid-pvp", begun, 3), 0);

    const Value replay = bert.Send("GET", "replays/get")["success"]["replays"][0];
    EXPECT_EQ(replay["active_user"].AsText(), "Anna");
    EXPECT_FALSE(replay["passive_user_is_victorious"].AsBool(true));
    // Bert has 850, of which a tenth is 85, so 765 remain below.
    EXPECT_EQ(replay["passive_user_loot"]["Freemium1"].AsInt(), 85) << "a tenth of what he has";
    // This has to come before gold(): the session still shows the old amount, and the request for
    // the money is what brings the loss to Bert's game.
    EXPECT_EQ(bert.Send("GET", "session/get")["success"]["money"]["Freemium1"].AsInt(), 850) << "his game doesn't know yet";
    EXPECT_EQ(gold(), 765);
    // Asked a second time to show that the loss is taken only once.
    EXPECT_EQ(gold(), 765);
    EXPECT_EQ(Get("replays/get")["replays"].Size(), 0u) << "Anna suffered nothing";

    // One minute short of the four hours. The clock keeps running during the test, so the exact
    // end would be a matter of luck.
    m_server->Clock().Move(4 * 3600 - 60);
    EXPECT_THAT(carlsTargets(), testing::Not(testing::Contains("Bertram"))) << "he is protected for four hours";
}

TEST_F(BattlesTest, TheLogListsAttacksByANamesakeButNotThePlayersOwn)
{
    Player namesake = NewPlayer();
    // Two accounts with the same name: the log has to tell them apart by the id of the attacker.
    namesake.Create("Anna");
    const Value plan = Get("user-zerkavons/get")["battle_plans"][0]["id"];
    const Value begun = namesake.Send("POST", "challenge/start-battle", Value::Of({{"battle_plan_id", plan}}))["success"];
    const std::string path = begun["upload_url"].AsText().substr(m_server->Address().size());
    ASSERT_EQ(namesake.m_http.Put(path, "the battle", "")->status, 200);
    const Value report = Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", 0}});
    ASSERT_TRUE(namesake.Send("POST", "challenge/battle-result", report).Has("success"));
    // Even an attack that won no point is listed, and the equal name doesn't make it Anna's own.
    EXPECT_EQ(Get("replays/get")["replays"].Size(), 1u);

    const std::string token = m_player.m_token;
    // Makes the record look like one from before the id was stored. Then only the name is left to
    // compare, so the namesake's attack counts as Anna's own and is hidden.
    ChangeAccount([](Value& p_account) { p_account["replays"][0].AsDictionary()->Remove("active_user_id"); });
    Player again = NewPlayer();
    again.m_token = token;
    EXPECT_EQ(again.Send("GET", "replays/get")["success"]["replays"].Size(), 0u) << "older accounts list own attacks, with only the name";
}

TEST_F(BattlesTest, ChallengesPushNoRaidOutOfTheLog)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    const Value plan = Value::Of({{"battle_plan_id", Get("user-zerkavons/get")["battle_plans"][0]["id"]}});
    // Fights a whole battle against Anna's plan: start, upload of the recording, report of a full
    // victory. Returns whether the report was accepted.
    const auto attack = [&](const std::string& p_kind)
    {
        const Value begun = bert.Send("POST", p_kind + "/start-battle", plan.Copy())["success"];
        bert.m_http.Put(begun["upload_url"].AsText().substr(m_server->Address().size()), "the battle", "");
        const Value report = Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", 3}});
        return bert.Send("POST", p_kind + "/battle-result", report).Has("success");
    };
    // The raid comes first, so it is the oldest record and would be the first to go if all kinds
    // shared one limit.
    ASSERT_TRUE(attack("raid-pvp"));
    // One more than the 30 challenges that the log keeps. Of 32 records only the oldest challenge
    // drops out, which leaves 31.
    for (int i = 0; i < 31; ++i)
        ASSERT_TRUE(attack("challenge"));
    const Value replays = Get("replays/get")["replays"];
    ASSERT_EQ(replays.Size(), 31u) << "the raid and the newest 30 challenges";
    // The newest record comes first, so the raid is found at the very end.
    EXPECT_EQ(replays[30]["game_type"].AsText(), "raid:pvp");
}

TEST_F(BattlesTest, ARaidMovesTheTrophiesOfTheAttackedPlayerAsHisLogTells)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    Begin("raid-pvp", "battle_plan_id", Map()["pvp_locations"][0]["battle_plan_id"]); // makes room for Bert
    // Each pair holds the points of the attacker and the trophies Bert has afterwards. A defence
    // that holds brings him 10 and a defeat costs him 10, but never below zero: 10, 20, 10, 0, 0.
    for (const auto& [points, trophies] : {std::pair(0, 10), std::pair(0, 20), std::pair(3, 10), std::pair(3, 0), std::pair(3, 0)})
    {
        // Far longer than the four hours of protection after a raid, so Bert can come onto the map
        // again.
        m_server->Clock().Move(100'000);
        const Value place = Refresh()["pvp_locations"][0];
        ASSERT_EQ(place["player_name"].AsText(), "Bert");
        ASSERT_EQ(Report("raid-pvp", Begin("raid-pvp", "battle_plan_id", place["battle_plan_id"])["success"], points), 0);
        // The fallback of -1 keeps a missing number from passing as the expected 0.
        EXPECT_EQ(bert.Send("GET", "user/trophies")["success"]["trophies"].AsInt(-1), trophies);
    }
}

TEST_F(BattlesTest, AttackersMeetARandomPlanThatHasSquads)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    const Value squads = bert.Send("GET", "user-zerkavons/get")["success"]["battle_plans"][0]["squads"];
    // Gives Bert three plans for each of two maps. The plan with index 1 has no squads on either
    // map, so attackers may meet only 0 and 2.
    for (const char* map : {"MapMeadow", "MapFord"})
        for (const int index : {0, 1, 2})
            if (index > 0 || map != std::string("MapMeadow")) // Bert has the first one already
                bert.Send("POST", "user-zerkavons/new",
                          Value::Of({{"outpost_name_key", map}, {"index", index}, {"squads", index == 1 ? Value::NewList() : squads}}));

    // It is practically impossible that thirty draws all choose the same plan.
    constexpr int kTries = 30;
    Begin("raid-pvp", "battle_plan_id", Map()["pvp_locations"][0]["battle_plan_id"]); // makes room for Bert
    // Sets are sorted, so the order in which the plans are drawn doesn't matter to the comparisons
    // below.
    std::set<int> raided, conquered;
    // Stops as soon as two different plans were met. The limit only ends the loop if the draw
    // never changes.
    for (int i = 0; i < kTries && raided.size() < 2; ++i)
    {
        m_server->Clock().Move(100'000);
        Refresh();
        const std::vector<std::string> names = Names(Map(), "pvp_locations");
        // Three plans for the home and three for the ford must still make only one place on the
        // map.
        ASSERT_EQ(std::ranges::count(names, "Bert"), 1) << "once, whichever plan it is";
        const Value begun = Begin("raid-pvp", "battle_plan_id", Map()["pvp_locations"][0]["battle_plan_id"])["success"];
        // The plans for the ford have squads too, but raiders aren't sent there while the home is
        // defended.
        EXPECT_EQ(begun["battle_plan"]["outpost_name_key"].AsText(), "MapMeadow");
        raided.insert(begun["battle_plan"]["index"].AsInt());
        ASSERT_EQ(Report("raid-pvp", begun, 3), 0);
    }
    EXPECT_THAT(raided, testing::ElementsAre(0, 2));

    // Bert has to own the ford before his plans for it can defend it against a conquest.
    const Value taken = bert.Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}))["success"];
    bert.Send("POST", "conquest-pve/battle-result", Value::Of({{"game_id", taken["game_id"]}, {"control_points_secured", 3}}));
    // Lets the protection of the newly conquered outpost run out.
    m_server->Clock().Move(100'000);
    for (int i = 0; i < kTries && conquered.size() < 2; ++i)
    {
        // None of these battles is reported. A player's own unfinished attack on an outpost must
        // not keep her from starting another.
        const Value begun = Begin("conquest-pvp", "outpost_name_key", "MapFord")["success"];
        ASSERT_FALSE(begun.IsNone());
        conquered.insert(begun["battle_plan"]["index"].AsInt());
    }
    EXPECT_THAT(conquered, testing::ElementsAre(0, 2));
}

TEST_F(BattlesTest, RaidersComeToTheHomeAsLongAsItHasSquads)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    const Value first = bert.Send("GET", "user-zerkavons/get")["success"]["battle_plans"][0];
    // Makes a plan with the squads of Bert's first plan and returns the id under which the server
    // stored it.
    const auto plan = [&](const char* p_map, int p_index)
    {
        const Value made = Value::Of({{"outpost_name_key", p_map}, {"index", p_index}, {"squads", first["squads"]}});
        return bert.Send("POST", "user-zerkavons/new", made)["success"]["battle_plan_id"];
    };
    const Value ford = plan("MapFord", 0), home = plan("MapMeadow", 1);
    // Without the original plan, the new one with index 1 is the only plan left for the home.
    ASSERT_TRUE(bert.Send("DELETE", "user-zerkavons/delete", Value::Of({{"id", first["id"]}})).Has("success"));

    Begin("raid-pvp", "battle_plan_id", Map()["pvp_locations"][0]["battle_plan_id"]); // makes room for Bert
    // The home has squads, then none, then squads again. Raiders must be sent to the home, to the
    // ford and back to the home.
    for (const auto& [squads, raided] : {std::pair(first["squads"], home), {Value::NewList(), ford}, {first["squads"], home}})
    {
        const Value change = Value::Of({{"id", home}, {"outpost_name_key", "MapMeadow"}, {"index", 0}, {"squads", squads}});
        ASSERT_TRUE(bert.Send("PUT", "user-zerkavons/update", change).Has("success"));
        // The order matters: this refresh drops the place that names the wrong plan, then time
        // passes, and the next refresh brings Bert back with the right one.
        Refresh(); // removes a raid on the wrong place
        m_server->Clock().Move(100'000);
        Refresh();
        // Searches by name, because Bert's position in the list is of no interest here.
        EXPECT_EQ(Server::FindRecord(Map()["pvp_locations"], "player_name", "Bert")["battle_plan_id"], raided)
            << squads.Size() << " squads";
    }
}

TEST_F(BattlesTest, TheArmyStaysAtAConqueredOutpostThatNoPlanDefends)
{
    const Value squad = Get("army/get")["army"]["squads"][0];
    // Fills the army with six equal squads. Five of them are expected at the outpost later.
    ASSERT_TRUE(m_player.Send("PUT", "army/update", Value::Of({{"squads", Value::List(6, squad)}})).Has("success"));
    struct Case
    {
        const char* m_kind;
        const char* m_outpost;
        std::optional<Value::List> m_planned; ///< the squads of the player's plan; none without a plan
        std::size_t m_defenders;
    };
    // A missing plan and a plan without squads are treated alike: the army's squads move in. The
    // third case has a planned squad, which must stay as it is instead of being replaced by five.
    for (const auto& [kind, outpost, planned, defenders] :
         {Case{"conquest-pve", "MapFord", std::nullopt, 5}, // one place stays free
          Case{"conquest-pve", "MapMarsh", Value::List(), 5}, Case{"conquest-pvp", "MapQuarry", Value::List{squad}, 1}})
    {
        // An empty list still creates a plan. Only nullopt leaves the outpost without one.
        if (planned)
            m_player.Send("POST", "user-zerkavons/new", Value::Of({{"outpost_name_key", outpost}, {"index", 0}, {"squads", *planned}}));
        const Value begun = Begin(kind, "outpost_name_key", outpost)["success"];
        // The maps differ in their number of points, so the table gives the number for a complete
        // victory.
        ASSERT_EQ(Report(kind, begun, m_game.m_capturePoints[outpost].AsInt()), 0);
        const Value plan = Server::FindRecord(Get("user-zerkavons/get")["battle_plans"], "outpost_name_key", outpost);
        EXPECT_EQ(plan["squads"].Size(), defenders) << outpost;
    }
}

TEST_F(BattlesTest, AConquestPaysWhatTheLeaguesTablePromises)
{
    // The rewards are sorted by the kind of battle and then by the league, so the player's own
    // league is asked for first.
    const Value table = Get("content-revision/conquest-reward")["conquest:pve"][Get("league/get")["league"]["name_key"].AsText()];
    const int promised = table["perfect_victory"]["Freemium1"].AsInt();
    ASSERT_GT(promised, 0);
    const Value begun = m_player.Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}))["success"];
    // Read after the start, when the tax is already paid, so the difference is the reward alone.
    const int gold = Gold();
    EXPECT_EQ(Report("conquest-pve", begun, 3), 0);
    EXPECT_EQ(Gold(), gold + promised);
}

TEST_F(BattlesTest, ABetterResultNeverPaysLessAndALostBattleNeverAsMuchAsAWonOne)
{
    struct Kind
    {
        const char* m_path;
        const char* m_key;
        // A function, because the id of a neighbour's plan is only known once the new player has a
        // map.
        std::function<Value(const Value& p_map)> m_target;
        std::string m_map; ///< empty: the map of the defender's plan
    };
    const Kind kinds[] = {
        {"campaign", "stage_index", [](const Value&) { return Value(2); }, m_game.m_campaign[2]["m_map"].AsText()},
        {"raid-pve", "stage_name_key", [](const Value&) { return Value("raid.smugglers"); },
         m_game.m_opponents["raid.smugglers"]["m_map"].AsText()},
        {"raid-pvp", "battle_plan_id", [](const Value& p_map) { return p_map["pvp_locations"][0]["battle_plan_id"]; }, ""},
        {"conquest-pve", "outpost_name_key", [](const Value&) { return Value("MapFord"); }, "MapFord"},
        {"conquest-pvp", "outpost_name_key", [](const Value&) { return Value("MapQuarry"); }, "MapQuarry"}};
    // Fights one battle with a new account on an empty server and returns gold, mission points and
    // trophies, in this order. Results for different points are comparable only because nothing
    // carries over from one fight to the next.
    const auto fight = [&](const Kind& p_kind, int p_points, int& p_total)
    {
        // The server has to be gone before its accounts are deleted, so that no running server
        // still holds or writes them. Anna's account from the constructor is lost with them, hence
        // the separate player.
        m_server.reset();
        std::filesystem::remove(m_folder / "accounts.json");
        Restart();
        Player player = NewPlayer();
        player.Create("Anna");
        const Value target = p_kind.m_target(player.Send("GET", "world-map/get")["success"]["world_map"]);
        const Value begun =
            player.Send("POST", std::string(p_kind.m_path) + "/start-battle", Value::Of({{p_kind.m_key, target}}))["success"];
        const std::string map = p_kind.m_map.empty() ? begun["battle_plan"]["outpost_name_key"].AsText() : p_kind.m_map;
        // Hands the number of points on the map back to the caller, whose loop doesn't know it
        // before the first fight.
        p_total = m_game.m_capturePoints[map].AsInt();
        const Value report = Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", p_points}});
        EXPECT_EQ(player.Send("POST", std::string(p_kind.m_path) + "/battle-result", report)["code"].AsInt(), 0);
        const Value money = player.Send("GET", "user/money-get")["success"]["money"];
        EXPECT_EQ(money["Freemium2"].AsInt() + money["Freemium3"].AsInt(), 0) << "nobody has a place for wood and stone yet";
        return std::vector<int>{money["Freemium1"].AsInt(),
                                player.Send("GET", "mission/status")["success"]["mission"]["mission_points"].AsInt(),
                                player.Send("GET", "user/trophies")["success"]["trophies"].AsInt()};
    };
    for (const Kind& kind : kinds)
    {
        std::vector<int> before;
        // Only a start value that lets the loop begin. The first fight replaces it with the map's
        // real number.
        int total = 1;
        for (int points = 0; points <= total; ++points)
        {
            const std::vector<int> now = fight(kind, points, total);
            // True just at the step to more than half of the points. With three points that is 2,
            // as 4 > 3 but 2 <= 3. With four it is 3, because exactly half is no victory.
            const bool isFirstVictory = points * 2 > total && (points - 1) * 2 <= total;
            // Compares nothing in the first round, when there is no earlier result.
            for (std::size_t i = 0; i < before.size(); ++i)
                EXPECT_GE(now[i], before[i]) << kind.m_path << ", " << points << " of " << total;
            // Equal pay is allowed between neighbouring results, but the gold of the first victory
            // must exceed that of the best defeat.
            if (isFirstVictory)
                EXPECT_GT(now[0], before[0]) << kind.m_path << ", " << points << " of " << total;
            before = now;
        }
    }
}

TEST_F(BattlesTest, EveryLeaguePaysEachVictoryOverAnOutpost)
{
    const Value table = Get("content-revision/conquest-reward");
    for (const auto& [kind, leagues] : table.Members())
        for (const auto& [league, rewards] : leagues.Members())
            for (const auto& [worse, better] :
                 {std::pair("defeat", "victory"), {"victory", "good_victory"}, {"good_victory", "perfect_victory"}})
                for (const char* const what : {"Freemium1", "Freemium2", "league_points"})
                    EXPECT_GT(rewards[better][what].AsInt(), rewards[worse][what].AsInt()) << kind << ", " << league << ", " << better;
}

TEST_F(BattlesTest, AConqueredOutpostIsThePlayers)
{
    const Value meadow = Outpost(m_player, "MapMeadow");
    EXPECT_TRUE(meadow["controlled_by_me"].AsBool() && meadow["permanent"].AsBool());
    // The home belongs to its player for good, so she can't conquer it.
    EXPECT_EQ(Begin("conquest-pve", "outpost_name_key", "MapMeadow")["code"].AsInt(), 417);
    ASSERT_TRUE(Outpost(m_player, "MapFord")["user_nick"].IsNone());

    const int gold = Gold();
    const Value begun = Begin("conquest-pve", "outpost_name_key", "MapFord")["success"];
    EXPECT_EQ(begun["pve_plan_name_key"].AsText(), "conquest.ford");
    ASSERT_EQ(Report("conquest-pve", begun, 3), 0);
    // Here the gold was read before the start, so the tax of 50 counts as well as the reward of
    // 300.
    EXPECT_EQ(Gold(), gold - 50 + 300);
    EXPECT_TRUE(Outpost(m_player, "MapFord")["controlled_by_me"].AsBool());

    // The game fills this plan from the army that has won.
    const Value plan = Get("user-zerkavons/get")["battle_plans"][1];
    EXPECT_EQ(plan["outpost_name_key"].AsText(), "MapFord");
    EXPECT_FALSE(plan["id"].AsText().empty());
}

TEST_F(BattlesTest, NeighboursHoldOutpostsInEveryLeagueAndDefendThem)
{
    const std::string token = m_player.m_token;
    // The league is written into the account, and both outposts must have a defender with at least
    // two squads in each of the three.
    for (const char* league : {"wood", "bronze", "imperial"})
    {
        ChangeAccount([&](Value& p_account) { p_account.Set("league", league); });
        Player player = NewPlayer();
        player.m_token = token;
        for (const char* name : {"MapQuarry", "MapPass"})
        {
            const Value plan =
                player.Send("POST", "conquest-pvp/start-battle", Value::Of({{"outpost_name_key", name}}))["success"]["battle_plan"];
            EXPECT_EQ(plan["outpost_name_key"].AsText(), name) << league;
            EXPECT_GE(plan["squads"].Size(), 2u) << league << " " << name;
        }
    }
}

TEST_F(BattlesTest, AnOutpostHasOneOwnerInALeague)
{
    Player bert = NewPlayer();
    bert.Create("Bert");
    // Both helpers take the player as an argument, because Anna and Bert attack the same outpost
    // in turn.
    const auto begin = [](Player& p_player, const char* p_kind) {
        return p_player.Send("POST", p_kind, Value::Of({{"outpost_name_key", "MapFord"}}));
    };
    const auto end = [](Player& p_player, const char* p_kind, const Value& p_begun, int p_points) {
        return p_player.Send("POST", p_kind, Value::Of({{"game_id", p_begun["success"]["game_id"]}, {"control_points_secured", p_points}}));
    };

    const Value first = begin(m_player, "conquest-pve/start-battle");
    EXPECT_EQ(Outpost(bert, "MapFord")["attacked_by"].AsText(), "Anna");
    EXPECT_TRUE(Outpost(m_player, "MapFord")["attacked_by"].IsNone()) << "she knows";
    // While Anna's battle is unfinished, nobody else may start one for the same outpost.
    EXPECT_EQ(begin(bert, "conquest-pve/start-battle")["code"].AsInt(), 417);
    end(m_player, "conquest-pve/battle-result", first, 3);
    EXPECT_EQ(Outpost(bert, "MapFord")["user_nick"].AsText(), "Anna");
    EXPECT_EQ(begin(bert, "conquest-pvp/start-battle")["code"].AsInt(), 417) << "protected";

    // Eight hours end the protection that the conquest gave the outpost.
    m_server->Clock().Move(8 * 3600);
    const Value beaten = begin(bert, "conquest-pvp/start-battle");
    EXPECT_EQ(beaten["success"]["battle_plan"]["outpost_name_key"].AsText(), "MapFord");
    // One of three points is a defeat: the ford stays Anna's, and Bert has to wait before his next
    // attempt.
    end(bert, "conquest-pvp/battle-result", beaten, 1);
    EXPECT_GT(Outpost(bert, "MapFord")["cannot_attack_until"].AsLong(), m_server->Clock().Now());
    EXPECT_EQ(begin(bert, "conquest-pvp/start-battle")["code"].AsInt(), 417);
    // Half an hour is enough for that wait.
    m_server->Clock().Move(1800);
    end(bert, "conquest-pvp/battle-result", begin(bert, "conquest-pvp/start-battle"), 3);
    EXPECT_TRUE(Outpost(bert, "MapFord")["controlled_by_me"].AsBool());
    // With the outpost Anna has also lost its mine.
    EXPECT_EQ(m_player.Send("POST", "mines/league-harvest", Value::Of({{"outpost_name_key", "MapFord"}}))["code"].AsInt(), 417);
}

TEST_F(BattlesTest, AnOlderAccountFindsTheNewWorld)
{
    const std::string token = m_player.m_token;
    ChangeAccount(
        [](Value& p_account)
        {
            // These parts are removed to imitate an account stored before they existed. The server
            // has to fill them in by itself.
            for (const char* later : {"raids", "mission", "created_at"})
                p_account.AsDictionary()->Remove(later);
            p_account.Set("battle_plans", Value::NewList());
            // The home is missing here, yet it must be found as the player's own below.
            p_account.Set("outposts", Value::Of({{"MapFord", Value::Of({{"captured_at", 1}, {"last_harvest_at", 1}})}}));
        });
    Player again = NewPlayer();
    again.m_token = token;
    EXPECT_TRUE(Outpost(again, "MapMeadow")["controlled_by_me"].AsBool());
    EXPECT_TRUE(Outpost(again, "MapFord")["controlled_by_me"].AsBool()) << "conquered when outposts were not shared";
    // Requests that need the removed parts must succeed instead of failing on what isn't there.
    for (const char* request : {"mission/status", "news", "world-map/get", "replays/get"})
        EXPECT_TRUE(again.Send("GET", request).Has("success")) << request;
}

TEST_F(BattlesTest, OutpostsProduceForTheirOwner)
{
    const std::int64_t now = m_server->Clock().Now();
    // With a running clock, the mine would produce a little more between the requests and the
    // exact comparison would fail.
    m_server->Clock().Set(now);     // stops the server's clock
    Outpost(m_player, "MapMeadow"); // the mine starts
    const int gold = Gold();
    m_server->Clock().Set(now + 600);
    // The second harvest at the same moment succeeds too, but finds nothing more to collect.
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_TRUE(m_player.Send("POST", "mines/league-harvest", Value::Of({{"outpost_name_key", "MapMeadow"}})).Has("success"));
        const Value& level = Server::GameData::Level(m_game.m_mines["Freemium1"], 1);
        // The rate is for an hour and 600 seconds are a sixth of it: a rate of 3600 would give
        // 600. The mine's own storage limits the amount.
        EXPECT_EQ(Gold(), gold + std::min(level["m_productionRate"].AsInt() / 6, level["m_storageLocal"].AsInt()));
    }
}

TEST_F(BattlesTest, AMissionPaysOnceAndTheNextOneWaitsForTheDay)
{
    // Rounds down to the start of a day, 1799971200, and adds an hour. The clock stands still from
    // here on, so midnight can't come in the middle of the test.
    m_server->Clock().Set(1'800'000'000 / 86400 * 86400 + 3600);
    const auto mission = [&] { return Get("mission/status")["mission"]; };
    const auto choose = [&](int p_id) {
        return m_player.Send("POST", "mission/rewards", Value::Of({{"reward_id", p_id}}))["code"].AsInt();
    };
    const int goal = mission()["goal"].AsInt();
    // No reward can be chosen before the goal is reached.
    EXPECT_EQ(choose(2), 409);
    for (int i = 0; mission()["mission_points"].AsInt() < goal; ++i)
    {
        // Ends the test if the battles stop bringing points, which would otherwise loop forever.
        ASSERT_LT(i, 20);
        const Value begun = m_player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", 2}}))["success"];
        ASSERT_EQ(Report("campaign", begun, 3), 0);
    }
    // The points stop at the goal, even if the last battle was worth more than what was missing.
    EXPECT_EQ(mission()["mission_points"].AsInt(), goal);
    const auto crystals = [&] { return Get("user/money-get")["money"]["Premium"].AsInt(); };
    const int before = crystals();
    EXPECT_EQ(choose(2), 0);
    // The same choice again is refused, so the crystals below rise by 5 only once.
    EXPECT_EQ(choose(2), 409);
    EXPECT_EQ(crystals(), before + 5);
    // No start time means that the player is waiting for the next mission.
    EXPECT_TRUE(mission()["started_at"].IsNone());
    // The next mission comes at the following midnight: 1799971200 + 86400 = 1800057600.
    EXPECT_EQ(mission()["next_at"].AsLong(), m_server->Clock().Now() / 86400 * 86400 + 86400);
    m_server->Clock().Set(m_server->Clock().Now() + 86400);
    // A mission starts when it is first asked for, here an hour after midnight, and not at
    // midnight itself.
    EXPECT_EQ(mission()["started_at"].AsLong(), m_server->Clock().Now());
    EXPECT_EQ(mission()["mission_points"].AsInt(), 0);
}

TEST_F(BattlesTest, AMissionKeepsARewardThatTheStoragesHaveNoRoomFor)
{
    const std::string token = m_player.m_token;
    struct Case
    {
        int m_gold, m_code, m_pointsAfter;
    };
    // With a full storage the reward is refused and the points stay, so it can be chosen later.
    // With an empty one it is paid and the points are used up.
    for (const Case& each : {Case{1'000'000, 409, 10}, Case{0, 0, 0}})
    {
        ChangeAccount(
            [&](Value& p_account)
            {
                // Written anew for each case, because the successful case leaves a mission without
                // points.
                p_account.Set("mission", Value::Of({{"number", 0}, {"points", 10}, {"started_at", 1}, {"next_at", 1}}));
                p_account["money"].AsDictionary()->Set("Freemium1", each.m_gold);
            });
        Player again = NewPlayer();
        again.m_token = token;
        EXPECT_EQ(again.Send("POST", "mission/rewards", Value::Of({{"reward_id", 1}}))["code"].AsInt(), each.m_code) << each.m_gold;
        const Value mission = again.Send("GET", "mission/status")["success"]["mission"];
        EXPECT_EQ(mission["mission_points"].AsInt(), each.m_pointsAfter) << each.m_gold;
    }
}

TEST_F(BattlesTest, TheChestIsWorthAHalfHourOfThePlayersMine)
{
    const std::string token = m_player.m_token;
    for (const int stage : {2, 8, 15})
    {
        ChangeAccount([&](Value& p_account) { p_account["world_map"].AsDictionary()->Set("current_campaign_stage_index", stage); });
        Player again = NewPlayer();
        again.m_token = token;
        const Value offer = again.Send("GET", "mission/status")["success"]["mission"]["rewards"][0];
        // The campaign's table says which level of the mine belongs to the stage, so the offer
        // must grow with the player's progress.
        const Value& mine =
            Server::GameData::Level(m_game.m_mines["Freemium1"], m_game.m_campaign[static_cast<std::size_t>(stage)]["m_mineLevel"].AsInt());
        // The rate is for an hour, so half of it is the half hour.
        EXPECT_EQ(offer["reward_amount"].AsInt(), mine["m_productionRate"].AsInt() / 2) << stage;
    }
}

TEST_F(BattlesTest, AChallengeMeetsThePlanOfAFriendAndCostsNothing)
{
    Player friendly = NewPlayer();
    friendly.Create("Bert");
    Value plan = friendly.Send("GET", "user-zerkavons/get")["success"]["battle_plans"][0];
    // Turns the copy of Bert's first plan into one for another map. The server stores it under a
    // new id, though the copy still carries the old one.
    plan.Set("outpost_name_key", "MapFord");
    const Value id = friendly.Send("POST", "user-zerkavons/new", plan)["success"]["battle_plan_id"];
    const int gold = Gold();
    const Value begun = Begin("challenge", "battle_plan_id", id)["success"];
    EXPECT_EQ(begun["owner"].AsText(), "Bert");
    EXPECT_EQ(begun["battle_plan"]["outpost_name_key"].AsText(), "MapFord");
    EXPECT_EQ(Report("challenge", begun, 3), 0);
    EXPECT_EQ(Gold(), gold);
    // An id that no plan has must be refused with the same code as any other target that can't be
    // attacked.
    EXPECT_EQ(Begin("challenge", "battle_plan_id", "given up")["code"].AsInt(), 417)
        << "his game has nothing to say about it, least of all that the server is missing";

    // Needed because the copy still has the id of Bert's first plan, and the update would change
    // that one instead.
    plan.Set("id", id);
    plan.Set("squads", Value::NewList());
    ASSERT_TRUE(friendly.Send("PUT", "user-zerkavons/update", plan).Has("success"));
    EXPECT_EQ(Begin("challenge", "battle_plan_id", id)["code"].AsInt(), 417) << "he would fight nobody";
}

/// Only a changed game saves other plans.
TEST_F(BattlesTest, AttackersMeetEachOfTheOwnersHeroesOnce)
{
    // A hero can be named in the squad's own field or as a unit with quantity 0. The two arguments
    // cover both ways.
    const auto squad = [](const char* p_hero, const char* p_heroInUnits = "")
    {
        const Value units = Value::List{Value::Of({{"name_key", p_heroInUnits}, {"quantity", 0}}),
                                        Value::Of({{"name_key", "unit.peasant.name"}, {"quantity", 1}})};
        return Value::Of({{"hero", p_hero}, {"units", units}, {"data", "{}"}});
    };
    constexpr const char *kOwn = "unit.dwarf.name", *kOther = "unit.sculptor.name", *kForeign = "unit.jumper.name";
    // Only the second and the last squad may remain. The first and the fifth have a hero the owner
    // lacks, and the third and the fourth bring the dwarf again, whom the second has already used.
    const Value::List squads = {squad(kForeign), squad(kOwn),         squad(kOwn, kForeign), // games ignore the second hero
                                squad("", kOwn), squad("", kForeign), squad("", kOther)};
    Value plan = Value::Of({{"outpost_name_key", "MapFord"}, {"squads", squads}});
    const Value id = m_player.Send("POST", "user-zerkavons/new", plan.Copy())["success"]["battle_plan_id"];
    Player friendly = NewPlayer();
    friendly.Create("Bert");
    const Value begun = friendly.Send("POST", "challenge/start-battle", Value::Of({{"battle_plan_id", id}}))["success"];
    // Compared as text, so the squads that remain must come through unchanged, contents and order
    // included.
    EXPECT_EQ(WriteJson(begun["battle_plan"]["squads"]), WriteJson(Value::List{squads[1], squads[5]}));

    plan.Set("outpost_name_key", "MapCamp");
    EXPECT_EQ(m_player.Send("POST", "user-zerkavons/new", plan)["code"].AsInt(), 409) << "nobody can fight in a camp";
}

/// Without a limit, the games of attackers would have to draw any number of units.
TEST_F(BattlesTest, APlanHoldsNoMoreThanItsOwnersCampsDo)
{
    // The quantity is a Value rather than a number, so that a text can be sent as well.
    const auto squad = [](const char* p_unit, const Value& p_quantity) {
        return Value::Of({{"units", Value::List{Value::Of({{"name_key", p_unit}, {"quantity", p_quantity}})}}, {"data", "{}"}});
    };
    const auto plan = [](const Value::List& p_squads) { return Value::Of({{"squads", p_squads}, {"outpost_name_key", "MapFord"}}); };
    // The limit of the peasants' camp as it is now, and in the next line after one more level.
    const int most = Server::GameData::Level(m_game.m_camps["camp.peasant.name"], 2)["m_maxPopulation"].AsInt();
    const int later = Server::GameData::Level(m_game.m_camps["camp.peasant.name"], 3)["m_maxPopulation"].AsInt();
    // Two such squads just fit into the camp and a third is too much, which shows that the limit
    // counts across all squads of a plan.
    const Value peasants = squad("unit.peasant.name", most / 2);

    const Value good = plan({peasants, peasants, squad("unit.archer.name", 1)});
    const Value id = m_player.Send("POST", "user-zerkavons/new", good)["success"]["battle_plan_id"];
    ASSERT_TRUE(id.IsText());
    Value longPlan = plan({peasants});
    longPlan.Set("modifiers", std::string(100'000, 'x'));
    // Each plan breaks one rule: too many peasants in one squad or in three together, a quantity
    // as text, a horseman, the same hero twice, a seventh squad, and far too long modifiers.
    for (Value bad : {plan({squad("unit.peasant.name", most + 1)}), plan({peasants, peasants, peasants}),
                      plan({squad("unit.peasant.name", "9")}), plan({squad("unit.horseman.name", 1)}), plan({squad("unit.dwarf.name", 2)}),
                      plan(Value::List(7, squad("unit.peasant.name", 1))), longPlan})
    {
        EXPECT_EQ(m_player.Send("POST", "user-zerkavons/new", bad)["code"].AsInt(), 409) << "400 would restart the game";
        // With the id of the good plan, the same content is tried as an update, which must not be
        // a way around the limits.
        bad.Set("id", id);
        EXPECT_EQ(m_player.Send("PUT", "user-zerkavons/update", bad)["code"].AsInt(), 409);
    }

    // A plan from before this rule. Its owner's camp has grown.
    const std::string token = m_player.m_token;
    ChangeAccount(
        [&](Value& p_account)
        {
            // This time is long past, so the camp reaches its next level and the higher limit
            // applies.
            p_account["camps"][0].AsDictionary()->Set("next_level_at", 1);
            p_account["battle_plans"][1].AsDictionary()->Set("squads", Value::List(100, squad("unit.peasant.name", 1000)));
        });
    Player friendly = NewPlayer();
    friendly.Create("Bert");
    const Value squads =
        friendly.Send("POST", "challenge/start-battle", Value::Of({{"battle_plan_id", id}}))["success"]["battle_plan"]["squads"];
    // The stored plan is cut when it is handed to an attacker: six of the 100 squads remain. The
    // first takes all the room the camp has, and the next stays in the list with a quantity of 0.
    ASSERT_EQ(squads.Size(), 6u);
    EXPECT_EQ(squads[0]["units"][0]["quantity"].AsInt(), later);
    EXPECT_EQ(squads[1]["units"][0]["quantity"].AsInt(), 0);
}
} // namespace
