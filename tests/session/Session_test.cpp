/*
 * Checks how Session moves between camp, outpost, practice, replay and login, and which requests
 * it sends to the server. The tests call its static functions, let m_world.Frame pass the time,
 * and compare the scene names, the state and the current map, plan or replay. That state is
 * shared, so the order of calls within a test matters: later checks build on what earlier calls
 * have left. Requests are read through SentRequests, which starts where its last call stopped.
 */
#include "session/Session.h"

#include "army/Roster.h"
#include "engine/platform/WebAnalytics.h"
#include "plan/replay/Replay.h"
#include "presentation/camera/CameraFade.h"
#include "session/SessionFixture.h"
#include "world/NewObject.h"
#include "world/map/TinyWorldMap.h"
#include "world/map/WorldmapCampaign.h"
#include "world/mission/DailyMissionStatusDisplay.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class SessionTest : public SessionFixture
{
public:
    /// Sends the queued requests, and returns all since the last call, without its own "news".
    std::vector<std::string> SentRequests()
    {
        // Old notes would end the wait below at once, before the new batch has been answered.
        m_notes.clear();
        m_server.SetAnswer(R"({"error": "every handler is told"})");
        // This extra request makes sure that there is a batch to send even if nothing else is
        // queued, and its note shows that the answer has come.
        RequestManager::BatchEvent("news", {}, Note("news"));
        RequestManager::BatchSend();
        EXPECT_TRUE(Await([&] { return !m_notes.empty(); }));
        std::vector<std::string> paths;
        // _callsRead is a member and not reset, so calls listed once are not listed again. One
        // call can hold several requests, hence the inner loop, which cuts the first eight
        // characters off each path.
        for (const auto calls = m_server.Calls(); _callsRead < calls.size(); ++_callsRead)
            for (const Value& request : ReadJson(calls[_callsRead].body).m_value["requests"].Items())
                paths.push_back(request["path"].AsText().substr(8));
        // The extra request was queued last, so its path is the last one: three paths here mean
        // two requests of the code under test.
        paths.pop_back();
        return paths;
    }
    static std::shared_ptr<Replay> AddReplay(const std::string& p_id, const std::shared_ptr<Map>& p_map, int p_date)
    {
        auto replay = std::make_shared<Replay>();
        replay->m_id = p_id;
        replay->m_map = p_map;
        replay->m_date = p_date;
        // The replay is returned even if the session does not take it, as happens with an id it
        // already has.
        Session::AddReplay(replay);
        return replay;
    }

private:
    std::size_t _callsRead = 0;
};

TEST_F(SessionTest, FromTheLoginToTheCampAndIntoAPlan)
{
    CameraFade& fade = SceneObject::Create("FadeEffect").AddComponent<CameraFade>();
    // The fade covers the scene change, so it must not be removed by it.
    m_world.KeepAcrossScenes(fade.Owner());
    Player().SetTutoState(TutorialState::Done);
    WebAnalytics::Start(fade, "1.0");
    // Drops what was noted during the setup, so that the comparison further down sees only the
    // screens opened from here on.
    ServiceCalls::Journal().clear();

    Session::LoadUserCamp();
    // After 0.1 s the screen is not black yet. The next frame brings the total to 0.25 s, and only
    // then do state and scene change.
    m_world.Frame(0.1);
    EXPECT_EQ(Session::State(), UserState::PlayingActive) << "until the screen is black";
    m_world.Frame(0.15);
    EXPECT_EQ(Session::State(), UserState::EditingActive);
    EXPECT_THAT(m_scenes, ElementsAre("CampScene"));
    EXPECT_EQ(Session::MapCurrent()->m_nameKey, "MapCamp");
    EXPECT_EQ(Session::Environment(), EnvironmentType::Forest);
    EXPECT_EQ(Session::UserArmy(), Player().ActiveArmy());
    // One more second lets the first fade run out before the next change is asked for.
    for (int i = 0; i < 5; ++i)
        m_world.Frame(0.2);

    m_scenes.clear();
    Session::LoadUserOutpost(m_harbour);
    // Unlike the camp, an outpost changes the state before the fade is over; only the scenes wait
    // for the black screen.
    EXPECT_EQ(Session::State(), UserState::EditingPassive) << "at once";
    EXPECT_TRUE(Session::LevelLoading());
    m_world.Frame(0.1);
    m_world.Frame(0.15);
    EXPECT_THAT(m_scenes, ElementsAre("MapHarbour", "OutpostScene"));
    EXPECT_EQ(Session::Environment(), EnvironmentType::Desert);
    EXPECT_EQ(Session::UserArmy(), User::GetPlan("MapHarbour", 0)) << "the new plan belongs to the player and will be saved";
    EXPECT_THAT(ServiceCalls::Journal(), ElementsAre("screen Island", "screen Edit Plan", "screen Edit Plan"));

    m_scenes.clear();
    // This outpost is open already, so nothing may be loaded, even after the 0.25 s that were
    // enough before.
    Session::LoadUserOutpost(m_harbour);
    m_world.Frame(0.25);
    EXPECT_THAT(m_scenes, ElementsAre());
}

