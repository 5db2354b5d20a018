// The league and the world ranking: their tables, and the end of a season.
#include "app/popups/CampVisit.h"
#include "core/util/Utils.h"
#include "engine/ui/text/Text.h"
#include "events/LeagueEvents.h"
#include "plan/OpenPlan.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "session/User.h"
#include "social/League.h"
#include "social/LeagueResult.h"
#include "social/WorldRankingResult.h"
#include "social/league/LeagueEntryDisplay.h"
#include "social/league/LeaguePreviousRankingDisplay.h"
#include "social/league/LeagueResultDisplay.h"
#include "social/profile/UserProfileDisplay.h"
#include "social/ranking/WorldRankingEntryDisplay.h"
#include "social/ranking/WorldRankingResultDisplay.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldMapPopup.h"
#include "world/outpost/PlayerDetailsDisplay.h"

namespace
{
// Each test starts in a camp whose player has already conquered the ford and so has points in the
// running season. Most tests then move the clock past the season's end and watch the result
// window.
class LeagueTest : public CampVisit
{
protected:
    LeagueTest()
    {
        // The conquest is made by requests alone, without playing a battle. The session has to ask
        // for the league afterwards, or it would not know the new points.
        Win("conquest_pve", Value::Of({{"outpost_name_key", "MapFord"}}));
        Session::SyncLeague({}, true);
        Live(2);
    }
    Value Send(const std::string& p_request, const Value& p_body = Value::NewDictionary())
    {
        Value reply;
        // The answer is written into a local variable by reference, so it must arrive within the
        // half second of Live. Without an answer the returned value is empty.
        Quorvel::RequestManager::BatchEvent(p_request, p_body, [&](const Value& p_reply, bool) { reply = p_reply; });
        Quorvel::RequestManager::BatchSend();
        Live(0.5);
        return reply;
    }
    void Win(const std::string& p_kind, const Value& p_target)
    {
        // The kind is the first part of both request names, as in "conquest_pve_start_battle". The
        // game_id from the first answer ties the result to its battle.
        const Value battle = Send(p_kind + "_start_battle", p_target);
        Send(p_kind + "_battle_result", Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", 3}}));
    }
    // Sets the device's clock one second past the end: with 500 seconds left it moves by 501. If
    // the season is already over, it moves by one second. No frame runs here, so a test can choose
    // what the game is doing when it notices.
    void PassEnd()
    {
        Clock& clock = m_world->GetClock();
        clock.SetDeviceDate(clock.DeviceDate() + std::max(0.0, Session::LeagueCurrent()->TimeLeft()) + 1);
    }
    void EndSeason()
    {
        PassEnd();
        Live(4);
    }
    /// Presses the result's button until it is closed, then closes all popups.
    void CloseResult()
    {
        // Some results have several pages, so more than one press may be needed. The limit keeps a
        // window that won't close from blocking the test.
        for (int i = 0; i < 4 && PopupSystem::PopupInStack("league_result"); ++i)
        {
            PopupSystem::CurrentPopup()->GetComponentInChildren<LeagueResultDisplay>()->Validate();
            Live(3);
        }
        PopupSystem::CloseAllPopups();
    }
    void ComeBack()
    {
        StartGame();
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        ASSERT_TRUE(ReachCamp());
        // Long enough for a waiting result to appear, so tests may look for its window right after
        // this call.
        Live(4);
    }
    static int Gold() { return Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1); }
    static int Trophies() { return Session::UserCurrent()->Trophies(); }
};

TEST_F(LeagueTest, ASeasonEndsWithTrophiesAndARewardAndTheNextBegins)
{
    ASSERT_TRUE(Session::LeagueCurrent()->UserEntry()) << "his first conquest has brought him into the table";
    // Read before the season ends, because the table of the next season has no entry for him yet.
    const int points = Session::LeagueCurrent()->UserEntry()->Score(), trophies = Trophies(), gold = Gold();
    ASSERT_GT(points, 0);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());

