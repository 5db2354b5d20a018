/*
 * The button that leads back to the camp carries a badge for something that is unlocked but not
 * yet built, and opens the camp only if the tutorial allows it. The button and its badge are put
 * together by hand, without a template. The player's data are changed directly, so the badge is
 * worked out anew each time it is read. The world map and the flag that disables the button are
 * static and are put back at the end.
 */
#include "base/view/OpenCamp.h"

#include "base/BaseFixture.h"
#include "core/look/SpriteCollection.h"
#include "engine/content/Assets.h"
#include "engine/ui/Image.h"
#include "world/map/TinyWorldMap.h"

namespace
{
class OpenCampTest : public BaseFixture
{
protected:
    OpenCampTest()
    {
        m_button = SceneObject::Create("Camp").AddComponent<OpenCamp>();
        m_button->m_lastUnlockButton = SceneObject::Create("Badge");
        m_button->m_lastUnlockImage = m_button->m_lastUnlockButton->AddComponent<Image>();
        m_data->m_maxNbSquad = 6;
        m_data->m_turtleIcon = Assets::Load<Sprite>("unlocks/turtle");
    }
    /// What the badge shows; null without a badge.
    std::shared_ptr<Sprite> Next() const
    {
        m_button->UpdateDisplay();
        return m_button->m_lastUnlockButton->IsActiveSelf() ? m_button->m_lastUnlockImage->m_sprite : nullptr;
    }

    Ref<OpenCamp> m_button;
};

TEST_F(OpenCampTest, TheBadgeShowsWhatIsToBeBuiltNext)
{
    m_user->m_turtlesBuilt = {0};
    EXPECT_FALSE(Next());
    // A name that occurs twice allows two buildings of that kind.
    m_user->BuildingsUnlocked() = {"mine.freemium1", "mine.freemium1", "storage.freemium1", "storage.freemium1"};
    EXPECT_EQ(Next(), SpriteCollection::Get("unlock.building.mine.freemium1"));
    // The second mine is still not built, yet the storage goes before it; likewise each thing
    // unlocked below goes before the earlier ones.
    m_user->BuildingsUnlocked().push_back("storage.freemium1");
    EXPECT_EQ(Next(), SpriteCollection::Get("unlock.building.storage.freemium1"));
    m_user->BuildingsUnlocked().push_back("forge");
    EXPECT_EQ(Next(), SpriteCollection::Get("unlock.building.forge"));
    // Two turtles are unlocked and only turtle 0 is built, so one is left.
    m_user->SetNbTurtleUnlocked(2);
    EXPECT_EQ(Next(), m_data->m_turtleIcon);
    m_user->m_turtlesBuilt = {0, 1};
    // The forge counts as built once its tutorial is completed. With both turtles built as well,
    // the storage is next again.
    m_user->m_tutorialCompleted = {"forge"};
    EXPECT_EQ(Next(), SpriteCollection::Get("unlock.building.storage.freemium1"));

    m_archer->m_imageFull = Assets::Load<Sprite>("units/archer");
    m_user->m_unlockedUnits = {m_peasant, m_archer};
    // Leaves the archer unlocked but without his camp, and the badge shows the unit itself.
    m_user->m_camps.pop_back();
    EXPECT_EQ(Next(), m_archer->m_imageFull);
}

TEST_F(OpenCampTest, TheTutorialSaysWhenItLeadsBack)
{
    struct Case
    {
        TutorialState m_state;
        bool m_disabled, m_opens;
    };
    AddTinyWorldMap();
    // The flag decides only in step 7: in step 3 the camp stays closed without it, and in step 11
    // and after the tutorial it opens in spite of it.
    for (const Case& each : {Case{TutorialState::Step07_BackToCamp, true, false}, Case{TutorialState::Step07_BackToCamp, false, true},
                             Case{TutorialState::Step03_Worldmap, false, false}, Case{TutorialState::Step11_SetupArcher, true, true},
                             Case{TutorialState::Done, true, true}})
    {
        // Each case starts on the map again, as the one before may have left it.
        OpenWorldmap::DisplayWorldMap(true);
        m_user->SetTutoState(each.m_state);
        OpenCamp::m_disabled = each.m_disabled;
        m_button->Open();
        EXPECT_EQ(OpenWorldmap::WorldmapDisplayed(), !each.m_opens) << static_cast<int>(each.m_state);
    }
    OpenCamp::m_disabled = false;
    OpenWorldmap::DisplayWorldMap(false);
}
} // namespace
