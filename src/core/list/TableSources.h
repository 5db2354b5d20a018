#pragma once
// The interfaces through which a table gets its cells and their content, and reports clicks.
//
// Any component or other Object can implement them and pass itself to TableManager. The table doesn't own it, and does without it once it
// is destroyed.
#include "core/list/TableIndexPath.h"
#include "engine/object/Object.h"

#include <memory>

class RectTransform;

namespace Table
{
class TableCell;
class TableManager;

class ITableDataSource
{
public:
    virtual ~ITableDataSource() = default;

    /// Fills a cell with the content of this path. Cells are reused, so set everything that differs between them.
    virtual void UpdateCell(TableManager& p_table, IndexPath p_indexPath, TableCell& p_cell) = 0;
    /// The template of the section's cells. It must be the same in all sections, because they share the cells. To replace it later,
    /// call Clear first and give the new template another name.
    virtual const RectTransform& CellPrefabInSection(TableManager& p_table, int p_section) = 0;
    virtual int CellCountInSection(TableManager& p_table, int p_section) = 0;
    virtual int SectionCount(TableManager& p_table) = 0;
};

/// For cells that are as long as their content. The table measures the cell of each object once, and keeps object and size until
/// the object leaves the data. The template needs its pivot at the end where the table begins: 1 for the top, 0 for the bottom.
class ITableDynamicSizeOptionalDataSource
{
public:
    virtual ~ITableDynamicSizeOptionalDataSource() = default;

    /// The same object for the same content, and another one for other content.
    virtual std::shared_ptr<Object> ObjectAtIndex(TableManager& p_table, IndexPath p_indexPath) = 0;
    /// Least length of a cell, in units: decides how many cells fill the view.
    virtual float MinimumCellSizeInSection(TableManager& p_table, int p_section) = 0;
};

class ITableDelegate
{
public:
    virtual ~ITableDelegate() = default;

    virtual void OnCellClicked(TableManager& p_table, IndexPath p_indexPath) = 0;
};

/// Adds headers to the sections of a vertical table.
class ITableOptionalDelegate
{
public:
    virtual ~ITableOptionalDelegate() = default;

    /// A new object in every call, which then belongs to the table; null for a section without header.
    virtual RectTransform* HeaderForSection(TableManager& p_table, int p_section) = 0;
};

/// A link to an interface that an object implements; null once the object is destroyed.
template <class T>
class Link
{
public:
    Link() = default;
    explicit Link(T* p_target) : _object(dynamic_cast<Object*>(p_target)), _target(p_target) {}

    T* Get() const { return _object ? _target : nullptr; }
    T* operator->() const { return Get(); }
    explicit operator bool() const { return Get() != nullptr; }

private:
    Ref<Object> _object;
    T* _target = nullptr;
};
} // namespace Table
