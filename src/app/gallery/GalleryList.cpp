/*
 * Feeds a table with many rows made from a few entries. The table asks for the row count, the cell
 * template and each cell's content; the chat variant also gives each row an object of its own.
 */
#include "app/gallery/GalleryList.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Text.h"

void GalleryCell::Show(const GalleryEntry& p_entry, int p_number)
{
    if (m_name)
        m_name->m_text = p_entry.m_name;
    if (m_words)
        m_words->m_text = p_entry.m_words;
    if (m_number)
        m_number->m_text = std::to_string(p_number);
    if (m_icon)
        m_icon->m_sprite = p_entry.m_icon;
}

// --- GalleryList ---

void GalleryList::Start()
{
    if (m_table && m_cell)
        m_table->SetDataSource(*this);
}

void GalleryList::UpdateCell(Table::TableManager&, Table::IndexPath p_indexPath, Table::TableCell& p_cell)
{
    const auto index = static_cast<std::size_t>(p_indexPath.m_index);
    // Three entries make index 7 show entry 1 with the number 8. The modulo can't meet an empty
    // list, because CellCountInSection then reports no cells.
    p_cell.GetCellComponent<GalleryCell>()->Show(m_entries[index % m_entries.size()], p_indexPath.m_index + 1);
}

const RectTransform& GalleryList::CellPrefabInSection(Table::TableManager&, int)
{
    return *m_cell->GetComponent<RectTransform>();
}

// --- GalleryChat ---

void GalleryChat::Start()
{
    // The objects must exist before the table gets its data source and may ask for them.
    for (int i = 0; i < m_count; ++i)
        _messages.push_back(std::make_shared<Object>());
    GalleryList::Start();
}

std::shared_ptr<Object> GalleryChat::ObjectAtIndex(Table::TableManager&, Table::IndexPath p_indexPath)
{
    // Returns the same object for an index each time, so a row keeps its identity.
    return _messages[static_cast<std::size_t>(p_indexPath.m_index)];
}
