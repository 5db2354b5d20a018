// Pictures of the plan editor to look at.
#include "app/PictureWindow.h"
#include "app/plan/PlanVisit.h"
#include "battle/group/SquadGroup.h"
#include "engine/ui/widget/Slider.h"
#include "plan/edit/GroupEdition.h"
#include "plan/edit/Multiplan.h"
#include "plan/order/Order.h"

namespace
{
// Leads a finger through the plan editor and saves a picture after each step, for somebody to look
// at; nothing is checked. Each step goes on from what the last one left, such as a squad that was
// moved, an open wheel or a finger that is still down, so the order matters. MAP and SQUADS in the
// environment replace the map and the number of squads.
class PlanPictures : protected PictureWindow,
                     public PlanVisit
{
protected:
    static glm::vec3 Banner(int p_squad)
    {
        const auto group = SquadGroup::Find(TeamPlayer::Passive, p_squad);
        return group->m_groupEdition->OrderObject->Position() + glm::vec3(0, 1, 0);
    }
};

// Disabled tests run only with --gtest_also_run_disabled_tests.
TEST_F(PlanPictures, DISABLED_AreWritten)
{
    const char* const map = getenv("MAP") ? getenv("MAP") : "Map/MapMeadow";
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    Session::UserCurrent()->OptionsUnlocked() = {"multi_plan_3", "inflection_point"};
    Session::UserCurrent()->m_plans.clear();
    AddPlan(map, 2);
    const int squads = getenv("SQUADS") ? std::atoi(getenv("SQUADS")) : 5;
    // The later steps handle the third squad, index 2, or the last one of a smaller plan: two
    // squads give index 1. SQUADS must be at least 1, because 0 would lead to -1.
    const int chosen = std::min(squads, 3) - 1;
    AddPlan(map, squads);
    Session::UserCurrent()->SetIndexPlan(Assets::Load<Map>(map), 1);
    OpenPlan(map);
    Shoot("plan-1-open");
    Hold(Banner(0));
    for (const glm::vec3& place : {glm::vec3(0, 1, 4), glm::vec3(-4, 1, -2), glm::vec3(-6, 1, -6)})
        Move(place);
    Live(0.5);
    Shoot("plan-2-drag");
    LetGo({-6, 1, -6});
    Drag(Banner(chosen), {8, 1, -3});
    // Fetched after the drag, because it is the drag of the banner that gives the squad its order.
    const auto waypoint = SquadGroup::Find(TeamPlayer::Passive, chosen)->m_squad->m_order->m_transformWaypoint;
    Drag(waypoint->Position(), waypoint->Position() + glm::vec3(-4, 0, 1));
    Live(0.5);
    Shoot("plan-3-put");
    Tap(ScreenPoint(Banner(chosen)));
    Live(0.5);
    const Rect wheel = m_world->FindComponent<Slider>()->m_handle->ParentRect()->ScreenRect();
    // The right end of the ring, a quarter of the way around. The finger stays down for the
    // picture, since the wheel closes when it is let go.
    Touch(Input::Event::Kind::TouchDown, wheel.Center() + glm::vec2(0.5f * wheel.m_size.x, 0));
    Live(0.3);
    Shoot("plan-4-wheel");
    Touch(Input::Event::Kind::TouchUp, wheel.Center() + glm::vec2(0.5f * wheel.m_size.x, 0));
    Live(0.5);
    m_world->FindComponent<Multiplan>()->DisplayPopup(0);
    Live(0.2);
    Shoot("plan-5-plans");
    m_world->FindComponent<Multiplan>()->DisplayPopup(Multiplan::kCreation);
    Live(0.2);
    Shoot("plan-6-create");
    m_world->FindComponent<Multiplan>()->ClosePopup();
    Hold(SquadGroup::Find(TeamPlayer::Passive, chosen)->m_move->Centroid());
    Live(0.2);
    Shoot("plan-7-press");
    LetGo(SquadGroup::Find(TeamPlayer::Passive, chosen)->m_move->Centroid());
    Live(1);
    Shoot("plan-8-squad");
}
} // namespace
