/*
 * Checks where rectangles end up, from plain anchors to rows, columns, grids and shapes that keep
 * their ratio. A test builds a small tree below the fixture's canvas, lets a frame pass or forces
 * a layout, and compares sizes and corners with worked-out numbers. Setters of a RectTransform
 * take effect at once, while fields written directly wait for the next layout. Y grows upwards,
 * and the corners run from the lower left over the upper left to the upper right.
 */
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/text/Text.h"

namespace
{
class LayoutTest : public TouchFixture
{
protected:
    // Adds a rectangle whose anchors stay at their default, the middle of the parent.
    RectTransform& Add(const char* p_name, SceneObject& p_parent, const glm::vec2& p_size = {100, 100})
    {
        auto& rect = SceneObject::Create(p_name, &p_parent).AddComponent<RectTransform>();
        rect.SetSizeDelta(p_size);
        return rect;
    }
    // Sets the wishes for the width only. The element is returned so that a test can add a height
    // or change a wish later.
    static LayoutElement& Wishes(RectTransform& p_rect, float p_min, float p_preferred, float p_flexible)
    {
        auto& element = p_rect.Owner().AddComponent<LayoutElement>();
        element.m_minWidth = p_min;
        element.m_preferredWidth = p_preferred;
        element.m_flexibleWidth = p_flexible;
        return element;
    }
};

TEST_F(LayoutTest, AnchorsPivotAndOffsetsPlaceARectangle)
{
    // The canvas is 1000 by 500.
    RectTransform& rect = Add("Rect", *m_canvas);
    rect.SetAnchors({0, 0}, {1, 0.5f});
    rect.SetOffsets({10, 20}, {-30, -40});
    // The anchors span 1000 by 250. The offsets move the lower left corner to (10, 20) and the
    // upper right one to (970, 210), which leaves 960 by 190.
    EXPECT_EQ(rect.Size(), glm::vec2(960, 190));
    EXPECT_EQ(rect.OffsetMin(), glm::vec2(10, 20));
    EXPECT_EQ(rect.OffsetMax(), glm::vec2(-30, -40));
    EXPECT_EQ(rect.WorldCorners()[0], glm::vec3(10, 20, 0));
    EXPECT_EQ(rect.WorldCorners()[2], glm::vec3(970, 210, 0));

    rect.SetPivot({0, 1});
    // The local rectangle is measured from the pivot, now the upper left corner, so it lies wholly
    // below zero.
    EXPECT_EQ(rect.LocalRect(), (Rect{{0, -190}, {960, 190}}));
    // Sets the final size, whatever the anchors span; a size delta would be added to that span.
    rect.SetSize({100, 50});
    EXPECT_EQ(rect.Size(), glm::vec2(100, 50));
}

TEST_F(LayoutTest, ChildrenFollowInTheSameCall)
{
    RectTransform& parent = Add("Parent", *m_canvas);
    RectTransform& child = Add("Child", parent.Owner());
    child.SetAnchors({1, 1}, {1, 1});
    child.SetAnchoredPosition({0, 0});
    parent.SetSizeDelta({300, 200});
    // No frame has passed since the parent grew. Its upper right corner is half of 300 by 200 from
    // its middle.
    EXPECT_EQ(child.Owner().LocalPosition(), glm::vec3(150, 100, 0));
}

TEST_F(LayoutTest, AMovedSceneObjectStaysWhereItWasPut)
{
    RectTransform& rect = Add("Rect", *m_canvas);
    rect.Owner().SetPosition({100, 100, 0});
    // The position is turned back into an offset from the canvas's middle at (500, 250). Without
    // that, the next layout would move the object back.
    EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(-400, -150));
    Frames(2);
    EXPECT_EQ(rect.Owner().Position(), glm::vec3(100, 100, 0));

    rect.m_anchoredPosition = {0, 0};
    Frames();
    EXPECT_EQ(rect.Owner().Position(), glm::vec3(500, 250, 0)) << "a field written directly shows in the same frame";
}

