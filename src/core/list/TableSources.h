#pragma once
// What a table asks its owner: which cells there are, what stands in them, and whom to tell of a click.
//
// Any component or other Object implements them and hands itself to TableManager. The table only borrows it: once it is
// destroyed the table stands still.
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

    /// Fills a cell with the content of this path. Cells are used again and again: set everything that differs between them.
    virtual void UpdateCell(TableManager& p_table, IndexPath p_indexPath, TableCell& p_cell) = 0;
    /// The template of the section's cells; its name tells one from another.
    virtual const RectTransform& CellPrefabInSection(TableManager& p_table, int p_section) = 0;
    virtual int CellCountInSection(TableManager& p_table, int p_section) = 0;
    virtual int SectionCount(TableManager& p_table) = 0;
};

/// For cells as long as their content. Each is measured once; the table keeps its object, and the size, until the object
/// leaves the data. The template needs its pivot where the table begins: 1 for one from the top, 0 for one from the bottom.
class ITableDynamicSizeOptionalDataSource
{
public:
    virtual ~ITableDynamicSizeOptionalDataSource() = default;

    /// Always the same object for the same content, and another for other content.
    virtual std::shared_ptr<Object> ObjectAtIndex(TableManager& p_table, IndexPath p_indexPath) = 0;
    /// No cell is shorter, in units: so many cells fill the view.
    virtual float MinimumCellSizeInSection(TableManager& p_table, int p_section) = 0;
};

class ITableDelegate
{
public:
    virtual ~ITableDelegate() = default;

    virtual void OnCellClicked(TableManager& p_table, IndexPath p_indexPath) = 0;
};

/// For vertical tables only.
class ITableOptionalDelegate
{
public:
    virtual ~ITableOptionalDelegate() = default;

    /// A new object in every call, which then belongs to the table; null for a section without header.
    virtual RectTransform* HeaderForSection(TableManager& p_table, int p_section) = 0;
};

/// A link to what an object implements: null from the moment the object is destroyed.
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
