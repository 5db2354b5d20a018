/*
 * Tests a table that fills a scrolled view with a few cells and moves them along as the content
 * scrolls. The fixture builds view, content and cell prefab; a test picks a layout, then calls
 * Attach, which hands the table a data source and makes it lay out its cells at once. Rows serves
 * cells of one size and Messages cells that are measured when they are filled. Each leaves a
 * cell's path in its tag, and ExpectFullView compares that with the path the table gave the cell.
 * Changed data takes effect through Reload.
 */
#include "core/list/TableManager.h"

#include "core/list/ListSetup.h"
#include "engine/object/Describe.h"
#include "engine/platform/Log.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/TouchFixture.h"
#include "engine/ui/widget/ScrollView.h"

#include <set>

using namespace Table;

namespace
{
// Carries the height of one message. As a shared object it keeps its identity when its index
// changes.
struct Row : Object
{
    explicit Row(float p_size) : m_size(p_size) {}
    float m_size;
};

class Rows : public Component,
             public ITableDataSource,
             public ITableDelegate,
             public ITableOptionalDelegate
{
public:
    void UpdateCell(TableManager&, IndexPath p_path, TableCell& p_cell) override
    {
        // A cell that was moved to another path without being filled again keeps its old tag and
        // so gives itself away.
        p_cell.Owner().m_tag = p_path.ToString();
        ++m_updates;
    }
    const RectTransform& CellPrefabInSection(TableManager&, int) override { return *m_prefab; }
    int CellCountInSection(TableManager&, int p_section) override { return m_counts[static_cast<std::size_t>(p_section)]; }
    int SectionCount(TableManager&) override { return static_cast<int>(m_counts.size()); }
    void OnCellClicked(TableManager&, IndexPath p_path) override { m_clicked.push_back(p_path.ToString()); }

    /// A header 60 long for even sections; null for the others.
    RectTransform* HeaderForSection(TableManager&, int p_section) override
    {
        if (p_section % 2 == 1)
            return nullptr;
        // Makes a new object at each request, so headers that the table fails to remove pile up
        // under the content and can be counted.
        auto& header = SceneObject::Create("Header").AddComponent<RectTransform>();
        header.SetAnchors({0, 1}, {0, 1});
        header.SetSizeDelta({200, 60});
        return &header;
    }

    Ref<RectTransform> m_prefab;
    // Holds the number of rows of each section. The default is one section without rows, which
    // isn't the same as no section.
    std::vector<int> m_counts{0};
    int m_updates = 0;
    std::vector<std::string> m_clicked;

private:
    BOOST_DESCRIBE_CLASS(Rows, (Component), (), (), ())
};

/// Messages of many heights, the newest first.
class Messages : public Rows,
                 public ITableDynamicSizeOptionalDataSource
{
public:
    void UpdateCell(TableManager& p_table, IndexPath p_path, TableCell& p_cell) override
    {
        // The base call tags the cell and counts the update; the height set afterwards is what the
        // table can measure.
        Rows::UpdateCell(p_table, p_path, p_cell);
        RectTransform& rect = *p_cell.GetComponent<RectTransform>();
        rect.SetSizeDelta({0, m_rows[static_cast<std::size_t>(p_path.m_index)]->m_size});
    }
    // Handing out the row's own object lets a row be recognised after newer ones have pushed it to
    // a higher index.
    std::shared_ptr<Object> ObjectAtIndex(TableManager&, IndexPath p_path) override
    {
        return m_rows[static_cast<std::size_t>(p_path.m_index)];
    }
    // Equals the smallest height that Write can make, so no row is shorter than this.
    float MinimumCellSizeInSection(TableManager&, int) override { return 40; }

    // Puts each message in front, which moves the older ones up by one index. Heights follow from
    // the number of rows so far, 40 + n * 37 % 130, and so are the same in each run: 40, 77, 114,
    // 151, 58 for the first five. The count must be brought in line before the next Reload, hence
    // the last step.
    void Write(int p_messages)
    {
        for (int i = 0; i < p_messages; ++i)
            m_rows.insert(m_rows.begin(), std::make_shared<Row>(40.0f + static_cast<float>(m_rows.size() * 37 % 130)));
        m_counts = {static_cast<int>(m_rows.size())};
    }
    std::vector<std::shared_ptr<Row>> m_rows;

private:
    BOOST_DESCRIBE_CLASS(Messages, (Rows), (), (), ())
};

/// A view of 400 by 300 over a table of rows that are 100 long and 10 apart.
class TableTest : public TouchFixture
{
protected:
    TableTest()
    {
        static const bool registered = (RegisterListTypes(), RegisterType<Rows>("Rows"), RegisterType<Messages>("Messages"), true);
        static_cast<void>(registered);
        SceneObject& view = MakeBox("View", *m_canvas, {{0, 150}, {400, 300}});
        m_scroll = view.AddComponent<ScrollView>();
        m_content = SceneObject::Create("Content", &view).AddComponent<RectTransform>();
        m_scroll->m_content = m_content;
        // The prefab lives outside the content, so it isn't found among the table's cells.
        m_prefab = MakeBox("Row", SceneObject::Create("Prefabs"), {{0, 0}, {0, 100}}).GetComponent<RectTransform>();
        m_table = view.AddComponent<TableManager>();
        m_table->m_scrollRect = m_scroll;
        m_table->m_contentRectTransform = m_content;
        m_table->m_spacing = 10;
        HangOn({0, 1}, {1, 1}, {0.5f, 1}, {0.5f, 0.5f});
    }

