/*
 * Keeps as many rows under m_root as there are elements, changing only the difference. With 5 rows
 * and 3 elements the last two go; with 3 rows and 5 elements two are added at the end.
 */
#include "social/guild/ListDisplay.h"

#include "core/list/CellBackgroundColor.h"
#include "engine/object/World.h"

std::vector<std::shared_ptr<SceneObject>> ListDisplay::Cells() const
{
    std::vector<std::shared_ptr<SceneObject>> cells;
    if (m_root)
        cells = m_root->Children();
    // Destroyed cells stay until the end of the frame.
    std::erase_if(cells, [](const auto& p_cell) { return p_cell->IsDestroyed(); });
    return cells;
}

void ListDisplay::SetCellCount(std::size_t p_count)
{
    if (IsDestroyed() || !m_root)
        return;
    // Cells returns its own vector, so the removals below don't disturb the loop.
    const auto cells = Cells();
    for (std::size_t i = p_count; i < cells.size(); ++i)
        RemoveCell(*cells[i]);
    for (std::size_t i = cells.size(); i < p_count; ++i)
        AddCell();
}

// Needs both m_cell and m_root; SetCellCount checks only the latter.
SceneObject& ListDisplay::AddCell()
{
    return Instantiate(*m_cell, m_root.Get());
}

void ListDisplay::RemoveCell(SceneObject& p_cell)
{
    p_cell.SetActive(false); // so that it takes no room in this frame's layout
    Destroy(&p_cell);
}

void ListDisplay::ColorCell(const SceneObject& p_cell, int p_position, bool p_highlight) const
{
    if (auto* const background = p_cell.GetComponent<CellBackgroundColor>())
    {
        // Set before the update, which picks the colour for the position.
        background->m_darkColorFirst = m_cellDarkColorFirst;
        background->UpdateWithPosition(p_position, p_highlight);
    }
}
