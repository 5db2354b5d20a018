// The half of TableManager that calculates the place of every cell.
#include "core/list/TableManager.h"
#include "engine/object/World.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/CanvasSystem.h"

#include <cmath>
#include <glm/common.hpp>

namespace Table
{
void TableManager::ClearSections()
{
    // The routine goes first: if it resumed after the clearing below, PlaceCell would write to the
    // back of an empty _sectionPositions.
    _layout.Stop();
    for (const Ref<RectTransform>& header : _headers)
        if (header)
            Destroy(&header->Owner());
    _headers.clear();
    _sectionPositions.clear();
    _isLaidOut = false;
}

void TableManager::StartLayout()
{
    ClearSections();
    // GetDynamicSize stamps this number on each size it uses. The end of the layout drops the
    // sizes with an older stamp.
    ++_layoutNumber;
    _layout = StartRoutine(ComputeSectionsPositions());
}

// Walks through the data with one cursor and appends a place for each cell. A divided layout
// publishes what it has before each wait, so the first cells appear while later ones are still
// unmeasured.
Routine TableManager::ComputeSectionsPositions()
{
    // Measuring cells takes time, so a long layout without any known size is spread over several frames.
    const bool isDivided = _optionalDynamicSizeDataSource && _cachedSizes.empty();
    const float prefabSize = GetDimension(_datasource->CellPrefabInSection(*this, 0));
    const int screenful = prefabSize > 0 ? static_cast<int>(GetScrollRectDimension() / prefabSize) : 0;
    // With a view of 1000 units and a prefab of 100, screenful is 10: the frame ends at cells 12,
    // 24, 36 and so on. In a section of 50 it also ends after each cell from 41 on.
    const auto endsFrame = [=](int p_index, int p_count)
    {
        const bool isInLastOfSeveral = screenful > 0 && p_index + screenful > p_count && p_count / screenful >= 2;
        return isDivided && p_index > 0 && (p_index % (screenful + 2) == 0 || isInLastOfSeveral);
    };

    LayoutCursor cursor;
    // With 20 units of padding at the top and 5 at the bottom, a vertical table starts at y = -15.
    cursor.m_position =
        IsVertical() ? glm::vec2(0, m_padding.m_bottom - m_padding.m_top) : glm::vec2(m_padding.m_left - m_padding.m_right, 0);
    for (int section = 0; section < _datasource->SectionCount(*this); ++section)
    {
        BeginSection(section, cursor);
        int count = _datasource->CellCountInSection(*this, section);
        for (int i = 0; i < count; ++i)
        {
            PlaceCell({section, i}, i + 1 == count, cursor);
            if (!endsFrame(i, count))
                continue;
            // This end is provisional and gives the content a length for the cells placed so far.
            // The next EndSection of the same section overwrites it.
            EndSection(section, cursor);
            UpdateContentSize();
            CreateCells();
            co_await EndOfFrame();
            // The data may have changed during the wait: the source can be gone, or the section
            // shorter. Cells added meanwhile are left to the next Reload.
            if (!_datasource)
                co_return;
            count = std::min(count, _datasource->CellCountInSection(*this, section));
        }
        EndSection(section, cursor);
        // PlaceCell has already moved past a full last line in a table anchored at the bottom. In
        // the other cases the cursor still stands on the last line, and the next section would
        // begin on top of it.
        const bool hasMovedOn = cursor.m_row == 0 && m_contentAnchor == ContentAnchor::Bottom;
        if (count > 0 && !hasMovedOn)
            cursor.m_position += _directionVector * (cursor.m_cellSize + m_spacing);
    }
    // Only a finished layout can tell which objects have left the data. Erasing their entries also
    // releases the objects, which the cache keeps alive as keys.
    std::erase_if(_cachedSizes, [this](const auto& p_entry) { return p_entry.second.m_layoutNumber != _layoutNumber; });
    UpdateContentSize();
    CreateCells();
    _isLaidOut = true;
}

void TableManager::BeginSection(int p_section, LayoutCursor& p_cursor)
{
    const RectTransform& prefab = _datasource->CellPrefabInSection(*this, p_section);
    // Only the first section computes an inset. Later ones go on from the cursor and so inherit
    // its position across the table.
    if (p_section == 0)
        p_cursor.m_position = ComputeSectionFirstCellInset(p_cursor.m_position, prefab, 0);
    p_cursor.m_cellSize = GetDimension(prefab);
    p_cursor.m_row = 0;
    // The entry has to exist before PlaceHeader and PlaceCell run, since both write to the last
    // one.
    _sectionPositions.push_back({p_cursor.m_position, {}, {}});
    if (IsVertical() && _optionalDelegate)
        PlaceHeader(p_section, p_cursor);
}

// Finds where the pivot of the first cell belongs. Across the table that is 0 for a stretched
// prefab, else the pivot's share of the content: 200 for a width of 400 and a pivot of 0.5. Along
// a vertical table it is the part of the cell that lies before its pivot: a cell of 100 with pivot
// 0.5 starts 50 units in.
glm::vec2 TableManager::ComputeSectionFirstCellInset(const glm::vec2& p_origin, const RectTransform& p_prefab, int p_section)
{
    const int across = 1 - Axis();
    const bool isStretched = p_prefab.m_anchorMin[across] == 0 && p_prefab.m_anchorMax[across] == 1;
    const float middle = isStretched ? 0 : m_contentRectTransform->Size()[across] * p_prefab.m_pivot[across];
    if (!IsVertical())
        return {p_origin.x + p_prefab.Size().x * p_prefab.m_pivot.x, -middle};
    const bool isDynamic = _optionalDynamicSizeDataSource && _datasource->CellCountInSection(*this, p_section) > 0;
    const float size = isDynamic ? _optionalDynamicSizeDataSource->MinimumCellSizeInSection(*this, p_section) : GetDimension(p_prefab);
    const float share = m_contentAnchor == ContentAnchor::Bottom ? p_prefab.m_pivot.y : 1 - p_prefab.m_pivot.y;
    return {middle, p_origin.y + _directionVector.y * size * share};
}

void TableManager::PlaceHeader(int p_section, LayoutCursor& p_cursor)
{
    RectTransform* const header = _optionalDelegate->HeaderForSection(*this, p_section);
    // A section without a header gets an empty entry, which ClearSections skips. The table
    // destroys the header with its layout, so the delegate has to supply a new one for each
    // layout.
    _headers.push_back(header);
    if (!header)
        return;
    glm::vec2& place = _sectionPositions.back().m_sectionPos;
    place.x = m_contentRectTransform->Size().x * header->m_pivot.x;
    header->Owner().SetParent(&m_contentRectTransform->Owner(), false);
    header->SetAnchoredPosition(place);
    p_cursor.m_position += _directionVector * (GetDimension(*header) + m_spacing);
}

void TableManager::PlaceCell(IndexPath p_indexPath, bool p_isLast, LayoutCursor& p_cursor)
{
    glm::vec2 place = p_cursor.m_position;
    if (m_rows > 1)
    {
        const float width = _datasource->CellPrefabInSection(*this, p_indexPath.m_section).Size()[1 - Axis()];
        // Centres the line on the cursor: three cells of 100 with a gap of 10 get -110, 0 and 110.
        // The sign is turned for a horizontal table, so that the first cell is the upper one.
        const float way = (static_cast<float>(p_cursor.m_row) - static_cast<float>(m_rows - 1) * 0.5f) * (width + m_rowsSpacing);
        place += IsVertical() ? glm::vec2(way, 0) : glm::vec2(0, -way);
    }
    // Places are appended in the order of the index, because CellPos looks them up by it and
    // ComputeGlobalIndexPath takes their number as the section's length.
    _sectionPositions.back().m_cellsPos.push_back(place);

    if (_optionalDynamicSizeDataSource)
    {
        const float size = GetDynamicSize(p_indexPath);
        // The longest cell decides how far the next line is away. The first cell of a line
        // discards the length of the line before.
        p_cursor.m_cellSize = p_cursor.m_row == 0 ? size : std::max(p_cursor.m_cellSize, size);
    }
    p_cursor.m_row = (p_cursor.m_row + 1) % std::max(m_rows, 1);
    // In a table that starts at the top or left, the cursor stays on the last cell, because
    // EndSection measures from there.
    if (p_cursor.m_row == 0 && (!p_isLast || m_contentAnchor == ContentAnchor::Bottom))
        p_cursor.m_position += _directionVector * (p_cursor.m_cellSize + m_spacing);
}

void TableManager::EndSection(int p_section, const LayoutCursor& p_cursor)
{
    const glm::vec2 pivot = _datasource->CellPrefabInSection(*this, p_section).m_pivot;
    const float share = IsVertical() ? pivot.y : 1 - pivot.x;
    _sectionPositions.back().m_sectionEndPos = p_cursor.m_position + _directionVector * (p_cursor.m_cellSize * share + m_spacing);
}

void TableManager::UpdateContentSize()
{
    glm::vec2 size = m_contentRectTransform->Size();
    // The end is negative in a table that grows downwards: -550 gives a length of 550.
    size[Axis()] = _sectionPositions.empty() ? 0 : std::abs(_sectionPositions.back().m_sectionEndPos[Axis()]);
    m_contentRectTransform->SetSize(size);
}

// --- Cells that are as long as their content ---

TableCell& TableManager::GetCellSample(int p_section)
{
    const RectTransform& prefab = _datasource->CellPrefabInSection(*this, p_section);
    std::shared_ptr<TableCell>& sample = _sectionPrefabs[p_section];
    // A sample serves its section until it is destroyed or the section's prefab has another name.
    // That is why the copy takes over the prefab's name below.
    if (sample && !sample->IsDestroyed() && sample->Name() == prefab.Name())
        return *sample;
    if (sample)
        Destroy(&sample->Owner());
    SceneObject& copy = Instantiate(prefab, &m_contentRectTransform->Owner()).Owner();
    copy.SetName(prefab.Name());
    sample = Share(copy.AddComponent<TableCell>());
    return *sample;
}

// Measures an object once, by filling the hidden sample with it, and then answers from the cache.
// The key is the object itself, so one that changes its content keeps its old size until a layout
// without it, or Clear, drops the entry.
float TableManager::GetDynamicSize(IndexPath p_indexPath)
{
    const std::shared_ptr<Object> object = _optionalDynamicSizeDataSource->ObjectAtIndex(*this, p_indexPath);
    const auto [entry, isNew] = _cachedSizes.try_emplace(object);
    // Known sizes are stamped too, else the end of this layout would erase them.
    entry->second.m_layoutNumber = _layoutNumber;
    if (!isNew)
        return entry->second.m_size;
    TableCell& sample = GetCellSample(p_indexPath.m_section);
    sample.m_object = object;
    sample.Owner().SetActive(true);
    _datasource->UpdateCell(*this, p_indexPath, sample);
    auto& rect = *sample.GetComponent<RectTransform>();
    CanvasSystem::ForceRebuildLayout(rect);
    sample.Owner().SetActive(false);
    return entry->second.m_size = GetDimension(rect);
}
} // namespace Table
