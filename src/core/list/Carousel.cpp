/*
 * Keeps a carousel's cells in one of two lists, depending on their number, and places them in a
 * row or column. Refresh runs the whole path: the data source changes the cells through AddCell,
 * RemoveCell and Clear, then the content is sized and the cells are placed. These steps share
 * _cellActive, whose order is the order on the screen.
 */
#include "core/list/Carousel.h"

#include "core/list/CarouselCell.h"
#include "engine/object/World.h"

#include <stdexcept>

namespace
{
constexpr std::size_t kFixedCells = 3; ///< more are scrolled
} // namespace

void Carousel::Awake()
{
    // Starts with the fixed list, unless a data source has already added cells.
    if (m_scroll && m_fixedList && _cellActive.empty())
        SwitchToFixedList();
}

CarouselDataSource& Carousel::Source() const
{
    if (!m_dataSource || !m_dataSource->m_cell)
        throw std::logic_error("a Carousel needs a data source with a cell");
    return *m_dataSource;
}

void Carousel::Refresh()
{
    // Must come first, because the size and the places are worked out from the cells that it
    // leaves.
    Source().UpdateCarouselData(*this);
    RefreshContentSize();
    RefreshItemPositions();
}

// --- Cells ---

SceneObject& Carousel::AddCell()
{
    // Runs before the new cell exists. With three cells, they move first and the fourth goes
    // straight to m_list; for the fifth, the fixed list is empty and nothing moves.
    if (_cellActive.size() >= kFixedCells && m_fixedList && m_fixedList->Owner().ChildCount() > 0)
        SwitchToScrollList();
    RectTransform& list = m_fixedList && _cellActive.size() < kFixedCells ? *m_fixedList : *m_list;
    SceneObject& cell = Instantiate(*Source().m_cell, &list.Owner());
    auto* reporter = cell.GetComponentInChildren<CarouselCell>(true);
    if (!reporter)
        reporter = &cell.AddComponent<CarouselCell>();
    reporter->m_carousel = this;
    cell.SetLocalScale(m_cellScall);
    _cellActive.emplace_back(cell);
    return cell;
}

void Carousel::RemoveCell(SceneObject& p_cell)
{
    // Leaves _cellActive first, so that the count below is already the new one: removing one of
    // four cells leaves three, which go back to the fixed list.
    std::erase(_cellActive, &p_cell);
    Destroy(&p_cell);
    if (_cellActive.size() <= kFixedCells && m_fixedList && m_list->Owner().ChildCount() > 0)
        SwitchToFixedList();
}

void Carousel::Clear()
{
    // Copies, because RemoveCell may move the other cells to another list.
    auto cells = m_list->Owner().Children();
    if (m_fixedList)
        for (const auto& cell : m_fixedList->Owner().Children())
            cells.push_back(cell);
    for (const auto& cell : cells)
        RemoveCell(*cell);
}

void Carousel::SwitchToFixedList()
{
    // Needs m_fixedList, which the callers in this class check beforehand.
    m_fixedList->Owner().SetActive(true);
    MoveCells(*m_list, *m_fixedList);
    if (m_scroll)
        m_scroll->Owner().SetActive(false);
}

void Carousel::SwitchToScrollList()
{
    if (m_scroll)
        m_scroll->Owner().SetActive(true);
    MoveCells(*m_fixedList, *m_list);
    m_fixedList->Owner().SetActive(false);
}

void Carousel::MoveCells(const RectTransform& p_from, RectTransform& p_to) const
{
    for (const auto& cell : p_from.Owner().Children())
    {
        if (cell->IsDestroyed()) // still in its list until the end of the frame
            continue;
        cell->SetLocalScale(m_cellScall);
        cell->SetParent(&p_to.Owner(), false);
    }
}

// --- Places ---

void Carousel::RefreshContentSize()
{
    const auto count = static_cast<float>(_cellActive.size());
    glm::vec2 size = m_cellSize;
    const int along = m_type == CarouselType::Horizontal ? 0 : 1;
    // There is one margin fewer than cells: four cells of 200 with a margin of 10 take 4 * 200 + 3
    // * 10 = 830.
    size[along] = size[along] * count + m_cellMargin * (count - 1);
    m_list->SetSizeDelta(size + glm::vec2(m_paddingLeft + m_paddingRight, m_paddingTop + m_paddingBottom));
}

void Carousel::RefreshItemPositions()
{
    // A row starts at the list's lower left corner, a column at its upper left one.
    const bool row = m_type == CarouselType::Horizontal;
    const glm::vec2 corner(0, row ? 0 : 1);
    const glm::vec2 toMiddle = m_cellSize * glm::vec2(0.5f, row ? 0.5f : -0.5f);
    const glm::vec2 step = row ? glm::vec2(m_cellSize.x + m_cellMargin, 0) : glm::vec2(0, -m_cellSize.y - m_cellMargin);
    // Places are the middles of the cells. In a row with cells 200 wide, a margin of 10 and a left
    // padding of 5, they lie at x = 105, 315, 525. In a column with cells 240 high, the same
    // margin and no padding, they lie at y = -120, -370.
    glm::vec2 place = glm::vec2(m_paddingLeft, m_paddingBottom) + toMiddle;
    for (const Ref<SceneObject>& cell : _cellActive)
    {
        if (auto* const rect = cell ? cell->GetComponent<RectTransform>() : nullptr)
        {
            rect->SetAnchors(corner, corner);
            rect->SetAnchoredPosition(place);
        }
        // Advances for an empty reference too, which leaves a gap.
        place += step;
    }
}

// --- Taps, showing and hiding ---

void Carousel::CellPressed(SceneObject& p_cell)
{
    if (m_delegate)
        m_delegate->CellPressed(*this, p_cell);
}

void Carousel::Switch()
{
    Owner().SetActive(!Owner().IsActiveSelf());
}

void Carousel::Display()
{
    Owner().SetActive(true);
}

void Carousel::Close()
{
    if (m_delegate)
        m_delegate->OnClose(*this);
    Owner().SetActive(false);
}
