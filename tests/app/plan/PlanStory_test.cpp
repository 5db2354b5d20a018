// A player plans where each squad goes and when, watches the plan defend itself, and finds all of it again after a restart.
#include "app/plan/PlanVisit.h"
#include "army/editor/EditorFinger.h"
#include "army/slot/OpenNewSquad.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/MapAreaDisplay.h"
#include "battle/skill/SquadBonusTimed.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Slider.h"
#include "plan/Zerkavon.h"
#include "plan/edit/GroupEdition.h"
#include "plan/order/Order.h"
#include "plan/order/Timer.h"
#include "social/chat/ChatSystem.h"

#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <gmock/gmock.h>

namespace
{
// Follows a player's finger through the plan editor, from dragging banners, waypoints and tokens
// and setting times on the wheel to practice, restart, challenges to the guild and deleting a
// plan. Taps and drags go through the game's own input, and the outcome is read from the session,
// the plan's objects or the chat. Live lets time pass until the game has caught up, while the
// tests about the server use FrameWithoutReplies to look at the moment before an answer counts.
constexpr const char* kMap = "Map/MapFord";
constexpr glm::vec3 kUp(0, 1, 0); ///< from a banner's foot to where a finger takes it

class PlanStory : public PlanVisit
{
protected:
    // Looked up anew on each call, so it also gives the right squad after a restart or another
    // OpenPlan. An empty plan throws.
    static std::shared_ptr<Squad> FirstSquad() { return Session::PlanEdited()->m_squads.at(0); }
    static glm::vec3 Banner() { return FirstSquad()->m_group->m_groupEdition->OrderObject->Position() + kUp; }
    SceneObject& Find(const char* p_name) const
    {
        // Several objects may share a name, so inactive ones are passed over and the first active
        // one is taken. Throwing instead of returning null lets callers tap the result directly.
        for (const auto& object : m_world->FindComponents<RectTransform>())
            if (object->Owner().Name() == p_name && object->Owner().IsActive())
                return object->Owner();
        throw std::runtime_error(std::string("nothing is called ") + p_name);
    }
    static void FoundGuild()
    {
        Quorvel::RequestManager::BatchEvent(
            "team_create", Value::Of({{"name", "The Lanterns"}, {"banner", 0}, {"symbol", 0}, {"complete_with_premium", true}}));
        Quorvel::RequestManager::BatchSend();
    }
    /// Turns the wheel to this time and lets go.
    void Turn(int p_seconds)
    {
        const Slider& wheel = *m_world->FindComponent<Slider>();
        const Rect orbit = wheel.m_handle->ParentRect()->ScreenRect();
        // Zero is at the top and time runs clockwise, hence sine for x and cosine for y. On a map
        // of 120 s, 30 s would be a quarter turn: sine 1 and cosine 0, the right end of the ring.
        const float angle = static_cast<float>(p_seconds) / static_cast<float>(Session::MapCurrent()->m_time) * glm::two_pi<float>();
        Tap(orbit.Center() + 0.5f * orbit.m_size * glm::vec2(std::sin(angle), std::cos(angle)));
    }
};

TEST_F(PlanStory, APlanIsDrawnTriedAndKept)
{
    Session::m_newConquest = true;
    OpenPlan(kMap);
    ASSERT_FALSE(Session::PlanEdited()->m_squads.empty()) << "the conquerors stay as the first defence";

    constexpr glm::vec3 kPost(-6, 0, -7), kAside(2, 0, -9);
    // Pulling the banner gives the squad an order to go there. kUp is added at both ends, so the
    // banner's foot lands on kPost.
    Drag(Banner(), kPost + kUp);
    ASSERT_TRUE(FirstSquad()->m_order);
    EXPECT_LT(glm::distance(FirstSquad()->m_order->m_destination, kPost), 0.5f);

    Tap(ScreenPoint(Banner()));
    Live(0.5);
    ASSERT_EQ(OrderOptionSystem::State(), PopupState::Open);
    const Rect face = m_world->FindComponent<Slider>()->GetRect().ScreenRect();
    // This point lies on the face near its centre, not on the ring, so the tap must neither set a
    // time nor close the wheel.
    Tap(face.Center() + glm::vec2(40, 15));
    Live(0.5);
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Open) << "whoever points at the time reads it";
    EXPECT_EQ(FirstSquad()->m_order->m_timer->m_triggerTime, 0);
    PressBackKey();
    Live(0.5);
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "nobody wants to leave the game";
    Tap(ScreenPoint(Banner()));
    Live(0.5);
    Turn(20);
    Live(0.5);
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed) << "letting go is enough";
    EXPECT_EQ(FirstSquad()->m_order->m_timer->m_triggerTime, 20);

    const auto order = FirstSquad()->m_order;
    ASSERT_TRUE(order->m_transformWaypoint && order->m_transformWaypoint->IsActive());
    Drag(order->m_transformWaypoint->Position(), kAside);
    EXPECT_TRUE(order->m_waypointEnabled);
    // The order as text after its last change. Comparing it after the restart covers whatever an
    // order writes without naming the parts.
    const std::string written = order->JSON();

    Tap(Find("Practice"));
    WaitForScene();
    ASSERT_EQ(Session::State(), UserState::PlayingActive);
    Tap(Find("Start"));
    // In the practice the player attacks, so the squads of the plan fight on the passive side.
    const auto defender = SquadGroup::Find(TeamPlayer::Passive, FirstSquad()->m_index);
    // The order is due at 20 s and is looked at half a second before and after. Steps of 0.04 s
    // are small enough to stop close to both moments.
    while (TimerSystem::TimeCurrent() < 19.5f)
        Frame(0.04);
    EXPECT_FALSE(defender->m_squad->m_order->m_done);
    while (TimerSystem::TimeCurrent() < 20.5f)
        Frame(0.04);
    EXPECT_TRUE(defender->m_squad->m_order->m_done);

    // What follows is a new start of the game, so the plan has to come from what was saved.
    StartGame();
    ASSERT_TRUE(ReachCamp());
    OpenPlan(kMap);
    ASSERT_FALSE(Session::PlanEdited()->m_squads.empty());
    EXPECT_EQ(FirstSquad()->m_order->JSON(), written);
}