TEST_F(LayoutTest, CanvasesShowAtLeastTheReferencePicture)
{
    struct Case
    {
        glm::ivec2 m_screen;
        glm::vec2 m_size;
    };
    auto& canvas = *m_canvas->GetComponent<Canvas>();
    canvas.m_referenceResolution = {1280, 720};
    // The smaller scale counts, so the reference picture fits in both directions. 2400x1080 gives
    // 1.875 and 1.5, so the canvas is 1600x720; 1600x1200 gives 1.25 and 1.67, so it is 1280x960.
    for (const Case& each : {Case{{1280, 720}, {1280, 720}}, Case{{2400, 1080}, {1600, 720}}, Case{{1600, 1200}, {1280, 960}}})
    {
        Graphics::SetSize(each.m_screen.x, each.m_screen.y);
        Frames();
        EXPECT_EQ(canvas.GetRect().Size(), each.m_size);
        // Corners are in pixels of the screen, however the canvas is scaled.
        EXPECT_EQ(canvas.GetRect().WorldCorners()[2], glm::vec3(each.m_screen, 0));
    }
}

TEST_F(LayoutTest, ARowSharesItsWidth)
{
    RectTransform& row = Add("Row", *m_canvas, {300, 50});
    auto& layout = row.Owner().AddComponent<HorizontalLayout>();
    layout.m_spacing = 10;
    layout.m_padding = {5, 5, 0, 0};
    RectTransform& first = Add("First", row.Owner());
    RectTransform& second = Add("Second", row.Owner());
    Wishes(first, 20, 80, 0);
    LayoutElement& flexible = Wishes(second, 20, 100, 1);
    const auto widths = [&] { return glm::vec2(first.Size().x, second.Size().x); };

    Frames();
    // 300 less 10 of padding and 10 of spacing is 280. The wishes take 80 + 100, and the remaining
    // 100 go to the second.
    EXPECT_EQ(widths(), glm::vec2(80, 200)) << "what is left over goes to the flexible one";
    flexible.m_flexibleWidth = 0;
    Frames();
    // Nobody is flexible now, so the rest of the row stays empty.
    EXPECT_EQ(widths(), glm::vec2(80, 100));
    row.SetSizeDelta({130, 50});
    Frames();
    // 110 are left for two that need at least 40 and would like 180. (110 - 40) / (180 - 40) is a
    // half, so each gets its minimum and half the way to its wish.
    EXPECT_EQ(widths(), glm::vec2(20 + 60 * 0.5f, 20 + 80 * 0.5f)) << "too narrow: both give way alike";
    first.Owner().SetActive(false);
    Frames();
    // A hidden child takes neither width nor spacing, so the second starts right after the padding
    // and has room for its full wish.
    EXPECT_EQ(second.OffsetMin().x, 5);
    EXPECT_EQ(second.Size().x, 100);
}

TEST_F(LayoutTest, AColumnGrowsWithItsWrappedTextAtOnce)
{
    RectTransform& column = Add("Column", *m_canvas, {200, 10});
    column.Owner().AddComponent<VerticalLayout>().m_expandWidth = true;
    column.Owner().AddComponent<ContentSizeFitter>().m_vertical = FitMode::Preferred;
    auto& text = SceneObject::Create("Text", &column.Owner()).AddComponent<Text>();
    text.m_text = "one";
    CanvasSystem::ForceRebuildLayout(column);
    // The height of one line, the measure for the longer text below.
    const float line = column.Size().y;
    EXPECT_GT(line, 10);
    // The height of a wrapped text depends on its width, so the column's width must be settled
    // first. One call has to do both.
    text.m_text = "a text that is long enough for more than two lines of this width, surely";
    CanvasSystem::ForceRebuildLayout(column);
    EXPECT_GT(column.Size().y, line * 2.5f);
    EXPECT_EQ(text.GetRect().Size(), column.Size());
}

