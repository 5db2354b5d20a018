// A player leaves the squad's editor before choosing troops. The squad is gone afterwards, whichever way he goes.
#include "app/plan/PlanVisit.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/EditorFinger.h"
#include "army/slot/OpenNewSquad.h"

#include <functional>

namespace
{
class UnfinishedSquadTest : public PlanVisit
{
protected:
    /// Opens a plan with one squad, and chooses the hero of a second one.
    std::shared_ptr<Army> BeginSquad()
    {
        // BeginSquad runs once for each way of leaving, so the plan of the round before has to go
        // before a new one is added for the same map.
        Session::UserCurrent()->m_plans.clear();
        const auto plan = AddPlan("Map/MapFord", 1);
        OpenPlan("Map/MapFord");
        // Several places may offer a new squad. Once a tap has opened the squad's editor,
        // SquadEdited() is set and the other places are skipped, so that only one squad is begun.
        for (const auto& place : m_world->FindComponents<OpenNewSquad>())
            if (place->m_info->IsActive() && !EditSquadSystem::SquadEdited())
                Tap(ScreenPoint(place->Owner().Position()));
        Live(0.3);
        EditorFinger::Choose(*Session::FindUnit("unit.sculptor.name"));
        Live(0.2);
        return plan;
    }
};

TEST_F(UnfinishedSquadTest, IsGoneWhicheverWayThePlayerLeaves)
{
    const auto meadow = Assets::Load<Map>("Map/MapMeadow");
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"back key", [this] { PressBackKey(); }},
        {"house", [this] { Tap(*m_world->Find("Interface/Home")); }},
        {"another plan", [&] { Session::LoadUserOutpost(meadow); }},
        {"a challenge from the chat",
         [&]
         {
             Session::SetOpponent(std::make_shared<Army>(meadow));
             Session::StartChallenge();
         }},
    };
    for (const auto& [name, leave] : ways)
    {
        SCOPED_TRACE(name);
        const auto plan = BeginSquad();
        // Kept from before the player leaves, to compare with afterwards: the plan then has two
        // squads, this one and the unfinished one, and only this one may remain.
        const auto complete = plan->m_squads.at(0);
        ASSERT_EQ(plan->m_squads.size(), 2u);
        leave();
        WaitForScene();
        EXPECT_EQ(plan->m_squads, std::vector{complete});
        EXPECT_FALSE(EditSquadSystem::SquadEdited());
        // Each way ends on a different screen, so the next round starts from the camp again.
        Session::LoadUserCamp();
        ASSERT_TRUE(ReachCamp());
        Live(1);
    }
}
} // namespace