TEST_F(PlanStory, AWaypointIsOfferedOnLongWaysAlsoWhenTheSquadMoves)
{
    Session::UserCurrent()->m_plans.clear();
    AddPlan(kMap, 1);
    OpenPlan(kMap);
    constexpr glm::vec3 kPost(0, 0, -6);
    const glm::vec3 home = FirstSquad()->Position();
    const auto isOffered = [&] { return FirstSquad()->m_order->m_transformWaypoint->IsActive(); };
    Drag(Banner(), kPost + kUp);
    EXPECT_TRUE(isOffered());
    // This takes hold of the squad itself, not its banner: the order keeps its destination while
    // the start moves to 5 units from it. That way is too short for a waypoint, and dragging the
    // squad home makes it long again.
    Drag(home, kPost + glm::vec3(-5, 0, 0));
    Live(4);
    EXPECT_FALSE(isOffered());
    Drag(FirstSquad()->Position(), home);
    Live(0.2);
    EXPECT_TRUE(isOffered());
}

TEST_F(PlanStory, InTheWoodsTheFingerFindsTheSquadAndBesideItTheGround)
{
    constexpr glm::vec3 kWoods(-9, 0, -3.2f), kBesideIt(-15, 0, -5);
    Session::UserCurrent()->m_plans.clear();
    AddPlan("Map/MapMeadow", 1)->m_squads[0]->SetDeployPosition(kWoods, false, false);
    OpenPlan("Map/MapMeadow");
    Hold(kWoods);
    EXPECT_EQ(Squad::Selected(), FirstSquad());
    // Moves the squad to the other side, away from the ground that is tapped next.
    Move(kWoods + glm::vec3(4, 0, 0));
    LetGo(kWoods + glm::vec3(4, 0, 0));

    Tap(ScreenPoint(kBesideIt));
    const auto* const info = m_world->FindComponent<MapAreaDisplay>();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->m_title->m_text, "Speed in the forest");
}