    /// Sets the anchors and pivots of the content and the cells, and resets the content.
    void HangOn(glm::vec2 p_min, glm::vec2 p_max, glm::vec2 p_contentPivot, glm::vec2 p_cellPivot)
    {
        // Content and cells share their anchors, so a cell's position counts from the same edge
        // that the content hangs on.
        for (const Ref<RectTransform>& rect : {m_content, m_prefab})
            rect->SetAnchors(p_min, p_max);
        m_content->SetPivot(p_contentPivot);
        m_content->SetSizeDelta({0, 0});
        m_content->SetAnchoredPosition({0, 0});
        m_prefab->SetPivot(p_cellPivot);
    }
    void HangOnBottom(float p_cellPivot)
    {
        m_table->m_contentAnchor = TableManager::ContentAnchor::Bottom;
        HangOn({0, 0}, {1, 0}, {0.5f, 0}, {0.5f, p_cellPivot});
    }
    // Turns the prefab as well: 100 along the row, and stretched across it. Like the other layout
    // calls it comes before Attach, which places cells by these values.
    void LieDown()
    {
        m_table->m_direction = TableManager::Direction::Horizontal;
        HangOn({0, 0}, {0, 1}, {0, 0.5f}, {0.5f, 0.5f});
        m_prefab->SetSizeDelta({100, 0});
    }

    template <class T = Rows>
    T& Attach(std::vector<int> p_counts)
    {
        T& rows = SceneObject::Create("Rows").AddComponent<T>();
        rows.m_prefab = m_prefab;
        // An empty list keeps the counts that the source has by default, which is how the chat
        // tests start with one empty section.
        if (!p_counts.empty())
            rows.m_counts = std::move(p_counts);
        m_table->SetDataSource(rows);
        return rows;
    }

    std::vector<TableCell*> Cells() const
    {
        std::vector<TableCell*> cells;
        for (const auto& cell : m_content->Owner().GetComponentsInChildren<TableCell>())
            cells.push_back(cell.get());
        // Cells are moved about rather than made anew, so their order under the content says
        // nothing about their order on the screen.
        std::ranges::sort(cells, {}, [](const TableCell* p_cell) { return p_cell->m_indexPath; });
        return cells;
    }
    std::string Shown() const
    {
        std::string shown;
        for (const TableCell* cell : Cells())
            shown +=
                (shown.empty() ? "" : " ") + std::to_string(cell->m_indexPath.m_section) + "/" + std::to_string(cell->m_indexPath.m_index);
        return shown;
    }
    // Takes a place among the cells that exist now, not a row number: in a scrolled table 0 is the
    // first cell in use.
    float Place(int p_index) const
    {
        const glm::vec2 place = Cells()[static_cast<std::size_t>(p_index)]->GetComponent<RectTransform>()->AnchoredPosition();
        return m_scroll->m_vertical ? place.y : place.x;
    }

