// The gallery's lists under a recorded finger. To watch it: ./play --scene Gallery --input tests/app/gallery/ScrollLists.txt
#include "app/AllTypes.h"
#include "core/list/TableManager.h"
#include "engine/content/Assets.h"
#include "engine/content/ContentSetup.h"
#include "engine/input/InputRecording.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/render/Graphics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/widget/ScrollView.h"

#include <gtest/gtest.h>

namespace
{
// Plays the recorded finger over the gallery's lists without opening a window, and measures after
// each frame that shows a table whether its cells leave a hole in the view. BiggestGap works from
// the rectangles on the screen. The test also notes how far each table has moved, so a recording
// that scrolls nothing can't pass.
class GalleryTest : public testing::Test
{
protected:
    GalleryTest()
    {
        RegisterAllTypes();
        Graphics::SetSize(1280, 720);
        Input::Reset();
        InstallContent(m_world);
        InstallInput(m_world);
        InstallUi(m_world);
        Instantiate(*Assets::LoadTemplate("gallery/Interface"));
    }
    World m_world;
};

/// The largest height in the view, in pixels, that no cell covers; the gaps between cells are 8 units.
float BiggestGap(const Table::TableManager& p_table)
{
    const Rect view = p_table.m_scrollRect->GetRect().ScreenRect(), content = p_table.m_contentRectTransform->ScreenRect();
    std::vector<glm::vec2> cells;
    for (const auto& cell : p_table.Owner().GetComponentsInChildren<Table::TableCell>())
    {
        const Rect rect = cell->GetComponent<RectTransform>()->ScreenRect();
        cells.push_back({rect.m_min.y, rect.Max().y});
    }
    std::ranges::sort(cells, {}, &glm::vec2::x);
    // Only the part of the view that the content reaches is searched, so the empty space past
    // either end of a list is no gap.
    float reached = std::max(view.m_min.y, content.m_min.y), gap = 0;
    for (const glm::vec2& cell : cells)
    {
        // With a view from 0 to 100 in longer content and cells at 0 to 40 and 48 to 90, the gap
        // becomes 48 - 40 = 8 here, and the return raises it to 100 - 90 = 10.
        gap = std::max(gap, std::min(cell.x, view.Max().y) - reached);
        reached = std::max(reached, cell.y);
    }
    return std::max(gap, std::min(view.Max().y, content.Max().y) - reached);
}

TEST_F(GalleryTest, ARecordedFingerScrollsItsListsWithoutAHole)
{
    InputRecording finger;
    ASSERT_TRUE(finger.Read("tests/app/gallery/ScrollLists.txt"));
    std::map<std::string, float> farthest;
    while (!finger.IsOver())
    {
        finger.Play(m_world.GetClock().UnscaledTime());
        m_world.Frame(1 / 60.0);
        const auto* const table = m_world.FindComponent<Table::TableManager>();
        if (!table)
            continue;
        ASSERT_LE(BiggestGap(*table), 17) << table->Owner().Path() << " after " << m_world.GetClock().UnscaledTime() << " s";
        float& way = farthest[table->Name()];
        way = std::max(way, std::abs(table->m_contentRectTransform->AnchoredPosition().y));
    }
    // A table that never appeared has no entry and is read as 0, so it fails here too.
    EXPECT_GT(farthest["Lists"], 5000);
    EXPECT_GT(farthest["Chat"], 2000);
}
} // namespace
