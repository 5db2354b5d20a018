// At the shore of the real camp: a second squad gets a turtle, and moves to the first turtle when that is free.
#include "app/popups/CampVisit.h"
#include "army/Army.h"
#include "army/editor/EditorFinger.h"
#include "army/slot/OpenNewSquad.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/physics/Collider.h"
#include "engine/ui/widget/Button.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/popup/PopupSystem.h"

#include <gmock/gmock.h>

namespace
{
class CampShoreTest : public CampVisit
{
protected:
    OpenNewSquad& Place(const char* p_name) const { return *m_world->Find("Turtles")->Find(p_name)->GetComponent<OpenNewSquad>(); }
    /// Runs what a tap on the place does. Fails when it can't be tapped.
    void Tap(const OpenNewSquad& p_place)
    {
        // A failed ASSERT leaves only this helper. The test itself goes on with its next line.
        ASSERT_TRUE(p_place.m_collider->IsRunning());
        p_place.GetComponent<ElementInteraction>()->m_onClick.Run();
        Live(0.3);
    }
    void Press(SceneObject& p_parent, const char* p_button)
    {
        SceneObject* const button = p_parent.Find(p_button);
        ASSERT_TRUE(button && button->IsActive()) << p_button;
        button->GetComponent<Button>()->Click();
        Live(0.3);
    }
    void Choose(const char* p_unit)
    {
        EditorFinger::Choose(*Session::FindUnit(p_unit));
        Live(0.3);
    }
};

TEST_F(CampShoreTest, ASecondSquadIsMadeAndTheFirstDissolved)
{
    // A reference to the army's own list, so each later look at it shows squads that were added or
    // dissolved meanwhile.
    const auto& squads = Session::UserCurrent()->ActiveArmy()->m_squads;
    ASSERT_EQ(squads.size(), 1u);
    // Forgets the earlier requests, so that the army_update expected below must come from the new
    // squad.
    TakeRequests();
    Press(Place("Slot1").Owner(), "Build/Button");
    Live(4.2);
    Tap(Place("Slot1"));
    // The hero comes first, then the troop that he leads.
    Choose("unit.sculptor.name");
    Choose("unit.peasant.name");
    PopupSystem::CloseAllPopups();
    ASSERT_EQ(squads.size(), 2u);
    EXPECT_FALSE(Place("Slot2").Owner().IsActive()) << "this player has two turtles";
    EXPECT_GT(squads[1]->m_units.size(), 2u);
    Live(11);
    EXPECT_THAT(TakeRequests(), testing::Contains("army_update"));

    Tap(Place("Slot0"));
    Press(*PopupSystem::CurrentPopup(), "Window/Content/Troops/Dissolve");
    ASSERT_EQ(squads.size(), 1u);
    // The remaining squad was second in the list. Index 0 shows that it was also given the other
    // turtle's number.
    EXPECT_EQ(squads[0]->m_index, 0) << "the other one takes the first turtle";
    Live(5);
    EXPECT_FALSE(Place("Slot0").Enabled());
    EXPECT_TRUE(Place("Slot1").Enabled());
    Live(15);
    // Looks at the parent of each soldier, not at his position: he must hang below the first
    // turtle.
    for (const auto& unit : squads[0]->m_group->Units())
        EXPECT_TRUE(unit->m_transform->IsChildOf(Place("Slot0").Owner())) << unit->m_unitData->m_nameKey << " did not change turtles";
}
} // namespace