    /// Expects no row twice, each filled with its own content, and no hole in the view that is longer than twice the spacing.
    void ExpectFullView()
    {
        // Sorts the cells by where they begin and walks along them, pushing the covered end
        // forward as long as the next one begins close enough. With rows at 0 to 100 and 110 to
        // 210, the second begins within 100 + 20 and the end moves to 210. If it were missing, the
        // next would begin at 220, the end would stay at 100 and the last check would fail.
        const int axis = m_scroll->m_vertical ? 1 : 0;
        std::vector<glm::vec2> spans;
        std::set<IndexPath> paths;
        for (const TableCell* cell : Cells())
        {
            EXPECT_TRUE(paths.insert(cell->m_indexPath).second) << cell->m_indexPath.ToString() << " is shown twice";
            EXPECT_EQ(cell->Owner().m_tag, cell->m_indexPath.ToString());
            const Rect rect = cell->GetComponent<RectTransform>()->ScreenRect();
            spans.push_back({rect.m_min[axis], rect.Max()[axis]});
        }
        std::ranges::sort(spans, {}, &glm::vec2::x);
        const Rect view = m_scroll->GetRect().ScreenRect(), content = m_content->ScreenRect();
        // Start and end are cut to where view and content overlap, so the empty space beside a
        // short or overdragged table doesn't count as a hole.
        float reached = std::max(view.m_min[axis], content.m_min[axis]);
        for (const glm::vec2& span : spans)
            if (span.x <= reached + 2 * m_table->m_spacing + 0.1f)
                reached = std::max(reached, span.y);
        // The 0.1 allows for rounding of positions.
        EXPECT_GE(reached + 2 * m_table->m_spacing + 0.1f, std::min(view.Max()[axis], content.Max()[axis])) << "a hole beside " << Shown();
    }

    /// Drags back and forth with sudden turns, slowly and fast, and checks each frame.
    void DragAround(glm::vec2 p_way)
    {
        const glm::vec2 middle{200, 300};
        for (const float speed : {5.0f, 25.0f, 60.0f, -60.0f, -25.0f, 60.0f, -60.0f})
        {
            Press(middle);
            for (float step = 1; step <= 12 && !HasFailure(); ++step)
            {
                // Goes out for nine steps and back for three: at speed 60 the finger reaches 540,
                // then 480, and ends at 360, where it is released.
                Move(middle + p_way * speed * (step <= 9 ? step : 18 - step));
                ExpectFullView();
            }
            Release(middle + p_way * speed * 6.0f);
            // Goes on checking after the release, while the content may still glide or spring
            // back. The loops end at the first failure, so one hole isn't reported for each later
            // frame.
            for (int i = 0; i < 20 && !HasFailure(); ++i)
            {
                Frames();
                ExpectFullView();
            }
        }
    }

