#pragma once
// A cell of a group was selected. Any code may publish it to select the cell that shows m_object, or none when m_object is null.
#include "engine/object/Object.h"

#include <string>
#include <utility>

struct CellSelectionEvent
{
    std::shared_ptr<Object> m_object; ///< what the cell shows
    std::string m_cellIdentifier;     ///< the group

    CellSelectionEvent(std::shared_ptr<Object> p_objectSelected, std::string p_cellIdentifier)
        : m_object(std::move(p_objectSelected)), m_cellIdentifier(std::move(p_cellIdentifier))
    {
    }
};