TEST_F(SessionTest, APracticeLeavesThePlanOpen)
{
    // No plan is open and no opponent is chosen, so none of these three calls may lead to a scene.
    Session::StartPractice();
    Session::LoadOpponentPlan();
    Session::StartChallenge();
    m_world.Frame(0);
    EXPECT_THAT(m_scenes, ElementsAre()) << "there is nobody to fight";

    Session::LoadUserOutpost(m_forest);
    const std::shared_ptr<Army> plan = Session::PlanEdited();
    // Gives the plan something to recognise it by when the opponent's army is compared with it.
    plan->m_modifiers["unit.wolf.name"] = {"PW_3"};
    Session::StartPractice();
    EXPECT_TRUE(Session::Practice() && Session::BattleIsPVP());
    EXPECT_EQ(Session::State(), UserState::PlayingActive);
    EXPECT_EQ(Session::PlanEdited(), plan);
    ASSERT_TRUE(Session::OpponentArmyCurrent());
    // The opponent has to be a copy: another object, but with the same modifiers.
    EXPECT_NE(Session::OpponentArmyCurrent(), plan);
    EXPECT_EQ(Session::OpponentArmyCurrent()->m_modifiers, plan->m_modifiers);
    // This test has no fade, so a frame of zero length is enough. The list then holds the scenes
    // of the outpost followed by those of the practice.
    m_world.Frame(0);
    EXPECT_THAT(m_scenes, ElementsAre("MapForest", "OutpostScene", "MapForest", "BattleScene"));

    // None differs from the forest's own environment, so the last check shows that loading the
    // opponent does not put the map's default back.
    Session::SetEnvironment(EnvironmentType::None);
    Session::LoadOpponentPlan();
    EXPECT_FALSE(Session::Practice());
    EXPECT_EQ(Session::Environment(), EnvironmentType::None) << "chosen by the battle's target";
}

TEST_F(SessionTest, AReplayRemembersWhereItWasOpened)
{
    Session::LoadUserOutpost(m_forest);
    AddTinyWorldMap();
    OpenWorldmap::DisplayWorldMap(true);
    const auto replay = AddReplay("a", m_harbour, 1);
    Session::LoadReplay(replay, false);
    OpenWorldmap::DisplayWorldMap(false);
    // Opening the current replay again must not replace the remembered place. The world map is
    // hidden by now and the replay plays in the harbour, yet the forest and the shown world map
    // are still expected.
    Session::LoadReplay(Session::ReplayCurrent(), true);
    EXPECT_EQ(Session::MapBeforeReplay(), m_forest);
    EXPECT_TRUE(Session::WorldmapBeforeReplay());
    EXPECT_EQ(Session::ReplayCurrent(), replay);
    EXPECT_EQ(Session::PlanEdited(), nullptr);
    EXPECT_EQ(Session::MapCurrent(), m_harbour);
    // No plan is being edited either, so without the replay there is no army left to return.
    Session::SetReplayCurrent(nullptr);
    EXPECT_EQ(Session::UserArmy(), nullptr);
}

TEST_F(SessionTest, ARebootForgetsThePlayer)
{
    AuthenticationSystem::SetUserID("id-1");
    RequestManager::Instance().SetToken("token-1");
    // Holding the old user keeps its address in use, so the new user cannot be mistaken for it in
    // the comparison below.
    const std::shared_ptr<User> user = Session::UserCurrent();
    AddReplay("a", m_forest, 1);
    Session::SetGameId("battle-1");
    // All four flags are raised first; otherwise finding them lowered after the reboot would prove
    // nothing.
    Session::m_newConquest = Session::m_startsOverInCamp = DailyMissionStatusDisplay::m_shouldAnimate = WorldmapCampaign::CampaignUpdated =
        true;
    const auto reboots = Counter<RebootEvent>::Make();
    Session::Reboot(true, false, false);
    EXPECT_EQ(reboots->Take(), 1);
    EXPECT_NE(Session::UserCurrent(), user);
    EXPECT_EQ(Player().LoginState(), LoginStatus::CurrentlyLogin);
    EXPECT_TRUE(Session::Replays().empty() && Session::ReplaysOutpost().empty());
    EXPECT_FALSE(Session::m_newConquest || Session::m_startsOverInCamp || DailyMissionStatusDisplay::m_shouldAnimate ||
                 WorldmapCampaign::CampaignUpdated);
    EXPECT_EQ(Session::GameId(), "battle-1") << "the next sign-in tells that it was left";
    // With these arguments the reboot keeps the user's id but drops the token.
    EXPECT_EQ(AuthenticationSystem::UserID(), "id-1");
    EXPECT_EQ(RequestManager::Instance().Token(), "");
    m_world.Frame(0);
    EXPECT_THAT(m_scenes, ElementsAre("LoginScene"));
}

