// Fingers that tap, drag, type and press the back key at random, in the real game against the real server. Afterwards OK, close, back and
// waiting lead to the camp, which shows what the account holds.
//
// By default the seed is always the same. GTEST_SHUFFLE=1 GTEST_RANDOM_SEED=7 changes it, also from run to run of --gtest_repeat=100. A
// failure prints the seed that repeats it.
#include "app/BattleCommander.h"
#include "app/CampaignFixture.h"
#include "app/Holdings.h"
#include "app/StageAttack.h"
#include "engine/platform/Application.h"
#include "engine/render/Camera.h"
#include "plan/Zerkavon.h"
#include "presentation/camera/CameraFade.h"
#include "presentation/input/ElementInteraction.h"
#include "world/CampaignStage.h"
#include "world/Map.h"
#include "world/map/OpenWorldmap.h"

#include <gmock/gmock.h>
#include <random>

namespace
{
// Plays at random and then checks that nothing was lost. PlayAfter prepares an account and calls
// Play once for each place to begin; Play mixes actions with faults of the network, ends the
// faults, finds the way home and compares the game with the account. Every choice is drawn from
// m_chance, so a seed repeats a run only as long as the draws keep their number and order: a new
// action or an extra draw changes all that follows. Each action adds a line to m_story, which is
// printed with the seed after a failure.
class RandomFingersTest : public CampaignFixture
{
protected:
    RandomFingersTest()
    {
        // The game's own dice get the seed too, or the same fingers would meet a different game.
        Random::Seed(kSeed);
        // The short times let requests without an answer fail soon. The setting is static, so the
        // destructor restores it for the tests that follow.
        HttpClient::m_patience = {{0.01, 0.01, 0.01}, {0.3, 10, 10}};
    }
    ~RandomFingersTest() override
    {
        HttpClient::m_patience = {};
        Application::Reset();
        if (HasFailure())
            fmt::print("Seed {}:{}\n", kSeed, m_story);
    }

    // --- Chance, which depends on the seed alone ---
    int Any(int p_end) { return std::uniform_int_distribution(0, p_end - 1)(m_chance); }
    // Null for an empty list, and then nothing is drawn either.
    template <class T>
    std::shared_ptr<T> AnyOf(const std::vector<std::shared_ptr<T>>& p_all)
    {
        return p_all.empty() ? nullptr : p_all[static_cast<std::size_t>(Any(static_cast<int>(p_all.size())))];
    }
    glm::vec2 AnyPoint()
    {
        // Drawn in a statement of its own, before y, so that the order of the two draws is plain
        // and fixed.
        const int x = Any(Graphics::Size().x);
        return {x, Any(Graphics::Size().y)};
    }

    // --- Time, with or without waiting for answers ---
    void Frame(double p_seconds = 0.1) override { m_isLate ? FrameWithoutReplies(p_seconds) : GameFixture::Frame(p_seconds); }
    void Watch(int p_frames)
    {
        for (int i = 0; i < p_frames; ++i)
            Frame();
    }

    // --- What a finger can do ---
    void Press(Key p_key)
    {
        // Key down and key up reach the game within one frame, as in a very quick press.
        for (const auto kind : {Input::Event::Kind::KeyDown, Input::Event::Kind::KeyUp})
            Input::Feed({kind, static_cast<int>(p_key), {}, 0, {}});
        Frame();
    }
    static glm::vec2 Centre(const SceneObject& p_part) { return p_part.GetComponent<RectTransform>()->ScreenRect().Center(); }
    void TapOn(const std::shared_ptr<Button>& p_button)
    {
        // Noted before the tap, which may remove the button.
        Note("taps " + p_button->Owner().Path());
        Tap(Centre(p_button->Owner()));
    }

