// A new player's first half hour: what the player achieves, and which requests the server gets.
//
// Buttons and buildings are found by name. The touches go through the same input as on a device.
#include "app/BattleCommander.h"
#include "app/StageAttack.h"
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/UnitStock.h"
#include "army/card/UnitDataDisplay.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/popup/PopupMissingResources.h"
#include "battle/flow/BattleSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "engine/render/Camera.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/LessonHand.h"
#include "world/CampaignStage.h"
#include "world/map/OpenWorldmap.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

// Plays a new player's first sessions by touch and compares the requests that reach the server,
// step by step, with an exact list. TakeRequests empties the list, so each check covers the steps
// since the one before, and names within one string belong to one request. The helpers turn names
// of objects into touches: LookAt drags the ground until a place is near the middle, Tap touches
// and waits, Press and Choose look inside the current popup. Both long tests end with a restart,
// after which the state that the server returns must equal the one before.
class FirstHalfHourTest : public CampVisit
{
protected:
    FirstHalfHourTest()
    {
        // The requests of these 200 seconds are dropped, so the lists in the tests begin with the
        // player's first touch.
        Live(200);
        TakeRequests();
    }

    static User& Player() { return *Session::UserCurrent(); }

    static std::string Balance()
    {
        std::string text;
        for (const auto currency : {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3, CurrencyType::Premium})
            text += fmt::format("{} ", Player().Bank().Get(currency));
        return text;
    }
    /// Money, squads, mines, camps and the first two heroes, as text.
    static std::string State()
    {
        // Everything here is read from the session in memory. Taken before and after a restart,
        // the two texts are equal only if the server has stored it all, and a failure shows where
        // they differ.
        std::string text = Balance();
        for (const auto& squad : Player().ActiveArmy()->m_squads)
            text += fmt::format("| {}: {} {} ", squad->m_hero->m_nameKey, squad->m_units.size(), squad->UnitType()->m_nameKey);
        for (const auto& mine : Player().m_mines)
            text += fmt::format("| mine {} ", mine->EvolutionCurrent()->m_upgrade.m_level);
        for (const auto& camp : Player().m_camps)
            text +=
                fmt::format("| {} {} {} ", camp->Data()->m_nameKey, camp->EvolutionCurrent()->m_upgrade.m_level, camp->Stock()->Number());
        for (const char* const hero : {"unit.dwarf.name", "unit.sculptor.name"})
            text += fmt::format("| {} {} ", hero, UnitEvolutionsContainer::GetUnitLevel(Session::FindUnit(hero)));
        return text;
    }

