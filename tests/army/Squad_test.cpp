/*
 * Checks how a squad gets its hero and troops, and how its changes reach the army that holds it.
 * Fill and AddUnit work within what the hero can lead and what stock or camp still has free after
 * the other squads. Changes mark squads and army as dirty, which is what a later save relies on.
 * Selection is static state of Squad, so it outlives a single squad and has to cope with the end
 * of one.
 */
#include "army/Squad.h"

#include "army/ArmyFixture.h"
#include "plan/order/Order.h"

namespace
{
class SquadTest : public ArmyFixture
{
protected:
    const std::shared_ptr<Army> m_army = m_user->ActiveArmy();
};

TEST_F(SquadTest, FillTakesWhatHeroAndRosterAllow)
{
    const auto first = AddSquad(m_army, 0, m_dwarf, nullptr, 0);
    const auto second = AddSquad(m_army, 1, m_sculptor, nullptr, 0);
    EXPECT_TRUE(first->Fill(m_peasant, false));
    EXPECT_EQ(first->m_units.size(), 5u);
    // The result tells whether the squad reached the number its hero can lead. The type is stored
    // even when no troop could be added, as the check of UnitType below shows.
    EXPECT_FALSE(second->Fill(m_peasant, false)) << "all five are taken";
    EXPECT_TRUE(second->m_units.empty());
    EXPECT_EQ(second->UnitType(), m_peasant);

    EXPECT_TRUE(first->Fill(m_archer, false)) << "another type replaces the first";
    EXPECT_THAT(first->m_units, testing::Each(m_archer));
    EXPECT_EQ(first->m_units.size(), 3u);
    EXPECT_TRUE(second->Fill(m_peasant, false));
    // The first squad's change to archers freed the five peasants, and the sculptor takes four of
    // them, his own limit.
    EXPECT_EQ(second->m_units.size(), 4u);
}

TEST_F(SquadTest, AcceptsItsOwnHeroAndTroopsAsArguments)
{
    const auto squad = AddSquad(m_army, 0, MakeUnit("giant", 5, {{"peasant", 5}}), MakeUnit("peasant", 0), 1);
    // The new units have to replace those in the data and in the camp, and need a stock of their
    // own, or the roster would not know them.
    m_data->m_units = {squad->m_hero, squad->m_units[0]};
    m_data->m_campDataBase->m_unitCamps[0]->m_unit = squad->m_units[0];
    Stock(squad->m_units[0], 5);
    squad->SetUnitType(nullptr);
    EXPECT_TRUE(squad->AddUnit(squad->m_units[0], false, false));
    // The argument is an element of the very list that Fill rebuilds. A method that takes it by
    // reference must not read it after the list has changed; the same holds for m_hero in the last
    // RemoveUnit.
    EXPECT_TRUE(squad->Fill(squad->m_units[0], false));
    EXPECT_EQ(squad->m_units.size(), 5u);
    squad->RemoveUnit(squad->m_units[0]);
    EXPECT_EQ(squad->m_units.size(), 4u);
    squad->RemoveUnit(squad->m_hero);
    EXPECT_EQ(squad->m_hero, nullptr);
}

TEST_F(SquadTest, FillTrimsAndSurvivesAStockBelowZero)
{
    const auto squad = AddSquad(m_army, 0, m_dwarf, m_peasant, 5);
    UnitStock::Decrease(m_peasant, 2);
    // False still goes with a change: 5 - 2 leaves 3 in stock, so two troops are dropped. The next
    // Decrease takes the stock to -17, which has to count as none and not as a negative size.
    EXPECT_FALSE(squad->Fill(m_peasant, false));
    EXPECT_EQ(squad->m_units.size(), 3u);
    UnitStock::Decrease(m_peasant, 20);
    EXPECT_FALSE(squad->Fill(m_peasant, false));
    EXPECT_TRUE(squad->m_units.empty());
}

TEST_F(SquadTest, APlanIsFilledByItsOwnCount)
{
    const auto selected = AddPlan("a");
    const auto other = AddPlan("b");
    AddSquad(selected, 0, m_dwarf, m_peasant, 5);
    AddSquad(selected, 1, m_sculptor, m_peasant, 4);
    const auto squad = AddSquad(other, 0, m_dwarf, m_peasant, 1);
    // The selected plan already holds 5 + 4 = 9 peasants. Counted against them, 12 - 9 = 3 places
    // would be too few for the dwarf's five.
    EXPECT_TRUE(squad->Fill(m_peasant, other, false)) << "the camp's twelve places count, not the other plan's troops";
    EXPECT_EQ(squad->m_units.size(), 5u);
}

TEST_F(SquadTest, EarlierSquadsKeepTheirFullNumber)
{
    const auto first = AddSquad(m_army, 0, m_dwarf, m_peasant, 1);
    const auto second = AddSquad(m_army, 1, m_sculptor, m_peasant, 2);
    // A later squad counts with the troops it has: 12 - 2 = 10. An earlier one counts with the
    // number its hero can lead, so the second squad sees 12 - 5 = 7 although the first holds a
    // single peasant.
    EXPECT_EQ(first->TroopsAvailable(m_peasant), 10);
    EXPECT_EQ(second->TroopsAvailable(m_peasant), 7);
    EXPECT_FALSE(first->IsCampTooSmall(m_peasant, true));

    Session::SetState(UserState::EditingPassive);
    EXPECT_EQ(second->TroopsAvailable(m_peasant), 2);
    EXPECT_TRUE(second->IsCampTooSmall(m_peasant, false));
}

TEST_F(SquadTest, LeadershipIsAStatOfTheHero)
{
    EXPECT_EQ(Squad::MaxNumberOfUnit(m_dwarf, m_archer), 3);
    // A hero asked for himself counts as one; a missing hero leads nobody.
    EXPECT_EQ(Squad::MaxNumberOfUnit(m_dwarf, m_dwarf), 1);
    EXPECT_EQ(Squad::MaxNumberOfUnit(nullptr, m_archer), 0);
    EXPECT_EQ(Squad::MaxNumberOfUnit(m_sculptor, m_archer), 0);
}

TEST_F(SquadTest, ARefusedTroopStillMarksTheSquadForARefill)
{
    const auto squad = AddSquad(m_army, 0, m_dwarf, m_peasant, 5);
    EXPECT_FALSE(squad->AddUnit(m_peasant, false, false));
    EXPECT_TRUE(m_army->Refill());
    // The refused peasant left the troops as they were, so there is nothing to save after the
    // refill. The archer below replaces the type, and that is a change.
    EXPECT_FALSE(m_army->Dirty());
    EXPECT_TRUE(squad->AddUnit(m_archer, false, false));
    EXPECT_TRUE(m_army->Dirty());
}

TEST_F(SquadTest, ANewTypeIsSavedAlsoWhenTheRosterHasNoneFree)
{
    const auto squad = AddSquad(m_army, 0, m_dwarf, m_peasant, 5);
    Stock(m_archer, 0);
    squad->Fill(m_peasant, false);
    EXPECT_FALSE(m_army->Dirty()) << "nothing has changed";
    EXPECT_FALSE(squad->Fill(m_archer, false));
    // Fill fails for want of archers, yet the squad's type is now another one, so the army must be
    // saved despite the false result.
    EXPECT_TRUE(m_army->Dirty());
}

TEST_F(SquadTest, ANewHeroKeepsTheSquadsTypeIfHeCanLeadIt)
{
    const auto squad = AddSquad(m_army, 0, m_stranger, m_archer, 0);
    squad->SetUnitType(m_archer); // all its soldiers have fallen
    squad->SelectHero(m_dwarf, true);
    EXPECT_EQ(squad->UnitType(), m_archer);
    squad->SelectHero(m_sculptor, true);
    // The sculptor leads 0 archers, so the type cannot stay and one that he can lead takes its
    // place.
    EXPECT_EQ(squad->UnitType(), m_peasant);
}

TEST_F(SquadTest, RemovePublishesAnEventAndMarksTheOtherSquads)
{
    const auto first = AddSquad(m_army, 0, m_dwarf, m_peasant, 1);
    const auto second = AddSquad(m_army, 1, m_sculptor, m_peasant, 1);
    const auto removed = Heard<RemoveSquadEvent>::Make();
    first->Remove();
    EXPECT_THAT(m_army->m_squads, testing::ElementsAre(second));
    // The troops of the removed squad are free again, which may alter what the remaining squad can
    // take.
    EXPECT_TRUE(second->Dirty());
    EXPECT_EQ(removed->m_last->m_team, TeamPlayer::Active);
    second->Remove();
    EXPECT_FALSE(m_army->Dirty());
    // With the last squad gone Dirty is false, so a save that asked Dirty alone would leave the
    // old army on the server.
    EXPECT_TRUE(m_army->NeedsSave()) << "the server still has him";
}

TEST_F(SquadTest, SelectionIsAnnouncedOnceAndEndsWithItsSquad)
{
    const auto heard = Heard<SquadSelectionEvent>::Make();
    auto squad = std::make_shared<Squad>(m_army);
    Squad::SetSelected(squad);
    Squad::SetSelected(squad);
    EXPECT_EQ(heard->m_count, 1);
    // The recorded event may hold the squad too. It has to let go first, or the reset below would
    // not end the squad's life.
    heard->m_last.reset();
    squad.reset();
    EXPECT_EQ(Squad::Selected(), nullptr);
    Squad::SetSelected(nullptr);
    Squad::SetSelected(nullptr);
    EXPECT_EQ(heard->m_count, 2) << "nobody knew that it was gone";
}

TEST_F(SquadTest, ASaveClearsOnlyWhatItHasSent)
{
    const auto first = AddSquad(m_army, 0, m_dwarf, m_peasant, 1);
    const auto second = AddSquad(m_army, 1, m_sculptor, m_peasant, 1);
    m_army->SetDirty(true);
    // The count is taken before the order changes. ClearDirty compares with it, so the change made
    // while the save was on its way stays marked for the next one.
    const auto savedAt = Squad::ChangeCount();
    second->SetOrder({1, 0, 2}, false);
    m_army->ClearDirty(savedAt);
    EXPECT_FALSE(first->Dirty());
    EXPECT_TRUE(second->Dirty());
}

TEST_F(SquadTest, RadiusGrowsWithTheTroopsUpToItsMost)
{
    EXPECT_FLOAT_EQ(Squad::Radius(0), m_data->m_groupRadiusMin);
    EXPECT_FLOAT_EQ(Squad::Radius(90), m_data->m_groupRadiusMax);
    EXPECT_FLOAT_EQ(std::make_shared<Squad>(m_army)->RadiusBase(), m_data->m_groupRadiusMin);
}
} // namespace