    void TapButton()
    {
        if (const auto button = AnyOf(ButtonsInReach()))
            TapOn(button);
    }
    void TapTwice()
    {
        if (const auto button = AnyOf(ButtonsInReach()))
        {
            // The place is remembered because the first tap may close the window with the button.
            // The second then hits whatever lies there now.
            const glm::vec2 place = Centre(button->Owner());
            TapOn(button);
            Tap(place);
        }
    }
    /// Taps a thing in the scene, for example a building.
    void TapThing()
    {
        const auto thing = AnyOf(m_world->FindComponents<ElementInteraction>());
        // There may be no camera, and without one the thing has no place on the screen.
        if (!thing || !Camera::Main())
            return;
        Note("taps " + thing->Owner().Path());
        Tap(glm::vec2(Camera::Main()->WorldToScreen(thing->Owner().Position())));
    }
    void TapAnywhere()
    {
        const glm::vec2 point = AnyPoint();
        Note(fmt::format("taps {} {}", point.x, point.y));
        Tap(point);
    }
    void Drag()
    {
        const glm::vec2 from = AnyPoint(), to = AnyPoint();
        Note(fmt::format("drags {} {} to {} {}", from.x, from.y, to.x, to.y));
        Touch(Input::Event::Kind::TouchDown, from);
        // The finger moves in three steps: from x = 100 to x = 200 it passes 130 and 160.
        for (const float share : {0.3f, 0.6f, 1.0f})
            Touch(Input::Event::Kind::TouchMove, glm::mix(from, to, share));
        Touch(Input::Event::Kind::TouchUp, to);
    }
    void Type()
    {
        Note("types");
        Input::Feed({Input::Event::Kind::Text, 0, {}, 0, "So it is"});
        Press(Any(2) ? Key::Return : Key::Space);
    }
    void GoBack()
    {
        Note("presses back");
        Press(Key::Escape);
    }
    void Wait()
    {
        // Between 0 and 29 frames of 0.1 s, so at most 2.9 s.
        const int frames = Any(30);
        Note(fmt::format("waits {:.1f} s", frames * 0.1));
        Watch(frames);
    }
    void Act()
    {
        using T = RandomFingersTest;
        // The repetitions are weights: of 13 entries five are TapButton and two TapThing, so a
        // button is tapped in 5 of 13 actions and the back key pressed in 1 of 13.
        constexpr void (T::*kActions[])() = {&T::TapButton, &T::TapButton, &T::TapButton, &T::TapButton,   &T::TapButton,
                                             &T::TapTwice,  &T::TapThing,  &T::TapThing,  &T::TapAnywhere, &T::Drag,
                                             &T::Type,      &T::GoBack,    &T::Wait};
        (this->*kActions[Any(std::size(kActions))])();
    }

    // --- Faults of the network ---
    void LoseAnAnswer()
    {
        Note("(loses an answer)");
        m_server->Control().Add({.m_cut = Any(2) ? 0 : 20});
    }
    void FallSilent()
    {
        Note("(the line falls silent)");
        m_server->Control().Add({.m_late = 1000});
    }
    /// Delays all answers until the faults are cleared.
    void ComeLate()
    {
        Note("(answers are late)");
        m_server->Control().Add({.m_times = -1, .m_late = 1000});
        // From now on Frame no longer waits for replies, which would hold up the test as long as
        // they are late.
        m_isLate = true;
    }
    void BeGood()
    {
        if (m_isLate)
            Note("(answers come)");
        // Also removes single faults that no request has met yet.
        m_server->Control().ClearFaults();
        m_isLate = false;
    }
    void Trouble()
    {
        using T = RandomFingersTest;
        constexpr void (T::*kTroubles[])() = {&T::LoseAnAnswer, &T::FallSilent, &T::ComeLate, &T::BeGood};
        // Trouble comes before one action in four, and each kind is equally likely: 1 in 16 for
        // each, or about 2.5 times in 40 actions.
        if (Any(4) == 0)
            (this->*kTroubles[Any(std::size(kTroubles))])();
    }

    // --- Where the player begins ---
    void StayInCamp() {}
    void OpenMap() { OpenWorldmap::DisplayWorldMap(true); }
    void OpenPlan()
    {
        const auto& plans = Session::UserCurrent()->m_plans;
        if (!plans.empty())
            Session::LoadUserOutpost(Assets::Load<Map>(AnyOf(plans)->m_mapName));
    }
    /// Attacks a player's plan, or the campaign's current stage if the player can pay for it, which AttackStage doesn't check.
    void StartBattle()
    {
        const auto stage = Session::CampaignCurrent();
        // The whole condition before the question mark belongs together: "anybody" is attacked in
        // half of the cases, and also whenever the stage is too expensive.
        AttackStage(Any(2) || !BankAccount::Bankable(stage->GetBattleTax()) ? "anybody" : stage->m_nameKey);
    }

    // --- The way home ---
    bool IsHome() const
    {
        // The scene's name alone isn't enough, since the camp can be active while it is loading,
        // fading in or covered by a popup or the map.
        return m_world->ActiveScene() == "CampScene" && !Session::LevelLoading() && !CameraFade::Loading() &&
               !PopupSystem::DisplayingPopup() && !OpenWorldmap::WorldmapDisplayed();
    }
    void ComeHome()
    {
        constexpr int kLongest = 200;
        // Each round takes one step and then waits 2 s, so the player has at least 400 s to get
        // home.
        for (int i = 0; i < kLongest && !IsHome(); ++i)
        {
            LeadOn();
            Watch(20);
        }
        // Only for the story of a failure: at home the list is empty and nothing is noted.
        for (const auto& button : IsHome() ? std::vector<std::shared_ptr<Button>>() : ButtonsInReach())
            Note("could tap " + button->Owner().Path());
        ASSERT_TRUE(IsHome()) << "he stays in " << m_world->ActiveScene();
    }
    void LeadOn()
    {
        static const std::set<std::string_view> kOk{"Accept",  "Close",  "Continue", "Validate", "Back",
                                                    "Decline", "Cancel", "Camp",     "Home",     "Outside"};
        auto buttons = ButtonsInReach();
        std::erase_if(buttons, [](const auto& p_button) { return !kOk.contains(p_button->Owner().Name()); });
        // Going back now and then, even with buttons in reach, keeps a button that leads nowhere
        // from being the only thing tried.
        if (buttons.empty() || Any(4) == 0)
            return GoBack();
        TapOn(AnyOf(buttons));
    }

