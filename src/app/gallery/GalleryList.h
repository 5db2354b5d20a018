#pragma once
// The gallery's long list: it repeats a few entries and numbers them.
#include "core/list/TableManager.h"

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

class Image;
class Sprite;
class Text;

struct GalleryEntry
{
    std::string m_name, m_words;
    std::shared_ptr<Sprite> m_icon;
};
BOOST_DESCRIBE_STRUCT(GalleryEntry, (), (m_name, m_words, m_icon))

/// A cell of the list. Any of its parts may be missing.
class GalleryCell : public Component
{
public:
    Ref<Text> m_name, m_words, m_number;
    Ref<Image> m_icon;

    void Show(const GalleryEntry& p_entry, int p_number);

private:
    BOOST_DESCRIBE_CLASS(GalleryCell, (Component), (m_name, m_words, m_number, m_icon), (), ())
};

class GalleryList : public Component,
                    public Table::ITableDataSource
{
public:
    Ref<Table::TableManager> m_table;
    std::shared_ptr<SceneObject> m_cell; ///< template with a GalleryCell
    std::vector<GalleryEntry> m_entries;
    int m_count = 10000;

    void Start() override;

    void UpdateCell(Table::TableManager& p_table, Table::IndexPath p_indexPath, Table::TableCell& p_cell) override;
    const RectTransform& CellPrefabInSection(Table::TableManager& p_table, int p_section) override;
    int CellCountInSection(Table::TableManager&, int) override { return m_entries.empty() ? 0 : m_count; }
    int SectionCount(Table::TableManager&) override { return 1; }

private:
    BOOST_DESCRIBE_CLASS(GalleryList, (Component), (m_table, m_cell, m_entries, m_count), (), ())
};

/// The same list as a chat: each cell is as high as its text, and the first entry is the newest, at the bottom.
class GalleryChat : public GalleryList,
                    public Table::ITableDynamicSizeOptionalDataSource
{
public:
    float m_leastHeight = 60; ///< canvas units; the template's cells must be at least this high

    void Start() override;

    std::shared_ptr<Object> ObjectAtIndex(Table::TableManager& p_table, Table::IndexPath p_indexPath) override;
    float MinimumCellSizeInSection(Table::TableManager&, int) override { return m_leastHeight; }

private:
    std::vector<std::shared_ptr<Object>> _messages;

    BOOST_DESCRIBE_CLASS(GalleryChat, (GalleryList), (m_leastHeight), (), ())
};
