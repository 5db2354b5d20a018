/*
 * Feeds JSON replies to the functions of ParserWorldmap and checks what they leave in Session,
 * StagesContainer and the player. The fixture first sets up the content that the replies name by
 * key: two leagues, an outpost and its mine. A test passes its reply through Parse, which runs one
 * parser function and returns the success that it reports, and then reads the shared state. That
 * state lasts from one reply to the next, so the order of the replies within a test matters: later
 * ones must merge with, replace or leave alone what earlier ones have set. Outposts are also built
 * directly from an OutpostState, without a reply.
 */
#include "net/parser/ParserWorldmap.h"

#include "base/Mine.h"
#include "battle/flow/BattleReward.h"
#include "events/WorldmapEvents.h"
#include "session/SessionFixture.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/League.h"
#include "social/LeagueResult.h"
#include "social/WorldRankingResult.h"
#include "world/Outpost.h"
#include "world/PVEStage.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

// The replies must use the keys that the constructor sets up: "wood" and "iron" for leagues,
// "MapForest" for the outpost.
class ParserWorldmapTest : public SessionFixture
{
public:
    ParserWorldmapTest()
    {
        // During the tutorial an outpost can get the tutorial's reward instead of its own, so the
        // tests start after it.
        Player().SetTutoState(TutorialState::Done);
        // Only "iron" unlocks something, the feature "team". The season test relies on this when
        // it moves the player from "wood" to "iron".
        ContentRevisionSystem::m_leagueData.ParseData(
            ReadJson(R"({"last_update_at": 1, "data": [{"name_key": "wood", "min_trophies": 0}, {"name_key": "iron", "min_trophies": 100,
                        "stage_unlock_type": "feature", "stage_unlock": "team"}]})")
                .m_value,
            false);

        const auto mine = std::make_shared<MineEvolution>();
        mine->m_upgrade.m_level = 2;
        mine->m_storageLocal = 100;
        m_settings.m_minesData = {std::make_shared<MineData>()};
        m_settings.m_minesData[0]->m_evolutions = {mine};
        const auto outpost = std::make_shared<OutpostData>();
        outpost->m_mapNameKey = "MapForest";
        // The replies give no place for an outpost, only its key. The 3 that LocationIndex returns
        // later comes from here.
        outpost->m_location = 3;
        outpost->m_mineData = {{2, CurrencyType::Freemium1, "iron"}};
        m_settings.m_outposts = {outpost};
    }

    /// Whether the parser reports success; it must report once.
    static bool Parse(RequestParser p_parser, const std::string& p_reply)
    {
        // Answers are collected instead of overwritten, so that a callback that runs twice, or not
        // at all, shows in the count. Without an answer, at(0) throws and ends the test.
        std::vector<bool> answers;
        p_parser(ReadJson(p_reply).m_value, [&](const Value&, bool p_success) { answers.push_back(p_success); });
        EXPECT_EQ(answers.size(), 1u);
        return answers.at(0);
    }
    // p_more is put inside the braces after the last field, so it must be empty or begin with a
    // comma.
    static std::string OutpostJson(const std::string& p_more)
    {
        return R"({"name_key": "MapForest", "controlled_by_me": false, "user_nick": null, "attacked_by": null, "captured_at": null)" +
               p_more + "}";
    }
    // p_outposts is the inside of the array, without brackets, while p_leaderboard is a whole
    // array. The end of the league is sent as text and must be read as a number.
    static bool ParseLeague(const std::string& p_outposts, const std::string& p_leaderboard = "[]")
    {
        return Parse(&ParserWorldmap::league_get, R"({"league": {"name_key": "iron", "end_at": "1700000100", "channel_url": null,
            "battle_tax": {"Freemium1": 5}, "outposts": [)" +
                                                      p_outposts + R"(], "leaderboard": )" + p_leaderboard + "}}");
    }
    // A location of -1 stands for a stage without a slot of its own. Add the stages in the order
    // of p_ordering from 0, so that it agrees with their position in the campaign.
    std::shared_ptr<CampaignStage> AddStage(int p_ordering, int p_location)
    {
        auto stage = std::make_shared<CampaignStage>();
        stage->m_ordering = p_ordering;
        stage->m_locationIndex = p_location;
        m_settings.m_campaign.push_back(stage);
        return stage;
    }
};