    // --- The finger ---
    /// Taps a point of the screen or a part of the interface, and waits half a second.
    void Tap(const auto& p_target)
    {
        // The qualified name is needed: a plain Tap would find this method again and never return.
        CampVisit::Tap(p_target);
        Live(0.5);
    }
    // The assertion leaves only this method, not the test, so a missing button is reported here
    // and the following checks still run.
    void Press(const char* p_button)
    {
        SceneObject* const popup = PopupSystem::CurrentPopup();
        SceneObject* const button = popup ? popup->Find(p_button) : nullptr;
        ASSERT_TRUE(button) << (popup ? popup->Name() : "no popup") << ": " << p_button;
        Tap(*button);
    }
    /// Taps the card of a unit in the open window.
    void Choose(const char* p_unit)
    {
        // Cards without a unit or without a button are passed over, since a window may also show
        // the unit on a card that can't be tapped.
        for (const auto& card : PopupSystem::CurrentPopup()->GetComponentsInChildren<UnitDataDisplay>())
            if (card->m_unit && card->m_unit->m_nameKey == p_unit && card->GetComponent<Button>())
                return Tap(card->Owner());
        FAIL() << p_unit;
    }
    /// Drags the ground to bring the place towards the middle of the screen. Returns the place's position on the screen.
    glm::vec2 LookAt(const char* p_object) { return LookAt(m_world->Find(p_object)->Position()); }
    // Measures the place anew before each drag, because the camera has moved. Gives up after five
    // drags, for instance at the edge of the map, so the caller gets the place's real position and
    // not always the middle.
    glm::vec2 LookAt(const glm::vec3& p_place)
    {
        const auto place = [&] { return glm::vec2(Camera::Main()->WorldToScreen(p_place)); };
        const glm::vec2 middle = glm::vec2(Graphics::Size()) * 0.5f;
        // Near enough is a quarter of the screen's height: with 720 pixels, middle.y is 360 and
        // the limit 180.
        for (int i = 0; i < 5 && glm::distance(place(), middle) > middle.y * 0.5f; ++i)
        {
            // The limit keeps the finger on the screen. With a width of 1280 a drag is at most 448
            // long and runs from 416 to 864.
            const glm::vec2 way = glm::clamp(middle - place(), -middle * 0.7f, middle * 0.7f);
            Touch(Input::Event::Kind::TouchDown, middle - way * 0.5f);
            // Ten moves from -0.4 to 0.5. The bound lies half a step beyond the end, so that
            // rounding in the sum can't drop the last one.
            for (float share = -0.4f; share < 0.55f; share += 0.1f)
                Touch(Input::Event::Kind::TouchMove, middle + way * share);
            Touch(Input::Event::Kind::TouchUp, middle + way * 0.5f);
            // The view needs time to come to rest, or the next measurement would be taken in
            // motion.
            Live(1);
        }
        return place();
    }
    void TapBuilding(const char* p_building) { Tap(LookAt(p_building)); }
    void MakeSecondSquad()
    {
        // The buttons of the slot are tapped where they stand on the screen, so the slot has to be
        // in view first. The hero is chosen before the troops.
        LookAt("Turtles/Slot1");
        Tap(*m_world->Find("Turtles/Slot1/Build/Button"));
        Live(5);
        Tap(*m_world->Find("Turtles/Slot1/Free/Button"));
        Choose("unit.sculptor.name");
        Choose("unit.peasant.name");
        Live(11); // until it is saved
    }

    // --- On the battlefield ---
    void Drag(const glm::vec2& p_from, const glm::vec2& p_to)
    {
        Touch(Input::Event::Kind::TouchDown, p_from);
        // The last move, at 1.0, already lies on the target, so the finger is lifted where it
        // rests.
        for (const float share : {0.25f, 0.5f, 0.75f, 1.0f})
            Touch(Input::Event::Kind::TouchMove, glm::mix(p_from, p_to, share));
        Touch(Input::Event::Kind::TouchUp, p_to);
    }
    /// Drags each idle squad towards the nearest capture point that the player doesn't hold, as far as the screen reaches.
    void LeadSquads()
    {
        // A copy, so that the loop holds even if the list changes while the touches are handled.
        const auto groups = SquadGroup::m_allGroups;
        for (const auto& group : groups)
        {
            // A squad on its way is left alone. This method is called every half second, and a new
            // order each time would interrupt the last one.
            if (group->m_team != TeamPlayer::Active || group->m_move->HasDestination() || !group->CanFollowActiveOrder())
                continue;
            const glm::vec3 place = group->m_move->Centroid();
            // A copy again: the points that the player holds are erased from it, and the game's
            // own list must stay whole.
            std::vector<Ref<Objective>> goals = Objective::m_allObjectives;
            std::erase_if(goals, [](const auto& p_each) { return p_each->m_owner == ObjectiveOwner::PlayerActive; });
            const auto distance = [&](const Ref<Objective>& p_each) { return glm::distance(p_each->Owner().Position(), place); };
            // When the player holds every point, the search returns the end and nobody is moved.
            if (const auto goal = std::ranges::min_element(goals, {}, distance); goal != goals.end())
                Drag(LookAt(place), OnScreen((*goal)->Owner().Position()));
        }
    }
    static glm::vec2 OnScreen(const glm::vec3& p_place)
    {
        // A target outside the screen is pulled to 60 pixels from the edge: on a width of 1280, x
        // = 2000 becomes 1220. The squad goes part of the way and gets its next order later.
        constexpr float kEdge = 60;
        return glm::clamp(glm::vec2(Camera::Main()->WorldToScreen(p_place)), glm::vec2(kEdge), glm::vec2(Graphics::Size()) - kEdge);
    }
};

