/*
 * Touches squads on a battlefield and checks which one is selected, what it shows meanwhile and
 * when selecting is barred. A selection lives only between press and release, so Press reads the
 * shared Squad::Selected in between. GroupSelectionSystem decides for all squads who may be
 * selected, while each group's own GroupSelection holds the additions and the tutorial's arrow.
 * The world runs briefly after squads are added and before they are touched.
 */
#include "battle/group/GroupSelection.h"

#include "battle/unit/UnitSelection.h"
#include "plan/OrderFixture.h"
#include "plan/order/Order.h"

namespace
{
class GroupSelectionTest : public OrderFixture
{
protected:
    /// Presses and releases. Returns the index of the squad that the press selected, -1 for none.
    int Press(const glm::vec3& p_place)
    {
        Down(p_place);
        // Has to be read before the release, which clears the selection.
        const auto squad = Squad::Selected();
        Up(p_place);
        EXPECT_EQ(Squad::Selected(), nullptr) << "after any release";
        return squad ? squad->m_index : -1;
    }
};

// The first squad has index 0, so 0 is a hit and -1 stands for every kind of miss. The last press
// repeats the first one, and only the battle's status differs.
TEST_F(GroupSelectionTest, APressSelectsTheSquadUnderTheFingerUntilItIsLifted)
{
    AddSquad({0, 0, 0}, 3, TeamPlayer::Active);
    AddSquad({12, 0, 0}, 3, TeamPlayer::Passive);
    Run(0.2);
    EXPECT_EQ(Press({0, 0, 0}), 0);
    EXPECT_EQ(Press({12, 0, 0}), -1) << "not the opponent's";
    EXPECT_EQ(Press({-8, 0, 6}), -1) << "nobody there";
    BattleSystem::SetStatus(BattleStatus::ActiveWin);
    EXPECT_EQ(Press({0, 0, 0}), -1) << "only while the battle runs";
}

TEST_F(GroupSelectionTest, TheSelectedSquadHasARingUnderEachOfItsUnits)
{
    const auto group = AddSquad({0, 0, 0}, 3, TeamPlayer::Active), other = AddSquad({12, 0, 0}, 3, TeamPlayer::Active);
    Run(0.2);
    // Counts the units whose ring is active. The ring objects exist all the time and are only
    // switched, so they can be asked before any press.
    const auto rings = [](const SquadGroup& p_group)
    { return std::ranges::count_if(p_group.m_units, [](const auto& p_unit) { return p_unit->m_selection->m_selection->IsActive(); }); };
    EXPECT_EQ(rings(*group), 0);
    Down({0, 0, 0});
    // The squad was made with 3, yet four rings light up: the group holds more units than that
    // number.
    EXPECT_EQ(rings(*group), 4);
    EXPECT_EQ(rings(*other), 0);
    Up({0, 0, 0});
    EXPECT_EQ(rings(*group), 0);
}

TEST_F(GroupSelectionTest, RepeatedPressesGoThroughTheSquadsThatOverlap)
{
    AddSquad({0, 0, 0}, 0, TeamPlayer::Active);
    AddSquad({0, 0, 0}, 0, TeamPlayer::Active);
    // Hardly any time passes, so both squads still stand on the same spot when they are pressed.
    m_world.Frame(0.001);
    const int first = Press({0, 0, 0});
    const int second = Press({0, 0, 0});
    // Which squad comes first is left open. What counts is that a repeated press moves on to the
    // other one and then starts again: first, second, first, second.
    EXPECT_NE(first, second);
    EXPECT_EQ(Press({0, 0, 0}), first);
    EXPECT_EQ(Press({0, 0, 0}), second);
}

TEST_F(GroupSelectionTest, TheTutorialAllowsOneSquadOnly)
{
    // The squads 0, 1 and 2 stand at x = -10, 0 and 10, so a press at x = 10 can only mean squad
    // 2.
    for (int i = 0; i < 3; ++i)
        AddSquad({-10.0f + 10 * static_cast<float>(i), 0, 0}, 2, TeamPlayer::Active);
    Run(0.2);
    GroupSelectionSystem::Enable(false);
    EXPECT_EQ(Press({10, 0, 0}), -1);
    // Opens one squad although selection as a whole was switched off just before. Squad 1 at x = 0
    // stays closed.
    GroupSelectionSystem::EnableOnlyForSquad(2);
    EXPECT_EQ(Press({10, 0, 0}), 2);
    EXPECT_EQ(Press({0, 0, 0}), -1);
}

TEST_F(GroupSelectionTest, AdditionsHaveOneKeyEach)
{
    const auto group = AddSquad({0, 0, 0}, 1, TeamPlayer::Active);
    Run(0.2);
    GroupSelection& selection = *group->m_selection;
    const auto sign = Assets::LoadTemplate("orders/Range");
    selection.AddSelection(sign, "aim");
    // The key "aim" is already taken, so this adds nothing: three calls leave two children.
    selection.AddSelection(sign, "aim");
    selection.AddSelection(sign, "other");
    EXPECT_EQ(selection.m_rootAdditions->ChildCount(), 2u);
    NotificationSystem::Publish(UpdateActiveOrderTypeEvent{ActiveOrderType::Teleport});
    Run(kFrame);
    EXPECT_EQ(selection.m_rootAdditions->ChildCount(), 0u) << "another order begins without them";
}

TEST_F(GroupSelectionTest, TheTutorialsArrowPointsAtTheHeroOrHisBanner)
{
    const auto group = AddSquad({5, 0, 0}, 1, TeamPlayer::Active);
    Run(0.2);
    GroupSelection& selection = *group->m_selection;
    // Looked up anew each time, because the arrow is created only when it is first shown. Hiding
    // it later keeps the object and makes it inactive.
    const auto arrow = [&] { return selection.Owner().Find("UITutoArrow"); };
    selection.DisplayTutoArrow(false, false);
    EXPECT_FALSE(arrow()) << "nobody has asked for it yet";
    selection.DisplayTutoArrow(true, false);
    ASSERT_TRUE(arrow());
    EXPECT_TRUE(arrow()->IsActive());
    const glm::vec3 hero = Place(*group->m_hero);
    EXPECT_EQ(arrow()->Position(), hero);

    group->MoveTo({0, 0, 8}, MoveType::Player);
    Run(1);
    selection.DisplayTutoArrow(true, false);
    // The hero has walked for a second, but a second request leaves a visible arrow where it was.
    EXPECT_LT(glm::distance(arrow()->Position(), hero), 0.01f) << "it doesn't run after him";

    Run(10);
    SceneObject& banner = SceneObject::Create("Banner");
    banner.SetPosition({-3, 0, 2});
    // The order is made by hand, since the arrow needs only its destination. With the second
    // argument true it stands one metre above the banner: (-3, 0, 2) becomes (-3, 1, 2).
    group->m_squad->m_order = std::make_shared<Order>(group->m_squad);
    group->m_squad->m_order->m_transformDestination = banner;
    selection.DisplayTutoArrow(true, true);
    EXPECT_LT(glm::distance(arrow()->Position(), glm::vec3(-3, 1, 2)), 0.01f);
    selection.DisplayTutoArrow(false, false);
    EXPECT_FALSE(arrow()->IsActive());
}
} // namespace