TEST_F(PlanStory, ASkillIsPlacedAndTimedByFinger)
{
    Session::UserCurrent()->m_plans.clear();
    AddPlan(kMap, 6);
    OpenPlan(kMap);
    std::shared_ptr<SquadBonusTimed> meteor;
    // The search runs to the end, so with several meteors the last one is used.
    for (const auto& squad : Session::PlanEdited()->m_squads)
        for (const auto& token : squad->m_bonuses)
            if (token->GetBonusType() == BonusType::Meteor)
                meteor = std::dynamic_pointer_cast<SquadBonusTimed>(token);
    ASSERT_TRUE(meteor && meteor->m_sceneObject);
    // Cleared first, so that the check after the drag shows that the drag itself marked the squad
    // as changed.
    meteor->m_squad->SetDirty(false);

    constexpr glm::vec3 kThere(5, 0, -9), kGrip(0, 0.5f, 0);
    Drag(meteor->m_sceneObject->Position() + kGrip, kThere + kGrip);
    EXPECT_LT(glm::distance(meteor->m_deployPosition->m_position, kThere), 0.5f);
    EXPECT_TRUE(meteor->m_squad->Dirty());
    EXPECT_FALSE(SquadBonus::Selected()) << "it was put down";

    Tap(ScreenPoint(meteor->m_sceneObject->Position() + kGrip));
    Live(0.5);
    ASSERT_EQ(OrderOptionSystem::State(), PopupState::Open);
    Turn(40);
    Live(0.5);
    EXPECT_EQ(meteor->m_timer->m_triggerTime, 40);
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed);
    EXPECT_FALSE(SquadBonus::Selected());
}

TEST_F(PlanStory, TokensOfASquadWithoutAPlaceStandBesideIt)
{
    Session::UserCurrent()->m_plans.clear();
    const auto squad = AddPlan(kMap, 4)->m_squads[3];
    // The zero position stands for a squad without a place. It is set before the plan opens, and
    // the squad's position is asked again afterwards, because the tokens belong beside where it
    // really stands.
    squad->SetDeployPosition(glm::vec3(0), false, false);
    OpenPlan(kMap);
    const auto token = std::dynamic_pointer_cast<SquadBonus>(squad->m_bonuses.at(0));
    EXPECT_LT(glm::distance(token->m_sceneObject->Position(), squad->Position()), 5);
}

TEST_F(PlanStory, ANewPlanCanBeOfferedToTheGuildOnceItHasASquad)
{
    FoundGuild();
    Session::UserCurrent()->m_plans.clear();
    AddPlan(kMap, 0);
    OpenPlan(kMap);
    ASSERT_TRUE(Session::IsGuildChatAvailable());
    const SceneObject& challenge = *m_world->Find("Interface/Practice/Challenge");
    EXPECT_FALSE(challenge.IsActive()) << "the server doesn't know the plan yet";

    // The first tap opens a popup, and from then on the condition keeps the other signs from being
    // tapped.
    for (const auto& place : m_world->FindComponents<OpenNewSquad>())
        if (place->m_info->IsActive() && !PopupSystem::DisplayingPopup())
            Tap(ScreenPoint(place->Owner().Position()));
    Live(0.3);
    for (const char* const unit : {"unit.dwarf.name", "unit.peasant.name"})
    {
        EditorFinger::Choose(*Session::FindUnit(unit));
        Live(0.3);
    }
    PopupSystem::CloseAllPopups();
    Live(0.5);
    EXPECT_TRUE(challenge.IsActive());
    // The plan's only squad goes, so the button must disappear again.
    Session::PlanEdited()->m_squads.at(0)->Remove();
    Live(0.5);
    EXPECT_FALSE(challenge.IsActive()) << "nobody can attack a plan without squads";
}

