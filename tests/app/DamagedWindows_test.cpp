// The game with damaged templates of all its windows: taps open nothing, the log names the file, and the player goes on.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "engine/render/Camera.h"
#include "presentation/input/ElementInteraction.h"
#include "world/map/OpenWorldmap.h"

namespace
{
namespace fs = std::filesystem;

// Runs the game on a copy of the assets in which the templates with names beginning with UI can't
// be parsed, and checks that taps and battles go on without those windows. StartWith changes the
// folder only while no game runs, and the destructor returns to the whole assets. Taps are
// followed by a check that no popup is displayed.
class DamagedWindowsTest : public GameFixture
{
protected:
    DamagedWindowsTest() : m_whole(Assets::Folder())
    {
        const fs::path damaged = m_folder / "assets";
        fs::copy(m_whole, damaged, fs::copy_options::recursive);
        // Worldmap.json doesn't begin with "UI" and stays whole here; the test that needs it
        // broken damages it itself.
        for (const auto& file : fs::recursive_directory_iterator(damaged / "templates"))
            if (file.path().filename().string().starts_with("UI"))
                Damage(file.path());
        StartWith(damaged);
        const auto player = ::NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(2);
    }
    // The folder is a static setting that outlives this fixture, so later tests would otherwise
    // load the damaged copy.
    ~DamagedWindowsTest() override
    {
        EndGame();
        Assets::SetFolder(m_whole);
    }

    // Opening the stream empties the file. What is written ends after a key, without a value or
    // closing brace, so it is no valid JSON.
    static void Damage(const fs::path& p_template) { std::ofstream(p_template) << R"({ "name": )"; }
    void StartWith(const fs::path& p_assets)
    {
        EndGame();
        Assets::SetFolder(p_assets);
        StartGame();
        InstallEverything();
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    }

    void TapThings()
    {
        for (const auto& thing : m_world->FindComponents<ElementInteraction>())
        {
            // Runs the handler directly, which also reaches things outside the screen.
            thing->m_onClick.Run();
            Frame();
            EXPECT_FALSE(PopupSystem::DisplayingPopup()) << thing->Owner().Path();
        }
    }
    void TapButtons()
    {
        // An earlier tap may have hidden a button of this list, hence the check. WorldMap is left
        // out because it would leave the scene whose buttons are being tried.
        for (const auto& button : ButtonsInReach())
            if (button->Owner().IsActive() && button->Owner().Name() != "WorldMap")
            {
                Tap(button->Owner());
                EXPECT_FALSE(PopupSystem::DisplayingPopup()) << button->Owner().Path();
            }
    }

    const fs::path m_whole;
};

TEST_F(DamagedWindowsTest, TapsInTheCampAndOnTheWorldMapOpenNothing)
{
    TapThings();
    TapButtons();
    // Several taps may ask for the same template, but the log names it once.
    EXPECT_EQ(m_log.Count("UIPopupUpgradeMine.json"), 1);
    OpenWorldmap::DisplayWorldMap(true);
    Live(2);
    TapButtons();
}

TEST_F(DamagedWindowsTest, ADamagedWorldMapLeavesThePlayerInTheCamp)
{
    // Assets::Folder() is the copy at this point, so the original stays whole. The restart makes
    // the game read the file anew.
    Damage(Assets::Folder() / "templates/worldmap/Worldmap.json");
    StartWith(Assets::Folder());
    ASSERT_TRUE(ReachCamp());
    Live(2);
    Tap(*m_world->Find("Interface/WorldMap"));
    EXPECT_FALSE(OpenWorldmap::WorldmapDisplayed());
    EXPECT_TRUE(Camera::Main());
    EXPECT_TRUE(m_world->Find("Interface/WorldMap"));
}

/// The window with the result has the only button that leads home, and another one asks what to do when the server refuses the result.
TEST_F(DamagedWindowsTest, BattlesLeadHomeWithoutTheirLastWindow)
{
    // Waits for at most 10,000 frames of 0.04 s, which are 400 seconds of the game.
    const auto await = [this](BattleStatus p_status)
    {
        for (int i = 0; i < 10'000 && BattleSystem::Status() != p_status; ++i)
            Frame(0.04);
        EXPECT_EQ(BattleSystem::Status(), p_status);
    };
    BattleCommander::Create();
    for (const bool isRefused : {false, true})
    {
        SCOPED_TRACE(isRefused);
        if (isRefused)
            m_server->Control().Add({.m_request = "campaign_battle_result", .m_status = 500});
        AttackStage("stage.ford");
        // The battle must be seen to begin first, or a NoBattle from before it would end the
        // second wait at once.
        await(BattleStatus::InBattle);
        await(BattleStatus::NoBattle);
        ASSERT_TRUE(ReachCamp());
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
    }
}
} // namespace
