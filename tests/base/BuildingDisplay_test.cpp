/*
 * Checks that the model of a building in the scene follows the level of the player's camp. The
 * test swaps the camps in the player's list and publishes an event after each swap, then compares
 * the level of the UpgradeDisplay and the number of active parts beneath it.
 */
#include "base/BuildingDisplay.h"

#include "app/Game.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/UpgradeDisplay.h"
#include "engine/content/Assets.h"
#include "session/SessionFixture.h"

namespace
{
class BuildingDisplayTest : public SessionFixture
{
protected:
    BuildingDisplayTest()
    {
        RegisterAllTypes();
        m_world.FindComponent<GlobalDataManager>()->m_globalData = Assets::Load<GlobalData>("GlobalData");
        Player().m_camps.clear();
    }

    static int ShownParts(const SceneObject& p_building)
    {
        int shown = 0;
        for (const std::shared_ptr<SceneObject>& part : p_building.GetComponentInChildren<UpgradeDisplay>()->Owner().Children())
            shown += part->IsActive();
        return shown;
    }
};

TEST_F(BuildingDisplayTest, ABuildingGrowsWithItsLevel)
{
    SceneObject& camp = Instantiate(*Assets::LoadTemplate("base/PeasantCamp"));
    const UpgradeDisplay& model = *camp.GetComponentInChildren<UpgradeDisplay>();
    m_world.Frame(0);
    EXPECT_EQ(model.m_level, 0);
    EXPECT_EQ(ShownParts(camp), 1) << "the place where it can be built";

    // The archers' camp stands first and has level 9, so a display that took the wrong entry would
    // show 9 instead of 1.
    Player().m_camps = {std::make_shared<Camp>("camp.archer.name", 9, -1), std::make_shared<Camp>("camp.peasant.name", 1, -1)};
    NotificationSystem::Publish(UserLoginEvent());
    EXPECT_EQ(model.m_level, 1);
    const int first = ShownParts(camp);

    Player().m_camps.back() = std::make_shared<Camp>("camp.peasant.name", 8, -1);
    NotificationSystem::Publish(BuildingUpgradeEndEvent());
    EXPECT_EQ(model.m_level, 8);
    EXPECT_GT(ShownParts(camp), first);
}
} // namespace