TEST_F(FirstHalfHourTest, ThePlayerBuildsTrainsLosesAndComesBack)
{
    TapBuilding("Buildings/GoldMine");
    EXPECT_THAT(TakeRequests(), ElementsAre("mines_harvest"));
    Press("Window/Content/Buttons/EvolutionButtonsDisplay/Buy"); // while all mines have level 1, a harvest offers the upgrade
    EXPECT_THAT(TakeRequests(), ElementsAre("mines_upgrade user_money_get"));

    MakeSecondSquad();
    EXPECT_THAT(TakeRequests(), ElementsAre("army_update"));
    // The attacks and the state further down count on two squads, so the test stops here without
    // them.
    ASSERT_EQ(Player().ActiveArmy()->m_squads.size(), 2u);

    TapBuilding("Buildings/HeroTent");
    Choose("unit.dwarf.name");
    EXPECT_THAT(TakeRequests(), ElementsAre("tutorial_update")) << "how many troops a hero leads is explained once";
    Press("Window/Content/Lines/Viewport/Content/Leadership/Cells/EvolutionCell");
    Press("Window/Content/Left/Details/Buttons/EvolutionButtonsDisplay/Buy");
    EXPECT_THAT(TakeRequests(), ElementsAre("heroes_upgrade user_money_get"));

    Live(135); // until the hero is trained
    EXPECT_THAT(TakeRequests(), ElementsAre("user_zerkavons_update")) << "he leads more in his plan, too";
    LookAt("Buildings/ForgeCamp");
    Tap(*m_world->Find("Buildings/ForgeCamp/CampBuyButton/Button"));
    EXPECT_THAT(TakeRequests(), ElementsAre("tutorial_update")) << "the forge costs nothing";
    Live(5);
    for (const char* const camp : {"Buildings/PeasantCamp", "Buildings/ArcherCamp"})
    {
        TapBuilding(camp);
        Press("Window/Content/Buttons/EvolutionButtonsDisplay/Buy");
        EXPECT_THAT(TakeRequests(), ElementsAre("camps_upgrade user_money_get")) << camp;
        Live(230); // one building at a time
        // Drops what was sent during the wait, so that the list for the next camp holds its
        // upgrade alone.
        TakeRequests();
    }
    TapBuilding("Buildings/ForgeCamp");
    Choose("unit.peasant.name");
    Press("Window/Content/Details/Buttons/EvolutionButtonsDisplay/Buy");
    // The purchase doesn't fail for lack of gold: it opens a second window, whose Buy sends the
    // upgrade. That uses up the gold that was left, hence the balance of 0.
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<PopupMissingResources>()) << "the gold is spent";
    Press("Window/Content/Buy");
    EXPECT_THAT(TakeRequests(), ElementsAre("troops_upgrade user_money_get"));
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 0);

    Live(200);
    TapBuilding("Buildings/GoldMine");
    EXPECT_THAT(TakeRequests(), ElementsAre("mines_harvest"));
    BattleCommander::Create(); // plays the attack
    AttackStage("stage.citadel");
    Live(10);
    bool isPowerShown = false;
    // Waits for the defeat for at most 300 half seconds. The hand may show the power only for a
    // while, so it is looked for in each round, and |= keeps a single sighting.
    for (int i = 0; i < 300 && BattleSystem::Status() != BattleStatus::ActiveLose; ++i)
    {
        isPowerShown |= LessonHand::Instance() && LessonHand::Instance()->Way();
        Live(0.5);
    }
    EXPECT_TRUE(isPowerShown) << "in his first battle after the lessons";
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    Live(12);
    EXPECT_FALSE(LessonHand::Instance());
    EXPECT_TRUE(m_world->Find("UIPopupBattleResult/Window/PowerReminder")->IsActive()) << "he has used none";
    // The order counts here as well: start, lesson, result. Only the beginning of the last request
    // is compared.
    EXPECT_THAT(TakeRequests(),
                ElementsAre("campaign_start_battle user_money_get", "tutorial_update", testing::StartsWith("campaign_battle_result")));
    Press("Window/Close");
    Live(5);
    ASSERT_EQ(m_world->ActiveScene(), "CampScene");

    Tap(*m_world->Find("Worldmap/Buttons/Camp")); // after a battle the world map is open
    Tap(*m_world->Find("Interface/RefillTroops/Place/Offer/Buy"));
    Press("Window/Content/Buy");
    EXPECT_THAT(TakeRequests(), ElementsAre("army_refill army_update user_money_get"));

    // Taken after the refill, so the restart must also bring back the troops and the money paid
    // for them.
    const std::string before = State();
    EndGame();
    StartGame();
    ASSERT_TRUE(ReachCamp());
    Live(1);
    EXPECT_EQ(State(), before) << "the server knows it all";
}