    EndSeason();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league_result"));
    EXPECT_EQ(Trophies(), trophies) << "he sees them grow";
    // The window has taken the result out of the session, so it can't be shown a second time from
    // there.
    EXPECT_FALSE(Session::LeagueResult());
    EXPECT_GT(Session::LeagueCurrent()->TimeLeft(), 3600) << "the next season runs";

    // The first press starts the counting. The window then closes by itself, without a second
    // press.
    PopupSystem::CurrentPopup()->GetComponentInChildren<LeagueResultDisplay>()->Validate();
    EXPECT_TRUE(PopupSystem::DisplayingPopup()) << "while his points are counted";
    Live(3);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    // At least his points are added; the exact number is left open.
    EXPECT_GE(Trophies(), trophies + points);
    EXPECT_GT(Gold(), gold);

    const int grown = Trophies(), earned = Gold();
    // A new start reads the account again, so this shows that the server has booked the reward and
    // that it is not paid twice.
    ComeBack();
    EXPECT_FALSE(PopupSystem::PopupInStack("league_result")) << "he has seen it";
    EXPECT_EQ(Trophies(), grown);
    EXPECT_EQ(Gold(), earned);
}

TEST_F(LeagueTest, TheBackKeyClosesTheFinalTableAndThenTheSeason)
{
    const int points = Session::LeagueCurrent()->UserEntry()->Score(), trophies = Trophies();
    // Must listen before the season ends, so that no reward event is missed.
    const auto rewards = Counter<LeagueResultCollectEvent>::Make();
    EndSeason();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league_result"));
    PopupSystem::CurrentPopup()->GetComponentInChildren<LeagueResultDisplay>()->ShowPreviousRanking();
    Live(1);
    ASSERT_FALSE(PopupSystem::PopupDisplayed("league_result"));
    // The first press of the key leads from the final table back to the result, and no trophies
    // are given yet. The second press takes the reward, as the button would.
    PressBackKey();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league_result"));
    EXPECT_EQ(Trophies(), trophies);
    PressBackKey();
    EXPECT_GE(Trophies(), trophies + points);
    if (PopupSystem::DisplayingPopup()) // the window about the new league
        PressBackKey();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    ASSERT_FALSE(rewards->m_events.empty());
    const glm::vec3& from = rewards->m_events.front().m_origin;
    EXPECT_TRUE(from.x == 640 && from.y == 360) << "the coins fly from the window, not from " << from.x << ", " << from.y;
}

TEST_F(LeagueTest, AFullTreasuryTakesAPartOfTheRewardAndTheWindowTellsIt)
{
    EndGame();
    // The treasury holds 4200, so 4160 leaves room for 40. The window must show these 40 and not
    // the full reward.
    ChangeAccount([](Value& p_account) { p_account["money"].AsDictionary()->Set("Freemium1", 4160); });
    ComeBack();
    EndSeason();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league_result"));
    SceneObject& window = *PopupSystem::CurrentPopup();
    EXPECT_EQ(window.Find("Window/Content/Reward/Full")->GetComponent<Text>()->m_text, "Your camp has no room for more gold.");
    std::string shown;
    // Joins the texts under the price with a space after each. The expected "40 " therefore also
    // proves that there is no second amount.
    for (const auto& text : window.Find("Window/Content/Reward/Price")->GetComponentsInChildren<Text>())
        shown += text->m_text + " ";
    EXPECT_EQ(shown, "40 ");
    CloseResult();
    EXPECT_EQ(Gold(), 4200);
    ComeBack();
    EXPECT_EQ(Gold(), 4200);
}

TEST_F(LeagueTest, ASeasonWithoutPointsIsFollowedByAFullTable)
{
    // The first season still has the points from the constructor, so its window has to be closed.
    // The two seasons in the loop have none.
    EndSeason();
    CloseResult();
    for (int season = 2; season < 4; ++season)
    {
        EndSeason();
        EXPECT_FALSE(PopupSystem::PopupInStack("league_result")) << "there is nothing to tell";
        EXPECT_GT(Session::LeagueCurrent()->TimeLeft(), 3600) << season;
        EXPECT_GT(Session::LeagueCurrent()->Entries().size(), 5u) << season;
    }
}