TEST_F(ParserWorldmapTest, TheWorldMapReplacesTheRaids)
{
    // Only the first stage has a slot. Stage 2 must therefore look past stage 1, which has none
    // either, to find the 7.
    AddStage(0, 7);
    AddStage(1, -1);
    const auto current = AddStage(2, -1);
    const auto updates = Counter<WorldmapUpdateEvent>::Make();
    // One entry of each list is usable. The second raid has no name and the third is a number;
    // Bo's plan id is a number instead of a text, and Cy has no reward. Such entries are left out
    // without failing the whole reply.
    const char* const reply = R"({"world_map": {"current_campaign_stage_index": 2, "battle_reward": {"defeat": {"Freemium1": 3}},
        "battle_tax": {"Freemium2": 4}, "pve_locations": [{"stage_name_key": "ruins", "battle_reward": {}}, {"battle_reward": {}}, 3],
        "pvp_locations": [{"battle_plan_id": "p1", "player_name": "Ada", "battle_reward": {}, "battle_tax": {"Freemium1": 2}},
                          {"battle_plan_id": 4, "player_name": "Bo", "battle_reward": {}}, {"battle_plan_id": "p3", "player_name": "Cy"}]}})";
    EXPECT_TRUE(Parse(&ParserWorldmap::world_map_get, reply));
    EXPECT_EQ(Session::CampaignCurrent(), current);
    EXPECT_EQ(current->LocationIndex(), 7) << "the slot of the nearest stage before it that has one";
    EXPECT_EQ(current->GetBattleTax().Value(CurrencyType::Freemium2), 4);
    // The reply has a reward for defeat only, and an argument of 0.4 gives it whole: 3, not 1.2.
    EXPECT_EQ(current->GetReward()->ComputeRewardPrice(0.4f).Value(CurrencyType::Freemium1), 3);
    ASSERT_EQ(StagesContainer::PVEStages().size(), 1u);
    ASSERT_EQ(StagesContainer::PVPStages().size(), 1u);
    const auto ada = StagesContainer::PVPStages()[0];
    // Name and plan id are joined to check both at once.
    EXPECT_EQ(ada->GetName() + ada->m_id, "Adap1");
    EXPECT_EQ(ada->GetBattleTax().Value(CurrencyType::Freemium1), 2);
    EXPECT_TRUE(StagesContainer::IsNew(ada));

    // A refresh has its lists at the top, without "world_map". It repeats the raid and the plan
    // "p1" and brings "p2" of the same player: the equal name must not make it a duplicate, so two
    // opponents are listed.
    const char* const news = R"({"pve_locations": [{"stage_name_key": "ruins", "battle_reward": {}}],
        "pvp_locations": [{"battle_plan_id": "p1", "player_name": "Ada", "battle_reward": {}},
                          {"battle_plan_id": "p2", "player_name": "Ada", "battle_reward": {}}]})";
    EXPECT_TRUE(Parse(&ParserWorldmap::world_map_refresh, news));
    EXPECT_EQ(StagesContainer::PVPStages().size(), 2u) << "a refresh adds, but nothing twice";
    EXPECT_EQ(StagesContainer::PVEStages().size(), 1u);
    // The full reply replaces the lists, so "p2" goes. "p1" was known before and must not be
    // announced as new again.
    EXPECT_TRUE(Parse(&ParserWorldmap::world_map_get, reply));
    EXPECT_EQ(StagesContainer::PVPStages().size(), 1u);
    EXPECT_FALSE(StagesContainer::IsNew(StagesContainer::PVPStages()[0])) << "it was there before";
    // Three replies were accepted so far, two full ones and a refresh, and each must publish one
    // event.
    EXPECT_EQ(updates->Take(), 3);

    // The replies go from an empty one to ones with a single field of the map. The last names
    // stage 0, yet the checks below still find stage 2: a failing reply must change nothing, not
    // even with the fields that could be read.
    for (const char* const bad : {"{}", "3", R"({"world_map": 3})", R"({"world_map": {"battle_reward": {}}})",
                                  R"({"world_map": {"current_campaign_stage_index": 0}})"})
        EXPECT_FALSE(Parse(&ParserWorldmap::world_map_get, bad)) << bad;
    EXPECT_EQ(Session::CampaignCurrent(), current);
    EXPECT_EQ(StagesContainer::PVPStages().size(), 1u);
}

