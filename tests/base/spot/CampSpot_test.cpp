/*
 * Idle units in the camp are linked to a place, walk there, turn as the place is turned and stay
 * rooted until they are released or sent strolling. The fixture builds a collection for peasants
 * with one place of each type, and the tests watch which unit holds which place and which flags it
 * carries. Each test lets one frame pass before it adds units, then runs long enough for the walk.
 * The unit's animator serves as the sign that it has arrived and finished turning, as it is
 * switched off then.
 */
#include "base/spot/CampSpot.h"
#include "base/spot/SpotCollection.h"
#include "battle/BattleFixture.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitMove.h"
#include "engine/animation/Animator.h"

namespace
{
/// Three places for peasants in the camp: a normal one, a training ground, a door.
class CampSpotTest : public BattleFixture
{
protected:
    // The members below are initialised before this body runs, so the collection and its places
    // exist already. The place is turned by 90 degrees so that a unit's turning can be seen.
    CampSpotTest()
    {
        Session::SetState(UserState::EditingActive);
        BattleSystem::SetStatus(BattleStatus::NoBattle);
        m_spots.m_unit = m_peasant;
        m_place.Owner().SetRotation(FromEuler({0, 90, 0}));
    }

    // A place belongs to the collection by being created as a child of its object.
    CampSpot& AddSpot(CampSpotType p_type, const glm::vec3& p_position)
    {
        CampSpot& spot = SceneObject::Create("Spot", &m_spots.Owner()).AddComponent<CampSpot>();
        spot.m_type = p_type;
        spot.Owner().SetPosition(p_position);
        return spot;
    }
    static float Yaw(const Unit& p_unit) { return ToEuler(p_unit.m_transform->Rotation()).y; }
    std::shared_ptr<Unit> AddIdle(bool p_training = false)
    {
        // Starts about 3.5 from the normal place at (0, 0, 4).
        const auto unit = AddUnit(m_peasant, {0.5f, 0, 0.5f});
        m_spots.LinkToSpot(unit, p_training);
        return unit;
    }

    const std::shared_ptr<UnitData> m_peasant = MakeData("peasant");
    // Must stay above the places, since AddSpot uses it while they are initialised.
    SpotCollection& m_spots = SceneObject::Create("Spots").AddComponent<SpotCollection>();
    CampSpot& m_door = AddSpot(CampSpotType::Building, {0, 0, -4});
    CampSpot& m_ground = AddSpot(CampSpotType::Training, {4, 0, 0});
    CampSpot& m_place = AddSpot(CampSpotType::Normal, {0, 0, 4});
};

TEST_F(CampSpotTest, AUnitWalksToItsPlaceTurnsAndStaysUntilASquadTakesIt)
{
    Run(kFrame);
    const auto unit = AddIdle();
    // The door and the training ground are still free, but neither counts for an idle unit.
    EXPECT_FALSE(m_spots.HasEmptySpot());
    Run(8);
    EXPECT_LE(glm::distance(Place(*unit), {0, 0, 4}), UnitMove::RangeDestReached);
    EXPECT_NEAR(Yaw(*unit), 90, 1);
    EXPECT_TRUE(unit->HasFlag(UnitFlag::Rooted));
    EXPECT_FALSE(unit->m_animation->m_animator->IsEnabled()) << "without a sequence it stands still";

    SpotCollection::ReleaseSpot(unit);
    EXPECT_TRUE(m_spots.HasEmptySpot());
    EXPECT_FALSE(unit->HasFlag(UnitFlag::Rooted));
    EXPECT_TRUE(unit->m_animation->m_animator->IsEnabled());
}

TEST_F(CampSpotTest, AUnitStopsTurningAtNorthFrom350Degrees)
{
    m_place.Owner().SetRotation(FromEuler({0, 0, 0}));
    Run(kFrame);
    const auto unit = AddUnit(m_peasant, {0.3f, 0, 4});
    // The short way to 0 leads over 360 and is only 10 degrees; comparing the bare numbers would
    // see 350 between them.
    unit->m_transform->SetRotation(FromEuler({0, 350, 0}));
    m_spots.LinkToSpot(unit, false);
    Run(3);
    EXPECT_FALSE(unit->m_animation->m_animator->IsEnabled());
}

TEST_F(CampSpotTest, UnitsWithoutAFreeSpotAreRemoved)
{
    Run(kFrame);
    const auto first = AddIdle();
    // Held by Ref and not by shared_ptr, which would keep the removed units alive and hide their
    // end.
    const Ref<Unit> second = AddIdle();
    const Ref<Unit> third = AddIdle();
    Run(8);
    EXPECT_FALSE(second || third);
    EXPECT_EQ(Unit::m_allUnits, std::vector{first});
    first->End();
    Run(kFrame);
    EXPECT_TRUE(m_spots.HasEmptySpot()) << "the dead take no place";
}

TEST_F(CampSpotTest, RookiesTrainAndHeroesDoNot)
{
    Run(kFrame);
    const auto rookie = AddIdle(true);
    EXPECT_EQ(m_ground.Unit(), rookie);
    Run(8);
    EXPECT_TRUE(rookie->HasFlag(UnitFlag::Training));
    // Frees the place but leaves the unit's flags as they are.
    m_ground.Release();
    EXPECT_TRUE(rookie->HasFlag(UnitFlag::Training) && rookie->HasFlag(UnitFlag::Rooted)) << "until the sequence of his new level ends it";

    // A collection without a unit of its own is the one found for heroes. Although this hero asks
    // for training, he gets the normal place.
    m_spots.m_unit = nullptr;
    m_peasant->m_isHero = true;
    EXPECT_EQ(SpotCollection::SpotCollectionForUnit(m_peasant), &m_spots);
    const auto hero = AddIdle(true);
    EXPECT_EQ(m_place.Unit(), hero);
}

TEST_F(CampSpotTest, IdleUnitsStrollFromOnePlaceToAnother)
{
    CampSpot& other = AddSpot(CampSpotType::Normal, {4, 0, 4});
    Run(kFrame);
    const auto first = AddIdle();
    m_spots.Stroll();
    EXPECT_EQ(m_place.Unit(), first) << "not before he has arrived";
    Run(6);
    m_spots.Stroll();
    EXPECT_EQ(other.Unit(), first);
    const auto second = AddIdle();
    Run(6);
    // Both places are taken, so the two units can only change places with each other.
    m_spots.Stroll();
    EXPECT_EQ(m_place.Unit(), first);
    EXPECT_EQ(other.Unit(), second);
    Run(6);
    EXPECT_TRUE(first->HasFlag(UnitFlag::Rooted) && second->HasFlag(UnitFlag::Rooted));
}

TEST_F(CampSpotTest, APlaceThatAppearsIsTaken)
{
    m_place.Owner().SetActive(false);
    Run(kFrame);
    EXPECT_FALSE(m_spots.HasEmptySpot());
    // Not linked by hand: UpdateCampSpots has to find the unit and give it the place.
    const auto unit = AddUnit(m_peasant);
    m_place.Owner().SetActive(true);
    m_spots.UpdateCampSpots();
    EXPECT_EQ(m_place.Unit(), unit);
    m_spots.UpdateCampSpots();
    EXPECT_EQ(m_place.Unit(), unit) << "and only once";
}
} // namespace
