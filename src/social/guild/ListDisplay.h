#pragma once
// A short list, for guilds and their members. Filling it again reuses its rows.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class ListDisplay : public Component
{
public:
    Ref<SceneObject> m_root;             ///< parent of the rows
    std::shared_ptr<SceneObject> m_cell; ///< template of a row
    bool m_cellDarkColorFirst = false;

    /// Gives the list one row for each element.
    template <class T>
    void UpdateCells(const std::vector<T>& p_list)
    {
        SetCellCount(p_list.size());
    }
    SceneObject& AddCell();
    void RemoveCell(SceneObject& p_cell);

protected:
    /// The rows in order, without destroyed ones.
    std::vector<std::shared_ptr<SceneObject>> Cells() const;
    /// Colours the row's background, if it has one.
    void ColorCell(const SceneObject& p_cell, int p_position, bool p_highlight) const;

private:
    void SetCellCount(std::size_t p_count);

    BOOST_DESCRIBE_CLASS(ListDisplay, (Component), (m_root, m_cell, m_cellDarkColorFirst), (), ())
};
