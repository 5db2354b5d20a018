/*
 * Tests the tokens of a hero that can be attached to a squad: where they stick when the player
 * drops them in the plan editor, and what they watch and play in a battle. In the editor, Drop
 * moves a token and the test reads its Snap. In a battle, the place and squad come from the
 * squad's m_metaData, which must be set before AddToken. Watch gives the token a known sequence,
 * and Played returns the context it was played with, or null.
 */
#include "battle/skill/SnapSquadContainer.h"

#include "army/stat/MutagenDataBase.h"
#include "army/stat/UnitsBundleManager.h"
#include "battle/skill/SkillFixture.h"
#include "battle/skill/SquadBonusBird.h"
#include "battle/skill/SquadBonusTroopShield.h"
#include "presentation/scenery/Movers.h"

namespace
{
class SnapSquadTest : public SkillFixture
{
protected:
    // Acts as the player does: select the token, move it, let a frame pass while it is held, then
    // let go with an empty selection.
    template <class T>
    std::shared_ptr<T> Drop(const std::shared_ptr<T>& p_token, const glm::vec3& p_place)
    {
        NotificationSystem::Publish(HeroObjectSelectionEvent{p_token->m_sceneObject});
        p_token->m_sceneObject->SetPosition(p_place);
        Run(kFrame);
        NotificationSystem::Publish(HeroObjectSelectionEvent{});
        return p_token;
    }

    // Squads are numbered in the order they are added, so the order of these members matters:
    // m_squad is 0, m_left 1, m_right 2 and m_attackers 3. Each has only its hero.
    const std::shared_ptr<Squad> m_squad = AddSquad({0, 0, 10}, 0)->m_squad;
    const std::shared_ptr<SquadGroup> m_left = AddSquad({-10, 0, 0}, 0), m_right = AddSquad({-5, 0, 0}, 0);
    const std::shared_ptr<SquadGroup> m_attackers = AddSquad({20, 0, 0}, 0, TeamPlayer::Active);
};

TEST_F(SnapSquadTest, ATokenSticksToTheLastAlliedSquadThatIsNearEnough)
{
    Session::SetState(UserState::EditingPassive);
    const auto shield = AddToken<SquadBonusTroopShield>(m_squad, BonusType::TroopShield);
    Run(kFrame);
    const struct
    {
        glm::vec3 m_place;
        int m_squad;
    } cases[] = {{{-10, 0, -2.9f}, 1}, {{-10, 0, -3.05f}, -1}, {{-7.5f, 0, 0}, 2}, {{0, 0, 10}, -1}, {{20, 0, 0}, -1}};
    for (const auto& [place, squad] : cases)
        EXPECT_EQ(Drop(shield, place)->Snap().SquadId(), squad) << place.x << " " << place.z;
}

TEST_F(SnapSquadTest, TheRavenFollowsSquadsOnlyWhenItHasLearnedIt)
{
    Session::SetState(UserState::EditingPassive);
    const auto bird = AddToken<SquadBonusBird>(m_squad, BonusType::Bird);
    const auto* const circle = bird->m_sceneObject->GetComponentInChildren<RotateThis>();
    Run(kFrame);
    // Only one metre from the left squad, but the raven doesn't attach itself yet, and its circle
    // stays small. The same drop is repeated below once the mutagen is there.
    EXPECT_EQ(Drop(bird, {-10, 0, 1})->Snap().SquadId(), -1);
    EXPECT_EQ(circle->m_radius, 0.5f);
    m_data->m_mutagenDataBase = std::make_shared<MutagenDataBase>();
    // The mutagen's values add nothing to a stat. What counts is that the bundle has it.
    m_data->m_mutagenDataBase->m_mutagens = {MutagenData{"BirdSnapUnit", 0, "hp", MutagenData::MutagenMode::Add, 0}};
    UnitsBundleManager::GetUnitBundle("unit.jumper.name", false)->AddMutagen("BirdSnapUnit");
    EXPECT_EQ(Drop(bird, {-10, 0, 1})->Snap().SquadId(), 1);
    EXPECT_EQ(circle->m_radius, 3);
}

TEST_F(SnapSquadTest, InABattleItWatchesTheGroundAroundItsSquad)
{
    // Token 0 with its type, its place and the number of its squad. Squad 1 exists, so the token
    // goes to that squad at (-10, 0, 0) and not to the written place.
    m_squad->m_metaData = {"0_TroopShield_(0.0, 0.0, 6.0)_1"};
    const auto shield = AddToken<SquadBonusTroopShield>(m_squad, BonusType::TroopShield);
    Watch(*shield);
    Run(2 * kFrame);
    EXPECT_LT(glm::distance(shield->m_sceneObject->Position(), {-10, 0, 0}), 0.1f);
    EXPECT_FALSE(Played(*m_squad));
    // Four metres from the left squad, but more than ten from the hero who owns the token.
    AddUnit(m_troop, {-10, 0, -4});
    Run(2 * kFrame);
    const auto context = Played(*m_squad);
    ASSERT_TRUE(context);
    EXPECT_EQ((*context)["@squad"].As<SquadGroup>(), m_left);
    EXPECT_EQ((*context)["@targetPos"], Value(m_left->m_move->Centroid()));
}

TEST_F(SnapSquadTest, AShieldWhoseSquadHasFallenProtectsItsPlace)
{
    // There is no squad 4, as the numbers end at 3, so the written place is used. The sequence
    // then gets a position but no squad.
    m_squad->m_metaData = {"0_TroopShield_(5.0, 0.0, 5.0)_4"};
    const auto shield = AddToken<SquadBonusTroopShield>(m_squad, BonusType::TroopShield);
    Watch(*shield);
    AddUnit(m_troop, {5, 0, 1});
    Run(2 * kFrame);
    const auto context = Played(*m_squad);
    ASSERT_TRUE(context);
    EXPECT_FALSE(context->Has("@squad"));
    EXPECT_EQ((*context)["@targetPos"], Value(glm::vec3(5, 0, 5)));
}

TEST_F(SnapSquadTest, ATokenStaysWhereItsSquadHasFallen)
{
    m_squad->m_metaData = {"0_TroopShield_(0.0, 0.0, 6.0)_1"};
    const auto shield = AddToken<SquadBonusTroopShield>(m_squad, BonusType::TroopShield);
    Run(2 * kFrame);
    // The left squad has no troops, so its group is empty without the hero. The token keeps to the
    // squad's last place and doesn't return to (0, 0, 6).
    m_left->RemoveUnit(m_left->m_hero.Lock(), false);
    Run(2 * kFrame);
    EXPECT_LT(glm::distance(shield->m_sceneObject->Position(), {-10, 0, 0}), 0.1f);
}

TEST_F(SnapSquadTest, TheRavenReportsTheEnemyItHasSeen)
{
    const auto bird = AddToken(m_squad, BonusType::Bird);
    Watch(*bird);
    // Hidden before the next frame runs, so the raven has no chance to see this squad. A whole
    // second passes to show that it stays unseen.
    AddSquad({0, 0, 4}, 0, TeamPlayer::Active)->AddFlag(UnitFlag::Invisibility, false);
    Run(1);
    EXPECT_FALSE(Played(*m_squad));
    const auto seen = AddSquad({2, 0, 4}, 0, TeamPlayer::Active)->m_hero.Lock();
    Run(2 * kFrame);
    ASSERT_TRUE(Played(*m_squad));
    // The unit in the context must be the second, visible hero, though the hidden one is just as
    // near in z.
    EXPECT_EQ((*Played(*m_squad))["unit_detected"].As<Unit>(), seen);
}
} // namespace
