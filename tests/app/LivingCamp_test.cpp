// The game's own camp: where its soldiers stand and train, also after a battle, and what the camera shows first.
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/spot/CampSpot.h"
#include "base/view/TrainingLoaderDisplay.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/navigation/NavMesh.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"

#include <glm/geometric.hpp>
#include <gmock/gmock.h>

namespace
{
// Loads the real camp scene and lets time pass in it, to check where soldiers stand, how new ones
// are trained and what the camera shows. The tests read the shared list Unit::m_allUnits and
// compare its size and flags before and after each step. The scene source must be set before
// everything is installed, and again after each StartGame. Waiting times matter: they give
// soldiers time to walk, or catch a short phase of their training.
class LivingCampTest : public GameFixture
{
protected:
    LivingCampTest()
    {
        m_world->SetSceneSource(&Assets::LoadScene);
        InstallEverything();
    }

    /// The numbers of units on turtles and of those without a squad, of one kind or of all.
    static std::pair<int, int> Count(const std::shared_ptr<UnitData>& p_unit = nullptr)
    {
        std::pair<int, int> count;
        // The two numbers needn't add up to all units. A soldier who belongs to a squad but is
        // still walking to its turtle is counted in neither.
        for (const auto& unit : Unit::m_allUnits)
            if (!p_unit || unit->m_unitData == p_unit)
            {
                count.first += unit->HasFlag(UnitFlag::OnTurtle);
                count.second += !unit->m_group;
            }
        return count;
    }
};

TEST_F(LivingCampTest, EverySoldierHasHisPlaceAndASquadTakesSomeToItsTurtle)
{
    const auto account = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    Live(20);
    const auto sculptor = Session::FindHero("unit.sculptor.name");
    const auto peasant = Session::FindTroop("unit.peasant.name");
    const auto army = Session::UserCurrent()->ActiveArmy();
    const int all = static_cast<int>(Unit::m_allUnits.size());
    // Units that ride at the start. All others must be without a squad.
    const int first = static_cast<int>(army->GetSquad(0)->m_units.size()) + 1; // with its hero
    EXPECT_GE(all, 12);
    EXPECT_EQ(Count(), std::pair(first, all - first));
    const auto stands = [](const auto& p_unit) { return p_unit->HasFlag(UnitFlag::Rooted); };
    // Half of them is enough, since soldiers change places from time to time. Of 8 without a
    // squad, 4 have to stand.
    EXPECT_GE(std::ranges::count_if(Unit::m_allUnits, stands), (all - first) / 2) << "others are on their way to another place";

    const auto squad = army->AddSquad(TeamPlayer::Active, 1);
    squad->SelectHero(sculptor, true);
    const int led = squad->NumberOfUnit(peasant->m_nameKey);
    // The first squad, the soldiers led by the new hero, and the hero himself. With 14 units,
    // first 6 and led 4, there are 11 riders: Count() gives 6 and 3 while the new squad is
    // walking, and 11 and 3 once it has mounted.
    const int riders = first + led + 1;
    EXPECT_GT(led, 0);
    EXPECT_EQ(Count(), std::pair(first, all - riders)) << "they have left their places";
    // Sends the new squad to its turtle. Until then its members have only left their places.
    NotificationSystem::Publish(NewSquadEvent{squad});
    Live(25);
    EXPECT_EQ(Count(), std::pair(riders, all - riders)) << "and have jumped on their turtle";

    AttackStage("stage.mill");
    Live(5);
    EXPECT_NE(m_world->ActiveScene(), "CampScene");
    Session::LoadUserCamp();
    Live(25);
    EXPECT_EQ(Count(), std::pair(riders, all - riders)) << "those of the squads wait on their turtles";
    // The hero exists once, on his turtle, and doesn't also stand in the camp.
    EXPECT_EQ(Count(sculptor), std::pair(1, 0));
}

TEST_F(LivingCampTest, ARookieTrainsIsPromotedAndFindsHisPlace)
{
    const auto account = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    Live(5);
    const auto archer = Session::FindTroop("unit.archer.name");
    const auto stock = Roster::GetStock(archer);
    const std::size_t all = Unit::m_allUnits.size();
    // Takes one archer out of the camp and then out of the stock, so that the figures and the
    // number still agree when training begins.
    const auto first = std::ranges::find(Unit::m_allUnits, archer, &Unit::m_unitData);
    (*first)->End();
    UnitStock::Decrease(archer, 1);
    Live(1);
    ASSERT_TRUE(stock->UnitInProduction());
    ASSERT_EQ(Unit::m_allUnits.size(), all);
    // New units are added at the end of the list, and the unchanged size shows that exactly one
    // has replaced the archer.
    const auto rookie = Unit::m_allUnits.back();
    EXPECT_TRUE(rookie->HasFlag(UnitFlag::Training));
    // Searches at each call, because the display disappears when the training ends.
    const auto loader = [this] { return m_world->FindComponent<TrainingLoaderDisplay>(); };
    Live(8);
    const SceneObject& ground = *m_world->Find("Spots/Archers/Training");
    EXPECT_LT(glm::distance(rookie->m_transform->Position(), ground.Position()), 0.8f);
    ASSERT_TRUE(loader());
    EXPECT_EQ(loader()->Owner().Parent(), m_world->Find("Buildings/ArcherCamp"));
    EXPECT_GT(loader()->m_trainingFill->m_fillAmount, 0.1f);

    // Stops 0.2 seconds after the end of the training, while the rookie still cheers. A longer
    // wait could miss this phase.
    Live(stock->TrainingTimeLeft() + 0.2);
    EXPECT_FALSE(loader());
    EXPECT_TRUE(rookie->HasFlag(UnitFlag::TrainingEnd)) << "he cheers";
    Live(12);
    EXPECT_FALSE(rookie->HasFlag(UnitFlag::Training | UnitFlag::TrainingEnd));
    EXPECT_GT(glm::distance(rookie->m_transform->Position(), ground.Position()), 0.8f) << "he has a place of his own";
    EXPECT_EQ(Unit::m_allUnits.size(), all);
}

TEST_F(LivingCampTest, NobodyStaysARookieWhenTheCampFillsWhileAnotherOneCheers)
{
    const auto account = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    Live(5);
    const auto archer = Session::FindTroop("unit.archer.name");
    const auto camp = Roster::CampOf(archer);
    // Counts units of all kinds with this flag, not only archers.
    const auto count = [&](UnitFlag p_flag)
    { return std::ranges::count_if(Unit::m_allUnits, [&](const auto& p_unit) { return p_unit->HasFlag(p_flag); }); };
    // Two ways to fill the camp at once while one archer cheers and two others are still in
    // training.
    const std::pair<const char*, std::function<void()>> kWays[] = {{"for crystals", [&] { camp->RefillCamp(); }},
                                                                   {"in the background", [&] { BeAwayFor(59); }}};
    for (const auto& [name, fill] : kWays)
    {
        SCOPED_TRACE(name);
        const std::size_t all = Unit::m_allUnits.size();
        for (int i = 0; i < 3; ++i)
            (*std::ranges::find(Unit::m_allUnits, archer, &Unit::m_unitData))->End();
        UnitStock::Decrease(archer, 3);
        Live(1);
        // Waits for the first of three to finish, and half a second more. One cheers then, and the
        // other two are still marked as training.
        Live(camp->Stock()->TrainingTimeLeft() + 0.5);
        EXPECT_EQ(count(UnitFlag::TrainingEnd), 1);
        EXPECT_EQ(count(UnitFlag::Training), 2) << "the next one has begun";
        fill();
        Live(15);
        EXPECT_EQ(camp->Stock()->Number(), camp->EvolutionCurrent()->m_maxPopulation);
        EXPECT_EQ(count(UnitFlag::Training), 0);
        // Filling the camp must turn the rookies into soldiers, without adding figures for them or
        // losing any.
        EXPECT_EQ(Unit::m_allUnits.size(), all);
    }
}

TEST_F(LivingCampTest, TheTurtleCarriesEverySurvivorAfterASignIn)
{
    const auto account = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    // The test looks at the squad about four seconds after reaching the camp. With 1 the next
    // peasant is ready by then, with 9 he isn't.
    for (const int next : {1, 9}) // seconds until another peasant is trained
    {
        SCOPED_TRACE(next);
        EndGame();
        ChangeAccount(
            [&](Value& p_account)
            {
                // The saved squad asks for five peasants, but the stock below holds only three.
                // The account is changed between EndGame and StartGame, so the next sign-in reads
                // it.
                p_account["army"]["squads"][0]["units"][0].AsDictionary()->Set("quantity", 5);
                Value peasants = p_account["troops"][0];
                peasants.Set("quantity", 3); // two have fallen since the squad was saved
                peasants.Set("new_unit_at", static_cast<int>(m_now) + next);
            });
        StartGame();
        m_world->SetSceneSource(&Assets::LoadScene);
        InstallEverything();
        ASSERT_TRUE(ReachCamp());
        Live(4);
        const auto squad = Session::UserCurrent()->ActiveArmy()->GetSquad(0);
        // Three survivors, and a fourth who joins if his training has ended in time.
        EXPECT_EQ(squad->m_units.size(), next < 4 ? 4u : 3u);
        EXPECT_EQ(squad->m_group->Units().size(), squad->m_units.size() + 1) << "with the hero";
    }
}

TEST_F(LivingCampTest, TheCampFirstShowsAllBuildingsOnEveryScreen)
{
    const auto account = NewPlayer::Create("Ann");
    // Screens of 16:9, 4:3 and 19.5:9, so both a narrow and a very wide view are covered.
    for (const glm::ivec2& size : {glm::ivec2(1280, 720), glm::ivec2(2048, 1536), glm::ivec2(2340, 1080)})
    {
        Graphics::SetSize(size.x, size.y);
        StartGame();
        m_world->SetSceneSource(&Assets::LoadScene);
        InstallEverything();
        ASSERT_TRUE(ReachCamp());
        Live(3); // the camera may move once more
        for (const char* const name : {"GoldMine", "Treasury", "HeroTent", "PeasantCamp", "ArcherCamp", "ForgeCamp"})
        {
            const glm::vec3 place = m_world->Find("Buildings")->Find(name)->Position();
            // Two points stand for the whole building: one 2 units to the left on the ground, the
            // other 2 to the right and 2 up. The view runs from 0 to 1, and the upper tenth has to
            // stay free.
            const glm::vec3 left = Camera::Main()->WorldToView(place - glm::vec3(2, 0, 0));
            const glm::vec3 right = Camera::Main()->WorldToView(place + glm::vec3(2, 2, 0));
            EXPECT_TRUE(left.x > 0 && left.y > 0 && right.x < 1 && right.y < 0.9f) << name << " on " << size.x << "x" << size.y;
        }
        const glm::vec3 timer = m_world->Find("Buildings/GoldMine")->Position() + glm::vec3(0, 5, 0); // the upper edge of its timer
        const auto* const guild = m_world->Find("Interface/UserBar/League/GuildButton")->GetComponent<RectTransform>();
        // Screen heights grow upwards, so the timer must stay below the lower edge of the guild
        // button.
        EXPECT_LT(Camera::Main()->WorldToScreen(timer).y, guild->ScreenRect().m_min.y) << "on " << size.x << "x" << size.y;
    }
    // The size is shared by the whole program and would otherwise carry over to the next test.
    Graphics::SetSize(1280, 720);
}

TEST_F(LivingCampTest, EverySpotCanBeReachedAndHasRoom)
{
    const auto account = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    std::vector<glm::vec3> places;
    for (const auto& spot : m_world->FindComponents<CampSpot>())
    {
        const glm::vec3 place = spot->Owner().Position();
        NavMeshPath path;
        // A path must exist from one fixed point in the camp to each spot.
        ASSERT_TRUE(NavMesh::CalculatePath({0, 0, -3}, place, NavMesh::kAllAreas, path)) << spot->Owner().Path();
        // The path must also end at the spot, and not merely at the nearest ground that can be
        // walked on.
        EXPECT_LT(glm::distance(path.m_corners.back(), place), 0.3f) << spot->Owner().Path();
        // Compares with the earlier places only, which covers each pair once. Soldiers at two
        // spots need more than 0.7 between them.
        for (const glm::vec3& other : places)
            EXPECT_GT(glm::distance(place, other), 0.7f) << spot->Owner().Path();
        places.push_back(place);
    }
    // Without any spots the loop would check nothing and the test would pass.
    EXPECT_GT(places.size(), 30u);
}
} // namespace
