/*
 * Shows a long list with a small pool of cells. SetDataSource and Reload start the layout, which
 * fills _sectionPositions and calls CreateCells until the view is covered. Scrolling then takes
 * cells from one end of _cellsStack to the other, and UpdateCell gives them their new row, size
 * and place. _indexPath has to name the row of the stack's front cell, and together with
 * _infiniteScrollIndex it decides where a cell lies, so both change before UpdateCell runs. Paths
 * are computed from the places laid out so far, not from the data source's counts.
 */
#include "core/list/TableManager.h"

#include "core/scene/SceneUtils.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasSystem.h"
#include "engine/ui/widget/ScrollView.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace Table
{
namespace
{
constexpr float kRest = 0.5f;      ///< seconds without inertia after a data source is attached
constexpr float kShortRest = 0.2f; ///< seconds without inertia after DisplayIndex

RectTransform& RectOf(const TableCell& p_cell)
{
    return *p_cell.GetComponent<RectTransform>();
}
} // namespace

// --- Life ---

void TableManager::Awake()
{
    Init();
}

void TableManager::Init()
{
    // _scrollRectTransform doubles as the mark that this has run. Awake and SetDataSource both
    // call it, and whichever comes first does the work.
    if (_scrollRectTransform || !m_scrollRect)
        return;
    _scrollRectTransform = m_scrollRect->GetRect();
    // Read before DisableInertia can switch it off, so that the view's own setting can be
    // restored.
    _inertia = m_scrollRect->m_inertia;
    m_scrollRect->m_horizontal = !IsVertical();
    m_scrollRect->m_vertical = IsVertical();
    if (!IsVertical() && m_contentAnchor == ContentAnchor::Bottom)
    {
        Log::Error("TableManager: content anchor bottom is not available for horizontal tables");
        m_contentAnchor = ContentAnchor::Top;
    }
    if (IsVertical())
        _directionVector = {0, m_contentAnchor == ContentAnchor::Bottom ? 1 : -1};
    else
        _directionVector = {1, 0};
    if (m_infiniteScroll)
        m_scrollRect->m_movement = ScrollMovement::Unrestricted;
    m_scrollRect->m_onScroll.Add(Ref<Object>(this), [this] { OnScroll(); });
}

void TableManager::OnEnable()
{
    // The table was attached or reloaded while inactive, or hidden before its layout was done.
    if (_datasource && !_isLaidOut && !_layout.IsRunning())
        Reload();
}

void TableManager::OnDisable()
{
    if (m_scrollRect && _scrollRectTransform)
        m_scrollRect->m_inertia = _inertia; // an inactive object ends the routine that would restore it
}

void TableManager::OnDestroy()
{
    // Clear keeps these samples for the next data source, so the remaining ones go here.
    for (const auto& [section, sample] : _sectionPrefabs)
        Destroy(&sample->Owner());
}

// --- Data ---

void TableManager::SetDataSource(ITableDataSource& p_source)
{
    _datasource = Link(&p_source);
    // A source chooses cells of different sizes by implementing this second interface as well. For
    // others the link stays empty and the prefab's length counts.
    _optionalDynamicSizeDataSource = Link(dynamic_cast<ITableDynamicSizeOptionalDataSource*>(&p_source));
    _count = GetDatasourceAllCount();
    _indexPath = IndexPath::zero;
    _infiniteScrollIndex = 0;
    // The table may get its data before Awake has run, and the lines below need the scroll view's
    // rectangle.
    Init();
    m_contentRectTransform->SetAnchoredPosition({0, 0});
    // Kept equal to the content's position, so that the next OnScroll doesn't take this jump for
    // scrolling.
    _contentPosition = {0, 0};
    // A view whose size depends on a layout around it may not have that size yet.
    if (RectTransform* const parent = _scrollRectTransform->ParentRect(); parent && parent->GetComponent<LayoutGroup>())
        CanvasSystem::ForceRebuildLayout(*parent);
    // Also resets _stopCreateCells. Without that, CreateCells would add nothing for the new
    // source.
    ClearCells();
    StartLayout();
    _rest.Stop();
    _rest = StartRoutine(DisableInertia(kRest));
}

void TableManager::SetDelegate(ITableDelegate& p_delegate)
{
    _delegate = Link(&p_delegate);
    _optionalDelegate = Link(dynamic_cast<ITableOptionalDelegate*>(&p_delegate));
}

void TableManager::Reload()
{
    if (!_datasource)
    {
        Log::Error("TableManager: no datasource provided");
        return;
    }
    if (!Owner().IsActive())
    {
        _isLaidOut = false; // OnEnable reloads then
        return;
    }
    m_scrollRect->m_velocity = {0, 0};
    const int count = GetDatasourceAllCount();
    // With an unchanged count all cells are destroyed, and the layout creates new ones. Otherwise
    // only the surplus goes: 12 cells and a new count of 8 leave 8, while a count of 30 leaves all
    // 12.
    if (count == _count)
        ClearCells();
    else
        ClearCells(static_cast<std::size_t>(count));
    _count = count;
    StartLayout();
    // The layout fills the cells only when it has added some, so those that were kept need this
    // call. It also rebuilds _cellsStack, which the two calls below read.
    ReloadCells();
    // Rows may be longer or shorter now, while the content keeps its position.
    ShowLaterCells();
    ShowEarlierCells();
}

void TableManager::Clear()
{
    // Stops the layout routine before its data source is taken away.
    ClearSections();
    ClearCells();
    _datasource = {};
    _optionalDynamicSizeDataSource = {};
    _delegate = {};
    _optionalDelegate = {};
    _cachedSizes.clear();
}

int TableManager::GetDatasourceAllCount()
{
    int count = 0;
    for (int section = 0; _datasource && section < _datasource->SectionCount(*this); ++section)
        count += _datasource->CellCountInSection(*this, section);
    return count;
}

// Adds p_add to the index and carries the excess from section to section. With sections of 3, 0
// and 5 cells, two cells after {0, 2} is index 4 of section 0, then index 1 of section 1, then {2,
// 1}.
IndexPath TableManager::ComputeGlobalIndexPath(IndexPath p_origin, int p_add, bool p_loop, bool& p_exceedsBounds) const
{
    const int sections = static_cast<int>(_sectionPositions.size());
    const auto countIn = [this](int p_section)
    { return static_cast<int>(_sectionPositions[static_cast<std::size_t>(p_section)].m_cellsPos.size()); };
    // Empty sections at the end must not count as a place to go on to. If all are empty there is
    // no path at all, and the loops below would not end with p_loop.
    int lastFilled = sections - 1;
    while (lastFilled >= 0 && countIn(lastFilled) == 0)
        --lastFilled;
    p_exceedsBounds = lastFilled < 0;
    if (p_exceedsBounds)
        return IndexPath::zero;

    // The origin may come from an earlier layout that had more sections.
    IndexPath path{std::min(p_origin.m_section, sections - 1), p_origin.m_index + p_add};
    // Backwards each step adds the length of the section before: three cells before {2, 1} is -2,
    // still -2 after the empty section, and then {0, 1}.
    while (path.m_index < 0)
    {
        if (path.m_section == 0 && !p_loop)
        {
            p_exceedsBounds = true;
            return IndexPath::zero;
        }
        path.m_section = (path.m_section + sections - 1) % sections;
        path.m_index += countIn(path.m_section);
    }
    while (path.m_index >= countIn(path.m_section))
    {
        if (path.m_section >= lastFilled && !p_loop)
        {
            p_exceedsBounds = true;
            // Returns the last cell and not zero, so that callers can count back from it, as
            // ReloadCells does.
            return {lastFilled, countIn(lastFilled) - 1};
        }
        path.m_index -= countIn(path.m_section);
        path.m_section = (path.m_section + 1) % sections;
    }
    return path;
}

IndexPath TableManager::ComputeGlobalIndexPath(IndexPath p_origin, int p_add, bool p_loop) const
{
    bool exceedsBounds = false;
    return ComputeGlobalIndexPath(p_origin, p_add, p_loop, exceedsBounds);
}

// --- Cells ---

void TableManager::CreateCells()
{
    const std::size_t before = _cells.size();
    // The number of cells is also the position of the next one, counted from the start of the data
    // and not from _indexPath. Running out of places leaves _stopCreateCells false, so a divided
    // layout can go on here after its next part.
    while (!_stopCreateCells)
    {
        bool isBeyond = false;
        const IndexPath path = ComputeGlobalIndexPath(IndexPath::zero, static_cast<int>(_cells.size()), false, isBeyond);
        if (isBeyond)
            break;
        CreateCell(_datasource->CellPrefabInSection(*this, path.m_section));
        _stopCreateCells = FillsView(path);
    }
    // New cells have no row yet, and the others may have to start earlier now that more cells
    // follow.
    if (_cells.size() > before)
        ReloadCells();
}

void TableManager::CreateCell(const RectTransform& p_prefab)
{
    SceneObject& object = Instantiate(p_prefab, &m_contentRectTransform->Owner()).Owner();
    Quorvel::Utils::SetLayerRecursively(&object, Owner().m_layer);
    auto& cell = object.AddComponent<TableCell>();
    // The path is read at the click and not captured here, because the cell changes its row
    // whenever it is reused.
    cell.OnClicked.push_back(
        [this](const TableCell& p_cell)
        {
            if (_delegate)
                _delegate->OnCellClicked(*this, p_cell.m_indexPath);
        });
    _cells.push_back(Share(cell));
}

bool TableManager::FillsView(IndexPath p_last)
{
    // Only whole lines count: with three cells side by side, the index has to be 2, 5, 8 and so
    // on.
    if (p_last.m_index % std::max(m_rows, 1) != std::max(m_rows, 1) - 1)
        return false;
    // Counts with the smallest size, since later rows may be shorter than the ones at the start. A
    // view of 500 and a minimum of 100 need six cells.
    if (_optionalDynamicSizeDataSource)
        return static_cast<float>(_cells.size() - 1) * _optionalDynamicSizeDataSource->MinimumCellSizeInSection(*this, p_last.m_section) >=
               GetScrollRectDimension();
    const glm::vec2 first = CellPos(ComputeGlobalIndexPath(IndexPath::zero, 0, false)), last = CellPos(p_last);
    // Measures from the first cell to the last, which leaves one line to spare. With a view of 500
    // and cells 110 apart, the fifth is 440 away and the sixth 550, so six are created.
    return glm::dot(last - first, _directionVector) >= GetScrollRectDimension();
}

void TableManager::ClearCells(std::size_t p_kept)
{
    // With nothing to remove, the stack and the full view stay as they are. A call for 0 always
    // goes on, because it has to reset the state even without cells.
    if (_cells.size() <= p_kept && p_kept > 0)
        return;
    for (std::size_t i = p_kept; i < _cells.size(); ++i)
        Destroy(&_cells[i]->Owner());
    _cells.resize(std::min(p_kept, _cells.size()));
    // The stack shares the destroyed cells, so it is emptied as a whole. If cells remain,
    // ReloadCells has to follow before any scrolling: the scroll loops check _cells but read the
    // stack.
    _cellsStack.clear();
    _stopCreateCells = false;
}

void TableManager::ReloadCells()
{
    // Back to the order of creation, since the loop below hands out the rows in that order.
    _cellsStack.assign(_cells.begin(), _cells.end());
    const int count = static_cast<int>(_cells.size());
    if (count == 0)
    {
        _indexPath = IndexPath::zero;
        return;
    }
    bool isBeyond = false;
    // Checks whether the data reaches as far as the cells do. With 20 rows, 6 cells and _indexPath
    // at {0, 17}, the last would be row 22. The path stops at {0, 19}, and the first cell shown
    // becomes {0, 14}.
    const IndexPath last = ComputeGlobalIndexPath(_indexPath, count - 1, m_infiniteScroll, isBeyond);
    _indexPath =
        isBeyond ? ComputeGlobalIndexPath(last, 1 - count, m_infiniteScroll) : ComputeGlobalIndexPath(_indexPath, 0, m_infiniteScroll);
    for (int i = 0; i < count; ++i)
        UpdateCell(*_cells[static_cast<std::size_t>(i)], ComputeGlobalIndexPath(_indexPath, i, m_infiniteScroll));
}

void TableManager::UpdateCell(TableCell& p_cell, IndexPath p_indexPath)
{
    p_cell.m_indexPath = p_indexPath;
    RectTransform& rect = RectOf(p_cell);
    if (_optionalDynamicSizeDataSource)
    {
        p_cell.m_object = _optionalDynamicSizeDataSource->ObjectAtIndex(*this, p_indexPath);
        // The layout has measured each object it placed. An object that it has not seen leaves the
        // cell at the length of its previous row.
        if (const auto found = _cachedSizes.find(p_cell.m_object); found != _cachedSizes.end())
        {
            glm::vec2 size = rect.m_sizeDelta;
            size[Axis()] = found->second.m_size;
            rect.SetSizeDelta(size);
        }
        else
            Log::Error("_cachedSizes does not contain size for index {}", p_indexPath.ToString());
    }
    // In an endless table this depends on _indexPath and _infiniteScrollIndex, so callers set both
    // first.
    rect.SetAnchoredPosition(PositionOf(p_indexPath));
    _datasource->UpdateCell(*this, p_indexPath, p_cell);
}

// Does not check the path. It has to be one that ComputeGlobalIndexPath found within the current
// layout.
const glm::vec2& TableManager::CellPos(IndexPath p_indexPath) const
{
    return _sectionPositions[static_cast<std::size_t>(p_indexPath.m_section)].m_cellsPos[static_cast<std::size_t>(p_indexPath.m_index)];
}

glm::vec2 TableManager::PositionOf(IndexPath p_indexPath) const
{
    if (!m_infiniteScroll)
        return CellPos(p_indexPath);
    // Cells with a path before the first one shown belong to the next repetition of the data.
    const int lap = _infiniteScrollIndex + (p_indexPath < _indexPath ? 1 : 0);
    // Each repetition lies one content length and one spacing further on: 1010 units for a content
    // of 1000 and a spacing of 10. If {0, 8} is the first row shown, {0, 1} already belongs to the
    // next one.
    return CellPos(p_indexPath) + _directionVector * (static_cast<float>(lap) * (GetDimension(*m_contentRectTransform) + m_spacing));
}

// --- Scrolling ---

void TableManager::OnScroll()
{
    const glm::vec2 position = m_contentRectTransform->AnchoredPosition();
    // Measured here, because the scroll view's speed is an average: it keeps the old direction for some frames after a finger turns back.
    const float way = glm::dot(position - std::exchange(_contentPosition, position), _directionVector);
    if (!_datasource)
        return;
    if (way < 0)
        ShowLaterCells();
    else if (way > 0)
        ShowEarlierCells();
}

void TableManager::ShowLaterCells()
{
    const float start = SpanInView(*_scrollRectTransform).m_start;
    // One call passes on at most as many cells as the data has rows, which bounds the loop in an
    // endless table, where there is no last row to stop it.
    for (int steps = _count; steps > 0 && !_cells.empty() && SpanInView(RectOf(*_cellsStack.front())).m_end < start; --steps)
    {
        bool isAtEnd = false;
        // The cells show consecutive rows, so the row after the last one is as many steps from the
        // first as there are cells. At the end of the data nothing has been changed yet, and the
        // cells stay where they are.
        const IndexPath next = ComputeGlobalIndexPath(_indexPath, static_cast<int>(_cells.size()), m_infiniteScroll, isAtEnd);
        if (isAtEnd)
            return;
        _indexPath = ComputeGlobalIndexPath(_indexPath, 1, m_infiniteScroll);
        // The first shown row has passed the end of the data and is at its start again.
        if (m_infiniteScroll && _indexPath == IndexPath::zero)
            ++_infiniteScrollIndex;
        _cellsStack.push_back(std::move(_cellsStack.front()));
        _cellsStack.pop_front();
        UpdateCell(*_cellsStack.back(), next);
    }
}

void TableManager::ShowEarlierCells()
{
    const float end = SpanInView(*_scrollRectTransform).m_end;
    // The mirror of ShowLaterCells: takes cells that lie wholly past the view's far end and puts
    // them before the first one.
    for (int steps = _count; steps > 0 && !_cells.empty() && SpanInView(RectOf(*_cellsStack.back())).m_start > end; --steps)
    {
        bool isAtStart = false;
        const IndexPath previous = ComputeGlobalIndexPath(_indexPath, -1, m_infiniteScroll, isAtStart);
        if (isAtStart)
            return;
        // Tested before _indexPath changes: going back from the very first row leads into the
        // repetition before.
        if (m_infiniteScroll && _indexPath == IndexPath::zero)
            --_infiniteScrollIndex;
        // Set before UpdateCell, else PositionOf would see a path before the first one shown and
        // place the cell a repetition too late.
        _indexPath = previous;
        _cellsStack.push_front(std::move(_cellsStack.back()));
        _cellsStack.pop_back();
        UpdateCell(*_cellsStack.front(), previous);
    }
}

Routine TableManager::DisableInertia(float p_delay)
{
    // Runs on unscaled time, so a changed time scale doesn't alter the delay. Callers stop the
    // previous routine first, because its end would bring the inertia back too early.
    for (float elapsed = 0; elapsed < p_delay && m_scrollRect; elapsed += Clock::Current().UnscaledDeltaTime())
    {
        m_scrollRect->m_velocity = {0, 0};
        m_scrollRect->m_inertia = false;
        co_await NextFrame();
    }
    if (m_scrollRect)
        m_scrollRect->m_inertia = _inertia;
}

void TableManager::DisplayIndex(IndexPath p_indexPath, Position p_position)
{
    StartRoutine(DisplayIndexInternal(p_indexPath, p_position));
}

Routine TableManager::DisplayIndexInternal(IndexPath p_indexPath, Position p_position)
{
    co_await NextFixedStep();
    // Tested after the wait, during which the table may have been cleared.
    if (_cells.empty() || !_datasource)
        co_return;
    CanvasSystem::ForceUpdateCanvases();
    const int count = static_cast<int>(_cells.size());
    IndexPath requested = p_indexPath;
    // Index 50 in a section of 20 becomes 19. The next step limits the path to the cells laid out
    // so far, as the layout may still be running.
    requested.m_index = std::clamp(requested.m_index, 0, std::max(_datasource->CellCountInSection(*this, requested.m_section) - 1, 0));
    requested = ComputeGlobalIndexPath(requested, 0, false);

    IndexPath first = requested;
    bool isBeyond = false;
    // For Bottom the requested cell is the last one of the pool. For Top it is the first, unless
    // too few rows follow: with 20 rows and 6 cells, a request for row 17 starts at row 13.
    if (p_position == Position::Bottom)
        first = ComputeGlobalIndexPath(requested, 1 - count, false);
    else if (p_position == Position::Top)
    {
        const IndexPath last = ComputeGlobalIndexPath(requested, count, false, isBeyond);
        if (isBeyond)
            first = ComputeGlobalIndexPath(last, -count, false);
    }
    // The first cell has to begin a line: with three side by side, index 7 becomes 6.
    first.m_index -= first.m_index % std::max(m_rows, 1);

    m_contentRectTransform->SetAnchoredPosition(ContentPositionFor(requested, first, p_position));
    // Keeps OnScroll from treating the jump as a movement of the content.
    _contentPosition = m_contentRectTransform->AnchoredPosition();
    _indexPath = first;
    // The position above comes from the plain layout, without repetitions.
    _infiniteScrollIndex = 0;
    ReloadCells();
    _rest.Stop();
    _rest = StartRoutine(DisableInertia(kShortRest));
}

glm::vec2 TableManager::ContentPositionFor(IndexPath p_requested, IndexPath p_first, Position p_position)
{
    const bool isFromTop = IsVertical() && m_contentAnchor == ContentAnchor::Top;
    float size = GetDimension(RectOf(*_cells.front()));
    glm::vec2 position{0};
    if (p_position != Position::Bottom)
    {
        const float way = glm::dot(CellPos(p_first), _directionVector) - size * 0.5f - m_spacing;
        if (!IsVertical())
            position.x = -way;
        else if (isFromTop)
            position.y = std::min(way, 0.0f);
        return position;
    }
    // The pool's first cell may have the length of another row, so the requested row's own
    // measured length replaces it.
    if (_optionalDynamicSizeDataSource)
    {
        const auto object = _optionalDynamicSizeDataSource->ObjectAtIndex(*this, p_requested);
        if (const auto found = _cachedSizes.find(object); found != _cachedSizes.end())
            size = found->second.m_size;
        else
            Log::Error("Cached sizes does not contain value for {} at index {} on {}", fmt::ptr(object.get()), p_requested.ToString(),
                       _datasource->CellCountInSection(*this, p_requested.m_section) - 1);
    }
    const float share = _datasource->CellPrefabInSection(*this, p_requested.m_section).m_pivot.y;
    // In a table that begins at the top, the far end of the cell comes to the far end of the view.
    const float place = glm::dot(CellPos(p_requested), _directionVector), rest = size * share - GetScrollRectDimension();
    // In a top-down table with a view of 600, a cell of 100 with pivot 0.5 at 800 gives 800 + 50 -
    // 600 = 250. The view then covers 250 to 850, which is where the cell ends.
    if (IsVertical())
        position.y = place + (isFromTop ? rest : -rest);
    else
        position.x = -(place + rest);
    return position;
}

// --- Lengths along the scroll axis ---

float TableManager::GetDimension(const RectTransform& p_rect) const
{
    return p_rect.Size()[Axis()];
}

float TableManager::GetScrollRectDimension() const
{
    // A view without a length of its own takes that of its nearest parent with one.
    for (const RectTransform* rect = _scrollRectTransform.Get(); rect; rect = rect->ParentRect())
        if (const float length = GetDimension(*rect); length > 0)
            return length;
    // With 0, FillsView is content with the first full line, and the layout has no screenful to
    // divide by.
    return 0;
}

// Takes two opposite corners into the view's own space and projects them on the direction of the
// rows. In a top-down table, edges at y = -100 and y = -200 become 100 and 200. The view's
// rectangle passes through here too, so its ends compare directly with those of the cells.
TableManager::Span TableManager::SpanInView(const RectTransform& p_rect) const
{
    const Rect rect = p_rect.LocalRect();
    const auto along = [&](const glm::vec2& p_corner) {
        return glm::dot(glm::vec2(_scrollRectTransform->Owner().ToLocal(p_rect.Owner().ToWorld({p_corner, 0}))), _directionVector);
    };
    const float one = along(rect.m_min), other = along(rect.Max());
    return {std::min(one, other), std::max(one, other)};
}
} // namespace Table