TEST_F(ParserWorldmapTest, TheLeagueBringsTableAndOutposts)
{
    const auto updates = Counter<LeagueUpdateEvent>::Make();
    // Of the three outposts one remains: the second repeats the map and lacks "last_harvest_at",
    // and the third is a number. Of the five players three remain, because X has no score and the
    // fourth has no nick.
    ASSERT_TRUE(ParseLeague(OutpostJson(R"(, "cannot_attack_until": null, "last_harvest_at": null)") + ", " +
                                OutpostJson(R"(, "cannot_attack_until": null)") + ", 5",
                            R"([{"nick": "A", "score": 50}, {"id": "7", "nick": "B", "score": "70"}, {"nick": "X", "score": null},
                                {"score": 3}, {"id": 8, "nick": "C", "score": 50}])"));
    EXPECT_EQ(updates->Take(), 1);
    const std::shared_ptr<League> league = Session::LeagueCurrent();
    EXPECT_EQ(league->Data(), LeagueContent::Reward("iron"));
    EXPECT_EQ(league->LeagueEnd(), 1700000100);
    EXPECT_EQ(league->OriginalSize(), 3);
    // Each entry is written as rank, name and id. B leads with 70, sent as text; A has no id, so
    // nothing follows its name; the number 8 becomes the text "8".
    std::string table;
    for (const auto& entry : league->Entries())
        table += std::to_string(entry->Rank()) + entry->m_name + entry->m_id + " ";
    EXPECT_EQ(table, "1B7 2A 3C ") << "equal scores keep their order";
    // An entry must point to the very league that the session holds, not to a copy.
    EXPECT_EQ(league->Entries()[0]->League(), league);

    ASSERT_EQ(StagesContainer::Outposts().size(), 1u);
    const auto outpost = StagesContainer::Outposts()[0];
    // An outpost that is neither the player's nor has a user_nick belongs to the Skulls, so it is
    // a battle against the computer.
    EXPECT_EQ(outpost->Owner(), OutpostOwner::Skulls);
    EXPECT_EQ(outpost->GetBattleType(), BattleType::ConquestPVE);
    // The outpost entry has no tax of its own; the 5 is that of the league.
    EXPECT_EQ(outpost->GetBattleTax().Value(CurrencyType::Freemium1), 5);
    EXPECT_EQ(outpost->LocationIndex(), 3);
    ASSERT_TRUE(outpost->Mine());
    // A harvest time of null is kept as -1.
    EXPECT_EQ(outpost->Mine()->LastHarvest(), -1);

    // The second reply lacks the tax, and the third has an end that is no number. Both name
    // "wood", so the check for the old league below would notice one that was taken over before
    // the failure.
    for (const char* const bad :
         {"{}", R"({"league": {"name_key": "wood", "end_at": 5, "leaderboard": [], "outposts": []}})",
          R"({"league": {"name_key": "wood", "end_at": "soon", "leaderboard": [], "outposts": [], "battle_tax": {}}})"})
        EXPECT_FALSE(Parse(&ParserWorldmap::league_get, bad)) << bad;
    EXPECT_EQ(Session::LeagueCurrent(), league);
    EXPECT_EQ(StagesContainer::Outposts().size(), 1u);
}