    // --- Checks ---
    void ExpectTheTruth()
    {
        Live(12); // until all squads are saved
        Holdings game = Holdings::InTheGame();
        Player asks = ServerFixture::NewPlayer();
        asks.m_token = Quorvel::RequestManager::Instance().Token();
        asks.Send("GET", "camps/get"); // makes the server store the troops trained meanwhile
        const Value accounts = Server::ReadContentFile(m_folder / "accounts.json");
        Holdings server = Holdings::OnTheServer(accounts[Server::kAccounts].Members().begin()->second, m_server->Clock().Now());
        // The two records are made at different moments, so what changes with time alone is left
        // out of both.
        game.ForgetWhatTimeTells();
        server.ForgetWhatTimeTells();
        // Compared in both directions, because each difference names only what one side has and
        // the other lacks.
        EXPECT_THAT(game.Without(server), testing::IsEmpty()) << "the server knows nothing of this";
        EXPECT_THAT(server.Without(game), testing::IsEmpty()) << "the game doesn't show this";
        for (const auto& line : m_log.Lines())
            EXPECT_NE(line.m_level, LogLevel::Error) << line.m_text;
        // The next check then reports only its own errors.
        ClearLog();
    }

    void Play(void (RandomFingersTest::*p_begin)(), bool p_badNetwork)
    {
        constexpr int kActions = 40;
        (this->*p_begin)();
        for (int i = 0; i < kActions; ++i)
        {
            if (p_badNetwork)
                Trouble();
            // The action follows the trouble, so that its requests can meet the fault.
            Act();
        }
        // The faults end first: with answers still held back, the way home could wait for a scene
        // that needs them.
        BeGood();
        ComeHome();
        // A failed ASSERT in ComeHome leaves only that method, so the comparison has to be skipped
        // here.
        if (IsHome())
            ExpectTheTruth();
    }
    /// Gives the player storages, and money for nearly everything.
    static void Enrich(Value& p_account)
    {
        // Starts from an empty list, so that no older storage stands beside the new ones.
        p_account.Set("storages", Value::NewList());
        for (const char* const currency : {"Freemium1", "Freemium2", "Freemium3"})
        {
            p_account["storages"].AsList()->push_back(
                Value::Of({{"resource_type", currency}, {"index", 0}, {"level", 5}, {"next_level_at", {}}}));
            p_account["money"].AsDictionary()->Set(currency, 10'000);
        }
        p_account["money"].AsDictionary()->Set("Premium", 1000);
    }
    void EnterCamp()
    {
        StartGame();
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        BattleCommander::Create();
        ASSERT_TRUE(ReachCamp());
        Live(2);
    }
    /// Plays as a new player, or as one who has won the stages before p_stage.
    void PlayAfter(int p_stage)
    {
        using T = RandomFingersTest;
        // A fatal failure in a called method doesn't stop the caller; this macro does.
        ASSERT_NO_FATAL_FAILURE(Prepare(p_stage, 0));
        Live(11); // until the army is saved
        // The account is changed only while no game is running that could still save its own
        // state.
        EndGame();
        // The new player stays poor, so that the beginning is tried as it really is.
        if (p_stage)
            ChangeAccount(Enrich);
        ASSERT_NO_FATAL_FAILURE(EnterCamp());
        // The four beginnings share one game and account, each starting from the camp that the
        // last one returned to. After a failure the others are left out, which also keeps the
        // story of the failed one.
        for (const auto begin : {&T::StayInCamp, &T::OpenMap, &T::OpenPlan, &T::StartBattle})
            if (!HasFailure())
            {
                m_story = fmt::format(" after {} battles", p_stage);
                Play(begin, Any(2));
            }
        ASSERT_NO_FATAL_FAILURE(EnterCamp()); // after a new sign-in, too, the game must match the account
        ExpectTheTruth();
    }
    void Note(const std::string& p_action) { m_story += fmt::format("\n  {:.1f} {}", m_world->GetClock().Time(), p_action); }

    // The variable only decides whether the framework's seed is used, which also changes with each
    // repetition; otherwise it is 101.
    const int kSeed = getenv("GTEST_RANDOM_SEED") ? testing::UnitTest::GetInstance()->random_seed() : 101;
    // Must be declared after kSeed, because members are initialised in the order of their
    // declaration.
    std::mt19937 m_chance{static_cast<unsigned>(kSeed)};
    bool m_isLate = false;
    std::string m_story;
};

TEST_F(RandomFingersTest, AnyInputLeavesAWayHomeAndTheAccountIntact)
{
    // Both rounds draw from the same chance, so a failure in the second one is repeated only if
    // the first runs before it.
    for (const int stage : {0, 12})
        PlayAfter(stage);
}
} // namespace
