// Attacking heroes use their powers: the player holds an order on a squad, and lets go.
#include "army/Army.h"
#include "battle/unit/UnitLife.h"
#include "core/scene/CoroutineContainer.h"
#include "plan/OrderFixture.h"

namespace
{
struct Power
{
    const char* m_hero;
    char m_target; ///< squad that the order is held on: 'o' the hero's own, 'a' an ally, else a foe
    std::string m_effects;
};

// Three squads stand on the map: the hero's own at m_home, an ally and a foe. The parameter picks
// the hero, the squad that the order is held on and the effects to expect.
class HeroPowerTest : public OrderFixture,
                      public testing::WithParamInterface<Power>
{
protected:
    HeroPowerTest()
    {
        const auto game = Assets::Load<GlobalData>("GlobalData");
        m_data->m_sequenceGroupMove = game->m_sequenceGroupMove;
        m_data->m_sequenceShieldUp = game->m_sequenceShieldUp;
        SceneObject::Create("Host").AddComponent<CoroutineContainer>(); // turns the camera back after a power has shaken it
        const auto squad = m_army->AddSquad(TeamPlayer::Active, 0);
        squad->m_hero = Assets::Load<UnitData>(std::string("units/") + GetParam().m_hero);
        m_data->m_units.push_back(squad->m_hero);
        squad->m_units = {m_troop};
        squad->Load();
        squad->SetDeployPosition(m_home, true, false);
        m_own = squad->m_group.Lock();
        m_ally = AddSquad({0, 0, -9}, 1, TeamPlayer::Active);
        // A power held on the own squad can show its harm only on a foe close by, so for 'o' the
        // foe stands 1.5 from m_home. Otherwise it stands at x 8, which is 18 away.
        m_foe = AddSquad(GetParam().m_target == 'o' ? m_home + glm::vec3(1.5f, 0, 0) : glm::vec3(8, 0, 0), 1);
        Run(0.2);
        // Read after 0.2 seconds of battle, so shields that the hero has by then don't count as an
        // effect of his power.
        m_shields = m_own->m_hero->m_life->ShieldCurrent();
        SequenceSystem::TriggerEvent(m_own->m_hero.Lock(), "BattleStart");
    }

    void Kill() { m_own->m_hero->m_life->RegisterLifeModification(-10'000, EffectTag::Normal, {}, -1); }
    // Presses on the own squad, moves to the target and lifts after p_seconds. With p_falls the
    // hero dies between the wait and Up, without any game time in between.
    void Hold(double p_seconds, bool p_falls = false)
    {
        const auto& target = GetParam().m_target == 'o' ? m_own : GetParam().m_target == 'a' ? m_ally : m_foe;
        const glm::vec3 place = target->m_move->Centroid() + glm::vec3(0, 0, 1.5f);
        Down(m_own->m_move->Centroid());
        Move(place);
        Run(p_seconds);
        if (p_falls)
            Kill();
        Up(place);
    }
    std::string Effects() const
    {
        const auto foe = m_foe->m_hero.Lock(), hero = m_own->m_hero.Lock();
        std::string effects;
        // The words come in this fixed order, each with a space after it, and m_effects has to
        // match exactly: "hurts shields " fits, "shields hurts " can't.
        effects += foe->m_life->LifeCurrent() < 100 ? "hurts " : "";
        effects += foe->HasFlag(UnitFlag::Frozen) ? "freezes " : "";
        effects += hero->m_life->ShieldCurrent() > m_shields ? "shields " : "";
        // The foe at x 8 is 18 from m_home and the ally about 13.5, so a hero who goes to either
        // is well past 5.
        effects += glm::distance(Place(*hero), m_home) > 5 ? "travels " : "";
        return effects;
    }

    const glm::vec3 m_home{-10, 0, 0};
    std::shared_ptr<SquadGroup> m_own, m_ally, m_foe;
    int m_shields = 0; ///< the hero's shields before the power is used
};

TEST_P(HeroPowerTest, IsUsedOnTheSquadThatTheOrderWasHeldOn)
{
    Hold(0.7);
    EXPECT_FALSE(m_own->m_move->HasDestination()) << "he stays";
    Run(1.2);
    EXPECT_EQ(Effects(), GetParam().m_effects);
    EXPECT_FALSE(m_own->HasFlag(UnitFlag::ChargeEnabled)) << "he has to rest";
    Run(20);
    EXPECT_TRUE(m_own->HasFlag(UnitFlag::ChargeEnabled));
}

TEST_P(HeroPowerTest, IsNotUsedByAPlainOrder)
{
    Hold(0.2);
    EXPECT_TRUE(m_own->m_move->HasDestination());
    // Kept short because the squad is marching: once the hero is more than 5 from m_home, Effects
    // would report "travels ".
    Run(0.2);
    EXPECT_EQ(Effects(), "");
    EXPECT_TRUE(m_own->HasFlag(UnitFlag::ChargeEnabled));
}

TEST_P(HeroPowerTest, IsLostWithTheHeroWhileTheSoldiersStillObey)
{
    Kill();
    // The death gets game time to take effect before the finger goes down, unlike in the test
    // below, where it falls between holding and lifting.
    Run(0.2);
    Hold(0.7);
    EXPECT_TRUE(m_own->m_move->HasDestination()) << "they march to whom the order was held on";
    constexpr glm::vec3 kElsewhere(-10, 0, 9);
    Drag(m_own->m_move->Centroid(), kElsewhere);
    EXPECT_LT(glm::distance(m_own->m_move->CurrentDestination(), kElsewhere), 0.5f) << "and obey every later order, too";
}

TEST_P(HeroPowerTest, IsNotUsedWhenTheHeroDiesAsTheFingerIsLifted)
{
    Hold(0.7, true);
    EXPECT_TRUE(m_own->m_move->HasDestination()) << "his soldiers march";
}

// The hero's name becomes the end of the test's name, so it has to be unique here and made of
// letters and digits, as googletest demands.
INSTANTIATE_TEST_SUITE_P(Heroes, HeroPowerTest,
                         testing::Values(Power{"Dwarf", 'o', "hurts shields "}, Power{"Sculptor", 'f', "hurts "},
                                         Power{"Fireadept", 'f', "hurts "}, Power{"Priestess", 'f', "freezes "},
                                         Power{"Jumper", 'f', "hurts travels "}, Power{"Bluemagician", 'a', "travels "}),
                         [](const auto& p_info) { return p_info.param.m_hero; });
} // namespace