TEST_F(LayoutTest, ChildrenThatFitThemselvesMakeRoomAtOnce)
{
    RectTransform& list = Add("List", *m_canvas, {200, 10});
    // The column only places its children here; their own fitters set the heights. The list can't
    // know its height before they have.
    list.Owner().AddComponent<VerticalLayout>().m_controlHeight = false;
    list.Owner().AddComponent<ContentSizeFitter>().m_vertical = FitMode::Preferred;
    const auto addText = [&](const char* p_text) -> RectTransform&
    {
        auto& text = SceneObject::Create("Text", &list.Owner()).AddComponent<Text>();
        text.m_text = p_text;
        text.Owner().AddComponent<ContentSizeFitter>().m_vertical = FitMode::Preferred;
        return text.GetRect();
    };
    const RectTransform& first = addText("a message that is long enough for more than two lines of this width, surely");
    const RectTransform& second = addText("yes");
    Frames();
    EXPECT_GT(first.Size().y, 2 * second.Size().y);
    EXPECT_FLOAT_EQ(list.Size().y, first.Size().y + second.Size().y);
    // The first one's lower edge is the second one's upper edge.
    EXPECT_FLOAT_EQ(second.WorldCorners()[1].y, first.WorldCorners()[0].y) << "one stands right below the other";
}

TEST_F(LayoutTest, AColumnGivesPicturesTheHeightOfTheirShape)
{
    RectTransform& column = Add("Column", *m_canvas, {300, 400});
    column.Owner().AddComponent<VerticalLayout>().m_expandWidth = true;
    RectTransform& picture = Add("Picture", column.Owner());
    // The wish for a height of 20 must lose against the ratio, as the check below shows.
    Wishes(picture, 10, 10, 0).m_preferredHeight = 20;
    picture.Owner().AddComponent<AspectRatioFitter>().m_ratio = 2;
    const RectTransform& next = Add("Next", column.Owner());
    Frames();
    // The column stretches the picture to its own width of 300, and the ratio of 2 makes that 150
    // high. The next child must start below those 150.
    EXPECT_EQ(picture.Size(), glm::vec2(300, 150));
    EXPECT_EQ(next.WorldCorners()[1].y, picture.WorldCorners()[0].y);
}

TEST_F(LayoutTest, AGridFillsItsRows)
{
    // Three cells fit exactly: 3 * 70 + 2 * 10 = 230.
    RectTransform& grid = Add("Grid", *m_canvas, {230, 400});
    auto& layout = grid.Owner().AddComponent<GridLayout>();
    layout.m_cellSize = {70, 40};
    layout.m_spacing = {10, 5};
    for (int i = 0; i < 4; ++i)
        Add("Cell", grid.Owner());
    Frames();
    const auto corner = [&](std::size_t p_cell)
    { return grid.Owner().ChildAt(p_cell).GetComponent<RectTransform>()->WorldCorners()[1] - grid.WorldCorners()[1]; };
    EXPECT_EQ(corner(2), glm::vec3(160, 0, 0));
    // The fourth cell starts the second row, one cell and one gap down: 40 + 5.
    EXPECT_EQ(corner(3), glm::vec3(0, -45, 0));
    // Axis 1 is the height: two rows of 40 and a gap of 5.
    EXPECT_EQ(WishOf(grid, 1).m_preferred, 85);
}

TEST_F(LayoutTest, AnAspectRatioIsKeptInsideTheParent)
{
    RectTransform& rect = Add("Rect", *m_canvas);
    auto& fitter = rect.Owner().AddComponent<AspectRatioFitter>();
    fitter.m_ratio = 1;
    fitter.m_mode = AspectMode::FitInParent;
    Frames();
    // In a parent of 1000 by 500 the largest square that fits has sides of 500, and the smallest
    // that covers it has 1000.
    EXPECT_EQ(rect.Size(), glm::vec2(500, 500));
    fitter.m_mode = AspectMode::EnvelopeParent;
    Frames();
    EXPECT_EQ(rect.Size(), glm::vec2(1000, 1000));
    // The square sticks out above and below by the same amount, so its middle is still the
    // canvas's.
    EXPECT_EQ(rect.Owner().Position(), glm::vec3(500, 250, 0));
}
} // namespace
