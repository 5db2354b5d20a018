/*
 * Checks the unit itself and the parts that hang on it: flags, sight, ids, navigation, walking,
 * step particles, replay and the turning head. Units come from the fixture's AddUnit with data
 * from MakeData, and the tests then let the world run for seconds or single frames. The session's
 * state and the battle's status are shared, and where a test depends on them it sets them before
 * the unit is made. Flags lead to events, and they also decide whether others can see the unit.
 */
#include "battle/unit/Unit.h"

#include "battle/BattleFixture.h"
#include "battle/map/MapArea.h"
#include "battle/unit/UnitEvents.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitTargeting.h"
#include "core/event/NotificationSystem.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "engine/render/renderer/ParticleSystem.h"

namespace
{
using UnitTest = BattleFixture;

// Keeps the flags in the order in which their events arrive, so a change that was refused shows up
// as a missing entry.
struct FlagListener : Object,
                      Hears<FlagListener, UnitFlagUpdateEvent>
{
    void HandleEvent(const UnitFlagUpdateEvent& p_event) { m_heard.push_back(p_event.m_flag); }
    std::vector<UnitFlag> m_heard;
};

TEST_F(UnitTest, HasFlagIsTrueForAnyFlagOfAMask)
{
    const auto listener = std::make_shared<FlagListener>();
    NotificationSystem::Subscribe(listener.get());
    const auto unit = AddUnit(MakeData("soldier"));
    const UnitFlag both = UnitFlag::Frozen | UnitFlag::KnockedDown;

    unit->AddFlag(UnitFlag::KnockedDown);
    // Adding a mask does nothing if the unit has any flag of it: Frozen is not set, and no second
    // event is sent.
    unit->AddFlag(both);
    EXPECT_FALSE(unit->HasFlag(UnitFlag::Frozen)) << "it had a part of them already";
    EXPECT_TRUE(unit->HasFlag(both));
    EXPECT_EQ(listener->m_heard, std::vector{UnitFlag::KnockedDown});

    // Removing works with a mask of which only one flag is set; KnockedDown goes, and the unit can
    // move again.
    unit->RemoveFlag(both);
    EXPECT_FALSE(unit->HasFlag(both));
    EXPECT_TRUE(unit->CanMove());
}

TEST_F(UnitTest, HiddenUnitsAreSeenOnlyBySomeAndDeadOnesByNone)
{
    struct Case
    {
        UnitFlag m_unit, m_observer;
        bool m_seen;
    };
    const auto data = MakeData("soldier");
    // Invisibility hides a unit from ordinary observers, but not from one that can detect it or is
    // invisible itself. Being frozen gives an invisible unit away. Death outweighs everything,
    // even an observer with detection.
    for (const Case& each : {Case{UnitFlag::None, UnitFlag::None, true},
                             {UnitFlag::Invisibility, UnitFlag::None, false},
                             {UnitFlag::Invisibility, UnitFlag::CanDetectInvisibility, true},
                             {UnitFlag::Invisibility, UnitFlag::Invisibility, true},
                             {UnitFlag::Invisibility | UnitFlag::Frozen, UnitFlag::None, true},
                             {UnitFlag::Dead, UnitFlag::CanDetectInvisibility, false}})
    {
        const auto unit = AddUnit(data), observer = AddUnit(data);
        unit->AddFlag(each.m_unit);
        observer->AddFlag(each.m_observer);
        EXPECT_EQ(unit->CanBeDetected(observer.get(), false), each.m_seen) << static_cast<int>(each.m_unit);
    }
}

TEST_F(UnitTest, RangesDependOnTheSideUnlessTheUnitHasItsOwn)
{
    const auto data = MakeData("soldier");
    EXPECT_EQ(AddUnit(data, {}, TeamPlayer::Active)->AggroRange(), 3);
    EXPECT_EQ(AddUnit(data, {}, TeamPlayer::Passive)->AggroRange(), 6);
    // In spite of Passive in its name, the value also replaces the range of an Active unit: 4 in
    // place of 3.
    data->m_rangeAggroPassiveOverride = 4;
    EXPECT_EQ(AddUnit(data, {}, TeamPlayer::Active)->AggroRange(), 4);
}

TEST_F(UnitTest, IdsFollowTheOrderOfCreationAndBeginAnewWithTheNextScene)
{
    const auto data = MakeData("soldier");
    // A Ref doesn't keep its object alive; it turns false when the object ends, which is what the
    // checks below rely on.
    const Ref<Unit> first = AddUnit(data), second = AddUnit(data);
    const Ref<SceneObject> body = first->m_transform;
    EXPECT_EQ(first->m_id, 0);
    EXPECT_EQ(second->m_id, 1);
    first->End();
    EXPECT_FALSE(first);
    EXPECT_FALSE(body);
    // The id of the ended unit isn't given out again. Three units were made and one has ended, so
    // scripts see two.
    EXPECT_EQ(AddUnit(data)->m_id, 2);
    EXPECT_EQ(Unit::ScriptUnits().Size(), 2u);

    Session::Reset();
    EXPECT_TRUE(Unit::m_allUnits.empty());
    m_world.Frame(kFrame); // the old scene runs on for a moment
    EXPECT_EQ(AddUnit(data)->m_id, 0);
}

TEST_F(UnitTest, AttackersHaveNoNavigationUntilTheyLand)
{
    // Comes before the units, since the status at the time of their creation decides whether their
    // agent runs.
    BattleSystem::SetStatus(BattleStatus::WaitingLanding);
    const auto data = MakeData("soldier");
    EXPECT_FALSE(AddUnit(data, {}, TeamPlayer::Active)->m_transform->GetComponent<NavMeshAgent>()->IsRunning());
    EXPECT_TRUE(AddUnit(data, {}, TeamPlayer::Passive)->m_transform->GetComponent<NavMeshAgent>()->IsRunning());
}

TEST_F(UnitTest, ModelsMadeInAdvanceAreTakenFirst)
{
    const auto data = MakeData("soldier");
    // Puts one model in store. The new unit must take that one, which leaves the store empty, and
    // hang it below its own object.
    Unit::Preload(data->m_model.front(), 1);
    EXPECT_EQ(AddUnit(data)->m_model->Parent()->Name(), "unit.soldier.name");
    EXPECT_EQ(Unit::Preloaded(data->m_model.front()), nullptr);
}

TEST_F(UnitTest, WalksItsPathToTheEndAndTurnsThatWay)
{
    const auto unit = AddUnit(MakeData("soldier"));
    // Two legs of 6 with a right angle between them. At the end the unit must look along the
    // second leg: a dot product above 0.9 allows about 25 degrees.
    unit->m_move->SetPath({{0, 0, 6}, {6, 0, 6}});
    Run(12);
    EXPECT_TRUE(unit->m_move->DestinationReached);
    EXPECT_LT(glm::distance(Place(*unit), {6, 0, 6}), 1);
    EXPECT_GT(glm::dot(unit->m_transform->Forward(), {1, 0, 0}), 0.9f);
    EXPECT_FALSE(unit->m_move->IsMoving());
}

TEST_F(UnitTest, ABlockedUnitDoesNotCountAsMoving)
{
    const auto unit = AddUnit(MakeData("soldier"));
    unit->m_move->SetPath({{0, 0, 20}});
    Run(2);
    EXPECT_TRUE(unit->m_move->IsMoving());
    const glm::vec3 behindTheOthers = Place(*unit);
    // Sets the unit back after each frame, as a crowd in front of it would. Its velocity stays, so
    // IsMoving has to judge by the ground it has gained, and it needs a number of frames to
    // notice.
    for (int i = 0; i < 25; ++i)
    {
        Run(kFrame);
        unit->m_transform->SetPosition(behindTheOthers);
    }
    EXPECT_GT(glm::length(unit->m_move->Velocity()), 1) << "he wants to go on";
    EXPECT_FALSE(unit->m_move->IsMoving());
    Run(0.2);
    EXPECT_TRUE(unit->m_move->IsMoving()) << "they have made way";
}

TEST_F(UnitTest, StepsRaiseParticlesOfTheGroundUntilTheUnitDies)
{
    m_data->m_areas.resize(2);
    m_data->m_areas[1].m_ID = MapAreaID::Mud;
    // Lays a strip 10 wide and 60 long, so that a walk of 20 from its middle stays on it. The tag
    // names the area, and the layer and the collider let the ground be found under the unit.
    const auto lay = [](const glm::vec3& p_place)
    {
        SceneObject& ground = SceneObject::Create("Ground");
        ground.SetPosition(p_place);
        ground.m_tag = "Mud";
        ground.m_layer = Layers::Index("MapArea");
        ground.AddComponent<BoxCollider>().m_size = {10, 0.1f, 60};
        return &ground.AddComponent<MapArea>();
    };
    lay({-20, 0, 0});
    lay({20, 0, 0})->m_stepsTemplate = Assets::LoadTemplate("fx/WaterSteps");
    // The strips cover x from -25 to -15 and from 15 to 25; at 0 there is bare ground and no
    // particles may appear. The right strip has a template of its own, which goes before the usual
    // steps.
    for (const auto& [place, drops] : {std::pair(-20.0f, "Steps"), std::pair(0.0f, ""), std::pair(20.0f, "WaterSteps")})
    {
        const auto unit = AddUnit(MakeData("soldier"), {place, 0, 0});
        unit->m_move->SetPath({{place, 0, 20}});
        Run(2);
        auto* const particles = unit->m_model->GetComponentInChildren<ParticleSystem>();
        ASSERT_EQ(particles ? particles->Owner().Name() : "", drops);
        if (!particles)
            continue;
        EXPECT_GT(particles->Count(), 0u);
        // Death must stop new particles, and a second is enough for the last ones to fade.
        unit->AddFlag(UnitFlag::Dead);
        Run(1);
        EXPECT_FALSE(particles->IsAlive());
    }
}

TEST_F(UnitTest, AReplayLeadsItFromSampleToSample)
{
    Session::SetState(UserState::WatchingReplay);
    const auto unit = AddUnit(MakeData("soldier"), {1, 0, 0});
    m_world.Frame(kFrame);
    // The way goes from z 1 to z 3. Five tenths of it give 1 + 0.5 * 2 = 2; ten frames later the
    // unit must have stopped at 3 and not run past it.
    unit->m_move->SetReplayDestination({1, 0, 1}, {1, 0, 3});
    Run(6 * kFrame);
    EXPECT_NEAR(Place(*unit).z, 2, 0.01) << "after the sixth step it has done five tenths of the way";
    Run(10 * kFrame);
    EXPECT_NEAR(Place(*unit).z, 3, 0.01);
}

TEST_F(UnitTest, AnArcherLooksAtItsTarget)
{
    const auto data = MakeData("archer");
    // The real model is needed because the test looks for its part named "head".
    data->m_model = {Assets::LoadTemplate("units/Archer")};
    const auto archer = AddUnit(data);
    const auto enemy = AddUnit(MakeData("enemy"), {}, TeamPlayer::Passive);
    // A frame of no length poses the model without letting time pass, so the rotation at rest can
    // be read.
    m_world.Frame(0);
    auto* const model = archer->m_model->GetComponent<ModelRenderer>();
    const auto head = static_cast<std::size_t>(model->FindPart("head"));
    const glm::quat atRest = model->m_pose[head].m_rotation;

    const glm::vec3 right = archer->m_transform->Rotation() * glm::vec3(1, 0, 0);
    // Exactly to the right, a quarter turn from where the archer looks. The head takes 45 degrees
    // of it, so the x of its look is sin 45, about 0.707.
    enemy->m_transform->SetPosition(Place(*archer) + right * 5.0f);
    archer->m_targeting->SetTarget(1, enemy);
    m_world.Frame(0);
    m_world.Frame(0);
    // Takes the rest pose out of the head's rotation, so that only the turn towards the target is
    // left, and applies it to the forward direction.
    const glm::vec3 look = model->m_pose[head].m_rotation * glm::inverse(atRest) * glm::vec3(0, 0, 1);
    EXPECT_NEAR(look.x, std::sqrt(0.5f), 0.01f) << "half of the quarter turn is the body's";

    archer->m_targeting->SetTarget(0, nullptr);
    m_world.Frame(0);
    EXPECT_EQ(model->m_pose[head].m_rotation, atRest);
}
} // namespace