TEST_F(ParserWorldmapTest, AnUpdatedOutpostKeepsWhatTheGameKnew)
{
    const std::string soon = std::to_string(kNow + 50), later = std::to_string(kNow + 80);
    // Sends one outpost with the given harvest and protection, both as JSON text, and returns the
    // object that the container holds afterwards.
    const auto reply = [&](const std::string& p_harvest, const std::string& p_protected)
    {
        EXPECT_TRUE(ParseLeague(
            OutpostJson(R"(, "cannot_attack_until": null, "last_harvest_at": )" + p_harvest + R"(, "protected_until": )" + p_protected)));
        return StagesContainer::Outposts().at(0);
    };
    EXPECT_FALSE(reply("900", "null")->ShieldAnimation()) << "there was no outpost before";
    // The harvest of 800 is older than the 900 that the game knows, so the later time wins. The
    // shield is new compared with the last reply and has to be animated.
    const auto shielded = reply("800", soon);
    EXPECT_TRUE(shielded->ShieldAnimation());
    EXPECT_EQ(shielded->Mine()->LastHarvest(), 900) << "the server had not heard of the harvest yet";
    // The shield is given in seconds from now: kNow + 50 less kNow.
    EXPECT_EQ(shielded->Shield(), 50);
    EXPECT_FALSE(shielded->CanAttack());
    // The wish for the animation must pass on to the object of the next reply until
    // SetShieldAnimation(false) clears it. Otherwise a second answer could swallow it before it
    // was seen.
    const auto unseen = reply("850", soon);
    EXPECT_TRUE(unseen->ShieldAnimation()) << "no marker has played it yet";
    unseen->SetShieldAnimation(false);
    // The shield now ends 30 seconds later, but it was up before, so this is no new one. The
    // harvest of 1000 is later than 900 and is taken.
    EXPECT_FALSE(reply("1000", later)->ShieldAnimation()) << "the shield was up already";
    EXPECT_EQ(StagesContainer::Outposts().at(0)->Mine()->LastHarvest(), 1000);
}

TEST_F(ParserWorldmapTest, AnOutpostKnowsItsOwnerAndWhetherItCanBeAttacked)
{
    OutpostState state;
    state.m_nameKey = "MapForest";
    state.m_ownedByMe = true;
    state.m_ownerName = "Ada";
    state.m_cannotAttackUntil = kNow + 9;
    const Outpost mine(state);
    EXPECT_EQ(mine.Owner(), OutpostOwner::Me);
    // The same time of kNow + 9 gives no shield on the player's own outpost and 9 seconds on a
    // rival's below. Either way it can't be attacked.
    EXPECT_EQ(mine.Shield(), 0);
    EXPECT_FALSE(mine.CanAttack());
    EXPECT_EQ(mine.GetName(), "MapForest");
    // The nick is set after the outpost was built, and it wins over the owner's name "Ada" in the
    // state: for an own outpost the name is asked from the player on each call.
    Player().SetNickName("Zoe");
    EXPECT_EQ(mine.GetOpponentName(), "Zoe");

    state.m_ownedByMe = false;
    const Outpost hers(state);
    EXPECT_EQ(hers.GetName(), "Ada");
    EXPECT_EQ(hers.GetBattleType(), BattleType::ConquestPVP);
    EXPECT_EQ(hers.Shield(), 9);

    // The limit itself is already free: an outpost that is closed until kNow can be attacked at
    // kNow.
    state.m_cannotAttackUntil = kNow;
    EXPECT_TRUE(Outpost(state).CanAttack());
    // An attack by somebody else blocks the outpost even after its protection has ended.
    state.m_attackedBy = "Bo";
    EXPECT_FALSE(Outpost(state).CanAttack());

    // A key without content must give an outpost without data, mine and reward instead of failing.
    state.m_nameKey = "MapMoon";
    const Outpost unknown(state);
    EXPECT_FALSE(unknown.Data() || unknown.Mine() || unknown.GetReward());
    Player().SetTutoState(TutorialState::Step05_PassivePlan);
    state.m_nameKey = "MapForest";
    EXPECT_TRUE(Outpost(state).GetReward()) << "the tutorial's";
}

