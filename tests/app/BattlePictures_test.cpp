// Pictures to look at: battles of several kinds, from the view of the map to the result. The variable SPEECH selects a language.
#include "app/BattleCommander.h"
#include "app/GrownCamp.h"
#include "app/LatestReplay.h"
#include "app/PictureWindow.h"
#include "app/StageAttack.h"
#include "army/Army.h"
#include "battle/map/Objective.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"

namespace
{
// Takes pictures of four battles on their way from the map to the result: a campaign stage, a
// raid, a replay and a practice. The constructor prepares a camp, and Watch then follows whichever
// battle the test has just started. Watch also leaves that battle, so the next can start from the
// same session.
class BattlePictures : protected PictureWindow,
                       public GrownCamp
{
protected:
    BattlePictures()
    {
        ComeHomeAt(5, Mood::Rich);
        if (getenv("SPEECH"))
            Quorvel::LanguageManager::SetCustomLanguage(getenv("SPEECH"), false);
        BattleCommander::Create();
    }
    /// Takes pictures before the start, after the first capture and at the end, then leaves the battle.
    void Watch(const std::string& p_name)
    {
        FinishLoading();
        Live(2);
        Shoot(p_name + "-start");
        RunUntil([] { return Objective::NbObjective(ObjectiveOwner::PlayerActive) > 0 || BattleSystem::IsOver(); });
        // Four steps of 0.04 s put these six pictures 0.16 s apart, close enough to show the
        // capture as it moves.
        for (int i = 0; i < 6; ++i)
        {
            for (int step = 0; step < 4; ++step)
                Frame(0.04);
            Shoot(fmt::format("{}-taken-{}", p_name, i));
        }
        RunUntil(BattleSystem::IsOver);
        for (int i = 0; i < 5; ++i)
        {
            Live(0.2);
            Shoot(fmt::format("{}-end-{}", p_name, i));
        }
        Live(4);
        Shoot(p_name + "-result");
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        Live(1);
        FinishLoading();
    }
    template <class Test>
    void RunUntil(const Test& p_isReached)
    {
        // Gives up after 10'000 frames, which is 400 s of battle, and reports no failure. If the
        // condition already holds, no frame runs.
        for (int i = 0; i < 10'000 && !p_isReached(); ++i)
            Frame(0.04);
    }
};

TEST_F(BattlePictures, DISABLED_AreWritten)
{
    AttackStage("stage.mill");
    Watch("campaign");
    AttackStage("anybody");
    Watch("raid");
    // The replay arrives in a callback, and the short Live below lets it come before Watch waits
    // for loading.
    FindLatestReplay([](const auto& p_replay) { p_replay->Watch(DefenseLogOrigin::List); });
    Live(0.2);
    Watch("replay");
    const auto plan = std::make_shared<Army>(Session::FindMap("MapMeadow"));
    plan->AddSquad(TeamPlayer::Passive, 0)->SelectHero(Session::FindUnit("unit.dwarf.name"), false);
    Session::SetPassiveArmyCurrentlyEdited(plan);
    Session::StartPractice();
    Watch("practice");
}
} // namespace
