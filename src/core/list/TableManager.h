#pragma once
// A list of any length in a scroll view, with only as many cells as fill the view.
//
// Its owner implements ITableDataSource, attaches itself with SetDataSource and calls Reload after each change of its data. When the
// content moves, cells that left the view are filled again at its other end, before the frame is drawn.
//
// The content and the cells' templates need their anchors, and the content its pivot, at the end where the first row stands: at the top, at
// the bottom for ContentAnchor::Bottom, at the left for a horizontal table. Templates that don't stretch across the table need their
// anchors at the left, too, or at the top in a horizontal one.
#include "core/list/TableCell.h"
#include "core/list/TableSources.h"
#include "engine/object/Component.h"
#include "engine/ui/Insets.h"

#include <boost/describe/enum.hpp>
#include <deque>
#include <glm/vec2.hpp>
#include <map>
#include <unordered_map>
#include <vector>

class ScrollView;

namespace Table
{
class TableManager : public Component
{
public:
    enum class Direction
    {
        Horizontal = 0,
        Vertical = 1
    };
    enum class ContentAnchor
    {
        Top = 0,    ///< the first cell is at the top or left end
        Bottom = 1, ///< the first cell is at the lower end, as in a chat; vertical tables only
    };
    enum class Position
    {
        Top = 0,
        Mid = 1,
        Bottom = 2
    };
    BOOST_DESCRIBE_NESTED_ENUM(Direction, Horizontal, Vertical)
    BOOST_DESCRIBE_NESTED_ENUM(ContentAnchor, Top, Bottom)
    BOOST_DESCRIBE_NESTED_ENUM(Position, Top, Mid, Bottom)

    Direction m_direction = Direction::Vertical;
    ContentAnchor m_contentAnchor = ContentAnchor::Top;
    Insets m_padding; ///< only the difference between the two ends counts, as space before the first cell
    Ref<ScrollView> m_scrollRect;
    Ref<RectTransform> m_contentRectTransform; ///< the scroll view's content: parent of all cells
    float m_spacing = 0;                       ///< units between cells in the scroll direction
    int m_rows = 1;                            ///< cells side by side, at least 1
    float m_rowsSpacing = 0;                   ///< units between cells side by side
    bool m_infiniteScroll = false;             ///< the first cell follows the last one

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;

    // --- For the owner of the data ---
    void SetDataSource(ITableDataSource& p_source);
    ITableDataSource* DataSource() const { return _datasource.Get(); }
    void SetDelegate(ITableDelegate& p_delegate);
    ITableDelegate* Delegate() const { return _delegate.Get(); }
    /// Call it after any change of the data.
    void Reload();
    /// False while the places of some cells are unknown: the content grows until then.
    bool IsLaidOut() const { return _isLaidOut; }
    /// Scrolls to a cell, after the next fixed step. Use it only for the first cell with Position::Top: others may leave the view empty.
    void DisplayIndex(IndexPath p_indexPath, Position p_position);
    /// Removes the data source, the delegate, all cells and all headers.
    void Clear();

    int GetDatasourceAllCount();
    /// The path p_add cells after p_origin, or before it when p_add is negative, among the cells laid out so far. With p_loop the first
    /// cell follows the last one; else the path stops at either end. p_exceedsBounds tells whether there is no such cell.
    IndexPath ComputeGlobalIndexPath(IndexPath p_origin, int p_add, bool p_loop, bool& p_exceedsBounds) const;
    IndexPath ComputeGlobalIndexPath(IndexPath p_origin, int p_add, bool p_loop) const;

private:
    struct SectionInfo
    {
        glm::vec2 m_sectionPos{0};    ///< position of the header, if there is one
        glm::vec2 m_sectionEndPos{0}; ///< past the last cell
        std::vector<glm::vec2> m_cellsPos;
    };

    // --- Cells ---
    void Init();
    /// Adds cells until they fill the view, or until every place that is laid out has one.
    void CreateCells();
    void CreateCell(const RectTransform& p_prefab);
    /// Whether the cells up to p_last are whole lines that fill the view, even while the first line is leaving it.
    bool FillsView(IndexPath p_last);
    void ClearCells(std::size_t p_kept = 0);
    /// Fills all cells again, from _indexPath on, or from earlier when the data ends too soon.
    void ReloadCells();
    void UpdateCell(TableCell& p_cell, IndexPath p_indexPath);
    const glm::vec2& CellPos(IndexPath p_indexPath) const; ///< position in the layout
    glm::vec2 PositionOf(IndexPath p_indexPath) const;     ///< where the cell lies now: m_infiniteScroll repeats the layout