/// The server sends the result only once.
TEST_F(LeagueTest, TheWorldRankingEndsAlsoWhileAFreeHeroWaitsInTheShop)
{
    // Without a current stage a free hero is waiting in the shop, and the next line makes sure of
    // it. The result is then put into the session directly, as if the server had just sent it.
    Session::SetCampaignCurrent(nullptr);
    ASSERT_TRUE(Session::UserCurrent()->TutoShop());
    Session::SetWorldRankingResult(std::make_shared<WorldRankingResult>(Value::Of({{"rank", 4}, {"trophies", 3500}})));
    Live(2);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("world_ranking_result"));
}

TEST_F(LeagueTest, TheTrophiesOfThePlayersBarOpenTheTable)
{
    Tap(*m_world->Find("Interface/UserBar/League/Plate"));
    Live(1);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league"));
    const auto rows = PopupSystem::CurrentPopup()->GetComponentsInChildren<LeagueEntryDisplay>();
    ASSERT_GT(rows.size(), 5u);
    // Compares the entry objects themselves and not the names, so another player with the same
    // name would not be counted.
    const auto isOwn = [](const auto& p_row) { return p_row->m_leagueEntry == Session::LeagueCurrent()->UserEntry(); };
    EXPECT_EQ(std::ranges::count_if(rows, isOwn), 2) << "in the table, and below it";
}

/// The regular poll comes later: map and table must ask the server themselves.
TEST_F(LeagueTest, TheMapAndTheTableShowWhatOthersHaveJustDone)
{
    EndSeason();
    CloseResult();
    Clock& clock = m_world->GetClock();
    clock.SetDeviceDate(clock.DeviceDate() + 8 * 3600);
    Frame();
    // Bert talks to the server directly and not through the game, so the game can learn of his
    // conquest only by asking.
    Player bert(m_server->Address());
    bert.Create("Bert");
    const Value battle = bert.Send("POST", "conquest-pvp/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}))["success"]["game_id"];
    bert.Send("POST", "conquest-pvp/battle-result", Value::Of({{"game_id", battle}, {"control_points_secured", 3}}));

    const auto reads = [](const SceneObject& p_where, const std::string& p_name)
    {
        const auto texts = p_where.GetComponentsInChildren<Text>();
        // The whole text must be equal, so "Bert" is not found in "Bertram".
        return std::ranges::any_of(texts, [&](const auto& p_text) { return p_text->m_text == p_name; });
    };
    Tap(*m_world->Find("Interface/WorldMap"));
    Live(0.5);
    EXPECT_TRUE(reads(m_world->FindComponent<WorldMapPopup>()->Owner(), "Bert")) << "the ford bears his name";

    // The name changes after the map was read. The table can show the new one only if it asks the
    // server again when it opens.
    bert.Send("PUT", "user/update", Value::Of({{"nick", "Bertram"}}));
    Tap(*m_world->Find("Interface/UserBar/League/Plate"));
    Live(1);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league"));
    EXPECT_TRUE(reads(*PopupSystem::CurrentPopup(), "Bertram"));
}

/// Raids bring trophies long before the season ends.
TEST_F(LeagueTest, TrophiesFromBeforeTheSeasonsEndLeadToAHigherLeague)
{
    EndGame();
    // The trophies are enough for a higher league, but he stays in the old one until the season
    // ends. That is why he still has the ford before EndSeason.
    ChangeAccount([](Value& p_account) { Value(p_account["user"]).Set("trophies", 730); });
    ComeBack();
    ASSERT_EQ(Trophies(), 730);
    const auto hasFord = [] { return OpenPlan::OwnOutpost(Session::FindMap("MapFord")); };
    EXPECT_TRUE(hasFord());
    EndSeason();
    // Presses through all pages of the result, until the window about the new league is on top.
    while (PopupSystem::PopupDisplayed("league_result"))
    {
        PopupSystem::CurrentPopup()->GetComponentInChildren<LeagueResultDisplay>()->Validate();
        Live(3);
    }
    EXPECT_EQ(PopupPart("Window/Content/Text").GetComponent<Text>()->m_text, "You have climbed to the Silver league!");
    EXPECT_EQ(PopupPart("Window/Content/Left").GetComponent<Text>()->m_text, "The outposts of your old league stay behind.");
    EXPECT_FALSE(hasFord());
    const std::vector<std::string> options = Session::UserCurrent()->OptionsUnlocked();
    EXPECT_EQ(std::ranges::count(options, "editplans"), 1) << "the gift of a league that he has left out";
    ComeBack();
    // The same list after a new start shows that the server has kept the gift and that it was not
    // given a second time.
    EXPECT_EQ(Session::UserCurrent()->OptionsUnlocked(), options);
}

TEST_F(LeagueTest, ASeasonThatEndedWhileThePlayerWasAwayIsShownOnReturn)
{
    EndGame();
    // The server's time moves on by two days while no game is running, so the season ends without
    // the game noticing it.
    m_now += 2 * 24 * 3600;
    ComeBack();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("league_result"));
}

