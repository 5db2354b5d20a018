/*
 * Plays short battles by touch and checks which orders and charges come of them. Down selects a
 * squad, Move aims, and Up gives the order; meanwhile OrderListener writes the events it hears
 * into one text. Take hands out that text and empties it, so a check sees what has happened since
 * the previous Take, in order. FakeMoveTest builds on the same setup for the hand that shows a
 * player how to drag.
 */
#include "plan/order/ActiveOrderSystem.h"

#include "battle/group/GroupSelection.h"
#include "engine/animation/Animator.h"
#include "plan/OrderFixture.h"
#include "plan/order/ActiveOrderDisplay.h"
#include "plan/order/FakeMove.h"
#include "sequence/SequenceFixture.h"

namespace
{
/// Writes down the events of orders.
class OrderListener : public Component,
                      public Hears<OrderListener, ActiveOrderEvent, ChargeGroupTargetedEvent, ChargeCompleteEvent>
{
public:
    // Subscribes when the component wakes up, so the listener works as soon as it has been added
    // to an object.
    void Awake() override { NotificationSystem::Subscribe(this); }
    void HandleEvent(const ActiveOrderEvent&) { m_heard += "order "; }
    void HandleEvent(const ChargeGroupTargetedEvent& p_event) { m_heard += "target " + NameOf(p_event.m_groupTargeted); }
    void HandleEvent(const ChargeCompleteEvent& p_event) { m_heard += p_event.m_complete ? "complete " : "broken "; }
    // Squads are told apart by their index, which counts from 0 in the order in which a test adds
    // them. Losing a target is written as "none".
    static std::string NameOf(const std::shared_ptr<SquadGroup>& p_group)
    {
        return p_group ? std::to_string(p_group->m_squad->m_index) + " " : "none ";
    }
    std::string Take() { return std::exchange(m_heard, {}); }

    std::string m_heard;

    BOOST_DESCRIBE_CLASS(OrderListener, (Component), (), (), ())
};

class ActiveOrderTest : public OrderFixture
{
protected:
    ActiveOrderTest()
    {
        RegisterType<OrderListener>();
        m_listener = SceneObject::Create("Listener").AddComponent<OrderListener>();
        // An order that is accepted runs this sequence, which sends the group to the place held in
        // "destination".
        m_data->m_sequenceGroupMove = SequenceFixture::Make(R"({"OnStart": [["MoveGroup", "destination"]]})", "move");
    }

