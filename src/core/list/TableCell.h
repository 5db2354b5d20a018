#pragma once
// What a table adds to each of its cells: which row the cell shows now, and its clicks.
#include "core/list/TableIndexPath.h"
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <functional>
#include <vector>

namespace Table
{
class TableCell : public Component,
                  public IPointerClick
{
public:
    IndexPath m_indexPath;
    std::shared_ptr<Object> m_object; ///< the row's data; only in tables whose cells differ in size
    std::vector<std::function<void(TableCell&)>> OnClicked;

    void OnPointerClick(const PointerEvent& p_event) override;

    /// The cell's component that shows the row. The cell keeps the first one found, so always ask it for the same class.
    template <class T>
    T* GetCellComponent()
    {
        if (!_component)
            _component = GetComponent<T>();
        return static_cast<T*>(_component.Get());
    }

private:
    Ref<Component> _component;

    BOOST_DESCRIBE_CLASS(TableCell, (Component), (), (), ())
};
} // namespace Table