    // --- Scrolling ---
    void OnScroll();
    void ShowLaterCells();
    void ShowEarlierCells();
    Routine DisableInertia(float p_delay);
    Routine DisplayIndexInternal(IndexPath p_indexPath, Position p_position);
    glm::vec2 ContentPositionFor(IndexPath p_requested, IndexPath p_first, Position p_position);

    // --- Lengths along the scroll axis ---
    bool IsVertical() const { return m_direction == Direction::Vertical; }
    int Axis() const { return IsVertical() ? 1 : 0; }
    float GetDimension(const RectTransform& p_rect) const;
    float GetScrollRectDimension() const;
    struct Span
    {
        float m_start, m_end;
    };
    /// Start and end of a rectangle in the view's coordinates. They grow towards later cells.
    Span SpanInView(const RectTransform& p_rect) const;

    // --- The layout: places for all cells (TableLayout.cpp) ---
    struct LayoutCursor
    {
        glm::vec2 m_position{0}; ///< position of the line of cells that is being filled
        float m_cellSize = 0;    ///< length of the longest cell in that line
        int m_row = 0;           ///< cells in that line so far; 0 again when it is full
    };
    /// Removes the layout and the headers, and stops a layout that is running.
    void ClearSections();
    void StartLayout();
    Routine ComputeSectionsPositions();
    void BeginSection(int p_section, LayoutCursor& p_cursor);
    void PlaceCell(IndexPath p_indexPath, bool p_isLast, LayoutCursor& p_cursor);
    void EndSection(int p_section, const LayoutCursor& p_cursor);
    glm::vec2 ComputeSectionFirstCellInset(const glm::vec2& p_origin, const RectTransform& p_prefab, int p_section);
    void PlaceHeader(int p_section, LayoutCursor& p_cursor);
    void UpdateContentSize();
    TableCell& GetCellSample(int p_section);
    float GetDynamicSize(IndexPath p_indexPath);

    Link<ITableDataSource> _datasource;
    Link<ITableDynamicSizeOptionalDataSource> _optionalDynamicSizeDataSource;
    Link<ITableDelegate> _delegate;
    Link<ITableOptionalDelegate> _optionalDelegate;

    Ref<RectTransform> _scrollRectTransform;
    glm::vec2 _directionVector{0, -1}; ///< towards later cells
    glm::vec2 _contentPosition{0};     ///< the content's last known position
    bool _inertia = true;              ///< the scroll view's own setting
    RoutineHandle _rest;               ///< disables the inertia for a while

    std::vector<std::shared_ptr<TableCell>> _cells;     ///< in the order of creation
    std::deque<std::shared_ptr<TableCell>> _cellsStack; ///< in the order on the screen
    IndexPath _indexPath;                               ///< path of the first cell shown
    int _infiniteScrollIndex = 0;                       ///< repetition of the data that _indexPath is in
    int _count = 0;                                     ///< number of cells in the data at the last layout
    bool _stopCreateCells = false;                      ///< the view is full

    std::vector<SectionInfo> _sectionPositions;
    std::vector<Ref<RectTransform>> _headers;
    RoutineHandle _layout;
    int _layoutNumber = 0;
    bool _isLaidOut = false;
    struct MeasuredSize
    {
        float m_size = 0;
        int m_layoutNumber = 0; ///< last layout that contained the object
    };
    std::unordered_map<std::shared_ptr<Object>, MeasuredSize> _cachedSizes; ///< keeps the objects alive: no new one gets an old address
    std::map<int, std::shared_ptr<TableCell>> _sectionPrefabs;              ///< hidden cells for measuring

    BOOST_DESCRIBE_CLASS(TableManager, (Component),
                         (m_direction, m_contentAnchor, m_padding, m_scrollRect, m_contentRectTransform, m_spacing, m_rows, m_rowsSpacing,
                          m_infiniteScroll, Reload, Clear),
                         (), ())
};
} // namespace Table
