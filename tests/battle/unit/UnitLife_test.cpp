/*
 * Checks how a unit loses life, dies and falls. Damage goes in through ApplyDamage or
 * RegisterLifeModification, and the tests run at least a frame before they read life, shields and
 * flags. Death is followed further, through the event that announces it, the end of a battle and
 * the animation of the body. Units of one test share the fixture's data, so tests that need
 * special values make their own UnitData before they add the unit.
 */
#include "battle/unit/UnitLife.h"

#include "army/UnitEvolutionData.h"
#include "army/stat/MutagenDataBase.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/BattleFixture.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitEvents.h"
#include "engine/animation/Animator.h"

namespace
{
using UnitLifeTest = BattleFixture;

TEST_F(UnitLifeTest, ArmourIceAndShieldsReduceDamage)
{
    struct Case
    {
        const char* m_what;
        int m_armor, m_shield, m_impact, m_minimal;
        bool m_frozen, m_ignoreArmor;
        int m_lifeAfter, m_shieldAfter;
    };
    // Armour 30 leaves 70 of 100, so 130 of 200 remain. Armour 95 would leave 5, but the least
    // damage is 20: 180 remain. Ice halves the blow: 50.5 of 101 counts as 50. A shield is used up
    // by one blow, however hard, and takes it whole, even when armour is ignored. Healing costs no
    // shield and may lift the life above the 200 it began with.
    for (const Case& each : {Case{"plain", 0, 0, -60, 0, false, false, 140, 0},
                             {"armour", 30, 0, -100, -20, false, false, 130, 0},
                             {"much armour leaves the least damage", 95, 0, -100, -20, false, false, 180, 0},
                             {"armour that doesn't count", 95, 0, -100, -20, false, true, 100, 0},
                             {"ice", 0, 0, -101, 0, true, false, 150, 0},
                             {"a shield takes all of it", 30, 2, -150, -20, false, false, 200, 1},
                             {"also of what goes through armour", 30, 1, -150, -20, false, true, 200, 0},
                             {"healing", 30, 2, 50, 0, false, false, 250, 2}})
    {
        const auto data = MakeData(each.m_what);
        data->m_template.m_intVariables = {{"hp", 200}, {"armor", each.m_armor}, {"shield", each.m_shield}};
        const auto unit = AddUnit(data);
        if (each.m_frozen)
            unit->AddFlag(UnitFlag::Frozen);
        unit->m_life->ApplyDamage(each.m_impact, each.m_ignoreArmor, each.m_minimal, EffectTag::Normal, {}, -1);
        Run(kFrame);
        EXPECT_EQ(unit->m_life->LifeCurrent(), each.m_lifeAfter) << each.m_what;
        EXPECT_EQ(unit->m_life->ShieldCurrent(), each.m_shieldAfter) << each.m_what;
    }
}

// The bonus under test belongs to one side. The Active side learns the priestess's Power steps one
// after another, and after each of them a frozen soldier of that side must lose less than before,
// while one of the Passive side loses as much as at the start.
TEST_F(UnitLifeTest, EachStepOfThePriestessPowerSparesTheFrozenSoldiersOfHerOwnSide)
{
    m_data->m_mutagenDataBase = Assets::Load<MutagenDataBase>("MutagenDataBase");
    const auto priestess = Assets::Load<UnitData>("units/Priestess");
    m_data->m_units.push_back(priestess);
    const auto soldier = MakeData("soldier");
    soldier->m_template.m_intVariables = {{"hp", 1000}};
    // Returns the life that a new frozen soldier of this side loses to a blow of 300. A new one is
    // made for each measurement, so it begins with 1000 and carries nothing over from the last.
    const auto harm = [&](TeamPlayer p_team)
    {
        const auto unit = AddUnit(soldier, {}, p_team);
        unit->AddFlag(UnitFlag::Frozen);
        unit->m_life->ApplyDamage(-300, false, 0, EffectTag::Normal, {}, -1);
        Run(kFrame);
        return 1000 - unit->m_life->LifeCurrent();
    };
    const int untrained = harm(TeamPlayer::Passive);
    int before = harm(TeamPlayer::Active);
    // Before any step both sides must lose the same; otherwise the later comparison with the enemy
    // would prove nothing.
    EXPECT_EQ(before, untrained);
    for (const auto& step : priestess->m_evolutions)
    {
        if (step->m_sortType != SortType::Power)
            continue;
        // The mutagens of earlier steps stay in the bundle, so the effects add up and each result
        // is compared with the one just before it.
        UnitsBundleManager::GetOwnBundle(priestess->m_nameKey)->AddMutagens(step->m_mutagens);
        const int now = harm(TeamPlayer::Active);
        EXPECT_LT(now, before) << step->m_name;
        EXPECT_EQ(harm(TeamPlayer::Passive), untrained) << "the enemy's priestess has learned nothing";
        before = now;
    }
}

TEST_F(UnitLifeTest, AStrongerUnitGetsItsShieldOnlyOnce)
{
    const auto data = MakeData("guard");
    data->m_template.m_intVariables.emplace_back("shield", 2);
    const auto unit = AddUnit(data);
    // Must be set before Init, which works out the life again: 100 times 1.5 gives 150. The shield
    // may not be added a second time, which would make 4.
    unit->m_variableBundle->SetDefaultValue("coef.power", 1.5f);
    unit->m_life->Init();
    EXPECT_EQ(unit->m_life->LifeCurrent(), 150);
    EXPECT_EQ(unit->m_life->ShieldCurrent(), 2);
}

TEST_F(UnitLifeTest, ADeadUnitIsAnnouncedOnceAndFeelsNothingMore)
{
    // Keeps the id from every death event it hears, so that a second announcement would show up as
    // a second entry.
    struct Mourner : Object,
                     Hears<Mourner, UnitDieEvent>
    {
        void HandleEvent(const UnitDieEvent& p_event) { m_dead.push_back(p_event.m_unit->m_id); }
        std::vector<int> m_dead;
    };
    const auto mourner = std::make_shared<Mourner>();
    NotificationSystem::Subscribe(mourner.get());
    const auto unit = AddUnit(MakeData("soldier"));
    // Either blow is enough to kill, and both are registered before a frame runs. The second meets
    // a unit that the first has already finished: life must stop at 0 and the event must not come
    // again.
    for (int i = 0; i < 2; ++i)
        unit->m_life->RegisterLifeModification(-150, EffectTag::Normal, {}, -1);
    Run(2 * kFrame);
    EXPECT_TRUE(unit->HasFlag(UnitFlag::Dead));
    EXPECT_EQ(unit->m_life->LifeCurrent(), 0);
    EXPECT_EQ(mourner->m_dead, std::vector{unit->m_id});
    EXPECT_EQ(Unit::m_allUnits.size(), 1u) << "the dead stay in the list";
}

TEST_F(UnitLifeTest, AtTheEndTheLosersFallButAttackersOnlyInAReplay)
{
    struct Case
    {
        UserState m_state;
        BattleStatus m_status;
        TeamPlayer m_team;
        bool m_falls;
    };
    const auto data = MakeData("soldier");
    // After ActiveWin the Passive side falls. After ActiveLose the Active side would be the one to
    // fall, but while playing it stays on its feet; only in a replay does it go down.
    for (const Case& each : {Case{UserState::PlayingActive, BattleStatus::ActiveWin, TeamPlayer::Passive, true},
                             {UserState::PlayingActive, BattleStatus::ActiveWin, TeamPlayer::Active, false},
                             {UserState::PlayingActive, BattleStatus::ActiveLose, TeamPlayer::Active, false},
                             {UserState::WatchingReplay, BattleStatus::ActiveLose, TeamPlayer::Active, true},
                             {UserState::WatchingReplay, BattleStatus::ActiveLose, TeamPlayer::Passive, false}})
    {
        Session::SetState(each.m_state);
        const auto unit = AddUnit(data, {}, each.m_team);
        m_world.Frame(kFrame);
        // The status has to stand before the event goes out, because the event itself doesn't say
        // who won.
        BattleSystem::SetStatus(each.m_status);
        if (each.m_state == UserState::WatchingReplay)
            NotificationSystem::Publish(ReplayBattleEndEvent());
        else
            NotificationSystem::Publish(BattleEndEvent());
        EXPECT_EQ(unit->HasFlag(UnitFlag::Dead), each.m_falls);
        if (each.m_state == UserState::WatchingReplay && each.m_falls)
            EXPECT_EQ(unit->m_animation->m_animator->CurrentState(), "Die") << "nobody recorded it";
        // The status and the unit would otherwise carry over into the next case: a battle already
        // decided, and a soldier who hears the next end as well.
        BattleSystem::SetStatus(BattleStatus::InBattle);
        unit->End();
    }
}

TEST_F(UnitLifeTest, ABodyFallsAwayFromTheBlow)
{
    // Angles to the right are above 0: y points up, x right, z forward.
    EXPECT_NEAR(UnitAnimation::SignedAngle({0, 0, 1}, {1, 0, 0}), 90, 0.01);
    EXPECT_NEAR(UnitAnimation::SignedAngle({0, 0, 1}, {-1, 0, 0}), -90, 0.01);
    // A direction without length has no angle; the result must be 0, not a NaN.
    EXPECT_EQ(UnitAnimation::SignedAngle({0, 0, 0}, {-1, 0, 0}), 0);

    // The blow's place is relative to a unit at the origin that looks along z: struck from the
    // front it falls back, struck from behind it falls on its face.
    for (const auto& [blow, fall] : {std::pair(glm::vec3(0, 0, 2), "Die"), std::pair(glm::vec3(0, 0, -2), "DieForwards")})
    {
        const auto unit = AddUnit(MakeData("soldier"));
        // The quaternion has w first, so this is no rotation: the unit looks along z, whatever way
        // it was placed.
        unit->m_transform->SetRotation({1, 0, 0, 0});
        unit->m_animation->TriggerAnim(UnitAnim::Die, Value::Of({{"@sourcePos", blow}}).AsDictionary());
        Run(3 * kFrame);
        EXPECT_EQ(unit->m_animation->m_animator->CurrentState(), fall);
    }
}
} // namespace
