/*
 * Measures a frame in which a table scrolls, once with 100 rows and once with 100000. The scene is
 * built before the timed loop, which moves the content and then runs one frame of the world, where
 * the table follows. Both runs cover the same stretch of content, so their times can be compared
 * to see what the number of rows costs.
 */
#include "core/list/ListSetup.h"
#include "core/list/TableManager.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSetup.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/ScrollView.h"

#include <benchmark/benchmark.h>

namespace
{
class Numbers : public Component,
                public Table::ITableDataSource
{
public:
    void UpdateCell(Table::TableManager&, Table::IndexPath p_path, Table::TableCell& p_cell) override
    {
        // The same number of letters in every row.
        p_cell.GetCellComponent<Text>()->m_text = std::to_string(1'000'000 + p_path.m_index);
    }
    const RectTransform& CellPrefabInSection(Table::TableManager&, int) override { return *m_prefab; }
    int CellCountInSection(Table::TableManager&, int) override { return m_count; }
    int SectionCount(Table::TableManager&) override { return 1; }

    Ref<RectTransform> m_prefab;
    int m_count = 0;

private:
    BOOST_DESCRIBE_CLASS(Numbers, (Component), (), (), ())
};

/// A frame in which a table glides by a quarter of a row.
template <int Rows>
void Scroll(benchmark::State& p_state)
{
    // Each instance of the template has its own static, so the types are registered once for each
    // row count, not once for the program.
    static const bool registered = (RegisterUiTypes(), RegisterListTypes(), RegisterType<Numbers>("Numbers"), true);
    static_cast<void>(registered);
    World world;
    InstallUi(world);
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    auto& view = SceneObject::Create("View", &canvas).AddComponent<ScrollView>();
    view.GetRect().SetSizeDelta({400, 600});
    auto& content = SceneObject::Create("Content", &view.Owner()).AddComponent<RectTransform>();
    content.SetAnchors({0, 1}, {1, 1});
    content.SetPivot({0.5f, 1});
    view.m_content = content;

    auto& numbers = SceneObject::Create("Row").AddComponent<Numbers>();
    // The prefab is no child of the content, so it doesn't count as a cell.
    numbers.m_prefab = SceneObject::Create("Cell").AddComponent<Text>().GetRect();
    numbers.m_prefab->SetAnchors({0, 1}, {1, 1});
    numbers.m_prefab->SetSizeDelta({0, 60});
    numbers.m_count = Rows;
    auto& table = view.Owner().AddComponent<Table::TableManager>();
    table.m_scrollRect = view;
    table.m_contentRectTransform = content;
    table.SetDataSource(numbers);

    float way = 15;
    for (auto _ : p_state)
    {
        // Read back in each round, because the frame may have moved the content too.
        const float place = content.AnchoredPosition().y;
        // Turns the way round at both ends: 5010 leads back to 4995, and -15 to 0. A hundred rows
        // of 60 are 6000 long, less the view's 600, so 5000 is within reach of the short table as
        // well.
        if (place > 5000 || place < 0)
            way = place > 0 ? -15.0f : 15.0f;
        content.SetAnchoredPosition({0, place + way});
        world.Frame(1 / 60.0);
    }
}
BENCHMARK(Scroll<100>)->Name("lists/scroll_100")->Unit(benchmark::kMicrosecond);
BENCHMARK(Scroll<100000>)->Name("lists/scroll_100000")->Unit(benchmark::kMicrosecond);
} // namespace