TEST_F(PlanStory, AChallengeIsSentOnceItsPlanIsSavedWhereverThePlayerIs)
{
    FoundGuild();
    Session::UserCurrent()->m_plans.clear();
    AddPlan(kMap, 1);
    // Kept as the map's key, which FindMap takes, unlike the asset path given to AddPlan.
    const std::string other = AddPlan("Map/MapMeadow", 1)->m_map->m_nameKey;
    OpenPlan(kMap);
    Live(15); // until the server knows the plans
    const std::string plan = Session::PlanEdited()->m_id;
    // Changes the plan after the server has learnt it, so the challenge has to wait for an update.
    FirstSquad()->SetOrder({3, 0, 1}, false);

    // The delay is far longer than the frames below, so the answer stays away until ClearFaults.
    m_server->Control().Add({.m_request = "user_zerkavons_update", .m_late = 1000});
    m_world->Find("Interface/Practice/Challenge")->GetComponent<Button>()->Click();
    for (int i = 0; i < 10; ++i)
        FrameWithoutReplies();
    EXPECT_THAT(*ChatSystem::GuildMessages(), testing::IsEmpty()) << "friends would meet the old plan";
    PopupSystem::CloseAllPopups();
    Session::LoadUserOutpost(Session::FindMap(other));
    // The player leaves for the other map while the update is still under way. The limit of 100
    // frames keeps the test from hanging if the plan never changes.
    for (int i = 0; i < 100 && Session::PlanEdited()->m_id == plan; ++i)
        FrameWithoutReplies();
    // Now the update can finish. The message must name the first plan and its map, although
    // another plan is open by now.
    m_server->Control().ClearFaults();
    WaitForScene();
    ASSERT_EQ(ChatSystem::GuildMessages()->size(), 1u);
    std::string challenged, map;
    EXPECT_TRUE(ChatSystem::ParseChallengeMessage(ChatSystem::GuildMessages()->at(0), challenged, map));
    EXPECT_EQ(challenged, plan);
    EXPECT_EQ(map, "MapFord");

    // This time saving fails, so the number of messages must stay at one.
    m_server->Control().Add({.m_request = "user_zerkavons_update", .m_status = 500});
    m_world->Find("Interface/Practice/Challenge")->GetComponent<Button>()->Click();
    Live(1);
    EXPECT_EQ(ChatSystem::GuildMessages()->size(), 1u) << "the plan couldn't be saved";
}

TEST_F(PlanStory, TheBackKeyClosesTheWindowsOfThePlansBar)
{
    Session::UserCurrent()->OptionsUnlocked() = {"multi_plan_2", "multi_plan_3"};
    Session::UserCurrent()->m_plans.clear();
    AddPlan(kMap, 1);
    AddPlan(kMap, 1);
    User::UpdatePlanIndex("MapFord");
    OpenPlan(kMap);
    SceneObject& bar = *m_world->Find("Plans/Bar");
    // Accepts any of the three windows, so the loop needn't know which button opens which.
    const auto isOpen = [&]
    {
        return std::ranges::any_of(std::array{"Option", "Selected", "Create"},
                                   [&](const char* p_each) { return bar.Find(p_each)->IsActive(); });
    };
    for (const char* const button : {"Plan1", "Plan2", "Add"})
    {
        Tap(*bar.Find(button));
        EXPECT_TRUE(isOpen()) << button;
        // One press must close the window and go no further; a press that also reached the game
        // would ask whether to leave it.
        PressBackKey();
        EXPECT_FALSE(isOpen()) << button;
        EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "nobody wants to leave the game";
    }

    Live(15); // until the server knows the plans
    // If the answer came before the back key, that key would close the error window.
    m_server->Control().Add(
        {.m_request = "user_zerkavons_delete", .m_item = Server::ItemFailure{-1, "user_zerkavons_delete", 500, "no"}, .m_late = 0.5});
    Tap(*bar.Find("Plan2"));
    Tap(*bar.Find("Option/Erase"));
    EXPECT_EQ(PopupPart("Window/Content/Description").GetComponent<Text>()->m_text, "Delete plan 2? It can't be brought back.");
    // Here the back key answers the question with no, so both plans are still there afterwards.
    PressBackKey();
    Live(1);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_EQ(User::GetZerkavon("MapFord")->m_plans.size(), 2u);
    Tap(*bar.Find("Plan2"));
    Tap(*bar.Find("Option/Erase"));
    PopupPart("Window/Content/Confirm").GetComponent<Button>()->Click();
    // Fed directly and followed by a single frame, so that the key falls between the request and
    // its late answer.
    Input::Feed({Input::Event::Kind::KeyDown, static_cast<int>(Key::Escape), {}, 0, {}});
    FrameWithoutReplies();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    Live(1);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_plan_error"));
    // Accepting the error starts the second try, which still has to know the plan that was chosen
    // before.
    Tap(PopupPart("Window/Content/Accept"));
    Live(1);
    EXPECT_EQ(User::GetZerkavon("MapFord")->m_plans.size(), 1u) << "the second try erases the same plan";
}
} // namespace
