/*
 * Checks whom a unit picks as its target. AddSquad places units and joins them to a squad, one
 * frame lets them settle, and Chosen collects the targets of repeated updates. Since targeting
 * keeps its state in the unit and also looks at the squad, the order in which units are asked is
 * part of the tests.
 */
#include "battle/unit/UnitTargeting.h"

#include "army/Army.h"
#include "battle/BattleFixture.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitMove.h"
#include "sequence/engine/SequenceData.h"

#include <gmock/gmock.h>
#include <set>

namespace
{
class UnitTargetingTest : public BattleFixture
{
protected:
    /// Adds a squad with one unit at each of these places.
    std::vector<std::shared_ptr<Unit>> AddSquad(const std::shared_ptr<UnitData>& p_data, TeamPlayer p_team,
                                                const std::vector<glm::vec3>& p_places)
    {
        const auto squad = m_army->AddSquad(p_team, static_cast<int>(m_army->m_squads.size()));
        std::vector<std::shared_ptr<Unit>> units;
        for (const glm::vec3& place : p_places)
        {
            units.push_back(AddUnit(p_data, place, p_team));
            SquadGroup::AssignUnit(units.back(), p_team, squad);
        }
        return units;
    }
    /// All targets that the unit chooses in 60 updates; null stands for no target.
    static std::set<std::shared_ptr<Unit>> Chosen(const Unit& p_unit)
    {
        std::set<std::shared_ptr<Unit>> chosen;
        // One update shows only one choice. Sixty give an archer who varies his targets ample
        // chance to pick each of the possible ones, and the set drops the repeats.
        for (int i = 0; i < 60; ++i)
        {
            p_unit.m_targeting->UpdateTargeting();
            chosen.insert(p_unit.m_targeting->UnitTargeted());
        }
        return chosen;
    }

    std::shared_ptr<Army> m_army = std::make_shared<Army>("");
};

TEST_F(UnitTargetingTest, ArchersSpreadTheirArrowsOverNearbyTargets)
{
    const auto data = MakeData("archer");
    data->m_actionRanged = std::make_shared<SequenceData>();
    data->m_attackRangedType = AttackRangedType::Short;
    const auto archer = AddSquad(data, TeamPlayer::Passive, {{0, 0, 0}}).front();
    // Distances of 7, about 7.6 and 10: the first two are near enough to each other to share the
    // arrows, the third is too far behind them.
    const auto foes = AddSquad(MakeData("soldier"), TeamPlayer::Active, {{0, 0, 7}, {1, 0, 7.5f}, {0, 0, 10}});
    m_world.Frame(kFrame);
    EXPECT_THAT(Chosen(*archer), testing::UnorderedElementsAre(foes[0], foes[1]));

    // At 1.5 the last foe is now the nearest, and the spreading stops: sixty updates must give him
    // alone.
    foes[2]->m_move->SetPosition({0, 0, 1.5f});
    EXPECT_THAT(Chosen(*archer), testing::UnorderedElementsAre(foes[2])) << "whoever is in reach of a blow comes first";
}

TEST_F(UnitTargetingTest, AUnitWithoutATargetTakesThatOfItsSquad)
{
    // The foe is 6 from the first guard and 11 from the second, so only the first can see him for
    // himself.
    const auto guards = AddSquad(MakeData("guard"), TeamPlayer::Passive, {{0, 0, 0}, {0, 0, -5}});
    const auto foe = AddSquad(MakeData("soldier"), TeamPlayer::Active, {{0, 0, 6}}).front();
    m_world.Frame(kFrame);
    // The second guard must be asked before the first. Once the first has a target, the squad
    // knows it and the second takes it over.
    EXPECT_THAT(Chosen(*guards[1]), testing::UnorderedElementsAre(nullptr)) << "nobody has seen him yet";
    EXPECT_THAT(Chosen(*guards[0]), testing::UnorderedElementsAre(foe));
    EXPECT_THAT(Chosen(*guards[1]), testing::UnorderedElementsAre(foe));
    EXPECT_EQ(guards[0]->m_targeting->TargetingMode, 1);

    // The flag alone is enough: HasTarget turns false without another update, and later updates
    // find nobody else.
    foe->AddFlag(UnitFlag::Dead);
    EXPECT_FALSE(guards[0]->m_targeting->HasTarget());
    EXPECT_THAT(Chosen(*guards[0]), testing::UnorderedElementsAre(nullptr));
}
} // namespace