TEST_F(ParserWorldmapTest, TheSeasonEndsWithAResultAndANewLeague)
{
    // The leaderboard has no ids, so the player's row is found by the nick: Zoe's 7 become the old
    // league points.
    Player().SetNickName("Zoe");
    // "team" must not be unlocked yet, so that the first result can report it as new.
    Player().OptionsUnlocked().clear();
    // The fields come without the outer braces, so that each reply below can put its own in front.
    // The rank is sent as text. Bo has no score and is left out, which makes the last league 2
    // players long.
    const std::string result = R"("new_league_name_key": "iron", "new_season_end_at": 1700009999, "promotion": true, "rank": "2",
        "unharvested_money": {"Freemium1": 3}, "leaderboard": [{"nick": "Ada", "score": 9}, {"nick": "Zoe", "score": 7}, {"nick": "Bo"}])";
    ASSERT_TRUE(Parse(&ParserWorldmap::league_status, R"({"season_result": {"previous_league_name_key": "wood", )" + result + "}}"));
    EXPECT_EQ(Session::LeagueCurrent()->LeagueEnd(), 1700009999);
    const std::shared_ptr<LeagueResult> ended = Session::LeagueResult();
    ASSERT_TRUE(ended);
    EXPECT_EQ(ended->m_data, LeagueContent::Reward("wood"));
    EXPECT_EQ(ended->m_rank, 2);
    EXPECT_EQ(ended->m_oldLeaguePoints, 7);
    EXPECT_EQ(ended->m_lastLeague->OriginalSize(), 2);
    EXPECT_EQ(ended->m_unlock, "team");

    // The first result is still waiting in the session, so this one is ignored. Were it taken,
    // "wood" and the unlocked "team" would be lost.
    ASSERT_TRUE(Parse(&ParserWorldmap::league_status, R"({"season_result": {)" + result + "}}"));
    EXPECT_EQ(Session::LeagueResult(), ended) << "two requests may tell the same; the first knows what was unlocked";
    // With the old result gone the next one counts. The current league is "iron" by now and
    // replaces the missing previous name, and "team" is no longer new.
    Session::SetLeagueResult(nullptr);
    ASSERT_TRUE(Parse(&ParserWorldmap::league_status, R"({"season_result": {)" + result + "}}"));
    EXPECT_EQ(Session::LeagueResult()->m_data, LeagueContent::Reward("iron")) << "the current league stands in";
    EXPECT_EQ(Session::LeagueResult()->m_unlock, "") << "the player had it";
    // Two results were taken, yet the option is listed once.
    EXPECT_THAT(Player().OptionsUnlocked(), ElementsAre("team"));

    // A result without the new league fails and leaves the waiting one in place.
    EXPECT_FALSE(Parse(&ParserWorldmap::league_status, R"({"season_result": {"new_season_end_at": 3}})"));
    EXPECT_TRUE(Session::LeagueResult());
    // A player who was not ranked has no result to see, so the waiting one is removed although the
    // reply succeeds.
    ASSERT_TRUE(Parse(&ParserWorldmap::league_status, R"({"season_result": {"not_ranked": true, )" + result + "}}"));
    EXPECT_FALSE(Session::LeagueResult());
}

TEST_F(ParserWorldmapTest, AWorldRankingCanEndWithoutARank)
{
    struct Case
    {
        const char* m_result;
        int m_rank;
        bool m_shown;
    };
    // A rank of null becomes -1, a missing one 0, and a text is read as a number. Only the first
    // case is hidden: it has neither a rank nor a change in trophies.
    for (const Case& each :
         {Case{R"({"rank": null, "diff_imperial_trophies": 0})", -1, false},
          Case{R"({"rank": null, "diff_imperial_trophies": 4})", -1, true}, Case{"{}", 0, true}, Case{R"({"rank": "12"})", 12, true}})
    {
        EXPECT_TRUE(Parse(&ParserWorldmap::world_ranking_status, std::string(R"({"world_ranking_result": )") + each.m_result + "}"));
        EXPECT_EQ(Session::WorldRankingResult()->m_rank, each.m_rank);
        EXPECT_EQ(Session::WorldRankingResult()->ShowResult(), each.m_shown);
    }
    // Without "world_ranking_result" the reply fails, while an empty one above is accepted.
    EXPECT_FALSE(Parse(&ParserWorldmap::world_ranking_status, "{}"));
}