    Ref<OrderListener> m_listener;
};

TEST_F(ActiveOrderTest, AnOrderStandsInTheFrameInWhichTheFingerIsLifted)
{
    const auto group = AddSquad({0, 0, 0}, 3, TeamPlayer::Active);
    Run(0.2);
    Down({0, 0, 0});
    // A finger on the squad only selects it. The trail appears when the finger moves away, and
    // still no destination is set.
    EXPECT_FALSE(m_orders->Owner().Find("ActiveOrderTrail")->IsActive());
    Move({8, 0, 4});
    EXPECT_TRUE(m_orders->Owner().Find("ActiveOrderTrail")->IsActive());
    EXPECT_LT(glm::distance(m_orders->Owner().Find("ActiveOrderCursor")->Position(), glm::vec3(8, 0, 4)), 0.2f);
    EXPECT_FALSE(group->m_move->HasDestination());
    Up({8, 0, 4});
    // Up has run a single frame, so the order must take effect in that frame and not in a later
    // one.
    EXPECT_TRUE(group->m_move->HasDestination());
    EXPECT_EQ(m_listener->Take(), "order ");
    EXPECT_FALSE(m_orders->Owner().Find("ActiveOrderTrail")->IsActive());
    Run(10);
    EXPECT_LT(Spread(*group, {8, 0, 4}), 3);
}

TEST_F(ActiveOrderTest, ShortDragsAndASecondFingerGiveNoOrder)
{
    const auto group = AddSquad({0, 0, 0}, 3, TeamPlayer::Active);
    Run(0.2);
    // 0.7 is too short a way to count as a drag.
    Drag({0, 0, 0}, {0.7f, 0, 0});
    EXPECT_EQ(m_listener->Take(), "");

    Down({0, 0, 0});
    Move({8, 0, 0});
    // The second finger drops the selection. The first one goes on moving and is lifted later, but
    // it has no squad any more and gives no order.
    Touch(Input::Event::Kind::TouchDown, {8, 0, 8}, 2);
    Move({9, 0, 0});
    EXPECT_EQ(Squad::Selected(), nullptr);
    Touch(Input::Event::Kind::TouchUp, {8, 0, 8}, 2);
    Up({9, 0, 0});
    EXPECT_EQ(m_listener->Take(), "");
    EXPECT_FALSE(group->m_move->HasDestination());
}

TEST_F(ActiveOrderTest, ACallOrTheEndOfTheBattleCancelsTheOrder)
{
    const auto group = AddSquad({0, 0, 0}, 3, TeamPlayer::Active);
    const auto isAimed = [&] { return m_orders->Owner().Find("ActiveOrderTrail")->IsActive(); };
    Run(0.2);
    // The call comes first because nothing sets the battle's status back after the win.
    for (const bool isCall : {true, false})
    {
        Down({0, 0, 0});
        Move({8, 0, 0});
        EXPECT_TRUE(isAimed());
        if (isCall)
            Touch(Input::Event::Kind::TouchCancel, {});
        else
            BattleSystem::SetStatus(BattleStatus::ActiveWin);
        // SetStatus runs no frame of its own, unlike Touch, so the system gets one here to notice
        // the end.
        Run(kFrame);
        EXPECT_FALSE(isAimed());
        // Lifting the finger after the order was cancelled must not bring it back.
        Up({8, 0, 0});
        EXPECT_EQ(m_listener->Take(), "");
        EXPECT_FALSE(group->m_move->HasDestination());
    }
}

TEST_F(ActiveOrderTest, ChargesTargetOnlySquadsThatTheirTypeAllows)
{
    const auto own = AddSquad({0, 0, 0}, 1, TeamPlayer::Active), ally = AddSquad({10, 0, 0}, 1, TeamPlayer::Active),
               foe = AddSquad({0, 0, 10}, 1, TeamPlayer::Passive);
    // Lists the indices of the squads that may be charged: own is 0, ally is 1 and foe is 2. Thus
    // "0 1 " means himself and his ally, but not the foe.
    const auto aims = [&](ChargeType p_type)
    {
        std::string names;
        for (const auto& at : {own, ally, foe})
            names += ActiveOrderSystem::CanCharge(*own, *at, p_type) ? OrderListener::NameOf(at) : "";
        return names;
    };
    EXPECT_EQ(aims(ChargeType::None), "");
    EXPECT_EQ(aims(ChargeType::Self), "0 ");
    EXPECT_EQ(aims(ChargeType::Ally), "1 ");
    EXPECT_EQ(aims(ChargeType::SelfAndAlly), "0 1 ");
    EXPECT_EQ(aims(ChargeType::Foe), "2 ");
    // A squad that can't be seen can't be charged, even when the type allows it.
    foe->AddFlag(UnitFlag::Invisibility, false);
    EXPECT_EQ(aims(ChargeType::Foe), "");
}

TEST_F(ActiveOrderTest, AChargeIsCompleteWhenItWasHeldOnItsTarget)
{
    m_hero->m_chargeType = ChargeType::Foe;
    m_hero->m_chargeRange = 3;
    const auto group = AddSquad({-12, 0, 0}, 1, TeamPlayer::Active);
    group->AddFlag(UnitFlag::ChargeEnabled, false);
    // The two foes stand 12 apart and the range is 3, so a finger on one of them can't target the
    // other as well.
    const auto near = AddSquad({4, 0, 0}, 1), far = AddSquad({4, 0, 12}, 1);
    Run(0.2);
    Down({-12, 0, 0});
    Move(near->m_move->Centroid());
    EXPECT_EQ(m_listener->Take(), "target 1 ");
    EXPECT_TRUE(near->m_selection->m_targetRoot->IsActive()) << "it shows that it can be charged";
    // After 0.5 seconds on the target the charge isn't complete yet; 0.2 more are enough. The
    // target itself is announced once, when it is found.
    Run(0.5);
    EXPECT_EQ(m_listener->Take(), "");
    Run(0.2);
    EXPECT_EQ(m_listener->Take(), "complete ");
    // Leaving for another squad breaks the completed charge, and the new target is announced
    // before that.
    Move(far->m_move->Centroid());
    EXPECT_EQ(m_listener->Take(), "target 2 broken ");
    EXPECT_EQ(ActiveOrderSystem::ChargeGroupTargeted(), far);
    Up(far->m_move->Centroid());
    // Lifting the finger ends the charge, whatever state it was in.
    EXPECT_EQ(ActiveOrderSystem::Charge(), ChargeType::None);
}

TEST_F(ActiveOrderTest, APowerForHisOwnSquadNeedsNoMoveAndWorksInCloseCombat)
{
    m_hero->m_chargeType = ChargeType::Self;
    m_hero->m_chargeRange = 3;
    // The power has its own aiming sequence, which raises the flag ChargeCompleted as it starts.
    m_hero->m_specificChargeSequence =
        SequenceFixture::Make(R"({"OnStart": [["UpdateFlag", "ChargeCompleted", true, true, "", false]]})", "aim");
    const auto group = AddSquad({0, 0, 0}, 1, TeamPlayer::Active);
    group->AddFlag(UnitFlag::ChargeEnabled, false);
    AddSquad({2, 0, 0}, 1);
    // Waits for the fight to begin, for at most 100 frames. The test needs a squad that can't
    // follow a normal order, which is checked below before going on.
    for (int i = 0; i < 100 && !group->IsAggressive(); ++i)
        Run(kFrame);
    ASSERT_FALSE(group->CanFollowActiveOrder());
    const auto hold = [&](double p_time)
    {
        // Fighters move, so the place is taken anew for each hold. Down and Up use the same place,
        // so this is never a drag.
        const glm::vec3 place = group->m_move->Centroid();
        Down(place);
        Run(p_time);
        Up(place);
        return m_listener->Take();
    };
    const auto isRefused = [&] { return group->m_selection->m_interactionDisabled->IsActive(); };
    // 0.3 seconds are too short: the target is found, but neither a completed charge nor an order
    // follows.
    EXPECT_EQ(hold(0.3), "target 0 ") << "he was only selected";
    EXPECT_FALSE(ActiveOrderSystem::PowerUsed());
    // 0.7 seconds complete the charge, and lifting the finger then uses the power although the
    // squad is in close combat. The target is the same as before and isn't announced again.
    EXPECT_EQ(hold(0.7), "complete order ");
    EXPECT_TRUE(ActiveOrderSystem::PowerUsed());
    EXPECT_FALSE(isRefused());
    // Each selection starts its charge from nothing, so the earlier hold is undone and this short
    // one gives no order.
    EXPECT_EQ(hold(0.3), "broken ") << "what he has held before doesn't count";
    const glm::vec3 place = group->m_move->Centroid();
    Drag(place, place + glm::vec3(-8, 0, 0));
    EXPECT_TRUE(isRefused()) << "he can't march away";
}

TEST_F(ActiveOrderTest, APowerFindsATargetInAScatteredSquad)
{
    m_hero->m_chargeType = ChargeType::Foe;
    m_hero->m_chargeRange = 3;
    // Before the move, the sequence replaces the destination with the place of the targeted squad,
    // so the group's destination shows where the power would strike.
    m_data->m_sequenceGroupMove = SequenceFixture::Make(
        R"({"OnStart": [["GetActiveOrderChargeGroupTargetedPosition", "destination"], ["MoveGroup", "destination"]]})", "power");
    const auto own = AddSquad({-12, 0, 0}, 0, TeamPlayer::Active), foe = AddSquad({4, 0, 0}, 1);
    own->AddFlag(UnitFlag::ChargeEnabled, false);
    // The finger is held 1.4 away from the middle, so a tolerance of 0.2 tells the two places
    // apart.
    constexpr glm::vec3 kMiddle(4, 0, 0), kHeld(5, 0, 1);
    const auto strikes = [&](float p_apart, bool p_fall)
    {
        // Puts the first unit at -p_apart on the z axis and any others at +p_apart.
        float side = -p_apart;
        for (const auto& unit : foe->Units())
            unit->m_move->SetPosition(kMiddle + glm::vec3(0, 0, std::exchange(side, p_apart)));
        Run(kFrame);
        Down(own->m_move->Centroid());
        Move(kHeld);
        // The target falls after it was aimed at, with no frame in between, so the order is given
        // for a squad without units.
        for (const auto& unit : foe->Units())
            if (p_fall)
                foe->RemoveUnit(unit, false);
        Up(kHeld);
        return own->m_move->CurrentDestination();
    };
    EXPECT_LT(glm::distance(strikes(0.5f, false), kMiddle), 0.2f);
    // With units 5 to each side the middle is empty, so the strike goes to one of them; which one
    // doesn't matter, hence the absolute value.
    EXPECT_NEAR(std::abs(strikes(5, false).z), 5, 0.2f) << "nobody stands in the middle";
    // With nobody left to strike, the place under the finger is used. This case comes last because
    // it empties the squad.
    EXPECT_LT(glm::distance(strikes(0.5f, true), kHeld), 0.2f) << "they fell before the finger was lifted";
}

TEST_F(ActiveOrderTest, AnotherKindOfOrderLooksDifferent)
{
    AddSquad({0, 0, 0}, 1, TeamPlayer::Active);
    Run(0.2);
    auto* const cursor = m_orders->Owner().Find("ActiveOrderCursor")->GetComponent<ActiveOrderDisplay>();
    ActiveOrderSystem::ChangeActiveOrder(ActiveOrderType::Fireball, 0);
    // Asks for each object's own switch, since the cursor that holds them need not be visible
    // while nothing is being dragged.
    for (const auto& object : cursor->m_objectDisplayed)
        EXPECT_EQ(object->IsActiveSelf(), object->Name() == "Fireball") << object->Name();
    Down({0, 0, 0});
    EXPECT_EQ(cursor->Type(), ActiveOrderType::Normal) << "every selection begins anew";
}

TEST_F(ActiveOrderTest, AnImprovedChargeMarksTheSquadsThatAreFarAway)
{
    // Squads farther than 10 are marked. From -12, the near one at -6 is 6 away and the far one at
    // 4 is 16 away, so only the far one gets a sign.
    m_hero->m_template.m_floatVariables.emplace_back("improved.charge.distance", 10.0f);
    m_hero->m_improvedPowerChargeTemplate = Assets::LoadTemplate("orders/Range");
    const auto own = AddSquad({-12, 0, 0}, 1, TeamPlayer::Active), near = AddSquad({-6, 0, 0}, 1), far = AddSquad({4, 0, 0}, 1);
    // Counts the signs on the near squad and then on the far one, so "01" means that only the far
    // one is marked. The two frames let signs appear or vanish first.
    const auto signs = [&]
    {
        Run(2 * kFrame);
        return std::to_string(near->m_selection->m_rootAdditions->ChildCount()) +
               std::to_string(far->m_selection->m_rootAdditions->ChildCount());
    };
    Run(0.2);
    Down({-12, 0, 0});
    EXPECT_EQ(signs(), "00") << "his charge is a plain one";
    // The flag is raised while the finger is already down, and the signs must appear without a new
    // selection.
    own->m_hero->AddFlag(UnitFlag::ImprovedChargeEnabled);
    EXPECT_EQ(signs(), "01");
    Up({-12, 0, 0});
    EXPECT_EQ(signs(), "00");
}

/// The hand that shows how to drag a squad.
class FakeMoveTest : public ActiveOrderTest
{
protected:
    FakeMoveTest()
    {
        m_squad = AddSquad({0, 0, 0}, 1, TeamPlayer::Active);
        m_hand = SceneObject::Create("Hand");
        SceneObject& goal = SceneObject::Create("Goal");
        goal.SetPosition({10, 0, 0});
        auto& hint = SceneObject::Create("Hint").AddComponent<FakeMove>();
        hint.m_focus = m_hand;
        hint.m_animator = m_hand->AddComponent<Animator>();
        hint.m_dest = goal;
        // Waiting, resting on the squad, dragging and the end take a second each. With half the
        // way of 10 allowed, the hand stops at 5.
        hint.m_delay = hint.m_initTime = hint.m_time = hint.m_endTime = 1;
        hint.m_maxPercent = 0.5f;
    }
    // A hidden hand gives -1, which no place on its way from 0 to 5 can be mistaken for.
    float Hand() const { return m_hand->IsActive() ? m_hand->Position().x : -1; }
    bool IsTrailShown() const { return m_orders->Owner().Find("ActiveOrderTrail")->IsActive(); }

