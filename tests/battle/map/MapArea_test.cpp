/*
 * Tests that a tap on a special piece of ground shows a popup with its effect while a plan is
 * edited, and nothing during a battle. The session's state is set first, then the map is opened
 * and the swamp added, and Tap sends a finger through the input to the swamp's click handler. The
 * outcome is read by counting the MapAreaDisplay components in the world.
 */
#include "battle/map/MapArea.h"

#include "battle/map/MapAreaDisplay.h"
#include "engine/navigation/NavMeshSource.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/text/Text.h"
#include "presentation/MapFixture.h"
#include "presentation/input/ElementInteraction.h"
#include "session/GlobalDataManager.h"
#include "session/User.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
/// A swamp in the middle of the map. Only its right half can be walked on.
class MapAreaTest : public MapFixture
{
protected:
    MapAreaTest()
    {
        auto settings = std::make_shared<GlobalData>();
        // The mud is the second entry, and the first keeps its default values.
        settings->m_areas.resize(2);
        settings->m_areas[1].m_ID = MapAreaID::Mud;
        settings->m_areas[1].m_effect = "-30%";
        SceneObject::Create("Settings").AddComponent<GlobalDataManager>().m_globalData = settings;
        auto& ground = SceneObject::Create("Ground").AddComponent<NavMeshSource>();
        // The mesh reaches from x = 0 to 40, while the swamp reaches from -15 to 15. So the swamp
        // is walkable only where x is positive.
        ground.m_center = {20, 0, 0};
        ground.m_size = {40, 0, 40};
    }
    void MakeSwamp()
    {
        SceneObject& swamp = SceneObject::Create("Swamp");
        swamp.m_tag = "Mud";
        swamp.m_layer = Layers::Index("MapArea");
        swamp.AddComponent<BoxCollider>().m_size = {30, 0.1f, 10};
        auto& area = swamp.AddComponent<MapArea>();
        area.m_interaction = swamp.AddComponent<ElementInteraction>();
        // The handler refers to the component itself, not to a local copy, so it works after this
        // method returns for as long as the swamp exists.
        area.m_interaction->m_onClick.Add([&area] { area.DisplayInfo(); });
        Frames(1);
    }
    void Tap(glm::vec2 p_point)
    {
        // Down and up at the same point make a click and not a drag. The time after it lets popups
        // come and go before they are counted.
        Down(0, 1, p_point);
        Up(0.1, 1, p_point);
        Play(0.2);
    }
    std::vector<std::shared_ptr<MapAreaDisplay>> Popups() { return m_world.FindComponents<MapAreaDisplay>(); }
};

TEST_F(MapAreaTest, ThePlanEditorTellsAboutTheGroundUnderTheFinger)
{
    Session::SetState(UserState::EditingPassive);
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    OpenMap({1280, 720});
    MakeSwamp();
    // Points are fractions of the screen: 0.6 is right of the middle, on the walkable half, and
    // 0.4 further down is left of it.
    Tap({0.6f, 0.5f});
    ASSERT_EQ(Popups().size(), 1u);
    EXPECT_EQ(Popups()[0]->m_effect->m_text, "-30%");
    // The popup floats half a metre above the ground that was tapped.
    EXPECT_LT(glm::distance(Popups()[0]->Owner().Position(), Ground({0.6f, 0.5f}) + glm::vec3(0, 0.5f, 0)), 0.01f);
    Tap({0.7f, 0.5f});
    EXPECT_EQ(Popups().size(), 1u) << "the first has gone";
    // This tap opens nothing, yet it still closes the popup of the tap before.
    Tap({0.4f, 0.5f});
    EXPECT_TRUE(Popups().empty()) << "nobody walks there";
}

TEST_F(MapAreaTest, InABattleTheGroundIsSilent)
{
    Session::SetState(UserState::PlayingPassive);
    // The tutorial is done here too, so only the state of the session differs from the test above.
    Session::UserCurrent()->SetTutoState(TutorialState::Done);
    OpenMap({1280, 720});
    MakeSwamp();
    Tap({0.6f, 0.5f});
    EXPECT_TRUE(Popups().empty());
}
} // namespace
