// A stage of the campaign, fought with one finger from the landing to the result.
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/UiSetup.h"
#include "presentation/camera/CameraPan.h"
#include "presentation/camera/CameraZoom.h"

#include <glm/geometric.hpp>

namespace
{
class BattleTouchTest : public GameFixture
{
protected:
    BattleTouchTest()
    {
        Input::Reset();
        Graphics::SetSize(1280, 720);
        InstallInput(*m_world);
        InstallUi(*m_world);
        InstallNavigation(*m_world);
        InstallAnimation(*m_world);
    }
    ~BattleTouchTest() override { Input::Reset(); }

    bool WaitFor(BattleStatus p_status, double p_seconds)
    {
        for (double time = 0; time < p_seconds && BattleSystem::Status() != p_status; time += 0.1)
            Frame();
        return BattleSystem::Status() == p_status;
    }
    /// The whole map on one screen.
    static void StepBack()
    {
        Camera& camera = *Camera::Main();
        camera.GetComponent<CameraPan>()->SetEnabled(false);
        camera.GetComponent<CameraZoom>()->SetEnabled(false);
        camera.m_orthographicSize = 25;
        camera.Owner().SetPosition({0, 20, -26});
    }
    void Drag(const glm::vec3& p_from, const glm::vec3& p_to)
    {
        const auto touch = [&](Input::Event::Kind p_kind, const glm::vec3& p_place)
        {
            Input::Feed({p_kind, 1, glm::vec2(Camera::Main()->WorldToScreen(p_place)), 0, {}});
            Frame();
        };
        touch(Input::Event::Kind::TouchDown, p_from);
        touch(Input::Event::Kind::TouchMove, p_to);
        touch(Input::Event::Kind::TouchUp, p_to);
    }
    /// The capture point that the squads go for next: all of them together.
    static const Objective* Goal()
    {
        const auto held = [](const Ref<Objective>& p_point) { return p_point->m_owner != ObjectiveOwner::PlayerPassive; };
        const auto next = std::ranges::find_if_not(Objective::m_allObjectives, held);
        return next == Objective::m_allObjectives.end() ? nullptr : next->Get();
    }
};

TEST_F(BattleTouchTest, OneFingerWinsAStage)
{
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    AttackStage("stage.ford");
    ASSERT_TRUE(WaitFor(BattleStatus::WaitingLanding, 60));
    Live(3);
    BattleSystem::ForceStartBattle();
    ASSERT_TRUE(WaitFor(BattleStatus::InBattle, 10));
    Live(4);
    while (BattleSystem::Status() == BattleStatus::InBattle)
    {
        StepBack();
        for (const auto& group : std::vector(SquadGroup::m_allGroups))
            if (const Objective* const goal = Goal();
                goal && group->m_team == TeamPlayer::Active && group->CanFollowActiveOrder() && !group->m_move->HasDestination())
                Drag(group->m_move->Centroid(), goal->Owner().Position());
        Live(0.5);
    }
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
}
} // namespace