    std::shared_ptr<SquadGroup> m_squad;
    Ref<SceneObject> m_hand;
};

TEST_F(FakeMoveTest, AHandDragsTheSquadUntilThePlayerDoes)
{
    for (int round = 0; round < 2; ++round)
    {
        // The checks fall inside the phases of a round: waiting at 0.8, resting at 1.6, dragging
        // at 2.8 and let go at 3.6. At 2.8 the hand has done 0.8 of its 5, which is 4.
        Run(0.8);
        EXPECT_EQ(Hand(), -1) << "it waits";
        Run(0.8);
        EXPECT_NEAR(Hand(), 0, 0.3f) << "it rests on the squad";
        Run(1.2);
        EXPECT_NEAR(Hand(), 4, 1);
        EXPECT_TRUE(IsTrailShown());
        Run(0.8);
        EXPECT_FALSE(IsTrailShown()) << "it has let go";
        // Brings the round to 4.08 seconds, just past the four that it lasts, so the second pass
        // of the loop meets the next round at the same phases.
        Run(0.48);
    }
    EXPECT_FALSE(m_squad->m_move->HasDestination()) << "it gives no orders";
    // Gets past the waiting second of the third round, so that the hand is visible when the
    // player's finger comes down.
    Run(1.5);
    EXPECT_GE(Hand(), 0);
    Down({0, 0, 0});
    Move({8, 0, 4});
    EXPECT_EQ(Hand(), -1) << "not under the player's finger";
    Up({8, 0, 4});
    EXPECT_TRUE(m_squad->m_move->HasDestination());
    // Two seconds are longer than the wait before a round, so the hand would be back by now if the
    // player's own order had not ended the hint.
    Run(2);
    EXPECT_EQ(Hand(), -1) << "he knows now";
}
} // namespace
