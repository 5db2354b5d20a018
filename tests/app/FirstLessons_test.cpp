// The tutorial, played by following the hand, and with random touches, interruptions and defeats.
#include "app/GameFixture.h"
#include "app/Reports.h"
#include "army/Army.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "core/language/LanguageManager.h"
#include "engine/platform/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "engine/ui/widget/Slider.h"
#include "plan/order/Order.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/DialogDisplay.h"
#include "sequence/tutorial/LessonHand.h"
#include "world/CampaignStage.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/map/WorldMapPopup.h"

#include <filesystem>
#include <fmt/ranges.h>
#include <glm/gtc/constants.hpp>
#include <gmock/gmock.h>
#include <span>

namespace
{
/// Writes pictures of the lessons if the environment variable PICTURES names a folder for them. SCREEN sets their size, for example
/// "2340x1080", SPEECH the language.
struct LessonScreen
{
    // Without PICTURES this returns before Graphics::Open, so a usual run opens no graphics and
    // Shoot does nothing.
    LessonScreen()
    {
        if (!m_pictures)
            return;
        glm::ivec2 size(1280, 720);
        // sscanf writes only the numbers that it can match: "2340" alone would give 2340 by 720.
        std::sscanf(getenv("SCREEN") ? getenv("SCREEN") : "", "%dx%d", &size.x, &size.y);
        Graphics::Open("Lessons", size.x, size.y);
    }
    void Shoot(const char* p_name)
    {
        if (!m_pictures)
            return;
        Graphics::DrawFrame();
        // The count rises with each picture and is padded to three digits, so that the files sort
        // in the order of play, such as lesson-007-battle.png.
        Graphics::SavePicture(fmt::format("{}/lesson-{:03}-{}.png", m_pictures, m_count++, p_name));
    }
    // Initialised before the constructor's body runs, which already tests it. It stays null when
    // the variable isn't set.
    const char* m_pictures = getenv("PICTURES");
    int m_count = 0;
};

// Bases are constructed in the order written here, so LessonScreen opens the graphics before
// GameFixture is set up.
class FirstLessonsTest : protected LessonScreen,
                         public GameFixture
{
protected:
    FirstLessonsTest() { Restart(); }

    /// Starts the game as after a killed process: only the files are left, and nothing was saved at the end.
    void Restart()
    {
        // EndGame may write the preferences. So they are copied aside before it and put back after
        // it, which leaves the file as it was at the moment of the "kill".
        const std::filesystem::path preferences = User::DataPathPref(), kept = m_folder / "kept.dat";
        // Set when the copy fails, for example before the first start, when there is no such file.
        // Then nothing is put back.
        std::error_code none;
        std::filesystem::copy_file(preferences, kept, std::filesystem::copy_options::overwrite_existing, none);
        EndGame();
        if (!none)
            std::filesystem::copy_file(kept, preferences, std::filesystem::copy_options::overwrite_existing);
        StartGame();
        InstallEverything();
        if (getenv("SPEECH"))
            Quorvel::LanguageManager::SetCustomLanguage(getenv("SPEECH"), false);
        // The source of the scenes belongs to the world, so it is set after StartGame, at each
        // restart.
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    }
    static ::User& Player() { return *Session::UserCurrent(); }

    /// The touch that the hand shows; none while it is hidden.
    static std::optional<FingerWay> Way() { return LessonHand::Instance() ? LessonHand::Instance()->Way() : std::nullopt; }
    /// Makes the touch that the hand shows, or enters the name.
    void FollowTheHand()
    {
        // The hand comes first; the two windows are handled only while it shows nothing. If none
        // of the three applies, no touch is made, and the caller lets time pass and tries again.
        if (const auto way = Way())
            way->IsDrag() ? Drag(way->m_from, way->m_to) : Tap(way->m_from);
        else if (PopupSystem::PopupDisplayed("popup_nickname"))
            EnterName();
        else if (PopupSystem::PopupDisplayed("popup_exit"))
            Tap(PopupPart("Window/Content/Accept")); // and stays in the game
    }
    void Drag(const glm::vec2& p_from, const glm::vec2& p_to)
    {
        Touch(Input::Event::Kind::TouchDown, p_from);
        // Eight moves in equal steps. The last one, 8/8, is p_to itself.
        for (int i = 1; i <= 8; ++i)
            Touch(Input::Event::Kind::TouchMove, glm::mix(p_from, p_to, static_cast<float>(i) / 8));
        Touch(Input::Event::Kind::TouchUp, p_to);
    }
    /// A part of the interface on the screen; none while it is hidden.
    std::optional<Rect> PlaceOf(const char* p_part) const
    {
        const SceneObject* const part = m_world->Find(p_part);
        return part && part->IsActive() ? std::optional(part->GetComponent<RectTransform>()->ScreenRect()) : std::nullopt;
    }
    // Sets the text without a keyboard and gives the window a frame to notice it before the tap.
    // The current popup must be the one with the input field.
    void EnterName()
    {
        const SceneObject& popup = *PopupSystem::CurrentPopup();
        popup.GetComponentInChildren<InputField>()->SetText("Ann");
        Frame();
        Tap(*const_cast<SceneObject&>(popup).Find("Window/Content/Validate"));
    }

    /// Follows the hand until the tutorial leaves p_state, for p_longest seconds at most. Returns whether it has left.
    bool Finish(TutorialState p_state, double p_longest = 150)
    {
        // The limit is time on the game's clock. With at least 0.7 s a round, 150 seconds allow
        // for about 200 touches. If the tutorial has already left p_state, the method returns true
        // without touching anything.
        const double end = m_world->GetClock().Time() + p_longest;
        while (Player().TutoState() == p_state && m_world->GetClock().Time() < end)
        {
            Shoot(boost::describe::enum_to_string(p_state, "?"));
            FollowTheHand();
            Live(0.7);
        }
        return Player().TutoState() != p_state;
    }
    /// Follows the hand into the next battle. Calls p_look after each touch.
    void ReachBattle(const std::function<void()>& p_look = [] {})
    {
        // Does nothing, and never calls p_look, if a battle is already running. The assertion ends
        // only this method, so after a failure the caller goes on.
        for (int touches = 0; BattleSystem::Status() != BattleStatus::InBattle; ++touches)
        {
            ASSERT_LT(touches, 200) << Where();
            Shoot("battle");
            FollowTheHand();
            Live(0.7);
            p_look();
        }
    }
    /// Taps and drags in random places, and presses the back key.
    void Fidget(int p_touches)
    {
        const glm::vec2 size(Graphics::Size());
        // Keeps 2 percent away from the edges: on a width of 1280, x lies between about 26 and
        // 1254.
        const auto anywhere = [&] { return size * glm::vec2(Random::Range(0.02f, 0.98f), Random::Range(0.02f, 0.98f)); };
        for (int i = 0; i < p_touches; ++i)
        {
            // Every third touch is a drag, and every fifth is followed by the back key. Twelve
            // touches make four drags and two back keys.
            i % 3 == 2 ? Drag(anywhere(), anywhere()) : Tap(anywhere());
            if (i % 5 == 4)
                PressBackKey();
            Live(0.3);
        }
    }

    /// Gives the screen one of four shapes, as on tablets and folding phones.
    static void TurnDevice(int p_turn)
    {
        static constexpr glm::ivec2 kShapes[] = {{2340, 1080}, {1536, 2048}, {2048, 1536}, {1280, 720}};
        // The remainder lets a caller pass any count from 0 up: lesson 5 gets the second shape,
        // 1536 by 2048.
        const glm::ivec2 shape = kShapes[p_turn % 4];
        Graphics::SetSize(shape.x, shape.y);
    }
    void LeaveForAnHour()
    {
        BeAwayFor(3600);
        Live(2);
    }

    /// The analytics reports since the last call. Equal ones in a row count once, and so do the moves of the first battle.
    static std::vector<std::string> Marks()
    {
        std::vector<std::string> marks = TakeReports();
        // The moves differ in their values. They need the same name before std::unique runs, since
        // it removes only equal neighbours. A report that returns after a different one stays in
        // the list.
        for (std::string& mark : marks)
            if (mark.starts_with("event Tuto First Move value="))
                mark = "first moves";
        marks.erase(std::unique(marks.begin(), marks.end()), marks.end());
        return marks;
    }

    // --- What the player has ---
    static std::string Army()
    {
        // Heroes with the number of their units. Compared before and after a lost battle, it shows
        // whether the losses were made good.
        std::string text;
        for (const auto& squad : Player().ActiveArmy()->m_squads)
            text += fmt::format("{} {} ", squad->m_hero->ShortName(), squad->m_units.size());
        return text;
    }
    // What the lessons win, as one text: stage, heroes, camps, outposts and the plan. It is taken
    // from the session, so after a restart it shows what the account has kept.
    static std::string Holdings()
    {
        std::string text = fmt::format("stage {}, ", Session::CampaignCurrent()->m_ordering);
        for (const char* const hero : {"unit.dwarf.name", "unit.sculptor.name"})
            text += fmt::format("{} {}, ", hero, UnitEvolutionsContainer::GetUnitLevel(Session::FindUnit(hero)));
        for (const auto& camp : Player().m_camps)
            text += fmt::format("{} {}, ", camp->Data()->m_nameKey, camp->EvolutionCurrent()->m_upgrade.m_level);
        for (const auto& outpost : StagesContainer::Outposts())
            text += outpost->Owner() == OutpostOwner::Me ? outpost->GetMapName() + ", " : "";
        const auto plan = User::GetPlan("MapMeadow", -1);
        // Without a plan the loop runs over an empty list. A squad without an order is printed
        // with the time 0.
        for (const auto& squad : plan ? plan->m_squads : std::vector<std::shared_ptr<Squad>>())
            text += fmt::format("{} after {}, ", squad->m_hero->ShortName(), squad->m_order ? squad->m_order->m_timer->m_triggerTime : 0);
        return text;
    }
    /// The present state, for messages about failures.
    std::string Where() const
    {
        // Hand, line and popup may each be missing at the moment of a failure, so each is tested
        // and printed as "-" if it is.
        const auto way = Way();
        const SceneObject* const line = m_world->Find("Dialog/Bubble/Left/Text");
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        return fmt::format("{} in {}, popup {}, hand {}, \"{}\"", boost::describe::enum_to_string(Player().TutoState(), "?"),
                           m_world->ActiveScene(), popup ? popup->Name() : "-",
                           way ? fmt::format("{:.0f} {:.0f} to {:.0f} {:.0f}", way->m_from.x, way->m_from.y, way->m_to.x, way->m_to.y)
                               : "-",
                           line ? line->GetComponent<Text>()->m_text : "-");
    }
};

TEST_F(FirstLessonsTest, FollowingTheHandCompletesTheTutorial)
{
    const double begin = m_world->GetClock().Time();
    Live(3);
    const auto gold = [] { return Player().Bank().Get(CurrencyType::Freemium1); };
    int left = 0;
    // Each round ends one lesson, whatever its number. The bound of 12 rounds stops a tutorial
    // that goes in circles.
    for (int lessons = 0; Player().TutoState() != TutorialState::Done && lessons < 12; ++lessons)
    {
        left = gold(); // before the last lesson, which replaces it with the account's money
        ASSERT_TRUE(Finish(Player().TutoState())) << Where();
        const SceneObject* const practice = m_world->Find("Interface/Practice");
        EXPECT_FALSE(practice && practice->IsActive()) << "the lessons have battles of their own";
    }
    // Time on the game's clock: all lessons together must take a player who follows the hand less
    // than eight minutes.
    EXPECT_LT(m_world->GetClock().Time() - begin, 8 * 60);
    Live(5);
    EXPECT_EQ(Player().NickName(), "Ann");
    EXPECT_EQ(m_world->ActiveScene(), "CampScene");
    EXPECT_FALSE(m_world->Find("Tutorial"));
    for (const char* const button : {"WorldMap", "HeroShop", "ItemShop", "DefenseLog", "Chat", "Settings"})
        EXPECT_TRUE(m_world->Find(fmt::format("Interface/{}", button))) << button;
    // The list is compared whole and in order, so a report that is lost, doubled or moved to
    // another lesson fails here.
    EXPECT_THAT(Marks(), testing::ElementsAre(
                             "screen App Start Loading", "publisher screen_app_start_loading", "attribution Launch user_id=?",
                             "screen 01 Squad", "publisher tutorial_01_squad", "screen Edit Squad", "screen 02 First Battle",
                             "publisher tutorial_02_first_battle", "first moves", "screen 03 Worldmap", "publisher tutorial_03_worldmap",
                             "screen 04 Outpost", "publisher tutorial_04_outpost", "screen 05 Plan", "publisher tutorial_05_plan",
                             "screen 06 Training", "publisher tutorial_06_training", "screen Train Hero 4=unit.sculptor.name",
                             "screen 07 Raid", "publisher tutorial_07_raid", "screen 08 Archers", "publisher tutorial_08_archers",
                             "screen 09 End 3=02 stage.ford 11=Boss 02 13=wood",
                             R"(publisher tutorial_09_end "boss":"Boss 02","cpgn_stage":"02 stage.ford","league":"wood")",
                             R"(publisher player_register "ftue_temp_id":?)", "attribution Registration user_id=?"));

    // That is 190. The account then counts 700 + 150 = 850, because the money spent in the lessons
    // is not taken from it.
    EXPECT_EQ(left, 700 - 10 - 450 + 150 - 200) << "what the lessons cost, and the orchard's gold";
    EXPECT_EQ(gold(), 700 + 150) << "the account's, which knows of the orchard";
    // Brings the mine up to date before the harvest, which takes what has been produced until now.
    Player().m_mines.at(0)->UpdateProduction();
    EXPECT_EQ(Player().m_mines.at(0)->Harvest(), 1800) << "a gift: the first mine is full";
    Live(1);
    const int harvested = gold();

    // Taken after the harvest, so the restart has to return the lessons' gains as well as the gold
    // just collected.
    const std::string won = Holdings();
    Restart();
    ASSERT_TRUE(ReachCamp());
    Live(1);
    EXPECT_EQ(Holdings(), won) << "the account has all that he has won";
    EXPECT_EQ(gold(), harvested);
}

TEST_F(FirstLessonsTest, EachLessonGoesOnAfterAnInterruption)
{
    const char* const only = getenv("LESSON"); // number of the only lesson to run
    // LESSON=5 gives the range from 5 to below 6; without it, the numbers 0 to 11 run.
    for (int number = only ? std::atoi(only) : 0; number < (only ? std::atoi(only) + 1 : 12); ++number)
    {
        // The number is used directly as the state's value, so the loop follows the values of the
        // enum and not the order of play.
        const auto state = static_cast<TutorialState>(number);
        Live(1);
        Player().SetTutoState(state); // it is stored at once
        Restart();
        // The lesson goes on only once its scene has loaded, so the state is compared after that.
        while (!m_world->Find("Tutorial"))
            Frame();
        EXPECT_EQ(Player().TutoState(), state);
        if (!m_pictures) // random touches can finish a lesson before its first picture
        {
            Fidget(12);
            // The lesson must bear a new shape of the screen and an hour's absence, one after the
            // other, on top of the random touches.
            TurnDevice(number);
            LeaveForAnHour();
        }
        EXPECT_TRUE(Player().TutoState() != state || Finish(state)) << Where();
        // A comparison of values: it covers the last lessons, which begin after the orchard's
        // squad has joined.
        if (state >= TutorialState::Step11_SetupArcher)
            EXPECT_EQ(Player().ActiveArmy()->m_squads.size(), 2u) << "those who won the orchard go along into the account";
    }
}

TEST_F(FirstLessonsTest, TheNameSurvivesARefusalALostAnswerAndTheBackKey)
{
    Live(1);
    Player().SetTutoState(TutorialState::Step12_PlayerName);
    Restart();
    while (!PopupSystem::PopupDisplayed("popup_nickname"))
        Frame();
    const auto name = [] { return PopupSystem::Popup("popup_nickname")->GetComponentInChildren<InputField>()->m_text; };

    // First trouble: the server answers, but refuses the item. The window with the error comes
    // first, and behind it the name must still be filled in.
    m_server->Control().Add({.m_item = Server::ItemFailure{-1, "user_create", 623, "no"}});
    EnterName();
    Live(4);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_error")) << "it stays until he has read it";
    Tap(PopupPart("Window/Content/Accept"));
    Live(1);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_nickname"));
    EXPECT_EQ(name(), "Ann");

    // Second trouble: the answer is cut short, so the game can't know whether the server has
    // created the account.
    m_server->Control().Add({.m_request = "user_create", .m_times = -1, .m_cut = 20});
    Tap(PopupPart("Window/Content/Validate"));
    Live(3);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_error"));
    m_server->Control().ClearFaults();
    Tap(PopupPart("Window/Content/Accept"));
    Live(1);

    // Third trouble: the answer is slow, and the back key comes during the wait, at frame 20 of
    // 30. The window must stay, with the name in it.
    m_server->Control().Add({.m_request = "user_create", .m_delay = 1000});
    Tap(PopupPart("Window/Content/Validate"));
    for (int i = 0; i < 30; ++i)
    {
        if (i == 20)
            Input::Feed({Input::Event::Kind::KeyDown, static_cast<int>(Key::Escape), {}, 0, {}});
        FrameWithoutReplies();
    }
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_nickname"));
    EXPECT_EQ(name(), "Ann");
    m_server->Control().ClearFaults();
    Live(3);
    EXPECT_EQ(Player().TutoState(), TutorialState::Done);
    EXPECT_EQ(Player().NickName(), "Ann");
    // The server is ended before its file is read, so that the file holds its final state.
    m_server.reset();
    // The name was sent three times, and one of the answers was lost after the request had
    // arrived. There must still be one account.
    EXPECT_EQ(Server::ReadContentFile(m_folder / "accounts.json")[Server::kAccounts].Size(), 1u) << "the lost answer left another one";
}

TEST_F(FirstLessonsTest, TheHandLeadsToTheFirstVictoryOnEveryScreen)
{
    for (const glm::ivec2& shape : {glm::ivec2(1024, 768), glm::ivec2(2340, 1080), glm::ivec2(768, 1024)})
    {
        // The size is set before the restart, so the lesson is laid out for this shape from its
        // first frame.
        Graphics::SetSize(shape.x, shape.y);
        Player().SetTutoState(TutorialState::Step02_CampaignHero);
        Restart();
        while (!m_world->Find("Tutorial"))
            Frame();
        // Shorter than the usual 150 seconds, so a hand that wastes many touches on one of the
        // shapes fails too.
        EXPECT_TRUE(Finish(TutorialState::Step02_CampaignHero, 110)) << shape.x << " " << Where();
    }
}

TEST_F(FirstLessonsTest, TheSpeechCoversNoneOfTheBattlesHeader)
{
    for (const glm::ivec2& shape : {glm::ivec2(1280, 720), glm::ivec2(1024, 768)})
    {
        Graphics::SetSize(shape.x, shape.y);
        Player().SetTutoState(TutorialState::Step04_ActiveCapture);
        Restart();
        // Counts the moments when both were visible. If the names of the parts changed, the
        // comparison would be skipped each time, and only the check at the end would notice.
        int sentences = 0;
        ReachBattle(
            [&]
            {
                const auto header = PlaceOf("Top/Battle"), speech = PlaceOf("Dialog/Bubble");
                if (!header || !speech)
                    return;
                ++sentences;
                EXPECT_FALSE(speech->Overlaps(*header)) << shape.x << " " << Where();
            });
        EXPECT_GT(sentences, 0);
    }
}

TEST_F(FirstLessonsTest, TheFirstDragsLieOnTheScreenBesideTheSpeech)
{
    for (const glm::ivec2& shape : {glm::ivec2(2340, 1080), glm::ivec2(1280, 720), glm::ivec2(1024, 768)})
        for (const TutorialState lesson : {TutorialState::Step02_CampaignHero, TutorialState::Step05_PassivePlan})
        {
            Graphics::SetSize(shape.x, shape.y);
            Player().SetTutoState(lesson);
            Restart();
            // Follows taps until the hand shows its first drag, which is looked at but not made.
            for (int touches = 0; !Way() || !Way()->IsDrag(); ++touches)
            {
                ASSERT_LT(touches, 100) << Where();
                FollowTheHand();
                Live(0.3);
            }
            Live(1.5); // the view comes to rest
            const auto way = Way();
            const auto speech = PlaceOf("Dialog/Bubble");
            ASSERT_TRUE(way && speech) << Where();
            // Checks five points along the way, since a drag can begin and end beside the bubble
            // and still pass under it.
            for (const float share : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
                EXPECT_FALSE(speech->Contains(glm::mix(way->m_from, way->m_to, share))) << shape.x << " " << Where();
            // The greater y of the two ends is what counts. On a height of 720 it must stay below
            // 612.
            EXPECT_LT(std::max(way->m_from.y, way->m_to.y), 0.85f * shape.y) << "the altar is cut off: " << shape.x << " " << Where();
        }
}

TEST_F(FirstLessonsTest, TheMapStaysFreeWhenTheHandPointsToItsEdge)
{
    Live(1);
    Restart();
    while (!Way())
        Frame();
    Camera::Main()->GetComponent<CameraZoom>()->m_zoomCurrent = 20; // the turtle lies at the lower edge now
    Live(4);
    // After four seconds the tutorial must have let go of the camera, or the player couldn't move
    // the map.
    EXPECT_FALSE(Camera::Main()->GetComponent<CameraPan>()->IsOverridden()) << Where();
}

TEST_F(FirstLessonsTest, TheViewRestsAtTheBuildingOfEachOrder)
{
    for (const glm::ivec2& shape : {glm::ivec2(2340, 1080), glm::ivec2(2048, 1536)})
        for (const TutorialState lesson :
             {TutorialState::Step01_EditSquad, TutorialState::Step08_TrainingHero, TutorialState::Step09_UpgradePeasants})
        {
            Graphics::SetSize(shape.x, shape.y);
            Live(1);
            Player().SetTutoState(lesson);
            Restart();
            while (!Way())
                Frame();
            Live(1.2); // the camera has reached the building
            // Remembered as the place that a player would aim at. If the view still drifted, the
            // building would slip away under the finger.
            const glm::vec2 building = Way()->m_from;
            Live(4);
            ASSERT_TRUE(Way()) << Where();
            // Less than one pixel in four seconds. The tap below then uses the old place and must
            // still open the building's window.
            EXPECT_LT(glm::distance(Way()->m_from, building), 1) << shape.x << " " << Where();
            Tap(building);
            Live(0.5);
            EXPECT_TRUE(PopupSystem::DisplayingPopup()) << shape.x << " " << Where();
        }
}

TEST_F(FirstLessonsTest, ACallInTheFirstBattleUnlocksNoHero)
{
    const auto isFree = [] { return Player().IsUnlocked(Session::FindUnit("unit.sculptor.name")); };
    Player().SetTutoState(TutorialState::Step02_CampaignHero);
    Restart();
    ReachBattle();
    // Hands the first two points to the player directly, without leading a squad there, so that
    // the interruption meets a battle in which something has been won.
    for (std::size_t i = 0; i < 2; ++i)
        Objective::UpdateOwner(Objective::m_allObjectives.at(i)->m_id, ObjectiveOwner::PlayerActive);
    // The game is left in the middle of the battle. The hero must stay locked, because he comes
    // with the end of the lesson.
    LeaveForAnHour();
    EXPECT_FALSE(isFree());
    EXPECT_TRUE(Finish(TutorialState::Step02_CampaignHero)) << Where();
    EXPECT_TRUE(isFree());
}

TEST_F(FirstLessonsTest, QuickTapsOnTheEndOfALessonSkipNoOtherLesson)
{
    Live(1);
    Player().SetTutoState(TutorialState::Step06_WatchingReplay);
    Restart();
    ReachBattle();
    // Waits for the end of the replay itself, as only the words after it can be tapped away.
    while (!BattleSystem::IsOver())
        Frame();
    Live(2); // the guide's last words, which a tap ends
    const auto way = Way();
    ASSERT_TRUE(way) << Where();
    for (int i = 0; i < 20; ++i) // ten taps in 0.4 s; the bubble takes 0.2 s to go
    {
        // Presses and releases alternate, one event in each frame of 0.02 s, all at the place
        // where the hand pointed at first.
        Input::Feed({i % 2 == 0 ? Input::Event::Kind::TouchDown : Input::Event::Kind::TouchUp, 1, way->m_from, 0, {}});
        Frame(0.02);
    }
    Live(1);
    // Step10 follows Step06 in the order of play, so exactly one lesson has passed. A tap too many
    // would have ended this one as well.
    EXPECT_EQ(Player().TutoState(), TutorialState::Step10_CampaignTroop) << Where();
}

TEST_F(FirstLessonsTest, EachLostBattleIsFoughtAgainAtOnce)
{
    for (const TutorialState lesson :
         {TutorialState::Step02_CampaignHero, TutorialState::Step04_ActiveCapture, TutorialState::Step10_CampaignTroop})
    {
        Player().SetTutoState(lesson);
        Restart();
        ReachBattle();
        const std::string army = Army();
        // Longer than the battle lasts, so that it is lost by the clock.
        Live(90); // no orders, until the time is up
        EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
        bool isTold = false, isReminded = false;
        // Going on leads straight into the same battle again. The two flags collect what was
        // visible after each touch, since both texts may be gone when the battle begins.
        ReachBattle(
            [&]
            {
                const SceneObject* const reminder = m_world->Find("UIPopupBattleResult/Window/PowerReminder");
                isReminded |= reminder && reminder->IsActive();
                // The sentence is looked up by its key, so the test also works in the language
                // that SPEECH sets.
                isTold |= Where().find(Quorvel::LanguageManager::GetStringForKey("lesson.again")) != std::string::npos;
            });
        EXPECT_TRUE(isTold) << "why: " << Where();
        EXPECT_FALSE(isReminded) << "no power works before the end of the lessons";
        EXPECT_EQ(Army(), army) << "at full strength";
        EXPECT_TRUE(Finish(lesson)) << Where();
    }
}

/// A zoomed-out map brings the card of a battle in the south over the outpost.
TEST_F(FirstLessonsTest, ACardOverTheOutpostGivesWayToTheHand)
{
    Live(1);
    Player().SetTutoState(TutorialState::Step04_ActiveCapture);
    Restart();
    while (!m_world->Find("Worldmap"))
    {
        FollowTheHand();
        Live(0.7);
    }
    // One step of the wheel in the middle of the screen zooms the map out.
    Input::Feed({Input::Event::Kind::Wheel, 0, glm::vec2(Graphics::Size()) * 0.5f, -1, {}});
    Live(2);
    Tap(*m_world->Find("Worldmap/View/Map/AboveClouds/Slot23/BattleMarker/Picture"));
    Live(0.3);
    Shoot("card");
    ASSERT_TRUE(WorldMapPopup::BattleToConfirm());
    // Makes sure that the card really covers the place of the hand. Otherwise the rest would pass
    // without testing anything.
    ASSERT_TRUE(WorldMapPopup::IsPoiPopupAt(Way()->m_from));
    Live(2);
    Shoot("free");
    FollowTheHand();
    Live(1);
    ASSERT_TRUE(WorldMapPopup::BattleToConfirm()) << Where();
    // The card now open belongs to the outpost: the touch went to the target of the hand and not
    // to the card that lay over it.
    EXPECT_EQ(WorldMapPopup::BattleToConfirm()->GetBattleType(), BattleType::ConquestPVE);
}

/// Before each touch that the hand shows, the player does something else. The last lesson has no hand: a window asks for the name there.
class WrongActsTest : public FirstLessonsTest,
                      public testing::WithParamInterface<TutorialState>
{
protected:
    // A wrong act, with the name under which m_tried remembers it.
    struct Act
    {
        std::string m_name;
        std::function<void()> m_do;
    };

    /// Starts the game in the lesson. The way home begins in the plan, so that is made first.
    void StartLesson()
    {
        const bool isWayHome = GetParam() == TutorialState::Step07_BackToCamp;
        Live(1);
        Player().SetTutoState(isWayHome ? TutorialState::Step05_PassivePlan : GetParam());
        Restart();
        while (!m_world->Find("Tutorial"))
            Frame();
        // The end of the plan is the beginning of the way home, so the lesson under test starts in
        // the state that a player would reach.
        if (isWayHome)
            Finish(TutorialState::Step05_PassivePlan);
    }
    /// Finishes the lesson, with detours. Returns false if the hand leads nowhere.
    bool FinishWithDetours()
    {
        const auto isOver = [] { return Player().TutoState() != GetParam(); };
        // The limit counts touches since the last detour that left the hand in place, because each
        // of those sets it back to 0. Only a hand that leads nowhere for 300 touches gives up.
        for (int touches = 0; !isOver() && touches < 300; ++touches)
        {
            // While the hand is hidden, the place doesn't matter: the loop below doesn't run then.
            const glm::vec2 place = Way() ? Way()->m_from : glm::vec2(0);
            // Tries one act after another as long as the hand stays within two pixels. Once an act
            // has moved or hidden it, the next touch follows the hand again. The loop ends by
            // itself, because each act is done once in a window or scene.
            while (Way() && DoSomethingElse(*Way()) && Way() && glm::distance(place, Way()->m_from) < 2)
                touches = 0;
            if (isOver())
                break;
            FollowTheHand();
            Live(0.7);
        }
        return isOver();
    }
    /// Does the first act that the player hasn't tried in this window or scene. Returns whether there was one.
    bool DoSomethingElse(const FingerWay& p_way)
    {
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        // The list is made anew for each call, as the last act may have changed the buttons. The
        // place is part of the name, so the back key counts once in CampScene and once again in
        // each window.
        for (const auto& [name, act] : ActsInsteadOf(p_way))
            if (const std::string inPlace = fmt::format("{} in {}", name, popup ? popup->Name() : m_world->ActiveScene());
                std::ranges::count(m_tried, inPlace) == 0)
            {
                // Noted before it is done, so that a failure during the act still finds it among
                // those tried.
                m_tried.push_back(inPlace);
                act();
                Live(0.7);
                return true;
            }
        return false;
    }

    std::vector<Act> ActsInsteadOf(const FingerWay& p_way)
    {
        // The acts run after this method has returned. So they capture places and p_way by value;
        // references would point to nothing by then.
        std::vector<Act> acts{{"back key", [this] { PressBackKey(); }}};
        // A button under the hand's own place is left out, since its tap would be the right touch.
        for (const auto& button : ButtonsInReach())
            if (const Rect place = button->GetRect().ScreenRect(); !place.Contains(p_way.m_from))
                if (const std::string path = button->Owner().Path(); !path.ends_with("BattleMarker")) // another long battle
                    acts.push_back({path, [=, this] { Tap(place.Center()); }});
        if (const SceneObject* const wheel = m_world->Find("TimeWheel/Wheel"))
            for (const float turn : {0.5f, 0.95f})
                acts.push_back({fmt::format("wheel at {}", turn), [=, this] { TurnWheel(*wheel->GetComponent<Slider>(), turn); }});
        acts.push_back({"double tap", [=, this] { Tap(p_way.m_from), Tap(p_way.m_from); }});
        acts.push_back({"drag elsewhere", [=, this] { Drag(p_way.m_from, 0.3f * glm::vec2(Graphics::Size())); }});
        // Drags a squad to where the hand's way ends, though the hand may mean another squad or no
        // squad at all. Squads that can't be selected offer no act.
        for (const auto& group : SquadGroup::m_allGroups)
            if (const Camera* const camera = Camera::Main(); camera && group->CanBeSelected() && group->m_move)
                acts.push_back({fmt::format("squad {}", group->m_squad->m_index),
                                [=, this] { Drag(glm::vec2(camera->WorldToScreen(group->m_move->Centroid())), p_way.m_to); }});
        return acts;
    }
    /// Turns the wheel step by step, as a finger does. p_turn: 0 to 1.
    void TurnWheel(const Slider& p_wheel, float p_turn)
    {
        const Rect orbit = p_wheel.m_handle->ParentRect()->ScreenRect();
        // The present position as a share of a full turn, so that the finger begins at the handle.
        const float begin = p_wheel.m_value / p_wheel.m_turn;
        const auto at = [&](float p_share)
        {
            // Goes straight from begin to p_turn. From 0.25 to 0.5, each of the eight steps is
            // 1/32 of a turn, or 11.25 degrees, small enough for the wheel to follow the
            // direction.
            const float angle = glm::two_pi<float>() * std::lerp(begin, p_turn, p_share);
            return orbit.Center() + 0.5f * orbit.m_size * glm::vec2(std::sin(angle), std::cos(angle));
        };
        Touch(Input::Event::Kind::TouchDown, at(0));
        for (int i = 1; i <= 8; ++i)
            Touch(Input::Event::Kind::TouchMove, at(static_cast<float>(i) / 8));
        Touch(Input::Event::Kind::TouchUp, at(1));
    }

    // Kept over all rounds of a test, so each new start of the lesson goes on with the acts that
    // are still untried.
    std::vector<std::string> m_tried;
};

TEST_P(WrongActsTest, TheHandStillLeadsToTheEnd)
{
    // One touch can end the lesson while much is untried. So it is repeated until nothing new is left.
    for (std::size_t before = 1; m_tried.size() != before;)
    {
        // The size at the start of the round. A round that adds nothing ends the loop, and the
        // message lists only the acts from here on, those that can have caused the failure.
        before = m_tried.size();
        StartLesson();
        ASSERT_TRUE(FinishWithDetours()) << Where()
                                         << "\ntried: " << fmt::format("{}", fmt::join(std::span(m_tried).subspan(before), ", "));
    }
}

// The lessons stand in their order of play, in which Step06 comes after Step09. The last argument
// names each test after its state, so that a single lesson can be picked by name.
INSTANTIATE_TEST_SUITE_P(Lessons, WrongActsTest,
                         testing::Values(TutorialState::Step01_EditSquad, TutorialState::Step02_CampaignHero,
                                         TutorialState::Step03_Worldmap, TutorialState::Step04_ActiveCapture,
                                         TutorialState::Step05_PassivePlan, TutorialState::Step07_BackToCamp,
                                         TutorialState::Step08_TrainingHero, TutorialState::Step09_UpgradePeasants,
                                         TutorialState::Step06_WatchingReplay, TutorialState::Step10_CampaignTroop,
                                         TutorialState::Step11_SetupArcher),
                         [](const auto& p_info) { return std::string(boost::describe::enum_to_string(p_info.param, "")); });
} // namespace
