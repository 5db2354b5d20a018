// The armies come into a map of the game: who stands where, in which order, and how the attackers land.
#include "army/Army.h"
#include "battle/BattleFixture.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/deployment/UnitHolder.h"
#include "battle/flow/BattleEvents.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitMove.h"
#include "core/event/NotificationSystem.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavMesh.h"

#include <gmock/gmock.h>

namespace
{
// Two empty armies, known to the session as the player's and the opponent's. A test fills them
// before it opens the map, because the units are created while the map and the battle start.
class DeploymentTest : public BattleFixture
{
protected:
    DeploymentTest()
    {
        m_hero->m_isHero = true;
        // Loading a map replaces the scene. This object carries the global data and the sequence
        // and command systems, so it has to stay; the flat ground of the base class isn't kept.
        m_world.KeepAcrossScenes(*m_world.Find("First"));
        Session::SetState(UserState::PlayingActive);
        Session::UserCurrent()->SetTutoState(TutorialState::Done);
        Session::UserCurrent()->SetActiveArmy(m_attackers);
        Session::SetOpponentArmyCurrent(m_defenders);
    }
    void AddSquad(const std::shared_ptr<Army>& p_army, int p_index, int p_troops)
    {
        // The team follows from which army is passed. A squad is the hero and p_troops others, so
        // 9 troops make ten units.
        const auto squad = p_army->AddSquad(p_army == m_attackers ? TeamPlayer::Active : TeamPlayer::Passive, p_index);
        squad->m_hero = m_hero;
        squad->m_units.assign(static_cast<std::size_t>(p_troops), m_troop);
    }
    /// Loads the map and the battle's controller as the game does: every object is awake before the first one starts.
    void OpenMap(const char* p_map)
    {
        m_world.LoadScene(p_map);
        m_world.Frame(kFrame);
        SceneObject::Create("Battle").AddComponent<BattleSystem>();
        m_world.Frame(kFrame);
    }
    void Land()
    {
        BattleSystem::SetStatus(BattleStatus::InBattle);
        NotificationSystem::Publish(BattleStartEvent{0.7f});
    }

