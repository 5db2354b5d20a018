// The time wheel: what it offers, what it changes, and when it can be opened and closed.
#include "army/ArmyFixture.h"
#include "battle/skill/SquadBonusTimed.h"
#include "engine/ui/widget/Slider.h"
#include "plan/edit/OrderOption.h"
#include "plan/edit/OrderOptionSystem.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"

namespace
{
// Opens the wheel on the order of one squad, with a template made by hand in place of the real
// one. The selected order or bonus, the state of the wheel and the tutorial's limits are reached
// through static calls, so the tests change them directly.
class OrderOptionTest : public ArmyFixture
{
protected:
    OrderOptionTest()
    {
        // The battle's length sets the range of the wheel: 180 seconds in steps of 5 give 36
        // steps.
        m_map->m_time = 180;
        m_world.SetSceneSource([](const std::string&) { return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(); });
        const auto plan = AddPlan("a");
        Session::LoadUserOutpost(plan);
        for (int i = 0; i < 10; ++i)
            m_world.Frame(0.1);
        m_system = SceneObject::Create("Orders").AddComponent<OrderOptionSystem>();
        // The template is made outside the world, so a search for OrderOption finds opened wheels
        // and not this one.
        m_system->m_editOrderTemplate = std::make_shared<SceneObject>();
        m_system->m_editOrderTemplate->AddComponent<Slider>();
        OrderOption& wheel = m_system->m_editOrderTemplate->AddComponent<OrderOption>();
        wheel.m_slider = *m_system->m_editOrderTemplate->GetComponent<Slider>();
        m_squad = AddSquad(plan, 1, m_dwarf, m_peasant, 3);
        m_squad->SetOrder({5, 0, 5}, false);
        // Clears the mark after the setup, so that a dirty squad in a test is the work of the
        // wheel.
        m_squad->SetDirty(false);
        Order::SetSelected(m_squad->m_order);
    }

    void Open()
    {
        OrderOptionSystem::Open(m_squad->m_order->m_timer, false);
        Pass();
    }
    // Opening and closing take time: the long frame lets them run out, and the short one follows
    // so that the world settles.
    void Pass() { m_world.Frame(0.25), m_world.Frame(0.01); }
    void Turn(float p_steps)
    {
        // Setting the slider isn't relied on to report the change, so ChangeTimer is called as
        // well.
        Wheel().m_slider->SetValue(p_steps);
        Wheel().ChangeTimer();
    }
    OrderOption& Wheel() { return *m_world.FindComponent<OrderOption>(); }

    Ref<OrderOptionSystem> m_system;
    std::shared_ptr<Squad> m_squad;
};

TEST_F(OrderOptionTest, ItOffersTheWholeBattleInStepsOfFiveSeconds)
{
    Open();
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Open);
    EXPECT_EQ(Wheel().m_slider->m_minValue, 0);
    EXPECT_EQ(Wheel().m_slider->m_maxValue, 36);
    EXPECT_FALSE(m_squad->Dirty()) << "opening it changes nothing";
    // 7.9 steps of 5 seconds are 39.5, which is cut to 39. The time is neither rounded up nor
    // moved to a whole step.
    Turn(7.9f);
    EXPECT_EQ(m_squad->m_order->m_timer->m_triggerTime, 39);
    EXPECT_TRUE(m_squad->Dirty());
}

TEST_F(OrderOptionTest, ASkillKeepsItsLimits)
{
    // The fixture has selected the squad's order, which must be let go so that the wheel works on
    // the bonus.
    Order::SetSelected(nullptr);
    const auto stag = std::make_shared<SquadBonusStag>(0);
    // The bonus has to know its squad, or the squad could not be marked dirty when the time
    // changes.
    stag->m_squad = m_squad;
    SquadBonus::SetSelected(stag);
    OrderOptionSystem::Open(stag->m_timer, false);
    // The limits are there as soon as Open returns. They are narrower than those of an order: 1 to
    // 32 steps are 5 to 160 seconds.
    EXPECT_EQ(Wheel().m_slider->m_minValue, 1);
    EXPECT_EQ(Wheel().m_slider->m_maxValue, 32);
    Turn(4);
    EXPECT_EQ(stag->m_timer->m_triggerTime, 20);
    EXPECT_TRUE(m_squad->Dirty()) << "or the time is never saved";
}

TEST_F(OrderOptionTest, ANewEditorStartsWithNothingSelected)
{
    // An order is selected by the fixture already, so both kinds of selection are there for the
    // new system to clear.
    SquadBonus::SetSelected(std::make_shared<SquadBonusStag>(0));
    SceneObject::Create("Next").AddComponent<OrderOptionSystem>();
    EXPECT_FALSE(Order::Selected());
    EXPECT_FALSE(SquadBonus::Selected());
}

TEST_F(OrderOptionTest, OpeningItAgainReplacesTheFirst)
{
    Open();
    // The first wheel is still closing when the second opens. Its end must neither leave two
    // wheels nor set the state of the new one to closed.
    OrderOptionSystem::Close();
    Open();
    EXPECT_EQ(m_world.FindComponents<OrderOption>().size(), 1u);
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Open);
}

TEST_F(OrderOptionTest, ClosingAnnouncesTheTimeOnce)
{
    Open();
    Turn(4);
    const auto heard = Heard<TimerSetEvent>::Make();
    OrderOptionSystem::Close();
    // A second call while the wheel is closing must not announce the time again.
    OrderOptionSystem::Close();
    ASSERT_EQ(heard->m_count, 1);
    EXPECT_EQ(heard->m_last->m_time, 20);
    EXPECT_EQ(Order::Selected(), nullptr);
    Pass();
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed);
    EXPECT_FALSE(m_world.FindComponent<OrderOption>());
}

TEST_F(OrderOptionTest, TheTutorialGuidesTheHand)
{
    m_user->SetTutoState(TutorialState::Step05_PassivePlan);
    // While disabled, the wheel stays closed even for the right squad.
    OrderOptionSystem::Disable(true);
    Open();
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed);
    OrderOptionSystem::Disable(false);
    m_squad->m_index = 0;
    Open();
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closed) << "only the squad of the lesson";
    m_squad->m_index = 1;
    Open();
    // From here Close is refused until the order's time is 20, which the four steps below reach.
    OrderOptionSystem::SetCloseOnlyTime(20);
    OrderOptionSystem::Close();
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Open);
    Turn(4);
    OrderOptionSystem::Close();
    // No frame has passed since Close, so the wheel is on its way out but not gone.
    EXPECT_EQ(OrderOptionSystem::State(), PopupState::Closing);
}
} // namespace
