/*
 * Buildings are made from their real templates and compared with the player's data: how much of
 * the model a level shows, when an empty place offers itself for sale, and how the buy button lies
 * in the scene. The fixture loads the global data and removes all camps, so that places begin
 * empty. The tests then change the player's data and bring the view up to date by a login event, a
 * call of UpdateDisplay or a frame.
 */
#include "app/AllTypes.h"
#include "base/view/BuildingDisplay.h"

#include "army/UnitData.h"
#include "base/Camp.h"
#include "base/view/UpgradeDisplay.h"
#include "economy/MultiResourcesDisplay.h"
#include "engine/content/Assets.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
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
        // Counts the direct children only; each active one adds 1.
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

    // The archers' camp of level 9 stands first, so a view that took any camp instead of its own
    // would show 9 and not 1.
    Player().m_camps = {std::make_shared<Camp>("camp.archer.name", 9, -1), std::make_shared<Camp>("camp.peasant.name", 1, -1)};
    NotificationSystem::Publish(UserLoginEvent());
    EXPECT_EQ(model.m_level, 1);
    const int first = ShownParts(camp);

    // Only the peasants' camp, the last in the list, is replaced.
    Player().m_camps.back() = std::make_shared<Camp>("camp.peasant.name", 8, -1);
    NotificationSystem::Publish(UserLoginEvent());
    EXPECT_EQ(model.m_level, 8);
    EXPECT_GT(ShownParts(camp), first);
}

TEST_F(BuildingDisplayTest, AnEmptyPlaceShowsItsPriceOnceTheBuildingIsUseful)
{
    // The storage for wood is unlocked, but not yet the mine that yields it, so the yard would be
    // of no use.
    Player().BuildingsUnlocked() = {"forge", "storage.freemium2"};
    SceneObject& yard = Instantiate(*Assets::LoadTemplate("base/LumberYard"));
    const SceneObject& forge = Instantiate(*Assets::LoadTemplate("base/ForgeCamp"));
    m_world.Frame(0);
    EXPECT_FALSE(yard.GetComponentInChildren<Button>()) << "there can be no wood yet";
    ASSERT_TRUE(forge.GetComponentInChildren<Button>());
    EXPECT_FALSE(forge.GetComponentInChildren<MultiResourcesDisplay>()) << "it is free";

    Player().BuildingsUnlocked().push_back("mine.freemium2");
    // Changing the list doesn't tell the view, so it is asked to look again.
    yard.GetComponent<BuildingDisplay>()->UpdateDisplay(false);
    const auto* const price = yard.GetComponentInChildren<MultiResourcesDisplay>();
    ASSERT_TRUE(price);
    const auto& label = *price->Owner().GetComponentInChildren<Text>();
    EXPECT_EQ(label.m_text, price->m_price.m_values.front().FormattedValue());
    // Only the change of colour is checked, not a certain colour, which leaves the template free
    // to choose.
    const Color lacking = label.m_color;
    Player().Bank().Set(CurrencyType::Freemium1, 1000, true);
    m_world.Frame(0);
    EXPECT_NE(label.m_color, lacking) << "now he can pay it";
}

TEST_F(BuildingDisplayTest, TheBuyButtonFacesThePlayerOnEveryPlace)
{
    // Moved, turned by 2 radians and doubled in size, so that a button which merely took over its
    // parent's values would fail each check below.
    SceneObject& place = SceneObject::Create("Place");
    place.SetPosition({4, 0, 5});
    place.SetLocalRotation(glm::angleAxis(2.0f, glm::vec3(0, 1, 0)));
    place.SetLocalScale({2, 2, 2});
    int presses = 0;
    SceneObject& button = Building::CreateBuyButton(place, nullptr, [&] { ++presses; });
    EXPECT_EQ(button.Parent(), &place);
    EXPECT_NEAR(glm::distance(button.Position(), place.Position()), 0, 1e-4f);
    EXPECT_GT(button.Forward().z, 0.999f);
    // On a place of scale 2 the button's own scale has to be halved to keep the template's size.
    EXPECT_NEAR(button.WorldScale().x, Assets::LoadTemplate("CampBuyButton")->LocalScale().x, 1e-4f);
    button.GetComponentInChildren<Button>()->Click();
    EXPECT_EQ(presses, 1);
}
} // namespace
