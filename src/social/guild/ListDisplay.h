#pragma once
// A short list whose rows are objects that stay: filling it again changes them. For guilds and their members.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class ListDisplay : public Component
{
public:
    Ref<SceneObject> m_root;             ///< the rows lie in it
    std::shared_ptr<SceneObject> m_cell; ///< template of a row
    bool m_cellDarkColorFirst = false;

    /// As many rows as there are elements.
    template <class T>
    void UpdateCells(const std::vector<T>& p_list)
    {
        SetCellCount(p_list.size());
    }
    SceneObject& AddCell();
    void RemoveCell(SceneObject& p_cell);

protected:
    /// Those that stay, from the first.
    std::vector<std::shared_ptr<SceneObject>> Cells() const;
    /// The row's background, where it has one.
    void ColorCell(const SceneObject& p_cell, int p_position, bool p_highlight) const;

private:
    void SetCellCount(std::size_t p_count);

    BOOST_DESCRIBE_CLASS(ListDisplay, (Component), (m_root, m_cell, m_cellDarkColorFirst), (), ())
};