/// The result waits until the scene after the battle has loaded.
TEST_F(LeagueTest, ASeasonThatEndedDuringABattleIsShownOverTheWorldMap)
{
    // The season ends while a battle is being played. The state changes to editing just for the
    // request and back before any frame runs, so the answer finds the player in battle again and
    // the result has to stay in the session.
    Session::SetState(UserState::PlayingActive);
    PassEnd();
    Frame();
    Session::SetState(UserState::EditingActive);
    Session::RefreshLeague({});
    Session::SetState(UserState::PlayingActive); // the answer comes during the battle
    Live(1);
    const std::shared_ptr<LeagueResult> result = Session::LeagueResult();
    ASSERT_TRUE(result);
    // This raid comes after the result and adds trophies. The total is then read from the server,
    // since the number kept with the result is older and must not replace it.
    Win("raid_pve", Value::Of({{"stage_name_key", "raid.poachers"}}));
    const int trophies = Send("user_trophies")["trophies"].AsInt();
    for (int moment = 0; moment < 3; ++moment)
    {
        Session::SetState(UserState::PlayingActive);
        // Showing the result takes it out of the session, so it is put back for each round.
        Session::SetLeagueResult(result);
        Live(1.1);
        // The wish for the world map must be set before the camp loads, because it is read on
        // arrival.
        OpenWorldmap::SetShouldDisplayWorldMap(true);
        Session::LoadUserCamp();
        Live(5);
        EXPECT_TRUE(OpenWorldmap::WorldmapDisplayed());
        EXPECT_TRUE(PopupSystem::PopupDisplayed("league_result")) << moment;
        PopupSystem::CloseAllPopups();
        EXPECT_EQ(Trophies(), trophies) << "with those of his last battle";
    }
}

TEST_F(LeagueTest, TheWorldRankingOpensProfilesInItself)
{
    Tap(*m_world->Find("Interface/UserBar/League/Plate"));
    Live(1);
    Tap(*PopupSystem::CurrentPopup()->Find("Window/Content/World"));
    Live(1);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("world_ranking"));
    SceneObject& popup = *PopupSystem::CurrentPopup();
    const auto rows = popup.GetComponentsInChildren<WorldRankingEntryDisplay>();
    ASSERT_GT(rows.size(), 2u);
    for (const bool isByKey : {false, true})
    {
        Tap(*rows.front()->m_profileButton);
        Live(1);
        // The same object must still be on top: the profile opens inside the ranking and not as a
        // popup of its own.
        EXPECT_EQ(PopupSystem::CurrentPopup(), &popup);
        ASSERT_TRUE(popup.GetComponentInChildren<UserProfileDisplay>());
        EXPECT_FALSE(popup.Find("Window")->IsActive());
        if (isByKey)
            PressBackKey();
        else
            Tap(*popup.Find("Back"));
        Live(1);
        EXPECT_FALSE(popup.GetComponentInChildren<UserProfileDisplay>(true));
        EXPECT_TRUE(popup.Find("Window")->IsActive());
    }
    Tap(*popup.Find("Window/Back"));
    Live(1);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("league"));
}

