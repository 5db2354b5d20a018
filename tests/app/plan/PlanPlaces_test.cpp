// Whatever stands on a free place of a plan or on the outpost's mine can be taken, and a sign shows where the next squad can stand.
#include "app/plan/PlanVisit.h"
#include "army/editor/EditSquadSystem.h"
#include "army/slot/OpenNewSquad.h"
#include "base/MineOutpost.h"
#include "battle/group/SquadGroup.h"
#include "battle/skill/SquadBonus.h"
#include "plan/edit/GroupEdition.h"
#include "plan/order/Order.h"

#include <functional>
#include <glm/geometric.hpp>

namespace
{
// Checks that things on a free place can still be taken, and that the sign for the next squad
// finds room among squads, banners and tokens. Open leaves one of the six places free. The tests
// put things where Sign says and then ask again, because the sign may have moved. ExpectAnswer
// taps the sign and closes the editor that opens, which leaves the plan ready for the next step.
constexpr const char* kFord = "Map/MapFord";
constexpr glm::vec3 kOpenGround(2, 0, -9);

class PlanPlaces : public PlanVisit
{
protected:
    /// Opens a plan with five squads: one place is free.
    void Open(const glm::vec3& p_firstSquad)
    {
        Session::UserCurrent()->m_plans.clear();
        // The first squad is moved before the plan opens, so the editor starts with it in this
        // place.
        AddPlan(kFord, 5)->m_squads[0]->SetDeployPosition(p_firstSquad, false, false);
        OpenPlan(kFord);
    }
    static std::shared_ptr<Squad> GetSquad(int p_index) { return Session::PlanEdited()->GetSquad(p_index); }
    void DragSquad(int p_index, const glm::vec3& p_to)
    {
        Drag(GetSquad(p_index)->Position(), p_to);
        Live(5);
        EXPECT_LT(glm::distance(GetSquad(p_index)->Position(), p_to), 1) << "squad " << p_index;
    }
    /// The places that show a sign for a new squad.
    std::vector<std::shared_ptr<OpenNewSquad>> Signs() const
    {
        auto places = m_world->FindComponents<OpenNewSquad>();
        // Places that show no sign have the component too; the active m_info makes the difference.
        std::erase_if(places, [](const auto& p_place) { return !p_place->m_info->IsActive(); });
        return places;
    }
    /// Where the only sign for a new squad is.
    glm::vec3 Sign() const
    {
        const auto places = Signs();
        EXPECT_EQ(places.size(), 1u);
        // With no sign the test has already failed above, and the origin lets it go on without
        // reading an empty list.
        return places.empty() ? glm::vec3(0) : places[0]->Owner().Position();
    }
    /// Taps the sign, and closes the editor of the new squad again.
    void ExpectAnswer(const glm::vec3& p_fromItsMiddle)
    {
        const glm::vec3 sign = Sign();
        Tap(ScreenPoint(sign + p_fromItsMiddle));
        ASSERT_TRUE(EditSquadSystem::SquadEdited());
        EXPECT_FALSE(EditSquadSystem::EditMode());
        EXPECT_EQ(EditSquadSystem::SquadEdited()->Position(), sign);
        EXPECT_EQ(Sign(), sign) << "it shows where the squad will be while its hero is chosen";
        EditSquadSystem::Close(true);
        Live(0.5);
    }
    /// Gives the squad a hero who brings tokens and leads no other squad.
    void ChooseAnotherHero(Squad& p_squad)
    {
        const auto plan = Session::PlanEdited();
        // Counts the squads whose m_hero is this unit, so a hero is free when the count is 0. The
        // plan must leave at least one free, because the result of the search is dereferenced at
        // once.
        const auto isFree = [&](const auto& p_unit)
        { return p_unit->m_isHero && !std::ranges::count(plan->m_squads, p_unit, &Squad::m_hero); };
        const auto hero = *std::ranges::find_if(Session::AllUnits(), isFree);
        // Entered before the hero is selected, so that the squad gets its tokens along with the
        // hero.
        plan->m_modifiers[hero->m_nameKey] = {"Tokens"};
        p_squad.SelectHero(hero, true);
        Live(1);
    }
    static void ExpectTokensApart()
    {
        std::vector<glm::vec3> tokens;
        for (const auto& squad : Session::PlanEdited()->m_squads)
            for (const auto& token : squad->m_bonuses)
                tokens.push_back(std::dynamic_pointer_cast<SquadBonus>(token)->m_sceneObject->Position());
        // Compares each pair once, also within a squad: three tokens give 1-0, 2-0 and 2-1.
        for (std::size_t i = 0; i < tokens.size(); ++i)
            for (std::size_t other = 0; other < i; ++other)
                EXPECT_GT(glm::distance(tokens[i], tokens[other]), 1) << i << ", " << other;
    }
    void ExpectRoomAtTheSign()
    {
        for (const auto& squad : Session::PlanEdited()->m_squads)
            EXPECT_GT(glm::distance(squad->Position(), Sign()), 3.5f) << "squad " << squad->m_index;
        ExpectAnswer({0, 0, 0});
    }
};

TEST_F(PlanPlaces, WhatStandsOnAFreePlaceCanBeDraggedAway)
{
    Open({0, 0, 8});
    const auto squad = GetSquad(0);
    const auto token = std::dynamic_pointer_cast<SquadBonus>(squad->m_bonuses.at(0));
    struct Thing
    {
        const char* m_name;
        float m_middle; ///< height at which a finger takes it
        // Asked anew for each use, because every drag moves the thing.
        std::function<glm::vec3()> m_place;
    };
    const Thing things[] = {{"banner", 1, [&] { return squad->m_group->m_groupEdition->OrderObject->Position(); }},
                            {"waypoint", 0.5f, [&] { return squad->m_order->m_transformWaypoint->Position(); }},
                            {"token", 0.5f, [&] { return token->m_sceneObject->Position(); }}};
    for (const Thing& thing : things)
    {
        SCOPED_TRACE(thing.m_name);
        // The height is added at both ends of the drag, so the finger holds the thing at its
        // middle while its foot comes to rest on p_to.
        const auto drag = [&, middle = glm::vec3(0, thing.m_middle, 0)](const glm::vec3& p_to)
        {
            Drag(thing.m_place() + middle, p_to + middle);
            EXPECT_LT(glm::distance(thing.m_place(), p_to), 0.5f);
        };
        drag(Sign());
        ExpectAnswer({0, 0, -1.3f}); // the sign's edge stays free
        // Takes the thing from where the sign lies as well, which is the point of the test, and
        // frees the place for the next thing.
        drag(kOpenGround);
    }
}

TEST_F(PlanPlaces, TheNextSquadHasRoomWhereverTheOthersStand)
{
    Open({9, 0, 15}); // the sixth squad's place
    ExpectRoomAtTheSign();
    // Each squad in turn takes the place of the sign, which then has to find another one among
    // squads that have left their first places.
    for (int squad = 0; squad < 5; ++squad)
    {
        DragSquad(squad, Sign());
        ExpectRoomAtTheSign();
    }
    DragSquad(0, kOpenGround);
    GetSquad(1)->Remove();
    Live(0.2);
    // Four squads on six places leave two signs.
    EXPECT_EQ(Signs().size(), 2u);
}

TEST_F(PlanPlaces, ATapALittleBelowASignReachesItPastTheBannersInFront)
{
    for (const char* const map : {kFord, "Map/MapMarsh", "Map/MapMeadow", "Map/MapPass", "Map/MapQuarry"})
    {
        Session::UserCurrent()->m_plans.clear();
        AddPlan(map, 3);
        OpenPlan(map);
        const auto places = Signs();
        ASSERT_EQ(places.size(), 3u);
        for (const auto& place : places)
        {
            Tap(ScreenPoint(place->Owner().Position() + glm::vec3(0, 0, -0.6f)));
            const auto squad = EditSquadSystem::SquadEdited();
            // The new squad must have the index of the place that was tapped; a neighbouring sign
            // or a banner that caught the tap would show here.
            EXPECT_TRUE(squad && squad->m_index == place->Index()) << map << ", place " << place->Index();
            EditSquadSystem::Close(true);
            Live(0.5);
        }
    }
}

TEST_F(PlanPlaces, ATapOnASignBehindARestingBannerCounts)
{
    Open({0, 0, 10.5f});
    GetSquad(3)->SetDeployPosition({9, 0, 15}, true, true); // leaves the place behind the first squad
    Live(1);
    ExpectAnswer({0, 0, 0});
}

TEST_F(PlanPlaces, TheSignStaysUntilTheNewSquadHasItsHero)
{
    Open({0, 0, 8});
    const glm::vec3 sign = Sign();
    Tap(ScreenPoint(sign));
    ASSERT_TRUE(EditSquadSystem::SquadEdited());
    // The event names a squad other than the one being edited. An update caused by it must not
    // take away the sign of the squad that still has no hero.
    NotificationSystem::Publish(SquadEditionEvent{GetSquad(0)}); // a soldier has joined another squad
    EXPECT_EQ(Sign(), sign);
    Tap(ScreenPoint(sign));
    const auto squad = EditSquadSystem::SquadEdited();
    ASSERT_TRUE(squad) << "the second of two quick taps closes nothing";
    ChooseAnotherHero(*squad);
    // With its hero the sixth squad counts, and no place is left to offer.
    EXPECT_TRUE(Signs().empty());
}

TEST_F(PlanPlaces, TheTokensOfANewSquadStandOnNoOthers)
{
    Open({0, 0, 8});
    DragSquad(1, Sign()); // its tokens stay, and the sign moves to where it was
    Tap(ScreenPoint(Sign()));
    const auto squad = EditSquadSystem::SquadEdited();
    ASSERT_TRUE(squad);
    ChooseAnotherHero(*squad);
    // Without tokens of its own the new squad would pass the next check for nothing.
    EXPECT_FALSE(squad->m_bonuses.empty());
    ExpectTokensApart();
}

TEST_F(PlanPlaces, TokensAtTheShoreStandOnNoOthers)
{
    Open({0, 0, 8});
    for (const float side : {-22.0f, 2.0f, 22.0f})
        for (int squad = 0; squad < 3; ++squad)
        {
            GetSquad(squad)->SetDeployPosition({side, 0, -13}, true, false); // the squad before it leaves its tokens there
            ChooseAnotherHero(*GetSquad(squad));
            ExpectTokensApart();
            // The squad goes back but its tokens stay, so the second and the third squad have to
            // find room beside those already lying there.
            GetSquad(squad)->SetDeployPosition({0, 0, 8}, true, false);
        }
}

TEST_F(PlanPlaces, ASquadOnTheMineCanBeDraggedAway)
{
    Open({0, 0, 8});
    // DragSquad checks where the squad ends up, so the second drag fails if the mine catches the
    // finger instead.
    DragSquad(0, m_world->FindComponent<MineOutpost>()->Owner().Position());
    DragSquad(0, kOpenGround);
}

TEST_F(PlanPlaces, ATokenAtABannerAndTheBannerAnswerToAPressOnTheirMiddle)
{
    Open({0, 0, 8});
    const auto token = std::dynamic_pointer_cast<SquadBonus>(GetSquad(3)->m_bonuses.at(0));
    const glm::vec3 banner = GetSquad(0)->m_group->m_groupEdition->OrderObject->Position(), place = token->m_sceneObject->Position();
    // The rest only means something while the token of the fourth squad and the banner of the
    // first share a spot. The height of the press then decides: 0.5 takes the token, 1.1 the
    // banner.
    ASSERT_LT(glm::distance(banner, place), 0.5f) << "the game puts tokens there";
    Hold(place + glm::vec3(0, 0.5f, 0));
    EXPECT_EQ(SquadBonus::Selected(), token);
    LetGo(place);
    Hold(banner + glm::vec3(0, 1.1f, 0));
    EXPECT_TRUE(Order::Selected());
    LetGo(banner);
}
} // namespace
