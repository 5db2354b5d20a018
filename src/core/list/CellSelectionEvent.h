#pragma once
// A cell was selected, or none when m_object is null. Any code may publish it: cells with m_singleSelection follow it.
#include "engine/object/Object.h"

#include <string>
#include <utility>

struct CellSelectionEvent
{
    std::shared_ptr<Object> m_object; ///< what the cell shows
    std::string m_cellIdentifier;     ///< shared by the cells of a group

    CellSelectionEvent(std::shared_ptr<Object> p_objectSelected, std::string p_cellIdentifier)
        : m_object(std::move(p_objectSelected)), m_cellIdentifier(std::move(p_cellIdentifier))
    {
    }
};