TEST_F(FirstHalfHourTest, TheMineCanBeHarvestedRightAfterARestart)
{
    // The harvest must work in a game that has just started, and the requests of that start are
    // not part of the check.
    ComeBack();
    TakeRequests();
    TapBuilding("Buildings/GoldMine");
    EXPECT_THAT(TakeRequests(), ElementsAre("mines_harvest"));
}

TEST_F(FirstHalfHourTest, ThePlayerWinsTheFordAndTheMapShowsTheNextBattle)
{
    // Returns null while the slot has no marker, which is how the test sees that a battle isn't
    // offered. It searches at each call, because the markers change after the victory.
    const auto marker = [this](const char* p_slot)
    { return m_world->Find(fmt::format("Worldmap/View/Map/Slots/{}/BattleMarker/Picture", p_slot)); };
    // Counts groups by their own switch, so the result doesn't depend on whether a parent is
    // hidden.
    const auto clouds = [this]
    {
        const auto groups = m_world->Find("Worldmap/View/Map/Clouds")->Children();
        return std::ranges::count_if(groups, [](const auto& p_each) { return p_each->IsActiveSelf(); });
    };
    const auto attack = [this] { return m_world->Find("Worldmap/View/Map/Popups/UIPopupConfirmBattle/Go/Attack"); };
    MakeSecondSquad();
    Tap(*m_world->Find("Interface/WorldMap"));
    Live(2);
    // Remembered to show that the victory uncovers exactly one group of clouds.
    const auto covered = clouds();
    ASSERT_TRUE(marker("Slot7"));
    EXPECT_FALSE(marker("Slot8"));
    Tap(*marker("Slot7"));
    Live(1);
    ASSERT_TRUE(attack());
    Tap(*attack());
    Live(5);
    ASSERT_EQ(m_world->ActiveScene(), "MapFord");
    Tap(*m_world->Find("Battle/Start"));
    // The comparison by order also ends the wait at statuses after ActiveWin, so a defeat doesn't
    // use up all 150 seconds; the assertion below then accepts only the victory.
    for (int i = 0; i < 300 && BattleSystem::Status() < BattleStatus::ActiveWin; ++i)
    {
        // Orders are given only while the battle runs, as before and after it there is nothing to
        // lead.
        if (BattleSystem::Status() == BattleStatus::InBattle)
            LeadSquads();
        Live(0.5);
    }
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    Live(12);
    Press("Window/Close");
    Live(8);

    ASSERT_EQ(m_world->ActiveScene(), "CampScene");
    ASSERT_TRUE(OpenWorldmap::WorldmapDisplayed());
    EXPECT_EQ(Session::CampaignCurrent()->m_nameKey, "stage.sawmill");
    EXPECT_EQ(clouds(), covered - 1);
    EXPECT_FALSE(marker("Slot7"));
    ASSERT_TRUE(marker("Slot8"));
    // The new marker must not only be there: its tap has to open the card with the attack.
    Tap(*marker("Slot8"));
    EXPECT_TRUE(attack());

    const std::string before = Balance();
    EndGame();
    StartGame();
    ASSERT_TRUE(ReachCamp());
    Live(1);
    EXPECT_EQ(Balance(), before) << "the server agrees";
    EXPECT_EQ(Session::CampaignCurrent()->m_nameKey, "stage.sawmill");
}
} // namespace