TEST_F(SessionTest, ARebootStillSendsTheLastChangesButIgnoresTheirReplies)
{
    m_server.SetAnswer(R"([{"success":{}}])");
    RequestManager::BatchEvent("army_update", {}, Note("saved"));
    RequestManager::BatchSend();
    Session::Reboot(false, false, false);
    // Waits until the reply has had its chance to arrive. Without this the empty notes would only
    // show that it was too early.
    EXPECT_TRUE(Await([] { return !HttpClient::IsBusy(); }));
    EXPECT_EQ(m_server.Calls().size(), 1u);
    EXPECT_THAT(m_notes, ElementsAre());
}

TEST_F(SessionTest, ARebootEndsTheSceneChangeUnderWay)
{
    CameraFade& fade = SceneObject::Create("FadeEffect").AddComponent<CameraFade>();
    m_world.KeepAcrossScenes(fade.Owner());
    // Reboots during the second frame from now, the one in which the total reaches 0.25 s and the
    // screen turns black. The camp's scene must then not be opened any more.
    m_world.AddSystem(Phase::Input,
                      [this, last = m_world.GetClock().FrameCount() + 2]
                      {
                          if (m_world.GetClock().FrameCount() == last)
                              Session::Reboot(false, false, false);
                      });
    Session::LoadUserCamp();
    m_world.Frame(0.15);
    m_world.Frame(0.1); // the screen turns black
    EXPECT_THAT(m_scenes, ElementsAre("LoginScene"));
}

TEST_F(SessionTest, CountsTheUnreadNews)
{
    // The times are out of order, so that the check of the first entry shows the sorting by time,
    // newest first.
    for (const int time : {200, 300, 100})
    {
        const auto news = std::make_shared<NewObject>();
        news->m_publishedTime = time;
        Session::AddNew(news);
    }
    // News counts as unread only if it is later than the last one read: with 200 only 300 is left,
    // with 50 all three, and with 300 none, since an equal time is read.
    for (const auto& [lastRead, unread] : {std::pair(200, 1), std::pair(50, 3), std::pair(300, 0)})
    {
        Player().SetLastNewRead(lastRead);
        Session::UpdateUnreadNews();
        EXPECT_EQ(Session::UnreadNews(), unread) << lastRead;
    }
    EXPECT_EQ(Session::News().front()->PublishedTime(), 300);
    Session::ClearNews();
    EXPECT_TRUE(Session::News().empty());
}

TEST_F(SessionTest, ReplaysAreListedOnceAndTheNewestFirst)
{
    const auto old = AddReplay("old", m_forest, 1);
    const auto newest = AddReplay("new", m_forest, 3);
    const auto other = AddReplay("other", m_harbour, 2);
    // The id is known already, so this replay is dropped. Had its date of 9 been taken over, it
    // would stand first in both lists.
    AddReplay("old", m_forest, 9);
    EXPECT_THAT(Session::Replays(), ElementsAre(newest, other, old));
    EXPECT_THAT(Session::ReplaysOutpost().at(m_forest), ElementsAre(newest, old));
}

TEST_F(SessionTest, TheCataloguesAreInTheirOrder)
{
    EXPECT_EQ(Session::AllUnits().front()->m_nameKey, "unit.peasant.name");
    // Two of the four units are heroes and do not count as troops.
    EXPECT_EQ(Session::AllTroops().size(), 2u);
    const auto wolf = Session::FindHero("unit.wolf.name"), bear = Session::FindHero("unit.bear.name");
    EXPECT_THAT(Session::OrderedHeroes(), ElementsAre(wolf, bear));
    // Owning a hero outranks the ordering number: the bear has 4 and the wolf 3, yet with one in
    // stock the bear comes first.
    Player().UnitRoster()->SetStock(bear, 1, -1);
    EXPECT_THAT(Session::OrderedHeroes(), ElementsAre(bear, wolf));
    // A unit that is not available can no longer be found, although it is still in the settings.
    wolf->m_availability = UnitData::Availability::No;
    EXPECT_EQ(Session::FindHero("unit.wolf.name"), nullptr);
    EXPECT_EQ(Session::FindTroop("unit.bear.name"), nullptr);
}

TEST_F(SessionTest, AsksTheServerOnlyWhenItMakesSense)
{
    Session::RefreshLeague(Note("league"));
    Session::SyncWorldmap();
    EXPECT_THAT(SentRequests(), ElementsAre()) << "before the end of the tutorial";

    Player().SetTutoState(TutorialState::Done);
    Session::RefreshLeague({});
    EXPECT_THAT(SentRequests(), ElementsAre()) << "in a battle";

    // The forest is flagged already, so its report is not asked for again. The harbour is not
    // flagged, and the call without a map sends a request too, which makes two.
    Player().m_replayFlags = {m_forest};
    Session::RefreshReport(m_forest, true);
    EXPECT_THAT(SentRequests(), ElementsAre()) << "known already";
    Session::RefreshReport(m_harbour, false);
    Session::RefreshReport(nullptr, false);
    EXPECT_EQ(SentRequests().size(), 2u);

    // The player has left the battle, so requests are allowed now; these two calls lead to four.
    Session::SetState(UserState::EditingActive);
    Session::SyncLeague({}, false);
    EXPECT_EQ(SentRequests().size(), 4u);
}