TEST_F(LeagueTest, AfterASecondPressTheWindowDoesNotAdvanceByItself)
{
    EndGame();
    // With 730 trophies he climbs at the end of the season, so the result gets a further page that
    // shows what the new league unlocks.
    ChangeAccount([](Value& p_account) { Value(p_account["user"]).Set("trophies", 730); });
    ComeBack();
    EndSeason();
    SceneObject& window = *PopupSystem::CurrentPopup();
    const auto press = [&] { window.GetComponentInChildren<LeagueResultDisplay>()->Validate(); };
    press();
    Live(1.5);
    press();
    // A Ref becomes false when its object is destroyed, so it can still be checked after the
    // window may have closed.
    const Ref<SceneObject> gift = window.Find("Window/Content/Unlock");
    ASSERT_TRUE(gift->IsActive());
    // Longer than the window would wait before going on by itself. After the second press the page
    // has to stay.
    Live(3);
    EXPECT_TRUE(gift) << "until he has read it";
}

TEST_F(LeagueTest, APressThatComesTooLateForAPageDoesNotCloseTheNextOne)
{
    EndGame();
    ChangeAccount([](Value& p_account) { Value(p_account["user"]).Set("trophies", 730); });
    ComeBack();
    EndSeason();
    const Ref<LeagueResultDisplay> window = PopupSystem::CurrentPopup()->GetComponentInChildren<LeagueResultDisplay>();
    window->Validate();
    // Waits for the page of gifts for at most 100 frames, without another press.
    for (int i = 0; i < 100 && !window->m_viewUnlock->IsActive(); ++i) // the window goes on by itself
        Frame();
    // A press a tenth of a second after the page has appeared was meant for the page before it and
    // must be ignored. Half a second later a press counts again and closes the window.
    Live(0.1);
    window->Validate();
    Frame();
    ASSERT_TRUE(window) << "he has not read what his new league brings";
    Live(0.5);
    window->Validate();
    Frame();
    EXPECT_FALSE(window);
}

TEST_F(LeagueTest, ASeasonOfTheWorldRankingEndsAfterThatOfTheLeague)
{
    EndSeason();
    CloseResult();
    ASSERT_GT(Trophies(), 0) << "he has a place now";
    constexpr int kWeek = 7 * 24 * 3600;
    // Goes to one second after the next whole week since the start of the clock. A date of 1000000
    // lies in week 1, so the result is 2 * 604800 + 1 = 1209601.
    SetServerDate((std::floor(ServerDate() / kWeek) + 1) * kWeek + 1);
    Live(4);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("world_ranking_result"));
    auto* const result = PopupSystem::CurrentPopup()->GetComponentInChildren<WorldRankingResultDisplay>();
    result->ShowPreviousRanking();
    Live(1);
    EXPECT_GT(PopupSystem::CurrentPopup()->GetComponentsInChildren<WorldRankingEntryDisplay>().size(), 2u);
    // The table of the world ranking uses the same component for its back button as that of the
    // league. Afterwards the result window is on top again, so the pointer from above can be used.
    PopupSystem::CurrentPopup()->GetComponent<LeaguePreviousRankingDisplay>()->OnBackButtonClick();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("world_ranking_result"));
    result->Validate();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    Live(4);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "it is told once";
}

TEST_F(LeagueTest, ThePlayersCardCountsOutpostsAlsoWithoutLeaguePoints)
{
    const auto owned = []
    {
        auto& card = *Instantiate(*Assets::LoadTemplate("worldmap/PlayerDetails")).GetComponent<PlayerDetailsDisplay>();
        // After the season the entry is null. The card must then still find the player's outposts,
        // so it can't count them from the league table.
        card.SetPlayer(Session::LeagueCurrent()->UserEntry());
        return card.m_mineOwned->m_text + fmt::format(", {} rows", card.m_rootProd->Children().size());
    };
    ASSERT_TRUE(Session::LeagueCurrent()->UserEntry());
    EXPECT_EQ(owned(), "Outposts: 2, 2 rows");
    EndSeason();
    ASSERT_FALSE(Session::LeagueCurrent()->UserEntry()) << "the table of the next season is empty";
    EXPECT_EQ(owned(), "Outposts: 2, 2 rows");
}
} // namespace
