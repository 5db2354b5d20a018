/*
 * Tests small helpers that sit beside lists: selection within a group of cells, alternating row
 * sprites, tabs, a self-scrolling list and a list that moves to bring a rectangle on the screen.
 * The tests for selection and for that last helper send events through NotificationSystem instead
 * of calling the component, so the components have to be listening by then. Time passes only
 * through Frames, at sixty frames to the second.
 */
#include "core/list/AutoScroll.h"
#include "core/list/CellBackgroundColor.h"
#include "core/list/CellSelectionDisplay.h"
#include "core/list/ListSetup.h"
#include "core/list/ScrollRectVerticalPosition.h"
#include "core/list/TabManager.h"
#include "core/widget/ButtonSpriteHelper.h"
#include "core/widget/WidgetSetup.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/ScrollView.h"

#include <fmt/format.h>

namespace
{
class CellsTest : public TouchFixture
{
protected:
    CellsTest()
    {
        static const bool registered = (RegisterListTypes(), RegisterWidgetTypes(), true);
        static_cast<void>(registered);
    }
    // Gives the cell an object of its own, so that cells of one group can be told apart, and a
    // mark that follows the selection. It starts deselected, whatever state a new mark has.
    CellSelectionDisplay& AddCell(const char* p_group, bool p_single)
    {
        auto& cell = SceneObject::Create("Cell").AddComponent<CellSelectionDisplay>();
        cell.m_cellIdentifier = p_group;
        cell.m_singleSelection = p_single;
        cell.m_object = std::make_shared<Object>();
        cell.m_selectionObjects = {SceneObject::Create("Mark", &cell.Owner())};
        cell.SetSelected(false);
        return cell;
    }
    /// A view of 100 by 300 over a content of 100 by 900, at its upper end.
    ScrollView& AddList()
    {
        SceneObject& view = MakeBox("View", *m_canvas, {{0, 0}, {100, 300}});
        auto& scroll = view.AddComponent<ScrollView>();
        // The content's upper edge is at -600 + 900 = 300, level with that of the view, which
        // makes the normalized position 1.
        scroll.m_content = MakeBox("Content", view, {{0, -600}, {100, 900}}).GetComponent<RectTransform>();
        Frames();
        return scroll;
    }
};

TEST_F(CellsTest, OneCellOfAGroupIsSelected)
{
    CellSelectionDisplay& archer = AddCell("heroes", true);
    CellSelectionDisplay& dwarf = AddCell("heroes", true);
    CellSelectionDisplay& wall = AddCell("walls", true);
    CellSelectionDisplay& extra = AddCell("heroes", false);
    const auto selected = [&] { return std::vector{archer.Selected(), dwarf.Selected(), wall.Selected(), extra.Selected()}; };
    // These two are selected before the archer, so that his selection would clear them if it
    // reached another group or a cell without single selection.
    wall.Select();
    extra.Select();
    archer.Select();
    EXPECT_EQ(selected(), (std::vector{true, false, true, true}));
    dwarf.Select();
    EXPECT_EQ(selected(), (std::vector{false, true, true, true}));
    EXPECT_TRUE(dwarf.m_selectionObjects[0]->IsActive());
    EXPECT_FALSE(archer.m_selectionObjects[0]->IsActive());
    // With no object named, there is no cell to spare: the dwarf loses his selection too. The
    // extra cell is in the same group but keeps its own, as it isn't a single-selection cell.
    NotificationSystem::Publish(CellSelectionEvent(nullptr, "heroes"));
    EXPECT_EQ(selected(), (std::vector{false, false, true, true}));
}

TEST_F(CellsTest, RowsAreDarkAndLightByTurns)
{
    auto& row = MakeBox("Row", *m_canvas, {{0, 0}, {100, 50}}).AddComponent<CellBackgroundColor>();
    row.m_backgroundImage = row.GetComponent<Image>();
    row.m_backgroundButton = row.Owner().AddComponent<Button>();
    row.m_highlightImage = MakeBox("Highlight", row.Owner(), {}).GetComponent<Image>();
    const auto dark = row.m_darkColorSprite = std::make_shared<Sprite>();
    const auto light = row.m_lightColorSprite = std::make_shared<Sprite>();
    const auto own = row.m_highlightColorSprite = std::make_shared<Sprite>();
    // Covers both orders. With dark first, positions 0 and 2 are dark; with light first, 1 and 3
    // are.
    for (const bool darkFirst : {true, false})
        for (int position = 0; position < 4; ++position)
        {
            row.m_darkColorFirst = darkFirst;
            row.UpdateWithPosition(position, false);
            EXPECT_EQ(row.m_backgroundImage->m_sprite, (position % 2 == 0) == darkFirst ? dark : light) << position;
        }
    // The loop ended on position 3 with light first, which is a dark row, so its highlight takes
    // the opposite sprite.
    EXPECT_EQ(row.m_highlightImage->m_sprite, light);
    // Position 0 with light first is a light row. The flag replaces the highlight's sprite by the
    // row's own one.
    row.UpdateWithPosition(0, true);
    EXPECT_EQ(row.m_highlightImage->m_sprite, own);
    EXPECT_EQ(row.m_backgroundButton->m_pressedSprite, light);
}

TEST_F(CellsTest, TabsShowOnePanel)
{
    auto& tabs = SceneObject::Create("Tabs").AddComponent<TabManager>();
    for (int i = 0; i < 3; ++i)
    {
        auto& tab = MakeBox("Tab", *m_canvas, {}).AddComponent<ButtonSpriteHelper>();
        tab.m_button = tab.Owner().AddComponent<Button>();
        tabs.m_buttons.emplace_back(tab);
        tabs.m_panels.emplace_back(SceneObject::Create("Panel"));
    }
    // Writes one word for each tab: whether its button can be pressed, then a plus if its panel is
    // active.
    const auto state = [&]
    {
        std::string state;
        for (std::size_t i = 0; i < 3; ++i)
            state +=
                fmt::format("{}{} ", tabs.m_buttons[i]->m_button->m_interactable ? "on" : "off", tabs.m_panels[i]->IsActive() ? "+" : "");
        return state;
    };
    Frames();
    // Before a first selection nothing is hidden or disabled.
    EXPECT_EQ(state(), "on+ on+ on+ ");
    tabs.SelectPanel(1);
    EXPECT_EQ(state(), "on off+ on ");
    tabs.HideCurrentPanel(true);
    // Hiding the panel leaves its button disabled; the next SelectPanel is what enables it again.
    EXPECT_EQ(state(), "on off on ");
    tabs.SelectPanel(2);
    EXPECT_EQ(state(), "on on off+ ");
}

TEST_F(CellsTest, CreditsRollUntilAFingerComesDown)
{
    ScrollView& list = AddList();
    auto& roll = list.Owner().AddComponent<AutoScroll>();
    roll.m_scroll = list;
    roll.m_delay = 2;
    roll.m_duration = 4;
    // Moves time on from the previous call, so the seconds add up.
    const auto shownAfter = [&](int p_seconds)
    {
        Frames(p_seconds * 60);
        return list.NormalizedPosition().y;
    };
    EXPECT_EQ(shownAfter(1), 1);
    // Four seconds have passed in total: two of delay and two of the four that the roll takes,
    // which is half way.
    EXPECT_NEAR(shownAfter(3), 0.5f, 0.01f);
    roll.PointerDown();
    EXPECT_NEAR(shownAfter(2), 0.5f, 0.01f);

    // Neither delay nor duration is set here, and the list is at its end within a second. The
    // first roll was stopped by the finger and doesn't pull it back.
    auto& jump = list.Owner().AddComponent<AutoScroll>();
    jump.m_scroll = list;
    EXPECT_EQ(shownAfter(1), 0);
}

TEST_F(CellsTest, DetailsThatOpenAreBroughtOnTheScreen)
{
    ScrollView& list = AddList();
    auto& helper = list.Owner().AddComponent<ScrollRectVerticalPosition>();
    helper.m_scrollRect = list;
    m_canvas->GetComponent<Canvas>()->m_referenceResolution = {500, 250}; // two pixels for each unit
    Frames();
    const float start = list.m_content->AnchoredPosition().y;
    const auto moved = [&](float p_bottom, float p_height)
    {
        // Puts the content back first, so that the cases don't add up.
        list.m_content->SetAnchoredPosition({0, start});
        NotificationSystem::Publish(DisplayRectScrollEvent({{0, p_bottom}, {100, p_height}}));
        return list.m_content->AnchoredPosition().y - start;
    };
    // The event counts in pixels and the content in units. A rectangle that starts 30 pixels below
    // the screen needs 15 units upwards; one that ends at 520 is 20 pixels too high on a screen of
    // 500 and needs 10 downwards. One that fills the screen exactly stays.
    EXPECT_EQ(moved(-30, 100), 15);
    EXPECT_EQ(moved(450, 70), -10);
    EXPECT_EQ(moved(0, 500), 0);
}
} // namespace