    Ref<ScrollView> m_scroll;
    Ref<RectTransform> m_content, m_prefab;
    Ref<TableManager> m_table;
};

TEST_F(TableTest, PathsCrossSectionsAndEndWithTheData)
{
    // The empty section must be stepped over: 0/9 and 2/0 are neighbours.
    Attach({10, 0, 4, 10});
    bool isBeyond = false;
    const auto go = [&](IndexPath p_from, int p_add, bool p_loop)
    { return m_table->ComputeGlobalIndexPath(p_from, p_add, p_loop, isBeyond).ToString() + (isBeyond ? "!" : ""); };
    EXPECT_EQ(go({0, 3}, -5, false), "IndexPath (0/0)!");
    // Counted through all 24 rows, 3 - 5 = -2 wraps to 22. Section 3 begins at 14, which gives
    // index 8. Without the loop the path stops at the first row and is marked as beyond.
    EXPECT_EQ(go({0, 3}, -5, true), "IndexPath (3/8)");
    EXPECT_EQ(go({0, 9}, 1, false), "IndexPath (2/0)");
    EXPECT_EQ(go({2, 0}, -1, false), "IndexPath (0/9)");
    EXPECT_EQ(go({3, 8}, 5, false), "IndexPath (3/9)!");
    EXPECT_EQ(go({3, 8}, 5, true), "IndexPath (0/3)");
    EXPECT_EQ(m_table->GetDatasourceAllCount(), 24);
}

TEST_F(TableTest, RowsStandOneAfterTheOther)
{
    Attach({3});
    // The pivot is in the middle of a cell, so the first centre is half a row down and the others
    // follow at steps of 100 + 10.
    EXPECT_EQ(Place(0), -50);
    EXPECT_EQ(Place(1), -160);
    EXPECT_EQ(Place(2), -270);
    EXPECT_EQ(m_content->Size().y, 330);
}

TEST_F(TableTest, RowsGrowFromTheBottom)
{
    HangOnBottom(0.5f);
    Attach({3});
    EXPECT_EQ(Place(0), 50);
    EXPECT_EQ(Place(1), 160);
    EXPECT_EQ(Place(2), 270);
    // One row and gap more than the 330 of the same rows hung from the top.
    EXPECT_EQ(m_content->Size().y, 440);
}

TEST_F(TableTest, AFingerNeverSeesAHole)
{
    Attach({10000});
    // Kept for the end of the test, where the same number shows that dragging made no cells.
    const std::size_t cells = Cells().size();
    EXPECT_LE(cells, 5u);
    DragAround({0, 1});
    EXPECT_EQ(Cells().size(), cells) << "cells are moved, not made";
}

TEST_F(TableTest, AFingerNeverSeesAHoleInATableFromTheBottom)
{
    HangOnBottom(0.5f);
    Attach({10000});
    EXPECT_LE(Cells().size(), 5u);
    DragAround({0, -1});
}

TEST_F(TableTest, AFingerNeverSeesAHoleInATableThatLies)
{
    LieDown();
    Attach({30, 0, 10000});
    // One cell more than in the upright tables, as the view is 400 long in this direction and not
    // 300.
    EXPECT_LE(Cells().size(), 6u);
    DragAround({-1, 0});
}

TEST_F(TableTest, TheLastRowIsFollowedByTheFirst)
{
    // Seven rows are 770 long, well over the view's 300, so the wrap can be shown without using a
    // row twice. Both directions are dragged to cross either end.
    m_table->m_infiniteScroll = true;
    Attach({7});
    DragAround({0, -1});
    DragAround({0, 1});
}

TEST_F(TableTest, CellsStandSideBySide)
{
    m_table->m_rows = 3;
    HangOn({0, 1}, {0, 1}, {0, 1}, {0.5f, 0.5f});
    m_content->SetSizeDelta({400, 0});
    m_prefab->SetSizeDelta({120, 100});
    Attach({300});
    const auto cells = Cells();
    // Cells come in whole lines of three.
    EXPECT_EQ(cells.size() % 3, 0u);
    // Three cells of 120 leave 40 of the content's 400, split between both sides: the first centre
    // is at 20 + 60 = 80, the third at 20 + 240 + 60 = 320. The fourth cell opens the next line.
    EXPECT_EQ(cells[0]->GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(80, -50));
    EXPECT_EQ(cells[2]->GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(320, -50));
    EXPECT_EQ(cells[3]->GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(80, -160));
    DragAround({0, 1});
}

TEST_F(TableTest, SectionsFollowEachOtherBelowTheirHeaders)
{
    Rows& rows = Attach({2, 1, 1});
    m_table->SetDelegate(rows);
    // The headers come from the delegate, which was set after the first layout, so the table has
    // to be laid out again.
    m_table->Reload();
    // A header adds 60 and a gap of 10. Section 1 has none, so its row is moved by one header
    // only; section 2 has the second, which makes 140.
    EXPECT_EQ(Place(0), -50 - 70);
    EXPECT_EQ(Place(1), -160 - 70);
    EXPECT_EQ(Place(2), -270 - 70);
    EXPECT_EQ(Place(3), -380 - 140);
    const auto headers = [this]
    { return std::ranges::count_if(m_content->Owner().Children(), [](const auto& p_child) { return p_child->Name() == "Header"; }); };
    EXPECT_EQ(headers(), 2);
    EXPECT_EQ(m_content->Owner().Find("Header")->GetComponent<RectTransform>()->AnchoredPosition(), glm::vec2(200, -50));
    m_table->Reload();
    // Old headers get a frame to disappear before they are counted.
    Frames();
    EXPECT_EQ(headers(), 2);
    m_table->Clear();
    Frames();
    EXPECT_EQ(headers(), 0);
}

TEST_F(TableTest, ReloadFollowsTheData)
{
    Rows& rows = Attach({20});
    // Three rows reach into the view of 300, the third ending at 320; the fourth is held ready
    // below it.
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 0/3");
    m_scroll->SetVerticalPosition(0);
    Frames(2);
    EXPECT_EQ(Shown(), "0/16 0/17 0/18 0/19");

    // The content is at its end when the data shrinks, so rows 18 and 19 must give way to the last
    // four that still exist.
    rows.m_counts = {18};
    m_table->Reload();
    EXPECT_EQ(Shown(), "0/14 0/15 0/16 0/17");
    rows.m_counts = {2};
    m_table->Reload();
    EXPECT_EQ(Shown(), "0/0 0/1");
    rows.m_counts = {0};
    m_table->Reload();
    EXPECT_EQ(Shown(), "");
    rows.m_counts = {3, 20};
    m_table->Reload();
    ExpectFullView(); // within one frame the content stays where it was
    rows.m_counts = {0};
    m_table->Reload();
    // A second of frames lets the content settle before the table is filled again, so it opens at
    // its first row.
    Frames(60);
    rows.m_counts = {3, 20};
    m_table->Reload();
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 1/0");
    ExpectFullView();
}

TEST_F(TableTest, ChatOpensAtItsNewestMessageAndIsMeasuredOverFrames)
{
    // With the pivot at a cell's lower edge, a change of height moves its upper edge and leaves
    // the lower one in place.
    HangOnBottom(0);
    auto& chat = Attach<Messages>({});
    EXPECT_EQ(Shown(), "");
    chat.Write(60);
    m_table->Reload();
    EXPECT_LT(chat.m_updates, 30) << "the first frame measures no more than a screenful";
    ExpectFullView();
    float length = 0;
    // The remaining rows are measured over these frames. The view must stay full meanwhile, and
    // the length may grow but not shrink.
    for (int i = 0; i < 30; ++i)
    {
        Frames();
        ExpectFullView();
        EXPECT_GE(m_content->Size().y, length);
        length = m_content->Size().y;
    }
    float all = 0;
    for (const auto& row : chat.m_rows)
        all += row->m_size + m_table->m_spacing;
    // Each row brings a gap with it, and one more is added at the end.
    EXPECT_FLOAT_EQ(length, all + m_table->m_spacing);
    DragAround({0, -1});

    // Only what is new is measured.
    Frames(60);
    chat.Write(1);
    // Starts the count afresh, so that it holds what this reload costs: one measurement for the
    // new message and one filling for each cell in use. Measuring the older 60 again would go far
    // beyond that.
    chat.m_updates = 0;
    m_table->Reload();
    EXPECT_LE(chat.m_updates, 1 + static_cast<int>(Cells().size()));
    ExpectFullView();
}

TEST_F(TableTest, ReloadTakesThePlaceOfALayoutThatIsUnderWay)
{
    HangOnBottom(0);
    auto& chat = Attach<Messages>({});
    chat.Write(60);
    m_table->Reload();
    Frames();
    // Keeps the five newest messages, while a layout for 60 is one frame old.
    chat.m_rows.resize(5);
    chat.m_counts = {5};
    m_table->Reload();
    const float length = m_content->Size().y;
    // If the old layout went on, these frames would lengthen the content.
    Frames(30);
    EXPECT_EQ(m_content->Size().y, length);
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 0/3 0/4");
}

TEST_F(TableTest, HiddenTableIsFilledWhenItIsShown)
{
    m_scroll->Owner().SetActive(false);
    Rows& rows = Attach({20});
    // The count changes while the table is hidden; showing it must fill it without a further call.
    rows.m_counts = {30};
    m_table->Reload();
    m_scroll->Owner().SetActive(true);
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 0/3");
    // Hiding the table in its first moments doesn't leave the inertia off.
    m_scroll->Owner().SetActive(false);
    EXPECT_TRUE(m_scroll->m_inertia);
}

TEST_F(TableTest, ClicksReachTheDelegate)
{
    Rows& rows = Attach({20});
    // Nothing may be noted here: Rows could take the click but isn't the table's delegate yet.
    Tap({200, 400});
    m_table->SetDelegate(rows);
    // The view's upper edge is at 450, so this is 160 down, inside row 1, which reaches from 110
    // to 210.
    Tap({200, 290});
    EXPECT_EQ(rows.m_clicked, std::vector<std::string>{"IndexPath (0/1)"});
}

TEST_F(TableTest, DisplayIndexGoesToTheStart)
{
    Attach({100});
    m_scroll->SetVerticalPosition(0.5f);
    Frames(3);
    m_table->DisplayIndex(IndexPath::zero, TableManager::Position::Top);
    // Runs single frames so that the way back is made in steps. The first rows must be in place
    // after five; the exact position and the inertia are checked a second later.
    for (int i = 0; i < 5; ++i)
        Frames();
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 0/3");
    Frames(60);
    EXPECT_NEAR(m_content->AnchoredPosition().y, 0, 0.1f);
    EXPECT_TRUE(m_scroll->m_inertia);
}

TEST_F(TableTest, WithoutItsDataSourceATableKeepsItsCells)
{
    Rows& rows = Attach({20});
    // Removes the source while the table still refers to it. Scrolling to the end can then fill no
    // cell, so the old ones keep their paths.
    Destroy(&rows.Owner());
    m_scroll->SetVerticalPosition(0);
    Frames(3);
    EXPECT_EQ(Shown(), "0/0 0/1 0/2 0/3");

    // Begins after the scrolling, so the one expected line belongs to Reload.
    LogCapture log;
    m_table->Reload();
    ASSERT_EQ(log.Lines().size(), 1u);
    EXPECT_NE(log.Lines()[0].m_text.find("TableManager: no datasource provided"), std::string::npos);
    // Clearing needs no data source.
    m_table->Clear();
    Frames();
    EXPECT_EQ(Shown(), "");
}
} // namespace