    const std::shared_ptr<UnitData> m_hero = MakeData("hero"), m_troop = MakeData("troop");
    const std::shared_ptr<Army> m_attackers = std::make_shared<Army>(""), m_defenders = std::make_shared<Army>("");
};

// The attackers' squad 1 has two units and their squad 0 three, followed by two defenders, which
// makes seven ids from 0 to 6.
TEST_F(DeploymentTest, IdsFollowTheArmiesFromTheLastSquadToTheFirst)
{
    AddSquad(m_attackers, 0, 2);
    AddSquad(m_attackers, 1, 1);
    AddSquad(m_defenders, 0, 1);
    OpenMap("MapFord");
    std::vector<std::pair<TeamPlayer, int>> squads;
    for (const auto& unit : Unit::m_allUnits)
    {
        // The list has one entry for each unit already seen, so its size is the index of this one.
        EXPECT_EQ(unit->m_id, static_cast<int>(squads.size()));
        squads.emplace_back(unit->m_team, unit->m_group->m_squad->m_index);
    }
    using enum TeamPlayer;
    EXPECT_THAT(squads, testing::ElementsAre(std::pair(Active, 1), std::pair(Active, 1), std::pair(Active, 0), std::pair(Active, 0),
                                             std::pair(Active, 0), std::pair(Passive, 0), std::pair(Passive, 0)));
    // Each squad begins with its hero. Squad 1 takes the ids 0 and 1, so the hero of squad 0 has
    // id 2.
    EXPECT_TRUE(Unit::m_allUnits[0]->m_unitData->m_isHero && Unit::m_allUnits[2]->m_unitData->m_isHero);
    EXPECT_TRUE(DeploymentSystem::Init());
}

TEST_F(DeploymentTest, AttackersWaitOnTurtlesBeforeTheMiddleOfTheBeachAndLand)
{
    for (int i = 0; i < 3; ++i)
        AddSquad(m_attackers, i, 9);
    OpenMap("MapFord");
    const SceneObject* const slots = m_world.Find("Map/AttackerSlots");
    EXPECT_FLOAT_EQ(slots->ChildAt(0).LocalPosition().x, -2.5f) << "of three squads the first has the second slot";
    // Three squads leave the fourth slot without a use, so it has to be switched off.
    EXPECT_FALSE(slots->ChildAt(3).IsActiveSelf());
    for (const auto& unit : Unit::m_allUnits)
    {
        EXPECT_TRUE(unit->HasFlag(UnitFlag::OnTurtle));
        EXPECT_FALSE(NavMesh::SamplePosition(Place(*unit), 1)) << "at sea";
    }
    // Units are created from the last squad to the first, so the first group is that of squad 2
    // and belongs to the third slot.
    const auto& group = SquadGroup::m_allGroups[0];
    const glm::vec3 landing = slots->ChildAt(2).Find("LandingPoint")->Position();
    EXPECT_EQ(group->m_move->Centroid(), landing) << "where it is going to stand";

    Land();
    Run(4);
    for (const auto& unit : Unit::m_allUnits)
    {
        EXPECT_FALSE(unit->HasFlag(UnitFlag::OnTurtle)) << unit->m_id;
        EXPECT_TRUE(NavMesh::SamplePosition(Place(*unit), 0.3f)) << unit->m_id;
        // A unit that has landed must hang below its group again, not below what carried it.
        EXPECT_TRUE(unit->m_transform->IsChildOf(*unit->m_group->m_transform));
    }
    EXPECT_LT(glm::distance(group->m_move->Centroid(), landing), 2);
    group->MoveTo({0, 0, -8}, MoveType::Player);
    // At two metres a second the soldiers can walk up to 20 metres in this time.
    Run(10);
    EXPECT_LT(glm::distance(group->m_move->Centroid(), {0, 0, -8}), 2) << "its agents are on again";
}

TEST_F(DeploymentTest, UnitsThatDieDuringTheLandingStayDown)
{
    AddSquad(m_attackers, 0, 9);
    OpenMap("MapFord");
    Land();
    // One of the ten units dies about every 0.3 seconds, so the deaths are spread over some three
    // seconds and meet the landing at different stages.
    for (const auto& unit : Unit::m_allUnits)
    {
        Run(0.3);
        unit->m_life->RegisterLifeModification(-10'000, EffectTag::Normal, {}, -1);
        // What the landing does to the unit afterwards must not replace this animation; the state
        // is read three seconds after the last death.
        unit->m_animation->ExecuteAnim(UnitAnim::Die, 2, {});
    }
    Run(3);
    for (const auto& unit : Unit::m_allUnits)
        EXPECT_EQ(unit->m_animation->m_animator->CurrentState(), "Die") << unit->m_id;
}

TEST_F(DeploymentTest, DefendersStandWhereTheirPlanSaysOrOnTheMapsMarks)
{
    AddSquad(m_defenders, 0, 2);
    AddSquad(m_defenders, 1, 2);
    // Only the first squad gets a place of its own, and it has to be set before the map is opened.
    // The second squad falls back to the mark with its index, Slot1.
    m_defenders->m_squads[0]->SetDeployPosition({3, 0, 12}, false, false);
    OpenMap("MapMeadow");
    EXPECT_LT(glm::distance(m_defenders->m_squads[0]->Position(), {3, 0, 12}), 1.5f);
    EXPECT_LT(glm::distance(m_defenders->m_squads[1]->Position(), m_world.Find("Map")->Find("DefenderSlots/Slot1")->Position()), 1.5f);
    // The squad's position alone would not prove that its soldiers are there too.
    for (const auto& unit : Unit::m_allUnits)
        EXPECT_LT(glm::distance(Place(*unit), unit->m_group->m_squad->Position()), 1.5f);
}

// The edited plan starts without squads. Six attacking squads of a hero and one troop give five
// defending ones, because one place stays free.
TEST_F(DeploymentTest, ANewOutpostIsDefendedByCopiesOfTheAttackersButForOnePlace)
{
    Session::SetState(UserState::EditingPassive);
    Session::SetPlanEdited(m_defenders);
    Session::m_newConquest = true;
    for (int i = 0; i < 6; ++i)
        AddSquad(m_attackers, i, 1);
    // OpenMap isn't used and no battle controller is added here, so the scene alone has to bring
    // the deployment.
    m_world.LoadScene("MapMeadow");
    Run(0.1);
    EXPECT_EQ(m_defenders->m_squads.size(), 5u);
    EXPECT_EQ(SquadGroup::m_allGroups.size(), 5u);
    // The flag has to be cleared once the copies are made, or the next visit would count as a new
    // conquest again.
    EXPECT_FALSE(Session::m_newConquest);
}
} // namespace
